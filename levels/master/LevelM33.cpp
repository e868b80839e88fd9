// A tree with five rows of balls. A row's button changes all its colours, and balls climb up and down.
#include "game/play/Level.h"

class LevelM33 : public MainLevelBase {
    struct Circle {
        FIELD(Drawable*, spriteRenderer) = nullptr;
        FIELD(int, row, column) = 1;             // 1 is the top
    };
    FIELD(std::vector<Circle>, circles);
    FIELD(std::vector<Toucher*>, buttons);
    FIELD(float, distance) = 0.8f;
    FIELD(Color, red, blue);
    FIELD(SceneObject*, party, star, bull);
    FIELD(CharacterAnimController*, girl);
    FIELD(SoundGroup, pressSFX, climbSFX, bumpSFX, winSFX);

    Circle* _carried = nullptr;

    void OnStart() override {
        for (size_t i = 0; i < buttons.size(); ++i) {
            SceneObject* button = buttons[i]->object;
            buttons[i]->onPress += [this, button, row = int(i) + 1] {
                ReplaceWith(button->Part(0), button->Part(1));
                Flip(row);
            };
            buttons[i]->onRelease += [button] { ReplaceWith(button->Part(1), button->Part(0)); };
        }
        Invite(circles[4]);                      // it can be pushed
        for (auto& circle : circles) {
            auto* swiper = circle.spriteRenderer->Get<Swiper>();
            swiper->swipeOptions[0].onSwiped += [this, &circle] { Climb(circle, -1); };
            swiper->swipeOptions[1].onSwiped += [this, &circle] { Climb(circle, 1); };
            for (size_t sideways : {2, 3}) swiper->swipeOptions[sideways].onSwiped += [this, &circle] {
                Stay(circle);
                Answer(circle.spriteRenderer, "poke");
                _carried = &circle;              // the finger may still go up or down
            };
        }
    }

    void OnFrame() override {                    // a finger that goes on takes its ball along
        if (Input::Touches().empty()) _carried = nullptr;
        if (!_carried || !_carried->spriteRenderer->Get<Swiper>()->isActive) return;
        float way = Input::At().y - _carried->spriteRenderer->object->WorldAt().y;
        if (std::abs(way) > 0.6f * distance) Climb(*std::exchange(_carried, nullptr), way > 0 ? -1 : 1);
    }

    void Invite(Circle& circle) { PunchScale(circle.spriteRenderer, {-0.12f, 0.25f}, 1.2f, 6).SetDelay(1.5f); }

    void Flip(int row) {
        if (IsOver) return;
        pressSFX.Play();
        for (auto& circle : circles)
            if (circle.row == row) circle.spriteRenderer->color = circle.spriteRenderer->color == red ? blue : red;
        if (!std::all_of(circles.begin(), circles.end(), [this](auto& circle) { return circle.spriteRenderer->color == red; })) return;
        Show(party);
        winSFX.Play();
        ColorTo(star->Get<Drawable>(), red, 0.4f);
        Say(star, "Oh!");
        girl->PlayAnim("cheering");
        Win(4.2f);
        SeeRed();
    }

    // So much of it draws somebody in.
    Task<> SeeRed() {
        co_await Seconds(1.2f);
        Show(bull);
        co_await JumpTo(bull, {-1, -2.7f}, 0.2f, 4, 1.2f);
        girl->PlayAnim("scared");
        Say(girl, "Blue! Quick! BLUE!");
    }

    void Stay(Circle& circle) {
        bumpSFX.Play();
        ShakePlace(circle.spriteRenderer, 0.2f, {0.03f, 0.03f});
    }

    // One that is in the way is pushed along.
    bool Climb(Circle& circle, int rows) {
        int to = circle.row + rows;
        auto other = std::find_if(circles.begin(), circles.end(), [&](auto& other) { return other.row == to && other.column == circle.column; });
        if (to < 1 || to > 5 || IsOver || (other != circles.end() && !Climb(*other, rows))) {
            Stay(circle);
            return false;
        }
        circle.row = to;
        _carried = &circle;
        auto* swiper = circle.spriteRenderer->Get<Swiper>();
        swiper->isActive = false;
        climbSFX.Play();
        MoveBy(circle.spriteRenderer, {0, -distance * float(rows)}, 0.1f).OnComplete([swiper] { swiper->isActive = true; });
        return true;
    }
};
