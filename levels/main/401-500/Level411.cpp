// A fighter with an empty stomach and very good manners. What a hand gives him he kicks away, and it lands on his bowl. That
// stands upside down.
#include "game/play/Level.h"

// The chicken has to get into an upright bowl, and then he eats once the napkin is on. Kick, the
// bowl's trigger and a release of the bowl over the food lead to Serve, which waits for the
// napkin; Tie ends that wait and starts Eat, which wins. _isEating is claimed by whoever serves
// first and isServed is true only during the wait, so neither Serve nor Eat can start twice. An
// early napkin sets _isTied and shortens the wait.
class Level411 : public MainLevelBase {
    FIELD(YottoAnimController*, _yottoAnimController);
    FIELD(TriggerEmitter*, _bowl);
    FIELD(Toucher*, bowlToucher);
    FIELD(Dragger*, _chicken, napkin);
    FIELD(std::vector<SceneObject*>, scraps);
    FIELD(SceneObject*, _chickenPieces, _chickenBiteYotto, bag, dish, scroll);
    FIELD(SoundGroup, _eatSFX, _happySFX, _punchSFX, _clonkSFX);

    Task<> punchLoop;
    bool _isUpright = false, _isEating = false, isServed = false;
    bool _isTied = false;                        // the napkin, before there was any food

    void OnStart() override {
        _yottoAnimController->PlayAnim("level184_yitto_angry");
        punchLoop = PunchSoundLoopCoroutine();
        bowlToucher->onPress += [this] { if (!_isUpright) TurnOver(); };
        _bowl->Get<ShakeDetector>()->onShake += [this] { if (!_isUpright) TurnOver(); };
        bowlToucher->onRelease += [this] {       // or the bowl goes to the food
            // The press before this release has already turned the bowl over, so _isUpright
            // needn't be asked.
            if (_chicken->isActive && Input::IsAt(_chicken, 0.8f) && !std::exchange(_isEating, true)) Serve();
        };
        napkin->onDragEnded += [this] {
            Vec2 at = napkin->object->WorldAt(), him = _yottoAnimController->object->WorldAt();
            // Two circles, one round his middle and one round his head, cover his height better
            // than a single one.
            bool isOnHim = Distance(at, him + Vec2{0, 1.2f}) < 1.4f || Distance(at, him + Vec2{0, 2.2f}) < 1.2f;
            if (!isOnHim && !(isServed && Distance(at, _bowl->object->WorldAt()) < 1)) return;       // or beside his dinner
            // While he waits, the napkin starts the meal and Eat puts it on; before any food it
            // goes on straight away. During the meal it does neither.
            if (isServed) Tie();
            else if (!_isEating && !std::exchange(_isTied, true)) PutOn();
        };
        _bowl->OnEnter("Object", [this] {
            // A kicked chicken comes through here as well: it clonks on the upturned bowl or is
            // served in the upright one.
            if (!_isUpright) Clonk();
            else if (!std::exchange(_isEating, true)) Serve();
        });
        _chicken->onDragEnded += [this] {
            Vec2 at = _chicken->object->WorldAt();
            for (Vec2 target : {_yottoAnimController->object->WorldAt() + Vec2{0, 1.3f}, bag->WorldAt() - Vec2{0, 0.8f}})
                if (Distance(at, target) < 1.3f && _chicken->isActive && !_isEating) {
                    Kick();
                    break;
                }
        };
    }

    void TurnOver() {
        // Set first, so that pressing and shaking together turn the bowl just once.
        _isUpright = true;
        _clonkSFX.Play();
        TurnTo(dish, 0, 0.3f);
        JumpBy(_bowl, {0, 0}, 0.4f, 1, 0.3f);
    }

    void Clonk() {
        _clonkSFX.Play();
        PunchTurn(dish, 12, 0.4f);
        Answer(_bowl, "_chicken");
    }

    Task<> Kick() {
        _chicken->CancelDrag(false);
        _chicken->isActive = false;
        _punchSFX.Play();
        Answer(_yottoAnimController, "_chicken");
        TurnBy(_chicken, 720, 0.9f);
        co_await JumpTo(_chicken, _bowl->object->WorldAt() + Vec2{0, 0.5f}, 2, 1, 0.9f);
        // If the bowl was upright, Serve has claimed the chicken by now and it stays. Otherwise it
        // hops home and can be dragged again.
        if (_isEating) co_return;
        co_await JumpTo(_chicken, _chicken->InitialPosition, 1.5f, 1, 0.7f);
        _chicken->isActive = true;
    }

    Task<> PunchSoundLoopCoroutine() {
        co_await Seconds(0.5f);
        while (true) {
            _yottoAnimController->PlayAnim("punch");
            co_await Seconds(0.2f);
            _punchSFX.Play();
            PunchTurn(bag, 9, 0.8f, 3);
            co_await Seconds(0.6f);
            _yottoAnimController->PlayAnim("level184_yitto_angry");
            co_await Seconds(1.1f);              // he has to catch his breath
        }
    }

    // He waits, quite a while, for somebody who knows what is proper.
    Task<> Serve() {
        // Otherwise the next round, 1.9 seconds after the last, would put the punch animation over
        // his waiting and eating.
        punchLoop.Cancel();
        _yottoAnimController->PlayAnim("level184_yitto_angry");
        if (!_isTied) {
            Say(_yottoAnimController, "HYA! And rule one?");
            for (SceneObject* told : {scroll, _bowl->object, _chicken->object}) AnswerLater(told);
        }
        // A kicked chicken is inactive already and on its way to the bowl, so it isn't moved a
        // second time.
        if (std::exchange(_chicken->isActive, false)) {
            _chicken->CancelDrag(false);
            MoveTo(_chicken, _bowl->object->WorldAt() + Vec2{0, 0.4f}, 0.2f);
        }
        isServed = true;
        // Long enough for the 0.2 second move into the bowl to finish before Eat swaps the chicken
        // for its pieces.
        if (_isTied) co_await Seconds(0.4f);
        // Up to three rounds of two seconds, so after six seconds he helps himself. If the napkin
        // came sooner, isServed is false, the loop ends and the Tie below does nothing.
        for (int i = 0; i < 3 && isServed && !_isTied; ++i) {
            co_await Seconds(2);
            if (isServed) PunchTurn(napkin, 15, 0.5f);
        }
        Tie();
    }

    void Tie() {
        if (std::exchange(isServed, false)) Eat();
    }

    Task<> PutOn() {
        napkin->CancelDrag(false);
        napkin->isActive = false;
        co_await JumpTo(napkin, _yottoAnimController->object->WorldAt() + Vec2{0.12f, 1.3f}, 0.5f, 1, 0.4f);
        Say(_yottoAnimController, "Now I'm a gentleman.");
    }

    Task<> Eat() {
        // With an early napkin PutOn has already run, and the meal starts at once.
        if (!_isTied) {
            co_await PutOn();
            co_await Seconds(0.9f);
        }
        ReplaceWith(_chicken, _chickenPieces, false);
        _yottoAnimController->PlayAnim("level184_yitto_eating");
        Show(_chickenBiteYotto);
        for (size_t i = 0; i < scraps.size(); ++i) {             // and then like a wolf
            _eatSFX.Play();
            Show(scraps[i]);
            // Scraps fly left and right in turn and further each time: -0.9, then 1.25, then -1.6.
            // A new one starts every 0.4 seconds while the last is still in the air.
            JumpBy(scraps[i], {float(i % 2 ? 1 : -1) * (0.9f + 0.35f * float(i)), -1.75f}, 1.2f, 1, 0.7f);
            TurnBy(scraps[i], 500, 0.7f);
            PunchTurn(dish, 20, 0.4f);
            co_await Seconds(0.4f);
        }
        Hide(_chickenBiteYotto);
        Hide(_chickenPieces);
        // Upside down again, since the bowl ends up on his head as a hat.
        TurnTo(dish, 180, 0.5f);
        co_await JumpTo(_bowl, _yottoAnimController->object->WorldAt() + Vec2{0, 2.45f}, 0.8f, 1, 0.5f);  // licked clean
        _clonkSFX.Play();
        _yottoAnimController->PlayAnim("level184_yitto_happy");
        _happySFX.Play();
        Say(_yottoAnimController, "Thank you. Excellent.");
        Win(1.5f);
    }
};
