// Granny wants purple hair, but there is no purple dye. Red and blue are purple, once they have met.
#include "game/play/Level.h"

class Level75 : public MainLevelBase {
    FIELD(TriggerEmitter*, _hair, _bluePaint);
    FIELD(Dragger*, _redPaint, _yellowPaint, _greenPaint, _purplePaint);
    FIELD(Color, _blue, _red, _yellow, _green, _purple);
    FIELD(Toucher*, _closeCloset);
    FIELD(SceneObject*, _openCloset, _normalFace, _happyFace, _angryFace);
    FIELD(SoundGroup, closetSFX, angrySFX, happySFX);

    void OnCreate() override {
        _hair->onTriggerEnter2D += [this](Collider& paint) { Dye(paint.object); };
        _bluePaint->onTriggerEnter2D += [this](Collider& other) {
            if (other.object == _redPaint->object && !_closeCloset->object->IsShown()) Mix();  // not through the door
        };
        _closeCloset->onPress += [this] {
            ReplaceWith(_closeCloset, _openCloset);
            closetSFX.Play();
        };
    }

    void Dye(SceneObject* paint) {
        auto* hair = _hair->Get<Picture>();
        bool isBlue = hair->color == _blue, isRed = hair->color == _red;
        bool isMixed = (isBlue && paint == _redPaint->object) || (isRed && paint == _bluePaint->object);
        if (paint != _purplePaint->object) Say(_hair, isMixed ? "Mix it first, dear!" : "I said purple, dear!");
        if (paint == _bluePaint->object) hair->color = _blue;
        if (paint == _redPaint->object) hair->color = _red;
        if (paint == _yellowPaint->object) hair->color = _yellow;
        if (paint == _greenPaint->object) hair->color = _green;
        Hide(_normalFace);
        if (paint != _purplePaint->object) {
            Show(_angryFace);
            angrySFX.Play();
            return;
        }
        hair->color = _purple;
        Hide(_purplePaint);
        Hide(_angryFace);
        Show(_happyFace);
        happySFX.Play();
        Win(1);
    }

    void Mix() {
        Vec2 between = (_bluePaint->object->WorldAt() + _redPaint->object->WorldAt()) * 0.5f;
        Hide(_bluePaint);
        Hide(_redPaint);
        _purplePaint->object->SetWorldAt(between);
        Show(_purplePaint);
    }
};
