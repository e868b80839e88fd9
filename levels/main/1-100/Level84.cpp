// The doctor needs the player's own blood: a mosquito fetches it from the finger.
#include "game/play/Level.h"

class Level84 : public MainLevelBase {
    FIELD(CharacterAnimController*, _drZaradAnimController);
    FIELD(Dragger*, _beaker, hand);
    FIELD(TriggerEmitter*, _fly);
    FIELD(std::vector<SceneObject*>, _flyImages);
    FIELD(TriggerEmitter*, _blood);
    FIELD(SceneObject*, bloodInside, lollipop);
    FIELD(SoundGroup, mosquitoSFX, popSFX, slapSFX, bloodSFX);

    Vec2 _flySp;
    float _timePassed = 0;
    bool done = false, returned2OriginalPos = false, _wasDown = false, _isDrinking = false;
    Sound _mosquitoLoop;

    void OnStart() override {
        _drZaradAnimController->PlayStandardAnim("level28_drzanth_idle");
        _flySp = _fly->object->WorldAt();
        _beaker->onDragStarted += [this] { _beaker->object->turn = 0; };
        auto swat = [this](Collider& hand) {
            if (returned2OriginalPos && _fly->isActive) Swat(hand.Get<Dragger>());
        };
        _fly->OnEnter("Player", swat);
        _fly->OnStay("Player", swat);            // the hand may have been there while it drank
        hand->onDragEnded += [this] {            // only tapped, it knows what to do, and nearly there, too
            if (done && _fly->isActive && (hand->WayFromHome() < 0.1f || Distance(hand->object->WorldAt(), _fly->object->WorldAt()) < 1.8f)) Swat(hand);
        };
        _blood->OnEnter("Object", [this] { Catch(); });
    }

    void OnFrame() override {
        if (IsOver) return;
        if (done) {
            if (_fly->isActive && IsPinched()) {
                slapSFX.Play();
                Say(_drZaradAnimController, "Two fingers! Clever!");
                Squash();
            }
            return;
        }
        bool isDown = Input::IsDown(), wasDown = std::exchange(_wasDown, isDown);
        if (isDown) Bite();
        else if (wasDown) {
            if (std::exchange(_isDrinking, false)) Say(_fly, "Hey! I'm still thirsty!");
            FlyHome();
        }
    }

    bool IsPinched() const {                     // one finger is too thin, two aren't
        return std::ranges::count_if(Input::Touches(), [this](const Touch& touch) {
            return Distance(touch.at, _fly->object->WorldAt()) < 1.3f;
        }) > 1;
    }

    Tween FlyHome() {
        _mosquitoLoop.Stop();
        Tweens::Kill(_fly);
        return MoveTo(_fly, _flySp, 1);
    }

    void Bite() {
        if (!_mosquitoLoop.IsPlaying()) _mosquitoLoop = mosquitoSFX.Start();
        if (Vec2 at = _fly->object->WorldAt(), way = Input::At() - at; Length(way) > 0.1f) {
            Tweens::Kill(_fly);
            _fly->object->SetWorldAt(at + Normalized(way) * std::min(Length(way), 3 * Time::delta));
            return;
        }
        _isDrinking = true;
        if ((_timePassed += Time::delta) < 4) return;
        done = true;
        AnswerLater(_fly);
        ReplaceWith(_flyImages[0], _flyImages[1]);
        FlyHome().OnComplete([this] { returned2OriginalPos = true; });
        popSFX.Play();
    }

    Task<> Swat(Dragger* hand) {
        _fly->isActive = false;
        hand->CancelDrag();
        hand->autoResetPositionOnRelease = false;
        hand->isActive = false;
        co_await Until([this] { return returned2OriginalPos; });
        Tweens::Kill(hand);
        TurnTo(hand, 30, 0.4f);
        if (Distance(hand->object->WorldAt(), _fly->object->WorldAt()) > 0.9f) MoveTo(hand, _fly->object->WorldAt(), 0.4f);
        co_await Seconds(0.4f);
        slapSFX.Play();
        TurnTo(hand, 75, 0.3f);
        co_await Seconds(0.3f);
        hand->ResetPosition();
        Squash();
    }

    Task<> Squash() {
        _fly->isActive = false;
        Tweens::Kill(_fly);                      // it may be on its way home
        ReplaceWith(_flyImages[1], _flyImages[2]);
        MoveTo(_fly, _blood->object->WorldAt() - Vec2{0.4f, 0}, 1).SetEase(Ease::InSine);
        co_await TurnBy(_fly, 360, 1).SetEase(Ease::InSine);
        Show(_blood);
        co_await Seconds(0.5f);
        if (IsOver) co_return;
        _beaker->CancelDrag();                   // the tube knows its job
        _beaker->isActive = false;
        _beaker->object->turn = 0;
        JumpTo(_beaker, _blood->object->WorldAt() + Vec2{0.3f, 0.35f}, 1, 1, 0.6f);
    }

    void Catch() {
        if (IsOver) return;
        JumpBy(_beaker, {0, 0}, 0.1f, 1, 0.5f);
        bloodSFX.Play();
        _drZaradAnimController->PlayStandardAnim("level28_drzanth_happy");
        Show(bloodInside);
        Hide(_blood);
        Say(_fly, "Ouch … It was worth it.");
        Reward();
    }

    // Whoever was brave at the doctor's gets one.
    Task<> Reward() {
        Win(4);
        co_await Seconds(1.3f);
        Say(_drZaradAnimController, "So brave! This is for you.");
        Show(lollipop);
        co_await JumpTo(lollipop, _fly->object->WorldAt() + Vec2{-0.7f, 0.1f}, 0.8f, 1, 0.7f);
        ScaleToY(_flyImages[2], 2.4f, 0.4f).SetEase(Ease::OutElastic);  // and is round again
    }
};
