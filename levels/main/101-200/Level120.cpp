// Three doors are locked. The fourth is further along the wall.
#include "levels/main/101-200/WideScene.h"

class Level120 : public WideScene {
    FIELD(TriggerEmitter*, _fourthDoor);
    FIELD(Dragger*, _doors, key);
    FIELD(SceneObject*, _happyMan, _thinkingMan, exitSign, lastDoor, courier, smoke, pizza);
    FIELD(SoundGroup, slideSFX, openSFX);

    bool _hasShaken = false;

    void OnCreate() override {
        PlayOnTheWay(_doors, slideSFX);
        _doors->onDragStarted += [this] { _hasShaken = false; };
        _doors->onDrag += [this] {                // pulled the wrong way, it shows at least that it is loose
            float way = Input::At().x - Input::Touches()[0].startedAt.x;
            if (way < 0.5f || _doors->object->WorldAt().x < -0.01f || std::exchange(_hasShaken, true)) return;
            Juice::Shake(_doors);
            slideSFX.Play();
            Say(exitSign, "The other way!");
        };
        for (Dragger* one : {_thinkingMan->Get<Dragger>(), key}) one->onDragEnded += [this, one] {
            if (one->object->WorldAt().x < 1.8f || _doors->object->WorldAt().x < -1) return;  // out to the right: the wall comes along
            MoveToX(_doors, -2.6f, 1);
            slideSFX.Play();
        };
        _fourthDoor->OnEnter("CustomTag1", [this] { Leave(); });
        _thinkingMan->Get<TriggerEmitter>()->OnEnter("CustomTag1", [this](Collider& key) {  // he takes it along
            if (key.object->Parent() == _thinkingMan) return;
            key.Get<Dragger>()->CancelDrag();
            key.object->SetParent(_thinkingMan);
            key.object->SetWorldAt(_thinkingMan->WorldAt() + Vec2{0.5f, 0.6f});
            key.Get<Picture>()->order = 30;      // not behind his shirt
            if (!SeesExit()) Answer(_thinkingMan, "key");
        });
    }

    bool SeesExit() const { return lastDoor->WorldAt().x < 3.2f; }    // a bit of it

    // With the key in his hand he needs only to see the door.
    void OnFrame() override {
        if (_doors->isActive && !Input::IsDown() && key->object->Parent() == _thinkingMan && SeesExit()) Leave();
    }

    Task<> Leave() {
        if (!std::exchange(_doors->isActive, false)) co_return;
        AnswerLater(lastDoor);
        ReplaceWith(_thinkingMan, _happyMan, true);
        Tweens::Kill(_doors);
        float rest = std::min(-3.2f - _doors->object->WorldAt().x, 0.0f);  // the whole door is seen when it opens
        MoveBy(_doors, {rest, 0}, 1);
        co_await MoveTo(_happyMan, _fourthDoor->object->WorldAt() + Vec2{rest - 1.35f, -1.2f}, 1.5f);
        Win(4.6f);
        openSFX.Play();
        ReplaceWith(lastDoor, courier);
        Hide(smoke);                              // it goes out first
        Say(courier, "Somebody ordered a pizza?");
        co_await Seconds(1.5f);
        pizza->SetParent(nullptr);               // so there is no need to leave
        pizza->Get<Picture>()->order = 6;
        co_await JumpTo(pizza, _happyMan->WorldAt() + Vec2{-0.1f, 0.85f}, 0.5f, 1, 0.5f);
        Say(_happyMan, "Dinner! I'm staying!");
        _happyMan->Get<CharacterAnimController>()->looks = Looks::Left;
        for (SceneObject* one : {_happyMan, pizza}) MoveBy(one, {-1.3f, -0.8f}, 1.2f);
    }
};
