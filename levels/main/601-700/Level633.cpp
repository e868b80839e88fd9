// Take nothing away. Nothing is a zero, and it's written in chalk.
#include "game/play/Level.h"

// Accepts 22 as the answer once the zero has gone from the board. It can be rubbed out by what
// enters zeroTE or by a finger, or be dragged off, and each way ends in TakeAway, which sets
// canPass. The order is free: an early 22 is remembered in _isTold, and then taking the zero away
// brings the grade at once. zeroTE's isActive is the shared latch, so that the zero goes only
// once.
class Level633 : public MainLevelBase {
    FIELD(TriggerEmitter*, zeroTE);
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(CharacterAnimController*, teacher);
    FIELD(Drawable*, zero);
    FIELD(Dragger*, zeroDragger);
    FIELD(std::vector<SceneObject*>, digits);
    FIELD(SceneObject*, mark, nought);
    FIELD(SoundGroup, rubSFX);

    bool canPass = false, _isTold = false;
    float _rubbed = 0;                           // how far a finger has wiped the zero to and fro
    Vec2 _wasAt;

    void OnCreate() override {
        zeroTE->OnEnter("CustomTag1", [this] { RubOut(); });
        zeroDragger->onDragStarted += [this] {
            _rubbed = 0;
            _wasAt = Input::At();
        };
        zeroDragger->onDrag += [this] {          // a finger takes chalk away, too
            // Adds up the path and not the distance from the start: six strokes of 0.4 make 2.4
            // and rub the zero out. Staying within 0.5 of home tells rubbing from pulling it away.
            _rubbed += Distance(Input::At(), std::exchange(_wasAt, Input::At()));
            if (_rubbed > 2 && zeroDragger->WayFromHome() < 0.5f) RubOut();
        };
        // Pulled from its place it's taken away as well.
        zeroDragger->onDragEnded += [this] {
            if (!zeroTE->isActive || zeroDragger->WayFromHome() < 0.3f) return;
            // The latch goes off before the drag is cancelled, so if cancelling should end the
            // drag through this handler again, the check above stops it.
            zeroTE->isActive = false;
            zeroDragger->CancelDrag();
            zeroDragger->isActive = false;
            Say(zeroDragger, "Bye! It was nothing.");
            MoveBy(zeroDragger, {6, 0}, 2).SetEase(Ease::InQuad).SetDelay(0.8f);
            TurnBy(zeroDragger, -720, 2).SetEase(Ease::InQuad).SetDelay(0.8f);
            TakeAway();
        };
        numberKeyboard->onSubmit += [this](int number) {
            if (IsOver) return;
            if (number == 22 && canPass) {
                Grade();
                return;
            }
            // The first early 22 is a warning, the second one falls through and fails. Other
            // numbers leave _isTold alone, because the left side is tested first.
            if (number == 22 && !std::exchange(_isTold, true)) return Say(teacher, "But it's still on the board. TAKE it away!");
            Say(teacher, number == 22 ? "But it's still on the board. TAKE it away!"
                         : number == 202 && canPass ? "202? Have another look at the board!"
                         : number == 202 ? "You took nothing away? I said: take NOTHING away!"
                                         : "Nothing could be more wrong.");
            Fail(0);
        };
    }

    void RubOut() {
        if (!std::exchange(zeroTE->isActive, false)) return;
        zeroDragger->CancelDrag(true);
        zeroDragger->isActive = false;
        // Hidden only when the fade is done, or nobody would see it fade.
        FadeTo(zero, 0, 0.5f).OnComplete([this] { Hide(zeroDragger); });
        rubSFX.Play();
        TakeAway();
    }

    void TakeAway() {
        canPass = true;
        if (_isTold) Grade();                    // the answer was right already
    }

    // One point for the player. And somebody knows where he is worth something.
    Task<> Grade() {
        Win(4);
        // The outer digits close the gap by 0.5 from each side, so digits needs the left one first
        // and the right one second.
        MoveBy(digits[0], {0.5f, 0}, 0.4f);
        MoveBy(digits[1], {-0.5f, 0}, 0.4f);
        teacher->PlayAnim("clapping");
        co_await Seconds(0.6f);
        Show(mark);
        Say(teacher, "Right! One point.");
        co_await Seconds(1.4f);
        Show(nought);
        TurnBy(nought, 720, 0.8f);
        co_await MoveTo(nought, mark->WorldAt() + Vec2{0.38f, 0}, 0.8f).SetEase(Ease::OutQuad);
        Say(nought, "TEN! I'm not nothing any more!");
    }
};
