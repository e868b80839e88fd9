// A flooded laboratory, and a machine that makes small things big.
#include "game/play/Level.h"

class Level268 : public MainLevelBase {
    FIELD(DrZaradAnimController*, _dr);
    FIELD(SceneObject*, _drStanding, _drBig);
    FIELD(Toucher*, _closet);
    FIELD(TriggerEmitter*, _box);
    FIELD(SceneObject*, _closetOpen, _lightSmall, _spongeBox, _spongeBig, _spongeWater, _lightBig, _explosion, fishes, tank);
    FIELD(Picture*, _waterLayer);
    FIELD(SoundGroup, _dolapSFX, _laserSFX, _squirtSFX, _bubblesSFX);

    Sound bubbleLoopSoundResult;

    void OnStart() override {
        bubbleLoopSoundResult = _bubblesSFX.Start();
        _closet->onPress += [this] {
            ReplaceWith(_closet, _closetOpen);
            _dolapSFX.Play();
        };
        _box->OnEnter("Object", [this](Collider& sponge) { SoakUp(sponge.object); });
        _box->OnEnter("Player", [this](Collider& doctor) { Grow(doctor.object); });
    }

    Task<> SoakUp(SceneObject* sponge) {
        ReplaceWith(sponge, _spongeBox);
        Show(_lightSmall);
        _laserSFX.Play();
        co_await Seconds(1);
        Hide(_lightSmall);
        ReplaceWith(_spongeBox, _spongeBig);
        _squirtSFX.Play();
        ScaleTo(_spongeBig, 1, 2).SetEase(Ease::Linear);
        SizeTo(_waterLayer, {5.2f, 1.36f}, 2).SetEase(Ease::Linear);
        co_await Seconds(0.8f);
        ReplaceWith(_dr, _drStanding);
        co_await Seconds(1.2f);
        Show(_spongeWater);
        Hide(_waterLayer);
        ReplaceWith(fishes, tank, false);
        bubbleLoopSoundResult.Stop();
        Win(1.5f);
    }

    Task<> Grow(SceneObject* doctor) {
        auto* dragger = doctor->Get<Dragger>();
        dragger->isActive = false;
        dragger->CancelDrag();
        doctor->SetWorldAt(_box->object->WorldAt() + Vec2{0, 0.9f});
        Show(_lightBig);
        _laserSFX.Play();
        co_await Seconds(1);
        Hide(_lightBig);
        ReplaceWith(doctor, _drBig);
        co_await Seconds(0.8f);
        Show(_explosion);
        co_await Seconds(0.5f);
        Hide(_drBig);
        Fail(0.5f);
    }
};
