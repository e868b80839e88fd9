// A cat with an empty bowl, and a very well painted fish. It tastes of paint until it's washed.
#include "game/play/Level.h"

class Level214 : public MainLevelBase {
    FIELD(TriggerEmitter*, _tomHead, bowl, bucket);
    FIELD(SceneObject*, _tomHead2, tom, painted, washed, filling, frame);
    FIELD(Picture*, coat);
    FIELD(SoundGroup, _meowSFX, _eatSFX, _yuckSFX, _washSFX);

    void OnStart() override {
        _meowSFX.Play();
        for (TriggerEmitter* place : {_tomHead, bowl}) {
            place->OnEnter("CustomTag1", [this] {
                if (!IsOver) Eat();
            });
            place->OnEnter("CustomTag2", [this, place] { place == bowl && filling->IsShown() ? Wash() : SpitOut(); });
        }
        for (TriggerEmitter* one : {bucket, bowl}) one->Get<Dragger>()->onDragEnded += [this] {  // it may be washed in there, too
            if (Distance(bucket->object->WorldAt(), bowl->object->WorldAt()) < 1.1f) Show(filling);
        };
        bucket->OnEnter("CustomTag2", [this] { Wash(); });
        bucket->Get<Dragger>()->onDragEnded += [this] {      // anywhere on the picture, or a bit beside
            Vec2 at = bucket->object->WorldAt();
            if (painted->IsShown() && Distance(DrawnInWorld(*frame).Clamp(at), at) < 0.6f) Wash();
        };
    }

    void Wash() {
        _washSFX.Play();
        bool isCarried = painted->Get<Dragger>()->IsDragging;
        washed->SetWorldAt(painted->WorldAt());
        if (isCarried) washed->SetParent(bucket->object);  // who carries the bucket now brings the fish
        ReplaceWith(painted, washed);
        if (isCarried) Input::HandOver(*washed);  // dipped in, and on to the cat
        washed->Get<Dragger>()->UpdateAutoResetPosition(isCarried ? bucket->object->WorldAt() + Vec2{0, 0.4f} : washed->WorldAt());
        Say(washed, "Brr! Now I'm a real fish.");
    }

    void SpitOut() {
        _yuckSFX.Play();
        ColorTo(coat, Color{0.45f, 0.75f, 1}, 0.5f);
        ShakeTurn(tom, 0.5f, 8);
        Say(tom, "Ptooey! Wet paint!");
    }

    Task<> Eat() {
        Win(3);
        Hide(washed);
        bucket->Get<Dragger>()->ResetPosition();
        ReplaceWith(_tomHead, _tomHead2);
        _eatSFX.Play();
        co_await Seconds(0.7f);
        ScaleTo(tom, 0.55f, 0.7f);
        co_await JumpTo(tom, {1.1f, 0.85f}, 0.6f, 1, 0.7f);
        Say(tom, "Now I'm the picture.");
    }
};
