// Four rockets that are to start together. Whose fuse is longest must be lit first.
#include "game/play/Level.h"

class LevelM31 : public LevelBase {
    FIELD(TriggerEmitter*, matchTriggerEmitter);
    FIELD(Dragger*, matchDragger);
    FIELD(CharacterAnimController*, child);
    FIELD(std::vector<Collider*>, correctOrder);
    FIELD(std::vector<SceneObject*>, rockets, fuses);  // in the right order, too
    FIELD(SoundGroup, fuseSFX, missSFX, startSFX, bangSFX);

    size_t _next = 0;

    void OnStart() override {
        matchTriggerEmitter->OnEnter("CustomTag1", [this](Collider& fuse) {
            if (!matchDragger->IsDragging || IsOver) return;
            fuse.SetEnabled(false);
            FadeTo(fuse.Get<Drawable>(), 1, 0.2f);
            fuseSFX.Play();
            if (correctOrder[_next++] != &fuse) {
                Start(size_t(std::find(correctOrder.begin(), correctOrder.end(), &fuse) - correctOrder.begin()), 0.3f);
                missSFX.Play();
                Say(child, "Too early! All together!");
                Fail(1.2f);
            } else if (_next == correctOrder.size()) {
                startSFX.Play();
                for (size_t i = 0; i < rockets.size(); ++i) Start(i, 0.5f);
                child->PlayAnim("cheering");
                Win(1);
            }
        });
    }

    // The flame eats the fuse, then the rocket flies.
    Task<> Start(size_t number, float burning) {
        SceneObject* rocket = rockets[number];
        FadeTo(fuses[number]->Get<Drawable>(), 0, burning);
        co_await MoveToY(correctOrder[number], rocket->WorldAt().y - 0.5f, burning).SetEase(Ease::Linear);
        Hide(correctOrder[number]);
        co_await MoveBy(rocket, {0, 1.9f - rocket->WorldAt().y + Random::Range(-0.6f, 0.2f)}, 0.8f).SetEase(Ease::InQuad);
        Hide(rocket->Part(0));
        Show(rocket->Part(1));
        bangSFX.Play();
    }
};
