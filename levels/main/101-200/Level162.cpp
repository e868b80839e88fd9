// A water fight. Somebody else shoots; the player only aims.
#include "game/play/Level.h"

// Runs a duel in which the gun fires by itself and the player sets its direction. ActivateEnemy
// brings one opponent out and starts ShootEnemy, which waits and then sends water wherever the arm
// points at that moment. A hit leads to the next opponent or, after the last, to PayBack; water at
// the wall leads to ShootSmith and Fail. One index, 0 for the top and 2 for the bottom, is shared
// by arms, fire points, targets and opponents, so these lists must keep the same order.
class Level162 : public MainLevelBase {
    FIELD(Swiper*, _agentSmith);
    FIELD(std::vector<TriggerEmitter*>, _shootingMen);
    FIELD(TriggerEmitter*, _boundryWall);
    FIELD(std::vector<SceneObject*>, gunArms, firePoints, _deadMen, _hidingMen, smithBullets, targets);
    FIELD(SceneObject*, _agentSmithRightArm, smithSplash);
    FIELD(SoundGroup, _gunSFX, _shotSFX);

    size_t currentShootingEnemy = 1, currentArm = 1, step = 0;
    bool isDead = false;

    void OnCreate() override {
        _agentSmith->swipeOptions[0].onSwiped += [this] { RotateArm(false); };
        _agentSmith->swipeOptions[1].onSwiped += [this] { RotateArm(true); };
        for (size_t enemy = 0; enemy < 3; ++enemy)
            _shootingMen[enemy]->OnEnter("CustomTag1", [this, enemy](Collider& water) {
                Hide(water.object);
                KillEnemy(enemy);
                // They come out in the order 1, 2, 0: Begin starts with 1, (1 + 1) % 3 gives 2, (2
                // + 1) % 3 gives 0, and a hit on 0 ends the round.
                if (enemy == 0) PayBack();
                else ActivateEnemy((enemy + 1) % 3);
            });
        _boundryWall->OnEnter("CustomTag1", [this](Collider& water) {
            Hide(water.object);
            ShootSmith();
        });
        Begin();
    }

    Task<> Begin() {
        co_await Seconds(1.5f);
        ActivateEnemy(1);
    }

    // The index is unsigned, so at 0 nothing is subtracted and it can't wrap round; downwards it
    // stops at 2.
    void RotateArm(bool downward) { Aim(downward ? std::min<size_t>(currentArm + 1, 2) : currentArm - (currentArm > 0)); }

    // The finger says whom: it points there from the gun, and needn't go all the way.
    void OnFrame() override {
        if (IsOver || isDead || Time::delta == 0 || Input::Touches().empty()) return;
        const Touch& touch = Input::Touches()[0];
        if (touch.isOverInterface) return;
        Vec2 to = touch.startedAt.x > touch.at.x + 1 ? touch.startedAt : touch.at;  // who is pulled to the gun is meant, too
        if (to.x < -0.5f) {
            float up = touch.at.y - touch.startedAt.y;
            if (std::abs(up) > 1.1f) Aim(up > 0 ? 0 : 2);    // a long stroke over the gun turns it all the way
            return;
        }
        Vec2 gun = gunArms[1]->WorldAt();
        // The line from the gun through the finger is drawn on to the opponents' column. With the
        // gun at (-2, 0), the column at x = 2 and the finger at (0, 0.5), the factor is 4 / 2 = 2
        // and the aim is at height 1. The lower limit of 1 keeps the finger's own height when it
        // is beyond the column.
        float aim = gun.y + (to.y - gun.y) * std::max((_shootingMen[1]->object->WorldAt().x - gun.x) / (to.x - gun.x), 1.0f);
        auto distance = [&](auto* enemy) { return std::abs(enemy->object->WorldAt().y - aim); };
        Aim(size_t(std::ranges::min_element(_shootingMen, {}, distance) - _shootingMen.begin()));
    }

    void Aim(size_t next) {
        // OnFrame comes here again and again during one touch, and an arm must not be replaced
        // with itself.
        if (next == currentArm) return;
        ReplaceWith(gunArms[currentArm], gunArms[next]);
        currentArm = next;
    }

    void ActivateEnemy(size_t enemy) {
        currentShootingEnemy = enemy;
        ReplaceWith(_hidingMen[enemy], _shootingMen[enemy]);
        ShootEnemy();
    }

    void KillEnemy(size_t enemy) {
        ReplaceWith(_shootingMen[enemy], _deadMen[enemy]);
        _shotSFX.Play();
    }

    Task<> ShootEnemy() {
        co_await Seconds(2);
        if (currentArm != currentShootingEnemy) {  // he asks before he wastes water
            Say(_agentSmith, "Where to? Point at somebody!");
            // Three more seconds at most, fewer if the arm comes round. Then he shoots anyway,
            // even the wrong way.
            for (float left = 3; left > 0 && currentArm != currentShootingEnemy; left -= Time::delta) co_await NextFrame();
        }
        if (isDead || IsOver) co_return;
        SceneObject* water = smithBullets[step++];
        water->SetWorldAt(firePoints[currentArm]->WorldAt());
        Show(water);
        MoveTo(water, targets[currentArm]->WorldAt(), 1).SetEase(Ease::Linear);
        _gunSFX.Play();
    }

    Task<> PayBack() {
        Win(3.4f);
        co_await Seconds(0.7f);
        Say(_deadMen[1], "And now all together!");
        co_await Seconds(1);
        _gunSFX.Play();
        for (size_t i = 0; i < 3; ++i) {
            smithBullets[i]->SetWorldAt(_deadMen[i]->WorldAt());
            Show(smithBullets[i]);
            MoveTo(smithBullets[i], _agentSmith->object->WorldAt() + Vec2{0.1f, 1.1f}, 0.6f);
        }
        co_await Seconds(0.6f);
        for (SceneObject* water : smithBullets) Hide(water);
        Soak();
        Show(smithSplash);
        Say(_agentSmith, "My suit!");
        for (SceneObject* kid : _deadMen) kid->GetInParts<CharacterAnimController>()[0]->PlayAnim("laughing");
    }

    void Soak() {
        Hide(gunArms[currentArm]);
        Show(_agentSmithRightArm);
        _agentSmith->Get<CharacterAnimController>()->PlayAnim("wet");
        _shotSFX.Play();
    }

    Task<> ShootSmith() {
        // The exchange lets the first miss through and turns later ones away. isDead also stops
        // the aiming in OnFrame and a shot that ShootEnemy is still waiting to fire.
        if (IsOver || std::exchange(isDead, true)) co_return;
        SceneObject* water = _shootingMen[currentShootingEnemy]->object->Part(1);
        _gunSFX.Play();
        co_await MoveTo(water, _agentSmith->object->WorldAt() + Vec2{0.3f, 1.1f}, 1);
        Soak();
        TurnTo(_agentSmith->object->Parent(), 90, 0.5f);
        MoveBy(_agentSmith->object->Parent(), {1.5f, 0}, 0.5f);  // his feet slip away
        Answer(_agentSmith, "splash");
        Hide(water);
        Fail(0);
    }
};
