// A dog with a sledge under a cloud that is only a little too warm.
#include "game/play/Level.h"

class Level440 : public MainLevelBase {
    FIELD(TriggerEmitter*, _cloud);
    FIELD(Swiper*, peakCold);
    FIELD(SceneObject*, _cloudSnow, _snow, _dog, _dog2, ice, sledge, hills, winter, snowDog);
    FIELD(SoundGroup, _rainSFX, _ghostSFX, _dogLoveSFX, _slideSFX, sneezeSFX);

    Sound rainLoopResult;

    void OnStart() override {
        rainLoopResult = _rainSFX.Start();
        _cloud->OnEnter("CustomTag2", [this] { Freeze(); });
        _cloud->Get<Dragger>()->onDragEnded += [this] {
            if (Distance(_cloud->object->WorldAt(), ice->WorldAt()) < 1) Answer(_cloud, "ice");
            else if (Distance(_cloud->object->WorldAt(), _dog->WorldAt()) < 1.3f) Answer(_dog, "poke");
            else if (_cloud->object->IsShown() && _cloud->object->WorldAt().x < 1) Answer(_cloud, "poke");  // half the way
            else if (_cloud->object->IsShown() && _cloud->Get<Dragger>()->WayFromHome() > 0.5f) Answer(_dog, "brolly");  // away, so that he is dry
        };
        _dog->Get<Toucher>()->onRelease += [this] {          // carried up there himself
            if (Input::At().x < 0 && Input::At().y > -1.5f) Answer(peakCold, "sledge");
        };
        peakCold->swipeOptions[0].onSwiped += [this] {       // the mountain won't come to the cloud
            if (_cloud->isActive && _cloud->object->IsShown()) MoveTo(_cloud, {-1.4f, 0.9f}, 0.9f);
        };
    }

    Task<> Freeze() {
        Vec2 home = _cloudSnow->WorldAt();
        ReplaceWith(_cloud, _cloudSnow, true);       // where the cold has caught it
        rainLoopResult.Stop();
        _ghostSFX.Play();
        Say(_cloudSnow, "Brrr! I feel flaky.");
        co_await Seconds(0.9f);
        co_await MoveTo(_cloudSnow, home, 0.9f);
        Say(_cloudSnow, "A … a … ATCHOO!");
        co_await Seconds(0.5f);
        sneezeSFX.Play();
        ShakePlace(_cloudSnow, 0.5f, {0.15f, 0.1f});
        Show(_snow);
        co_await Seconds(1.5f);
        ReplaceWith(hills, winter);
        _dogLoveSFX.Play();
        Hide(sledge);
        ReplaceWith(_dog, _dog2);
        Say(_dog2, "WOOOF!");
        _slideSFX.Play();
        Win(4);
        co_await MoveAlong(_dog2, {_dog2->WorldAt(), {1.2f, -1.5f}, {0.2f, -1.45f}}, 1.6f).SetEase(Ease::InOutSine);
        _ghostSFX.Play();                        // he hasn't learnt to brake
        ReplaceWith(_dog2, snowDog, false);
        ShakeTurn(snowDog, 0.6f, 8);
        Say(snowDog, "Woof! AGAIN!");
    }
};
