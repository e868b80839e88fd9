// One and one, put together, are eleven.
#include "game/play/Level.h"

class Level118 : public MainLevelBase {
    FIELD(NumberKeyboard*, _keyboard);
    FIELD(std::vector<Dragger*>, blocks);
    FIELD(SceneObject*, plus, puzzled, stunned, little);
    FIELD(SoundGroup, joinSFX, babySFX);

    void OnStart() override {
        for (Dragger* block : blocks) block->onDragEnded += [this, block] {
            if (IsOver) return;
            if (Distance(blocks[0]->object->WorldAt(), blocks[1]->object->WorldAt()) < 1.8f) Join();
            else if (block->object->WorldAt().y < -1.8f) block->ResetPosition();  // not on the keys
        };
        _keyboard->onSubmit += [this](int number) {
            if (number == 11) {
                Join();
                return;
            }
            Say(puzzled, number == 2 ? "Together! Not plus!" : "Think!");
            Fail(0);
        };
    }

    Task<> Join() {
        Win(5.2f);
        for (Dragger* block : blocks) {
            block->CancelDrag();
            block->isActive = false;
        }
        MoveTo(blocks[0], {0.2f, 0}, 0.25f);
        MoveTo(blocks[1], {1.2f, 0}, 0.25f);
        JumpTo(plus, {0.7f, 0.8f}, 0.6f, 1, 0.5f);       // there is no room for it any more
        co_await Seconds(0.25f);
        joinSFX.Play();
        ReplaceWith(puzzled, stunned);
        Say(stunned, "Eleven?! I've taught it wrong for thirty years!");
        co_await Seconds(1.3f);
        co_await JumpTo(plus, {3.6f, -0.2f}, 1, 3, 1.2f);
        Show(little);                            // put together, they make more
        ScaleTo(little, 0.1f, 0.4f).From().SetEase(Ease::OutBack);
        babySFX.Play();
        Say(stunned, "A hundred and eleven?!");
    }
};
