// A show with twelve viewers. It needs only one thing: the cat from the cardboard box, and awake.
#include "game/play/Level.h"

class Level616 : public MainLevelBase {
    FIELD(SceneObject*, manSadFace, manHappyFace, screenSingleMan, screenManWithCat, onAir, star, stage, counter);
    FIELD(Snapper*, catSnapper);
    FIELD(Text*, viewerText);
    FIELD(Toucher*, sleepingStar);
    FIELD(Dragger*, guitar, rocket, cake);
    FIELD(ShakeDetector*, shakeDetector);
    FIELD(SoundGroup, cheerSFX, meowSFX, purrSFX, popSFX);

    void OnStart() override {
        viewerText->Set("12...");
        catSnapper->onSnapped += [this](TriggerEmitter*) { Snore(); };
        sleepingStar->onPress += [this] { GoViral(); };
        shakeDetector->onShake += [this](auto&&...) { GoViral(); };
        sleepingStar->Get<TriggerEmitter>()->OnEnter("Object", [this] { GoViral(); });
        for (Dragger* noise : {guitar, rocket}) noise->onDragEnded += [this] {
            if (onAir->IsShown()) GoViral();     // she hears it from anywhere
        };
    }

    // Asleep she is worth one more viewer. If nobody wakes her, she has slept enough after a while.
    Task<> Snore() {
        Hide(catSnapper);
        purrSFX.Play();
        Show(onAir);
        AnswerLater(stage);
        AnswerLater(counter);
        shakeDetector->isActive = true;
        viewerText->Set("13");
        MoveBy(screenSingleMan, {-0.75f, 0}, 0.3f);
        Say(manSadFace, "Thirteen! But she's ASLEEP!");
        co_await Seconds(14);
        GoViral();
    }

    Task<> GoViral() {
        if (!onAir->IsShown()) co_return;
        Hide(onAir);
        for (Dragger* noise : {guitar, rocket, cake}) noise->ResetPosition();
        meowSFX.Play();
        cheerSFX.Play(0.3f);
        ReplaceWith(manSadFace, manHappyFace);
        ReplaceWith(screenSingleMan, screenManWithCat);
        Say(manHappyFace, "My moustache! … A MILLION?");
        Win(4.4f);
        ScaleTo(viewerText, 1.6f, 0.3f).SetEase(Ease::Linear);
        for (const char* count : {"14", "999", "50 000"}) {
            viewerText->Set(count);
            co_await Seconds(0.1f);
        }
        viewerText->Set("1 000 000");
        ScaleTo(viewerText, 1, 0.3f).SetEase(Ease::Linear);
        co_await Seconds(1.6f);
        popSFX.Play();                           // she knows what people want to see
        co_await ScaleTo(manHappyFace, 0, 0.3f);
        Hide(manHappyFace);
        viewerText->Set("2 000 000");
        Say(star, "Much better.");
    }
};
