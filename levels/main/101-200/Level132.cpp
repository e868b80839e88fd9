// A cat is too round for the gap. Two fingers make her smaller.
#include "game/play/Level.h"

class Level132 : public MainLevelBase {
    FIELD(TriggerEmitter*, _fish);
    FIELD(Body*, _catRb);
    FIELD(Toucher*, _right, _left, _up, _down);
    FIELD(Pincher*, _pincher);
    FIELD(SoundGroup, _pressSFX, _pinchSFX);

    bool _pinchSoundPlayed = false;

    void OnCreate() override {
        _fish->OnEnter("CustomTag1", [this] { Win(0); });
        _pincher->onPinch += [this](float amount) {
            if (amount > 0.2f && !std::exchange(_pinchSoundPlayed, true)) _pinchSFX.Play();
        };
        for (Toucher* arrow : {_right, _left, _up, _down}) arrow->onPress += [this] { _pressSFX.Play(); };
    }

    void OnPhysicsStep() override {
        if (IsOver) return;
        Vec2 step{float(_right->IsPressing) - float(_left->IsPressing), float(_up->IsPressing) - float(_down->IsPressing)};
        if (step != Vec2{}) _catRb->MoveTo(_catRb->object->WorldAt() + step * Time::STEP);
    }
};
