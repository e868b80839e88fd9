// A duel of wizards. One has a shield, and a chandelier above him.
#include "game/play/Level.h"

// Runs two shooting loops side by side, one for each wizard, and lets what a fireball touches
// decide. Black ones cost the player lives in HitPlayer. Blue ones leave in the direction of the
// wand, bent by Aimed if it is nearly right, and end at the shield or in HitChandelier, where the
// second hit wins. The player only turns the wand, by its rotator or through PointBySleeve.
class Level155 : public MainLevelBase {
    FIELD(TriggerEmitter*, firePrefab);
    FIELD(std::vector<SceneObject*>, healthBars);
    FIELD(float, blackShootRatio) = 3;
    FIELD(float, blueShootRatio) = 2;
    FIELD(Shape*, shield);
    FIELD(SceneObject*, chandelier, chandelierPos, blackWizard, blackPos, bluePos);
    FIELD(CharacterAnimController*, heroine);
    FIELD(Toucher*, lustre, flight);
    FIELD(Rotator*, wandArm);
    FIELD(SoundGroup, fireSFX, engellemeSFX, impactSFX, fallSFX);

    int hitCount = 0, health = 3;
    Vec2 heldAt;

    void OnStart() override {
        lustre->onClick += [this] { Creak(); };
        flight->onRelease += [this] { Answer(heroine, "poke"); };  // no hand stops a fireball, or leads it
        wandArm->onPress += [this] { heldAt = Input::At(); };
        wandArm->onRotate += [this](float) { PointBySleeve(); };
        Shoot(true);
        Shoot(false);
    }

    // Who pulls at the sleeve, close to the shoulder, doesn't turn the arm round it: it follows the finger.
    void PointBySleeve() {
        Vec2 shoulder = wandArm->object->WorldAt();
        // Both points count: the press has to be within 0.6 of the shoulder, and the finger at
        // least 0.3 away from that press, so that a mere touch doesn't make the arm jump.
        if (Distance(heldAt, shoulder) > 0.6f || Distance(heldAt, Input::At()) < 0.3f) return;
        // A direction of 180 gives a turn of 0, the same half turn that Shoot adds again for the
        // blue fire.
        float angle = DeltaAngle(180, AngleOf(Input::At() - shoulder));
        wandArm->object->turn = std::clamp(angle, wandArm->minAngle, wandArm->maxAngle);
    }

    Task<> Shoot(bool isBlack) {
        while (true) {
            co_await Seconds(isBlack ? blackShootRatio : blueShootRatio);
            // Asked after the wait, so that a level that has ended meanwhile gets no further
            // fireball.
            if (IsOver) co_return;
            SceneObject* fire = object->scene->Copy(firePrefab->object, object);
            SceneObject* from = isBlack ? blackPos : bluePos;
            // Read once at the launch: turning the wand later doesn't bend a fireball that is
            // under way.
            float angle = isBlack ? 0 : Aimed(bluePos->WorldTurn() + 180);
            fire->SetWorldAt(from->WorldAt());
            fire->turn = angle;
            Show(fire);
            auto* contact = fire->Get<TriggerEmitter>();
            if (isBlack) contact->OnEnter("CustomTag1", [this, fire](Collider& body) { HitPlayer(fire, body); });
            else {
                contact->OnEnter("CustomTag2", [this, fire] { Block(fire); });
                contact->OnEnter("CustomTag3", [this, fire](Collider& lustre) { HitChandelier(fire, lustre.object); });
            }
            MoveBy(fire, DegreeToVector2(angle) * 5, 3).SetDelay(0.1f).OnComplete([fire] { fire->Destroy(); });
            fireSFX.Play();
        }
    }

    // Nobody reaches up there by hand.
    Task<> Creak() {
        Answer(lustre, "poke");
        impactSFX.Play();
        co_await Seconds(0.9f);
        if (!IsOver && hitCount == 0) Say(heroine, "I can turn my wand.");
    }

    // Who points up there means the chandelier.
    float Aimed(float angle) const {
        constexpr float NEARLY = 26;
        float there = AngleOf(chandelier->WorldAt() - bluePos->WorldAt());
        // If the chandelier lies at 120, a wand at 100 is 20 off and shoots at 120, while one at
        // 90 is 30 off and shoots at 90.
        return std::abs(DeltaAngle(angle, there)) < NEARLY ? there : angle;
    }

    bool IsAimedWell() const {
        float angle = bluePos->WorldTurn() + 180;
        return Aimed(angle) != angle;
    }

    void HitPlayer(SceneObject* fire, Collider& body) {
        if (IsOver) return;
        fire->Destroy();
        ShakePlace(body.object, 0.3f, {0.08f, 0.04f}, 12, 90);
        if (health == 1 && IsAimedWell()) return;  // found out in the last moment: he holds on until it falls
        // Counted down first, so the bars with index 2, 1 and 0 go in this order, and the list
        // needs three of them.
        Hide(healthBars[size_t(--health)]);
        if (health > 0) return;
        heroine->PlayAnim("dizzy");
        Say(heroine, "My beard is on fire!");
        Fail(0);
    }

    void Block(SceneObject* fire) {
        if (IsOver) return;
        fire->Destroy();
        shield->color = Color{1, 1, 1, 1};
        FadeTo(shield, 0, 0.5f);
        engellemeSFX.Play();
    }

    // The parameter is the body that was hit; it hides the field of the same name.
    Task<> HitChandelier(SceneObject* fire, SceneObject* lustre) {
        fire->Destroy();
        if (hitCount == 0) {
            // The first hit only loosens it. The number stays at 1, which sends the next hit on to
            // the win and silences the hint in Creak.
            hitCount = 1;
            TurnTo(lustre, -5, 1).SetEase(Ease::OutElastic);
            impactSFX.Play();
            co_return;
        }
        if (IsOver) co_return;
        Win(3.6f);
        MoveToY(chandelier, chandelierPos->WorldAt().y, 1).SetEase(Ease::InSine);
        // A little less than the fall of one second, so that he tips over just as it arrives.
        co_await Seconds(0.9f);
        TurnTo(blackWizard, -85, 0.5f);            // to where he is seen
        fallSFX.Play();
        co_await Seconds(0.7f);
        Say(blackWizard, "Who turned off the light?");
    }
};
