// A barbecue that got out of hand. Buckets only make smoke, but a garden hose that is squeezed saves up water.
#include "game/play/Level.h"

// Runs a bucket round that never wins beside a hose that does. Fill and Pour pass the bucket
// through three objects and back to the first, so it can go round again. While the hose or nozzle
// is held, OnFrame counts _saved and shows the bumps; the release calls LetGo, which turns the
// water on again or wins. _saved outlives a release.
class Level468 : public MainLevelBase {
    FIELD(TarvoAnimController*, _turvo);
    FIELD(TriggerEmitter*, _water, _fire);
    FIELD(Dragger*, _bucket, _bucket2);          // empty, and filled under the hose
    FIELD(SceneObject*, _bucket2Water, _bucket3, _bucket3Water, _smoke, _waterSplash, _ashes);
    FIELD(SceneObject*, grill);
    FIELD(SceneObject*, frog);                   // is why it only dribbled
    FIELD(Toucher*, _hose, nozzle);              // a thumb on its end holds the water back as well
    FIELD(std::vector<SceneObject*>, _bumps);
    FIELD(SoundGroup, _fireLoopSFX, _scaredSFX, _tapWaterSFX, _popSFX, _waterGushSFX, frogSFX);

    Sound _fireLoopSFXResult, _waterLoopResult;
    float _startTime = 0, _saved = 0;            // seconds; a short pause loses nothing
    Sequence _pacing;

    void OnStart() override {
        _fireLoopSFXResult = _fireLoopSFX.Start();
        _waterLoopResult = _tapWaterSFX.Start();
        _scaredSFX.Play();
        _turvo->PlayStandardAnim("level233_tarvo_terrified");
        // -1 and then +1 cancel out, so he can pace forever without drifting off.
        _pacing.Call([this] { _turvo->object->scale = {-1, 1}; })
            .Append(MoveBy(_turvo, {-1, 0}, 2).SetEase(Ease::Linear))
            .Call([this] { _turvo->object->scale = {1, 1}; })
            .Append(MoveBy(_turvo, {1, 0}, 2).SetEase(Ease::Linear))
            .SetLoops(FOREVER);
        _water->OnEnter("Object", [this] { Fill(); });
        _fire->OnEnter("Object2", [this] { Pour(); });
        for (SceneObject* hot : {_fire->object, grill}) hot->GetOrAdd<Toucher>()->onRelease += [this] {
            if (Input::At().x < 0.9f) Say(_turvo, "Only smoke! We need MORE at once!");     // pulled under the water
        };
        for (Toucher* squeezed : {_hose, nozzle}) {
            squeezed->onPress += [this] {
                // With 1.5 saved and a press at 10 this is 8.5, so at 11.5 OnFrame gets 3, not
                // 1.5.
                _startTime = float(Time::now) - _saved;
                Hide(_water);
                _waterLoopResult.SetVolume(0);
            };
            squeezed->onRelease += [this] { LetGo(); };
        }
    }

    void OnFrame() override {
        if (!_hose->IsPressing && !nozzle->IsPressing) return;
        _saved = float(Time::now) - _startTime;
        for (size_t k = 0; k < 4; ++k) {
            // Bump k needs more than k + 1 seconds. One already shown is skipped, or it would pop
            // again in each frame.
            if (_saved <= float(k + 1) || _bumps[k]->IsShown()) continue;
            _popSFX.Play();
            Show(_bumps[k]);
        }
    }

    Task<> Fill() {
        _bucket->CancelDrag(false);
        ReplaceWith(_bucket, _bucket2);
        _bucket->ResetPosition();
        co_await Seconds(0.6f);
        Show(_bucket2Water);
        _bucket2->isActive = true;
    }

    Task<> Pour() {
        _bucket2->CancelDrag(false);
        ReplaceWith(_bucket2, _bucket3);
        _bucket2->ResetPosition();
        co_await Seconds(0.6f);
        Hide(_bucket3Water);
        Show(_smoke);
        ReplaceWith(_bucket3, _bucket);
        // _bucket is back, so the two hidden ones are made ready for the next round: _bucket3
        // full, _bucket2 empty and off.
        Show(_bucket3Water);
        Hide(_bucket2Water);
        _bucket2->isActive = false;
        // The hose may have won during the wait.
        if (!IsOver) Say(_turvo, "Only smoke! We need MORE at once!");
    }

    Task<> LetGo() {
        // Read before HideAll, which would make isFilling false. 2.9 lies just under the third
        // bump: 2.95 seconds win with two bumps showing.
        bool isFull = _saved > 2.9f, isFilling = _bumps[0]->IsShown();
        HideAll(_bumps);
        if (!isFull) {
            Show(_water);
            _waterLoopResult.SetVolume(1);
            Say(_turvo, isFilling ? "It was swelling! LONGER!" : "Hey, the water stopped for a moment!");
            co_return;
        }
        _hose->isActive = nozzle->isActive = false;
        Show(_waterSplash);
        _waterGushSFX.Play();
        co_await Seconds(1);
        // The pacing has no end and would go on turning him, so it stops before his scale is set.
        _pacing.Kill();
        Tweens::Kill(_turvo);
        _turvo->object->scale = {-1, 1};
        _turvo->PlayStandardAnim("level233_tarvo_surprised");
        ReplaceWith(_fire, _ashes);
        Hide(_smoke);
        Hide(_waterSplash);
        _fireLoopSFXResult.Stop();
        Win(2.6f);
        Show(frog);
        co_await JumpTo(frog, _ashes->WorldAt() + Vec2{0, 0.35f}, 1.3f, 1, 0.7f);
        frogSFX.Play();
        Say(frog, "At last! I've been stuck in there since May!");
        co_await Seconds(0.6f);
        _turvo->PlayStandardAnim("level233_tarvo_happy");
    }
};
