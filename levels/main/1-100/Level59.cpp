// Water lies in a car's way. Without sun it freezes.
#include "game/play/Level.h"

class Level59 : public MainLevelBase {
    FIELD(TriggerEmitter*, _sun);
    FIELD(Toucher*, _car);
    FIELD(SceneObject*, cloud);
    FIELD(Picture*, _water, _ice);
    FIELD(SceneObject*, shade, duck, body, marks);
    FIELD(std::vector<Vec2>, _carWinPath, _carFailPath);
    FIELD(SoundGroup, splashSFX, freezeSFX);

    bool _canPass = false, _isWaiting = false, _isUnderThumb = false;

    void OnCreate() override {
        auto* timer = _sun->GetOrAdd<TimerBehaviour>();
        auto cover = [this, timer] {
            timer->StartTimer(2, [this] { Freeze(); });
            Show(shade);
            Say(duck, "Brrr! Wait, it's only just freezing!");
        };
        auto uncover = [this, timer] {
            timer->StopTimer();
            _isWaiting = false;
            if (!_canPass) Hide(shade);
        };
        _sun->OnEnter("CustomTag1", cover);
        _sun->OnExit("CustomTag1", uncover);
        auto* dragger = _sun->Get<Dragger>();
        dragger->onDragStarted += [this, timer, cover] {  // a thumb that stays on it covers it, too
            if (_canPass || shade->IsShown()) return;
            _isUnderThumb = true;
            timer->StartTimer(0.7f, cover);
        };
        dragger->onDrag += [this, dragger, uncover] {
            if (_isUnderThumb && dragger->WayFromHome() > 0.15f) _isUnderThumb = false, uncover();
        };
        dragger->onDragEnded += [this, dragger, uncover] {  // the sun to the cloud is as good as the cloud to the sun
            if (_canPass) return;
            if (Distance(_sun->object->WorldAt(), cloud->WorldAt()) < 1.2f) return void(MoveTo(cloud, dragger->InitialPosition, 0.8f));
            uncover();
            Say(_sun, "I'm staying. Somebody has to cover me!");
        };
        cloud->Get<Dragger>()->onDragEnded += [this] { // nearly there is there, and the ice needs it there
            if (_canPass || Distance(cloud->WorldAt(), _sun->object->WorldAt()) < 1.8f) MoveTo(cloud, _sun->object->WorldAt(), 0.4f);
            else if (cloud->WorldAt().y < 0.5f) Answer(_sun, "poke");  // shade over the water doesn't cool it
        };
        _car->onPress += [this] { Drive(); };
    }

    void OnFrame() override {                    // on ice it also rolls
        if (_canPass && _car->isActive && Input::Acceleration().x > 0.4f) Drive();
    }

    void Freeze() {
        freezeSFX.Play();
        _sun->isActive = false;
        FadeTo(_water, 0, 0.5f).OnComplete([this] { Hide(_water); });
        Show(_ice);
        FadeTo(_ice, 0, 0.5f).From();
        _canPass = true;
        if (_isWaiting) Drive();
    }

    void Drive() {
        if (!_canPass && shade->IsShown()) {     // nearly right
            _isWaiting = true;
            return Say(_car, "Beep! I'll wait for the ice.");
        }
        _car->isActive = false;
        MoveAlong(_car, _canPass ? _carWinPath : _carFailPath, 3, PathKind::Curved, true).SetEase(Ease::InOutSine);
        if (_canPass) {
            WaitAndDo(0.8f, [this] { TurnBy(body, -360, 1); });  // a pirouette
            WaitAndDo(1.9f, [this] { Show(marks); });
            Win(3);
        } else {
            _sun->Get<TimerBehaviour>()->StopTimer();  // or the water would freeze above the car
            splashSFX.Play();
            Say(duck, "Quack! Cars can't swim. They can only skate.");
            Fail(3);
        }
    }
};
