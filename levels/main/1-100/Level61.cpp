// A child wants sweets three times from a man who gives everybody only one.
#include "game/play/Level.h"

class Level61 : public MainLevelBase {
    FIELD(Dragger*, _kid);
    FIELD(Snapper*, _kidSnapper, _maskSnapper, _ghostSnapper, _paintSnapper);
    FIELD(SceneObject*, _maskOn, _ghostOn, _paintOn, _redGhostOn);
    FIELD(SceneObject*, _manNormalFace, _manAngryFace, _manNormalArm, _manAngryArm, _manCandyArm);
    FIELD(SceneObject*, _kidHappyFace, _kidSadFace, _kidArm, _kidHead);
    FIELD(std::vector<SceneObject*>, _candies);
    FIELD(SoundGroup, manWhirSFX, plopSFX, smileSFX, splashSFX);

    bool _isMaskReady = false, _isGhostReady = false, _isPaintReady = false;
    int _counter = 0;
    Vec2 _kidInitPos;

    void OnCreate() override {
        _kidInitPos = _kid->object->WorldAt();
        Dragger *ghost = _ghostSnapper->Get<Dragger>(), *paint = _paintSnapper->Get<Dragger>();
        ghost->isActive = paint->isActive = false;
        _maskSnapper->onSnapped += [this](TriggerEmitter*) {
            plopSFX.Play();
            ReplaceWith(_maskSnapper, _maskOn);
            _isMaskReady = true;
        };
        _ghostSnapper->onSnapped += [this](TriggerEmitter*) {
            Hide(_kidArm);
            Hide(_kidHead);
            Hide(_maskOn);
            ReplaceWith(_ghostSnapper, _ghostOn);
            _isGhostReady = true;
        };
        _paintSnapper->onSnapped += [this](TriggerEmitter*) { Paint(); };
        _kidSnapper->onSnapped += [this, ghost, paint](TriggerEmitter*) {
            _kid->isActive = false;
            if (_counter == 0) KidBack(_isMaskReady ? ghost : nullptr, _isMaskReady, !_isMaskReady, false);
            else if (_counter == 1) KidBack(_isGhostReady ? paint : nullptr, _isGhostReady, !_isGhostReady, false);
            else if (_counter == 2) KidBack(nullptr, _isPaintReady, !_isPaintReady, _isPaintReady);
        };
    }

    Task<> Paint() {
        splashSFX.Play();
        _kid->isActive = false;
        ReplaceWith(_paintSnapper, _paintOn);
        co_await Seconds(2);
        Hide(_paintOn);
        ReplaceWith(_ghostOn, _redGhostOn);
        _isPaintReady = _kid->isActive = true;
    }

    Task<> KidBack(Dragger* dragger, bool getCandy, bool fail, bool win) {
        if (getCandy) {
            ReplaceWith(_manNormalArm, _manCandyArm);
            smileSFX.Play();
        }
        if (win) Win(2.5f);
        if (fail) {
            ReplaceWith(_kidHappyFace, _kidSadFace);
            ReplaceWith(_manNormalFace, _manAngryFace);
            ReplaceWith(_manNormalArm, _manAngryArm);
            manWhirSFX.Play();
            Say(_manAngryFace, "I know that face!");
            Fail(2.5f);
        }
        if (getCandy) co_await Seconds(1);
        SceneObject* kid = _kid->object;
        kid->scale.x = -kid->scale.x;
        if (getCandy) {
            Show(_candies[size_t(_counter)]);
            ReplaceWith(_manCandyArm, _manNormalArm);
        }
        co_await MoveTo(kid, _kidInitPos, 2).SetEase(Ease::OutSine);
        kid->scale.x = -kid->scale.x;
        ++_counter;
        if (dragger) {
            dragger->isActive = true;
            Say(dragger->object, "My turn!");
        }
        _kid->isActive = true;
    }
};
