// The thief reads the password over the man's shoulder. With his pencil the open eye can be crossed out, and hides it.
#include "game/play/Level.h"

class Level24 : public MainLevelBase {
    FIELD(TriggerEmitter*, showIcon);
    FIELD(SceneObject*, hideIcon, thief);
    FIELD(Dragger*, pencil);
    FIELD(Text*, passwordText, secretText);
    FIELD(SceneObject*, manScaredMouth, manHappyMouth, thiefHappyMouth, thiefSadMouth);
    FIELD(SoundGroup, plopSFX);

    void OnCreate() override {
        pencil->onDragEnded += [this] {              // let go beside him it goes back to him
            Vec2 at = pencil->object->WorldAt();
            if (at.x > -0.3f && at.y < -0.7f) Answer(thief, "pencil");
        };
        showIcon->OnEnter("CustomTag1", [this](Collider& pencil) {
            Hide(&pencil);
            ReplaceWith(showIcon, hideIcon);
            secretText->Set(std::string(passwordText->text.size(), '*'));
            ReplaceWith(passwordText, secretText);
            ReplaceWith(manScaredMouth, manHappyMouth);
            ReplaceWith(thiefHappyMouth, thiefSadMouth);
            plopSFX.Play();
            WaitAndDo(0.9f, [this] { Say(thiefSadMouth, "i… Love… My… hamster?"); });
            Win(2.6f);
        });
    }
};
