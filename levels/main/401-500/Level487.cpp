// A ladybird with odd wings. Wings match like a pair of shoes: mirrored, not copied.
#include "game/play/Level.h"

class Level487 : public MainLevelBase {
    struct DotToucher {
        FIELD(Toucher*, toucher) = nullptr;   // its first part is the lit dot
        FIELD(bool, isOn) = false;
    };
    FIELD(std::vector<DotToucher>, dotTouchers);
    FIELD(std::vector<bool>, correctStates, copiedStates);
    FIELD(SceneObject*, ladybird, oddFace, evenFace);
    FIELD(std::vector<SceneObject*>, shoe, feet);
    FIELD(SoundGroup, _popSFX);

    void OnStart() override {
        for (DotToucher& dot : dotTouchers) {
            ShowDot(dot);
            dot.toucher->onClick += [this, &dot] {
                _popSFX.Play();
                dot.isOn = !dot.isOn;
                ShowDot(dot);
                CheckWin();
            };
        }
    }

    static void ShowDot(const DotToucher& dot) { dot.toucher->object->Part(0)->SetShown(dot.isOn); }

    bool Matches(const std::vector<bool>& states) const {
        for (size_t i = 0; i < dotTouchers.size(); ++i)
            if (dotTouchers[i].isOn != states[i]) return false;
        return true;
    }

    void CheckWin() {
        if (Matches(copiedStates)) Say(ladybird, "That's a copy. Now I've got two left wings!");
        if (!Matches(correctStates) || IsOver) return;
        ReplaceWith(oddFace, evenFace);
        for (DotToucher& dot : dotTouchers)
            if (!dot.isOn) Hide(dot.toucher);
        for (size_t i = 0; i < shoe.size(); ++i) JumpTo(shoe[i], feet[i]->WorldAt(), 0.6f, 1, 0.6f).SetDelay(0.08f * float(i));
        Win(1);
    }
};
