// He wants to be cool. Ice is only cold; it takes sunglasses, and the sun to wear them for. In either order.
#include "game/play/Level.h"

class Level366 : public MainLevelBase {
    FIELD(YottoAnimController*, _yotto);
    FIELD(TarvoAnimController*, _turvo);
    FIELD(Toucher*, _curtainClosed, sleeper);
    FIELD(SceneObject*, _curtainOpen, snores, poster);
    FIELD(Dragger*, shades);
    FIELD(Rotator*, _light);
    FIELD(SoundGroup, _ghostSFX, _sunSFX, _coolSFX);

    bool _wasOnPoster = false, _isLit = false, _isWearing = false, _isCool = false;

    void OnStart() override {
        _yotto->PlayAnim("level266_yitto_idle");
        _turvo->PlayStandardAnim("level266_tarvo_idle");
        _curtainClosed->onPress += [this] {
            _ghostSFX.Play();
            ReplaceWith(_curtainClosed, _curtainOpen);
            Show(_light);
            Say(_yotto, "Ouch, my eyes! Turn it away!");
        };
        shades->onDragEnded += [this] { PutOn(); };
        sleeper->onRelease += [this] {                // whoever carries him to the sun gets the sun brought to him
            if (_light->object->IsShown() && Distance(Input::At(), Eyes()) > 1.2f) _light->Angle = _light->minAngle;
        };
        _light->onRotate += [this](float) { Aim(); };
    }

    // The light goes where the finger is, wherever it was taken.
    void Aim() {
        Vec2 toFinger = Input::At() - _light->object->WorldAt();
        if (Length(toFinger) < 0.4f) return;
        _light->Angle = std::clamp(AngleOf(toFinger), _light->minAngle, _light->maxAngle);
        _light->object->turn = _light->Angle;
        bool isOnPoster = _light->Angle > 3;
        if (isOnPoster && !std::exchange(_wasOnPoster, isOnPoster)) {
            PunchPlace(shades, {0, 0.15f}, 0.6f, 3);
            Say(poster, "Sun? That's what sunglasses are for!");
        }
        _wasOnPoster = isOnPoster;
    }

    // From here he has the sun in his face. Now he only needs what one needs then.
    void OnFrame() override {
        if (_isLit || _light->Angle >= -37) return;
        _isLit = true;
        _light->isActive = false;
        TurnTo(_light, -66, 0.3f);
        _sunSFX.Play();
        Hide(snores);
        AnswerLater(_turvo);
        if (_isWearing) return void(BeCool());
        _turvo->PlayAnim("level266_tarvo_gets_disturbed");
        Say(_turvo, "Ouch! Much too bright!");
        PunchPlace(shades, {0, 0.2f}, 1, 4);
        WaitAndDo(7, [this] { BeCool(); });
    }

    Vec2 Eyes() const { return _turvo->object->WorldAt() + Vec2{-0.08f, 1.12f}; }

    // In the dark they only make him sleep better.
    void PutOn() {
        _isWearing = Distance(shades->object->WorldAt(), Eyes()) < 1.4f;
        shades->letGo = _isWearing ? WhenLetGo::Stay : WhenLetGo::Home;
        if (!_isWearing) return;
        AnswerLater(poster);
        if (_isLit) return void(BeCool());
        MoveTo(shades, Eyes(), 0.2f);
        shades->Get<Collider>()->SetEnabled(false);    // who takes hold of them now wants him
        Say(_turvo, "Zzz … who turned off the light?");
        WaitAndDo(2.2f, [this] {
            if (_isLit || !_isWearing) return;
            Say(_yotto, _light->object->IsShown() ? "Ouch, my eyes! Turn it away!" : "Sunglasses without sun? Not cool!");
        });
    }

    Task<> BeCool() {
        if (std::exchange(_isCool, true)) co_return;
        Win(5);
        shades->CancelDrag(false);
        shades->isActive = false;
        co_await JumpTo(shades, Eyes(), 0.5f, 1, 0.5f);
        _turvo->PlayStandardAnim("level266_tarvo_glasses_on");
        Hide(shades);
        _coolSFX.Play();
        FadeTreeTo(_light, 0, 0.5f);
        Say(_turvo, "Yeah.");
        co_await Seconds(1.7f);
        PunchTurn(poster, 12, 0.6f);
        Say(poster, "And I'm Captain Lukewarm now.");
    }
};
