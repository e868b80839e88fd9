// There is no unicorn, but a horse and an ice-cream cone make one.
#include "game/play/Level.h"

class Level44 : public MainLevelBase {
    FIELD(std::vector<Toucher*>, touchers);
    FIELD(TriggerEmitter*, triggerEmitter, zebraHead);
    FIELD(Dragger*, cone);
    FIELD(SceneObject*, result, zebra, zebraHorn);
    FIELD(CharacterAnimController*, betty);
    FIELD(SoundGroup, popSFX);

    Vec2 _pressedAt;

    void OnCreate() override {
        for (Toucher* wrong : touchers) {
            wrong->onPress += [this] { _pressedAt = Input::At(); };
            wrong->onClick += [=, this] {
                if (Distance(Input::At(), _pressedAt) > 0.4f) return Answer(wrong, "triggerEmitter");  // a pull at his horn
                Say(wrong, "One horn, yes. But I'm real!");
                Fail(0);
            };
        }
        cone->onDragEnded += [this] {            // only tapped, she offers it
            if (cone->WayFromHome() < 0.1f) Answer(betty, "poke");
        };
        triggerEmitter->OnEnter("CustomTag1", [this](Collider& cone) {
            Vec2 at = (triggerEmitter->object->WorldAt() + cone.object->WorldAt()) * 0.5f;
            result->SetWorldAt({std::max(at.x, -1.2f), std::max(at.y, -0.3f)});  // all of the horn is to be seen
            Hide(triggerEmitter);
            Hide(&cone);
            Show(result);
            ScaleTo(result, result->scale + Vec2{0.1f, 0.1f}, 0.2f).SetLoops(2, Loop::Yoyo).SetEase(Ease::InOutSine);
            Celebrate();
        });
        zebraHead->OnEnter("CustomTag1", [this](Collider& cone) {  // in pyjamas it is a horse, too
            Hide(&cone);
            Show(zebraHorn);
            JumpBy(zebra, {0, 0}, 0.3f, 3, 1.2f);
            Celebrate();
        });
    }

    void Celebrate() {
        popSFX.Play();
        Win(2.6f);
        WaitAndDo(0.9f, [this] {                 // art has its price
            betty->PlayAnim("crying");
            Say(betty, "My ice cream!");
        });
    }
};
