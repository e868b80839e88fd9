// Dr. Zarad bites every coin to see whether it is real. Most are chocolate, and on a warm day that shows after a while.
#include "game/play/Level.h"

class Level86 : public MainLevelBase {
    FIELD(DrZaradAnimController*, _drZaradAnimController);
    FIELD(TriggerEmitter*, _drZarad);
    FIELD(SceneObject*, _drGold, _drChocolate, _chocoCover, _coverLastPos, gold, tooth, toothMouse, fee);
    FIELD(TriggerEmitter*, sun);
    FIELD(Toucher*, goldToucher);
    FIELD(SoundGroup, huhSFX, eatSFX, goldSFX, meltSFX, squeakSFX);

    FIELD(std::vector<Picture*>, chocolate);

    bool eating = false, _isProven = false, _isPointedAt = false;
    int _chocolates = 4;

    void OnStart() override {
        huhSFX.Play();
        Soften();
        _drZaradAnimController->PlayAnim("level27_drzanth_idle");
        _drZarad->OnEnter("Player", [this](Collider& coin) { if (!eating) Chocolate(coin.object); });
        sun->OnEnter("Player", [this](Collider& coin) {  // chocolate doesn't stand the heat
            coin.Get<Picture>()->Become("melted-chocolate");
            coin.SetEnabled(false);
            MoveToY(coin.object, -3, 0.8f).SetEase(Ease::InSine);
            meltSFX.Play();
            OneLess();
        });
        sun->OnEnter("Object", [this] { _isProven = true; });
        goldToucher->onClick += [this] {         // whoever knows it may point at it
            if (eating || Distance(gold->WorldAt(), gold->Get<Dragger>()->InitialPosition) > 0.3f) return;
            if (_isProven) JumpTo(gold, _drGold->WorldAt(), 0.8f, 1, 0.6f);
            else if (std::exchange(_isPointedAt, true) || chocolate.back()->picture != "gold-coin") Answer(_drZarad, "poke");
        };
        _drZarad->OnEnter("Object", [this](Collider& coin) { Gold(coin.object); });  // there is always room for gold
    }

    Task<> Soften() {
        co_await Seconds(5);
        for (Picture* coin : chocolate) {
            if (coin->picture == "gold-coin") coin->Become("gold-coin/melting");
            co_await Seconds(1.5f);
        }
    }

    Task<> Chocolate(SceneObject* coin) {
        eating = true;
        Hide(coin);
        Show(_drChocolate);
        int length = _drZaradAnimController->PlayAnimAndGetLength("level27_drzanth_eats_chocolate");
        eatSFX.Play();
        SceneObject* cover = object->scene->Copy(_chocoCover, object);
        cover->SetWorldAt(_chocoCover->WorldAt());
        cover->turn = 0;
        Show(cover);
        MoveTo(cover, _coverLastPos->WorldAt() + Vec2{Random::Range(-0.2f, 0.2f), 0}, 1.5f).SetEase(Ease::InSine);
        co_await Seconds(float(length - 50) / 1000);
        Hide(_drChocolate);
        if (IsOver) co_return;
        _drZaradAnimController->PlayAnim("level27_drzanth_chocolate_face");
        eating = false;
        OneLess();
    }

    // When only one is left, there is nothing more to find out.
    void OneLess() {
        if (--_chocolates == 0 && !IsOver) Gold(gold);
    }

    Task<> Gold(SceneObject* coin) {
        eating = true;
        Hide(coin);
        Hide(_drChocolate);
        Show(_drGold);
        goldSFX.Play();
        _drZaradAnimController->PlayAnim("level27_drzanth_eating_gold");
        Win(4.8f);
        co_await Seconds(0.9f);
        Show(tooth);
        JumpTo(tooth, {0.35f, -2.85f}, 0.8f, 2, 0.8f);
        Say(_drZarad, "Ouch! Yes, this one is real.");
        co_await Seconds(1.4f);
        Show(toothMouse);                        // she buys teeth
        squeakSFX.Play();
        co_await MoveToX(toothMouse, 0.95f, 0.6f);
        ReplaceWith(tooth, fee);
        Juice::Bounce(fee);
        Say(toothMouse, "A tooth? I pay in chocolate!");
    }
};
