// A car won't start on a level road. Who turns the phone gives it a slope, or who tips the road with a finger.
#include "game/GameManager.h"
#include "game/play/Level.h"

class Level64 : public MainLevelBase {
    FIELD(CharacterAnimController*, _mirsaAnimController);
    FIELD(std::vector<SceneObject*>, _objects);
    FIELD(SceneObject*, _car, _sweats, tarvo, chasing);
    FIELD(Swiper*, lower, raise);                // the ends of the road
    FIELD(SoundGroup, girlSFX, correctSFX);

    Orientation _before = Orientation::Upright;
    bool _isTilted = false, _isBackwards = false, _isRoadTilted = false;
    float _steepFor = 0, _calmFor = 1;

    void OnStart() override {
        _mirsaAnimController->PlayStandardAnim("level84_mirsa_struggling");
        girlSFX.Play();
        for (Swiper* end : {lower, raise}) end->swipeOptions[0].onSwiped += [this] { _isRoadTilted = true; };
    }

    void OnFrame() override {
        if (IsOver || GameManager::IsGamePaused()) return;
        // A phone that is tilted far enough is as good as a turned one.
        float slope = Input::Acceleration().x;
        _calmFor = std::abs(slope) > 1.2f ? 0 : _calmFor + Time::delta;
        if (_calmFor < 0.15f) slope = 0;                               // shaking is no slope
        if (slope > 0.17f && !std::exchange(_isTilted, true)) Say(_mirsaAnimController, "It moves! More!");
        if (slope < 0.1f) _isTilted = false;
        if (slope < -0.25f && !std::exchange(_isBackwards, true)) RollBack();
        if (slope > -0.1f) _isBackwards = false;
        _steepFor = slope > 0.4f ? _steepFor + Time::delta : 0;
        Orientation now = _steepFor > 0.3f || _isRoadTilted ? Orientation::Right : Input::orientation, before = std::exchange(_before, now);
        if (now != before && now != Orientation::Upright && now != Orientation::Right) Say(_mirsaAnimController, "Not backwards!");
        if (now != Orientation::Right) return;
        ReplaceWith(_objects[0], _objects[1]);
        _mirsaAnimController->PlayStandardAnim("level84_mirsa_relaxed");
        for (auto* wheel : _car->GetInParts<TweenAnimation>()) wheel->Play();
        MoveBy(_car, {5.5f, 0}, 2.4f).SetEase(Ease::InSine);
        Hide(_sweats);
        correctSFX.Play();
        RunAfter();
        Win(4.4f);
    }

    // Round the world and back.
    Task<> RunAfter() {
        co_await Seconds(0.9f);
        ReplaceWith(_objects[1], chasing);
        MoveBy(tarvo, {2.2f, 0}, 1.7f);
        Say(chasing, "Hey! Wait for me!");
        co_await Seconds(1.7f);
        Tweens::Kill(_car);
        _car->SetWorldAt({-6, _car->WorldAt().y});
        MoveToX(_car, -2.4f, 1).SetEase(Ease::OutSine);
        Say(_mirsaAnimController, "There you are! I was looking for you.");
    }

    void RollBack() {
        Say(tarvo, "Help! Wrong way!");
        for (SceneObject* pushed : {_car, tarvo}) MoveBy(pushed, {-0.5, 0}, 0.6f).SetEase(Ease::OutSine).SetLoops(2, Loop::Yoyo);
    }
};
