// A computer that misses its mouse. It takes any, but the living one wants her cheese first.
#include "game/play/Level.h"

class Level196 : public MainLevelBase {
    FIELD(DrZaradAnimController*, _dr);
    FIELD(TriggerEmitter*, _machine);
    FIELD(SceneObject*, _machineElectricSign, _loadingScreen, _mouse, pad, delivery, device, keys);
    FIELD(Dragger*, cheese);
    FIELD(SoundGroup, _wowSFX, _huhSFX, _popSFX, _electricSFX, eatSFX, thudSFX);

    Sound electricSoundLoopResult;
    bool _hasEaten = false, _hasPassedCheese = false;

    void OnStart() override {
        electricSoundLoopResult = _electricSFX.Start();
        _dr->PlayStandardAnim("level286_drzanth_worried");
        _huhSFX.Play();
        auto* mouse = _mouse->Get<Dragger>();
        mouse->onDrag += [this, mouse] {         // a hungry one slips through your fingers
            _hasPassedCheese = _hasPassedCheese || IsAtCheese();
            if (_hasEaten || Distance(_mouse->WorldAt(), mouse->InitialPosition) < (_hasPassedCheese ? 1.3f : 0.9f)) return;
            if (_hasPassedCheese) return Feed();
            mouse->CancelDrag();
            JumpTo(_mouse, mouse->InitialPosition, 0.9f, 1, 0.4f);
            _popSFX.Play();
            Answer(_mouse, "_machine");
        };
        mouse->onDragEnded += [this] {           // not when she is only carried past
            if (IsAtCheese()) Feed();
            else if (!IsOver && _hasEaten && (IsLifted() || IsWhereMiceBelong(_mouse))) Connect(_mouse);
        };
        device->Get<Dragger>()->onDragEnded += [this] {  // the broken one is exchanged for her
            if (!IsOver && _hasEaten && IsWhereMiceBelong(_mouse)) Connect(_mouse);
        };
        cheese->onDragEnded += [this] {
            if (IsOver) return;
            bool isOnTable = _machine->Get<Collider>()->Overlaps(*cheese->Get<Collider>());
            if (isOnTable || Distance(cheese->object->WorldAt(), pad->WorldAt()) < 1 || IsWhereMiceBelong(cheese->object)) Lure();
            else if (cheese->WayFromHome() > 0.3f && Distance(cheese->object->WorldAt(), _mouse->WorldAt()) < 1.5f) Feed();
        };
    }

    bool IsAtCheese() const { return cheese->object->IsShown() && Distance(cheese->object->WorldAt(), _mouse->WorldAt()) < 0.6f; }

    // To the table, or just short of it.
    bool IsLifted() const { return _mouse->WorldAt().x > -1.2f && _mouse->WorldAt().y > -2.2f; }

    // In place of the broken one, or beside the keys.
    bool IsWhereMiceBelong(const SceneObject* thing) const {
        return std::min(Distance(device->WorldAt(), thing->WorldAt()), Distance(keys->WorldAt(), thing->WorldAt())) < 0.7f;
    }

    void Feed() {                                // now she can be carried
        _hasEaten = true;
        Hide(cheese);
        eatSFX.Play();
        ScaleTo(_mouse, 1.3f, 0.3f).SetEase(Ease::OutBack);
        Answer(_mouse, "cheese");
        AnswerLater(_mouse);
    }

    // Cheese on the table: she comes by herself.
    Task<> Lure() {
        cheese->isActive = false;
        _mouse->Get<Dragger>()->isActive = false;
        _mouse->Get<Collider>()->SetEnabled(false);  // the computer finds her when she has arrived
        cheese->object->SetWorldAt(pad->WorldAt() + Vec2{0, 0.35f});
        Answer(_machine, "cheese");
        co_await Seconds(1.4f);
        co_await JumpTo(_mouse, _machineElectricSign->WorldAt(), 1, 1, 0.6f);
        Connect(_mouse);
    }

    Task<> Connect(SceneObject* mouse) {
        _popSFX.Play();
        Win(4.2f);
        ReplaceWith(mouse, _machineElectricSign);
        co_await Seconds(0.5f);
        Show(_loadingScreen);
        co_await Seconds(0.5f);
        _dr->PlayStandardAnim("level286_drzanth_relieved");
        _wowSFX.Play();
        co_await Seconds(1.3f);
        Say(_loadingScreen, "THANK YOU FOR YOUR ORDER.");
        Show(delivery);
        thudSFX.Play();
        _dr->PlayAnim("shocked");
    }
};
