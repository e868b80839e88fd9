// A chicken for a bone, the bone for a screwdriver, the screwdriver for a race.
#include "game/play/Level.h"

// Runs a chain of trades in which each step unlocks the next. OnCreate only wires the triggers:
// the meal reaching _joe runs Eat, which frees the bone and activates _pocket; the bone reaching
// _pocket runs Swap, which activates _pocketScrewdriver and _andy; the screwdriver reaching _andy
// or kart runs DriveOff and the win. The isActive flags carry the progress from one step to the
// next.
class Level296 : public MainLevelBase {
    FIELD(TriggerEmitter*, _pocket, _andy, _joe, kart);
    FIELD(SceneObject*, _andyHappy, _andySad, _joeHappy, _joeSad, _chicken, _pocketBone, _handScrewdriver, _meal);
    FIELD(Dragger*, _pocketScrewdriver, _boneDragger);
    FIELD(SoundGroup, _slideSFX, _eatSFX);

    void OnCreate() override {
        _boneDragger->Get<Collider>()->SetEnabled(false);  // the meat hides it
        _boneDragger->SetEnabled(false);
        _joe->onTriggerEnter2D += [this](Collider& meal) {
            if (meal.object == _meal) Eat();
        };
        // Touching isn't enough: the bone counts only while its dragger is active, and it is Eat
        // that activates it.
        _pocket->onTriggerEnter2D += [this](Collider& bone) {
            if (bone.object == _boneDragger->object && _boneDragger->isActive) Swap();
        };
        _pocketScrewdriver->onDragStarted += [this] { Tweens::Kill(_pocketScrewdriver); };  // still on its way out
        for (TriggerEmitter* taker : {_andy, kart}) taker->onTriggerEnter2D += [this](Collider& tool) {
            if (IsOver || tool.object != _pocketScrewdriver->object) return;
            _slideSFX.Play();
            ReplaceWith(tool.object, _handScrewdriver);
            ReplaceWith(_andySad, _andyHappy);
            DriveOff();
        };
    }

    // The kart is ready. And so is the dog.
    Task<> DriveOff() {
        Win(2.8f);
        co_await Seconds(0.5f);
        co_await JumpTo(_pocket, kart->object->WorldAt() + Vec2{0.1f, 0.5f}, 0.8f, 1, 0.6f);
        Say(_pocket, "Woof! Thanks!");
        co_await Seconds(0.5f);
        _slideSFX.Play();
        // The same way, time and ease as the kart's, so that _pocket keeps his seat though the two
        // are moved separately.
        MoveBy(_pocket, {-6, 0}, 1).SetEase(Ease::InQuad);
        MoveBy(kart, {-6, 0}, 1).SetEase(Ease::InQuad);
        ReplaceWith(_andyHappy, _andySad);
        Say(_andy, "HEY! That's my race!");
    }

    void Eat() {
        _joe->isActive = false;
        AnswerLater(_joe);
        auto* dragger = _meal->Get<Dragger>();
        dragger->isActive = false;
        // The meal arrives in the middle of a drag. Unless that ends here, the finger would pull
        // against the MoveTo below.
        dragger->CancelDrag();
        _meal->Get<Collider>()->SetEnabled(false);
        _boneDragger->Get<Collider>()->SetEnabled(true);
        _boneDragger->SetEnabled(true);
        _boneDragger->isActive = true;
        ReplaceWith(_joeSad, _joeHappy);
        _eatSFX.Play();
        ScaleTo(_chicken, 0, 1);
        MoveTo(_meal, {-1.15f, -2.35f}, 0.3f).OnComplete([this] { _boneDragger->object->SetParent(nullptr); });  // what is left, in his hand
        _pocket->isActive = true;
    }

    void Swap() {
        _pocket->isActive = false;
        AnswerLater(_pocket);
        AnswerLater(_pocketScrewdriver);
        ReplaceWith(_boneDragger, _pocketBone);
        MoveToX(_pocketScrewdriver, 1, 1);
        _pocketScrewdriver->isActive = _andy->isActive = true;
    }
};
