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

    static constexpr float NEAR = 1;             // enough for Granny
    float _start = 0;                            // of the finish

    void OnCreate() override {
        _start = finish->object->WorldAt().x;
        goButton->onClick += [this] {
            _carSFX.Play();
            goButton->isActive = false;
            for (auto* car : carAnimations) car->Play();
        };
        finish->onDragEnded += [this] {          // during the race, too: but not behind everybody's back
            float x = finish->object->WorldAt().x;
            if (goButton->isActive && x > NEAR && x < _start - 0.2f) MoveToX(finish, NEAR, 0.4f);    // it has got the idea, too
            bool isBehindAll = finish->object->WorldAt().x < blueCarTE->object->WorldAt().x - 0.75f;
            if (!goButton->isActive && !IsOver && isBehindAll) Lose("Ha! Then I was first long ago!", redCarTE);
        };
        blueCarTE->OnEnter("CustomTag1", [this] {
            if (goButton->isActive) return;
            finish->isActive = false;
            blueCarTE->Get<TweenAnimation>()->Kill();
            if (!IsOver) {
                prize->SetWorldAt(blueCarTE->object->WorldAt() + Vec2{0, 1.3f});
                Show(prize);
                granny->PlayAnim("riding");
                bool isMoved = finish->object->WorldAt().x < _start - 0.2f;  // else both others have slipped
                WaitAndDo(0.6f, [this, isMoved] { Say(redCarTE, isMoved ? "Hey! Who has taken the finish?" : "Whoa! A banana!"); });
            }
            Win(2);
        });
        blueCarTE->OnEnter("Object", [this](Collider& banana) {
            if (goButton->isActive || IsOver) return;
            Hide(&banana);                       // who drives that slowly can pick it up
            Answer(blueCarTE, "banana");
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
                bool isNearer = finish->object->WorldAt().x < _start - 0.2f;
                if (!goButton->isActive && !IsOver) Lose(isNearer ? "Nearly! A bit closer, dear!" : "Well, well. It's too far for me.", granny);
            });
        }
    }

    void Lose(const char* words, Thing speaker) {
        finish->isActive = false;
        for (auto* each : carAnimations) each->Kill();
        Say(speaker, words);
        Fail(1);
    }
};
