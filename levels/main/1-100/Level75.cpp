// Granny wants purple hair. There is only blue dye, and nothing red in the cupboard either, but a red sock colours everything.
#include "game/play/Level.h"

class Level75 : public MainLevelBase {
    FIELD(TriggerEmitter*, _hair);
    FIELD(Dragger*, _bluePaint, _redPaint, _yellowPaint, _greenPaint, _purplePaint);
    FIELD(Color, _blue, _red, _yellow, _green, _purple);
    FIELD(Toucher*, _closeCloset);
    FIELD(SceneObject*, teeth, emptyRed, _openCloset, _normalFace, _happyFace, _angryFace);
    FIELD(SoundGroup, closetSFX, angrySFX, happySFX, mixSFX);

    void OnCreate() override {
        _hair->onTriggerEnter2D += [this](Collider& paint) { Dye(paint.object); };
        _bluePaint->Get<TriggerEmitter>()->onTriggerEnter2D += [this](Collider& other) {
            if (other.object == _redPaint->object && _openCloset->IsShown()) Mix();
        };
        _purplePaint->GetOrAdd<Toucher>()->onClick += [this] { Dye(_purplePaint->object); };  // there's only one who wants it
        for (Dragger* dye : {_bluePaint, _yellowPaint, _greenPaint})
            dye->onDragEnded += [this, dye] {
                if (dye->WayFromHome() < 0.2f) Answer(_hair, "drop");  // only tapped
            };
        _closeCloset->onPress += [this] {
            ReplaceWith(_closeCloset, _openCloset);
            closetSFX.Play();
        };
    }

    void Dye(SceneObject* paint) {
        if (IsOver) return;
        auto* hair = _hair->Get<Picture>();
        bool isBlue = hair->color == _blue, isRed = hair->color == _red;
        bool isMixed = (isBlue && paint == _redPaint->object) || (isRed && paint == _bluePaint->object);  // on her head
        if (paint == _purplePaint->object || isMixed) return Please(paint);
        bool isHalf = paint == _bluePaint->object || paint == _redPaint->object;
        Say(_hair, paint == emptyRed ? "That's empty. I was a redhead last week." : isHalf ? "Half way, dear!" : "I said purple, dear!");
        if (paint == _bluePaint->object) hair->color = _blue;
        if (paint == _redPaint->object) hair->color = _red;
        if (paint == _yellowPaint->object) hair->color = _yellow;
        if (paint == _greenPaint->object) hair->color = _green;
        Hide(_normalFace);
        Show(_angryFace);
        angrySFX.Play();
    }

    void Please(SceneObject* paint) {
        auto* hair = _hair->Get<Picture>();
        hair->color = _purple;
        ScaleTo(hair, 1.5f, 0.8f).SetEase(Ease::OutBack);  // it always wanted to
        Hide(paint);                             // not before her happy face
        Hide(_normalFace);
        Hide(_angryFace);
        Show(_happyFace);
        happySFX.Play();
        Say(_hair, "Groovy!");
        WaitAndDo(0.8f, [this] {
            JumpBy(teeth, {0, 0}, 0.4f, 2, 0.6f);
            Say(teeth, "Groovy!");
        });
        Win(2);
    }

    void Mix() {
        _purplePaint->object->SetWorldAt(_bluePaint->InitialPosition);  // on its shelf
        Hide(_bluePaint);
        Hide(_redPaint);
        Show(_purplePaint);
        Juice::Bounce(_purplePaint);
        mixSFX.Play();
    }
};
