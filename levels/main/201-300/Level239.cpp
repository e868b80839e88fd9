// Six spots to wipe away before Granny comes. And then there's the tissue itself.
#include "game/play/Level.h"

class Level239 : public MainLevelBase {
    FIELD(TriggerEmitter*, _tissue, intoFire);
    FIELD(Dragger*, _tissueDragger, vase);
    FIELD(SceneObject*, _tissueDirty, granny);
    FIELD(Collider*, underVase);
    FIELD(CharacterAnimController*, andy);
    FIELD(SoundGroup, _popSFX, _fireSFX);

    int _cnt = 0;
    bool _isLastSpot = false;                    // in the hand

    void OnStart() override {
        underVase->SetEnabled(false);
        vase->onDragStarted += [this] { underVase->SetEnabled(true); };
        vase->onDragEnded += [this] {
            Vec2 at = vase->object->WorldAt();
            if (at.x < 0.7f || at.y > -0.7f) return;  // there's room on the mantelpiece
            if (at.y > -1.3f) return vase->object->SetWorldAt({at.x, -0.3f});  // held in front of it
            underVase->SetEnabled(false);
            vase->ResetPosition();
            Say(vase, "I'm a plant, not firewood!");
        };
        _tissueDragger->onDragStarted += [this] { _isLastSpot = _cnt == 6; };
        _tissueDragger->onDragEnded += [this] {  // hidden somewhere it is still there
            Vec2 at = _tissue->object->WorldAt();
            if (_isLastSpot && (at.x < 0.5f || at.y > -0.5f)) Answer(_tissue, "poke");
        };
        _tissue->OnEnter("CustomTag1", [this](Collider& spot) {
            Show(_tissueDirty);
            AnswerLater(_tissue);
            Hide(spot.object);
            if (++_cnt == 6) Say(andy, "All clean! … Except for one thing.");
            _popSFX.Play();
        });
        intoFire->OnEnter("CustomTag2", [this] {
            if (_cnt == 6) return;
            Say(andy, "Not yet! I can still see a spot!");
            _tissueDragger->CancelDrag();
            _tissueDragger->ResetPosition();
        });
        intoFire->OnStay("CustomTag2", [this](Collider& oven) {
            if (_cnt != 6 || IsOver) return;
            _tissueDragger->isActive = false;
            _tissueDragger->CancelDrag();
            _fireSFX.Play();
            MoveTo(_tissue, oven.object->WorldAt(), 1);
            ScaleTo(_tissue, 0, 1);
            Show(granny);
            MoveBy(granny, {1.6f, 0}, 1).SetEase(Ease::OutSine);
            WaitAndDo(1, [this] {
                andy->PlayAnim("relieved");
                Say(granny, "How clean! My word!");
            });
            WaitAndDo(2.9f, [this] {
                andy->PlayAnim("tricky");
                Say(andy, "There's one left …");     // on her cardigan
            });
            Win(4.6f);
        });
    }
};
