// An archer with a hot head misses. Three ice creams cool it, and three cost as much as two.
#include "game/play/Level.h"

class Level194 : public MainLevelBase {
    FIELD(TarvoAnimController*, _turvo);
    FIELD(KessaAnimController*, _kessa);
    FIELD(Toucher*, _button, bow, disc);
    FIELD(SceneObject*, _arrow, _target, _targetPiece, _turvoIcecream, _icecreamPiece, sweat, awning, sun);
    FIELD(TriggerEmitter*, _kessaTE);
    FIELD(std::vector<SceneObject*>, _kessaIcecreams, tubs);
    FIELD(SoundGroup, _shotSFX, _haahSFX, _popSFX, _giggleSFX, _lickSFX);

    int _cnt = 0;
    std::vector<Vec2> places;                    // one upon the other, whichever comes first
    Sound soundLoopResult;

    void OnStart() override {
        _turvo->PlayStandardAnim("level280_tarvo_icecream");
        soundLoopResult = _lickSFX.Start();
        for (SceneObject* ice : _kessaIcecreams) places.push_back(ice->at);
        size_t which = 0;
        for (const char* tag : {"Object", "Object2", "Object3"}) {
            _kessaTE->OnEnter(tag, [this, i = which++] {
                Put(i);
                if (_cnt == 1) Say(_kessa, "Ahh! More!");
                else AddFreeOne();
            });
        }
        for (SceneObject* tub : tubs)            // who only taps one hears whom it is for
            tub->GetOrAdd<Toucher>()->onClick += [this, tub] {
                if (tub->Get<Dragger>()->WayFromHome() < 0.3f) Say(_kessa, "My head is boiling!");
            };
        _button->onPress += [this] { Shoot(); };
        disc->onClick += [this] {                // “Here in the middle!”
            if (_cnt >= 2) Shoot();
        };
        bow->onRelease += [this] {               // an archer draws it, with or without a button
            if (_cnt >= 2) Shoot();
            else if (!IsOver) Answer(_kessa, "poke");
        };
    }

    void Shoot() {
        if (!std::exchange(_button->isActive, false)) return;
        _shotSFX.Play();
        _cnt >= 2 ? Hit() : Miss();              // the free one is on its way
    }

    void Put(size_t i) {
        _kessaIcecreams[i]->at = places[size_t(_cnt++)];
        ReplaceWith(tubs[i], _kessaIcecreams[i]);
        _popSFX.Play();
    }

    Task<> AddFreeOne() {
        _kessaTE->isActive = false;
        size_t last = 0;
        while (!tubs[last]->IsShown()) ++last;
        tubs[last]->Get<Dragger>()->isActive = false;
        Say(awning, "And this one is free!");
        co_await Seconds(0.5f);
        co_await JumpTo(tubs[last], _kessaTE->object->WorldAt() + Vec2{0, 1}, 0.5f, 1, 0.5f);
        Put(last);
        Hide(sweat);
        AnswerLater(_kessa);
        if (IsOver) co_return;
        _kessa->PlayAnim("cold");
        Answer(_kessa, "poke");
    }

    // Now she shivers. But the sun is large, and stands well.
    Task<> Hit() {
        Win(5.2f);
        _kessa->PlayAnim("level280_kessa_aim");
        co_await Seconds(0.6f);
        _arrow->SetParent(nullptr);
        _arrow->turn = 100;
        co_await MoveTo(_arrow, sun->WorldAt() + Vec2{0.15f, -0.6f}, 0.45f).SetEase(Ease::Linear);
        DoHit(sun, 0.4f);
        Say(sun, "Ouch!");
        _arrow->turn = -26;
        co_await MoveTo(_arrow, _target->WorldAt(), 0.7f).SetEase(Ease::Linear);
        _kessa->PlayAnim("level230_kessa_happy");
        ReplaceWith(_arrow, _targetPiece);
        _giggleSFX.Play();
        Vec2 top = _turvoIcecream->WorldAt();
        for (SceneObject* ice : _kessaIcecreams) {   // she needs them no more, and he has a free hand
            ice->SetParent(nullptr);
            TurnTo(ice, 0, 0.6f);
            JumpTo(ice, top += {0, 0.4f}, 0.5f, 1, 0.6f);
        }
        Say(_turvo, "What a shot!");
        co_await Seconds(1.3f);                  // four are too many
        _turvo->PlayStandardAnim("level280_tarvo_shocked");
        co_await JumpTo(_kessaIcecreams[2], _turvo->object->WorldAt() + Vec2{0, 1.9f}, 0.5f, 1, 0.5f);
        Say(_turvo, "Brrr! Now MY head is cool.");
    }

    Task<> Miss() {
        Fail(2);
        _kessa->PlayAnim("level230_kessa_aim");
        co_await Seconds(0.6f);
        _arrow->SetParent(nullptr);
        _arrow->turn = -10;
        WaitAndDo(0.4f, [this] { _kessa->PlayAnim("level280_kessa_shocked"); });
        co_await MoveTo(_arrow, _turvoIcecream->WorldAt(), 0.7f).SetEase(Ease::Linear);
        soundLoopResult.Stop();
        _haahSFX.Play();
        Hide(_turvoIcecream);
        ReplaceWith(_arrow, _icecreamPiece);
        _turvo->PlayStandardAnim("level280_tarvo_shocked");
        Answer(_kessa, "poke");
    }
};
