// The vacuum cleaner takes the crumbs. For the big thing it is too small, as long as nobody makes it bigger.
#include "game/play/Level.h"

class Level31 : public MainLevelBase {
    FIELD(TriggerEmitter*, vacuumTriggerEmitter);
    FIELD(Pincher*, vacuumPincher);
    FIELD(Dragger*, dragger, peanuts);
    FIELD(Collider*, draggerCollider1, draggerCollider2, elephant);
    FIELD(SpeechBalloon*, sigh);
    FIELD(SoundGroup, vacuumSFX, vacuumLoudSFX, whistSFX, strainSFX);

    bool _canPass = false, _isPinching = false, _isToGrow = false;
    int _cleanedItemAmount = 0;
    Vec2 _home;

    void OnCreate() override {
        LetDrag(true);
        _home = dragger->object->WorldAt();
        vacuumPincher->onPinch += [this](float ratio) {
            if (ratio > 0.2f) Grown();           // it has understood, and does the rest
        };
        vacuumPincher->onPressed += [this] {     // one finger doesn't move it any more
            Juice::Squeeze(vacuumPincher);
            strainSFX.Play();
        };
        peanuts->onDragEnded += [this] {         // nobody is there, but somebody is hungry
            if (peanuts->Get<Collider>()->IsOn() && elephant->Contains(peanuts->object->WorldAt()))
                Clean(*peanuts->Get<Collider>(), elephant->object->WorldAt() + Vec2{-0.9f, -0.3f});
        };
        vacuumTriggerEmitter->onTriggerEnter2D += [this](Collider& other) {
            Vec2 bag = vacuumPincher->object->WorldAt();
            if (other.HasTag("CustomTag1")) return Clean(other, bag);
            if (!other.HasTag("CustomTag2")) return;
            if (!_canPass) return Juice::Squeeze(&other);
            Suck(other, bag);
            vacuumPincher->Get<Picture>()->SetState("elephant");  // it looks out of the window
            Juice::Squeeze(vacuumPincher);
            vacuumLoudSFX.Play();
            Win(0);
        };
    }

    // Who spreads it too early is remembered, and who makes the wrong one smaller hears why that doesn't work.
    void OnFrame() override {
        bool isPinching = Time::scale > 0 && Input::Touches().size() > 1;
        if (std::exchange(_isPinching, isPinching) || !isPinching) return;
        if (_cleanedItemAmount < 8) {
            _isToGrow |= std::ranges::any_of(Input::Touches(), [this](const Touch& touch) {
                return draggerCollider1->Contains(touch.at) || draggerCollider2->Contains(touch.at);
            });
            Say(dragger, "First the small things!");
        } else if (elephant->Contains(Input::Touches()[0].at)) Say(elephant, "I don't get any smaller.");
        else _isToGrow = true;                   // matters while it is still on its way home
    }

    // A finger either drags the vacuum cleaner, or two fingers pinch it.
    void LetDrag(bool isDragged) {
        vacuumPincher->Get<Collider>()->SetEnabled(false);
        draggerCollider1->SetEnabled(isDragged);
        draggerCollider2->SetEnabled(isDragged);
    }

    void Clean(Collider& thing, Vec2 into) {
        Suck(thing, into);
        vacuumSFX.Play();
        if (++_cleanedItemAmount == 8) GoHome();
    }

    void Suck(Collider& thing, Vec2 into) {
        if (auto* dragged = thing.Get<Dragger>()) dragged->CancelDrag();
        thing.SetEnabled(false);
        MoveTo(&thing, into, 0.1f);
        ScaleTo(&thing, 0, 0.1f);
    }

    void GoHome() {
        dragger->isActive = false;
        AnswerLater(dragger);
        LetDrag(false);
        MoveTo(dragger, _home, 0.5f).OnComplete([this] {
            if (_isToGrow) return Grown();
            vacuumPincher->Get<Collider>()->SetEnabled(true);
            sigh->Animate();
            strainSFX.Play();
        });
    }

    void Grown() {
        vacuumPincher->isActive = false;
        ScaleTo(vacuumPincher, 1.6f, 0.4f);
        LetDrag(true);
        draggerCollider2->box *= 1.5f;
        dragger->isActive = true;
        _canPass = elephant->Get<Dragger>()->isActive = true;  // it may also come by itself
        sigh->Hide();
        dragger->object->Remove(dragger->Get<Answers>());      // has nothing left to wish for
        whistSFX.Play();
    }
};
