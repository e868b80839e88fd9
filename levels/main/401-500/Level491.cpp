// Noise doesn't wake him, it only makes him snore louder. But one mosquito …
#include "game/play/Level.h"

class Level491 : public MainLevelBase {
    FIELD(SceneObject*, sleepingManClosedEyes, sleepingManOpenEyes);
    FIELD(TweenAnimation*, sleepingManAnimation);
    FIELD(TriggerEmitter*, manFaceTE);
    FIELD(Dragger*, mosquitoDragger);
    FIELD(SceneObject*, ear);
    FIELD(CharacterAnimController*, boy);
    FIELD(SoundGroup, _boyLaughSFX, _alarmSFX, _scaredSFX);

    void OnStart() override {
        _boyLaughSFX.Play();
        manFaceTE->OnEnter("CustomTag1", [this] {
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
            Win(1);
        });
    }
};
