// A film about ducks, and a man with a tall hat in the front row.
#include "game/play/Level.h"

class Level515 : public LevelBase {
    FIELD(Dragger*, head);
    FIELD(NumberKeyboard*, numberKeyboard);

    bool _isDragged = false;

    void OnCreate() override {
        head->onDragStarted += [this] {
            if (!std::exchange(_isDragged, true)) Say(head, "Oh! Can't you see?");
        };
        numberKeyboard->onSubmit += [this](int number) {
            bool isRight = number == 7 && _isDragged;
            if (!isRight && !IsOver) Say(head, number == 7 ? "You're guessing! You can't see past me." : "Shh! Count quietly. And again.");
            isRight ? Win(0) : Fail(0);
        };
    }
};
