// A monster lives under the bed, as long as there is room.
#include "game/play/Level.h"

class LevelD35 : public MainLevelBase {
    FIELD(TriggerEmitter*, _bed);
    FIELD(SceneObject*, _scaredFace, _smoke, _leftSupport, _rightSupport, _hitSign, _crack1, _crack2);
    FIELD(SceneObject*, _bedTransform, happyFace, newHome);
    FIELD(Toucher*, _leftFoot, _rightFoot);
    FIELD(Swiper*, bedSwiper, wardrobe, _eyes);
    FIELD(Toucher*, sleeper);
    FIELD(Dragger*, _boxDragger);
    FIELD(Picture*, _boxSprite);
    FIELD(SoundGroup, crackSFX, creakSFX, thudSFX, yaySFX);

    bool _removed = false, _leftCracked = false, _rightCracked = false;

    void OnStart() override {
        _bed->OnExit("Object", [this] {
            if (_removed) return;
            _removed = true;
            AnswerLater(_boxDragger);
            CheckWin();
        });
        _bed->OnEnter("Object", [this] { _removed = false; });  // pushed back under it
        _rightFoot->onRelease += [this] { _crack2->IsShown() ? Push() : Crack(_crack2, _leftCracked); };
        _leftFoot->onRelease += [this] { _crack1->IsShown() ? Push() : Crack(_crack1, _rightCracked); };  // the cracked one can't do more
        bedSwiper->swipeOptions[0].onSwiped += [this] { Push(); };
        for (Swiper* pulled : {wardrobe, _eyes})  // too heavy, and too cosy
            pulled->onSwiped += [this, pulled] { if (!IsOver) Answer(pulled, "poke"); };
        sleeper->onRelease += [this] {           // one doesn't jump in bed. It can break!
            JumpBy(sleeper, {}, 0.4f, 1, 0.5f);
            Answer(sleeper, "poke");
            Push();
        };
        GetOrAdd<ShakeDetector>()->onShake += [this] { if (_removed) Push(); };
        _boxDragger->onDragStarted += [this] { _boxSprite->order = 50; };
        _boxDragger->onDragEnded += [this] {     // onto the bed, or onto the floor beside it
            Vec2 at = _boxDragger->object->WorldAt();
            float floor = at.x < 0.9f ? -0.9f : -2.6f;
            if (at.y < -2.2f && at.x < 1.2f) {
                if (at.x > 0 || at.y < -2.7f) MoveToY(_boxDragger, std::min(at.y, -3.2f), 0.25f);  // half out is out
                else if (_boxDragger->WayFromHome() > 0.1f) Answer(_eyes, "poke");
                return;
            }
            if (at.y > floor) MoveToY(_boxDragger, floor, 0.35f).SetEase(Ease::OutBounce);
            if (at.x < 0.9f) WaitAndDo(0.35f, [this] { Push(); });  // it's heavy
        };
    }

    // Down with it, one foot after the other. The box holds it up as long as it stands there.
    void Push() {
        if (IsOver || !_leftFoot->isActive) return;
        creakSFX.Play();
        PunchScale(_bedTransform, {0, -0.08f}, 0.4f);
        if (!_removed) Answer(_boxDragger, "_bedTransform");
        else if (!_crack1->IsShown()) Crack(_crack1, _rightCracked);
        else if (!_crack2->IsShown()) Crack(_crack2, _leftCracked);
    }

    void Crack(SceneObject* crack, bool& isCracked) {
        Show(crack);
        AnswerLater(crack->Parent());
        crackSFX.Play();
        isCracked = true;
        if (_leftCracked != _rightCracked) TurnTo(_bedTransform, _leftCracked ? -3 : 3, 0.4f).SetEase(Ease::OutBounce);
        else TurnTo(_bedTransform, 0, 0.3f);
        if (_leftCracked && _rightCracked && !_removed) Answer(_boxDragger, "_bed");
        CheckWin();
    }

    Task<> CheckWin() {
        if (!_removed || !_leftCracked || !_rightCracked || IsOver) co_return;
        _leftFoot->isActive = _rightFoot->isActive = false;
        Hide(_leftSupport);
        Hide(_rightSupport);
        Hide(_eyes);
        if (_boxDragger->object->WorldAt().y > -1.5f) MoveBy(_boxDragger, {0, -0.5f}, 0.5f);  // it lies on the bed
        co_await MoveLocalToY(_bedTransform, -0.5f, 0.5f);
        thudSFX.Play();
        Show(_hitSign);
        Show(_smoke);
        co_await Seconds(1);
        Hide(_hitSign);
        ReplaceWith(_scaredFace, happyFace);
        Show(newHome);
        yaySFX.Play();
        Win(4.2f);
        co_await Seconds(0.7f);
        Answer(sleeper, "newHome");
        co_await Seconds(1.8f);
        Answer(newHome, "sleeper");
    }
};
