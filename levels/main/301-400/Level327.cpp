// An egg, a torch and two mirrors that click round in eighths, until they lead the light to the egg.
#include "game/play/Level.h"

class Level327 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, _lights);
    FIELD(Toucher*, _mirror1, _mirror2, _flashLight);
    FIELD(SceneObject*, _heat, _lightOn, _sad, moon, hen, chick);
    FIELD(Line*, strayLight);                // where the light goes when the mirrors are wrong
    FIELD(SoundGroup, _popSFX, _switchSFX, _bounceSFX);

    int mirror1State = 0, mirror2State = 2, _timesOff = 0;
    Vec2 _takenAt;

    void OnCreate() override {
        for (Toucher* mirror : {_mirror1, _mirror2}) mirror->onPress += [this] { _takenAt = Input::At(); };
        _mirror1->onRelease += [this] { Click(_mirror1, mirror1State); };
        _mirror2->onRelease += [this] { Click(_mirror2, mirror2State); };
        _flashLight->onClick += [this] {
            bool isPulled = !Input::IsAt(_flashLight, 0.9f);
            if (isPulled && _lightOn->IsShown()) return Answer(_flashLight, "poke");  // it can't be turned to the egg
            _switchSFX.Play();
            if (!_lightOn->IsShown()) {
                Show(_lightOn);
                AnswerLater(_sad);
                Light();
                if (isPulled && strayLight->object->IsShown()) Answer(_flashLight, "poke");
                return;
            }
            Hide(_lightOn);
            Hide(strayLight);
            Say(_sad, "Cold AND dark? Brrr!");
            if (mirror1State == 0 && mirror2State == 2 && ++_timesOff == 4) Fail(0);  // only for who never tries a mirror
        };
    }

    // In eighths. A tap is one; who takes a mirror by its end leads it where he likes.
    int Turned(Toucher* mirror) const {
        Vec2 from = _takenAt - mirror->object->WorldAt(), to = Input::At() - mirror->object->WorldAt();
        bool isLed = Length(from) > 0.3f && Length(to) > 0.2f && Distance(from, to) > 0.2f;
        int eighths = isLed ? int(std::lround(DeltaAngle(AngleOf(from), AngleOf(to)) / 45)) : 1;
        return eighths % 4 == 0 ? 1 : eighths;   // half round nothing would be seen of it
    }

    void Click(Toucher* mirror, int& state) {
        state = (state + Turned(mirror) + 8) % 8;
        mirror->object->turn = 45 * float(state);
        _popSFX.Play();
        if (_lightOn->IsShown()) Light();
    }

    // The torch stays on, so that one sees where the light wanders while the mirrors turn.
    void Light() {
        bool isAtSecond = mirror1State % 4 == 3;
        if (isAtSecond && mirror2State % 4 == 1) {
            _mirror1->isActive = _mirror2->isActive = _flashLight->isActive = false;
            Shine();
            return;
        }
        ShowStrayLight();
        switch (isAtSecond ? mirror2State % 4 : mirror1State % 4) {
            case 0: return Say(_sad, isAtSecond ? "Back to the start? Brrr!" : "Brrr! Over here!");
            case 1: return Say(moon, "Thanks, I've got my own.");
            case 2: return isAtSecond ? Say(_sad, "Nearly! I can see it!") : Say(_flashLight, "Ow! Not in MY eyes!");
            case 3: return Say(hen, "More to the left! I'm tanning here!");
        }
    }

    Task<> Shine() {
        bool wasStray = strayLight->object->IsShown();
        Hide(strayLight);
        for (SceneObject* light : _lights) {
            _bounceSFX.Play();
            bool isLast = light == _lights.back();
            ScaleToX(light, 0.8f, wasStray && !isLast ? 0 : 1);
            if (!wasStray || isLast) co_await Seconds(1);
        }
        ReplaceWith(_sad, _heat);
        Win(3);
        co_await Seconds(0.8f);                  // up to whoever kept it warm
        ScaleTo(chick, 0.75f, 0.7f);
        co_await JumpTo(chick, {-1.75f, 1.85f}, 0.3f, 1, 0.7f);
        Say(hen, "Hey! I'm over HERE!");
        JumpBy(hen, {}, 0.3f, 2, 0.6f);
    }

    void ShowStrayLight() {
        constexpr float FAR = 8;
        Vec2 from = _lights[0]->WorldAt(), first = _lights[1]->WorldAt(), second = _lights[2]->WorldAt();
        strayLight->line = {from, first};
        int way = (2 * mirror1State + 8) % 8;            // in eighths: 0 is right, 2 up
        if (way == 6) {
            strayLight->line.push_back(second);
            first = second;
            way = (2 * mirror2State - way + 16) % 8;
        }
        float angle = float(way) * PI / 4;
        strayLight->line.push_back(first + Vec2{std::cos(angle), std::sin(angle)} * FAR);
        Show(strayLight);
    }
};
