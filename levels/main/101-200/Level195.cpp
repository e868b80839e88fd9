// A mirror between a lady and her reflection. When it moves, the reflection moves twice as far.
#include "game/play/Level.h"

class Level195 : public MainLevelBase {
    FIELD(Dragger*, _line);
    FIELD(SceneObject*, _faceR, _linePos, _kiss);
    FIELD(CharacterAnimController*, lady, twin);
    FIELD(TriggerEmitter*, _faceL);
    FIELD(std::vector<Swiper*>, pulled);
    FIELD(SoundGroup, _popSFX);

    Vec2 faceRStartPos;

    void OnStart() override {
        faceRStartPos = _faceR->WorldAt();
        _faceL->OnEnter("CustomTag1", [this] { Meet(); });
        for (Swiper* one : pulled) {             // to the other, who comes by mirror
            one->swipeOptions[0].onSwiped += [this] { Meet(0.35f); };
            one->onSwiped += [this, one] { if (!IsOver) Answer(one->object, "poke"); };
        }
        _line->onDragEnded += [this] {
            float x = _line->object->WorldAt().x;
            if (x < -0.4f) Meet();
            else if (x < -0.1f) Say(lady, "Closer, beauty! Closer!");
            else if (x > 0.3f) Say(lady, "Come back, beauty!");
        };
    }

    void Meet(float seconds = 0.1f) {
        if (IsOver) return;
        _line->CancelDrag();
        _line->isActive = false;
        MoveTo(_line, _linePos->WorldAt(), seconds);
        Kiss();
    }

    // Both lean forward. One of them likes it.
    Task<> Kiss() {
        Win(4);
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

    void OnAfterFrame() override { _faceR->SetWorldAt(faceRStartPos + _line->object->WorldAt() * 2); }
};
