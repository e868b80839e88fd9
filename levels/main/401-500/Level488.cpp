// A sweater for a giant. Wool that is washed hot shrinks, and for once that is what everybody wants.
#include "game/play/Level.h"

class Level488 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsa);
    FIELD(PelvaAnimController*, _pelva);
    FIELD(Toucher*, _buttons, bars, _lid);
    FIELD(std::vector<SceneObject*>, _reds);
    FIELD(TriggerEmitter*, _lidOpen, _pelvaTE);
    FIELD(SceneObject*, _sweaterInside, _sweaterSmall, customer);
    FIELD(Dragger*, _sweaterBig);
    FIELD(Picture*, body, leftArm, rightArm);
    FIELD(SoundGroup, _beepSFX, _umbrellaOpenSFX, _tapWaterSFX, _slideSFX, _womanHappySFX);

    int _temperatureLevel = 0, _shrunk = 0;      // warm twice is as good as hot once
    int _warnings = 0;                           // wool forgives two washes

    void OnStart() override {
        _mirsa->PlayStandardAnim("level291_mirsa_thinking");
        _pelva->PlayStandardAnim("level291_pelva_sad");
        _buttons->onPress += [this] {
            SetHeat((_temperatureLevel + 1) % 4);
        };
        bars->onPress += [this] { SetHeat(HeatAtFinger()); };
        _lid->onPress += [this] { OpenLid(); };
        _sweaterBig->onDragEnded += [this] {     // anywhere on the machine: the door opens for it
            if (_sweaterBig->object->WorldAt().x > 0) return;
            if (_lid->isActive) OpenLid();
            Wash();
        };
        _sweaterBig->onDragStarted += [this] { _sweaterBig->Get<Picture>()->order = 350; };
        _lidOpen->OnEnter("Object", [this] { Wash(); });
        _pelvaTE->OnEnter("Object2", [this] {
            Hide(_sweaterSmall);
            body->Become("body/stripes#FF822D#FFFFFF");
            leftArm->Become("arms/long#FF822D");
            rightArm->Become("arms/long#FF822D");
            _mirsa->PlayStandardAnim("level291_mirsa_happy");
            _pelva->PlayStandardAnim("level291_pelva_happy");
            _slideSFX.Play();
            _womanHappySFX.Play(0.2f);
            Win(2.8f);
            WaitAndDo(1.2f, [this] {
                Show(customer);
                MoveBy(customer, {0.9f, 0}, 0.4f).From();
                Say(customer, "Is mine ready yet?");
            });
        });
    }

    int HeatAtFinger() const { return std::clamp(int((Input::At().x - bars->object->WorldAt().x) / 0.2f + 2.5f), 1, 3); }

    void OnFrame() override {                    // who slides along the bars turns it up, too
        if (bars->isActive && bars->IsPressing && HeatAtFinger() != _temperatureLevel) SetHeat(HeatAtFinger());
        if (!_sweaterBig->object->IsShown() || !_lidOpen->isActive) return;
        Vec2 head = _pelva->object->WorldAt() + Vec2{0, 1.6f};
        for (const Touch& touch : Input::Touches())   // pulled by her head, she stays, and her jumper goes
            if (Distance(touch.startedAt, head) < 0.7f && Distance(touch.startedAt, touch.at) > 0.4f)
                Input::HandOver(*_sweaterBig->object);
    }

    void SetHeat(int level) {
        _temperatureLevel = level;
        _beepSFX.Play();
        for (int i = 0; i < int(_reds.size()); ++i) _reds[size_t(i)]->SetShown(i < level);
    }

    void OpenLid() {
        _lid->isActive = false;
        ReplaceWith(_lid, _lidOpen);
        _umbrellaOpenSFX.Play();
    }

    Task<> Wash() {
        if (!_lidOpen->isActive) co_return;
        Sound water = _tapWaterSFX.Start();
        _lidOpen->isActive = false;
        _buttons->isActive = bars->isActive = false;
        ReplaceWith(_sweaterBig, _sweaterInside);
        ReplaceWith(_lidOpen, _lid);
        co_await Seconds(1.5f);
        ReplaceWith(_lid, _lidOpen);
        Hide(_sweaterInside);
        water.Stop();
        _umbrellaOpenSFX.Play();
        _shrunk += _temperatureLevel;
        if (_shrunk >= 3) {
            Show(_sweaterSmall);
            AnswerLater(_pelva);
            Say(_pelva, "Oh! It's as small as me!");
            co_return;
        }
        _sweaterBig->object->SetWorldAt(_sweaterBig->InitialPosition);
        ScaleTo(_sweaterBig, 1 - 0.1f * float(_shrunk), 0.3f);
        Show(_sweaterBig);
        Say(_pelva, _temperatureLevel == 0 ? "It's clean! And just as big." : "A tiny bit smaller! It wasn't hot enough.");
        if (++_warnings > 2) {
            Fail(1);
            co_return;
        }
        _lidOpen->isActive = true;
        _buttons->isActive = bars->isActive = true;
    }
};
