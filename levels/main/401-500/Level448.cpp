// A sleeping driver rolls towards the cliff. Somebody would have to move a mountain, and one of them can be moved.
#include "game/play/Level.h"

class Level448 : public MainLevelBase {
    FIELD(Dragger*, hillDragger);
    FIELD(TriggerEmitter*, edge, safeLine);
    FIELD(SceneObject*, car, sleeper, afloat, feet);
    FIELD(std::vector<TriggerEmitter*>, lightThings);
    FIELD(std::vector<std::string>, lightWords);
    FIELD(SoundGroup, _snoringSFX, _doorOpenSFX, _slideSFX, _whistleSFX, bumpSFX);

    void OnStart() override {
        MoveBy(car, {-7, 0}, 10).SetEase(Ease::Linear);
        _snoringSFX.Play();
        hillDragger->onDragStarted += [this] {
            _doorOpenSFX.Play();
            if (!feet->IsShown())
                for (auto* drawn : hillDragger->object->GetInParts<Drawable>()) drawn->order += 7;  // in front of the road
            Show(feet);
            Say(hillDragger, "Finally! I haven't been out for a million years!");
        };
        safeLine->OnEnter("CustomTag1", [this] {
            if (IsOver || !edge->isActive) return;
            Tweens::Kill(car);
            hillDragger->CancelDrag(false);
            hillDragger->isActive = false;
            // Wherever it came down, it ends in front of him.
            MoveTo(hillDragger, {std::min(hillDragger->object->WorldAt().x, car->WorldAt().x - 1.5f), -1.5f}, 0.25f);
            MoveBy(car, {0.12f, 0}, 0.5f).SetEase(Ease::OutBack);
            Say(sleeper, "Zzz … home already? … zzz");
            Win(1);
        });
        edge->OnEnter("CustomTag1", [this] { if (!IsOver) FallDown(); });
        for (size_t i = 0; i < lightThings.size(); ++i)
            lightThings[i]->OnEnter("CustomTag1", [this, i] {
                bumpSFX.Play();
                JumpTo(lightThings[i], car->WorldAt() + Vec2{1.7f, -0.2f}, 1.3f, 1, 0.7f);
                Say(sleeper, lightWords[i]);
            });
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
        Show(afloat);
        Fail(1);
    }
};
