// Cats don't come when they are called. They come when there is fish.
#include "game/play/Level.h"

class Level525 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsaAnimController);
    FIELD(TriggerEmitter*, plate);
    FIELD(std::vector<Toucher*>, cats);                // the first and the last come for the fish only
    FIELD(Dragger*, fish);
    FIELD(std::vector<SceneObject*>, catPositions);
    FIELD(std::vector<std::string>, words);
    FIELD(Text*, counted);
    FIELD(SceneObject*, window, fridge, spies, dog, dogPlace, dogBow, bones);
    FIELD(SoundGroup, meowSFX, purrSFX, plopSFX, clapSFX);

    int _catCnt = 0;

    void OnStart() override {
        fish->onDrag += [this] {
            fish->Get<Picture>()->order = 100;
            Show(spies);                               // they hear a fridge through any wall
        };
        fish->onPositionReset += [this] { Hide(spies); };
        fish->onDragEnded += [this] {                  // held over it, or beside it
            Vec2 above = fish->object->WorldAt() - plate->object->WorldAt();
            if (std::abs(above.x) < 0.9f && above.y > -0.1f && above.y < 1.2f) Serve();
        };
        plate->OnEnter("Player", [this] { Serve(); });
        for (size_t i = 0; i < cats.size(); ++i)
            cats[i]->onPress += [this, i] {
                cats[i]->isActive = false;
                cats[i]->object->Part(0)->Show();
                meowSFX.Play();
                Say(cats[i], words[i]);
                counted->Set(std::to_string(++_catCnt) + "/5");
                if (_catCnt != 5) return;
                _mirsaAnimController->PlayAnimOnce("mirsa_clapping", "happy");
                clapSFX.Play();
                Win(2.5f);
                CountTheDog();
            };
    }

    // He has found the open fridge, and would like to belong to them.
    Task<> CountTheDog() {
        co_await Seconds(0.8f);
        ReplaceWith(fish, bones);
        Show(dogBow);
        counted->Set("6/5");
        Say(dog, "Meow! Burp.");
    }

    Task<> Serve() {
        if (!std::exchange(fish->isActive, false)) co_return;
        fish->CancelDrag(false);
        fish->object->SetWorldAt(plate->object->WorldAt() + Vec2{0, 0.15f});
        fish->object->turn = 0;
        plopSFX.Play();
        co_await Seconds(1);
        Hide(spies);
        for (size_t i : {size_t(0), size_t(1)}) {
            Toucher* cat = i == 0 ? cats.front() : cats.back();
            Show(cat);
            JumpTo(cat, catPositions[i]->WorldAt(), 1, 1, 1);
        }
        Show(dog);
        MoveTo(dog, dogPlace->WorldAt(), 1.2f);
        for (SceneObject* one : {_mirsaAnimController->object, plate->object, window, fridge}) AnswerLater(one);
        purrSFX.Play();
        _mirsaAnimController->PlayAnimOnce("level7_laugh", "happy");
        Say(_mirsaAnimController, "There they are! Now let me count you!");
    }
};
