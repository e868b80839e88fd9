// Five chicks can be seen, and the hen sits on one more: the answer is 6.
#include "game/play/Level.h"

class Level35 : public MainLevelBase {
    FIELD(LetterKeyboard*, letterKeyboard);
    FIELD(Dragger*, hen);
    FIELD(SoundGroup, cluckSFX);

    void OnCreate() override {
        hen->onDragStarted += [this] { cluckSFX.Play(); };
        letterKeyboard->onSubmit += [this](const std::string& answer) {
            if (answer != "6") return Fail(0);
            MoveTo(hen, {0, 1.9f}, 0.4f).SetEase(Ease::OutBack);  // and who has guessed sees it, too
            Win(0);
        };
    }
};
