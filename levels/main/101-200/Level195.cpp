// A mirror between a lady and her reflection. When it moves, the reflection moves twice as far.
// Then it turns away: a lady wants to be asked twice, or to be given a rose.
#include "game/play/Level.h"

class Level195 : public MainLevelBase {
    FIELD(Dragger*, _line);
    FIELD(SceneObject*, _faceR, _linePos, _kiss, image);
    FIELD(Dragger*, rose, lipstick);
    FIELD(std::vector<SceneObject*>, held);    // her rose, and the reflection's
    FIELD(CharacterAnimController*, lady, twin);
    FIELD(TriggerEmitter*, _faceL);
    FIELD(std::vector<Swiper*>, pulled);
    FIELD(SoundGroup, _popSFX);

    Vec2 faceRStartPos;
    bool _isMoving = false, _isShy = false, _isWooed = false, _isTilted = true;

    void OnStart() override {
        faceRStartPos = _faceR->WorldAt();
        _faceL->OnEnter("CustomTag1", [this] { Meet(); });
        for (Swiper* one : pulled) {             // to the other, who comes by mirror
            one->swipeOptions[0].onSwiped += [this] { Meet(0.35f); };
            one->onSwiped += [this, one] { if (!_isMoving) Answer(one->object, "poke"); };
        }
        _line->onDragEnded += [this] {
            float x = _line->object->WorldAt().x;
            if (x < -0.4f) Meet();
            else if (x < -0.1f) Say(lady, "Closer, beauty! Closer!");
            else if (x > 0.3f) Say(lady, "Come back, beauty!");
        };
        rose->onDragEnded += [this] {
            Vec2 at = rose->object->WorldAt();
            bool isTapped = rose->WayFromHome() < 0.05f;
            if (at.y < -2.4f && !(isTapped && _isShy)) return;  // not for anybody
            Hide(rose);
            for (SceneObject* one : held) Show(one);
            Answer(at.x < _line->object->WorldAt().x ? lady : twin, "rose");
            Woo();
        };
        lipstick->onDragEnded += [this] { if (_isShy && lipstick->object->WorldAt().y > -2.4f) Woo(); };
    }

    Task<> Meet(float seconds = 0.1f) {
        if (IsOver || std::exchange(_isMoving, true)) co_return;
        _line->CancelDrag();
        _line->isActive = false;
        co_await MoveTo(_line, _linePos->WorldAt(), seconds);
        if (std::exchange(_isWooed, true)) {
            Kiss();
            co_return;
        }
        _isShy = true;
        image->scale.x = 1;
        Say(twin, "!hcuot t'noD");
        co_await Seconds(0.5f);
        _line->isActive = true;
        _isMoving = false;
        WaitAndDo(7, [this] { Meet(0.35f); });   // who can resist her for long?
    }

    void Woo() {
        _isWooed = true;
        if (!_isShy) return;
        image->scale.x = -1;
        WaitAndDo(1, [this] { Meet(0.35f); });
    }

    // Both lean forward. One of them likes it.
    Task<> Kiss() {
        Win(4);
        image->scale.x = -1;
        TurnTo(lady, -8, 0.25f);
        co_await TurnTo(twin, -8, 0.25f);
        _popSFX.Play();
        co_await Seconds(0.7f);
        Show(_kiss);
        TurnTo(lady, 0, 0.3f);
        TurnTo(twin, 0, 0.3f);
        lady->PlayAnim("loving");
        twin->PlayAnim("disgusted");
        co_await MoveToX(_line, 0, 0.5f).SetEase(Ease::OutQuad);
        Say(twin, "!kcuY");
        co_await Seconds(1.1f);
        Say(_line, "Yuck! And who cleans me?");
    }

    void OnAfterFrame() override {
        _faceR->SetWorldAt(faceRStartPos + _line->object->WorldAt() * 2);
        bool isTilted = Input::Acceleration().x < -0.35f;     // it's on wheels
        if (isTilted && !std::exchange(_isTilted, isTilted)) Meet(0.5f);
        _isTilted = isTilted;
    }
};
