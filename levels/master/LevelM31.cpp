// Four rockets that are to start together. Whose fuse is longest must be lit first.
#include "game/play/Level.h"

class LevelM31 : public LevelBase {
    FIELD(TriggerEmitter*, matchTriggerEmitter);
    FIELD(Dragger*, matchDragger);
    FIELD(std::vector<Collider*>, correctOrder);
    FIELD(std::vector<SceneObject*>, rockets);
    FIELD(SoundGroup, fuseSFX, missSFX, startSFX, bangSFX);

    size_t _next = 0;

    void OnStart() override {
        matchTriggerEmitter->OnEnter("CustomTag1", [this](Collider& fuse) {
            if (!matchDragger->IsDragging || IsOver) return;
            fuse.SetEnabled(false);
            FadeTo(fuse.Get<Drawable>(), 1, 0.2f);
            fuseSFX.Play();
            if (correctOrder[_next++] != &fuse) {
                Start(rockets[size_t(std::find(correctOrder.begin(), correctOrder.end(), &fuse) - correctOrder.begin())], 0);
                missSFX.Play();
                Fail(0.7f);
            } else if (_next == correctOrder.size()) {
                startSFX.Play();
                for (auto* rocket : rockets) Start(rocket, 0);
                Win(0);
            }
        });
    }

    Task<> Start(SceneObject* rocket, float delay) {
        co_await MoveBy(rocket, {0, 1.9f - rocket->WorldAt().y + Random::Range(-0.6f, 0.2f)}, 0.8f).SetEase(Ease::InQuad).SetDelay(delay);
        Hide(rocket->Part(0));
        Show(rocket->Part(1));
        bangSFX.Play();
    }
};
