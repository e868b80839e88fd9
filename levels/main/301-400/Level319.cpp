// Three party horns, rolled up. The one that looks smallest is the longest, and takes two breaths.
#include "game/play/Level.h"

class Level319 : public MainLevelBase {
    FIELD(TriggerEmitter*, _pink, _yellow, _yellowHalf, _purple);
    FIELD(SceneObject*, _pinkOpen, _yellowOpen, _purpleOpen);
    FIELD(Toucher*, _longestHorn);
    FIELD(std::vector<Toucher*>, _shortHorns);
    FIELD(SceneObject*, cake, smoke);
    FIELD(Dragger*, puffer);
    FIELD(SoundGroup, _sBlowSFX, _mBlowSFX, _lBlowSFX);

    void OnCreate() override {
        Blows(_pink, _pinkOpen, _sBlowSFX);
        Blows(_yellow, _yellowHalf->object, _mBlowSFX);
        Blows(_yellowHalf, _yellowOpen, _lBlowSFX);
        _yellow->OnEnter("CustomTag1", [this] { Say(puffer, "Phew! There's more in it."); });
        puffer->onDragStarted += [this] { _yellowHalf->isActive = _yellowHalf->IsOn(); };  // a new breath
        Blows(_purple, _purpleOpen, _mBlowSFX);
        _longestHorn->onClick += [this] { Choose(true); };
        for (Toucher* horn : _shortHorns) horn->onClick += [this] { Choose(false); };
    }

    void Choose(bool isLongest) {
        if (IsOver) return;
        if (!_pinkOpen->IsShown() && !_yellowHalf->IsOn() && !_yellowOpen->IsShown() && !_purpleOpen->IsShown())
            return Say(puffer, "Curled up you can't tell. Somebody ought to blow …");
        Say(cake, isLongest ? "PUFF! All the candles at once!" : "Too short! The candles are still burning.");
        if (!isLongest) return Fail(0);
        Win(3.2f);
        ReplaceWith(_yellowHalf, _yellowOpen);
        _lBlowSFX.Play();
        Show(smoke);
        WaitAndDo(1.1f, [this] { Say(puffer, "Hey! Blowing is MY job!"); });
        WaitAndDo(2, [this] {                    // and he does it well
            PunchScale(puffer, {0.4f, 0.4f}, 0.4f);
            _sBlowSFX.Play();
            Hide(smoke);
            TurnBy(cake, 300, 0.9f);
            JumpBy(cake, {-3, 0.5f}, 1, 1, 0.9f);
        });
    }

    static void Blows(TriggerEmitter* horn, SceneObject* open, SoundGroup& sound) {
        horn->OnEnter("CustomTag1", [horn, open, &sound] {
            Hide(horn);
            Show(open);
            sound.Play();
        });
    }
};
