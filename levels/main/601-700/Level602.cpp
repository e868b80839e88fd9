// Three archers with suction arrows. Their arrows bounce off turtles, and a turtle can turn into an archer for a moment.
#include "game/play/Level.h"

// Runs a duel on two independent tasks: AttackEnemyiesCor lets the first living enemy shoot every
// few seconds, while taps run Change, which toggles the player between turtle and archer and has
// the archer shoot once he is out. They meet in isPlayerSafe, which Shoot reads when its arrow
// lands. Two enemies fall to arrows, then the wand is switched on, and ThrowFireball deals with
// the next one and wins. During a wait the other task may have ended the level, hence the tests of
// IsOver.
class Level602 : public MainLevelBase {
    CLASS_ENUM(ArcherState, Idle, Dead, Attacking)
    struct Archer {
        FIELD(SceneObject*, ArcherParentTransform) = nullptr;
        FIELD(SceneObject*, DeadArcher, AttackingArcher, IdleArcher, ArcherBag, ArrowTransform, ArrowOriginalTransform) = nullptr;
        FIELD(SceneObject*, EnemyArrowHitPointTransform) = nullptr;
        FIELD(SceneObject*, ThrowingArrowHitPointTransform) = nullptr;
        FIELD(SceneObject*, ThrowingArrowDropPointTransform) = nullptr;
        ArcherState archerState = ArcherState::Idle;
        // True while Shoot has this archer's arrow in the air. If he is hit in that time,
        // SetArcherPose(Dead) hides his bag but leaves the arrow visible, and Shoot hides it after
        // the landing.
        bool _isArrowFlying = false;

        bool IsLive() const { return archerState != ArcherState::Dead; }
        void ResetArrow() {
            // The dead get no new arrow, so Shoot can call this after the flight without asking
            // whether the archer has been hit meanwhile.
            if (!IsLive()) return;
            ArrowTransform->SetWorldAt(ArrowOriginalTransform->WorldAt());
            ArrowTransform->SetWorldTurn(ArrowOriginalTransform->WorldTurn());
            Show(ArrowTransform);
        }
        void SetArcherPose(ArcherState state) {
            archerState = state;
            DeadArcher->SetShown(state == ArcherState::Dead);
            ArcherBag->SetShown(state != ArcherState::Dead);
            ArrowTransform->SetShown(state != ArcherState::Dead || _isArrowFlying);  // what flies still decides
            AttackingArcher->SetShown(state == ArcherState::Attacking);
            IdleArcher->SetShown(state == ArcherState::Idle);
        }
        Task<> Fly(SceneObject* to) {
            MoveTo(ArrowTransform, to->WorldAt(), 0.5f).SetEase(Ease::Linear);
            co_await TurnTo(ArrowTransform, to->WorldTurn(), 0.5f);
        }
    };
    FIELD(SceneObject*, archerBagRow, turtleObject, poffObject, fireballObject, wizard, heroCheer, shells, lostHat, hatPlace);
    FIELD(std::vector<SceneObject*>, hats);
    FIELD(Archer, archerPlayer);
    FIELD(std::vector<Archer>, archerEnemyies);
    FIELD(Toucher*, playerArcherToucher, wizardBatonToucher);
    FIELD(SoundGroup, poffSFX, arrowSFX, hitSFX, plonkSFX, fireSFX);

    bool isPlayerSafe = true, archerCanAttack = true, _hasHat = true;
    bool _isChanging = false, _hidesSoon = false;
    int deadArcherCount = 0;
    double _outSince = 0;

    void OnStart() override {
        for (Archer& enemy : archerEnemyies) enemy.ResetArrow();
        AttackEnemyiesCor();
        wizardBatonToucher->isActive = false;
        playerArcherToucher->onClick += [this] {
            // Change flips isPlayerSafe before its first wait, so a tap during the change sees the
            // new state: on the way out it is remembered, on the way back into the turtle it is
            // dropped.
            if (!_isChanging) Change();
            else _hidesSoon = !isPlayerSafe;         // a moment before he has shot
        };
        wizardBatonToucher->onRelease += [this] { ThrowFireball(); };  // also when it is dragged to somebody
        playerArcherToucher->onRelease += [this] {   // or he is taken to it
            if (wizardBatonToucher->isActive && Input::IsAt(wizardBatonToucher, 0.7f)) ThrowFireball();
        };
    }

    // Goes by list order, so the enemies fall one after the other from the front. The pointer
    // leads into the vector, which must not be resized while a shot is under way.
    Archer* GetLiveEnemy() {
        for (Archer& enemy : archerEnemyies)
            if (enemy.IsLive()) return &enemy;
        return nullptr;
    }

    Task<> AttackEnemyiesCor() {
        co_await Seconds(4);
        for (int arrows = 1; deadArcherCount <= 2 && !IsOver; ++arrows) {
            constexpr double A_SHOT = 2;         // is how long he needs for his own, and to hide again
            // Example: he steps out at second 10 and a shot is due at 11. It is held back until
            // just after 12, unless he is a turtle again before that.
            co_await Until([this] { return isPlayerSafe || Time::now > _outSince + A_SHOT; });
            Archer* enemy = GetLiveEnemy();
            if (!enemy) co_return;
            Shoot(*enemy);
            co_await Seconds(1);
            if (enemy->IsLive()) {
                enemy->SetArcherPose(ArcherState::Attacking);
                enemy->ResetArrow();
            }
            if (arrows == 2 && isPlayerSafe && deadArcherCount == 0) Say(turtleObject, "Psst! I'm an archer, too. Tap me!");
            co_await Seconds(3);
        }
    }

    // Needs a living enemy, because SetArcherPose(Idle) would stand a dead one up again.
    Task<> Shoot(Archer& enemy) {
        enemy.ResetArrow();
        enemy.SetArcherPose(ArcherState::Idle);
        enemy._isArrowFlying = true;
        arrowSFX.Play();
        co_await enemy.Fly(enemy.ThrowingArrowHitPointTransform);
        // What counts is the moment of landing, not of shooting: he can still hide while the arrow
        // flies, or step out into it.
        if (isPlayerSafe) {
            plonkSFX.Play();
            co_await enemy.Fly(enemy.ThrowingArrowDropPointTransform);
            enemy._isArrowFlying = false;
            Hide(enemy.ArrowTransform);
            enemy.ResetArrow();
            co_return;
        }
        enemy._isArrowFlying = false;
        Hide(enemy.ArrowTransform);
        if (IsOver) co_return;
        hitSFX.Play();
        if (std::exchange(_hasHat, false)) {     // the first arrow only takes the hat along
            LoseHat();
            co_return;
        }
        archerPlayer.SetArcherPose(ArcherState::Dead);
        playerArcherToucher->isActive = false;
        Say(archerPlayer.DeadArcher, "Plop. I should have been a turtle again by now!");
        Fail(1);
    }

    Task<> LoseHat() {
        HideAll(hats);
        Show(lostHat);
        JumpTo(lostHat, hatPlace->WorldAt(), 0.8f, 1, 0.6f);
        TurnBy(lostHat, 360, 0.6f);
        co_await Change();
        Say(turtleObject, "My HAT! That was close!");
    }

    Task<> Change() {
        _isChanging = true;
        Show(poffObject);
        poffSFX.Play();
        if (isPlayerSafe) {
            Show(archerPlayer.ArcherParentTransform);
            if (archerCanAttack) {
                if (IsOver) co_return;
                if (deadArcherCount == 1) Hide(archerBagRow);
                archerPlayer.SetArcherPose(ArcherState::Attacking);
                archerPlayer.ResetArrow();
                if (deadArcherCount == 0) Say(archerPlayer.AttackingArcher, "Quick, tap me again when I've shot!");
            } else {
                archerPlayer.SetArcherPose(ArcherState::Idle);
                Hide(archerPlayer.ArrowTransform);
                Say(archerPlayer.IdleArcher, "No arrows left! Does anybody know magic?");
            }
            Hide(turtleObject);
        } else {
            Hide(archerPlayer.ArcherParentTransform);
            Show(turtleObject);
        }
        // Flipped after the branches, which need the old state, and before the wait, so that Shoot
        // and the taps know the new one at once.
        isPlayerSafe = !isPlayerSafe;
        _outSince = Time::now;
        co_await Seconds(0.2f);
        Hide(poffObject);
        co_await Seconds(0.8f);
        if (IsOver) co_return;
        // Not awaited, so _isChanging is cleared while the arrow still flies, and a remembered tap
        // can hide him right away.
        if (!isPlayerSafe) ThrowPlayerArrowToEnemy();
        _isChanging = false;
        if (std::exchange(_hidesSoon, false) && !isPlayerSafe) Change();
    }

    Task<> ThrowPlayerArrowToEnemy() {
        if (!archerCanAttack || IsOver) co_return;
        Archer& target = *GetLiveEnemy();
        SceneObject* arrow = archerPlayer.ArrowTransform;
        archerPlayer.ResetArrow();
        archerPlayer.SetArcherPose(ArcherState::Idle);
        // Change may hide ArcherParentTransform during the flight. Hung one level higher, the
        // arrow stays visible until it hits.
        arrow->SetParent(archerPlayer.ArcherParentTransform->Parent());
        arrowSFX.Play();
        co_await archerPlayer.Fly(target.EnemyArrowHitPointTransform);
        Hide(arrow);
        arrow->SetParent(archerPlayer.ArcherParentTransform);
        hitSFX.Play();
        target.SetArcherPose(ArcherState::Dead);
        // The first hit gives 1 and ends here; the second gives 2, which uses up the arrows and
        // switches the wand on.
        if (++deadArcherCount != 2) co_return;
        wizardBatonToucher->isActive = true;
        archerCanAttack = false;
        Say(wizard, "Zzz … out of arrows? … take my wand … zzz");
    }

    Task<> ThrowFireball() {
        if (IsOver) co_return;               // hit while the wand was on its way
        wizardBatonToucher->isActive = false;
        Show(fireballObject);
        fireSFX.Play();
        Archer& target = *GetLiveEnemy();
        co_await MoveTo(fireballObject, target.EnemyArrowHitPointTransform->WorldAt(), 0.5f).SetEase(Ease::Linear);
        if (IsOver) co_return;               // an arrow was faster
        target.SetArcherPose(ArcherState::Dead);
        Hide(fireballObject);
        hitSFX.Play();
        // He may be turtle or archer at this moment. Either way the archer's parent is shown and
        // his usual looks are hidden, so that heroCheer takes their place.
        ReplaceWith(turtleObject, archerPlayer.ArcherParentTransform);
        for (SceneObject* look : {archerPlayer.IdleArcher, archerPlayer.AttackingArcher, archerPlayer.ArrowTransform}) Hide(look);
        Show(heroCheer);
        TurnAllIntoTurtles();
    }

    // Nobody should borrow a wand from somebody who is asleep.
    Task<> TurnAllIntoTurtles() {
        Win(3.4f);
        co_await Seconds(1.2f);
        int i = 0;
        for (Archer& enemy : archerEnemyies) {
            poffSFX.Play();
            // Part i belongs to enemy i, fallen ones included, so shells needs a part for each
            // enemy. The index goes up in the next line, after its last use.
            shells->Part(i)->SetWorldAt(enemy.ArcherParentTransform->WorldAt() + Vec2{0, 0.3f});
            ReplaceWith(enemy.ArcherParentTransform, shells->Part(i++));
            co_await Seconds(0.2f);
        }
        Say(wizard, "Zzz … oops … wrong spell … zzz");
    }
};
