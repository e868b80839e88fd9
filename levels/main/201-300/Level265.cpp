// A burger as in the picture. The picture hangs upside down.
#include "game/play/Level.h"

class Level265 : public MainLevelBase {
    FIELD(std::vector<Picture*>, _burgerLayers);
    FIELD(TriggerEmitter*, _plate);
    FIELD(std::vector<SceneObject*>, _manFaces);
    FIELD(SceneObject*, bob);
    FIELD(Toucher*, poster);
    FIELD(SoundGroup, _happySFX, _popSFX);

    size_t currentLayer = 0;
    bool _isWrong = false;
    Vec2 _pressedAt;                             // on the poster

    void OnCreate() override {
        poster->onPress += [this] { _pressedAt = Input::At(); };
        poster->onRelease += [this] {            // somebody has seen it
            if (IsOver) return;
            if (IsBuilt()) return Finish();
            if (Distance(Input::At(), _pressedAt) < 0.35f) return;
            TurnTo(poster, poster->object->turn > 90 ? 0 : 180, 0.5f).SetEase(Ease::OutBack);
            Say(_manFaces[0], poster->object->turn > 90 ? "Hey! Now it's upside down!" : "That's better.");
        };
        _plate->onTriggerEnter2D += [this](Collider& food) {
            if (IsOver || _isWrong || IsBuilt() || !food.object->name.starts_with("food")) return;
            if (currentLayer == 0 && food.HasTag("CustomTag4")) return RollOff(food.object);
            Hide(food.object);
            _burgerLayers[currentLayer]->Become(food.Get<Picture>()->picture);
            _burgerLayers[currentLayer]->GetOrAdd<Dragger>();  // who takes it off again means nothing else by it
            _popSFX.Play();
            AnswerLater(_plate);
            if (food.HasTag("CustomTag" + std::to_string(currentLayer + 1))) Next();
            else WrongBurger(food.Get<Picture>()->picture);
        };
    }

    // Just as it looks on the wall, but round buns don't stand on their heads.
    void RollOff(SceneObject* bun) {
        TurnBy(bun, -360, 0.6f);
        _popSFX.Play();
        Say(_manFaces[0], "It rolls off! But in the picture it's at the bottom …");
    }

    void OnFrame() override {
        if (IsBuilt() && Input::orientation == Orientation::UpsideDown) Finish();
    }

    bool IsBuilt() const { return currentLayer == _burgerLayers.size(); }

    // There's nothing wrong with the burger. He compares, and at last he reads what's on the picture.
    void Next() {
        ++currentLayer;
        if (!IsBuilt()) return;
        if (poster->object->turn < 90 || Input::orientation == Orientation::UpsideDown) return Finish();
        Say(_manFaces[0], "BOB'S BEST! … Oh. OH!");
        TurnBy(poster, 7, 0.18f).SetLoops(6, Loop::Yoyo);   // it's loose
        WaitAndDo(5, [this] { Finish(); });       // it has hung by one nail since the opening
    }

    void Finish() {
        if (IsOver) return;
        ReplaceWith(_manFaces[0], _manFaces[1]);
        _happySFX.Play();
        TurnPicture();
    }

    // Now it hangs as it should, and only one of the two can read it.
    Task<> TurnPicture() {
        Win(2.6f);
        co_await TurnTo(poster, 0, 0.6f).SetEase(Ease::OutBack);
        co_await Seconds(0.3f);
        TurnThrough(bob, 180, 0.6f);
        co_await JumpTo(bob, {-1.9f, 0.75f}, 0.4f, 1, 0.6f);
        Say(bob, "Ah! Now I can read it.");
    }

    void WrongBurger(const std::string& food) {
        _isWrong = true;
        Say(_manFaces[0], food.ends_with("/sock") ? "My sock! I've missed it!" : food.ends_with("/fish") ? "A fish? It's still moving!" : "That isn't like the picture!");
        for (size_t i = 0; i <= currentLayer; ++i) {           // nobody wants to lie beside that
            float side = i % 2 ? 1 : -1;
            TurnBy(_burgerLayers[i], 160 * side, 0.8f).SetDelay(0.5f);
            JumpBy(_burgerLayers[i], {1.2f * side, -1.7f}, 1.2f, 1, 0.8f).SetDelay(0.5f);
        }
        WaitAndDo(1.5f, [this] { Fail(0); });
    }
};
