// A bath tub whose pipe has two gaps. Whatever is hollow carries water.
#include "game/play/Level.h"

// Closes two gaps in a pipe and lets the water run once both are filled. Each trigger waits for
// its own tag and hands the piece to Fit together with its own flag. The order of the pieces
// doesn't matter, since the second one finds the other flag set and starts Success.
class Level147 : public MainLevelBase {
    FIELD(TriggerEmitter*, _pipe1, _pipe2);
    FIELD(SceneObject*, _pipeWater, _bathWater, waits, bathes, song, guest);
    FIELD(std::vector<SceneObject*>, drips);      // under each gap
    FIELD(SoundGroup, _plopSFX, _waterSFX);

    bool _pipe1Done = false, _pipe2Done = false;

    void OnStart() override {
        _pipe1->OnEnter("CustomTag1", [this](Collider& piece) { Fit(_pipe1, piece, _pipe1Done); });
        _pipe2->OnEnter("CustomTag2", [this](Collider& piece) { Fit(_pipe2, piece, _pipe2Done); });
    }

    void Fit(TriggerEmitter* gap, Collider& piece, bool& isDone) {
        Hide(piece.object);
        ReplaceWith(gap->object->Part(1), gap->object->Part(0));
        // drips has to list the one under _pipe1 first.
        Hide(drips[gap == _pipe1 ? 0 : 1]);
        AnswerLater(gap);
        isDone = true;
        _plopSFX.Play();
        // isDone refers to one of these two flags, so it is set before they are read.
        if (_pipe1Done && _pipe2Done) Success();
    }

    Task<> Success() {
        Show(_pipeWater);
        _waterSFX.Play();
        Win(5);
        co_await Seconds(1.2f);
        Show(_bathWater);
        ReplaceWith(waits, bathes);
        co_await Seconds(0.6f);
        Show(song);                              // the flute plays along
        Say(bathes, "La la laaa!");
        co_await Seconds(1.2f);
        Show(guest);                             // the pipe smells of it
        co_await JumpTo(guest, {1.35f, -1.3f}, 0.8f, 1, 0.7f);
        Say(guest, "Mmm! A cheese bath!");
    }
};
