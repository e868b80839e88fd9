// A house at a lake, and a reflection with other lights. The house has to follow.
#include "game/play/Level.h"

class Level207 : public MainLevelBase {
    FIELD(std::vector<Toucher*>, buttons);
    FIELD(PictureName, on, off);
    FIELD(CharacterAnimController*, granny);
    FIELD(SceneObject*, bather, duck);
    FIELD(std::vector<Picture*>, lightsBelow);
    FIELD(std::vector<SceneObject*>, tenants);   // who wanted it dark: in the windows that the lake doesn't show
    FIELD(SoundGroup, _beepSFX);

    static constexpr std::array<bool, 9> _correctAnswer = {false, false, false, true, true, false, true, true, true};
    std::array<bool, 9> _states{};
    size_t _first = 0;                           // under the finger when it came down
    Vec2 _pressedAt;

    void OnCreate() override {
        _states[4] = true;
        for (size_t i = 0; i < buttons.size(); ++i) {
            buttons[i]->onPress += [this, i] {
                _first = i;
                _pressedAt = Input::At();
                Switch(i);
            };
        }
    }

    // A finger drawn on, along a row or down a column, switches windows like the first one.
    void OnFrame() override {
        if (IsOver || Input::Touches().empty() || !buttons[_first]->IsPressing) return;
        if (Distance(Input::At(), _pressedAt) < 0.65f) return;  // it has only slipped
        for (size_t i = 0; i < buttons.size(); ++i)
            if (_states[i] != _states[_first] && Input::IsAt(buttons[i], 0.3f)) Switch(i);
    }

    void Switch(size_t window) {
        _states[window] = !_states[window];
        buttons[window]->Get<Picture>()->Become(_states[window] ? on : off);
        _beepSFX.Play();
        Disturb(window);
        if (_correctAnswer[window] && !_states[window]) Answer(duck, "poke");
        CheckWin(buttons[_states[window] ? window : 4]->object);  // a window with light
    }

    void Disturb(size_t window) {
        for (SceneObject* tenant : tenants) {
            if (Distance(tenant->WorldAt(), buttons[window]->object->WorldAt()) > 0.3f) continue;
            _states[window] ? Show(tenant) : Hide(tenant);
            if (_states[window]) Answer(buttons[window], "tenants");
        }
    }

    // He wants it dark, and the lake must hurry.
    Task<> PutOutLight(SceneObject* window) {
        co_await Seconds(1.7f);
        Hide(bather);
        window->Get<Picture>()->Become(off);
        _beepSFX.Play();
        co_await Seconds(0.7f);
        for (size_t i = 0; i < buttons.size(); ++i)
            if (buttons[i]->object == window) lightsBelow[i]->Become(off);
        Say(duck, "Quack! Never wrong. Only slow.");
    }

    void CheckWin(SceneObject* lastWindow) {
        constexpr std::array<bool, 9> AS_SEEN = {true, true, true, true, true, false, false, false, false};
        if (_states == AS_SEEN) Say(granny, "That's the wrong way up, dear!");
        if (_states != _correctAnswer) return;
        granny->PlayAnim("clapping");
        for (Toucher* button : buttons) button->isActive = false;
        bather->SetWorldAt(lastWindow->WorldAt());  // somebody didn't expect any light
        Show(bather);
        Answer(bather, "poke");
        Win(4);
        PutOutLight(lastWindow);
    }
};
