// A safe that wants its marbles green and red in turn, like a chessboard. One of the green ones is blue.
#include "levels/SwapPlaces.h"

class LevelD19 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, items);
    FIELD(TriggerEmitter*, blueBall);
    FIELD(PictureName, greenBall);
    FIELD(SceneObject*, safeClosed, safeOpen);
    FIELD(SoundGroup, _plopSFX, _swishSFX, _doorSFX);

    SwapPlaces _balls;
    bool isGreenBallActive = false;

    void OnStart() override {
        _balls.Start(items, [this] { CheckWin(); }, _swishSFX);
        blueBall->OnEnter("CustomTag1", [this](Collider& yellow) {
            blueBall->Get<Picture>()->Become(greenBall);
            isGreenBallActive = true;
            AnswerLater(blueBall);
            Hide(yellow.object);
            _plopSFX.Play();
            CheckWin();
        });
    }

    void CheckWin() {
        if (IsOver || !isGreenBallActive) return;
        for (size_t slot = 0; slot < items.size(); ++slot) {
            size_t ball = _balls.ThingAt(slot);
            bool isGreen = ball == 0 || ball == 1 || ball == 3 || ball == 4 || ball == 6;
            if (isGreen != (slot % 2 == 0)) return;
        }
        ReplaceWith(safeClosed, safeOpen);
        _doorSFX.Play();
        _balls.Stop();
        Win(0);
    }
};
