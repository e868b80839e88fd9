// A fighter with an empty stomach and very good manners.
#include "game/play/Level.h"

class Level411 : public MainLevelBase {
    FIELD(YottoAnimController*, _yottoAnimController);
    FIELD(TriggerEmitter*, _bowl, bag);
    FIELD(SceneObject*, _chickenPieces, _chickenBiteYotto);
    FIELD(SoundGroup, _eatSFX, _happySFX, _punchSFX);

    Task<> punchLoop;
    bool _isEating = false;

    void OnStart() override {
        _yottoAnimController->PlayAnim("level184_yitto_angry");
        punchLoop = PunchSoundLoopCoroutine();
        // From the punching bag it flies into his mouth, too.
        for (TriggerEmitter* place : {_bowl, bag}) {
            place->OnEnter("Object", [this](Collider& chicken) {
                if (!std::exchange(_isEating, true)) Eat(chicken.object);
            });
        }
    }

    Task<> PunchSoundLoopCoroutine() {
        co_await Seconds(0.5f);
        while (true) {
            _yottoAnimController->PlayAnim("punch");
            co_await Seconds(0.2f);
            _punchSFX.Play();
            PunchTurn(bag, 9, 0.8f, 3);
            co_await Seconds(0.6f);
            _yottoAnimController->PlayAnim("level184_yitto_angry");
            co_await Seconds(1.1f);              // he has to catch his breath
        }
    }

    Task<> Eat(SceneObject* chicken) {
        punchLoop.Cancel();
        ReplaceWith(chicken, _chickenPieces, false);
        _yottoAnimController->PlayAnim("level184_yitto_eating");
        Show(_chickenBiteYotto);
        _eatSFX.Play();
        co_await Seconds(2);
        _yottoAnimController->PlayAnim("level184_yitto_happy");
        Hide(_chickenBiteYotto);
        _happySFX.Play();
        Say(_yottoAnimController, "Thank you. Excellent.");
        Win(1.5f);
    }
};
