// A seesaw that wants fifteen, and a fifty with a loose zero.
#include "game/play/Level.h"

class Level438 : public MainLevelBase {
    FIELD(Dragger*, zero);
    FIELD(TriggerEmitter*, cube10, cube50);
    FIELD(SceneObject*, stick, weight15, owl);
    FIELD(Text*, pos1Text, pos2Text);
    FIELD(SoundGroup, _popSFX, _seesawSFX, _flySFX, _rollSFX);

    bool done5 = false, isFlying = false;

    void OnStart() override {
        zero->onDragEnded += [this] {
            // Who only touched it hasn't pulled it off. Downwards the finger gets further than the zero.
            Vec2 cube = cube50->object->WorldAt();
            if (Distance(zero->object->WorldAt(), cube) < 0.45f && Distance(Input::At(), cube) < 0.6f) {
                MoveLocalTo(zero, {0.13f, 0}, 0.2f);
                Answer(zero, "poke");
                return;
            }
            if (!std::exchange(done5, true)) RollAway();
        };
        for (TriggerEmitter* cube : {cube10, cube50}) {
            cube->OnEnter("CustomTag1", [this, cube] { if (cube->Get<Dragger>()->IsDragging) Put(cube); });
            cube->Get<Dragger>()->onDragEnded += [this, cube] {      // dropped from above
                Vec2 at = cube->object->WorldAt();
                if (cube->object->IsShown() && at.x < -0.2f && at.y > -0.6f) Put(cube);
            };
        }
    }

    Task<> RollAway() {
        zero->isActive = false;
        zero->object->SetParent(nullptr);
        AnswerLater(cube50);
        Say(zero, "Free!");
        co_await MoveToY(zero, -3, 0.25f).SetEase(Ease::InQuad);
        _rollSFX.Play();
        TurnBy(zero, -900, 2.2f);
        co_await MoveToX(zero, 4, 2.2f).SetEase(Ease::Linear);
        Hide(zero);
    }

    void Put(TriggerEmitter* cube) {
        Hide(cube);
        Text* slot = cube == cube10 ? pos1Text : pos2Text;
        slot->Set(cube == cube10 ? "10" : done5 ? "5" : "50");
        Show(slot->object->Parent());
        _popSFX.Play();
        if (isFlying) return;                    // it's weighed as soon as the fifteen is back
        if (Load() > 15) Catapult(slot->object->Parent());
        else Level();
    }

    int Load() const {
        int load = 0;
        for (Text* slot : {pos1Text, pos2Text})
            if (slot->object->Parent()->IsShown()) load += std::atoi(slot->text.c_str());
        return load;
    }

    void Level() {
        int load = Load();
        TurnTo(stick, load == 15 ? 0 : load == 10 ? -7 : load == 5 ? -11 : -14, 0.3f);
        if (load != 15) return;
        _seesawSFX.Play();
        Say(owl, "Whoo did that? YOU did!");
        Win(3.4f);
        SitDown();
    }

    // So neat, and so inviting.
    Task<> SitDown() {
        co_await Seconds(1.3f);
        Tweens::Kill(owl);
        co_await JumpTo(owl, {1.75f, 0.15f}, 0.5f, 1, 0.7f);
        _seesawSFX.Play();
        TurnTo(stick, -14, 0.4f).SetEase(Ease::OutBounce);
        MoveBy(owl, {0, -0.45f}, 0.4f).SetEase(Ease::OutBounce);
        Say(owl, "Whoops. Whoo ate so many mice?");
    }

    // The fifteen goes up to the owl and comes back, and so does the fifty.
    Task<> Catapult(SceneObject* slot) {
        isFlying = true;
        _flySFX.Play();
        TurnTo(stick, 20, 0.12f);
        if (cube10->object->IsShown()) Say(cube10, "Show-off!");
        co_await JumpLocalTo(weight15, weight15->at, 2.1f, 1, 1.1f);
        Say(owl, "Whoo was that?");
        _popSFX.Play();
        Hide(slot);
        Show(cube50);
        cube50->Get<Dragger>()->ResetPosition();
        isFlying = false;
        Level();
    }
};
