// Three doors and one lever. The first door stays shut until its lamp is a good one.
#include "game/play/Level.h"

class LevelD9 : public MainLevelBase {
    FIELD(Toucher*, _handle1, _handle2, _handle3);
    FIELD(SceneObject*, _light1, joe, gorilla, _doorOpen1, _doorOpen2, _doorOpen3, _doorClosed1, _doorClosed2, _doorClosed3);
    FIELD(TriggerEmitter*, _brokenLight);
    FIELD(Dragger*, _light3);
    FIELD(std::vector<SceneObject*>, _faces);
    FIELD(SoundGroup, _leverSFX, _plopSFX);

    bool door1Fixed = false;
    Vec2 light1Sp, light3Sp;

    void OnStart() override {
        light1Sp = _brokenLight->object->WorldAt();
        light3Sp = _light3->object->WorldAt();
        _handle1->onPress += [this] {
            Pull(_handle1, _handle2);
            ReplaceWith(_doorClosed2, _doorOpen2);
        };
        _handle2->onPress += [this] {
            Pull(_handle2, door1Fixed ? _handle1 : _handle3);    // who is in such a hurry needn't go all the way round
            ReplaceWith(_doorOpen2, _doorClosed2);
            if (door1Fixed) OpenTheFirst();
            else ReplaceWith(_doorClosed3, _doorOpen3);
        };
        _handle3->onPress += [this] {
            Pull(_handle3, _handle1);
            ReplaceWith(_doorOpen3, _doorClosed3);
            if (door1Fixed) OpenTheFirst();
        };
        _brokenLight->onTriggerEnter2D += [this](Collider& light) {
            if (light.object == _light3->object) SwapLamps();
        };
        _light3->onDragEnded += [this] { if (IsBelow(_light3->object, light1Sp)) SwapLamps(); };
        _brokenLight->Get<Dragger>()->onDragEnded += [this] { if (IsBelow(_brokenLight->object, light3Sp)) SwapLamps(); };
    }

    // The upper half of a door will do, too. The keyhole is further down.
    static bool IsBelow(SceneObject* lamp, Vec2 socket) {
        Vec2 away = lamp->WorldAt() - socket;
        return std::abs(away.x) < 0.8f && away.y > -1.7f;
    }

    void SwapLamps() {
        if (std::exchange(door1Fixed, true)) return;
        _plopSFX.Play();
        auto* broken = _brokenLight->Get<Dragger>();
        broken->CancelDrag(false);
        broken->isActive = _light3->isActive = false;
        _light3->object->SetWorldAt(light1Sp);
        _brokenLight->object->SetWorldAt(light3Sp);
        Say(_doorClosed3->IsShown() ? _doorClosed3 : _doorOpen3, "Hey! Who turned the light off?");
        AnswerLater(_doorClosed1);
        AnswerLater(_light3);
        AnswerLater(_brokenLight);
        Show(_light1);
        if (_handle1->object->IsShown()) OpenTheFirst();
        else WaitAndDo(2, [this] { if (!IsOver) Answer(_doorClosed1, "poke"); });
    }

    void Pull(Toucher* from, Toucher* to) {
        _leverSFX.Play();
        ReplaceWith(from, to);
    }

    Task<> OpenTheFirst() {
        ReplaceWith(_doorClosed1, _doorOpen1);
        _handle1->SetEnabled(false);
        Win(4);
        joe->Get<TweenAnimation>()->Kill();
        ScaleTo(joe, 0.9f, 0.5f);
        co_await MoveTo(joe, _doorOpen1->WorldAt() + Vec2{-0.1f, -1.2f}, 0.5f);
        ReplaceWith(_faces[0], _faces[1]);
        co_await Seconds(1);
        Hide(joe);
        ReplaceWith(_doorOpen1, _doorClosed1);
        _plopSFX.Play();
        co_await Seconds(0.5f);
        Show(gorilla);                           // straight from the bath
        Answer(gorilla, "joe");
    }
};
