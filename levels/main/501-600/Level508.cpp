// A table so long that the biggest doughnut, at its far end, looks like the smallest.
#include "game/play/Level.h"

class Level508 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsaAnimController);
    FIELD(TarvoAnimController*, _turvoAnimController);
    FIELD(TriggerEmitter*, _tablePlateTrigger);
    FIELD(Dragger*, _plateTurvo);
    FIELD(Toucher*, _blueDonut, mirsa);
    FIELD(Swiper*, table);
    FIELD(std::vector<SceneObject*>, bites);
    FIELD(SceneObject*, giant);
    FIELD(SoundGroup, placeSFX, biteSFX);

    bool _isPinched = false;

    void OnStart() override {
        _mirsaAnimController->PlayAnim("level86_mirsa_thinking");
        _turvoAnimController->PlayAnim("level151_tarvo_sitting_happy");
        _blueDonut->isActive = false;
        _blueDonut->Get<Collider>()->SetEnabled(false);
        _plateTurvo->onDragStarted += [this] { _turvoAnimController->PlayAnim("level151_tarvo_sitting_scared"); };
        _plateTurvo->onDragEnded += [this] {
            _turvoAnimController->PlayAnim("level151_tarvo_sitting_happy");
            if (!_plateTurvo->isActive || _plateTurvo->object->scale.x < 0.8f) return;
            _plateTurvo->UpdateAutoResetPosition();  // stays there for the next pull
            Say(_mirsaAnimController, "It's growing! Closer!");
        };
        for (Pincher* spread : {_plateTurvo->Get<Pincher>(), table->Get<Pincher>()})
            spread->onPinch += [this](float) {   // nearer is bigger, not this
                if (_plateTurvo->isActive && !std::exchange(_isPinched, true)) Answer(_plateTurvo, "poke");
            };
        _tablePlateTrigger->OnEnter("Object", [this] {
            if (!_plateTurvo->isActive) return;
            bool isForMirsa = _plateTurvo->object->WorldAt().x < -0.7f;
            _plateTurvo->CancelDrag();
            _plateTurvo->isActive = false;
            _plateTurvo->object->SetWorldAt(_tablePlateTrigger->object->WorldAt());
            _blueDonut->isActive = true;
            _blueDonut->Get<Collider>()->SetEnabled(true);
            _plateTurvo->GetOrAdd<Toucher>()->onPress += [this] { Eat(); };
            AnswerLater(_mirsaAnimController);
            AnswerLater(_turvoAnimController);
            AnswerLater(_plateTurvo);
            placeSFX.Play();
            Say(_mirsaAnimController, "WOW!");
            if (isForMirsa) WaitAndDo(1, [this] { Eat(); });
            else WaitAndDo(2.5f, [this] { if (!IsOver) Answer(_mirsaAnimController, "poke"); });  // it's for her
        });
        // Whoever pulls the table towards himself gets what stands on it.
        table->swipeOptions[0].onSwiped += [this] { PullTable(); };
        _blueDonut->onPress += [this] { Eat(); };
        mirsa->onRelease += [this] {             // she may come for it herself
            if (!Input::IsAt(_plateTurvo, 1.2f)) return;
            PullTable();
            WaitAndDo(_plateTurvo->isActive ? 1.7f : 0, [this] { Eat(); });
        };
    }

    void PullTable() {
        if (_plateTurvo->isActive) MoveTo(_plateTurvo, _tablePlateTrigger->object->WorldAt(), 0.7f);
    }

    void Eat() {
        if (IsOver) return;
        _mirsaAnimController->PlayAnim("level151_mirsa_happy");
        ShowAll(bites);
        biteSFX.Play();
        Win(3.8f);
        ComeNearer();
    }

    // He, too, was only far away.
    Task<> ComeNearer() {
        co_await Seconds(1);
        ReplaceWith(_turvoAnimController, giant);
        MoveTo(giant, {0.45f, 0.85f}, 1).From().SetEase(Ease::InQuad);
        co_await ScaleTo(giant, 0.3f, 1).From().SetEase(Ease::InQuad);
        Say(giant, "That was MINE. And now look how big I am!");
    }

    // What lies further down the table, and so higher in the picture, is smaller.
    void OnFrame() override {
        float away = _tablePlateTrigger->object->WorldAt().y + 3 - _plateTurvo->object->WorldAt().y;
        float size = std::clamp(away / 2.73f + 0.5f, 0.3f, 1.6f);
        _plateTurvo->object->scale = {size, size};
    }
};
