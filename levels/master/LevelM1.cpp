// A frog goes to town on a bike, and a bus that knows nothing of it does the work.
#include "game/play/Level.h"

class LevelM1 : public MainLevelBase {
    FIELD(TriggerEmitter*, bikeTriggerEmitter);
    FIELD(Snapper*, flySnapper);
    FIELD(SceneObject*, openFace, frog1, frog2, head1, head2, defaultTongue, snappedTongue, bus, rider, frogFace, nextPassengers);
    FIELD(Stretcher*, tongue);
    FIELD(SoundGroup, bellSFX, slurpSFX, stickSFX, engineSFX);

    float _busPressedAt = 0;

    void OnStart() override {
        flySnapper->isActive = false;
        tongue->Get<Picture>()->SetEnabled(false);
        bikeTriggerEmitter->OnEnter("CustomTag1", [this] { Mount(); });
        bikeTriggerEmitter->Get<Toucher>()->onRelease += [this] {  // the bike to the frog is as good
            if (frog1->IsShown() && Distance(Input::At(), frog1->ToWorld({0, 0.3f})) < 0.8f) Mount();
        };
        for (SceneObject* puller : {bikeTriggerEmitter->object, openFace})
            puller->Get<Toucher>()->onRelease += [this] {
                Vec2 at = Input::At() - bus->WorldAt();              // behind it will do
                if (IsOver || at.x > 2 || std::abs(at.y) > 1.4f) return;
                if (head2->IsShown()) Stick();
                else if (frog2->IsShown()) Say(frogFace, "I could eat something.");  // he has nothing to hold on with yet
            };
        flySnapper->GetOrAdd<Dragger>()->onDragEnded += [this] {
            if (!flySnapper->isActive || !frogFace->IsShown()) return;
            Vec2 fly = flySnapper->object->WorldAt();
            bool isAtHisBelly = Distance(fly, frogFace->WorldAt() - Vec2{0, 0.5f}) < 0.8f;
            if (isAtHisBelly || Distance(fly, bus->WorldAt()) < 1.5f) Snatch();  // who shows him the bus is thinking ahead
            else if (Distance(fly, frogFace->WorldAt()) < 2.2f) Answer(frogFace, "fly");
        };
        flySnapper->onSnapped += [this](TriggerEmitter*) { Snatch(); };
        tongue->onPressed += [this] {
            Hide(defaultTongue);
            tongue->Get<Picture>()->SetEnabled(true);
        };
        tongue->onStretch += [this](Vec2 size) {
            if (tongue->maxSize.x - size.x >= 0.1f || IsOver) return;
            Stick();
        };
        tongue->onReleased += [this] {
            if (!IsOver) Say(openFace, "Pull my tongue!");     // that wasn't far enough
        };
        bus->Part(0)->Get<Toucher>()->onPress += [this] { _busPressedAt = Input::At().x; };
        bus->Part(0)->Get<Toucher>()->onRelease += [this] {    // the bus to the tongue is as good
            if (IsOver || Input::At().x < _busPressedAt + 0.5f) return;
            if (head2->IsShown()) Stick();
            else if (frog2->IsShown()) Say(frogFace, "I could eat something.");
        };
    }

    void Mount() {
        bikeTriggerEmitter->isActive = false;
        ReplaceWith(frog1, frog2);
        AnswerLater(bikeTriggerEmitter);
        flySnapper->isActive = true;
        bellSFX.Play();
    }

    void Snatch() {
        Hide(flySnapper);
        ReplaceWith(head1, head2);
        slurpSFX.Play();
    }

    void Stick() {
        Hide(defaultTongue);
        ReplaceWith(tongue, snappedTongue);
        stickSFX.Play();
        engineSFX.Play();
        rider->SetParent(bus);
        MoveToX(bus, -6.5f, 5.5f).SetEase(Ease::InSine);
        Win(3.7f);
        Answer(openFace, "bus");
        WaitAndDo(1.3f, [this] {             // faster than any bicycle: he takes off
            MoveLocalBy(rider, {0, 0.55f}, 0.9f).SetEase(Ease::OutBack);
            TurnTo(rider, 19, 0.9f).SetEase(Ease::OutBack);
            bellSFX.Play();
            Say(openFace, "I'm flying! Without pedalling!");
            Show(nextPassengers);                // that gets around among frogs
            JumpTo(nextPassengers, {1.3f, -2.3f}, 0.6f, 4, 1.8f);
        });
    }
};
