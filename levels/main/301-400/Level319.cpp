// Three party horns, rolled up. The one that looks smallest is the longest.
#include "game/play/Level.h"

class Level319 : public MainLevelBase {
    FIELD(TriggerEmitter*, _pink, _yellow, _purple);
    FIELD(SceneObject*, _pinkOpen, _yellowOpen, _purpleOpen);
    FIELD(Toucher*, _longestHorn);
    FIELD(std::vector<Toucher*>, _shortHorns);
    FIELD(SceneObject*, cake, puffer);
    FIELD(SoundGroup, _sBlowSFX, _mBlowSFX, _lBlowSFX);

    void OnCreate() override {
        Blows(_pink, _pinkOpen, _sBlowSFX);
        Blows(_yellow, _yellowOpen, _lBlowSFX);
        Blows(_purple, _purpleOpen, _mBlowSFX);
        _longestHorn->onClick += [this] { Choose(true); };
        for (Toucher* horn : _shortHorns) horn->onClick += [this] { Choose(false); };
    }

    void Choose(bool isLongest) {
        if (IsOver) return;
        if (!_pinkOpen->IsShown() && !_yellowOpen->IsShown() && !_purpleOpen->IsShown())
            return Say(puffer, "Curled up you can't tell. Somebody ought to blow …");
        Say(cake, isLongest ? "PUFF! All the candles at once!" : "Too short! The candles are still burning.");
        isLongest ? Win(0.3f) : Fail(0);
    }

    static void Blows(TriggerEmitter* horn, SceneObject* open, SoundGroup& sound) {
        horn->OnEnter("CustomTag1", [horn, open, &sound] {
            Hide(horn);
            Show(open);
            sound.Play();
        });
    }
};
