// Somebody falls, and a friend lends him a hand: it is a very long one.
#include "game/play/Level.h"

class Level102 : public MainLevelBase {
    FIELD(TriggerEmitter*, _fallingArm);
    FIELD(SceneObject*, _happyStandingMan, _happyFallingMan, _sadFallingMan, _sadStandingMan);
    FIELD(Picture*, _hand);
    FIELD(Dragger*, _handDragger);
    FIELD(SceneObject*, _bottomLines, _upperLines);
    FIELD(TweenAnimation*, _fallingManAnimation);
    FIELD(SoundGroup, screamSFX, appearSFX);

    void OnCreate() override {
        screamSFX.Play();
        _handDragger->onDragStarted += [this] { appearSFX.Play(); };
        _fallingArm->OnEnter("CustomTag1", [this] {
            ReplaceWith(_sadFallingMan, _happyFallingMan);
            ReplaceWith(_sadStandingMan, _happyStandingMan);
            _handDragger->isActive = false;
            _handDragger->CancelDrag();
            _handDragger->object->SetWorldAt(_fallingArm->object->WorldAt());
            Hide(_bottomLines);
            Hide(_upperLines);
            _fallingManAnimation->tween.Kill();
            Win(0);
        });
    }

    // The arm reaches from the shoulder to the hand.
    void OnAfterFrame() override {
        Vec2 way = _hand->object->WorldAt() - _handDragger->object->WorldAt();
        _hand->object->SetWorldTurn(AngleOf(way));
        _hand->size.x = Length(way) / _hand->object->WorldScale().x;
    }
};
