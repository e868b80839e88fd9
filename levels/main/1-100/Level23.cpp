// Two men with a bat frighten a third one. All they want is their ball, and that lies behind the hole in the window.
#include "game/play/Level.h"

class Level23 : public MainLevelBase {
    FIELD(Snapper*, snapper);
    FIELD(SceneObject*, gangsterArmPivot, gangster1AngryFace, gangster1HappyFace, gangster2AngryFace, gangster2HappyFace);
    FIELD(SceneObject*, manScared, manHappy, onHisHead, batter, oldMan);
    FIELD(Toucher*, window);
    FIELD(std::vector<Toucher*>, gangsters);
    FIELD(SoundGroup, ahaSFX, ihihiSFX, bonkSFX, crashSFX);

    void OnCreate() override {
        ahaSFX.Play();
        Tween arm = TurnTo(gangsterArmPivot, 45, 1).SetEase(Ease::OutSine).SetLoops(FOREVER, Loop::Yoyo);
        snapper->Get<Dragger>()->onDragEnded += [this] {
            if (!IsOver && Distance(snapper->object->WorldAt(), onHisHead->WorldAt()) < 0.3f) Answer(oldMan, "snapper");
        };
        window->onPress += [this] { DropBall(); };
        window->GetOrAdd<ShakeDetector>()->onShake += [this] { DropBall(); };
        for (Toucher* player : gangsters) player->onRelease += [this] {  // sent to fetch it
            if (Input::IsAt(window, 0.9f)) DropBall();
        };
        snapper->onSnapped += [this, arm](TriggerEmitter*) mutable {
            arm.Kill();
            TurnTo(gangsterArmPivot, 60, 0.5f);
            ReplaceWith(gangster1AngryFace, gangster1HappyFace);
            ReplaceWith(gangster2AngryFace, gangster2HappyFace);
            ReplaceWith(manScared, manHappy);
            ihihiSFX.Play();
            Win(2);
            PlayOn();
        };
    }

    // Nobody catches a ball that is only nudged on his head.
    void OnFrame() override { snapper->isActive = Distance(snapper->object->WorldAt(), onHisHead->WorldAt()) > 0.2f; }

    Task<> DropBall() {
        if (!std::exchange(window->isActive, false)) co_return;
        AnswerLater(window);
        Show(snapper);
        auto* ball = snapper->Get<Dragger>();
        ball->isActive = false;
        co_await JumpTo(snapper, onHisHead->WorldAt(), 0.3f, 1, 0.5f);
        bonkSFX.Play();
        Say(manScared, "Ouch!");
        ball->UpdateAutoResetPosition();
        ball->isActive = true;
    }

    // And so it begins again.
    Task<> PlayOn() {
        co_await Seconds(0.6f);
        co_await JumpTo(snapper, window->object->WorldAt(), 0.8f, 1, 0.5f);
        Hide(snapper);
        crashSFX.Play();
        ShakePlace(window, 0.4f);
        TurnTo(window, -11, 0.5f).SetEase(Ease::OutBounce);  // now it is the frame
        Say(batter, "Oops. Sorry!");
    }
};
