// Dirty plates for a dishwasher that is still full of clean ones.
#include "game/play/Level.h"

class Level279 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, cleanPlates, dirtyPlates);
    FIELD(std::vector<SceneObject*>, placedCleanPlates, placedDirtyPlates);
    FIELD(SceneObject*, sadWoman, happyWoman, openCloset, openMachine, foam, fly, sponge);
    FIELD(CharacterAnimController*, husband);
    FIELD(Toucher*, closedCloset, closedMachine);
    FIELD(SoundGroup, _cabinetSFX, _tikirtSFX, _whistleSFX, _burstSFX);

    bool isMachineEmpty = false;
    static constexpr float WORKTOP = -0.58f;

    void OnStart() override {
        closedCloset->onPress += [this] { OpenCloset(); };
        closedMachine->onPress += [this] {
            ReplaceWith(closedMachine, openMachine);
            _tikirtSFX.Play();
        };
        for (TriggerEmitter* plate : cleanPlates) {
            plate->OnEnter("CustomTag1", [this] {    // one takes the other along
                for (TriggerEmitter* each : cleanPlates) Hide(each);
                for (SceneObject* placed : placedCleanPlates) Show(placed);
                _tikirtSFX.Play();
                isMachineEmpty = true;
            });
            plate->Get<Dragger>()->onDrag += [this, plate] {  // who has his hands full needn't open it
                if (closedCloset->object->IsShown() && Distance(plate->object->WorldAt(), closedCloset->object->WorldAt()) < 1.3f) OpenCloset();
            };
            plate->Get<Dragger>()->onDragEnded += [this, plate] {
                Vec2 at = plate->object->WorldAt();
                bool isOnFloor = at.y < -1.4f && at.x > 0 && at.x < 1;
                bool isAboveWorktop = at.y > -1.4f && (at.y < 0.1f || at.x > 0.3f);
                if (!isMachineEmpty && (isOnFloor || isAboveWorktop)) PutAside();
            };
        }
        for (TriggerEmitter* plate : dirtyPlates) {
            plate->OnStay("CustomTag2", [this, plate] { PutIn(plate); });
            plate->OnEnter("CustomTag1", [this, plate] {
                if (plate->Get<Dragger>()->IsDragging) Sweep(plate);
            });
        }
    }

    void OpenCloset() {
        ReplaceWith(closedCloset, openCloset);
        _cabinetSFX.Play();
    }

    void PutAside() {                            // empty is empty
        isMachineEmpty = true;
        for (size_t i = 0; i < cleanPlates.size(); ++i) {
            auto* dragger = cleanPlates[i]->Get<Dragger>();
            dragger->CancelDrag(false);
            cleanPlates[i]->object->SetParent(object);
            MoveTo(dragger, {-2.2f + 0.45f * float(i), WORKTOP}, 0.3f).OnComplete([dragger] { dragger->UpdateAutoResetPosition(); });
        }
        Say(sadWoman, "On the worktop? That's what HE does!");
    }

    // Out of sight, but not for long.
    Task<> Sweep(TriggerEmitter* plate) {
        auto* dragger = plate->Get<Dragger>();
        dragger->CancelDrag();
        dragger->isActive = false;
        Hide(plate);
        closedCloset->isActive = false;
        ReplaceWith(openCloset, closedCloset, false);
        _whistleSFX.Play();
        Say(sadWoman, "What plate? I see no plate.");
        co_await Seconds(1.3f);
        co_await ShakePlace(closedCloset, 0.9f, {0.08f, 0.08f}, 25);
        ReplaceWith(closedCloset, openCloset, false);
        _burstSFX.Play();
        Show(plate);
        Say(fly, "Found it!");
        co_await JumpTo(plate, dragger->InitialPosition, 0.6f, 1, 0.6f);
        dragger->isActive = true;
    }

    void PutIn(TriggerEmitter* plate) {
        if (!isMachineEmpty) {
            if (plate->Get<Dragger>()->IsDragging) Say(sadWoman, "There are clean ones in it!");
            return;
        }
        if (IsOver) return;
        for (TriggerEmitter* each : dirtyPlates) Hide(each);
        for (SceneObject* placed : placedDirtyPlates) Show(placed);
        ReplaceWith(sadWoman, happyWoman);
        ReplaceWith(openMachine, closedMachine, false);
        closedMachine->isActive = false;
        Say(happyWoman, "And tomorrow it's HIS turn!");
        ShakePlace(closedMachine, 1.5f, {0.05f, 0.05f}, 30);
        Show(foam);
        Win(5);
        LookIn();
    }

    Task<> LookIn() {                            // he has been at home all the time
        co_await Seconds(1.2f);
        Show(husband);
        co_await MoveTo(husband, {-1.6f, -3.35f}, 0.5f).SetEase(Ease::OutBack);
        Say(husband, "Look what I found under the bed!");
        co_await Seconds(1.5f);
        sponge->Get<Dragger>()->CancelDrag(false);
        TurnBy(sponge, 360, 0.4f);
        co_await JumpTo(sponge, husband->object->WorldAt() + Vec2{0, 2}, 0.8f, 1, 0.4f);
        _burstSFX.Play();
        husband->PlayAnim("shocked");
        Say(happyWoman, "By hand!");
    }
};
