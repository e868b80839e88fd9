// A flight through things that shouldn't be up there. The worst of them is only a cloud.
#include "game/play/Level.h"

class Level522 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, rounds);
    FIELD(TriggerEmitter*, boundry, plane);
    FIELD(SceneObject*, planeBurned, stowaway, bather);
    FIELD(Swiper*, planeSwiper);
    FIELD(Text*, radio);
    FIELD(std::vector<std::string>, words);       // from the tower, for each round
    FIELD(std::string, warning);
    FIELD(SoundGroup, engineSFX, swipeSFX, crashSFX);

    static constexpr std::array PLANE_POS{1.5f, 0.0f, -1.5f};
    int _roundCount = 0, _curPos = 1;
    bool _hasCrashed = false, _isAgain = false, _isLed = false;  // led: by a finger that holds the plane
    int _bumps = 0;                               // into the same things; twice they come again

    void OnStart() override {
        engineSFX.Start();
        radio->Set(words[0]);
        boundry->OnEnter("CustomTag1", [this] {
            if (IsOver) return;
            if (std::exchange(_isAgain, false)) {
                ComeAgain();
                return;
            }
            _bumps = 0;
            SceneObject* gone = rounds[size_t(_roundCount++)];
            WaitAndDo(0.9f, [gone] { Hide(gone); });       // it flies on out of the picture while the next one comes
            if (_roundCount == 6) {
                radio->Set(words.back());
                GiveBackDuck();
                return;
            }
            Show(rounds[size_t(_roundCount)]);
            radio->Set(words[size_t(_roundCount)]);
        });
        plane->OnEnter("CustomTag2", [this](Collider& obstacle) {
            bool hasPassed = obstacle.object->WorldAt().x < plane->object->WorldAt().x + 0.2f;
            if (!hasPassed && !_isAgain && !_hasCrashed && !IsOver) Crash(obstacle.object);
        });
        planeSwiper->swipeOptions[0].onSwiped += [this] { Fly(-1); };
        planeSwiper->swipeOptions[1].onSwiped += [this] { Fly(1); };
    }

    Task<> ComeAgain() {
        co_await Seconds(1.7f);                  // whoever was hit finishes his sentence first
        radio->Set(words[size_t(_roundCount)]);
        rounds[size_t(_roundCount)]->Get<TweenAnimation>()->Restart();
    }

    // One of the bathers has lost something.
    Task<> GiveBackDuck() {
        Win(3);
        Show(stowaway);
        Show(bather);
        co_await MoveTo(bather, {0.9f, -0.2f}, 1).SetEase(Ease::OutBack);
        Say(bather, "Stop! You've got my DUCK!");
    }

    // A tap on a lane above or below is understood as well, and so is a finger that pulls the plane on to the next one.
    void OnFrame() override {
        for (const Touch& touch : Input::Touches()) {
            if (touch.isOverInterface) continue;
            float up = touch.at.y - PLANE_POS[size_t(_curPos)];
            if (touch.phase == TouchPhase::Ended && Distance(touch.startedAt, touch.at) < 0.2f && std::abs(up) > 0.6f && std::abs(touch.at.y) < 2.4f) {
                int lanes = std::abs(up) > 2.2f ? 2 : 1;
                Fly(up > 0 ? -lanes : lanes);
            }
            if (touch.phase == TouchPhase::Began) _isLed = Distance(touch.at, plane->object->WorldAt()) < 0.9f;
            else if (_isLed && std::abs(touch.at.y - touch.startedAt.y) > 1 && std::abs(up) > 1) Fly(up > 0 ? -1 : 1);
        }
    }

    void Fly(int lanes) {
        if (_hasCrashed || IsOver) return;
        _curPos = std::clamp(_curPos + lanes, 0, 2);
        swipeSFX.Play();
        MoveToY(plane, PLANE_POS[size_t(_curPos)], 0.1f);
    }

    Task<> Crash(SceneObject* obstacle) {
        _hasCrashed = true;
        crashSFX.Play();
        Answer(obstacle, "plane");
        for (bool isBurned : {true, false, true, false}) {
            planeBurned->SetShown(isBurned);
            co_await Seconds(0.1f);
        }
        Show(planeBurned);
        if (++_bumps == 3) {
            Fail(0);
            co_return;
        }
        _isAgain = true;
        radio->Set(warning);
        _hasCrashed = false;
        co_await Seconds(0.6f);
        Hide(planeBurned);
    }
};
