// A pillow fight, one ninja against two. The strong one is only strong as long as it holds on to its things.
#include "game/play/Level.h"

class Level646 : public MainLevelBase {
    struct Ninja {
        FIELD(SceneObject*, ninja, fightPoint, deathBody, healthBarObject) = nullptr;
        FIELD(Text*, healthBar) = nullptr;
        FIELD(float, health) = 0;
        FIELD(TriggerEmitter*, ninjaTriggerEmitter) = nullptr;
        Vec2 startPos;

        void UpdateHealth(float newHealth) {
            health = newHealth;
            char text[16];
            std::snprintf(text, sizeof text, "%g", double(newHealth));
            healthBar->Set(text);
        }
        void Death() {
            Show(deathBody);
            Hide(healthBarObject);
        }
        Task<> Survive(float newHealth, bool draggerActive) {
            UpdateHealth(newHealth);
            Show(ninja->Part(0));
            co_await MoveTo(ninja, startPos, 0.2f);
            if (draggerActive) ninja->Get<Dragger>()->isActive = true;
        }
    };
    FIELD(std::vector<Ninja>, ninjas);
    FIELD(SceneObject*, cloud, cloudEffects, blueHead, redHead, sword, shield, swordDropPos, shieldDropPos, feathers, owner);
    FIELD(SceneObject*, darkHood, redHood);
    FIELD(Toucher*, swordToucher, shieldToucher);
    FIELD(CharacterAnimController*, me);
    FIELD(float, fightDuration) = 1;
    FIELD(SoundGroup, fightSFX, rattleSFX, dropSFX, cheerSFX);

    std::map<std::string, Ninja*> ninjaDict;
    int battleWinCounter = 0, swordTouchCounter = 0, shieldTouchCounter = 0;

    void OnStart() override {
        for (bool isSword : {true, false}) {         // or torn away, or shaken off
            Toucher* item = isSword ? swordToucher : shieldToucher;
            auto tear = [this, item, isSword] {
                if (!item->isActive) return;
                (isSword ? swordTouchCounter : shieldTouchCounter) = 1;
                EnemyNinjasItemIsGone(item, isSword, isSword ? sword : shield, isSword ? swordDropPos : shieldDropPos);
            };
            item->Get<Swiper>()->onSwiped += [=] { item->isActive ? tear() : Answer(item, "poke"); };  // from the floor nobody wants it
            item->GetOrAdd<ShakeDetector>()->onShake += tear;
        }
        shieldToucher->onClick += [this] { EnemyNinjasItemIsGone(shieldToucher, false, shield, shieldDropPos); };
        swordToucher->onClick += [this] { EnemyNinjasItemIsGone(swordToucher, true, sword, swordDropPos); };
        for (Ninja& ninja : ninjas) {
            ninjaDict[ninja.ninja->name] = &ninja;
            ninja.startPos = ninja.ninja->WorldAt();
            ninja.UpdateHealth(ninja.health);
            if (!ninja.ninjaTriggerEmitter) continue;
            ninja.ninjaTriggerEmitter->OnEnter("CustomTag1", [this, &ninja] {
                ninja.ninjaTriggerEmitter->isActive = false;
                auto* dragger = ninjaDict["NinjaAnchor"]->ninja->Get<Dragger>();
                dragger->CancelDrag(false);
                dragger->isActive = false;
                FightProcess(ninja);
            });
        }
    }

    Task<> FightProcess(Ninja& enemy) {
        Vec2 place = enemy.fightPoint->WorldAt();
        Ninja& player = *ninjaDict["NinjaAnchor"];
        MoveTo(enemy.ninja, place + Vec2{0.5f, 0}, 0.2f);
        co_await MoveTo(player.ninja, place - Vec2{0.5f, 0}, 0.2f);
        Hide(enemy.ninja->Part(0));
        Hide(player.ninja->Part(0));
        bool isBig = &enemy == ninjaDict["NinjaEnemyAnchor"];
        ReplaceWith(isBig ? darkHood : redHood, isBig ? redHood : darkHood);
        cloud->SetWorldAt(place);
        Show(cloud);
        fightSFX.Play();
        Tween fight[] = {HeadSequence(blueHead), HeadSequence(redHead), CloudEffectSequence()};
        co_await Seconds(fightDuration);
        for (Tween& tween : fight) tween.Kill();
        Hide(cloud);
        Show(feathers);
        CalculateTheWinner(enemy);
    }

    static Tween HeadSequence(SceneObject* head) {
        float pause = Random::Range(0.15f, 0.3f), y = head->at.y;
        return Sequence().Wait(pause).Append(MoveLocalToY(head, y - 0.3f, 0.1f)).Wait(pause).Append(MoveLocalToY(head, y, 0.1f)).SetLoops(FOREVER);
    }

    Tween CloudEffectSequence() {
        return Sequence().Append(ScaleTo(cloudEffects, 1, 0.05f)).Wait(0.2f).Append(ScaleTo(cloudEffects, 0.8f, 0.05f)).Wait(0.2f).SetLoops(FOREVER);
    }

    void CalculateTheWinner(Ninja& enemy) {
        Ninja& player = *ninjaDict["NinjaAnchor"];
        float newHealth = player.health - enemy.health;
        if (newHealth < 0) {
            player.Death();
            enemy.Survive(-newHealth, false);
            MoveBy(player.ninja, {-0.4f, 0}, 0.2f);      // or he covers who has won
            bool isBig = &enemy == ninjaDict["NinjaEnemyAnchor"];
            Say(player.deathBody, isBig ? "Too strong. What is he holding on to?" : "The big one has cost me all my strength!");
            Fail(0);
            return;
        }
        enemy.Death();
        bool isLast = ++battleWinCounter == 2;
        player.Survive(newHealth, !isLast);
        if (!isLast && newHealth < ninjaDict["NinjaEnemySmall"]->health && enemy.ninja->name == "NinjaEnemyAnchor")
            Say(player.ninja, "The big one has cost me all my strength!");
        if (!isLast) return;
        cheerSFX.Play();
        me->PlayAnim("cheering");
        FetchPillows();
    }

    // Whoever has the bigger number wins.
    Task<> FetchPillows() {
        Win(3.4f);
        co_await Seconds(0.9f);
        Show(owner);
        co_await MoveBy(owner, {-3.6f, 0}, 0.8f);
        me->PlayAnim("scared");
        Say(owner, "And now tidy up the feathers!");
    }

    void EnemyNinjasItemIsGone(Toucher* item, bool armSwitch, SceneObject* itemTransform, SceneObject* itemDropPos) {
        if (++(armSwitch ? swordTouchCounter : shieldTouchCounter) == 1) {
            ShakePlace(itemTransform, 0.3f, {0.05f, 0.05f});
            rattleSFX.Play();
            TurnBy(itemTransform, armSwitch ? -25 : 25, 0.2f).SetDelay(0.3f);   // it hangs on by a thread
            Answer(ninjaDict["NinjaEnemyAnchor"]->ninja, "poke");
            return;
        }
        item->isActive = false;
        dropSFX.Play();
        if (armSwitch) TurnTo(itemTransform, 90, 0.2f);
        MoveToX(itemTransform, itemDropPos->WorldAt().x, 0.2f).SetEase(Ease::OutCubic);
        MoveToY(itemTransform, itemDropPos->WorldAt().y, 0.2f).SetEase(Ease::OutBounce);
        Ninja& armed = *ninjaDict["NinjaEnemyAnchor"];
        armed.UpdateHealth(armed.health - 2);
        AnswerLater(armed.ninja);
        if (!armed.deathBody->IsShown()) Answer(armed.ninja, "poke");
    }
};
