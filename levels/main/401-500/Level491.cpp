// Noise doesn't wake him, it only makes him snore louder. But one mosquito …
#include "game/play/Level.h"

class Level491 : public MainLevelBase {
    FIELD(SceneObject*, sleepingManClosedEyes, sleepingManOpenEyes);
    FIELD(TweenAnimation*, sleepingManAnimation);
    FIELD(TriggerEmitter*, manFaceTE);
    FIELD(Dragger*, mosquitoDragger);
    FIELD(SceneObject*, ear, drum);
    FIELD(CharacterAnimController*, boy);
    FIELD(SoundGroup, _boyLaughSFX, _alarmSFX, _scaredSFX);

    float _buzzing = 0;

    void OnStart() override {
        _boyLaughSFX.Play();
        manFaceTE->OnEnter("CustomTag1", [this] { Wake(); });
        mosquitoDragger->onDrag += [this] {      // flown round and round his head, too; who only carries it past is quicker
            if (Distance(mosquitoDragger->object->WorldAt(), sleepingManClosedEyes->WorldAt() + Vec2{0, 1.6f}) > 1.4f) return;
            _buzzing += Time::delta;
            if (_buzzing > 0.9f) Wake();
        };
        WaitAndDo(14, [this] {                   // who takes it literally, and does nothing
            if (manFaceTE->isActive && !mosquitoDragger->IsDragging) Say(mosquitoDragger, "Bzzz. Whose ear is free?");
        });
    }

    void Wake() {
        manFaceTE->isActive = false;
        mosquitoDragger->CancelDrag(false);
        mosquitoDragger->isActive = false;
        MoveTo(mosquitoDragger, ear->WorldAt(), 0.2f);
        boy->PlayAnim("surprised");
        sleepingManAnimation->Play();
        ReplaceWith(sleepingManClosedEyes, sleepingManOpenEyes);
        Say(sleepingManOpenEyes, "Bzzz? Where is it? WHERE IS IT?!");
        _alarmSFX.Play();
        _scaredSFX.Play();
        Win(5.6f);
        Hunt();
    }

    Task<> Hunt() {
        co_await Seconds(1.6f);
        _alarmSFX.Play();
        co_await JumpTo(mosquitoDragger, boy->object->WorldAt() + Vec2{0.15f, 1.15f}, 0.5f, 1, 0.8f);
        boy->PlayAnim("scared");
        Say(sleepingManOpenEyes, "On your nose! DON'T MOVE!");
        co_await Seconds(0.9f);
        co_await JumpTo(drum, boy->object->WorldAt() + Vec2{0, 1.9f}, 0.3f, 1, 0.6f);
        co_await Seconds(0.4f);
        ReplaceWith(sleepingManOpenEyes, sleepingManClosedEyes);     // got it. Good night!
        Answer(manFaceTE, "drum");
    }
};
