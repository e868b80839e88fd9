// Zaffi wants a cat, but cats make him sneeze. One of four limp balloons becomes one.
#include "game/play/Level.h"

class Level66 : public MainLevelBase {
    FIELD(CharacterAnimController*, _zaffiAnimController);
    FIELD(TriggerEmitter*, _zaffi);
    FIELD(SceneObject*, tabby);
    FIELD(std::vector<SceneObject*>, _zaffiBallons, _bigBallons);
    FIELD(SoundGroup, blowSFX, giggleSFX);

    void OnStart() override {
        _zaffiAnimController->PlayStandardAnim("level58_zaffi_sad");
        _zaffi->OnEnter("Object", [this](Collider& balloon) { Blow(balloon.object); });
    }

    Task<> Blow(SceneObject* balloon) {
        _zaffi->SetEnabled(false);
        size_t index = balloon->name == "red" ? 1 : balloon->name == "green" ? 2 : balloon->name == "cat" ? 3 : 0;
        _zaffiAnimController->PlayStandardAnim("level68_zaffi_blowing");
        blowSFX.Play();
        ReplaceWith(balloon, _zaffiBallons[index]);
        co_await Seconds(1.5f);
        ReplaceWith(_zaffiBallons[index], _bigBallons[index]);
        _zaffi->SetEnabled(true);
        if (index == 3) {
            giggleSFX.Play();
            _zaffiAnimController->PlayStandardAnim("level58_zaffi_happy");
            Win(2.5f);
            WaitAndDo(1, [this] {
                JumpBy(tabby, {0, 0}, 0.5f, 2, 0.8f);
                Say(tabby, "Ooh! May I touch it? With one claw?");
            });
        } else {
            _zaffiAnimController->PlayStandardAnim("level58_zaffi_sad");
            Say(_zaffi, index == 0 ? "Blub isn't meow!" : index == 1 ? "Oink isn't meow!" : "Ribbit isn't meow!");
        }
    }
};
