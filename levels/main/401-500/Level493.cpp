// A fried egg, sunny side up. The egg has no yolk, the pan is for dolls, and the sun is just coming up.
#include "game/play/Level.h"

class Level493 : public MainLevelBase {
    FIELD(TriggerEmitter*, panBigTE);
    FIELD(Pincher*, glassPincher);
    FIELD(std::vector<SceneObject*>, snappedObjects);   // the egg in the pan, and the sun
    FIELD(Drawable*, dusk);
    FIELD(SceneObject*, doll);
    FIELD(CharacterAnimController*, tarvo);
    FIELD(SoundGroup, _slideSFX, _steamSFX);

    int snappedCount = 0;
    bool sunEggInside = false;
    SceneObject* sunEgg = nullptr;

    void OnStart() override {
        panBigTE->isActive = false;
        glassPincher->onPinch += [this](float) {
            if (glassPincher->scaleMax - glassPincher->object->scale.x >= 0.7f) return;     // nearly is near enough
            _slideSFX.Play();
            glassPincher->isActive = false;
            Hide(glassPincher);
            Show(panBigTE);
            AnswerLater(tarvo);
            AnswerLater(doll);
            panBigTE->isActive = true;
        };
        panBigTE->OnEnter("CustomTag1", [this](Collider& egg) {
            if (snappedCount != 0) return;
            Hide(&egg);
            Show(snappedObjects[0]);
            snappedCount = 1;
            AnswerLater(panBigTE);
            _steamSFX.Play();
            if (sunEggInside) SnapSunEgg(sunEgg);
            else Say(tarvo, "No yolk? An egg without a yellow?");
        });
        panBigTE->OnEnter("CustomTag2", [this](Collider& sun) {
            if (snappedCount == 1) {
                SnapSunEgg(sun.object);
                _steamSFX.Play();
            } else {
                sunEggInside = true;
                sunEgg = sun.object;
            }
        });
        panBigTE->OnExit("CustomTag2", [this] { sunEggInside = false; });
    }

    void SnapSunEgg(SceneObject* hidingObject) {
        Hide(hidingObject);
        Show(snappedObjects[1]);
        ++snappedCount;
        FadeTo(dusk, 0.45f, 0.8f);
        tarvo->PlayAnim("happy");
        Say(tarvo, "Sunny side up! … Is it evening already?");
        Win(4);
        EatIt();
    }

    Task<> EatIt() {
        co_await Seconds(1.6f);
        SceneObject* yolk = snappedObjects[1];
        co_await JumpTo(yolk, tarvo->object->WorldAt() + Vec2{0, 1.3f}, 0.8f, 1, 0.5f);
        _slideSFX.Play();
        ScaleTo(yolk, 1.2f, 0.4f);
        co_await MoveTo(yolk, tarvo->object->WorldAt() + Vec2{0, 0.7f}, 0.4f);
        FadeTo(dusk, 0, 0.5f);                   // it shines through
        Say(tarvo, "Burp. Now I'M the sun!");
    }
};
