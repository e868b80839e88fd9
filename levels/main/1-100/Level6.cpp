// A water gun cleans what it hits for a second: a car, a pig who minds, and what looks like a rain cloud.
#include "game/play/Level.h"

class Level6 : public MainLevelBase {
    struct Dirty {
        FIELD(Collider*, collider);
        FIELD(std::vector<SceneObject*>, dirtyItems, cleanItems);
        FIELD(SceneObject*, waterPuddle);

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
    FIELD(SceneObject*, waterPivot);
    FIELD(std::vector<Dirty>, dirties);
    FIELD(SceneObject*, textFly1, textFly2);
    FIELD(SoundGroup, waterSquirtSFX, mosquitoSFX);

    int _waterTriggerCount = 0, _cleanItemCount = 0;
    Sound _mosquito;
    Tween _water;
    bool _isWaterEnding = false;

    void OnCreate() override {
        _mosquito = mosquitoSFX.Start();
        Buzz(textFly1, {{-0.4f, -0.1f}, {0.4f, 0.1f}, {0, -0.3f}});
        Buzz(textFly2, {{0.4f, 0.2f}, {-0.5f, 0.1f}, {0.3f, -0.1f}});
        waterGun->onTriggerEnter2D += [this](Collider& other) { StartCleaning(other); };
        waterGun->onTriggerExit2D += [this](Collider& other) { StopCleaning(other); };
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
        other.GetOrAdd<TimerBehaviour>()->StartTimer(1, [this, dirty] { Clean(*dirty); });
        ++_waterTriggerCount;
        _isWaterEnding = false;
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
        AnswerLater(dirty.collider);
        Answer(dirty.collider, "gun");
        waterSquirtSFX.Play();
        if (++_cleanItemCount != int(dirties.size())) return;
        _mosquito.Stop();
        Win(1);
    }
};
