// Four buds in the dark. Three open with the sun. The smallest sleeps on, and dreams big.
#include "game/play/Level.h"

// The sun is dragged up to a trigger, Rise lights the scene and opens all flowers but one, and
// that one is the right choice. A press, the bee, a shake or the sun itself can choose, and all of
// them go through Choose, which decides by _isUp and _flowersReady whether the choice counts yet.
// Right or wrong, a choice that counts makes the sleeper grow, so the answer is seen either way.
class Level520 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsaAnimController);
    FIELD(std::vector<Toucher*>, flowers);
    FIELD(TriggerEmitter*, trigEmitter);
    FIELD(Dragger*, sun);
    FIELD(SceneObject*, bee);
    FIELD(std::vector<SceneObject*>, guests);
    FIELD(Drawable*, day, hill, hillTop);
    FIELD(PictureName, flowerOpen);
    FIELD(SoundGroup, riseSFX, bloomSFX);

    static constexpr size_t SLEEPER = 2;
    bool _isUp = false, _flowersReady = false, _isWarned = false;

    void OnStart() override {
        sun->onDragEnded += [this] {
            // Up to 0.7 to either side and less than 1.5 above the flower will do. There is no
            // limit downwards, so a sun dropped below it counts too.
            if (!_isUp) Say(sun, "Higher! I can't see anybody yet!");
            else if (Vec2 way = Input::At() - flowers[SLEEPER]->object->WorldAt(); std::abs(way.x) < 0.7f && way.y < 1.5f) Choose(SLEEPER);  // shines right on it
            else if (_flowersReady) Answer(sun, "poke");
        };
        trigEmitter->Get<ShakeDetector>()->onShake += [this] {
            if (_flowersReady) Choose(SLEEPER);      // that wakes anybody
            else if (!_isUp) Say(sun, "Lift me up, please.");
        };
        bee->Get<Dragger>()->onDragEnded += [this] {         // she may choose, too
            for (size_t i = 0; i < flowers.size(); ++i)
                if (Input::IsAt(flowers[i], 0.65f)) Choose(i);
        };
        for (size_t i = 0; i < flowers.size(); ++i) flowers[i]->onPress += [this, i] { Choose(i); };
        trigEmitter->OnEnter("Object", [this] {
            if (!_isUp) Rise();
        });
    }

    void Choose(size_t i) {
        if (IsOver) return;
        if (!_flowersReady) {                        // nobody can know it yet
            static constexpr const char* dreams[] = {"Zzz … it's still dark …", "Zzz … I look big lying down …", "Zzz … just you wait …", "Zzz … wake me at noon …"};
            // dreams is indexed by the flower, so there must be no more than four of them. Once
            // the sun is up, the flowers share one answer until Rise has opened them.
            Say(flowers[i], !_isUp ? dreams[i] : "Wait! I'm still stretching!");
            return;
        }
        bool isRight = i == SLEEPER;
        // One warning serves for all flowers: flower 0 and then flower 3 fails on the second. The
        // right choice never gets as far as the exchange and leaves the warning unused.
        if (!isRight && !std::exchange(_isWarned, true)) {
            Say(flowers[i], "Me? So far, yes! But the little one is still asleep.");
            return;
        }
        _mirsaAnimController->PlayStandardAnim(isRight ? "level1_mirsa_happy" : "level1_mirsa_wrong");
        Grow();
        if (isRight) OpenRestaurant();
        else Fail(1.2f);
    }

    Task<> OpenRestaurant() {
        Win(3.6f);
        co_await Seconds(1.3f);
        for (SceneObject* guest : guests) {
            Show(guest);
            MoveBy(guest, {-3, 0}, 0.9f).SetEase(Ease::OutBack);
            co_await Seconds(0.15f);
        }
        Say(guests[0], "A table for four, please!");
    }

    // Right through the picture.
    void Grow() {
        SceneObject* flower = flowers[SLEEPER]->object;
        // Rise may be in the middle of shaking it, and that would go on turning the flower while
        // it grows.
        Tweens::Kill(flower);
        bloomSFX.Play();
        flower->Get<Picture>()->Become(flowerOpen);
        flower->Get<Picture>()->order = 8;
        ScaleTo(flower, 4.2f, 0.9f).SetEase(Ease::OutBack);
        MoveTo(flower, {0.7f, -0.75f}, 0.9f).SetEase(Ease::OutBack);
        Say(bee, "Wow! A whole RESTAURANT!");
    }

    Task<> Rise() {
        // Set before the drag is cancelled and before the first wait, so that entering the trigger
        // again can't start a second sunrise.
        _isUp = true;
        sun->CancelDrag(false);
        sun->isActive = false;
        riseSFX.Play();
        MoveTo(sun, trigEmitter->object->WorldAt(), 0.3f);
        for (SceneObject* one : {sun->object, bee, _mirsaAnimController->object}) AnswerLater(one);
        FadeTo(day, 1, 1);
        ColorTo(hill, Color::Hex(0x8CCB5E), 1);
        ColorTo(hillTop, Color::Hex(0x7AB950), 1);
        co_await Seconds(1);
        for (size_t i = 0; i < flowers.size(); ++i) {
            if (i == SLEEPER) continue;
            flowers[i]->Get<Picture>()->Become(flowerOpen);
            ScaleTo(flowers[i], Random::Range(1.1f, 1.4f), 0.4f).SetEase(Ease::OutBack);
        }
        bloomSFX.Play();
        _flowersReady = sun->isActive = true;
        sun->Get<Picture>()->order = 4;
        Say(flowers[SLEEPER], "Zzz … five more minutes …");
        // Runs beside the game until the level is over, as a standing hint at the one bud still
        // closed.
        while (!IsOver) {
            co_await ShakeTurn(flowers[SLEEPER], 0.7f, 12);      // something big wants to get out
            co_await Seconds(0.8f);
        }
    }
};
