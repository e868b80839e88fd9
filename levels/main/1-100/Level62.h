// A board of switches, each with a state in which it is right.
#pragma once
#include "game/play/Level.h"

class Level62 : public MainLevelBase {
public:
    struct Block {
        FIELD(Toggler*, toggler);
        FIELD(bool, correctState);
        FIELD(std::string, complaint);           // heard when it is switched wrongly, or when only such ones are left
        FIELD(std::string, thanks);              // heard when all are right
        FIELD(CharacterAnimController*, head) = nullptr;  // who lives there, if he has moods
        FIELD(std::string, inLight, inDark);     // those
        FIELD(Toggler*, wakes) = nullptr;        // whose light goes on, once, when this one does
        bool isWoken = false;                    // who was woken may sleep again or stay up
        bool IsCorrect() const { return isWoken || correctState == toggler->isOn; }
    };

    void OnCreate() override {
        for (Block& block : _blocks) block.toggler->onValueChanged += [this, &block](bool isOn) {
            block.toggler->Get<Drawable>()->color = isOn ? _onColor : _offColor;
            (isOn ? onSFX : offSFX).Play();
            if (block.head) block.head->PlayAnim(isOn ? block.isWoken ? "happy" : block.inLight : block.inDark);
            if (std::all_of(_blocks.begin(), _blocks.end(), [](const Block& one) { return one.IsCorrect(); })) Celebrate();
            else {
                Complain(block);
                if (isOn) Wake(block);
            }
        };
    }

private:
    void Celebrate() {
        for (Block& one : _blocks) {
            if (one.correctState) Juice::Bounce(one.toggler);
            if (!one.thanks.empty()) Say(one.toggler, one.thanks);
        }
        if (!lastLight) return Win(0);
        Win(1.8f);
        WaitAndDo(0.9f, [this] {
            offSFX.Play();
            FadeTo(*lastLight, 0.12f, 0.1f);
            Say(*lastLight, "Good night!");
        });
    }

    Task<> Wake(Block& noisy) {
        Toggler* neighbour = std::exchange(noisy.wakes, nullptr);
        if (!neighbour) co_return;
        Say(noisy.toggler, noisy.thanks);
        co_await Seconds(1);
        if (IsOver || neighbour->isOn) co_return;
        for (Block& one : _blocks) one.isWoken |= one.toggler == neighbour;
        neighbour->isOn = true;
        neighbour->onValueChanged(true);
    }

    void Complain(const Block& changed) {
        const Block* who = &changed;
        if (changed.IsCorrect()) {
            auto isAnyLeft = [this](bool state) {
                return std::any_of(_blocks.begin(), _blocks.end(), [state](const Block& one) { return !one.IsCorrect() && one.correctState == state; });
            };
            if (isAnyLeft(true) && isAnyLeft(false)) return;
            who = &*std::find_if(_blocks.begin(), _blocks.end(), [](const Block& one) { return !one.IsCorrect(); });
        }
        if (!who->complaint.empty()) Say(who->toggler, who->complaint);
    }

    FIELD(Color, _onColor, _offColor);
    FIELD(std::vector<Block>, _blocks);
    FIELD(std::optional<Drawable*>, lastLight);  // goes out when all the others are right
    FIELD(SoundGroup, onSFX, offSFX);
};
