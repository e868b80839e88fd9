// Two cannonballs in love, and two cannons that can bring them together half way.
#include "game/play/Level.h"

class Level352 : public MainLevelBase {
    FIELD(SceneObject*, _explosion, midPoint, _rCannonBall, _lCannonBall, grandpa);
    FIELD(std::vector<SceneObject*>, _redTargets, _blueTargets);  // where a ball lands that meets nobody; the second is at the heart
    FIELD(Toucher*, _fireBtn);
    FIELD(std::vector<SceneObject*>, _lookingOut);
    FIELD(std::vector<Toucher*>, _cannonTips);  // the blue one on the left, the red one on the right
    FIELD(SoundGroup, _cannonSFX);

    const float redAngles[3] = {90, 60, 30}, blueAngles[3] = {-90, -60, -30};
    int redIndex = 0, redDir = 1, blueIndex = 2, blueDir = -1;

    void OnCreate() override {
        _cannonTips[0]->onPress += [this] { Step(_cannonTips[0], blueIndex, blueDir, blueAngles); };
        _cannonTips[1]->onPress += [this] { Step(_cannonTips[1], redIndex, redDir, redAngles); };
        _fireBtn->onClick += [this] { Fire(); };
    }

    void Step(Toucher* tip, int& index, int& direction, const float* angles) {
        if (!_fireBtn->isActive) return;
        index += direction;
        if (index != 1) direction = -direction;
        TurnTo(tip, angles[index], 0.1f);
    }

    Task<> Fire() {
        _fireBtn->isActive = false;
        HideAll(_lookingOut);
        Show(_rCannonBall);
        Show(_lCannonBall);
        _cannonSFX.Play();
        if (redIndex == 1 && blueIndex == 1) {
            MoveTo(_lCannonBall, midPoint->WorldAt(), 0.5f);
            co_await MoveTo(_rCannonBall, midPoint->WorldAt(), 0.5f);
            Hide(_rCannonBall);
            Hide(_lCannonBall);
            Show(_explosion);
            Win(0);
            co_return;
        }
        MoveTo(_lCannonBall, _redTargets[size_t(blueIndex)]->WorldAt(), 1);
        co_await MoveTo(_rCannonBall, _blueTargets[size_t(redIndex)]->WorldAt(), 1);
        if (blueIndex == 1) Say(_lCannonBall, "I'm here! Where are you?");
        else if (redIndex == 1) Say(_rCannonBall, "I'm here! Where are you?");
        else Say(grandpa, "Half way, children! HALF WAY!");
        Fail(0);
    }
};
