// An overfull wardrobe that falls on whoever opens it, and a mirror that only lacks a handle to be a door.
#include "game/play/Level.h"

class Level226 : public MainLevelBase {
    FIELD(SceneObject*, _pelva, _pelvaReflectionDrag, _pelvaUnderPile, _pelvaUnderPileReflection, _wardrobeOpen, _reflectionHome);
    FIELD(Toucher*, _pelvaRefToucher);
    FIELD(TriggerEmitter*, _mirrorTE, _wardrobe);
    FIELD(Collider*, _mirrorCollider);
    FIELD(SoundGroup, _hintSFX, _fallSFX);

    void OnStart() override {
        _pelvaRefToucher->isActive = false;
        _mirrorTE->OnEnter("Object2", [this](Collider& handle) {
            auto* dragger = handle.Get<Dragger>();
            dragger->isActive = false;
            dragger->CancelDrag();
            handle.object->SetWorldAt(_mirrorCollider->object->WorldAt() + Vec2{0.55f, -0.1f});
            _mirrorCollider->SetEnabled(false);
            _pelvaRefToucher->isActive = true;
            handle.object->GetOrAdd<Toucher>()->onPress += [this] { StepOut(); };
            Say(_pelvaRefToucher, "!rood A");
        });
        _pelvaRefToucher->onPress += [this] {
            StepOut();
            Input::HandOver(*_pelvaReflectionDrag);
        };
        _wardrobe->OnEnter("Object", [this](Collider& reflection) {
            Open(reflection.object, _pelvaUnderPileReflection);
            _pelva->GetInParts<CharacterAnimController>()[0]->PlayAnim("level208_pelva_happy");
            Win(1.5f);
        });
        _wardrobe->OnEnter("Player", [this](Collider& pelva) {
            Open(pelva.object, _pelvaUnderPile);
            Say(_pelvaUnderPile, "Next time somebody else goes first!");
            Fail(1.5f);
        });
    }

    void StepOut() {
        if (!_reflectionHome->IsShown()) return;
        ReplaceWith(_reflectionHome, _pelvaReflectionDrag);
        _hintSFX.Play();
    }

    void Open(SceneObject* who, SceneObject* under) {
        _wardrobe->isActive = false;
        Hide(_wardrobe);
        ReplaceWith(who, _wardrobeOpen);
        Show(under);
        _fallSFX.Play();
    }
};
