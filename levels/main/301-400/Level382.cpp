// The slowest car should win. Nobody says where the finish has to stand.
#include "game/play/Level.h"

class Level382 : public MainLevelBase {
    FIELD(std::vector<TweenAnimation*>, carAnimations);
    FIELD(TriggerEmitter*, blueCarTE, greenCarTE, redCarTE);
    FIELD(Toucher*, goButton);
    FIELD(Dragger*, finish);
    FIELD(SceneObject*, granny, prize);
    FIELD(SoundGroup, _carSFX);

    void OnCreate() override {
        goButton->onClick += [this] {
            _carSFX.Play();
            goButton->isActive = false;
            finish->CancelDrag(false);
            finish->isActive = false;
            for (auto* car : carAnimations) car->Play();
        };
        blueCarTE->OnEnter("CustomTag1", [this] {
            blueCarTE->Get<TweenAnimation>()->Kill();
            if (!IsOver) {
                prize->SetWorldAt(blueCarTE->object->WorldAt() + Vec2{0, 1.3f});
                Show(prize);
            }
            Win(1);
        });
        for (auto* car : {greenCarTE, redCarTE}) {
            car->OnEnter("CustomTag1", [this] {
                if (IsOver) return;
                for (auto* each : carAnimations) each->Kill();
                Say(granny, "Well, well. It's too far for me.");
                Fail(1);
            });
        }
    }
};
