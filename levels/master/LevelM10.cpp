// A candle without a match. A dragon is among the guests, but he only breathes fire when he is hot inside and has to sneeze.
// The candle may be held into it, or wait on the cake for a spark.
#include "game/play/Level.h"

// Celebrate is the winning step, reached by bringing the candle to an active _cake, by clicking
// _cake while _candleFire is shown, or by a spark that SendSpark throws at an unlit candle. Fire
// takes two steps in order: Eat sets _isHot, and only then does CustomTag2 lead to Sneeze, while
// CoolDown takes the heat away again. _isOnCake lets Sneeze know that a candle is already waiting.
class LevelM10 : public MainLevelBase {
    FIELD(TriggerEmitter*, _dragon, _fire, _cake);
    FIELD(SceneObject*, _happyFace, _smokes, _candleFire, _burningCandle, _calm, _sneezing, betty, spark, cake, glow);
    FIELD(Dragger*, pepper, water, candle);
    FIELD(SoundGroup, eatSFX, drinkSFX, sneezeSFX, fireSFX, igniteSFX, cheerSFX, blowSFX);

    bool _isHot = false, _isOnCake = false;

    void OnStart() override {
        _dragon->OnEnter("CustomTag1", [this] { Eat(); });
        _dragon->OnEnter("CustomTag2", [this] {
            if (_isHot) Sneeze();
            else Answer(_dragon, "feather");
        });
        _dragon->OnEnter("CustomTag4", [this] {
            if (_isHot) CoolDown();
            else Answer(_dragon, "water");
        });
        _fire->OnEnter("CustomTag3", [this] { Ignite(); });
        _cake->OnEnter("CustomTag3", [this] { Celebrate(); });
        _cake->Get<Toucher>()->onClick += [this] {
            if (!IsOver && _candleFire->IsShown()) Celebrate();
        };
        // Once it is lifted off, a later Sneeze must not throw a spark at the empty spot.
        candle->onDragStarted += [this] { _isOnCake = false; };
        candle->onDragEnded += [this] {
            // Lighting comes before placing: Ignite shows _candleFire, and PutOnCake returns at
            // once when it sees that, so one release can't light the candle and send a spark as
            // well.
            if (_fire->IsOn() && Distance(candle->object->WorldAt(), _dragon->object->WorldAt()) < 1.3f) Ignite();
            PutOnCake();
        };
    }

    void Ignite() {
        // The fire's trigger and the end of a drag can both report the same candle, and the second
        // report changes nothing.
        if (_candleFire->IsShown()) return;
        Show(_candleFire);
        AnswerLater(betty);
        _cake->isActive = true;
        igniteSFX.Play();
    }

    void Celebrate() {
        ReplaceWith(candle, _burningCandle);
        Hide(_fire);
        ReplaceWith(_sneezing, _calm);
        Show(_happyFace);
        cheerSFX.Play();
        Answer(_dragon, "cake");
        Win(5.6f);
        // Not awaited, so it plays on beside the win. Its two pauses alone take 1.8 + 0.9 = 2.7
        // seconds before the spark jumps.
        BlowOut();
    }

    // He can't help it.
    Task<> BlowOut() {
        co_await Seconds(1.8f);
        blowSFX.Play();
        Hide(glow);
        co_await Seconds(0.9f);
        sneezeSFX.Play();
        PunchScale(_dragon, {0.1f, 0.12f}, 0.5f);
        Show(spark);
        spark->SetWorldAt({-0.6f, -1.6f});
        co_await JumpTo(spark, _burningCandle->WorldAt() + Vec2{0, 0.4f}, 1.1f, 1, 0.7f);
        Hide(spark);
        Show(glow);
        igniteSFX.Play();
        Answer(_dragon, "glow");
    }

    // It stands there, lit or not.
    void PutOnCake() {
        if (IsOver || _candleFire->IsShown() || Distance(candle->object->WorldAt(), cake->WorldAt() + Vec2{0.2f, 0.45f}) > 1.4f) return;
        _isOnCake = true;
        MoveTo(candle, _burningCandle->WorldAt(), 0.15f);
        TurnTo(candle, 0, 0.15f);
        // The order of candle and sneeze doesn't matter: with the fire already on, the spark
        // leaves now, otherwise _isOnCake makes Sneeze send it.
        if (_fire->IsOn()) SendSpark();
        else Answer(cake, "candle");
    }

    // He can sneeze that far.
    Task<> SendSpark() {
        // The spark's target is fixed when it starts, so the candle may not be dragged away under
        // it.
        candle->isActive = false;
        Show(spark);
        co_await JumpTo(spark, _burningCandle->WorldAt() + Vec2{0, 0.4f}, 1.1f, 1, 0.9f);
        Hide(spark);
        igniteSFX.Play();
        Celebrate();
    }

    void Eat() {
        _isHot = true;
        pepper->CancelDrag();
        Hide(pepper);
        eatSFX.Play();
        Show(_smokes);
        Answer(_dragon, "pepper");
    }

    // A glass of water, and he needs another pepper.
    void CoolDown() {
        _isHot = false;
        drinkSFX.Play();
        Hide(_smokes);
        Answer(_dragon, "betty");
        water->CancelDrag();
        water->ResetPosition();
        // Eat has hidden the pepper wherever it was dropped. It goes back to its start before it
        // is shown, and the round of pepper and feather can begin again.
        pepper->object->SetWorldAt(pepper->InitialPosition);
        Show(pepper);
    }

    Task<> Sneeze() {
        // This stays off, so neither a second feather nor the water can interfere once the sneeze
        // has begun.
        _dragon->isActive = false;
        sneezeSFX.Play();
        Answer(_dragon, "spark");
        co_await PunchScale(_dragon, {0.1f, 0.12f}, 0.8f);
        ReplaceWith(_calm, _sneezing);
        Hide(_smokes);
        Show(_fire);
        fireSFX.Play();
        AnswerLater(_dragon);
        AnswerLater(cake);
        if (_isOnCake) SendSpark();
    }
};
