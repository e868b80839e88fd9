// A water gun cleans what it hits for a second: a car, a pig who minds, and what looks like a rain cloud.
// The pig jumps back into its mud, until the sun has dried that.
#include "game/play/Level.h"

class Level6 : public MainLevelBase {
    struct Dirty {
        FIELD(Collider*, collider);
        FIELD(std::vector<SceneObject*>, dirtyItems, cleanItems);
        FIELD(SceneObject*, waterPuddle);

        void Soil() {
            collider->SetEnabled(true);
            HideAll(cleanItems);
            ShowAll(dirtyItems);
            if (waterPuddle) Hide(waterPuddle);
        }
        void Clean() {
            collider->SetEnabled(false);
            HideAll(dirtyItems);
            ShowAll(cleanItems);
            if (!waterPuddle) return;
            Show(waterPuddle);
            ScaleTo(waterPuddle, 0, 0.5f).From();
        }
    };
    FIELD(TriggerEmitter*, waterGun);
    FIELD(Dragger*, gun);
    FIELD(SceneObject*, waterPivot);
    FIELD(std::vector<Dirty>, dirties);
    FIELD(SceneObject*, textFly1, textFly2, car, pig, sun, wetMud);
    FIELD(SoundGroup, waterSquirtSFX, mosquitoSFX);

    int _waterTriggerCount = 0, _cleanItemCount = 0;
    Sound _mosquito;
    Tween _water;
    bool _isWaterEnding = false, _isSunny = false;

    void OnCreate() override {
        _mosquito = mosquitoSFX.Start();
        Buzz(textFly1, {{-0.4f, -0.1f}, {0.4f, 0.1f}, {0, -0.3f}});
        Buzz(textFly2, {{0.4f, 0.2f}, {-0.5f, 0.1f}, {0.3f, -0.1f}});
        waterGun->onTriggerEnter2D += [this](Collider& other) { StartCleaning(other); };
        waterGun->onTriggerExit2D += [this](Collider& other) { StopCleaning(other); };
        gun->onDragEnded += [this] {
            WaitAndDo(0.2f, [this] {             // a bit too far away is no reason to keep quiet
                if (!IsOver && !gun->IsDragging && _waterTriggerCount == 0) Answer(gun, "poke");
            });
        };
    }

    void Buzz(SceneObject* fly, std::vector<Vec2> path) {
        Vec2 home = fly->at;
        path.insert(path.begin(), home);
        path.push_back(home);
        MoveLocalAlong(fly, path, 0.2f, PathKind::Curved, true).SetSpeedBased().SetEase(Ease::Linear).SetLoops(FOREVER);
    }

    Dirty* Find(const Collider& collider) {
        for (Dirty& dirty : dirties)
            if (dirty.collider == &collider) return &dirty;
        return nullptr;
    }

    void StartCleaning(Collider& other) {
        Dirty* dirty = Find(other);
        if (!dirty) return;
        other.GetOrAdd<TimerBehaviour>()->StartTimer(1, [this, dirty] { Clean(*dirty); }, true);  // a wipe and another wipe will do
        ++_waterTriggerCount;
        _isWaterEnding = false;
        PunchTurn(other.object, 5, 0.6f);
        if (_water.IsActive()) return;
        _water = ScaleTo(waterPivot, 1, 0.4f).SetLoops(FOREVER).OnLoop([this] {
            if (!_isWaterEnding) return;
            _water.Kill();
            waterPivot->scale = {};
        });
    }

    void StopCleaning(Collider& other) {
        if (!Find(other)) return;
        if (auto* timer = other.Get<TimerBehaviour>()) timer->StopTimer();
        if (--_waterTriggerCount <= 0) _isWaterEnding = true;
    }

    void Clean(Dirty& dirty) {
        dirty.Clean();
        Answer(dirty.collider, "gun");
        waterSquirtSFX.Play();
        if (dirty.collider->object == pig && !_isSunny) {
            WaitAndDo(1.2f, [this, &dirty] { Wallow(dirty); });
            return;
        }
        Count(dirty);
    }

    void Count(Dirty& dirty) {
        AnswerLater(dirty.collider);
        if (dirty.collider->object == sun) {
            _isSunny = true;
            ScaleTo(wetMud, 0, 1).OnComplete([this] { Hide(wetMud); });
        }
        if (++_cleanItemCount != int(dirties.size())) return;
        _mosquito.Stop();
        Win(2.8f);
        Splash();
    }

    // The car has a puddle now, and somebody has seen it.
    Task<> Splash() {
        co_await Seconds(0.9f);
        co_await JumpTo(pig, car->WorldAt() + Vec2{1.1f, -0.3f}, 0.9f, 1, 0.7f);
        for (Dirty& dirty : dirties) {
            if (dirty.collider->object == sun) continue;
            HideAll(dirty.cleanItems);
            ShowAll(dirty.dirtyItems);
        }
        waterSquirtSFX.Play();
        Say(pig, "Oink! A puddle!");
    }

    void Wallow(Dirty& dirty) {
        JumpBy(pig, {}, 0.6f, 1, 0.5f).OnComplete([this, &dirty] {
            if (_isSunny) {                      // the sun came out meanwhile
                Count(dirty);
                Answer(pig, "poke");
                return;
            }
            dirty.Soil();
            Answer(pig, "wetMud");
            waterSquirtSFX.Play();
        });
    }
};
