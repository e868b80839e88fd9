// Milk rises in a pot. The stove can't be turned off, but the pot can be pulled taller. The cat has hoped for a puddle, and has a
// straw for days like this.
#include "game/play/Level.h"

class Level68 : public MainLevelBase {
    FIELD(CharacterAnimController*, _mirsaAnimController);
    FIELD(Picture*, _milk);
    FIELD(SceneObject*, _spills, cat);
    FIELD(Line*, straw);
    FIELD(Dragger*, _dragger);
    FIELD(Toucher*, knob);
    FIELD(Picture*, _pot);
    FIELD(SoundGroup, sutKabarmaSFX, sutTasmaSFX, appearSFX, slurpSFX);

    static constexpr float RISE = 0.06f;         // a second
    static constexpr float LOW = 0.86f, TALL = 1.2f;
    float _rimBefore = 0;                        // two fingers may pull bit by bit

    void OnStart() override {
        _mirsaAnimController->PlayStandardAnim("level40_mirsa_worried");
        _dragger->onDragStarted += [this] { appearSFX.Play(); };
        _dragger->onDragEnded += [this] {
            if (IsOver || _pot->size.y > LOW) return;
            bool isForCat = Input::IsAt(cat, 0.9f);
            Answer(isForCat ? cat : _mirsaAnimController->object, "poke");  // tapped, or pulled aside
        };
        knob->onClick += [this] { Answer(knob, "poke"); };  // also for the flame above it
        sutKabarmaSFX.Play();
        SceneObject* rim = _dragger->object;
        auto* pincher = _dragger->Get<Pincher>();
        pincher->onPressed += [this, rim] { _rimBefore = rim->at.y; };
        pincher->onPinch += [this, rim](float ratio) {
            if (ratio <= 0) return;
            _dragger->CancelDrag();
            rim->scale = {1, 1};                 // taller, not wider
            rim->at.y = std::max(rim->at.y, _rimBefore + ratio);
        };
        pincher->onReleased += [this] {          // by one finger, too
            if (!IsOver && _pot->size.y > LOW && _pot->size.y <= TALL) Say(_mirsaAnimController, "Taller! Taller!");
        };
    }

    void OnFrame() override {
        if (IsOver) return;
        _dragger->object->at.y = std::max(_dragger->object->at.y, 0.85f);  // or the milk would stand there without a pot
        _pot->size.y = _dragger->object->at.y - _pot->object->at.y;
        bool isReady = _pot->size.y > TALL && !_dragger->IsDragging;  // then nobody needs to wait
        _milk->size.y += RISE * (isReady ? 12 : 1) * Time::delta;
        bool isGrowing = _dragger->IsDragging && _pot->size.y <= TALL;  // at the last moment is in time
        if (_milk->size.y <= (isGrowing ? _pot->size.y - 0.1f : 0.75f)) return;
        if (_pot->size.y > TALL) {
            _mirsaAnimController->PlayStandardAnim("level40_mirsa_happy");
            Drink();
            Win(3.4f);
        } else {
            Show(_spills);
            sutTasmaSFX.Play();
            _mirsaAnimController->PlayStandardAnim("level40_mirsa_screaming");
            Say(_mirsaAnimController, "The pot wasn't tall enough!");
            Fail(1.5f);
        }
    }

    Task<> Drink() {
        co_await SizeTo(_milk, {_milk->size.x, _pot->size.y - 0.12f}, 0.9f).SetEase(Ease::OutSine);  // that was close
        Vec2 rim = _dragger->object->WorldAt(), milk = _milk->object->WorldAt();
        straw->line = {cat->WorldAt() + Vec2{-0.1f, 0.15f}, {rim.x + 1.3f, rim.y - 0.5f}, {rim.x + 0.5f, rim.y + 0.3f}, milk + Vec2{0.2f, 0.1f}};
        Show(straw);
        slurpSFX.Play();
        Say(cat, "Lucky that I've got a straw!");
        SizeTo(_milk, {_milk->size.x, 0.08f}, 1.8f);
    }
};
