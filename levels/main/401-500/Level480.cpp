// A podium without its 1. None of the numbers below fits, but the winner wears the right one.
#include "game/play/Level.h"

class Level480 : public MainLevelBase {
    FIELD(std::vector<Toucher*>, _bottomNumbers);
    FIELD(TriggerEmitter*, _qMark);
    FIELD(SceneObject*, _red1, newNumber);
    FIELD(Dragger*, shirt);
    FIELD(CharacterAnimController*, runner);
    FIELD(SoundGroup, _buttonClickSFX);

    bool _isWarned = false;
    bool _isChosen = false, _isAsked = false;    // the 1 has been touched, and the question mark

    void OnStart() override {
        for (Toucher* number : _bottomNumbers) number->onPress += [this] { if (IsOver) return;
            bool isLost = std::exchange(_isWarned, true);
            Say(runner, isLost ? "But I was FIRST!" : "That's no place to stand on!");
            if (isLost) Fail(0.5f);
        };
        _qMark->OnEnter("Object", [this] { PutUp(); });
        _qMark->Get<Dragger>()->onDragEnded += [this] {      // the question may go to the answer, or be tapped after it
            if (_isChosen || Distance(_qMark->object->WorldAt(), shirt->object->WorldAt()) < 0.8f) PutUp();
            _isAsked = true;
        };
        shirt->onDragEnded += [this] {           // anywhere on the winner's block will do
            _isChosen = true;
            Vec2 at = shirt->object->WorldAt();
            bool isTapped = Distance(at, shirt->InitialPosition) < 0.2f;
            if ((isTapped && _isAsked) || (std::abs(at.x) < 0.8f && at.y > -2.1f && at.y < 0)) PutUp();
        };
    }

    void PutUp() {
        if (IsOver) return;
        _buttonClickSFX.Play();
        ReplaceWith(shirt, _red1);
        Hide(_qMark);
        runner->PlayAnim("cheering");
        Win(4);
        Renumber();
    }

    // A shirt can't stay empty.
    Task<> Renumber() {
        co_await Seconds(0.6f);
        Say(runner, "Hooray! … And who am I now?");
        co_await Seconds(1.5f);
        Toucher* number = _bottomNumbers[0];
        ScaleTo(number, 0.55f, 0.5f);
        co_await JumpTo(number, shirt->InitialPosition, 0.8f, 1, 0.6f);
        ReplaceWith(number, newNumber);
        _buttonClickSFX.Play();
        runner->PlayAnim("shocked");
        Say(runner, "Two and a HALF?!");
    }
};
