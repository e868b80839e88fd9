// The thief reads the password over the man's shoulder. With his pencil the open eye can be crossed out, and hides it.
#include "game/Level.h"

class Level24 : public MainLevelBase {
    TriggerEmitter* showIcon;
    SceneObject* hideIcon;
    Text *passwordText, *secretText;
    SceneObject *manScaredMouth, *manHappyMouth, *thiefHappyMouth, *thiefSadMouth;
    SoundGroup plopSFX;
    LEVEL(Level24, showIcon, hideIcon, passwordText, secretText, manScaredMouth, manHappyMouth, thiefHappyMouth, thiefSadMouth, plopSFX)

    Tween _blink;

    void OnCreate() override {
        // It blinks when it is poked, and stares on.
        showIcon->Get<Toucher>()->onClick += [this] {
            _blink.Complete();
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
