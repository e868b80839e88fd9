// A sleeping driver rolls towards the cliff. Somebody would have to move a mountain, and one of them can be moved.
#include "game/play/Level.h"

class Level448 : public MainLevelBase {
    FIELD(Dragger*, hillDragger);
    FIELD(TriggerEmitter*, edge, safeLine);
    FIELD(SceneObject*, car, sleeper, afloat, feet);
    FIELD(std::vector<Swiper*>, bigOnes);
    FIELD(std::vector<TriggerEmitter*>, lightThings);
    FIELD(std::vector<std::string>, lightWords, callingWords);
    FIELD(SoundGroup, _snoringSFX, _doorOpenSFX, _slideSFX, _whistleSFX, bumpSFX);

    void OnStart() override {
        MoveBy(car, {-7, 0}, 13).SetEase(Ease::Linear);
        _snoringSFX.Play();
        hillDragger->onDragStarted += [this] {
            Tweens::Kill(hillDragger);           // jumps no more
            _doorOpenSFX.Play();
            if (!feet->IsShown())
                for (auto* drawn : hillDragger->object->GetInParts<Drawable>()) drawn->order += 7;  // in front of the road
            Show(feet);
            Say(hillDragger, "Finally! I haven't been out for a million years!");
        };
        // In the sea he would be of no use to anybody, nor in front of the road.
        hillDragger->onDragEnded += [this] {
            Vec2 at = hillDragger->object->WorldAt();
            bool isBehind = !IsOver && at.x > car->WorldAt().x;  // he has feet, and overtakes
            if (isBehind) at.x = car->WorldAt().x - 1.2f;
            else if (at.x > -1.5f && at.y > -1.7f) return;
            if (at.x < -2 && !isBehind) Say(hillDragger, "Brrr! Too wet for me.");
            MoveTo(hillDragger, {std::max(at.x, -1.45f), -1.5f}, 0.3f);
        };
        safeLine->OnEnter("CustomTag1", [this] { if (!IsOver && edge->isActive) StandInHisWay(); });
        edge->OnEnter("CustomTag1", [this] {
            if (IsOver) return;
            if (hillDragger->IsDragging) StandInHisWay();  // on his way already: a leap, and he is there
            else FallDown();
        });
        for (Swiper* tooOld : bigOnes) {
            tooOld->onSwiped += [this] {
                if (IsOver || feet->IsShown()) return;
                JumpBy(hillDragger, {0, 0}, 0.3f, 3, 0.9f);
                Say(hillDragger, "They're too old! Take ME!");
            };
        }
        for (size_t i = 0; i < lightThings.size(); ++i) {
            OntoTheRoad(lightThings[i]);
            lightThings[i]->Get<Dragger>()->onDragEnded += [this, i] { if (!IsOver) Say(lightThings[i], callingWords[i]); };
            lightThings[i]->OnEnter("CustomTag1", [this, i] {
                bumpSFX.Play();
                JumpTo(lightThings[i], {std::min(car->WorldAt().x + 1.6f, 2.2f), -3.05f}, 1.6f, 1, 0.7f);
                Say(sleeper, lightWords[i]);
            });
        }
    }

    // Wherever the hill came down, it ends in front of him, and on land.
    void StandInHisWay() {
        Tweens::Kill(car);
        hillDragger->CancelDrag(false);
        hillDragger->isActive = false;
        float x = std::max(std::min(hillDragger->object->WorldAt().x, car->WorldAt().x - 1.5f), -1.45f);
        MoveTo(hillDragger, {x, -1.5f}, 0.25f);
        MoveToX(car, std::max(car->WorldAt().x + 0.12f, x + 1.5f), 0.5f).SetEase(Ease::OutBack);
        Say(sleeper, "Zzz … home already? … zzz");
        Win(3.6f);
        WaitAndDo(1.4f, [this] { FollowHim(); });
    }

    // Now everybody wants to see the sea.
    void FollowHim() {
        _doorOpenSFX.Play();
        for (Swiper* tooOld : bigOnes) JumpBy(tooOld, {-1.5f, 0}, 0.35f, 4, 1.6f);
        Say(bigOnes[1], "To the beach? Wait for US!");
    }

    void OntoTheRoad(Thing thing) {
        thing->Get<Dragger>()->onDragEnded += [thing] {
            Vec2 at = thing->WorldAt();
            MoveTo(thing, {std::max(at.x, -1.6f), std::clamp(at.y, -3.05f, -2.05f)}, 0.2f);
        };
    }

    Task<> FallDown() {
        edge->isActive = false;
        hillDragger->isActive = false;
        Tweens::Kill(car);
        _whistleSFX.Play();
        TurnTo(car, 90, 1.5f);
        MoveToX(car, edge->object->WorldAt().x, 1);
        co_await Seconds(1);
        _slideSFX.Play();
        co_await MoveToY(car, -5, 1);
        ReplaceWith(car, afloat);
        Say(hillDragger, "I'd have stood in his way! But nobody asks me.");
        Fail(1);
    }
};
