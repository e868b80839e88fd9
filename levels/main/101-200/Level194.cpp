// An archer with a hot head misses. Three ice creams cool it.
#include "game/play/Level.h"

class Level194 : public MainLevelBase {
    FIELD(TarvoAnimController*, _turvo);
    FIELD(KessaAnimController*, _kessa);
    FIELD(Toucher*, _button);
    FIELD(SceneObject*, _arrow, _target, _targetPiece, _turvoIcecream, _icecreamPiece, sweat);
    FIELD(TriggerEmitter*, _kessaTE);
    FIELD(std::vector<SceneObject*>, _kessaIcecreams);
    FIELD(SoundGroup, _shotSFX, _haahSFX, _popSFX, _giggleSFX, _lickSFX);

    int _cnt = 0;
    std::vector<Vec2> places;
    Sound soundLoopResult;

    void OnStart() override {
        _turvo->PlayStandardAnim("level280_tarvo_icecream");
        soundLoopResult = _lickSFX.Start();
        int which = 0;
        for (SceneObject* ice : _kessaIcecreams) places.push_back(ice->at);
        for (const char* tag : {"Object", "Object2", "Object3"}) {
            _kessaTE->OnEnter(tag, [this, ice = _kessaIcecreams[which++]](Collider& cone) {
                ice->at = places[size_t(_cnt)];  // one upon the other, whichever comes first
                ReplaceWith(cone.object, ice);
                _popSFX.Play();
                if (++_cnt != 3) {
                    Say(_kessa, _cnt == 1 ? "Ahh! More!" : "One more!");
                    return;
                }
                _kessaTE->isActive = false;
                Hide(sweat);
                AnswerLater(_kessa);
                _kessa->PlayAnim("level280_kessa_aim");
            });
        }
        _button->onPress += [this] {
            _button->isActive = false;
            _shotSFX.Play();
            _cnt == 3 ? Hit() : Miss();
        };
    }

    Task<> Hit() {
        Win(4.3f);
        _kessa->PlayAnim("level280_kessa_aim");
        co_await Seconds(0.6f);
        _arrow->SetParent(nullptr);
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
