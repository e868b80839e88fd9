// Everybody knows how many cookies he leaves. Everybody is wrong.
#include "game/play/Level.h"

class Level368 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsa);
    FIELD(TarvoAnimController*, _turvo);
    FIELD(TriggerEmitter*, _turvoTE);
    FIELD(SceneObject*, eater);
    FIELD(NumberSelector*, numberSelector);
    FIELD(SoundGroup, _eatSFX);

    int _cookieCnt = 0;
    bool _isEating = false;

    void OnStart() override {
        _mirsa->PlayStandardAnim("level268_mirsa_idle");
        _turvo->PlayStandardAnim("level268_tarvo_hungry");
        numberSelector->onSubmit += [this](int number) {
            if (number == 5 && _cookieCnt == 3) {
                _mirsa->PlayStandardAnim("level268_mirsa_happy");
                Win(0);
                return;
            }
            Say(_turvo, _cookieCnt < 3 ? "How do you know? I'm not full yet!" : "Count again!");
            Fail(0);
        };
        // A cookie that comes while he chews counts as soon as he has swallowed.
        _turvoTE->onTriggerStay2D += [this](Collider& cookie) {
            if (cookie.HasTag("Object") && !_isEating && _cookieCnt < 3) Eat(cookie.object);
        };
    }

    Task<> Eat(SceneObject* cookie) {
        _isEating = true;
        ++_cookieCnt;
        Hide(cookie);
        _eatSFX.Play();
        int length = _turvo->PlayAnimAndGetLength("level268_tarvo_eating");
        co_await Seconds(length / 1000.0);
        if (IsOver) co_return;
        _turvo->PlayStandardAnim(_cookieCnt == 3 ? "level268_tarvo_happy" : "level268_tarvo_hungry");
        if (_cookieCnt == 3) {
            _mirsa->PlayStandardAnim("level268_mirsa_surprised");
            Say(_turvo, "Burp! Enough. I'm on a diet.");
            AnswerLater(eater);
            AnswerLater(_mirsa);
        }
        _isEating = false;
    }
};
