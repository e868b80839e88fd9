// The music is too loud, and can't be turned down. It can be turned up, though.
#include "game/play/Level.h"

class Level131 : public MainLevelBase {
    FIELD(Dragger*, _hiddenButton);
    FIELD(SceneObject*, _button);
    FIELD(std::vector<SceneObject*>, _singerFaces, _manFaces, _speakerSoundCrack);
    FIELD(SceneObject*, _explosion, concert, cabinet);
    FIELD(SoundGroup, musicSFX, explosionSFX, knobSFX, trumpetSFX);

    static constexpr float LOWEST = -1.56f;
    bool _isOver = false, _isLoud = false, _isPushedAgain = false;
    float _pressedAt = 0;
    Sound musicLoopSound;

    void OnStart() override {
        musicLoopSound = musicSFX.Start();
        _hiddenButton->onDragStarted += [this] {
            knobSFX.Play();
            _isPushedAgain = _isLoud;
            _pressedAt = Input::At().y;
        };
        _hiddenButton->onDragEnded += [this] {
            if (_isOver) return;
            Vec2 at = _hiddenButton->object->WorldAt();
            bool isTap = std::abs(Input::At().y - _pressedAt) < 0.1f;
            float above = isTap ? _pressedAt - _button->WorldAt().y : 0;
            if (above > 0.25f) return _hiddenButton->object->SetWorldAt({at.x, -1});  // up there, please
            if (_isLoud && at.y > -1.35f && above > -0.25f) {
                if (isTap) Answer(_button, "poke");
                return _hiddenButton->object->SetWorldAt({at.x, -1.2f});
            }
            if (!_isLoud && at.y > LOWEST) return;
            _hiddenButton->object->SetWorldAt({at.x, LOWEST});
            ScaleTo(_singerFaces[0], 1, 0.3f);
            Say(_button, "That's as low as I go!");
        };
    }

    void OnAfterFrame() override {
        if (_isOver) return;
        float y = std::max(_hiddenButton->object->WorldAt().y, LOWEST), up = Map(y, LOWEST, -1.27f, -1.55f, -1.27f);
        _button->SetWorldAt({_button->WorldAt().x, std::min(up, -0.95f)});
        if (y > -1.1f && !std::exchange(_isLoud, true)) Louder();
        _isPushedAgain |= _isLoud && y < -1.25f;  // down and up without lifting the finger
        if (y < (_isPushedAgain ? -1.1f : 0)) return;
        _isOver = true;
        _hiddenButton->CancelDrag();
        _hiddenButton->isActive = false;
        Show(_explosion);
        for (auto* pair : {&_singerFaces, &_manFaces, &_speakerSoundCrack}) ReplaceWith((*pair)[0], (*pair)[1]);
        musicLoopSound.Stop();
        explosionSFX.Play();
        Practise();
    }

    // Nearly more than it can do.
    void Louder() {
        knobSFX.Play();
        ShakePlace(cabinet, 0.8f);
        ScaleTo(_singerFaces[0], 1.45f, 0.3f).SetEase(Ease::OutBack);
        Say(_singerFaces[0], "LAAAAAA! MORE?");
    }

    // That is what the neighbour has been waiting for.
    Task<> Practise() {
        Win(3.6f);
        co_await Seconds(0.8f);
        Say(_manFaces[1], "Quiet at last! Now I can practise.");
        co_await Seconds(1.5f);
        Show(concert);
        trumpetSFX.Play();
    }
};
