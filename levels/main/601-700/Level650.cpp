// A monster that tidies up marbles. It only likes those that match its hair.
#include "game/play/Level.h"

class Level650 : public MainLevelBase {
public:
    CLASS_ENUM(BallColor, Yellow, Blue, Red)
    CLASS_ENUM(MonsterPosition, Middle, Left, Right)
    struct Tube {
        FIELD(std::vector<SceneObject*>, blueBalls, redBalls, yellowBalls);
        FIELD(SceneObject*, monsterWaitPoint, monsterEatPoint) = nullptr;

        std::vector<SceneObject*>& GetBallsByColor(BallColor color) {
            return color == BallColor::Yellow ? yellowBalls : color == BallColor::Blue ? blueBalls : redBalls;
        }
        bool HasOneTypeOfBall() const {
            size_t blue = blueBalls.size(), red = redBalls.size(), yellow = yellowBalls.size();
            return blue + red + yellow == 7 && (blue == 7 || red == 7 || yellow == 7);
        }
    };
    FIELD(MonsterPosition, monsterCurrentPosition) = MonsterPosition::Middle;
    FIELD(BallColor, monsterCurrentBallColor) = BallColor::Yellow;

private:
    FIELD(Tube, leftTube, middleTube, rightTube);
    FIELD(SceneObject*, monsterTransform, monsterMouthTransform, monsterMouthOpen, monsterMouthVacoom, monsterArmPivot, monsterRedHair, monsterBlueHair,
          monsterYellowHair, antique);
    FIELD(float, monsterMouthRandomRadius) = 0.18f;
    FIELD(Swiper*, monsterSwiper, hairSwiper);
    FIELD(Toucher*, monsterHairToucher, monsterArmToucher);
    FIELD(SoundGroup, moveSFX, suckSFX, dropSFX, hairSFX, cheerSFX);

    std::vector<SceneObject*> monsterHoldingBalls;
    bool monsterIsAnimating = false, isDisappointed = false, hasJumped = false, isJumping = false, isTappedAgain = false;
    Tube* eatenFrom = nullptr;
    Tween _walk;

    void OnStart() override {
        for (Swiper* swiper : {monsterSwiper, hairSwiper}) {
            auto& options = swiper->swipeOptions;
            options[0].onSwiped += [this] { GoTo(monsterCurrentPosition == MonsterPosition::Left ? MonsterPosition::Middle : MonsterPosition::Right); };
            options[1].onSwiped += [this] { GoTo(monsterCurrentPosition == MonsterPosition::Right ? MonsterPosition::Middle : MonsterPosition::Left); };
            options[2].onSwiped += [this] {
                if (!monsterIsAnimating) GoDown();
            };
        }
        monsterHairToucher->onRelease += [this] {                    // the finger may slip
            if (isJumping) isTappedAgain = true;
            if ((monsterIsAnimating && !isDisappointed) || _walk.IsActive()) return;  // it was pulled along by the hair
            if (monsterHoldingBalls.empty()) TapHair();
            else Say(monsterTransform, "Not with my belly full!");
        };
        monsterArmToucher->onRelease += [this] {  // tapped, or pulled like a lever
            if (_walk.IsActive() && !monsterIsAnimating && monsterHoldingBalls.empty()) TakeBallsToMonster(TubeBelow());  // the arm came past the swipe
            else if (monsterArmToucher->isActive) Drop();
        };
    }

    // "Tap my hair!", it says down there, and who does so at once is right.
    Task<> TapHair() {
        ChangeHairToNext();
        co_await Until([this] { return !monsterIsAnimating; });
        JumpHome();
    }

    Tube& TubeBelow() {
        return monsterCurrentPosition == MonsterPosition::Middle ? middleTube : monsterCurrentPosition == MonsterPosition::Left ? leftTube : rightTube;
    }

    Task<> GoTo(MonsterPosition position) {
        bool isAtOnce = !monsterIsAnimating;
        co_await Until([this] { return !monsterIsAnimating; });
        if (position == monsterCurrentPosition) co_return;
        monsterCurrentPosition = position;
        moveSFX.Play();
        _walk = MoveTo(monsterTransform, TubeBelow().monsterWaitPoint->WorldAt(), 0.5f);
        if (isAtOnce) FollowFinger(position);
    }

    // Pulled right across, however slowly, it doesn't stop half way.
    Task<> FollowFinger(MonsterPosition position) {
        float finger = Input::At().x;
        auto isFar = [&] { return std::abs(finger - monsterTransform->WorldAt().x) > 1.2f; };
        for (; Input::IsDown() && (_walk.IsActive() || !isFar()); co_await NextFrame()) finger = Input::At().x;
        if (_walk.IsActive()) co_await _walk;
        if (position == MonsterPosition::Middle && position == monsterCurrentPosition && isFar())
            GoTo(finger < 0 ? MonsterPosition::Left : MonsterPosition::Right);
    }

    // Pulled down into another glass, it takes that one.
    Task<> GoDown() {
        constexpr float RIM = -0.6f;
        monsterIsAnimating = true;
        Vec2 finger = Input::At();
        for (float rested = 0; Input::IsDown() && rested < 0.15f; co_await NextFrame()) {
            rested = Distance(finger, Input::At()) < 0.01f ? rested + Time::delta : 0;
            finger = Input::At();
        }
        if (finger.y < RIM) monsterCurrentPosition = finger.x < -0.8f ? MonsterPosition::Left : finger.x > 0.8f ? MonsterPosition::Right : MonsterPosition::Middle;
        TakeBallsToMonster(TubeBelow());
    }

    Task<> TakeBallsToMonster(Tube& tube) {
        monsterIsAnimating = true;
        co_await MoveTo(monsterTransform, tube.monsterEatPoint->WorldAt(), 0.5f);
        auto& balls = tube.GetBallsByColor(monsterCurrentBallColor);
        bool isFull = !monsterHoldingBalls.empty(), isBrought = balls.empty() && isFull && &tube != eatenFrom;
        if (!balls.empty()) {
            suckSFX.Play();
            eatenFrom = &tube;
        } else if (!isFull) {
            isDisappointed = true;
            Say(monsterTransform, "None of my colour down there. Tap my hair!");
        }
        else if (!isBrought) Say(monsterTransform, "I've got them all. Where do you want them?");
        for (SceneObject* ball : balls) {
            ball->Get<Body>()->SetType(BodyType::Kinematic);
            ball->Get<Collider>()->SetEnabled(false);
            ball->Get<Picture>()->order += 50;
            ball->SetParent(monsterMouthTransform);
            MoveLocalTo(ball, Normalized(Random::InsideUnitCircle()) * monsterMouthRandomRadius, 0.4f);
            monsterHoldingBalls.push_back(ball);
        }
        balls.clear();
        co_await Seconds(0.5f);
        co_await MoveTo(monsterTransform, tube.monsterWaitPoint->WorldAt(), 0.5f);
        monsterIsAnimating = isDisappointed = false;
        if (isBrought && monsterArmToucher->isActive) Drop();
    }

    void ChangeHairToNext() {
        monsterCurrentBallColor = BallColor((int(monsterCurrentBallColor) + 1) % 3);
        hairSFX.Play();
        monsterYellowHair->SetShown(monsterCurrentBallColor == BallColor::Yellow);
        monsterBlueHair->SetShown(monsterCurrentBallColor == BallColor::Blue);
        monsterRedHair->SetShown(monsterCurrentBallColor == BallColor::Red);
    }

    Task<> Drop() {
        monsterArmToucher->isActive = false;
        AnimateMonsterArm();
        co_await Until([this] { return !monsterIsAnimating; });
        co_await NextFrame();                            // first it goes where it was sent meanwhile
        if (IsOver) co_return;
        AnimateMonsterMouth();
        if (_walk.IsActive()) co_await _walk;            // who is on the way lets go when it has arrived
        if (!monsterHoldingBalls.empty()) dropSFX.Play();
        else Say(monsterTransform, "Nothing in there yet. Swipe me down!");
        auto& balls = TubeBelow().GetBallsByColor(monsterCurrentBallColor);
        for (SceneObject* ball : monsterHoldingBalls) {
            ball->SetParent(nullptr);
            ball->Get<Collider>()->SetEnabled(true);
            ball->Get<Body>()->SetType(BodyType::Dynamic);
            balls.push_back(ball);
            WaitAndDo(1, [ball] { ball->Get<Picture>()->order -= 50; });
        }
        monsterHoldingBalls.clear();
        CheckWin();
        if (!IsOver && balls.size() == 7) Say(monsterTransform, "All of them! And now tap my hair!");
        co_await Seconds(1);
        monsterArmToucher->isActive = true;
    }

    // Once a colour is together, the others have seen what happens to marbles. They'd rather jump.
    Task<> JumpHome() {
        std::vector<Tube*> all = {&leftTube, &middleTube, &rightTube}, free;
        std::ranges::copy_if(all, std::back_inserter(free), [this](Tube* tube) { return !IsTaken(*tube); });
        if (free.empty() || free.size() == all.size()) co_return;
        auto mine = [this](Tube* tube) -> auto& { return tube->GetBallsByColor(monsterCurrentBallColor); };
        Tube* home = *std::ranges::max_element(free, {}, [&](Tube* tube) { return mine(tube).size(); });
        if (mine(home).size() == 7) co_return;
        monsterIsAnimating = isJumping = true;
        bool isFirst = true;
        for (Tube* tube : all) {
            if (tube == home) continue;
            for (SceneObject* ball : std::exchange(mine(tube), {})) {
                if (std::exchange(isFirst, false)) Say(ball, hasJumped ? "Wait! We're jumping, too!" : "Not through that mouth! We'd rather jump!");
                mine(home).push_back(ball);
                Jump(ball, {home->monsterWaitPoint->WorldAt().x + Random::Range(-0.4f, 0.4f), -0.8f});
                co_await Seconds(0.2f);
            }
        }
        co_await Seconds(1);
        if (!std::exchange(hasJumped, true)) Say(monsterTransform, "Hey! I've brushed my teeth!");
        CheckWin();
        if (isTappedAgain) co_await Seconds(1);          // he may finish his sentence
        monsterIsAnimating = isJumping = false;
        if (std::exchange(isTappedAgain, false) && !IsOver) TapHair();
    }

    // Another colour is all in there.
    bool IsTaken(Tube& tube) const {
        return std::ranges::any_of(std::array{BallColor::Yellow, BallColor::Blue, BallColor::Red}, [&](BallColor color) {
            return color != monsterCurrentBallColor && tube.GetBallsByColor(color).size() == 7;
        });
    }

    Task<> Jump(SceneObject* ball, Vec2 to) {
        ball->Get<Body>()->SetType(BodyType::Kinematic);
        ball->Get<Collider>()->SetEnabled(false);
        co_await JumpTo(ball, to, 0.8f, 1, 0.6f);
        ball->Get<Collider>()->SetEnabled(true);
        ball->Get<Body>()->SetType(BodyType::Dynamic);
    }

    void AnimateMonsterArm() { Sequence().Append(TurnTo(monsterArmPivot, -80, 0.5f).SetEase(Ease::Linear)).Append(TurnTo(monsterArmPivot, 0, 0.5f).SetEase(Ease::Linear)); }

    Task<> AnimateMonsterMouth() {
        ReplaceWith(monsterMouthOpen, monsterMouthVacoom, false);
        co_await Seconds(0.8f);
        ReplaceWith(monsterMouthVacoom, monsterMouthOpen, false);
    }

    void CheckWin() {
        if (!rightTube.HasOneTypeOfBall() || !middleTube.HasOneTypeOfBall() || !leftTube.HasOneTypeOfBall()) return;
        cheerSFX.Play();
        Say(monsterTransform, "Burp. Tidy!");
        FindOneMore();
    }

    Task<> FindOneMore() {
        Win(3.6f);
        co_await Seconds(1.4f);
        antique->SetWorldAt(monsterMouthTransform->WorldAt());
        Show(antique);
        dropSFX.Play();
        Say(monsterTransform, "Hic! Oops. That one's from 1987.");
    }
};
