// A child wants sweets three times from a man who gives everybody only one.
#include "game/play/Level.h"

class Level61 : public MainLevelBase {
    FIELD(Dragger*, _kid, pumpkin);
    FIELD(Snapper*, _kidSnapper, _maskSnapper, _ghostSnapper, _paintSnapper);
    FIELD(SceneObject*, _maskOn, _ghostOn, _paintOn, _redGhostOn);
    FIELD(SceneObject*, _manNormalFace, _manAngryFace, _manNormalArm, _manAngryArm, _manCandyArm);
    FIELD(SceneObject*, _kidHappyFace, _kidSadFace, _kidArm, _kidHead);
    FIELD(SceneObject*, realGhost, man, doorstep);
    FIELD(std::vector<SceneObject*>, _candies);
    FIELD(SoundGroup, manWhirSFX, plopSFX, smileSFX, splashSFX);

    bool _isNewFace = false, _wasGhost = false, _isWarned = false, _isSent = false;
    int _counter = 0;
    Vec2 _kidInitPos;

    void OnCreate() override {
        _kidInitPos = _kid->object->WorldAt();
        LetDressUp(true);
        for (Snapper* costume : {_maskSnapper, _ghostSnapper, _paintSnapper}) costume->GetOrAdd<Toucher>()->onPress += [=, this] {
            if (!costume->Get<Dragger>()->isActive) Decline(costume);
        };
        _maskSnapper->onSnapped += [this](TriggerEmitter*) {
            plopSFX.Play();
            ReplaceWith(_maskSnapper, _maskOn);
            DressedUp();
        };
        _ghostSnapper->onSnapped += [this](TriggerEmitter*) {
            Hide(_kidArm);
            Hide(_kidHead);
            Hide(_maskOn);
            ReplaceWith(_ghostSnapper, _ghostOn);
            _wasGhost = true;
            DressedUp();
        };
        _paintSnapper->onSnapped += [this](TriggerEmitter*) { Paint(); };
        _ghostSnapper->Get<Dragger>()->onDragEnded += [this] {   // dipped into the paint
            if (Input::IsAt(_paintSnapper, 0.8f)) Decline(_paintSnapper);
        };
        pumpkin->onDragEnded += [this] { Answer(pumpkin, "poke"); };
        _kid->onDragEnded += [this] { PutOnWhatHeWasPulledTo(); };
        _kidSnapper->onSnapped += [this](TriggerEmitter*) {
            _kid->isActive = false;
            if (_counter < 3) KidBack(std::exchange(_isNewFace, false));
        };
        for (SceneObject* either : {man, _kid->object}) either->GetOrAdd<Toucher>()->onClick += [this] {
            if (_isNewFace && _kid->isActive) Visit();
        };
        _kid->GetOrAdd<Toucher>()->onRelease += [this] {     // pulled to the door while he still comes back
            if (_isNewFace && !_kid->isActive && Input::At().x > -0.1f) _isSent = true;
        };
    }

    // Who knocks at the man needn't carry the child there.
    Task<> Visit() {
        _kid->isActive = false;
        co_await MoveTo(_kid, doorstep->WorldAt(), 0.8f).SetEase(Ease::InOutSine);
        KidBack(std::exchange(_isNewFace, false));
    }

    // One face for each visit. Only a sheet can be painted.
    void LetDressUp(bool canDress) {
        for (Snapper* costume : {_maskSnapper, _ghostSnapper, _paintSnapper})
            costume->Get<Dragger>()->isActive = canDress && (costume != _paintSnapper || _wasGhost);
    }

    void Decline(Snapper* costume) {
        Say(_kid, costume == _paintSnapper && !_wasGhost ? "First I want to wear the sheet!" : "First he has to see me like this!");
    }

    // He only walks, but the finger shows what he should put on. The paint stands on his way.
    void PutOnWhatHeWasPulledTo() {
        float x = _kid->object->WorldAt().x;
        if (x > -0.1f) return;                   // he is at the door
        for (Snapper* costume : {_maskSnapper, _ghostSnapper, _paintSnapper}) {
            Vec2 away = Input::At() - costume->object->WorldAt();
            bool isThere = std::abs(away.x) < 0.6f && std::abs(away.y) < 0.9f;
            if (!isThere || !costume->object->IsShown()) continue;
            return costume->Get<Dragger>()->isActive ? costume->onSnapped(nullptr) : Decline(costume);
        }
        if (_isNewFace && x > -0.7f) Visit();    // nearly there
    }

    void DressedUp() {
        _isNewFace = true;
        LetDressUp(false);
    }

    Task<> Paint() {
        splashSFX.Play();
        DressedUp();                             // he may go while it still drips
        ReplaceWith(_paintSnapper, _paintOn);
        co_await Seconds(0.7f);
        Hide(_paintOn);
        Hide(_maskOn);
        ReplaceWith(_ghostOn, _redGhostOn);
    }

    Task<> KidBack(bool getCandy) {
        LetDressUp(true);                        // on the way, too
        if (getCandy) {
            ReplaceWith(_manNormalArm, _manCandyArm);
            smileSFX.Play();
        }
        if (getCandy && _counter == 2) {
            Win(2.5f);
            Show(realGhost);
            MoveTo(realGhost, {0.1f, 0.2f}, 1.6f).SetEase(Ease::OutSine).OnComplete([this] { Say(realGhost, "Me too, please!"); });
        }
        if (!getCandy) {
            ReplaceWith(_kidHappyFace, _kidSadFace);
            ReplaceWith(_manNormalFace, _manAngryFace);
            ReplaceWith(_manNormalArm, _manAngryArm);
            manWhirSFX.Play();
            Say(_manAngryFace, _counter == 0 ? "No costume, no sweet!" : "I know that face!");
            if (std::exchange(_isWarned, true)) Fail(2.5f);
        }
        if (getCandy) co_await Seconds(1);
        SceneObject* kid = _kid->object;
        kid->scale.x = -kid->scale.x;
        if (getCandy) {
            Show(_candies[size_t(_counter)]);
            ReplaceWith(_manCandyArm, _manNormalArm);
        }
        co_await MoveTo(kid, _kidInitPos, 1).SetEase(Ease::OutSine);
        kid->scale.x = -kid->scale.x;
        if (getCandy) ++_counter;
        else {
            ReplaceWith(_kidSadFace, _kidHappyFace);
            ReplaceWith(_manAngryFace, _manNormalFace);
            ReplaceWith(_manAngryArm, _manNormalArm);
        }
        _kid->isActive = true;
        if (std::exchange(_isSent, false) && _isNewFace) Visit();
    }
};
