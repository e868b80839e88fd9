// Two cannonballs in love. They meet when both cannons point equally high, and then they are shy: one needs a little push.
#include "game/play/Level.h"

class Level352 : public MainLevelBase {
    FIELD(SceneObject*, _explosion, midPoint, _rCannonBall, _lCannonBall, grandpa, heart, cloud, bump, burst, baby);
    FIELD(std::vector<SceneObject*>, _redTargets, _blueTargets);  // where a ball lands that meets nobody; the second is at the heart
    FIELD(std::vector<SceneObject*>, _lookingOut);  // the blue one, the red one
    FIELD(Toucher*, _fireBtn);
    FIELD(std::vector<Toucher*>, shyOnes);
    FIELD(std::vector<Dragger*>, helpers);
    FIELD(std::vector<Toucher*>, _cannonTips);  // the blue one on the left, the red one on the right
    FIELD(SoundGroup, _cannonSFX);

    const float redAngles[3] = {90, 60, 30}, blueAngles[3] = {-90, -60, -30};
    int redIndex = 0, redDir = 1, blueIndex = 2, blueDir = -1;
    bool _isFired = false, _isPushed = false, _hasTalked[2] = {};

    void OnCreate() override {
        _cannonTips[0]->onPress += [this] { Step(_cannonTips[0], blueIndex, blueDir, blueAngles); };
        _cannonTips[1]->onPress += [this] { Step(_cannonTips[1], redIndex, redDir, redAngles); };
        _fireBtn->onClick += [this] {
            _isPushed = true;                    // bangs help as well
            if (!std::exchange(_isFired, true)) Fire();
        };
        for (Toucher* ball : shyOnes) ball->onPress += [this] { _isPushed = true; };
        for (Dragger* helper : helpers) helper->onDragEnded += [=, this] {
            _isPushed |= Distance(helper->object->WorldAt(), midPoint->WorldAt()) < 1.4f;
        };
    }

    // A barrel that is dragged follows the finger. One that slips a bit has only tapped it.
    void OnFrame() override {
        if (_isFired) return;
        if (_cannonTips[0]->IsPressing) Follow(_cannonTips[0], blueIndex, blueDir, blueAngles);
        if (_cannonTips[1]->IsPressing) Follow(_cannonTips[1], redIndex, redDir, redAngles);
    }

    void Follow(Toucher* tip, int& index, int& direction, const float* angles) {
        const Touch& finger = Input::Touches().front();
        if (Distance(finger.at, finger.startedAt) < 0.7f) return;
        float wanted = AngleOf(finger.at - tip->object->WorldAt()) - 90;
        int nearest = 0;
        for (int i = 1; i < 3; ++i)
            if (std::abs(DeltaAngle(wanted, angles[i])) < std::abs(DeltaAngle(wanted, angles[nearest]))) nearest = i;
        if (nearest == index) return;
        index = nearest;
        if (index != 1) direction = index == 0 ? 1 : -1;
        Aim(tip, angles[index]);
    }

    void Step(Toucher* tip, int& index, int& direction, const float* angles) {
        if (_isFired) {
            _isPushed = true;                    // a knock from below helps, too
            return;
        }
        index += direction;
        if (index != 1) direction = -direction;
        Aim(tip, angles[index]);
    }

    void Aim(Toucher* tip, float angle) {
        TurnTo(tip, angle, 0.1f);
        size_t who = tip == _cannonTips[0] ? 0 : 1;
        if (!std::exchange(_hasTalked[who], true)) Say(_lookingOut[who], "I'm here! Where are you?");
    }

    Task<> Fire() {
        _isPushed = false;
        HideAll(_lookingOut);
        Show(_rCannonBall);
        Show(_lCannonBall);
        _cannonSFX.Play();
        if (redIndex == blueIndex) {
            co_await Meet();
            co_return;
        }
        MoveTo(_lCannonBall, _redTargets[size_t(blueIndex)]->WorldAt(), 1);
        co_await MoveTo(_rCannonBall, _blueTargets[size_t(redIndex)]->WorldAt(), 1);
        if (blueIndex == 1) Say(_lCannonBall, "I'm here! Where are you?");
        else if (redIndex == 1) Say(_rCannonBall, "I'm here! Where are you?");
        else Say(grandpa, "Half way, children! HALF WAY!");
        Fail(0);
    }

    // So near, and neither dares. Whoever is pushed flies on; in the end Grandpa has had enough.
    Task<> BeShy() {
        MoveTo(_lCannonBall, midPoint->WorldAt() + Vec2{-0.75f, 0.4f}, 0.5f);
        co_await MoveTo(_rCannonBall, midPoint->WorldAt() + Vec2{0.75f, 0.4f}, 0.5f);
        double since = Time::now;
        for (SceneObject* ball : {_lCannonBall, _rCannonBall}) MoveBy(ball, {0, 0.1f}, 0.4f).SetLoops(FOREVER, Loop::Yoyo);
        Say(_lCannonBall, "You first!");
        co_await Until([=, this] { return _isPushed || Time::now > since + 1.4f; });
        if (!_isPushed) Say(_rCannonBall, "You first!");
        co_await Until([=, this] { return _isPushed || Time::now > since + 4; });
        if (!_isPushed) Say(grandpa, "Half way, children! HALF WAY!");
        for (SceneObject* ball : {_lCannonBall, _rCannonBall}) Tweens::Kill(ball);
    }

    // At the heart, on a cloud or nose to nose.
    Task<> Meet() {
        midPoint->at.y = redIndex == 0 ? -1.6f : redIndex == 1 ? -0.62f : 1;
        if (redIndex > 0) co_await BeShy();
        MoveTo(_lCannonBall, midPoint->WorldAt(), 0.5f).SetEase(Ease::InQuad);
        co_await MoveTo(_rCannonBall, midPoint->WorldAt(), 0.5f).SetEase(Ease::InQuad);
        Hide(_rCannonBall);
        Hide(_lCannonBall);
        Hide(heart);
        _explosion->SetWorldAt(midPoint->WorldAt());
        Show(_explosion);
        if (redIndex == 0) ReplaceWith(burst, bump);
        if (redIndex == 0) Say(_explosion, "Ouch! … Hello!");
        if (redIndex == 2) Show(cloud);
        if (redIndex == 2) Say(grandpa, "In my day we kissed on the ground!");
        Win(3);
        co_await Seconds(1.2f);
        baby->SetWorldAt(midPoint->WorldAt());
        Show(baby);
        co_await JumpBy(baby, {0, -0.85f}, 0.7f, 1, 0.5f);
        Say(baby, "Boom?");
    }
};
