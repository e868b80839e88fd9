// Everybody is hungry. In the right order everybody gets something.
#include "game/play/Level.h"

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
            Say(cat, "Mmh! Where is everybody?");
            WaitAndDo(1.5f, [this] {
                ScaleTo(cat, {1.3f, 1.05f}, 0.5f).SetEase(Ease::OutElastic);
                Say(belly, "In here!");
            });
            WaitAndDo(3, [this] {
                burpSFX.Play();
                PunchTurn(cat, 12, 0.5f);
                Say(cat, "Burp! One at a time, please.");
            });
            Win(4.6f);
            return true;
        });
    }

    // Only the eater may touch the food, and only when it may eat.
    void Bind(Dragger* food, Dragger* ignored, Dragger* eater, std::function<bool()> mayEat) {
        food->Get<TriggerEmitter>()->onTriggerEnter2D += [=, this](Collider& other) {
            if (ignored && other.object == ignored->object) return;
            if (other.object != eater->object || !mayEat()) {
                if (other.object == eater->object) Say(food, "But I haven't eaten yet!");  // only too early
                else Refuse(other.object);
                for (Dragger* one : {food, other.Get<Dragger>()})
                    if (Distance(one->object->WorldAt(), one->InitialPosition) > 0.1f) one->ResetPosition();
                return;
            }
            Hide(food);
            eatSFX.Play();
        };
    }

    void Refuse(SceneObject* eater) {
        Say(eater, eater == mouse->object ? "Yuck! I want something with dots!" : "That's not for me!");
        if (Time::now < _refusedAt + 1) return;  // both of them tell of the same bite
        _refusedAt = Time::now;
        if (++_refusals == 4) Fail(0);           // trying who likes what is half the fun
    }
};
