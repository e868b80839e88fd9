// A singer whose microphone crackles has no audience. She should put a sock in it, and she's wearing one.
#include "game/play/Level.h"

class Level609 : public MainLevelBase {
    FIELD(TriggerEmitter*, micTE);
    FIELD(SceneObject*, micSock, glitchObjects, sadFace, talkingFace, hearts);
    FIELD(Text*, audienceText);
    FIELD(SoundGroup, crackleSFX, sockSFX, cheerSFX);

    Sound _crackle;

    void OnStart() override {
        _crackle = crackleSFX.Start();
        audienceText->Set("0");
        micTE->OnEnter("CustomTag1", [this](Collider& sock) { Muffle(sock.object); });
    }

    Task<> Muffle(SceneObject* sock) {
        Hide(sock);
        Show(micSock);
        Hide(glitchObjects);
        _crackle.Stop();
        sockSFX.Play();
        ReplaceWith(sadFace, talkingFace);
        co_await Seconds(0.5f);
        Win(1);
        cheerSFX.Play();
        Show(hearts);
        co_await ScaleTo(audienceText, 3, 0.5f).SetEase(Ease::OutBounce);
        audienceText->Set("15k");
        ScaleTo(audienceText, 1, 0.5f);
    }
};
