// A monster follows a man about on a cliff. With his hat over its eyes it walks straight on.
#include "game/play/Level.h"

class Level144 : public MainLevelBase {
    FIELD(Toucher*, _manBody);
    FIELD(TriggerEmitter*, _monster, _cliffEnd);
    FIELD(Dragger*, _manHat);
    FIELD(CharacterAnimController*, joe);
    FIELD(SceneObject*, _monsterHat, _manSad, _manHappy, _man, manPos1, manPos2);
    FIELD(SoundGroup, breathSFX, popSFX, painSFX, bounceSFX);
    FIELD(float, monsterSpeed) = 0.15f;

    bool monsterFaceCovered = false, fallOff = false, _hasRun = false;
    Vec2 curTarget;

    void OnCreate() override {
        curTarget = manPos1->WorldAt();
        _manHat->onDragEnded += [this] {
            if (IsOver || monsterFaceCovered) return;
            auto distanceTo = [at = _manHat->object->WorldAt()](Vec2 head) {    // let go above it, the hat falls on it
                return Distance(at, {head.x, std::clamp(at.y, head.y, head.y + 0.8f)});
            };
            float toMonster = distanceTo(_monster->object->WorldAt() + Vec2{0, 0.6f});
            float toMan = distanceTo(_man->WorldAt() + Vec2{0, 1.08f});
            if (toMan < std::min(toMonster, 1.1f)) return void(Say(_manSad, "Help! My hat is slipping!"));
            if (toMonster > 1.4f) return void(Say(_manSad, "The grass doesn't need a hat!"));
            ReplaceWith(_manHat, _monsterHat);
            monsterFaceCovered = true;
            popSFX.Play();
            Say(_monster, "Who turned off the light?");
        };
        _monster->OnEnter("CustomTag3", [this] {
            if (monsterFaceCovered) return;      // it only bumps into him
            fallOff = true;
            breathSFX.Play();
            Say(_monster, "Got you! Now a big hug!");
            Fail(0);
        });
        _cliffEnd->OnEnter("CustomTag2", [this] { FallOff(); });
        _manBody->onPress += [this] {
            bool isAtFirst = Distance(curTarget, manPos1->WorldAt()) < 1e-5f;
            curTarget = (isAtFirst ? manPos2 : manPos1)->WorldAt();
            MoveTo(_man, curTarget, 0.5f);
            if (!monsterFaceCovered && !std::exchange(_hasRun, true)) Say(_manSad, "Help! My hat is slipping!");
        };
    }

    void OnPhysicsStep() override {
        if (IsOver || fallOff) return;
        Vec2 at = _monster->object->WorldAt(), to = monsterFaceCovered ? _cliffEnd->object->WorldAt() : curTarget;
        _monster->object->SetWorldAt(at + (to - at) * std::clamp((monsterFaceCovered ? 3 : 1) * monsterSpeed * Time::STEP, 0.0f, 1.0f));
    }

    Task<> FallOff() {
        if (std::exchange(fallOff, true)) co_return;
        painSFX.Play();
        TurnTo(_monster, -75, 0.5f);
        co_await MoveToY(_monster, -5, 2);
        ReplaceWith(_manSad, _manHappy);
        Win(3.4f);
        co_await Seconds(0.7f);
        bounceSFX.Play();                        // it was a soft landing
        TurnTo(_monster, 0, 0.8f);
        co_await JumpTo(_monster, _man->WorldAt() + Vec2{1.15f, 0}, 2.5f, 1, 0.9f);
        Hide(_monsterHat);
        Show(_manHat);
        _manHat->object->SetWorldAt(_man->WorldAt() + Vec2{0, 1.08f});
        popSFX.Play();
        Say(_monster, "You forgot your hat! And my hug!");
        joe->PlayAnim("shocked");
    }
};
