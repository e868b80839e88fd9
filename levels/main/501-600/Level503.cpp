// A race that the blue car can't win. Unless its driver bites into something hot.
#include "game/play/Level.h"

class Level503 : public MainLevelBase {
    FIELD(Toucher*, goButton, milkBar);
    FIELD(TriggerEmitter*, nitro);
    FIELD(SceneObject*, yellowCar, redCar, blueCar, yellowTarget, redTarget, blueTarget, fire, cup, milk, cow);
    FIELD(CharacterAnimController*, driver);
    FIELD(SoundGroup, hotSFX, goSFX);

    bool _hasNitro = false;

    void OnCreate() override {
        nitro->OnEnter("CustomTag1", [this] {
            if (!goButton->isActive) return;
            _hasNitro = true;
            Hide(nitro);
            AnswerLater(blueCar);
            milkBar->isActive = true;
            ScaleBy(blueCar, {0.1f, 0.1f}, 0.2f).SetLoops(4, Loop::Yoyo);
            driver->PlayAnim("hot");
            hotSFX.Play();
            Say(driver, "HOT! HOT! HOT! Where's some MILK?!");
        });
        milkBar->onRelease += [this] { Answer(goButton->isActive ? blueCar : cow, "poke"); };  // she won't come to him
        blueCar->Get<Toucher>()->onRelease += [this] {
            if (_hasNitro) goButton->onPress();  // he'd go by himself, or is pushed to the cow
        };
        nitro->Get<Dragger>()->onDragEnded += [this] {
            if (!goButton->isActive) Say(nitro, "Too late, he's off! Next time BEFORE the start!");
        };
        goButton->onPress += [this] {
            if (!std::exchange(goButton->isActive, false)) return;
            goSFX.Play();
            // Who is beaten stops behind the winner.
            if (_hasNitro) {
                Show(fire);
                redTarget->at.x -= 0.9f;
                yellowTarget->at.x -= 1.2f;
            } else {
                Say(driver, "Oh! Has it started?");
                blueTarget->at.x -= 1.4f;
            }
            Drive(yellowCar, yellowTarget, 2.8f);
            Drive(redCar, redTarget, 2.5f);
            Drive(blueCar, blueTarget, _hasNitro ? 2 : 3.5f);
            WaitAndDo(_hasNitro ? 2 : 2.5f, [this] {
                if (!_hasNitro) cup->SetWorldAt({cup->WorldAt().x, redTarget->WorldAt().y + 0.1f});
                Show(cup);
                if (!_hasNitro) return;
                ReplaceWith(fire, milk);
                driver->PlayAnim("drinking");
                WaitAndDo(1.5f, [this] {         // to whom honour is due
                    JumpTo(cup, cow->WorldAt() + Vec2{-0.75f, -0.1f}, 0.6f, 1, 0.7f);
                    Say(cow, "Moo! My first customer!");
                });
            });
            if (_hasNitro) Win(5.4f);
            else WaitAndDo(2, [this] { Fail(2); });
        };
    }

    void Drive(SceneObject* car, SceneObject* target, float seconds) { MoveToX(car, target->WorldAt().x, seconds).SetEase(Ease::InSine); }
};
