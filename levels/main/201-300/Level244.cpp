// Six waves from four sides. The ship rides those that it meets with its nose.
#include "game/play/Level.h"

class Level244 : public MainLevelBase {
    FIELD(std::vector<Swiper*>, ships);          // the headings of one ship: right, down, left, up
    FIELD(std::vector<SceneObject*>, waves);     // that come from there
    FIELD(SceneObject*, seaParent, gull, island, whale);
    FIELD(CharacterAnimController*, captain);
    FIELD(SoundGroup, _bigWaveSFX, _shipTurnSFX, _shipCrashSFX, _oceanLoopSFX);

    enum Heading { RIGHT, DOWN, LEFT, UP };
    Task<> co;
    Tween seaTween;
    int _splashes = 0;
    bool _isPointing = false, _isTurning = false;
    Vec2 _pointsFrom;                            // where the finger began to show this way
    Sound oceanSFXLoopResult;

    void OnStart() override {
        oceanSFXLoopResult = _oceanLoopSFX.Start();
        static constexpr Heading turns[4][3] = {{UP, LEFT, DOWN}, {RIGHT, UP, LEFT}, {UP, RIGHT, DOWN}, {RIGHT, DOWN, LEFT}};
        for (int from = 0; from < 4; ++from) {
            for (int i = 0; i < 3; ++i) ships[from]->swipeOptions[i].onSwiped += [this, from, to = turns[from][i]] { Turn(from, to); };
            ships[from]->Get<TriggerEmitter>()->onTriggerEnter2D += [this, from](Collider& wave) { Crash(wave, from); };
        }
        co = MoveWaves();
        MoveSea(false);
    }

    // Whoever points somewhere from anywhere means the ship, and a finger that goes on round a corner takes it along.
    void OnFrame() override {
        if (Time::delta <= 0) return;            // paused
        Vec2 ship = ships[0]->object->WorldAt();
        for (const Touch& touch : Input::Touches()) {
            bool isTap = touch.phase == TouchPhase::Ended && !touch.isOverInterface && Distance(touch.at, touch.startedAt) < 0.3f;
            bool isQuestion = Distance(touch.at, gull->WorldAt()) < 0.5f || Distance(touch.at, captain->object->WorldAt()) < 0.6f;
            if (isTap && !isQuestion && Distance(touch.at, ship) > 0.8f) return PointTo(touch.at - ship);  // there comes the wave
        }
        if (!std::exchange(_isPointing, Input::IsDown())) {
            _pointsFrom = Input::At();
            _isTurning = Distance(_pointsFrom, ship) < 1.2f;
        }
        Vec2 way = Input::At() - _pointsFrom;
        if (!_isPointing || Length(way) < 0.5f) return;
        if (_isTurning) way += Input::At() - ship;  // who holds the ship may also turn it like the hand of a clock
        else _pointsFrom = Input::At();
        PointTo(way);
    }

    void PointTo(Vec2 way) {
        if (IsOver) return;
        Heading to = std::abs(way.x) > std::abs(way.y) ? (way.x > 0 ? RIGHT : LEFT) : (way.y > 0 ? UP : DOWN);
        for (int from = 0; from < 4; ++from)
            if (ships[from]->object->IsShown() && from != to) return Turn(from, to);
    }

    void Turn(int from, Heading to) {
        ReplaceWith(ships[from], ships[to]);
        _shipTurnSFX.Play();
        if (to == LEFT || to == RIGHT) MoveSea(to == LEFT);
        else seaTween.Kill();
    }

    void MoveSea(bool posAxis) {
        seaTween.Kill();
        seaTween = MoveToX(seaParent, posAxis ? 10 : -10, 25).SetEase(Ease::Linear);
    }

    Task<> MoveWaves() {
        co_await Seconds(3);
        co_await Announce("From above!", UP);
        co_await Seconds(1.5f);                  // whoever got wet learns why
        co_await Announce("From below!", DOWN);
        co_await Announce("Two from the right!", RIGHT);
        co_await Seconds(0.9f);                  // until the first is out of sight, and can be the second
        co_await Send(RIGHT);
        Say(gull, "From the right!");
        co_await Seconds(0.9f);
        co_await Announce("The OTHER right!", LEFT);
        co_await Announce("From below! The last one!", DOWN);
        co_await Seconds(0.8f);
        Land();
    }

    Task<> Announce(const char* call, Heading from) {
        Say(gull, call);
        co_await Seconds(0.9f);
        Send(from);
        co_await Seconds(1.4f);                  // the ship has met it, and may turn to the next
    }

    Task<> Land() {
        Win(4.6f);
        Show(island);
        co_await MoveToY(island, -2.2f, 1).SetEase(Ease::OutQuad);
        captain->PlayAnim("laughing");
        Say(captain, "Land! Solid, dry land!");
        co_await Seconds(1.6f);
        Show(whale);
        _shipCrashSFX.Play();
        co_await MoveBy(island, {0, 0.6f}, 0.6f).SetEase(Ease::OutBack);
        captain->PlayAnim("shocked");
        Say(whale, "Excuse me. I'm swimming here.");
    }

    Task<> Send(Heading heading) {
        SceneObject* wave = waves[heading];
        Vec2 from = wave->WorldAt();
        Show(wave);
        _bigWaveSFX.Play();
        co_await MoveTo(wave, waves[(heading + 2) % 4]->WorldAt(), 2.2f).SetEase(Ease::Linear);
        Hide(wave);
        wave->SetWorldAt(from);
    }

    void Crash(Collider& wave, int heading) {
        static constexpr const char* words[] = {"Right", "Down", "Left", "Top"};
        if (IsOver || std::ranges::find(waves, wave.object) == waves.end()) return;
        if (wave.object->name.find(words[heading]) != std::string::npos) {
            Ride(heading);
            return;
        }
        if (++_splashes < 4) {                   // so often it's only a cold shower
            _shipCrashSFX.Play();
            ShakeTurn(ships[heading], 0.6f, 15);
            return Say(captain, "Brrr! Turn the nose to them, or we sink!");
        }
        co.Cancel();
        seaTween.Kill();
        _shipCrashSFX.Play();
        TurnBy(ships[heading], 40, 0.5f);
        Fail(0);
    }

    Task<> Ride(int heading) {
        SceneObject* ship = ships[heading]->object;
        SceneObject* wake = heading % 2 == 0 ? ship->Parts()[0] : nullptr;
        if (wake) Hide(wake);
        Vec2 at = ship->WorldAt();
        co_await MoveToY(ship, at.y + 0.5f, 0.6f);
        ship->SetWorldAt(at);
        if (wake) Show(wake);
    }
};
