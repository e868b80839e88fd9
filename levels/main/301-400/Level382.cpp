// The slowest car should win. Nobody says where the finish has to stand.
#include "game/play/Level.h"

class Level382 : public MainLevelBase {
    FIELD(std::vector<TweenAnimation*>, carAnimations);
    FIELD(TriggerEmitter*, blueCarTE, greenCarTE, redCarTE);
    FIELD(Toucher*, goButton);
    FIELD(Dragger*, finish);
    FIELD(GrannyAnimController*, granny);
    FIELD(SceneObject*, prize);
    FIELD(SoundGroup, _carSFX, slipSFX);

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
                granny->PlayAnim("riding");
                WaitAndDo(0.6f, [this] { Say(redCarTE, "Hey! Who has taken the finish?"); });
            }
            Win(2);
        });
        for (auto* car : {greenCarTE, redCarTE}) {
            car->OnEnter("Object", [this, car] {
                if (goButton->isActive || IsOver) return;
                car->isActive = false;
                car->Get<TweenAnimation>()->Kill();
                TurnBy(car, 360, 0.6f);
                slipSFX.Play();
                Say(car, "Whoa! A banana!");
            });
            car->OnEnter("CustomTag1", [this] {
                if (IsOver) return;
                for (auto* each : carAnimations) each->Kill();
                Say(granny, "Well, well. It's too far for me.");
                Fail(1);
            });
        }
    }
};
