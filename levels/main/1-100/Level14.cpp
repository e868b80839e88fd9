// There is no cookie in the kitchen, only a coat with a button that looks like one.
#include "game/play/Level.h"

class Level14 : public MainLevelBase {
    FIELD(TriggerEmitter*, plate);
    FIELD(SceneObject*, cookie, sadFace, happyFace, coat);
    FIELD(std::vector<SceneObject*>, stash);
    FIELD(SoundGroup, sequentialSFX);

    void OnCreate() override {
        Hide(cookie);
        plate->OnEnter("CustomTag1", [this](Collider& other) {
            Hide(other.object);
            plate->isActive = false;
            Show(cookie);
            ScaleTo(cookie, 0, 0.2f).From();
            ReplaceWith(sadFace, happyFace);
            sequentialSFX.Play();
            Win(3);
            FallOpen();
        });
    }

    // Nothing holds it shut any more, nor what it has kept for itself.
    Task<> FallOpen() {
        co_await Seconds(0.8f);
        ShakeTurn(coat, 0.6f, 8);
        for (SceneObject* one : stash) {
            Show(one);
            JumpTo(one, {one->WorldAt().x, -2.1f}, 0.4f, 1, 0.5f);
            co_await Seconds(0.12f);
        }
        Say(coat, "Oops! My secret cookies!");
    }
};
