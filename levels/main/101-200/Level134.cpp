// A vampire wants something red. Joe's lunch has plenty of it.
#include "game/play/Level.h"

class Level134 : public MainLevelBase {
    FIELD(TriggerEmitter*, _joe);
    FIELD(SceneObject*, _blood);
    FIELD(TriggerEmitter*, _vampireFace);
    FIELD(SceneObject*, _vampireFace2, bat);
    FIELD(Dragger*, ketchup);
    FIELD(SoundGroup, _bloodSFX, _vampireSFX, puffSFX);

    void OnStart() override {
        _joe->OnEnter("CustomTag1", [this](Collider& red) {
            if (red.object != ketchup->object) Hide(red.object);  // a tomato is only good for one spot
            if (_blood->IsShown()) return;
            Show(_blood);
            _blood->SetWorldAt(_joe->object->WorldAt() + Vec2{0, 0.95f});  // he may have gone for the bottle himself
            _blood->SetParent(_joe->object);
            ScaleTo(_blood, 0.6f, 1);
            _bloodSFX.Play();
            AnswerLater(_vampireFace);
            Say(_joe, "Hey! My shirt!");
        });
        _blood->Get<Dragger>()->onDragStarted += [this] { Answer(_vampireFace, "_joe"); };
        _vampireFace->OnEnter("CustomTag2", [this](Collider& red) {
            Hide(red.object);
            _vampireFace2->SetWorldAt(_vampireFace->object->WorldAt());  // he may have been brought to Joe
            ReplaceWith(_vampireFace, _vampireFace2);
            _vampireSFX.Play();
            Say(_joe, "Hee hee! It tickles!");
            TakeAway();
        });
    }

    // The rest of the bottle is for the way home.
    Task<> TakeAway() {
        Win(4);
        ketchup->CancelDrag();
        ketchup->isActive = _joe->isActive = false;
        co_await Seconds(1.3f);
        bat->SetWorldAt(_vampireFace2->WorldAt() + Vec2{0, 1.3f});
        ReplaceWith(_vampireFace2, bat);
        puffSFX.Play();
        co_await MoveTo(bat, ketchup->object->WorldAt() + Vec2{0, 0.6f}, 0.8f);
        ketchup->object->SetParent(bat);
        Say(_joe, "My ketchup!");
        MoveTo(bat, {-5, 1.3f}, 1.8f).SetEase(Ease::InSine);
    }
};
