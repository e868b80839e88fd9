// The little island is the top of a volcano. Pulled up, it erupts, and its smoke covers the sun.
#include "game/play/Level.h"

class Level326 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsaAnimController);
    FIELD(Swiper*, _volcano);
    FIELD(Dragger*, cloud, parasol);
    FIELD(Toucher*, mirsa);
    FIELD(SceneObject*, _lava, _explode, _clouds, palm);
    FIELD(SoundGroup, _oceanLoopSFX, _openSFX, _crashSFX, _landSFX);

    static constexpr float SEA = -1.2f;

    void OnStart() override {
        _oceanLoopSFX.Start();
        _mirsaAnimController->PlayStandardAnim("level132_mirsa_disturbed");
        for (auto& anywhereButDown : _volcano->swipeOptions)
            anywhereButDown.onSwiped += [this] {
                if (Input::At().y > SEA) Erupt();  // its foot is under water, where nobody takes hold of it
            };
        cloud->onDragEnded += [this] {           // above her head or before the sun's rays is where a cloud belongs
            if (!IsOver && cloud->object->WorldAt().x < 1) Answer(_mirsaAnimController, "cloud");
        };
        parasol->onDragEnded += [this] {
            if (_volcano->isActive && Distance(parasol->object->WorldAt(), {-1.35f, -0.2f}) < 1.1f) Answer(_mirsaAnimController, "parasol");
        };
        mirsa->onRelease += [this] {             // she would go to the palm tree
            if (_volcano->isActive && Distance(Input::At(), _volcano->object->WorldAt() + Vec2{0.2f, 1}) < 1.3f) Answer(_volcano, "poke");
        };
    }

    Task<> Erupt() {
        if (!std::exchange(_volcano->isActive, false)) co_return;
        _openSFX.Play();
        MoveBy(_volcano, {0, 1}, 1).SetEase(Ease::Linear);
        co_await Seconds(1.2f);
        Show(_lava);
        Show(_explode);
        _mirsaAnimController->PlayStandardAnim("level132_mirsa_surprised");
        _crashSFX.Play();
        TurnBy(palm, 170, 0.7f);
        MoveBy(palm, {-0.5f, 9}, 0.9f);
        co_await Seconds(1);
        Show(_clouds);
        co_await Seconds(1);
        Hide(_explode);
        co_await Seconds(1.5f);
        _mirsaAnimController->PlayStandardAnim("level132_mirsa_happy");
        Say(_mirsaAnimController, "I said SOME shade!");
        Win(3.4f);
        co_await Seconds(1.2f);
        palm->Get<Picture>()->order = 5;         // what goes up
        palm->turn = 0;
        palm->scale = {2.3f, 2.3f};
        palm->SetWorldAt({0.3f, 6});
        co_await MoveTo(palm, {0.3f, -1.9f}, 0.5f).SetEase(Ease::InQuad);
        _landSFX.Play();
        PunchScale(palm, {0.3f, -0.3f}, 0.5f);
        Say(_mirsaAnimController, "THAT one would have been enough!");
    }
};
