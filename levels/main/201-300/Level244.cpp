// Six waves from four sides. The ship rides those that it meets with its nose.
#include "game/play/Level.h"

class Level244 : public MainLevelBase {
    FIELD(std::vector<Swiper*>, ships);          // the headings of one ship: right, down, left, up
    FIELD(std::vector<SceneObject*>, waves);     // that come from there
    FIELD(Swiper*, water);                       // whoever points there from anywhere means the ship
    FIELD(SceneObject*, seaParent, gull, island);
    FIELD(CharacterAnimController*, captain);
    FIELD(SoundGroup, _bigWaveSFX, _shipTurnSFX, _shipCrashSFX, _oceanLoopSFX);

    enum Heading { RIGHT, DOWN, LEFT, UP };
    Task<> co;
    Tween seaTween;
    bool _isWet = false;
    Sound oceanSFXLoopResult;

    void OnStart() override {
        oceanSFXLoopResult = _oceanLoopSFX.Start();
        static constexpr Heading turns[4][3] = {{UP, LEFT, DOWN}, {RIGHT, UP, LEFT}, {UP, RIGHT, DOWN}, {RIGHT, DOWN, LEFT}};
        for (int from = 0; from < 4; ++from) {
            for (int i = 0; i < 3; ++i) ships[from]->swipeOptions[i].onSwiped += [this, from, to = turns[from][i]] { Turn(from, to); };
            ships[from]->Get<TriggerEmitter>()->onTriggerEnter2D += [this, from](Collider& wave) { Crash(wave, from); };
        }
        for (Heading to : {RIGHT, DOWN, LEFT, UP}) water->swipeOptions[to].onSwiped += [this, to] {
            for (int from = 0; from < 4; ++from)
                if (ships[from]->object->IsShown() && from != to) return Turn(from, to);
        };
        co = MoveWaves();
        MoveSea(false);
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
        static constexpr const char* calls[] = {"From the right!", "From below!", "From the left!", "From above!"};
        co_await Seconds(2.5f);
        Heading last = LEFT;
        for (Heading from : {UP, DOWN, RIGHT, RIGHT, LEFT, DOWN}) {
            Say(gull, from == last ? "Once more from there!" : calls[from]);
            last = from;
            co_await Seconds(1);
            Send(waves[from], waves[(from + 2) % 4]->WorldAt());
            co_await Seconds(3);
        }
        Show(island);
        co_await MoveToY(island, -2.2f, 1).SetEase(Ease::OutQuad);
        captain->PlayAnim("laughing");
        Say(captain, "Land! Solid, dry land!");
        Win(1);
    }

    Task<> Send(SceneObject* wave, Vec2 to) {
        Vec2 from = wave->WorldAt();
        Show(wave);
        _bigWaveSFX.Play();
        co_await MoveTo(wave, to, 3).SetEase(Ease::Linear);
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
        if (!std::exchange(_isWet, true)) {      // once is only a cold shower
            _shipCrashSFX.Play();
            ShakeTurn(ships[heading], 0.6f, 15);
            return Say(captain, "Brrr! Once more like that, and we sink!");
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
