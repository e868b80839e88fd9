// Everybody is hungry. In the right order everybody gets something.
#include "game/play/Level.h"

// Lets leaf, insect and mouse be eaten one after the other, each only once its own eater has been
// fed. Bind hangs a handler on each food; when the right eater touches it, mayEat both answers and
// records the meal in a flag that the next one tests. A wrong pair goes to Refuse, while the right
// pair too early only gets a remark. The cat's mayEat also starts the ending.
class Level51 : public MainLevelBase {
    FIELD(Dragger*, cat, mouse, insect, leaf);
    FIELD(SceneObject*, hearts, belly);
    FIELD(SoundGroup, eatSFX, burpSFX);

    bool _isMouseFed = false, _isInsectFed = false;
    int _refusals = 0;
    double _refusedAt = -1;

    void OnCreate() override {
        Bind(leaf, nullptr, insect, [this] { return _isInsectFed = true; });
        Bind(insect, leaf, mouse, [this] { return _isMouseFed = _isInsectFed; });
        Bind(mouse, insect, cat, [this] {
            if (!_isMouseFed) return false;
            Show(hearts);
            Show(belly);
            ScaleTo(belly, 1, 0.6f).SetEase(Ease::OutElastic);
            Say(cat, "Mmh! Where is everybody?");
            WaitAndDo(1.5f, [this] {
                ScaleTo(belly, 1.4f, 0.5f).SetEase(Ease::OutElastic);
                PunchScale(belly, {0.25f, -0.2f}, 1.2f);
                Say(belly, "In here!");
            });
            WaitAndDo(3, [this] {
                burpSFX.Play();
                PunchTurn(cat, 12, 0.5f);
                ScaleTo(belly, 1.25f, 0.3f);
                Vec2 at = cat->object->WorldAt();
                leaf->object->SetWorldAt(at + Vec2{-0.8f, 0.2f});
                leaf->object->scale = {0.7f, 0.7f};
                Show(leaf);                      // somebody didn't like it there
                JumpTo(leaf, at + Vec2{at.x < 0.5f ? 1.7f : -1.9f, -0.5f}, 1.3f, 1, 0.8f);
                Say(cat, "Burp! One at a time, please.");
            });
            // The leaf lands 3 + 1.3 = 4.3 seconds after the bite, just under the 4.6 given here.
            Win(4.6f);
            return true;
        });
    }

    // Only the eater may touch the food, and only when it may eat.
    void Bind(Dragger* food, Dragger* ignored, Dragger* eater, std::function<bool()> mayEat) {
        food->Get<TriggerEmitter>()->onTriggerEnter2D += [=, this](Collider& other) {
            // When leaf and insect meet, the leaf's handler deals with it; without ignored, the
            // insect's would refuse the leaf as an eater.
            if (IsOver || (ignored && other.object == ignored->object)) return;
            // mayEat sets flags and can start the ending, so it must be called only once the eater
            // is known to be right.
            if (other.object != eater->object || !mayEat()) {
                if (other.object == eater->object) Say(food, "But I haven't eaten yet!");  // only too early
                else Refuse(other.object);
                for (Dragger* one : {food, other.Get<Dragger>()})
                    if (one->WayFromHome() > 0.1f) one->ResetPosition();
                return;
            }
            Hide(food);
            eatSFX.Play();
        };
    }

    void Refuse(SceneObject* eater) {
        Say(eater, eater == mouse->object ? "Yuck! I want something with dots!" : "That's not for me!");
        // _refusedAt starts at -1, so that even a bite at time 0 counts: 0 < -1 + 1 is false.
        if (Time::now < _refusedAt + 1) return;  // both of them tell of the same bite
        _refusedAt = Time::now;
        if (++_refusals == 4) Fail(0);           // trying who likes what is half the fun
    }
};
