// A button on the screen runs away. The one that works sits on the frame, under a note.
#include "game/play/Level.h"

class Level58 : public MainLevelBase {
    FIELD(CharacterAnimController*, _drZaradAnimController);
    FIELD(Toucher*, _screenButton);
    FIELD(SceneObject*, _pos1, _pos2);
    FIELD(Toucher*, _button);
    FIELD(SceneObject*, _screenBlack);
    FIELD(SoundGroup, wrongClickSFX, correctClickSFX);

    void OnStart() override {
        _drZaradAnimController->PlayStandardAnim("level104_drzanth_idle");
        _screenButton->onPress += [this] {
            Vec2 a = _pos1->WorldAt(), b = _pos2->WorldAt();
            _screenButton->object->SetWorldAt({Random::Range(std::min(a.x, b.x), std::max(a.x, b.x)), Random::Range(std::min(a.y, b.y), std::max(a.y, b.y))});
            wrongClickSFX.Play();
        };
        _button->onPress += [this] {
            correctClickSFX.Play();
            Show(_screenBlack);
            _drZaradAnimController->PlayStandardAnim("level59_drzanth_happy");
            GoHome();
        };
    }

    // There's nothing left for it to do.
    Task<> GoHome() {
        Win(3.4f);
        _screenButton->isActive = false;
        _screenButton->Get<SortingGroup>()->order = 8;
        co_await MoveTo(_screenButton, {0.3f, 0.2f}, 0.4f);
        Say(_screenButton, "Hello? Anybody? It's dark …");
        co_await Seconds(1.2f);
        wrongClickSFX.Play();
        JumpTo(_screenButton, {3.7f, -0.9f}, 0.3f, 5, 1.5f);
    }
};
