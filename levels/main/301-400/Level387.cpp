// He has bet that nobody can make him laugh. The feet at the end of the bed are stuffed socks; his own peep out elsewhere.
#include "game/play/Level.h"

class Level387 : public MainLevelBase {
    FIELD(Toucher*, feetToucher);
    FIELD(std::vector<SceneObject*>, kidFaces);      // calm, tickled, laughing
    FIELD(Swiper*, tape);                            // over his mouth, when he can hardly hold it back
    FIELD(SceneObject*, soles, blush, rival, pudding);
    FIELD(std::vector<SceneObject*>, socks);
    FIELD(SoundGroup, _giggleSFX, _brushSFX);
    FIELD(float, mousePosThreshold) = 0.016f;        // a stroke moves at least so far in a step
    FIELD(float, timerMax) = 2;                      // seconds of strokes until he laughs

    Vec2 lastMousePos;
    bool isPressingFeet = false, _wasStroking = false;
    float laughTimer = 0;
    size_t boyState = 0;

    void OnCreate() override {
        feetToucher->onPress += [this] {
            if (IsOver) return;
            isPressingFeet = true;
            PunchTurn(soles, 14, 0.4f);
            Tickle(0.2f);                            // a short stroke is one, too
        };
        tape->onSwiped += [this] { if (!IsOver) Burst(); };
        feetToucher->onRelease += [this] {
            if (IsOver) return;
            isPressingFeet = false;
            Say(kidFaces[0], laughTimer > 0.7f * timerMax ? "Stop! I'm going to burst!" : boyState == 1 ? "Hnnng … I'm NOT laughing!" : "Mmph! … I felt nothing.");
        };
    }

    void Look(size_t state) {
        boyState = state;
        HideAll(kidFaces);
        Show(kidFaces[state]);
    }

    void OnPhysicsStep() override {
        // A stroke may begin beside them, or be done with something.
        bool isStroking = isPressingFeet || (!Input::Touches().empty() && feetToucher->Get<Collider>()->Contains(Input::At()));
        bool wasStroking = std::exchange(_wasStroking, isStroking);
        if (isStroking && !wasStroking && !isPressingFeet && !IsOver) Tickle(0.2f);
        if (IsOver || !isStroking || Distance(Input::At(), lastMousePos) <= mousePosThreshold) return;
        Tickle(Time::STEP);
        lastMousePos = Input::At();
    }

    // What he holds back makes him red and round.
    void Tickle(float seconds) {
        laughTimer += seconds;
        float held = std::min(laughTimer / timerMax, 1.0f);
        blush->scale = {held, held};
        for (SceneObject* face : kidFaces) face->scale = {1 + 0.3f * held, 1 + 0.15f * held};
        if (boyState == 1 && laughTimer > timerMax) Burst();
        else if (boyState == 0 && laughTimer > timerMax / 2) {
            Look(1);
            _brushSFX.Play();
        }
    }

    void Burst() {
        Look(2);
        _giggleSFX.Play();
        for (SceneObject* sock : socks) {            // he kicks so much that they fly
            sock->Get<Picture>()->order = 9;
            JumpBy(sock, {sock == socks[0] ? -0.8f : 1.2f, 0.8f}, 1.5f, 1, 0.9f);
            TurnBy(sock, 320, 0.9f);
        }
        JumpTo(rival, pudding->WorldAt(), 0.5f, 1, 0.6f).OnComplete([this] {
            Hide(pudding);
            Say(rival, "Gulp. I've won a pudding!");
        });
        Win(2.2f);
    }
};
