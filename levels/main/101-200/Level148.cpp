// Somebody whispers a code. Two fingers make his speech bubble big enough to be read.
#include "game/play/Level.h"

// Enlarges a speech bubble until it shows a code, which then has to be typed on the buttons. Both
// ways of enlarging end in onPinch: two fingers through the pincher, and a pull with one finger by
// calling it with an amount worked out here. From 0.7 on the pincher is switched off, which also
// ends the pulls and the hint on release. The buttons don't wait for the bubble, so who knows the
// code can open the safe at once.
class Level148 : public MainLevelBase {
    FIELD(Text*, _speechText, _text);
    FIELD(std::vector<Toucher*>, _buttons);      // their names are their digits
    FIELD(Pincher*, _pincher);
    FIELD(Swiper*, pull);
    FIELD(Toucher*, eraser);
    FIELD(CharacterAnimController*, butler);
    FIELD(SceneObject*, safe, secret);
    FIELD(SoundGroup, _slideSFX, _buttonSFX, _openSFX);

    static constexpr const char* PASSWORD = "2580";
    bool pinchSoundPlayed = false;
    bool _isPinched = false;

    void OnStart() override {
        _pincher->onPinch += [this](float amount) {
            if (amount >= 0.1f && !std::exchange(pinchSoundPlayed, true)) _slideSFX.Play();
            _isPinched = true;
            if (amount < 0.7f) return;
            _pincher->isActive = false;
            _speechText->Set(PASSWORD);
            _text->Set("");                      // what was only tried out
            Answer(butler, "poke");
            AnswerLater(_pincher);
        };
        _pincher->onReleased += [this] {
            if (_pincher->isActive && std::exchange(_isPinched, false)) Say(butler, "A bit bigger! Then you'll hear me.");
        };
        pull->onSwiped += [this] {               // one finger has to pull twice
            if (!_pincher->isActive || Input::Touches().size() != 1) return;
            float size = std::min(_pincher->object->scale.x + 0.45f, _pincher->scaleMax);
            ScaleTo(_pincher->object, size, 0.2f);
            // Turns the scale into a share, 0 at scaleMin and 1 at scaleMax. With limits of 1 and
            // 2, say, a first pull from 1 gives 0.45 and a second 0.9, which is past 0.7.
            _pincher->onPinch((size - _pincher->scaleMin) / (_pincher->scaleMax - _pincher->scaleMin));
        };
        eraser->onPress += [this] {
            // Takes off one character, or none from an empty text, so that the unsigned length
            // can't wrap round.
            _text->Set(_text->text.substr(0, _text->text.size() - std::min<size_t>(_text->text.size(), 1)));
            _buttonSFX.Play();
        };
        for (Toucher* button : _buttons) button->onPress += [this, button] {
            _text->Set(_text->text + button->object->name);
            _buttonSFX.Play();
            if (_text->text.size() != 4) return;
            if (_text->text == PASSWORD) {
                Open();
                return;
            }
            Say(butler, "That's not what I said!");
            Fail(0);
        };
    }

    Task<> Open() {
        Win(3.2f);
        co_await Seconds(0.3f);
        safe->Get<Picture>()->Become("unlocked");
        Juice::Bounce(safe);
        _openSFX.Play();
        Show(secret);                            // what a vampire really eats
        co_await JumpTo(secret, {0.55f, -0.55f}, 0.8f, 1, 0.7f);
        butler->PlayAnim("shocked");
        Say(butler, "Now everybody knows it!");
    }
};
