// Aliens and pets behind a wall. One of the cats wears a mask, and it slips. And somebody must be flying the saucer.
#include "game/play/Level.h"

// Figures bob up behind a wall, and the pistol has to wet every enemy among them and the pilot, in
// either order. Presses and drops of the pistol end in Spray or SprayPilot, and both point the
// beam with Squirt. alienCounter and _isPilotServed hold the progress, and whichever is done last
// leads to Celebrate. A wet pet fails the level only while aliens are left. Spray doesn't look at
// IsOver itself, so its callers must.
class Level519 : public MainLevelBase {
    struct Target {
        FIELD(Toucher*, toucher) = nullptr;
        FIELD(bool, isEnemy);
        FIELD(float, hidePosY, laserSize);
        // Taken in the first round of Animate, before the figure is put down at hidePosY. ComeOut
        // reads it without a check, so Animate has to be started first.
        std::optional<float> _initY;
        bool _isOut = false;                     // and ducks no more

        Task<> Animate() {
            while (!_isOut) {
                SceneObject* figure = toucher->object;
                if (!_initY) _initY = figure->at.y;
                figure->at.y = hidePosY;
                float delay = Random::Range(0.4f, 1.2f), seconds = Random::Range(1.0f, 1.5f);
                co_await MoveLocalToY(figure, *_initY, seconds).SetEase(Ease::InOutSine).SetDelay(delay).SetLoops(2, Loop::Yoyo);
            }
        }
    };
    FIELD(std::vector<Target>, targets);
    FIELD(Picture*, laserLight, laserHit);
    FIELD(Toucher*, rampart, air);
    FIELD(SceneObject*, gun, ufo, mask, maskOnWall, paperFeelers, pilot);
    FIELD(SoundGroup, laserSFX, alienSFX, catSFX);

    // Index into targets, used without a check: the list needs at least four entries, and the
    // fourth must be a pet.
    static constexpr size_t DOG = 3;
    int alienCounter = 0;
    bool _isPilotServed = false, _isPlaced = false;  // _isPlaced: the pistol, by hand
    Vec2 _heldAt;
    Task<> _beam;

    void OnCreate() override {
        for (Target& target : targets) {
            alienCounter += target.isEnemy;
            target.Animate();
            // The handler and Animate hold on to this very element, so targets must not grow or be
            // reordered from here on.
            target.toucher->onPress += [this, &target] {
                if (!IsOver) Spray(target);
            };
        }
        for (Toucher* place : {rampart, air}) place->onPress += [this] { SprayOverWall(); };
        ufo->Get<Toucher>()->onPress += [this] { SprayPilot(); };
        gun->Get<Toucher>()->onPress += [this] { _heldAt = Input::At(); };
        gun->Get<Toucher>()->onRelease += [this] { Aim(Input::At()); };
    }

    // Who drags the pistol to somebody means him, and so does who puts it below him: an alien gets wet at once, a pet only
    // when the pistol is tapped there.
    void Aim(Vec2 at) {
        if (IsOver) return;
        if (Distance(at, ufo->WorldAt()) < 0.9f) return SprayPilot();
        for (Target& target : targets)
            if (target.toucher->isActive && at.y > -1.5f && Distance(at, target.toucher->object->WorldAt()) < (target.isEnemy ? 0.9f : 0.7f)) return Spray(target);
        bool isTapped = Distance(at, _heldAt) < 0.3f;
        float x = isTapped ? gun->WorldAt().x : at.x;
        // A drag looks for aliens only, a tap for pets as well, once the pistol has been placed.
        // Put down at x 1.0 below a pet at 1.3, it just squirts and sets _isPlaced; a tap there
        // then finds the pet 0.3 away, under 0.5, and sprays it.
        for (Target& target : targets)
            if ((isTapped ? _isPlaced : target.isEnemy) && target.toucher->isActive && std::abs(x - target.toucher->object->WorldAt().x) < 0.5f) return Spray(target);
        _isPlaced = _isPlaced || !isTapped;
        Squirt(std::clamp(at.x, -2.2f, 2.2f), 1.2f);
        Answer(gun, "poke");
    }

    // Whoever has just ducked gets wet all the same.
    void SprayOverWall() {
        for (const Touch& touch : Input::Touches())
            for (Target& target : targets) {
                Vec2 way = touch.at - target.toucher->object->WorldAt();
                // Only a finger that has just come down counts, not one already resting there.
                // Pets are passed over, so a press beside them costs nothing.
                if (touch.phase == TouchPhase::Began && target.isEnemy && target.toucher->isActive && std::abs(way.x) < 0.45f && touch.at.y > -1.3f && !IsOver)
                    return Spray(target);
            }
    }

    void Squirt(float x, float height) {
        gun->SetWorldAt({x, gun->WorldAt().y});
        laserLight->SetSize({laserLight->Size().x, height});
        laserHit->object->at.y = height - 0.35f;
        laserSFX.Play();
        // A beam lasts 0.4 + 0.2 seconds. If the next one came after 0.5, the old one would hide
        // it 0.1 seconds later, so the old task and both fades are stopped first.
        _beam.Cancel();                          // the one before may still be fading
        Tweens::Kill(laserLight);
        Tweens::Kill(laserHit);
        _beam = Beam();
    }

    void SprayPilot() {
        if (IsOver) return;
        Squirt(ufo->WorldAt().x, ufo->WorldAt().y - gun->WorldAt().y - 0.4f);
        Show(pilot);
        PunchScale(ufo, {0.25f, 0.25f}, 0.4f);
        alienSFX.Play();
        _isPilotServed = true;
        if (alienCounter) Say(ufo, "Mmmh! And now my crew!");
        else Celebrate();
    }

    void Spray(Target& target) {
        Squirt(target.toucher->object->WorldAt().x, target.laserSize);
        if (target.isEnemy) {
            target._isOut = true;
            Tweens::Kill(target.toucher);
            // Aim and SprayOverWall skip it from now on, so that alienCounter goes down once for
            // each alien.
            target.toucher->isActive = false;
            Flee(target.toucher->object);
            alienSFX.Play();
            if (--alienCounter) return;
            if (_isPilotServed) Celebrate();
            else AskForMore();
        } else {
            catSFX.Play();
            ComeOut(target);
            if (!alienCounter) {                 // he has asked for it
                Say(target.toucher, "WOOF! … I mean: beep!");
                return;
            }
            Say(target.toucher, "I'm from HERE!");
            Fail(0);
        }
    }

    // Wet through, and up into the saucer.
    Task<> Flee(SceneObject* alien) {
        if (mask->IsShown() && mask->Parent() == alien) ReplaceWith(mask, maskOnWall, false);
        ScaleTo(alien, 0.3f, 0.7f);
        co_await JumpTo(alien, ufo->WorldAt(), 0.5f, 1, 0.7f);
        Hide(alien);
        PunchScale(ufo, {0.2f, 0.2f}, 0.4f);
    }

    // The dog has understood how one gets lemonade here.
    Task<> AskForMore() {
        co_await Seconds(0.9f);
        Say(ufo, "And who thinks of the PILOT?");
        co_await Seconds(1.8f);
        if (_isPilotServed) co_return;
        ComeOut(targets[DOG]);
        Show(paperFeelers);
        Say(paperFeelers, "Beep, beep. I'm an alien, too.");
        co_await Seconds(6);
        // The pilot gets his share without the player 0.9 + 1.8 + 6 = 8.7 seconds after the last
        // alien. alienCounter is 0 by then, so this leads on to Celebrate.
        if (!_isPilotServed) SprayPilot();
    }

    Task<> Celebrate() {
        Win(3.4f);
        for (Target& pet : targets) if (!pet.isEnemy) ComeOut(pet);
        Say(targets[DOG].toucher, "Our wall again! High paw!");
        co_await Seconds(1.6f);
        Say(ufo, "Delicious! Same again tomorrow?");
    }

    static void ComeOut(Target& pet) {
        pet._isOut = true;
        Tweens::Kill(pet.toucher);
        // Measured from _initY and not from where the pet is now, so a second call, as for the dog
        // in Celebrate, ends at the same height.
        MoveLocalToY(pet.toucher, *pet._initY + 0.15f, 0.3f).SetEase(Ease::OutBack);
    }

    Task<> Beam() {
        laserLight->SetAlpha(1);
        laserHit->SetAlpha(1);
        Show(laserLight);
        co_await Seconds(0.4f);
        FadeTo(laserHit, 0, 0.2f);
        co_await FadeTo(laserLight, 0, 0.2f);
        Hide(laserLight);
    }
};
