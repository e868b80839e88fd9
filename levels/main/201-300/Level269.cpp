// Four monkeys on a scroll that goes on further down than one sees.
#include "game/play/Level.h"

class Level269 : public MainLevelBase {
    FIELD(Toucher*, correctMonkey);
    FIELD(std::vector<Toucher*>, wrongMonkeys);
    FIELD(DraggerMultiDrag*, scroll);
    FIELD(SceneObject*, carving, parrot);

    bool _canPass = false;
    Vec2 _pressedAt;                             // on a monkey

    void OnCreate() override {
        scroll->onDrag += [this] {
            if (scroll->object->WorldAt().y > 1.1f && !std::exchange(_canPass, true)) AnswerLater(scroll);
        };
        scroll->onDragEnded += [this] { if (!_canPass && scroll->IsReallyDragging) Say(parrot, "Up with it!"); };
        for (Toucher* monkey : wrongMonkeys) {
            monkey->onPress += [this] { _pressedAt = Input::At(); };
            monkey->onClick += [this, monkey] {
                if (IsPulling() || IsOver) return;
                Say(monkey, _canPass ? "I have read it! Twice!" : "Not me! Didn't you read the scroll?");
                if (_canPass) Fail(0.5f);
            };
        }
        correctMonkey->onPress += [this] { _pressedAt = Input::At(); };
        correctMonkey->onClick += [this] {
            if (!IsPulling(0.65f)) Choose();     // nothing is lost with him
        };
        carving->Get<Dragger>()->onDragEnded += [this] {  // the prize is for the winner
            Vec2 away = carving->WorldAt() - correctMonkey->object->WorldAt();
            if (_canPass && std::abs(away.x) < 0.62f && std::abs(away.y) < 1.2f) Choose();
        };
    }

    // The scroll, and not only with an unsteady finger.
    bool IsPulling(float slip = 0.3f) const { return Distance(Input::At(), _pressedAt) > slip; }

    void Choose() {
        if (IsOver) return;
        if (!_canPass) return Say(correctMonkey, "Me? Why me? Read on first!");
        Say(correctMonkey, "Read what?");
        Win(3.4f);
        GivePrize();
    }

    // He still holds his eyes shut.
    Task<> GivePrize() {
        co_await Seconds(0.9f);
        Vec2 place = correctMonkey->object->WorldAt() + Vec2{0.1f, -0.75f};
        co_await JumpTo(carving, place, 0.8f, 1, 0.6f);
        parrot->Get<TweenAnimation>()->Kill();
        co_await MoveTo(parrot, place + Vec2{-0.1f, 0.45f}, 0.6f);
        Say(parrot, "He won't see it!");
        carving->SetParent(parrot);
        MoveBy(parrot, {-4, 3}, 1.6f).SetEase(Ease::InQuad).SetDelay(0.6f);
    }
};
