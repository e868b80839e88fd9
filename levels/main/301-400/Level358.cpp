// Mirsa has missed her rocket. A trampoline that is pulled down far enough catches up with it.
#include "game/play/Level.h"

class Level358 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsa, _mirsaInRocket);
    FIELD(Swiper*, _trampolinSwiper, pull);
    FIELD(Toucher*, _trampolinToucher, grip);        // grip and pull are on Mirsa herself
    FIELD(SceneObject*, _trampolinDownSmallJump, _trampolinDown, _trampolinUp, _bg, conductor);
    FIELD(Picture*, _mat);                   // at rest, under the other three
    FIELD(TriggerEmitter*, _trampolinTE);
    FIELD(SoundGroup, _slideSFX, _boingSFX, _jumpSFX);

    bool _mirsaDown = false, over = false;
    double _leftAt = -1;                     // when she bounced off last
    double _pressedAt = 0;

    void OnStart() override {
        _mirsa->PlayStandardAnim("level258_mirsa_jump");
        JumpBy(_mirsa, {}, 1, 1, 2).SetLoops(FOREVER, Loop::Yoyo);
        Land();
        _trampolinTE->OnEnter("Player", [this] {
            _mirsaDown = _leftAt > 0;        // standing isn't landing
            if (_mirsaDown && _trampolinDown->IsShown()) Sink();
        });
        _trampolinTE->OnExit("Player", [this] {
            _mirsaDown = false;
            _leftAt = Time::now;
        });
        _trampolinSwiper->swipeOptions[0].onSwiped += [this] { Press(); };
        _trampolinToucher->onPress += [this] { _pressedAt = Time::now; };
        pull->swipeOptions[0].onSwiped += [this] {       // whoever pulls her down has the mat, too
            if (over) return;
            Show(_trampolinDown);
            _mirsaDown = true;
            Sink();
        };
        for (Toucher* held : {_trampolinToucher, grip})
            held->onRelease += [this] { if (_trampolinDown->IsShown()) Spring(); };
        grip->onRelease += [this] {              // thrown by hand she gets nowhere
            if (!over && Input::At().y > _mirsa->object->WorldAt().y + 2.2f) Say(_mirsa, "Not by hand! With the trampoline!");
        };
    }

    void Press() {
        if (over || _trampolinDown->IsShown()) return;
        Show(_trampolinDown);
        if (_mirsaDown) Sink();
    }

    void OnFrame() override {
        if (_trampolinToucher->IsPressing && Time::now - _pressedAt > 0.35) Press();    // a finger that rests on it is heavy
        _mat->SetEnabled(!_trampolinDownSmallJump->IsShown() && !_trampolinDown->IsShown() && !_trampolinUp->IsShown());
    }

    Task<> Land() {
        co_await Seconds(1.8);
        while (!over) {
            if (_trampolinDown->IsShown()) {
                co_await Seconds(0.1);
                continue;
            }
            Show(_trampolinDownSmallJump);
            co_await Seconds(0.4);
            Hide(_trampolinDownSmallJump);
            _jumpSFX.Play();
            co_await Seconds(1.6);
        }
    }

    // Who lands in a mat that is held down sits in it until it is let go.
    void Sink() {
        Tweens::Kill(_mirsa);
        MoveToY(_mirsa, -2.35f, 0.15f);
        Say(_mirsa, "Ready! Let go!");
    }

    Task<> Spring() {
        ReplaceWith(_trampolinDown, _trampolinUp);
        WaitAndDo(0.5f, [this] { Hide(_trampolinUp); });
        if (!_mirsaDown) {
            Say(_mirsa, "Hold it down until I land!");
            co_return;
        }
        _boingSFX.Play();
        over = true;
        Tweens::Kill(_mirsa);
        _mirsa->PlayStandardAnim("level258_mirsa_jump_higher");
        MoveBy(_bg, {0, -11}, 3).SetEase(Ease::Linear);
        MoveToY(_mirsa, -1.2f, 3);
        co_await Seconds(3);
        _slideSFX.Play();
        ReplaceWith(_mirsa, _mirsaInRocket);
        Win(2.4f);
        co_await Seconds(0.7f);
        Say(conductor, "Tickets, please!");
    }
};
