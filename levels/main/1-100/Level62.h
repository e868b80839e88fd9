// A board of switches, each with a state in which it is right.
#pragma once
#include "game/play/Level.h"

class Level62 : public MainLevelBase {
public:
    struct Block {
        FIELD(Toggler*, toggler);
        FIELD(bool, correctState);
        FIELD(std::string, complaint);           // heard when it is switched wrongly, or the last ones still want to be on
        bool IsCorrect() const { return correctState == toggler->isOn; }
    };

    void OnCreate() override {
        for (Block& block : _blocks) block.toggler->onValueChanged += [this, &block](bool isOn) {
            block.toggler->Get<Drawable>()->color = isOn ? _onColor : _offColor;
            (isOn ? onSFX : offSFX).Play();
            if (std::all_of(_blocks.begin(), _blocks.end(), [](const Block& one) { return one.IsCorrect(); })) Win(0);
            else Complain(block);
        };
    }

private:
    void Complain(const Block& changed) {
        const Block* who = changed.IsCorrect() ? nullptr : &changed;
        for (const Block& block : _blocks) {
            if (who || block.IsCorrect()) continue;
            if (!block.correctState) return;     // there is still enough to switch off
            who = &block;
        }
        if (who && !who->complaint.empty()) Say(who->toggler, who->complaint);
    }

    FIELD(Color, _onColor, _offColor);
    FIELD(std::vector<Block>, _blocks);
    FIELD(SoundGroup, onSFX, offSFX);
};
