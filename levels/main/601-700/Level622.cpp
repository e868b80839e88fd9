// She isn't interested in roses and rings. He has promised her the moon.
#include "game/play/Level.h"

class Level622 : public MainLevelBase {
    FIELD(Snapper*, moonSnapper);
    FIELD(SceneObject*, glitterParent, manPose1, girlPose1, girlPose2, girlwithManPose, moonObject, dark, owl, guest);
    FIELD(SoundGroup, sparkleSFX, loveSFX);

    void OnStart() override {
        moonSnapper->onSnapped += [this](TriggerEmitter*) { Give(); };
    }

    Task<> Give() {
        Show(glitterParent);
        sparkleSFX.Play();
        co_await Seconds(0.5f);
        ReplaceWith(girlPose1, girlPose2);
        Say(girlPose2, "The moon! You really did it!");
        co_await Seconds(1.5f);
        for (SceneObject* each : {moonObject, girlPose2, manPose1, glitterParent}) Hide(each);
        Show(girlwithManPose);
        loveSFX.Play();
        Show(dark);                              // there was only one moon
        co_await Seconds(0.7f);
        Say(owl, "Hey! I was reading by that!");
        Win(4);
        co_await Seconds(1.7f);
        ReplaceWith(owl, guest, true);
        co_await JumpTo(guest, {1.5f, -0.2f}, 0.8f, 1, 0.7f);
        guest->SetParent(girlwithManPose);
        Say(guest, "Move over. I'm on the last page.");
    }
};
