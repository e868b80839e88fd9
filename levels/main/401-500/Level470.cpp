// A karate master against a brick. It only breaks when it has a crack, and the hardest thing here is Rock's head.
#include "game/play/Level.h"

// All depends on whether _standBrickCrack is shown when Strike's swing is through. A dropped brick
// falls by tween, and Crack marks it if it meets _rockHead on the way. Lay swaps a marked brick
// for _standBrickCrack, then calls Strike after a while; the button calls it as well.
// _rockHead->isActive doubles as the record that no brick is cracked yet.
class Level470 : public MainLevelBase {
    FIELD(YottoAnimController*, _yotto);
    FIELD(RockAnimController*, _rock);
    FIELD(MirsaAnimController*, _mirsa);
    FIELD(Toucher*, _button);
    FIELD(std::vector<Dragger*>, _bricks);
    FIELD(TriggerEmitter*, _rockHead, _standBrick);
    FIELD(SceneObject*, _dizySigns, _standBrickCrack, _brokenBrick, prize);
    FIELD(SoundGroup, _bonkSFX, _mockingLaughSFX, _punchSFX, _ouchPainSFX, _stoneCrashSFX, landSFX);

    bool _hasTried = false;

    void OnStart() override {
        _yotto->PlayAnim("level237_yitto_getting_ready");
        _rock->PlayAnim("level237_rock_idle");
        _mirsa->PlayStandardAnim("level237_mirsa_cheering");
        _button->onPress += [this] { Strike(); };
        for (Dragger* brick : _bricks) {
            brick->onDragStarted += [brick] {        // caught in the air
                Tweens::Kill(brick);
                // Kill may have ended the jump from Crack, which had set this.
                brick->object->isPassing = false;
            };
            brick->onDragEnded += [this, brick] {
                Vec2 at = brick->object->WorldAt(), stand = _standBrick->object->WorldAt();
                // Above the stand only the sideways distance counts. With the stand at (2, -1), a
                // brick at (3, 2) is 1 away and near; at (2, -2.5) it is 1.5 away and not.
                bool isNear = Distance(at, {stand.x, std::max(stand.y, at.y)}) < 1.3f;   // or anywhere above
                if (isNear && brick->object->Part(0)->IsShown()) return Lay(brick->object);
                if (at.y <= 0) return;
                MoveToY(brick, -2.3f, 1).SetEase(Ease::InSine).OnComplete([this, brick] {
                    landSFX.Play();
                    // Counts only once the head is off; before that, reaching the ground is a miss
                    // wherever it is.
                    bool isMissed = std::abs(brick->object->WorldAt().x - _rock->object->WorldAt().x) > 0.7f;
                    if (_rockHead->isActive) Say(_rock, "Missed! My head is over HERE!");
                    else if (!isMissed) Say(_rock, "Enough! Or I'll have a crack, too!");
                });
            };
        }
        _rockHead->OnEnter("Object", [this](Collider& brick) {
            // Taking a brick up kills its tweens, so one held against the head does nothing; it
            // has to fall.
            if (Tweens::IsMoving(brick.object)) Crack(brick.object);
        });
        _standBrick->OnEnter("Object", [this](Collider& brick) {
            if (brick.object->Part(0)->IsShown()) Lay(brick.object);
        });
    }

    void Lay(SceneObject* cracked) {
        if (!cracked->IsShown()) return;         // it lies there already
        ReplaceWith(cracked, _standBrickCrack);
        AnswerLater(_standBrick);
        Say(_yotto, "A crack! I can see its weakness!");
        WaitAndDo(1.8f, [this] { if (!IsOver) Strike(); });      // he can't wait
    }

    Task<> Crack(SceneObject* brick) {
        _punchSFX.Play();
        _ouchPainSFX.Play();
        _rockHead->isActive = false;
        Show(_dizySigns);
        AnswerLater(_yotto);
        // Or the fall would go on pulling it down to -2.3 against the jump.
        Tweens::Kill(brick);
        Show(brick->Part(0));
        AnswerLater(brick);
        brick->isPassing = true;                 // over everything, to the bench
        Vec2 there{brick->WorldAt().x + Random::Range(0.6f, 1.1f), -1.6f};
        JumpTo(brick, there, 2, 1, 1).SetEase(Ease::InSine).OnComplete([this, brick] {
            brick->isPassing = false;
            Say(_mirsa, "Yotto! LOOK! It's got a crack!");
        });
        co_await Seconds(float(_rock->PlayAnimAndGetLength("level237_rock_getting_hit") - 50) / 1000);
        Hide(_dizySigns);
        _rock->PlayAnim("level237_rock_head_bump");
    }

    Task<> Strike() {
        // Milliseconds: 850 gives a wait of 0.8 seconds. The bench is looked at only afterwards,
        // so a brick laid during the swing still counts.
        co_await Seconds(float(_yotto->PlayAnimAndGetLength("level237_yitto_hits") - 50) / 1000);
        // The button and Lay's timer can have two strikes under way, and the other may have ended
        // the level.
        if (IsOver) co_return;
        if (_standBrickCrack->IsShown()) {
            _yotto->PlayAnim("level237_yitto_happy");
            _rock->PlayAnim("level237_rock_surprised");
            _mirsa->PlayStandardAnim("level237_mirsa_laugh");
            Hide(_standBrickCrack);
            ReplaceWith(_standBrick, _brokenBrick);
            _stoneCrashSFX.Play();
            Win(3);
            co_await Seconds(1);
            Show(prize);
            co_await MoveToY(prize, -1.75f, 0.6f).SetEase(Ease::OutBounce);
            landSFX.Play();
            _yotto->PlayAnim("level237_yitto_in_pain");
            Say(_mirsa, "And the first prize is: a BIGGER brick!");
        } else {
            _yotto->PlayAnim("level237_yitto_in_pain");
            _rock->PlayAnim("level237_rock_laughing");
            _mirsa->PlayStandardAnim("level237_mirsa_sad");
            _bonkSFX.Play();
            _mockingLaughSFX.Play();
            // While the head is active, the first miss gets false back and sets _hasTried, and the
            // second gets true and fails. After a crack, && stops before the exchange, so no miss
            // is the last.
            bool isLast = _rockHead->isActive && std::exchange(_hasTried, true);  // with a cracked one about he may try again
            if (!isLast) {
                Say(_yotto, _rockHead->isActive ? "Ouch! If only it had a crack!" : "Ouch! That was the one WITHOUT a crack!");
                co_return;
            }
            Say(_rock, "My head is the hardest thing in town.");
            Fail(1.5f);
        }
    }
};
