// A safe that wants its marbles green and red in turn, like a chessboard. One of the green ones is blue.
#include "levels/SwapPlaces.h"

// Lets marbles change places until the colours alternate, and lets the yellow ball turn the blue
// one green. SwapPlaces keeps the order and is given CheckWin to call; the mixing calls it as
// well, since the colour may be the last thing missing. Tap merely sends yellow to blue, and the
// contact between them does the rest.
class LevelD19 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, items);
    FIELD(TriggerEmitter*, blueBall);
    FIELD(PictureName, greenBall);
    FIELD(SceneObject*, safeClosed, safeOpen, cat, yellowBall);
    FIELD(SoundGroup, _plopSFX, _swishSFX, _doorSFX, rollSFX);

    SwapPlaces _balls;
    bool isGreenBallActive = false;
    TapPair<SceneObject*> _taps;

    void OnStart() override {
        _balls.Start(items, [this] { CheckWin(); }, _swishSFX);
        for (SceneObject* item : items)
            item->Get<Dragger>()->onDragEnded += [this, item] {
                _balls.swapsOnTaps = true;
                // Hidden things don't count, such as the yellow ball once it is used up.
                auto isAt = [&](SceneObject* place) { return place->IsShown() && Distance(item->WorldAt(), place->WorldAt()) < 0.8f; };
                if (isAt(cat)) Answer(cat, "safeClosed");
                else if (isAt(safeClosed)) Answer(safeClosed, "drop");
                else if (isAt(yellowBall) && item != blueBall->object) Answer(item, "yellowBall");
            };
        for (SceneObject* one : {yellowBall, blueBall->object}) {    // tapped quickly, one after the other, as marbles change places
            auto* dragger = one->Get<Dragger>();
            dragger->onDragEnded += [this, one, dragger] {
                // The yellow ball must also be within 0.1 of its home, so that pulling it about is
                // no tap. The blue one is spared this test.
                bool isTapped = Input::IsAt(one, 0.5f) && (one != yellowBall || dragger->WayFromHome() < 0.1f);
                if (isTapped) Tap(one);
            };
        }
        blueBall->OnEnter("CustomTag1", [this](Collider& yellow) {
            blueBall->Get<Picture>()->Become(greenBall);
            isGreenBallActive = true;
            AnswerLater(blueBall);
            Hide(yellow.object);
            _plopSFX.Play();
            CheckWin();
        });
    }

    void Tap(SceneObject* one) {
        if (!_taps.Tap(one) || isGreenBallActive) return;
        _balls.swapsOnTaps = false;              // the next marble tapped begins a pair of its own
        DragByItself(yellowBall->WorldAt(), blueBall->object->WorldAt());
    }

    void CheckWin() {
        if (IsOver) return;
        for (size_t slot = 0; slot < items.size(); ++slot) {
            size_t ball = _balls.ThingAt(slot);
            // Balls are known by their index, not by their picture. Ball 3 fits slots 0, 2, 4 and
            // so on; in slot 1 it ends the check.
            bool isGreen = ball == 0 || ball == 1 || ball == 3 || ball == 4 || ball == 6;
            if (isGreen != (slot % 2 == 0)) return;
        }
        // The right order is not enough while the blue ball is still blue.
        if (!isGreenBallActive) return Answer(blueBall, "poke");
        ReplaceWith(safeClosed, safeOpen);
        _doorSFX.Play();
        _balls.Stop();
        PushThemOff();
    }

    // She did say so.
    Task<> PushThemOff() {
        Win(4.2f);
        co_await Seconds(0.9f);
        co_await JumpTo(cat, {-2.05f, 0.1f}, 0.6f, 1, 0.6f);
        Answer(cat, "items");
        co_await Seconds(0.8f);
        rollSFX.Play();
        float x = -2.7f;
        for (SceneObject* ball : items) {
            // x grows before it is used, so the first ball goes to -2.17 and the second to -1.64.
            MoveTo(ball, {x += 0.53f, -3}, 0.7f).SetEase(Ease::OutBounce);
            co_await Seconds(0.08f);
        }
        Answer(cat, "tray");
    }
};
