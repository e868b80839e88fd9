// He has bet that nobody can make him laugh. The feet at the end of the bed are stuffed socks; his own peep out elsewhere.
#include "game/play/Level.h"

class Level387 : public MainLevelBase {
    FIELD(Toucher*, feetToucher);
    FIELD(std::vector<SceneObject*>, kidFaces);      // calm, tickled, laughing
    FIELD(SceneObject*, soles);
    FIELD(std::vector<SceneObject*>, socks);
    FIELD(SoundGroup, _giggleSFX, _brushSFX);
    FIELD(float, mousePosThreshold) = 0.016f;        // a stroke moves at least so far in a step
    FIELD(float, timerMax) = 2;                      // seconds of strokes until he laughs

    Vec2 lastMousePos;
    bool isPressingFeet = false;
    float laughTimer = 0;
    size_t boyState = 0;

    void OnCreate() override {
        feetToucher->onPress += [this] {
            isPressingFeet = true;
            PunchTurn(soles, 14, 0.4f);
        };
        feetToucher->onRelease += [this] {
            if (IsOver) return;
            isPressingFeet = false;
            Say(kidFaces[0], boyState == 1 ? "Phew! That was close." : "Mmph! … I felt nothing.");
            laughTimer = std::min(laughTimer, timerMax / 2);     // once tickled, he stays ticklish
            Look(0);
        };
    }

    void Look(size_t state) {
        boyState = state;
        HideAll(kidFaces);
        Show(kidFaces[state]);
    }

    void OnPhysicsStep() override {
        if (IsOver || !isPressingFeet || Distance(Input::At(), lastMousePos) <= mousePosThreshold) return;
        laughTimer += Time::STEP;
        if (boyState == 1 && laughTimer > timerMax) {
            Look(2);
            _giggleSFX.Play();
            for (SceneObject* sock : socks) {        // he kicks so much that they fly
                sock->Get<Picture>()->order = 9;
                JumpBy(sock, {sock == socks[0] ? -0.8f : 1.2f, 0.8f}, 1.5f, 1, 0.9f);
                TurnBy(sock, 320, 0.9f);
            }
            Win(0.5f);
        } else if (boyState == 0 && laughTimer > timerMax / 2) {
            Look(1);
            _brushSFX.Play();
        }
        lastMousePos = Input::At();
    }
};
