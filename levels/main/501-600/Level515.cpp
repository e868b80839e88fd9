// A film about ducks, and a man with a tall hat in the front row. One duck sits in the hat, another one is behind it.
#include "game/play/Level.h"

class Level515 : public MainLevelBase {
    FIELD(Dragger*, head);
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(std::vector<SceneObject*>, ducks);
    FIELD(SceneObject*, guest);                  // on the hat

    Vec2 _takenAt;

    void OnCreate() override {
        head->onDragStarted += [this] { _takenAt = Input::Touches().front().startedAt; };
        head->onDrag += [this] {
            if (head->WayFromHome() > 0.7f) PopUp();
        };
        head->onDragEnded += [this] {            // pulled down, or up by his hat: he can do that, too
            if (std::abs(Input::At().y - _takenAt.y) > 0.7f && std::abs(Input::At().x - _takenAt.x) < 0.8f) SlideDown();
        };
        numberKeyboard->onSubmit += [this](int number) {
            if (IsOver) return;
            if (number == 7 && !guest->IsShown()) MoveToY(head, -3.1f, 0.6f);  // so that everybody can see it
            if (number == 7 || number == 8) PopUp();
            Say(head, number == 7 ? "Bravo! Quack!" : number == 8 ? "The one on my hat isn't in the film!" : "Shh! Count quietly. And again.");
            if (number == 7) for (SceneObject* duck : ducks) JumpBy(duck, {0, 0}, Random::Range(0.15f, 0.4f), 2, 0.8f);
            if (number == 7) JoinFilm();
            else Fail(0);
        };
    }

    // Out of the hat, once the one behind it can be seen: nobody shall count this one in its place.
    void PopUp() {
        if (guest->IsShown()) return;
        Show(guest);
        MoveLocalBy(guest, {0, -0.6f}, 0.3f).From().SetEase(Ease::OutBack);
        WaitAndDo(0.35f, [this] {                // his words would cover it
            if (!IsOver && head->isActive) Say(head, "Oh! Can't you see?");
        });
    }

    void SlideDown() {
        head->isActive = false;
        PopUp();
        MoveToY(head, -3.1f, 0.6f);
        Say(head, "Sigh. I paid for the WHOLE seat.");
    }

    Task<> JoinFilm() {
        Win(2.6f);
        co_await Seconds(0.9f);
        guest->Get<Picture>()->order = 3;        // in front of the hat
        co_await JumpTo(guest, {-0.6f, -0.15f}, 0.9f, 1, 0.8f);
        Say(guest, "Squeak! Now it's EIGHT!");
    }
};
