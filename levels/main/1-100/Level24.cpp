// The thief reads the password over the man's shoulder. With his pencil the open eye can be crossed out, and hides it.
#include "game/play/Level.h"

class Level24 : public MainLevelBase {
    FIELD(TriggerEmitter*, showIcon);
    FIELD(SceneObject*, hideIcon);
    FIELD(Text*, passwordText, secretText);
    FIELD(SceneObject*, manScaredMouth, manHappyMouth, thiefHappyMouth, thiefSadMouth);
    FIELD(SoundGroup, plopSFX);

    Tween _blink;

    void OnCreate() override {
        // It blinks when it is poked, and stares on.
        showIcon->Get<Toucher>()->onClick += [this] {
            _blink.Complete();
            Say(showIcon, "It wants a real line.");
            _blink = ScaleToY(showIcon, 0.1f, 0.12f).SetLoops(2, Loop::Yoyo);
        };
        showIcon->onTriggerEnter2D += [this](Collider& other) {
            if (!other.HasTag("CustomTag1")) return;
            Hide(other.object);
            ReplaceWith(showIcon, hideIcon);
            secretText->Set(std::string(passwordText->text.size(), '*'));
            ReplaceWith(passwordText, secretText);
            ReplaceWith(manScaredMouth, manHappyMouth);
            ReplaceWith(thiefHappyMouth, thiefSadMouth);
            plopSFX.Play();
            Win(1);
        };
    }
};
