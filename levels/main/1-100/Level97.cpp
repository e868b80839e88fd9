// A wolf counts to fall asleep. For ten seconds no sheep may come too near; who taps his number helps him count.
#include "levels/main/1-100/WolfChase.h"

class Level97 : public WolfChase {
    FIELD(Text*, counted);
    FIELD(SceneObject*, dreams);
    FIELD(Toucher*, board);
    FIELD(SoundGroup, sheepSFX, wolfSFX, countSFX);

    float _left = 10;
    bool _isHelped = false, _hasSkipped = false;
    int _visits = 0;
    Tween _visit;

    void OnCreate() override {
        Count();
        board->onPress += [this] {
            if (IsOver) return;
            if (!std::exchange(_isHelped, true)) Say(_wolfFollower, "You count faster than me!");
            countSFX.Play();
            Juice::Bounce(counted);
            _left = std::max(_left - 1, 0.01f);
            Count();
        };
        for (Dragger* sheep : _sheeps) sheep->onDragStarted += [this] { _visit.Kill(); };
        _wolfTriggerEmitter->OnEnter("CustomTag1", [this] {
            Stop();
            _wolfFollower->Get<TimerBehaviour>()->StopTimer();
            wolfSFX.Play();
            Say(_wolfFollower, "I can't count when I'm hungry!");
            Fail(0);
        });
    }

    void OnFrame() override {
        WolfChase::OnFrame();
        if (!IsOver && _left < (_visits == 0 ? 7.0f : 3.8f) && _visits < 2) Visit();
        if (IsOver || _left > 3 || std::exchange(_hasSkipped, true)) return;
        _left -= 1;                              // he is so tired
        Count();
        Say(_wolfFollower, "… six … seven … nine …");
    }

    // Sheep are curious. The one that is furthest away comes back.
    void Visit() {
        Vec2 wolf = _wolfFollower->object->WorldAt();
        Dragger* sheep = *std::ranges::max_element(_sheeps, {}, [wolf](Dragger* one) { return Distance(one->object->WorldAt(), wolf); });
        ++_visits;
        Vec2 way = wolf - sheep->object->WorldAt();
        if (sheep->IsDragging || Length(way) < 2.5f) return;
        _visit = MoveTo(sheep, wolf - way * (2.1f / Length(way)), 1).OnComplete([this, sheep] {
            if (!IsOver) Say(sheep, _visits == 1 ? "Baaa! Is there a bedtime story?" : "Baaa! What comes after nine?");
        });
    }

    void Count() {
        auto* timer = _wolfFollower->GetOrAdd<TimerBehaviour>();
        timer->StopTimer();
        timer->StartTimer(_left, [this] { FallAsleep(); }, false, [this](float left) {
            _left = left;
            counted->Set(std::to_string(std::clamp(int(10 - left), 0, 9)));
        });
    }

    void FallAsleep() {
        Stop();
        counted->Set("10");
        TurnOver();
        dreams->SetWorldAt(_wolfFollower->object->WorldAt() + Vec2{0, 0.85f});
        Show(dreams);
        sheepSFX.Play();
        Win(3.2f);
        JumpOver();
    }

    // That is what sheep do for those who sleep.
    Task<> JumpOver() {
        for (SceneObject* sleeper : {_wolfFollower->object, dreams}) MoveToX(sleeper, 0, 0.6f);
        co_await Seconds(0.7f);
        float y = _wolfFollower->object->WorldAt().y, way = 1.2f;
        for (Dragger* sheep : _sheeps) {
            sheep->isActive = false;
            JumpTo(sheep, {sheep->object->WorldAt().x < 0 ? way : -way, y - 0.1f}, 1.6f, 1, 0.8f);
            way += 0.4f;
            co_await Seconds(0.45f);
        }
    }
};
