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
        auto* mark = deletingToucher->object->Get<Picture>();
        deletingToucher->onPress += [this, mark] {
            if (_return) _return->Cancel();
            _wipe = _wipeSFX.Start();
            mark->color.a = std::max(0.01f, mark->color.a - 0.1f);   // many quick taps get there, too
            float left = deletingDuration * mark->color.a;   // rubbing to and fro counts together
            _fade = FadeTo(mark, 0, left).SetEase(Ease::Linear);
            _wait = WaitAndDo(left, [this] {
                deletingToucher->isActive = false;
                _wipe.Stop();
                guest->PlayAnim("happy");
                Show(meal);
                Say(guest, "At last! Spaghetti!");
                Slurp();
            });
        };
        deletingToucher->onRelease += [this, mark] {
            _fade.Kill();
            _wipe.Stop();
            _wait->Cancel();
            _return = WaitAndDo(0.8f, [this, mark] {
                mark->color = {0, 0, 0, 1};
                Say(guest, "It was going! Don't stop!");
            });
        };
        deletingToucher->onEnter += [this] { Input::HandOver(*deletingToucher->object); };  // a wipe may begin beside it
        plate->onDrag += [this] {
            if (_isSurprised || Distance(plate->object->WorldAt(), deletingToucher->object->WorldAt()) < 1.2f) return;
            _isSurprised = true;
            AnswerLater(deletingToucher);
            Say(guest, "Now the air has a spot!");
        };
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
