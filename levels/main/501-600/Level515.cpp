// A film about ducks, and a man with a tall hat in the front row.
#include "game/play/Level.h"

class Level515 : public MainLevelBase {
    FIELD(Dragger*, head);
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(std::vector<SceneObject*>, ducks);

    bool _isDragged = false;

    void OnCreate() override {
        head->onDragStarted += [this] {
            if (!std::exchange(_isDragged, true)) Say(head, "Oh! Can't you see?");
        };
        numberKeyboard->onSubmit += [this](int number) {
            if (IsOver) return;
            Say(head, number != 7 ? "Shh! Count quietly. And again." : _isDragged ? "Bravo! Quack!" : "Seven? Can you see through hats?");
            if (number == 7) for (SceneObject* duck : ducks) JumpBy(duck, {0, 0}, Random::Range(0.15f, 0.4f), 2, 0.8f);
            number == 7 ? Win(0.5f) : Fail(0);
        };
    }
};
