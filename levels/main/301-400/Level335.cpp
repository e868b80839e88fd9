// Nobody asks anything. The goal that is near and open, and that the other team's fans recommend, is our own.
#include "game/play/Level.h"

class Level335 : public MainLevelBase {
    FIELD(TriggerEmitter*, leftTrigger, rightTrigger);
    FIELD(CharacterAnimController*, ourKicker, ourKeeper, theirKeeper);
    FIELD(SceneObject*, referee);
    FIELD(Text*, score);
    FIELD(std::vector<CharacterAnimController*>, blueFans);
    FIELD(SoundGroup, cheerSFX, booSFX);

    void Initialize(Text* questionLabel) override {
        MainLevelBase::Initialize(questionLabel);
        questionLabel->Set("");
    }

    void OnStart() override { Say(referee, "Any questions? No? Then play!"); }

    void OnCreate() override {
        leftTrigger->OnEnter("CustomTag1", [this] {
            score->Set("1 : 0");
            cheerSFX.Play();
            ourKicker->PlayAnim("cheering");
            ourKeeper->PlayAnim("cheering");
            theirKeeper->PlayAnim("surprised");
            for (auto* fan : blueFans) fan->PlayAnim("surprised");
            Say(referee, "One : nil!");
            Win(1);
        });
        rightTrigger->OnEnter("CustomTag1", [this] {
            score->Set("0 : 1");
            booSFX.Play();
            ourKicker->PlayAnim("guilty");
            ourKeeper->PlayAnim("crying");
            theirKeeper->PlayAnim("laughing");
            for (auto* fan : blueFans) fan->PlayAnim("laughing");
            Say(ourKeeper, "That was OUR goal!");
            Fail(1);
        });
    }
};
