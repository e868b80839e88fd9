// Dog and martian are wide awake. What sleeps is the martian's third eye, and it wants to be tickled three times.
#include "game/play/Level.h"

class Level328 : public MainLevelBase {
    FIELD(AstroDogAnimController*, _astroAnimController);
    FIELD(MartianAnimController*, _martianAnimController);
    FIELD(TriggerEmitter*, _martian);
    FIELD(Dragger*, _stick);
    FIELD(Swiper*, finger);
    FIELD(Toucher*, zzz);
    FIELD(SceneObject*, sleepingLid, snoring);
    FIELD(SoundGroup, _alienSFX, _mysterySFX);

    int _cnt = 0, _strokes = 0;                  // strokes while it still giggles

    void OnStart() override {
        _astroAnimController->PlayAnim("level135_astrodog_suspicious");
        _martianAnimController->PlayAnim("level135_martian_idle");
        _martian->OnEnter("Object", [this] { if (!IsOver) Tickle(); });
        zzz->onClick += [this] {                 // who taps the snoring wants to know whose it is
            if (!IsOver) Answer(sleepingLid, "poke");
        };
        finger->swipeOptions[0].onSwiped += [this] {  // it tickles as well
            if (IsOver) return;
            if (_stick->isActive) Tickle();
            else ++_strokes;
        };
    }

    Task<> Tickle() {
        ++_cnt;
        _stick->CancelDrag(false);
        _stick->isActive = false;
        _alienSFX.Play();
        if (_cnt < 3) {
            Say(sleepingLid, _cnt == 1 ? "Hee hee! … Five more minutes!" : "Hee hee! Once more, and I'm up!");
            ScaleTo(snoring, 1 - 0.3f * float(_cnt), 0.5f);  // it sleeps less deeply
        }
        float length = float(_martianAnimController->PlayAndGetLength("level135_martian_eye_poking")) / 1000;
        if (_stick->object->WorldAt().y > -2) ShakeTurn(_stick, length, 14);
        co_await Seconds(length);
        if (_cnt == 3) {
            Hide(sleepingLid);
            _astroAnimController->PlayAnim("level135_astrodog_surprised");
            _martianAnimController->PlayAnim("level135_martian_third_eye");
            _mysterySFX.Play();
            Win(3.2f);
            WaitAndDo(1.3f, [this] {             // up since breakfast
                Tweens::Kill(snoring);
                snoring->scale = {1, 1};
                JumpTo(snoring, {-1.2f, -0.4f}, 0.4f, 1, 0.5f);
                _astroAnimController->PlayAnim("sleeping");
                Say(_martianAnimController, "Shh! One of them is still asleep!");
            });
        } else {
            _martianAnimController->PlayAnim("level135_martian_idle");
            bool isRubbing = Input::IsDown() && Input::IsAt(_martian, 1);
            if (isRubbing || _strokes > 0) {     // whoever goes on rubbing goes on tickling
                _strokes = std::max(_strokes - 1, 0);
                Tickle();
                co_return;
            }
        }
        _stick->isActive = true;                 // on its way home it can be taken again
        _stick->ResetPosition();
    }
};
