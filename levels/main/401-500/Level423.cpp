// A seesaw with one heavy end. Three friends weigh something, the anvil less than nothing.
#include "game/play/Level.h"

class Level423 : public MainLevelBase {
    FIELD(ZaffiAnimController*, _zaffiAnimController);
    FIELD(TarvoAnimController*, _turvoAnimController);
    FIELD(TriggerEmitter*, _zaffi, heavyEnd);
    FIELD(Toucher*, plankBoard);
    FIELD(SceneObject*, _mirsaSeesaw, _kessaSeesaw, _drSeesaw, doctor, anvil, tiedAnvil, _seesaw, _shadowZaffi, _shadowTurvo);
    FIELD(SoundGroup, _creak1SFX, _creak2SFX, _creak3SFX, _laughSFX);

    float _angle = -21, _scaleZaffi = 0.55f, _scaleTurvo = 1.45f;

    void OnStart() override {
        _zaffiAnimController->PlayAnim("level196_zaffi_angry");
        _turvoAnimController->PlayStandardAnim("level196_tarvo_sitting");
        plankBoard->onClick += [this] {          // a finger weighs too little
            if (!IsOver) Say(_zaffiAnimController, "Somebody heavy, please!");
        };
        _zaffi->OnEnter("Player", [this](Collider& who) { Sit(who.object, _mirsaSeesaw); });
        _zaffi->OnEnter("Object", [this](Collider& who) { Sit(who.object, _kessaSeesaw); });
        _zaffi->OnEnter("Object2", [this](Collider& who) { Sit(who.object, _drSeesaw); });
        heavyEnd->OnEnter("CustomTag1", [this](Collider& balloon) {
            Sit(balloon.object, tiedAnvil);
            if (_angle < -3) Say(_turvoAnimController, "Ooh. I've lost weight!");
        });
    }

    void Sit(SceneObject* who, SceneObject* seated) {
        ReplaceWith(who, seated, false);
        _angle += 7;
        _scaleZaffi += 0.15f;
        _scaleTurvo -= 0.15f;
        (_angle == -14 ? _creak1SFX : _angle == -7 ? _creak2SFX : _creak3SFX).Play();
        TurnTo(_seesaw, _angle, 0.5f);
        ScaleTo(_shadowZaffi, _scaleZaffi, 0.5f);
        ScaleTo(_shadowTurvo, _scaleTurvo, 0.5f);
        if (_angle <= -3) {
            if (_angle == -7 && doctor->IsShown()) Answer(doctor, "poke");   // who is the third?
            else Say(_zaffiAnimController, "Somebody heavy, please!");
            return;
        }
        Win(3.2f);
        GoDown();
    }

    // Level isn't down yet. But now it goes quickly, and who sat at the other end needs something to hold on to.
    Task<> GoDown() {
        co_await Seconds(0.8f);
        _zaffiAnimController->PlayAnim("level196_zaffi_happy");
        _creak1SFX.Play();
        TurnTo(_seesaw, 20, 0.35f).SetEase(Ease::InQuad);
        ScaleTo(_shadowZaffi, 1.45f, 0.35f);
        ScaleTo(_shadowTurvo, 0.55f, 0.35f);
        co_await Seconds(0.25f);
        SceneObject* balloon = tiedAnvil->IsShown() ? tiedAnvil : anvil;
        for (SceneObject* flying : {balloon, _turvoAnimController->object}) {
            flying->SetParent(nullptr);
            TurnTo(flying, 0, 0.3f);
        }
        _turvoAnimController->PlayAnim("hanging");
        MoveTo(balloon, {1.32f, 1.72f}, 0.5f);
        co_await MoveTo(_turvoAnimController, {1.15f, -1.1f}, 0.5f).SetEase(Ease::OutBack);
        Say(_turvoAnimController, "Oh! There's a view!");
        _laughSFX.Play();
        for (SceneObject* flying : {balloon, _turvoAnimController->object}) MoveBy(flying, {0, 0.12f}, 0.6f).SetLoops(-1, Loop::Yoyo);
    }
};
