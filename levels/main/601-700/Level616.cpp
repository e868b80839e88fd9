// A show with twelve viewers. Whatever he does, it needs only one thing: the cat from the cardboard box.
#include "game/play/Level.h"

class Level616 : public MainLevelBase {
    FIELD(SceneObject*, manSadFace, manHappyFace, screenSingleMan, screenManWithCat);
    FIELD(Snapper*, catSnapper);
    FIELD(Text*, viewerText);
    FIELD(SoundGroup, cheerSFX, meowSFX);

    void OnStart() override {
        viewerText->Set("12...");
        catSnapper->onSnapped += [this](TriggerEmitter*) { GoViral(); };
    }

    Task<> GoViral() {
        Hide(catSnapper);
        meowSFX.Play();
        cheerSFX.Play(0.3f);
        ReplaceWith(manSadFace, manHappyFace);
        ReplaceWith(screenSingleMan, screenManWithCat);
        Win(1);
        ScaleTo(viewerText, 1.6f, 0.3f).SetEase(Ease::Linear);
        for (const char* count : {"13", "999", "50.000"}) {
            viewerText->Set(count);
            co_await Seconds(0.1f);
        }
        viewerText->Set("1.000.000");
        ScaleTo(viewerText, 1, 0.3f).SetEase(Ease::Linear);
    }
};
