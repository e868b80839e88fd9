// A bathing lake without water. Felling the tree doesn't help; the water is in the hill.
#include "game/play/Level.h"

class Level458 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsa);
    FIELD(TriggerEmitter*, _tree);
    FIELD(Dragger*, _axe);
    FIELD(Toucher*, _hillWithCrack);
    FIELD(SceneObject*, _treeCut, _crack, _crackWater, _waterGround, _crackFull, _waterSwimmingLayer, _mirsaWater);
    FIELD(SceneObject*, _pos1, _pos2, _pos3, frog, _mirsaHeld, guardHeld);
    FIELD(Picture*, _waterFilling);
    FIELD(TarvoAnimController*, guard);
    FIELD(SoundGroup, _crackSFX, _waterGushSFX, _waterDiveSFX, _waterEmergeSFX, _chopSFX);

    int _cnt = 0;

    void OnStart() override {
        _mirsa->PlayStandardAnim("level101_mirsa_thinking");
        _tree->OnEnter("Object", [this] { CutTree(); });
        _hillWithCrack->onPress += [this] { Check(); };
        _axe->onDragEnded += [this] {
            if (_hillWithCrack->Get<Collider>()->Contains(_axe->object->WorldAt())) Check();
        };
    }

    Task<> CutTree() {
        _tree->isActive = false;
        _axe->isActive = false;
        TurnBy(_axe, -60, 0.5f).SetLoops(2, Loop::Yoyo);
        _chopSFX.Play();
        _chopSFX.Play(0.5f);
        co_await Seconds(1);
        ReplaceWith(_tree, _treeCut);
        Say(_mirsa, "Far too short for a bridge!");
        co_await Seconds(0.5f);
        Hide(_axe);
    }

    Task<> Check() {
        if (!_hillWithCrack->isActive) co_return;
        ++_cnt;
        _crack->scale = {-0.3f - 0.2f * float(_cnt), 0.3f + 0.2f * float(_cnt)};
        _crackSFX.Play();
        ShakePlace(_hillWithCrack, 0.3f, {0.05f, 0.05f});
        if (_cnt == 1) Say(frog, "Glug? Did you hear that?");
        if (_cnt == 2) Say(frog, "My feet are getting wet!");
        if (_cnt != 4) co_return;

        _hillWithCrack->isActive = _axe->isActive = false;
        Show(_crackWater);
        _waterGushSFX.Play();
        Say(guard, "Water? WATER!");
        guard->PlayAnim("excited");
        co_await Seconds(1);
        Show(_waterGround);
        co_await Seconds(1);
        Show(_waterFilling);
        Animate(_waterFilling, 0.68f, 2.36f, 3, [this](float height) { _waterFilling->SetSize({2.325f, height}); }).SetEase(Ease::Linear);
        co_await Seconds(1.5f);
        ReplaceWith(_crackWater, _crackFull);
        co_await Seconds(1.5f);
        _mirsa->PlayStandardAnim("level226_mirsa_jump");
        co_await MoveTo(_mirsa, _pos1->WorldAt(), 1).SetEase(Ease::Linear);
        _waterDiveSFX.Play();
        Show(_waterSwimmingLayer);
        _mirsa->PlayStandardAnim("level226_mirsa_swimming");
        co_await MoveTo(_mirsa, _pos2->WorldAt(), 1.5f).SetEase(Ease::Linear);
        Hide(_waterSwimmingLayer);
        _mirsa->PlayStandardAnim("level226_mirsa_wet");
        _waterEmergeSFX.Play();
        _mirsa->object->SetWorldAt(_pos3->WorldAt());
        Show(_mirsaWater);
        guard->PlayAnim("cheering");
        ReplaceWith(guardHeld, _mirsaHeld);
        Win(1.5f);
    }
};
