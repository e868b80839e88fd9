// An overfull wardrobe that falls on whoever opens it, and a mirror that only lacks a handle to be a door.
#include "game/play/Level.h"

class Level226 : public MainLevelBase {
    FIELD(SceneObject*, _pelva, _pelvaReflectionDrag, _pelvaUnderPile, _pelvaUnderPileReflection, _wardrobeOpen, _reflectionHome, handle);
    FIELD(Toucher*, _pelvaRefToucher, door);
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
            handle.Get<Picture>()->order = 5;    // behind whoever steps out
            _mirrorCollider->SetEnabled(false);
            _pelvaRefToucher->isActive = true;
            handle.object->GetOrAdd<Toucher>()->onPress += [this] { StepOut(); };
            Say(_pelvaRefToucher, "!rood A");
        });
        _pelvaRefToucher->onPress += [this] {
            StepOut();
            Input::HandOver(*_pelvaReflectionDrag);
        };
        _pelva->Get<Dragger>()->onDragEnded += [this] {  // she fetches her, or opens for her
            if (_pelvaRefToucher->isActive && Distance(_pelva->WorldAt(), _reflectionHome->WorldAt()) < 1.5f) StepOut();
        };
        _pelvaReflectionDrag->Get<Dragger>()->onDragEnded += [this] {   // from here she finds the way
            if (_pelvaReflectionDrag->IsShown() && _pelvaReflectionDrag->WorldAt().x > 0.4f) MoveTo(_pelvaReflectionDrag, {1.4f, -2}, 0.4f);
        };
        door->onClick += [this] {
            if (_pelvaReflectionDrag->IsShown()) MoveTo(_pelvaReflectionDrag, {1.4f, -2}, 0.7f);
            else Answer(_wardrobe, "poke");
        };
        _wardrobe->OnEnter("Object", [this](Collider& reflection) {
            Open(reflection.object, _pelvaUnderPileReflection);
            _pelva->GetInParts<CharacterAnimController>()[0]->PlayAnim("level208_pelva_happy");
            GoHome();
        });
        _wardrobe->OnEnter("Player", [this](Collider& pelva) {
            Open(pelva.object, _pelvaUnderPile);
            Say(_pelvaUnderPile, "Next time somebody else goes first!");
            Fail(1.5f);
        });
    }

    // She locks up behind her.
    Task<> GoHome() {
        Win(4.4f);
        Say(_pelvaUnderPileReflection, "!hcuO");
        co_await Seconds(1.4f);
        ReplaceWith(_pelvaUnderPileReflection, _pelvaReflectionDrag);
        co_await JumpTo(_pelvaReflectionDrag, _reflectionHome->WorldAt(), 0.5f, 3, 1);
        ReplaceWith(_pelvaReflectionDrag, _reflectionHome);
        Hide(handle);
        _hintSFX.Play();
        Say(_pelvaRefToucher, "!niaga toN");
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
