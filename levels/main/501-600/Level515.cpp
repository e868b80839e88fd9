// A film about ducks, and a man with a tall hat in the front row. One duck sits on the hat, another one is behind it.
#include "game/play/Level.h"

class Level515 : public MainLevelBase {
    FIELD(Dragger*, head);
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(std::vector<SceneObject*>, ducks);
    FIELD(SceneObject*, guest);                  // on the hat

    bool _isDragged = false;
    Vec2 _takenAt;

    void OnCreate() override {
        head->onDragStarted += [this] {
            _takenAt = Input::Touches().front().startedAt;
            if (!std::exchange(_isDragged, true)) Say(head, "Oh! Can't you see?");
        };
        head->onDragEnded += [this] {            // pulled down, or up by his hat: he can do that, too
            if (std::abs(Input::At().y - _takenAt.y) > 0.7f && std::abs(Input::At().x - _takenAt.x) < 0.8f) SlideDown();
        };
        numberKeyboard->onSubmit += [this](int number) {
            if (IsOver) return;
            if (number == 7 && !_isDragged) MoveToY(head, -3.1f, 0.6f);          // so that everybody can see it
            Say(head, number == 7 ? "Bravo! Quack!" : number == 8 ? "The one on my hat isn't in the film!" : "Shh! Count quietly. And again.");
            if (number == 7) for (SceneObject* duck : ducks) JumpBy(duck, {0, 0}, Random::Range(0.15f, 0.4f), 2, 0.8f);
            number == 7 ? JoinFilm() : Fail(0);
        };
    }

    void SlideDown() {
        head->isActive = false;
        MoveToY(head, -3.1f, 0.6f);
        Say(head, "Sigh. I paid for the WHOLE seat.");
    }

    void JoinFilm() {
        Win(2.6f);
        JumpTo(guest, {-0.6f, -0.15f}, 0.9f, 1, 0.8f).SetDelay(0.9f).OnComplete([this] { Say(guest, "Squeak! Now it's EIGHT!"); });
    }
};
