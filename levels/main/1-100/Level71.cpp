// A thief can't be caught, until his loot is too heavy for him.
#include "game/play/Level.h"

class Level71 : public MainLevelBase {
    FIELD(BackgroundMover*, _backgroundMover);
    FIELD(TriggerEmitter*, _thiefBag);
    FIELD(SceneObject*, moneyParent, bagParent, thiefRunning, thiefTired);
    FIELD(TweenAnimation*, smithAnimation);
    FIELD(CharacterAnimController*, smith);
    FIELD(Dragger*, banana);
    FIELD(SoundGroup, moneySFX, tiredSFX, eatSFX);

    int _counter = 0;
    Tween _money, _bag;
    Vec2 _takenFrom;

    void OnCreate() override {
        _money = MoveToX(moneyParent, -5, 5).SetEase(Ease::Linear).SetLoops(FOREVER);
        // What the finger has doesn't fly past with the rest.
        for (Dragger* thing : moneyParent->GetInParts<Dragger>()) {
            thing->onDragStarted += [this, thing] {
                thing->object->SetParent(nullptr);
                _takenFrom = Input::At();
            };
            thing->onDragEnded += [this, thing] {
                Vec2 chest = thiefRunning->WorldAt() + Vec2{0.3f, 1};
                bool isForHim = thing != banana && Distance(thing->object->WorldAt(), chest) < 1.3f;
                if (isForHim) MoveTo(thing, _thiefBag->object->WorldAt(), 0.3f);  // he knows where to put it
                else FlyOn(thing);
                if (!isForHim && thing != banana && Distance(Input::At(), _takenFrom) < 0.2f) Answer(thiefRunning, "note");  // only tapped
            };
        }
        banana->onDragEnded += [this] { Slip(); };
        _thiefBag->OnEnter("CustomTag1", [this](Collider& note) { Take(note.object); });
    }

    // The wind has it back as soon as everybody has heard what was brought to him.
    Task<> FlyOn(Dragger* thing) {
        co_await Seconds(0.1);
        if (!thing->IsDragging) thing->object->SetParent(moneyParent);
    }

    // At his feet he only jumps over it, higher up he eats it.
    void Slip() {
        Vec2 from = thiefRunning->WorldAt(), at = banana->object->WorldAt();
        if (std::abs(at.x - from.x) > 1.4f || at.y > from.y + 2) return;
        if (at.y < from.y + 0.5f) {
            Answer(thiefRunning, "banana");
            return;
        }
        Hide(banana);
        eatSFX.Play();
        Say(thiefRunning, "Thanks, I was hungry!");
    }

    void Take(SceneObject* note) {
        Hide(note);
        ++_counter;
        moneySFX.Play();
        if (_counter < 3) Say(thiefRunning, _counter == 1 ? "Money! More!" : "Oof … more!");
        _bag.Kill();
        _bag = ScaleBy(bagParent, {0.25f, 0.25f}, 0.2f).SetEase(Ease::OutBack).OnComplete([this] {
            if (_counter > 2) Tire();
        });
    }

    void Tire() {
        _money.Kill();
        _backgroundMover->PauseAnimation();
        ReplaceWith(thiefRunning, thiefTired);
        TakeItBack();
        tiredSFX.Play();
        MoveToX(thiefTired, 2, 0.3f);            // it pulls him down
        MoveToX(bagParent, 1.35f, 0.3f);
        Say(thiefTired, "Take it back! Please!");
        Win(4);
    }

    // Now it is as heavy for him.
    Task<> TakeItBack() {
        co_await MoveToX(smithAnimation, -0.4f, 1.2f).SetEase(Ease::Linear);
        smithAnimation->tween.Kill();
        co_await Seconds(0.4f);
        co_await MoveToX(bagParent, 0.3f, 0.4f);
        smith->PlayAnim("tired");
        tiredSFX.Play();
        Say(smith, "Oof! No, you keep it!");
    }
};
