// A race that is won by a neck. Kessa's can be pulled as long as the track, and over everybody's head.
#include "game/play/Level.h"

class Level292 : public MainLevelBase {
    FIELD(KessaAnimController*, _kessaAnimController);
    FIELD(CharacterAnimController*, _rival1, _rival3);
    FIELD(std::vector<Swiper*>, _rivals);
    FIELD(TriggerEmitter*, _kessaTE, _flag);
    FIELD(Dragger*, _kessaHead);
    FIELD(Toucher*, _button, pole);
    FIELD(Line*, neck);
    FIELD(SceneObject*, photos);
    FIELD(SoundGroup, _fallSFX, _breathlessSFX, _slideSFX);

    Sound breathlessLoopSoundResult;
    std::optional<Vec2> _headAtFlag;
    static constexpr float OVER_HEADS = 0.3f;        // so much higher, and it passes them
    float _ownHeight = 0;
    Vec2 _top{0, -9};                                // where the neck bends: as high as the head has been
    Task<> _run;

    void OnStart() override {
        _ownHeight = _kessaHead->object->WorldAt().y;
        _kessaAnimController->PlayAnim("level189_kessa_tired");
        for (Swiper* rival : _rivals) {
            rival->swipeOptions[0].onSwiped += [this, rival] {
                _slideSFX.Play();
                rival->isActive = false;
                Answer(rival, "poke");
                MoveBy(rival, {0, 0.7f}, 0.5f);
            };
        }
        _kessaHead->onDragEnded += [this] {
            if (_headAtFlag) return;
            Vec2 head = _kessaHead->object->WorldAt();
            if (head.x < 0.9f || _top.y < _ownHeight + OVER_HEADS) return Answer(_kessaAnimController, "poke");  // that's half of it
            _kessaHead->object->SetWorldAt({2, head.y});  // past everybody: the rest is a stretch
            _run = Run();
        };
        _flag->OnEnter("Player", [this] { _run = Run(); });
        _kessaTE->OnEnter("Object", [this] { Collide(_rival1); });
        _kessaTE->OnEnter("Object2", [this] { Collide(_rival3); });
        pole->onRelease += [this] {              // the finish can't come to her, but she can to it
            if (Input::At().x < -0.3f && !_headAtFlag) MoveTo(_kessaHead, {2.2f, 0}, 0.6f);
        };
        _button->onPress += [this] { Encourage(); };
    }

    void OnAfterFrame() override {
        if (_headAtFlag) _kessaHead->object->SetWorldAt(*_headAtFlag);
        Vec2 shoulders = _kessaTE->object->WorldAt() + Vec2{0, 1.05f};
        Vec2 head = _kessaHead->object->WorldAt() + Vec2{0, 0.1f};
        if (head.y > _top.y || (!_kessaHead->IsDragging && !_headAtFlag)) _top = head;
        neck->line = {shoulders, _top, head};
    }

    Task<> Run() {
        _flag->SetEnabled(false);
        _kessaHead->isActive = _kessaHead->autoResetPositionOnRelease = false;
        _kessaHead->CancelDrag();
        _headAtFlag = _kessaHead->object->WorldAt();
        _kessaAnimController->PlayAnim("level137_kessa_slow");
        breathlessLoopSoundResult = _breathlessSFX.Start();
        if (_top.y > _ownHeight + OVER_HEADS) {        // over all heads: the neck pulls her after it
            co_await Seconds(0.5f);
            _slideSFX.Play();
            co_await JumpBy(_kessaTE, {4, 0}, 2.4f, 1, 1);
        } else co_await MoveBy(_kessaTE, {4, 0}, 3).SetEase(Ease::Linear);
        _headAtFlag.reset();
        _kessaAnimController->PlayAnim("level189_kessa_happy");
        breathlessLoopSoundResult.Stop();
        Hide(_button);
        Show(photos);
        Win(1.8f);
    }

    Task<> Collide(CharacterAnimController* rival) {
        if (IsOver || !_headAtFlag) co_return;
        breathlessLoopSoundResult.Stop();
        _fallSFX.Play();
        rival->PlayAnim("level137_rival_falls");
        Say(rival, "Ouch! This lane is taken!");
        _run.Cancel();
        _headAtFlag.reset();
        int milliseconds = _kessaAnimController->PlayAnimAndGetLength("level107_kessa_fall");
        TurnTo(_kessaTE, 80, 0.8f).SetEase(Ease::InSine);
        co_await Seconds(float(std::max(0, milliseconds - 50)) / 1000);
        _kessaAnimController->DisableAnimator();
        rival->DisableAnimator();
        Fail(0);
    }

    Task<> Encourage() {
        _button->isActive = false;
        Say(_kessaAnimController, "Run? My legs are finished. My neck isn't!");
        co_await JumpBy(_button, {}, 0.1f, 1, 0.5f);
        _button->isActive = true;
    }
};
