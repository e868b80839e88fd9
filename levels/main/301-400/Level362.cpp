// The spot isn't on the plate. It is on the glass of the phone.
#include "game/play/Level.h"

class Level362 : public MainLevelBase {
    FIELD(Toucher*, deletingToucher);
    FIELD(Dragger*, plate);
    FIELD(PelvaAnimController*, guest);
    FIELD(SceneObject*, meal, sauce);
    FIELD(SoundGroup, _wipeSFX, splatSFX);

    const float deletingDuration = 2;
    Tween _fade;
    RoutineHandle _wait, _return;
    Sound _wipe;
    bool _isSurprised = false;

    void OnCreate() override {
        deletingToucher->onPress += [this] { Wipe(0.1f); };      // many quick taps get there, too
        deletingToucher->onRelease += [this] { Rest(); Encourage(); };
        // A wipe may begin beside it. Who has taken the plate along wipes with every stroke across.
        deletingToucher->onEnter += [this] {
            if (plate->IsDragging) Wipe(0.2f);
            else Input::HandOver(*deletingToucher->object);
        };
        deletingToucher->onExit += [this] { if (!deletingToucher->IsPressing) Rest(); };
        plate->onDragEnded += [this] {
            if (!deletingToucher->isActive) return;
            Rest();
            if (Mark().color.a < 0.6f) Encourage();              // that was more than pulling the plate away
        };
        plate->onDrag += [this] {
            if (_isSurprised || Distance(plate->object->WorldAt(), deletingToucher->object->WorldAt()) < 1.2f) return;
            _isSurprised = true;
            AnswerLater(deletingToucher);
            Say(guest, "Now the air has a spot!");
        };
    }

    Picture& Mark() { return *deletingToucher->object->Get<Picture>(); }

    // What is wiped off stays off, so short goes add up.
    void Wipe(float atOnce) {
        Rest();
        if (_return) _return->Cancel();
        _wipe = _wipeSFX.Start();
        Mark().color.a = std::max(0.01f, Mark().color.a - atOnce);
        float left = deletingDuration * Mark().color.a;
        _fade = FadeTo(&Mark(), 0, left).SetEase(Ease::Linear);
        _wait = WaitAndDo(left, [this] {
            deletingToucher->isActive = false;
            _wipe.Stop();
            guest->PlayAnim("happy");
            Show(meal);
            Say(guest, "At last! Spaghetti!");
            Slurp();
        });
    }

    void Rest() {
        _fade.Kill();
        _wipe.Stop();
        if (_wait) _wait->Cancel();
    }

    void Encourage() {
        if (_return) _return->Cancel();
        _return = WaitAndDo(0.8f, [this] { Say(guest, "It was going! Don't stop!"); });
    }

    // A clean glass doesn't stay clean for long.
    Task<> Slurp() {
        Win(3.2f);
        plate->CancelDrag(false);
        plate->ResetPosition();                  // she wants to be seen eating
        co_await Seconds(1.4f);
        Hide(meal);
        for (SceneObject* spot : sauce->Parts()) {
            Show(spot);
            splatSFX.Play();
            co_await Seconds(0.15f);
        }
        Say(guest, "Oops.");
    }
};
