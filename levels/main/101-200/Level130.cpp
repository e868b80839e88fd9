// Somebody eats the chocolate, and doesn't stop while we count. The grooves still tell how much there was.
#include "game/play/Level.h"

class Level130 : public MainLevelBase {
    FIELD(NumberKeyboard*, _keyboard);
    FIELD(SceneObject*, tarvo);
    FIELD(std::vector<SceneObject*>, pieces);
    FIELD(SoundGroup, eatSFX, burpSFX);

    void OnStart() override {
        for (Toucher* digit : _keyboard->keyboardLetters) digit->onClick += [this] {
            if (!IsOver) EatOne();
        };
        _keyboard->onSubmit += [this](int number) {
            if (number == 32) {
                Finish();
                Win(4.5f);
                return;
            }
            Say(tarvo, std::abs(number - 15) <= 1 ? "That's what it HAS. It had more." : "Are you counting my teeth?");
            Eat(5);                              // that costs a row
            Fail(1.3f);
        };
    }

    // He grows with each.
    Task<> EatOne() {
        if (pieces.size() <= 3) co_return;
        SceneObject* piece = pieces.back();
        pieces.pop_back();
        co_await MoveTo(piece, tarvo->WorldAt() + Vec2{0, 0.95f}, 0.2f);
        Hide(piece);
        eatSFX.Play();
        tarvo->scale = tarvo->scale * 1.06f;
    }

    Task<> Eat(int count) {
        for (; count > 0 && pieces.size() > 3; --count) {
            EatOne();
            co_await Seconds(0.09f);
        }
    }

    Task<> Finish() {
        co_await Eat(int(pieces.size()));
        burpSFX.Play();
        Say(tarvo, "Right! And what do numbers taste like?");
        co_await Seconds(1);
        for (Toucher* digit : _keyboard->keyboardLetters) {
            MoveTo(digit, tarvo->WorldAt() + Vec2{0, 0.95f}, 0.25f);
            ScaleTo(digit, 0, 0.3f);
            eatSFX.Play();
            co_await Seconds(0.16f);
        }
        Say(tarvo, "The eight was a bit dry.");
    }
};
