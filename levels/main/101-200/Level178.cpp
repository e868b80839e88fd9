// A river with rocks, a girl who can't swim, and something that looks like a log.
#include "game/play/Level.h"

class Level178 : public MainLevelBase {
    FIELD(std::vector<Drawable*>, _waves);
    FIELD(Dragger*, _bettyDragger);
    FIELD(TriggerEmitter*, _betty, _bettyWithLog);
    FIELD(std::vector<SceneObject*>, _rocks);
    FIELD(SceneObject*, _log, _waterLayer, _riverboundry, duck, rider, wood, surprised, crocodile);
    FIELD(Collider*, course);                    // how far she can be steered; drifts along
    FIELD(SoundGroup, _panicSFX, _popSFX, _impactSFX, _swishSFX);
    FIELD(float, speed) = 0.5f;
    FIELD(std::vector<Vec2>, duckWay);           // round the rocks, a second for each step

    std::vector<SceneObject*> notPassedRocks;
    bool haveLog = false, isWarned = false;
    std::optional<float> side;                   // where a finger on the water calls her

    void OnCreate() override {
        _panicSFX.Play();
        notPassedRocks = _rocks;
        for (Drawable* wave : _waves) Roll(wave);
        MoveBy(_betty, {0, -0.12f}, 1).SetEase(Ease::InOutSine).SetLoops(FOREVER, Loop::Yoyo);
        TurnTo(_betty, 10, 0.75f).SetEase(Ease::InOutSine).SetLoops(FOREVER, Loop::Yoyo);
        for (SceneObject* rock : _rocks) TurnBy(rock, 5, 0.5f).SetEase(Ease::InOutSine).SetLoops(FOREVER, Loop::Yoyo);
        _betty->OnEnter("CustomTag3", [this] { Climb(); });
        _bettyDragger->onDragEnded += [this] {   // straight on to the grass
            if (!IsOver && std::abs(Input::At().x) > 2.2f) Say(duck, "Round the rocks!");
        };
        _log->Get<Dragger>()->onDragEnded += [this] {
            if (!haveLog && std::abs(_log->WorldAt().x) < 1.95f) SwimUp();
        };
        _bettyWithLog->OnEnter("CustomTag1", [this](Collider& rock) {
            if (IsOver || !std::exchange(haveLog, false)) return;
            _impactSFX.Play();
            if (!std::exchange(isWarned, true)) return void(Bounce());
            Answer(rock.object, "poke");
            Fail(0);
        });
        _bettyWithLog->OnEnter("CustomTag2", [this] {
            if (!haveLog) return;
            ReplaceWith(rider, surprised);
            ReplaceWith(wood, crocodile);
            float x = _bettyWithLog->object->WorldAt().x;
            MoveBy(_bettyWithLog, {std::clamp(x, -0.9f, 0.3f) - x, 0.5f}, 0.4f).SetEase(Ease::OutBack);
            Answer(crocodile, "poke");
            Win(2);
        });
    }

    // For a log it is quick, against the stream.
    Task<> SwimUp() {
        _log->Get<Dragger>()->isActive = false;
        Say(_betty, "Here, log! Good log!");
        co_await MoveTo(_log, _betty->object->WorldAt() + Vec2{0, -0.5f}, 0.8f).SetEase(Ease::InOutSine);
        Climb();
    }

    void Climb() {
        if (_bettyWithLog->object->IsShown()) return;
        ReplaceWith(_betty, _bettyWithLog);
        Hide(_waterLayer);
        ReplaceWith(_log, _riverboundry);
        _bettyDragger->isActive = haveLog = true;
        _popSFX.Play();
        Lead();
    }

    Task<> Lead() {                              // the duck swims ahead and shows the way
        Say(duck, "Quack! After me!");
        for (Vec2 place : duckWay) co_await MoveTo(duck, place, 1.2f).SetEase(Ease::InOutSine);
    }

    Task<> Bounce() {                            // the first rock only tells her that she can be steered
        Answer(_bettyWithLog, "poke");
        co_await MoveBy(_bettyWithLog, {0, 1.2f}, 0.6f).SetEase(Ease::OutQuad);
        haveLog = true;
    }

    Task<> Roll(Drawable* wave) {
        co_await Seconds(Random::Range(0.0f, 1.0f));
        Vec2 home = wave->object->at;
        while (true) {
            wave->object->at = home;
            MoveBy(wave->object, {0, -1}, 1).SetEase(Ease::Linear);
            co_await FadeTo(wave, 0.9f, 0.5f);
            co_await FadeTo(wave, 0, 0.5f);
            co_await Seconds(1);
        }
    }

    void OnFrame() override {
        if (IsOver || !haveLog) return;
        SceneObject* rider = _bettyWithLog->object;
        float tilt = std::abs(Input::Acceleration().x) > 0.1f ? Input::Acceleration().x * 4 : 0;  // the phone steers, too
        Vec2 at = rider->WorldAt() + Vec2{tilt, -speed} * Time::delta;
        if (_bettyDragger->IsDragging) side.reset();
        else if (float x = Input::At().x; Input::IsDown() && !Input::IsOverInterface() && std::abs(x) > 1 && std::abs(x) < 4)
            side = std::copysign(1.7f, x);
        if (side) at.x += std::clamp(*side - at.x, -2 * Time::delta, 2 * Time::delta);
        rider->SetWorldAt({std::clamp(at.x, -1.7f, 1.7f), at.y});
        course->object->SetWorldAt({0, rider->WorldAt().y});
        _bettyDragger->UpdateDragBounds();
        std::erase_if(notPassedRocks, [&](SceneObject* rock) {
            if (rock->WorldAt().y <= rider->WorldAt().y + 0.35f) return false;
            rock->Get<Drawable>()->order = 10;
            _swishSFX.Play();
            return true;
        });
    }
};
