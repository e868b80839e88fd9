// Campers freeze, and there are fewer fires than campers.
#include "game/play/Level.h"

class Level115 : public MainLevelBase {
    struct Camper {
        FIELD(TriggerEmitter*, triggerEmitter);
        FIELD(std::vector<SceneObject*>, shiverLines);
        FIELD(SceneObject*, sleepFace, coldFace, zzz);
        std::vector<Tween> _coldTween;
        int _activeFireCount = 0;

        bool IsDone() const { return _activeFireCount > 0; }
        void Cold() {
            _activeFireCount = std::max(0, _activeFireCount - 1);
            if (_activeFireCount > 0) return;
            ReplaceWith(sleepFace, coldFace);
            ShowAll(shiverLines);
            if (_coldTween.empty()) {
                _coldTween.push_back(ShakePlace(triggerEmitter, 1, {0.02f, 0.02f}, 10, 90).SetEase(Ease::Linear).SetLoops(FOREVER, Loop::Yoyo));
                for (SceneObject* line : shiverLines)
                    _coldTween.push_back(MoveLocalBy(line, Normalized(line->Placement().x) * 0.1f, 1).SetEase(Ease::Linear).SetLoops(FOREVER, Loop::Yoyo));
            } else {
                for (Tween& tween : _coldTween) tween.Restart();
            }
            Hide(zzz);
        }
        void Sleep() {
            ++_activeFireCount;
            ReplaceWith(coldFace, sleepFace);
            for (Tween& tween : _coldTween) tween.Pause();
            HideAll(shiverLines);
            Show(zzz);
        }
    };
    FIELD(std::vector<Camper>, campers);
    FIELD(TriggerEmitter*, fire1);
    FIELD(SceneObject*, fire2Flame);
    FIELD(SoundGroup, fireLoudSFX, fireSFX, babySleepSFX, windSFX);

    Sound windLoop, fireLoop;

    void OnCreate() override {
        windLoop = windSFX.Start();
        fireLoop = fireSFX.Start();
        fire1->OnEnter("CustomTag3", [this] {
            fire1->isActive = false;
            Show(fire2Flame);
            fireLoop.Stop();
            fireLoudSFX.Play();
        });
        for (Camper& camper : campers) {
            camper.Cold();
            camper.triggerEmitter->onTriggerEnter2D += [this, &camper](Collider& fire) {
                if (!IsFire(fire)) return;
                camper.Sleep();
                Check();
            };
            camper.triggerEmitter->onTriggerExit2D += [&camper](Collider& fire) {
                if (IsFire(fire)) camper.Cold();
            };
        }
    }

    static bool IsFire(const Collider& thing) { return thing.HasTag("CustomTag1") || thing.HasTag("CustomTag2"); }

    void Check() {
        for (Camper& camper : campers)
            if (!camper.IsDone()) return;
        Win(1.5f);
        windLoop.FadeOut(0.3f);
        babySleepSFX.Play();
    }
};
