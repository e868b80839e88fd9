// A singer whose microphone crackles should put a sock in it. All her socks are in the wash, but for the one in her shoe.
#include "game/play/Level.h"

class Level609 : public MainLevelBase {
    FIELD(TriggerEmitter*, micTE);
    FIELD(SceneObject*, micBare, micSock, glitchObjects, sadFace, talkingFace, hearts, whiff, sock, thanks);
    FIELD(Dragger*, fullShoe, emptyShoe);
    FIELD(Text*, audienceText);
    FIELD(SoundGroup, crackleSFX, shoeSFX, sockSFX, cheerSFX);

    Sound _crackle;

    void OnStart() override {
        _crackle = crackleSFX.Start();
        audienceText->Set("0");
        emptyShoe->onDragStarted += [this] { Say(sadFace, "No sock in there. That's why I've got blisters."); };
        fullShoe->onDragStarted += [this] {
            shoeSFX.Play();
            if (whiff->IsShown()) return;
            Show(sock);
            Show(whiff);
            Say(sadFace, "Oh! That's where it was! Since Monday!");
        };
        // Once off, it stays off: the sock lies free.
        fullShoe->onDragEnded += [this] {
            if (Distance(fullShoe->object->WorldAt(), sock->WorldAt()) < 0.7f) JumpTo(fullShoe, {-0.2f, -3.1f}, 0.4f, 1, 0.3f);
        };
        micTE->OnEnter("CustomTag1", [this] { Muffle(); });
    }

    Task<> Muffle() {
        Hide(sock);
        Hide(whiff);
        ReplaceWith(micBare, micSock);
        Hide(glitchObjects);
        _crackle.Stop();
        sockSFX.Play();
        ReplaceWith(sadFace, talkingFace);
        co_await Seconds(0.5f);
        Win(3.5f);
        cheerSFX.Play();
        Show(hearts);
        co_await ScaleTo(audienceText, 3, 0.5f).SetEase(Ease::OutBounce);
        audienceText->Set("15k");
        ScaleTo(audienceText, 1, 0.5f);
        Say(micTE, "Since Monday!");
        // Others get flowers.
        for (SceneObject* thrown : thanks->Parts()) {
            Show(thrown);
            MoveLocalBy(thrown, {0, -6}, 0.7f).SetEase(Ease::InQuad);
            TurnBy(thrown, 200, 0.7f);
            co_await Seconds(0.12f);
        }
    }
};
