// Mum sleeps at last. A drummer and a baby are about to end that.
#include "game/play/Level.h"

class Level140 : public MainLevelBase {
    FIELD(TriggerEmitter*, headPhone, pillow);
    FIELD(SceneObject*, headOnMom, baby, crawler, babyTarget, dadNormal, dadHolding, drummer, bed, sleepyMum, held, startled);
    FIELD(SoundGroup, babySFX, popSFX, snoreSFX);

    Tween _babyTween;
    int _counter = 0;
    bool _isQuiet = false;

    void OnCreate() override {
        Crawl();
        baby->Get<Dragger>()->onDragStarted += [this] { _babyTween.Kill(); };
        baby->Get<Dragger>()->onPositionReset += [this] { Crawl(); };
        baby->Get<TriggerEmitter>()->OnEnter("CustomTag1", [this] {
            _babyTween.Kill();
            Hide(baby);
            ReplaceWith(dadNormal, dadHolding);
            Done();
        });
        headPhone->OnEnter("CustomTag2", [this] {
            ReplaceWith(headPhone, headOnMom);
            Quieten();
        });
        for (const char* ear : {"CustomTag2", "CustomTag3"}) pillow->OnEnter(ear, [this](Collider& place) { Muffle(place.object->WorldAt()); });
        babySFX.Play();
        Threaten();
    }

    // So that everybody knows who could wake her.
    Task<> Threaten() {
        co_await Seconds(2);
        if (_counter == 0 && !IsOver) Say(drummer, "BOOM! BOOM!");
        co_await Seconds(2);
        if (_counter == 0 && !IsOver) Say(baby, "Mamaaa!");
    }

    void Crawl() {
        if (IsOver || !baby->IsShown()) return;
        _babyTween = MoveTo(baby, babyTarget->WorldAt(), 0.2f).SetSpeedBased().SetEase(Ease::Linear).OnComplete([this] { Wake(); });
    }

    // Nothing on her ears helps against somebody who takes it off.
    Task<> Wake() {
        Fail(1.6f);
        baby->Get<Dragger>()->isActive = false;
        if (headOnMom->IsShown()) {
            TurnTo(headOnMom, 0, 0.5f);
            ScaleTo(headOnMom, 1, 0.5f);         // it was wide enough for Mum
            co_await JumpTo(headOnMom, baby->WorldAt() + Vec2{-0.25f, 0.3f}, 0.5f, 1, 0.5f);
        }
        Say(baby, "MAMAAA!");
    }

    // On the ear or on the drum, a pillow helps as well.
    void Muffle(Vec2 place) {
        auto* dragger = pillow->Get<Dragger>();
        if (!dragger->isActive) return;
        dragger->CancelDrag();
        dragger->isActive = false;
        MoveTo(pillow, place + Vec2{0, 0.1f}, 0.2f);
        if (_isQuiet && place.x < 0) Answer(sleepyMum, "pillow");
        Quieten();
    }

    void Quieten() {
        if (std::exchange(_isQuiet, true)) {
            popSFX.Play();
            return;
        }
        Tweens::Kill(drummer);
        Done();
    }

    void Done() {
        popSFX.Play();
        if (++_counter == 2) {
            Snore();
            return;
        }
        if (_isQuiet) Call();                // what is still left
        else Drum();
    }

    // However quiet it is: the baby comes nearer, and says so.
    Task<> Call() {
        while (baby->IsShown() && !IsOver) {
            Say(baby, "Mamaaa!");
            JumpBy(crawler, {}, 0.15f, 2, 0.5f);
            co_await Seconds(3);
        }
    }

    // From Dad's arms the baby drums along, until somebody does something about it.
    Task<> Drum() {
        for (int i = 0; !_isQuiet && !IsOver; ++i) {
            const std::array<const char*, 3> WORDS = {"BOOM! BOOM!", "Boom! Boom! Me, too!", "Mmh … what's that noise?"};
            Say(std::array{drummer, held, sleepyMum}[size_t(i % 3)], WORDS[size_t(i % 3)]);
            JumpBy(drummer, {}, 0.15f, 2, 0.5f);
            co_await Seconds(4);
        }
    }

    // Nobody has woken Mum. She wakes everybody.
    Task<> Snore() {
        Win(3);
        co_await Seconds(1);
        snoreSFX.Play();
        Say(sleepyMum, "CHRRRRRRR!");
        ReplaceWith(held, startled);
        for (SceneObject* thing : {bed, drummer, dadHolding, pillow->object, headOnMom}) JumpBy(thing, {}, 0.2f, 4, 1.4f);
    }
};
