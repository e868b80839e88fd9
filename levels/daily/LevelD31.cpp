// Hide and seek in the attic. A lantern goes from hand to hand until it lights the drawer that giggles.
#include "game/play/Level.h"

class LevelD31 : public MainLevelBase {
    FIELD(SceneObject*, _secLight, _thirdLight, _fourthLight, _thief, dresserUp, hookReach, _shadow1, _shadow2, _openCabinet, oldHider);
    FIELD(TriggerEmitter*, _secHand, _pan, matchbox);
    FIELD(Toucher*, _ball, plank, _drawer, _cabinet);
    FIELD(Dragger*, litLantern);
    FIELD(std::vector<Dragger*>, weights);
    FIELD(SceneObject*, _lightJumpPos, _police2, _greenBall, _panTranform);
    FIELD(std::vector<SceneObject*>, _ballPath);
    FIELD(SoundGroup, lightSFX, dropSFX, rollSFX, flySFX, gotchaSFX, creakSFX);

    double _takenAt = 0;

    void OnStart() override {
        _secHand->OnEnter("Object", [this](Collider& lantern) { LightIt(lantern.object); });
        matchbox->OnEnter("Object", [this](Collider& lantern) {  // or the match comes to it
            _secLight->SetWorldAt(lantern.object->WorldAt());
            LightIt(lantern.object);
        });
        _pan->OnEnter("Object2", [this](Collider& lantern) {
            ReplaceWith(lantern.object, _thirdLight);
            dropSFX.Play();
            _ball->isActive = plank->isActive = true;
        });
        _ball->onRelease += [this] { Roll(); };  // tapped, or pulled out
        plank->onPress += [this] { Launch(); };  // a finger is as heavy as a ball
        for (Dragger* weight : weights) weight->onDragEnded += [this, weight] {  // and so is a bear, on the upper end
            Vec2 at = weight->object->WorldAt() - Vec2{0.95f, -2.3f};
            if (!plank->isActive || !_thirdLight->IsShown() || std::abs(at.x) > 0.6f || std::abs(at.y) > 0.7f) return;
            Launch();
        };
        litLantern->onDragStarted += [this] { _takenAt = Time::now; };
        litLantern->onDragEnded += [this] {      // a throw will do
            float top = Input::At().x > 1.2f ? -0.4f : -0.8f;  // Granny's hair is no aim
            if (Time::now - _takenAt > 0.6 || Input::At().y < top) return;
            _thirdLight->SetWorldAt(_secLight->WorldAt());
            ReplaceWith(_secLight, _thirdLight);
            Fly();
        };
        _drawer->onRelease += [this] {           // pulled out, too
            ReplaceWith(_drawer, _thief);
            gotchaSFX.Play();
            _police2->Get<CharacterAnimController>()->PlayAnim("cheering");
            Win(4);
            ComeOut();
        };
        _cabinet->onClick += [this] {
            Show(_openCabinet);
            creakSFX.Play();
            Answer(_openCabinet, "poke");
        };
    }

    void OnFrame() override {                    // the ball gets off a slanting shelf, too
        if (_ball->isActive && Input::IsTilted()) Roll();
    }

    // Somebody else has been hiding rather well.
    Task<> ComeOut() {
        _cabinet->isActive = false;
        co_await Seconds(1.3f);
        Show(_openCabinet);
        creakSFX.Play();
        Show(oldHider);
        co_await JumpBy(oldHider, {0.5f, -0.4f}, 0.2f, 1, 0.4f);
        Answer(oldHider, "_thief");
    }

    Task<> LightIt(SceneObject* lantern) {
        ReplaceWith(lantern, _secLight);
        AnswerLater(_police2);
        AnswerLater(matchbox);
        lightSFX.Play();
        if (Input::IsDown()) Input::HandOver(*_secLight);  // carried on to the spoon in one go
        co_await Seconds(0.5f);
        TiltTo(_police2, {0, 180}, 0.5f);
    }

    Task<> Roll() {
        _ball->isActive = plank->isActive = false;
        AnswerLater(_ball);
        std::vector<Vec2> path;
        for (SceneObject* point : _ballPath) path.push_back(point->WorldAt());
        rollSFX.Play();
        TurnTo(_ball, 90, 1);
        MoveAlong(_greenBall, path, 1.5f);
        co_await Seconds(0.6f);
        Launch();
    }

    // One end of the plank goes down, and the lantern flies off the other.
    Task<> Launch() {
        _ball->isActive = plank->isActive = false;  // only once
        co_await TurnTo(_panTranform, -25, 0.2f);
        Fly();
    }

    Task<> Fly() {
        flySFX.Play();
        co_await JumpTo(_thirdLight, _lightJumpPos->WorldAt(), 2, 1, 1);
        ReplaceWith(_shadow1, _shadow2);
        ReplaceWith(_thirdLight, _fourthLight);
        Show(_drawer);
        Hide(hookReach);
        AnswerLater(dresserUp);
    }
};
