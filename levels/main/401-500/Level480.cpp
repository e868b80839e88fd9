// A podium without its 1. None of the numbers below fits, but the winner wears the right one.
#include "game/play/Level.h"

class Level480 : public MainLevelBase {
    FIELD(std::vector<Toucher*>, _bottomNumbers);
    FIELD(TriggerEmitter*, _qMark);
    FIELD(SceneObject*, _red1);
    FIELD(CharacterAnimController*, runner);
    FIELD(SoundGroup, _buttonClickSFX);

    bool _isWarned = false;

    void OnStart() override {
        for (Toucher* number : _bottomNumbers) number->onPress += [this] { if (IsOver) return;
            Say(runner, "That's no place to stand on!");
            if (std::exchange(_isWarned, true)) Fail(0);
        };
        _qMark->OnEnter("Object", [this](Collider& number) {
            _buttonClickSFX.Play();
            ReplaceWith(&number, _red1);
            Hide(_qMark);
            runner->PlayAnim("cheering");
            Win(1.5f);
        });
    }
};
