// Zaffi wants a cat, but cats make him sneeze. One of four limp balloons becomes one.
#include "game/play/Level.h"

class Level66 : public MainLevelBase {
    FIELD(CharacterAnimController*, _zaffiAnimController);
    FIELD(TriggerEmitter*, _zaffi);
    FIELD(SceneObject*, tabby);
    FIELD(std::vector<SceneObject*>, _zaffiBallons, _bigBallons);
    FIELD(SoundGroup, blowSFX, giggleSFX, bangSFX);

    bool _isBlowing = false;
    SceneObject* _next = nullptr;                // brought while he was out of breath

    void OnStart() override {
        _zaffiAnimController->PlayStandardAnim("level58_zaffi_sad");
        _zaffi->OnEnter("Object", [this](Collider& balloon) {
            if (!_isBlowing) return void(Blow(balloon.object));
            if (!_next || balloon.object->name == "cat") _next = balloon.object;  // that one isn't forgotten
            Answer(_zaffi, "drop");
        });
    }

    Task<> Touch(SceneObject* balloon) {
        co_await Seconds(1);
        JumpBy(tabby, {0, 0}, 0.5f, 2, 0.8f);
        Say(tabby, "Ooh! May I touch it? With one claw?");
        co_await Seconds(1.8f);
        Vec2 home = tabby->WorldAt();
        co_await JumpTo(tabby, balloon->WorldAt() + Vec2{-0.5f, -0.7f}, 0.4f, 1, 0.5f);
        bangSFX.Play();
        Hide(balloon);
        _zaffiAnimController->PlayAnim("surprised");
        co_await JumpTo(tabby, home, 0.2f, 1, 0.5f);
        Say(tabby, "One was too many.");
    }

    Task<> Blow(SceneObject* balloon) {
        _isBlowing = true;
        size_t index = balloon->name == "red" ? 1 : balloon->name == "green" ? 2 : balloon->name == "cat" ? 3 : 0;
        _zaffiAnimController->PlayStandardAnim("level68_zaffi_blowing");
        blowSFX.Play();
        ReplaceWith(balloon, _zaffiBallons[index]);
        co_await Seconds(1.5f);
        ReplaceWith(_zaffiBallons[index], _bigBallons[index]);
        if (index == 3) {
            giggleSFX.Play();
            _zaffiAnimController->PlayStandardAnim("level58_zaffi_happy");
            Win(5);
            Touch(_bigBallons[index]);
        } else {
            _zaffiAnimController->PlayStandardAnim("level58_zaffi_sad");
            Say(_zaffi, index == 0 ? "Blub isn't meow!" : index == 1 ? "Oink isn't meow!" : "Ribbit isn't meow!");
            if (_next) co_await Seconds(1);
        }
        _isBlowing = false;
        if (_next && index != 3) Blow(std::exchange(_next, nullptr));
    }
};
