// Five chicks can be seen, and the hen sits on one more: the answer is 6.
#include "game/play/Level.h"

class Level35 : public MainLevelBase {
    FIELD(LetterKeyboard*, letterKeyboard);
    FIELD(SceneObject*, hen);

    void OnCreate() override {
        letterKeyboard->onSubmit += [this](const std::string& answer) {
            if (answer.empty()) return Say(hen, "And how many?");
            if (answer != "6") {
                Say(hen, answer == "5" ? "And the one who hides best?" : "Count again, dear!");
                return Fail(0);
            }
            MoveTo(hen, {0, 1.9f}, 0.4f).SetEase(Ease::OutBack);  // and who has guessed sees it, too
            Win(0);
        };
    }
};
