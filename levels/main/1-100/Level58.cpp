// A button on the screen runs away. The one that works sits on the frame, under a note, but somebody is afraid of the dark.
#include "game/play/Level.h"

// Sends the screen button to sleep once the screen is dark and the lamp is there, in whichever
// order they come. SwitchOff and BringLight are coroutines that meet through _hasLight and
// _isAfraid. Without light, SwitchOff waits in the dark and then turns the screen on again;
// BringLight fetches the lamp once and, if the dark was tried before, calls SwitchOff itself. Both
// can reach Sleep, which therefore tests IsOver.
class Level58 : public MainLevelBase {
    FIELD(CharacterAnimController*, _drZaradAnimController);
    FIELD(Toucher*, _screenButton);
    FIELD(SceneObject*, _pos1, _pos2);
    FIELD(Toucher*, _button);
    FIELD(SceneObject*, _screenBlack, picture, shine);
    FIELD(Dragger*, lamp);
    FIELD(SoundGroup, wrongClickSFX, correctClickSFX, snoreSFX);

    bool _isAfraid = false, _hasLight = false;

    void OnStart() override {
        _drZaradAnimController->PlayStandardAnim("level104_drzanth_idle");
        _screenButton->onPress += [this] {
            Vec2 a = _pos1->WorldAt(), b = _pos2->WorldAt();
            // min and max let _pos1 and _pos2 be any two opposite corners of the area.
            _screenButton->object->SetWorldAt({Random::Range(std::min(a.x, b.x), std::max(a.x, b.x)), Random::Range(std::min(a.y, b.y), std::max(a.y, b.y))});
            wrongClickSFX.Play();
        };
        _screenButton->onRelease += [this] {     // it may be sent to the lamp, too
            if (Input::IsAt(lamp, 0.8f)) BringLight();
        };
        _button->onPress += [this] { SwitchOff(); };
        lamp->onDragEnded += [this] {            // when it's needed, a tap will do
            Vec2 away = lamp->object->WorldAt() - picture->WorldAt();
            if (_isAfraid || (std::abs(away.x) < 2.2f && std::abs(away.y) < 1.85f)) BringLight();
        };
    }

    Task<> SwitchOff() {
        _button->isActive = false;
        correctClickSFX.Play();
        Show(_screenBlack);
        _drZaradAnimController->PlayStandardAnim("level59_drzanth_happy");
        if (!_hasLight) {
            _isAfraid = true;
            co_await Seconds(0.8);
            // The lamp may come during either wait, so _hasLight is tested after each.
            if (!_hasLight) Say(_screenButton, "Help! It's dark in here!");
            co_await Seconds(1.6);
        }
        if (_hasLight) {
            Sleep();
            co_return;
        }
        correctClickSFX.Play();                  // there's a switch inside, too
        Hide(_screenBlack);
        _button->isActive = true;
        _drZaradAnimController->PlayStandardAnim("level104_drzanth_idle");
        Say(_screenButton, "Not without a night light!");
        co_await Seconds(14);
        // Help for who is stuck; if the lamp has come in the meantime, this call ends at once.
        BringLight();
    }

    Task<> BringLight() {
        // Set before the lamp has arrived, so a second call can't send it again.
        if (std::exchange(_hasLight, true)) co_return;
        lamp->CancelDrag();
        lamp->isActive = false;
        co_await MoveTo(lamp, {-0.75f, 0}, 0.4f);
        Say(_screenButton, "A night light? For me?");
        if (!_isAfraid) co_return;
        co_await Seconds(1.4);
        // This is 0.4 + 1.4 = 1.8 seconds after the lamp set off, and a SwitchOff begun earlier
        // may have got through its 0.8 + 1.6 = 2.4 seconds and reached Sleep first.
        if (!IsOver) SwitchOff();
    }

    void Sleep() {
        if (IsOver) return;
        Win(3);
        _screenButton->isActive = false;
        _screenButton->Get<SortingGroup>()->order = 8;
        Show(shine);
        MoveTo(_screenButton, {0.35f, 0}, 0.5f);
        // Starts well after the 0.5 second move is over, and the snoring follows 0.1 seconds
        // later.
        TurnTo(_screenButton, 90, 0.5f).SetDelay(1.6f);
        Say(_screenButton, "Good night, doctor!");
        WaitAndDo(1.7f, [this] { snoreSFX.Play(); });
    }
};
