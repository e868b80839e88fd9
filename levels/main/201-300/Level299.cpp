// A road that nobody can cross, and a zebra that likes to lie down.
#include "game/play/Level.h"
#include "levels/TapPair.h"

class Level299 : public MainLevelBase {
    FIELD(SceneObject*, _car1, _car2, _man, _manLastPos, _standing, _lying, _sleepyHead);
    FIELD(TriggerEmitter*, _pathPosTE);
    FIELD(Dragger*, _path);
    FIELD(SoundGroup, _carsSFX, _carsBreakSFX);

    bool _pathOnPlace = false;
    double _calledAt = -10;                      // the zebra, by a tap
    Sound carsLoopResult;
    Tween _drive1, _drive2;

    void OnStart() override {
        carsLoopResult = _carsSFX.Start();
        _drive1 = MoveBy(_car1, {-9, 0}, 1.5f).SetEase(Ease::Linear).SetLoops(FOREVER, Loop::Restart);
        _drive2 = MoveBy(_car2, {9, 0}, 1.2f).SetEase(Ease::Linear).SetLoops(FOREVER, Loop::Restart);
        _pathPosTE->OnEnter("CustomTag1", [this] { LieDown(); });
        _pathPosTE->GetOrAdd<Toucher>()->onClick += [this] {
            if (Time::now < _calledAt + QUICK_TAPS) LieDown();      // she, and then her place
        };
        _path->onDragEnded += [this] {           // to ride on, to lead him, or to go ahead
            _calledAt = Time::now;
            Vec2 at = _path->object->WorldAt();
            if (!_pathOnPlace && (Distance(at, _man->WorldAt()) < 1.1f || at.y > 1.2f)) Say(_path, "Whinny! I like lying on warm ground.");
        };
    }

    void LieDown() {
        if (std::exchange(_pathOnPlace, true)) return;
        carsLoopResult.Stop();
        _path->isActive = false;
        _path->CancelDrag();
        MoveTo(_path, _pathPosTE->object->WorldAt(), 0.25f);
        ReplaceWith(_standing, _lying);
        Show(_sleepyHead);
        _man->GetInParts<CharacterAnimController>()[0]->PlayAnim("walk");
        Win(5);
        Cross();
    }

    Task<> Cross() {
        Vec2 home = _man->WorldAt();
        co_await MoveTo(_man, _manLastPos->WorldAt(), 1.5f).SetEase(Ease::Linear).SetDelay(1);
        Say(_man, "Oh! I forgot my purse.");
        co_await Seconds(1);
        MoveTo(_man, home, 1.5f).SetEase(Ease::Linear);
        co_await Seconds(0.5f);
        Say(_sleepyHead, "Ooh, yes! Once more on my back!");
    }

    // Both stop in front of her; who is past her already drives on, and stops the next time.
    void OnFrame() override {
        if (!_pathOnPlace) return;
        float crossing = _pathPosTE->object->WorldAt().x;
        Stop(_car1, _drive1, crossing + 1.7f, 1);
        Stop(_car2, _drive2, crossing - 1.7f, -1);
    }

    void Stop(SceneObject* car, Tween& drive, float line, float side) {
        float before = (car->WorldAt().x - line) * side;
        if (!drive.IsActive() || before < -0.3f || before > 0.2f) return;
        drive.Kill();
        _carsBreakSFX.Play();
    }
};
