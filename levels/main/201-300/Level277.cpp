// A hen sits on an egg that a cook needs. Only a loud bang gets her up.
#include "game/play/Level.h"

class Level277 : public MainLevelBase {
    FIELD(TriggerEmitter*, _baloon, _egg);
    FIELD(Toucher*, _chickSitting);
    FIELD(Dragger*, corn);
    FIELD(SceneObject*, broody, _chickStanding, _omelete, _boom, nest, startled, cactus);
    FIELD(CharacterAnimController*, chef);
    FIELD(SoundGroup, _chickSFX, _baloonSFX, _crackSFX, snapSFX);

    void OnCreate() override {
        _chickSitting->onRelease += [this] {
            if (broody->scale.y < 1.2f) return;
            snapSFX.Play();
            ScaleTo(broody, 1, 0.7f).SetEase(Ease::OutElastic);
            TurnTo(broody, 0, 0.7f).SetEase(Ease::OutElastic);
            Say(_chickSitting, "CLUCK! I'm glued to it!");
        };
        corn->onDragEnded += [this] {            // laid down before her beak
            Vec2 at = corn->object->WorldAt();
            if (_chickSitting->object->IsShown() && at.y > -2.4f && at.x > -1.3f && at.x < 0) Answer(_chickSitting, "corn");
        };
        _baloon->Get<Dragger>()->onDragStarted += [this] { Tweens::Kill(_baloon); };
        _baloon->OnEnter("CustomTag1", [this] { Pop(); });
        _baloon->Get<Dragger>()->onDragEnded += [this] {     // led there by its string
            if (_baloon->isActive && Input::IsAt(cactus, 0.6f)) Pop();
        };
        _baloon->Get<Pincher>()->onReleased += [this] {      // blown up too much
            if (_baloon->isActive && _baloon->object->scale.x > 1.3f) Pop();
        };
        _egg->OnEnter("CustomTag2", [this](Collider& pan) {
            Hide(pan.object);
            ReplaceWith(_egg, _omelete);
            _crackSFX.Play();
            chef->PlayAnim("cheering");
            TakeHat();
        });
    }

    void OnFrame() override {                    // whoever pulls her gets a long hen
        if (!_chickSitting->IsPressing) return;
        Vec2 way = Input::At() - broody->WorldAt();
        broody->scale.y = std::clamp(Length(way) / 1.4f, 1.0f, 1.9f);
        if (broody->scale.y > 1.05f) broody->turn = std::clamp(-way.x * 25, -40.0f, 40.0f);
    }

    // Who lost a nest needs another one.
    Task<> TakeHat() {
        Win(2.2f);
        co_await Seconds(0.6f);
        Tweens::Kill(startled);
        co_await JumpTo(startled, {-1.9f, 0.35f}, 0.8f, 1, 0.9f);
        chef->PlayAnim("shocked");
        Say(startled, "Cluck! Occupied!");
    }

    Task<> Pop() {
        _baloon->isActive = false;
        _boom->SetWorldAt(_baloon->object->WorldAt());
        ReplaceWith(_baloon, _boom);
        _baloonSFX.Play();
        ReplaceWith(_chickSitting, _chickStanding);
        AnswerLater(nest);
        Say(chef, "Ooh! An egg!");
        co_await Seconds(0.5f);
        _chickSFX.Play();
        co_await Seconds(0.5f);
        Hide(_boom);
    }
};
