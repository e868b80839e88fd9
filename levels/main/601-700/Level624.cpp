// Four royal waves, and a surfer who has to bow to each of them. The last one is a microwave.
#include "game/play/Level.h"

class Level624 : public MainLevelBase {
    struct BigWave {
        FIELD(SceneObject*, waveTransform, waveUpperPart);
    };
    FIELD(SceneObject*, standingSurfer, lyingSurfer, FailAnimationSurfer, surfboard, surfboardFail, failWave, surferTransform);
    FIELD(SceneObject*, surferLyingSadFace, surferLyingHappyFace, surferStandingSadFace, surferStandingHappyFace);
    FIELD(Toucher*, surferToucher);
    FIELD(TriggerEmitter*, surferTE);
    FIELD(BigWave, wave1, wave2, wave3, wave4);
    FIELD(float, waveSpeed);
    FIELD(SoundGroup, waveSFX, splashSFX, whooshSFX, pingSFX, yaySFX);

    bool canBeSafe = true, surferIsSafe = false, jumpingFromWave = false;
    int surferJumpAmount = 0;
    Vec2 surferIdlePoint;

    void OnCreate() override {
        surferIdlePoint = surferTransform->WorldAt();
        surferToucher->onClick += [this] { if (canBeSafe) AnimateSurferCor(); };
        surferTE->onTriggerEnter2D += [this](Collider& other) {
            int number = 0;
            for (BigWave* wave : {&wave1, &wave2, &wave3, &wave4})
                if (other.HasTag("CustomTag" + std::to_string(++number))) Meet(*wave);
        };
        SendWavesCor();
    }

    Task<> SendWavesCor() {
        constexpr std::array<float, 4> WAITS{2, 6, 4, 4};
        constexpr std::array GREETINGS{"I am KING wave. Bow!", "And I am the QUEEN.", "Yo. Prince wave.", "Ping! Microwave!"};
        size_t number = 0;
        for (BigWave* wave : {&wave1, &wave2, &wave3, &wave4}) {
            co_await Seconds(WAITS[number]);
            if (IsOver) co_return;
            Show(wave->waveTransform);
            waveSFX.Play();
            if (wave == &wave4) pingSFX.Play();
            MoveBy(wave->waveTransform, {-10, 0}, waveSpeed).SetSpeedBased().SetEase(Ease::Linear).OnComplete([wave] { Hide(wave->waveTransform); });
            Say(wave->waveTransform, GREETINGS[number++]);
        }
    }

    Task<> AnimateSurferCor() {
        canBeSafe = surferToucher->isActive = false;
        surferIsSafe = true;
        whooshSFX.Play();
        ReplaceWith(standingSurfer, lyingSurfer);
        co_await Seconds(1.2f);
        while (jumpingFromWave) co_await NextFrame();
        if (IsOver && surferJumpAmount < 4) co_return;
        surferIsSafe = false;
        ReplaceWith(lyingSurfer, standingSurfer);
        co_await Seconds(0.2f);
        surferToucher->isActive = canBeSafe = !IsOver;
    }

    void Meet(BigWave& wave) {
        if (IsOver) return;
        if (surferIsSafe) JumpFromWave(wave.waveUpperPart);
        else FallIntoWater();
    }

    Task<> JumpFromWave(SceneObject* top) {
        surferTE->isActive = false;
        jumpingFromWave = true;
        ReplaceWith(surferLyingSadFace, surferLyingHappyFace);
        co_await MoveToY(surferTransform, top->WorldAt().y, 0.5f);
        co_await Seconds(2);
        co_await MoveTo(surferTransform, surferIdlePoint, 0.5f);
        jumpingFromWave = false;
        ++surferJumpAmount;
        surferTE->isActive = true;
        CheckWin();
    }

    void CheckWin() {
        if (surferJumpAmount != 4) return;
        Win(0.5f);
        yaySFX.Play();
        ReplaceWith(surferStandingSadFace, surferStandingHappyFace);
    }

    void FallIntoWater() {
        surferToucher->isActive = canBeSafe = false;
        splashSFX.Play();
        ReplaceWith(surfboard, surfboardFail);
        Hide(standingSurfer);
        Hide(lyingSurfer);
        Show(FailAnimationSurfer);
        Show(failWave);
        Say(FailAnimationSurfer, "Sorry, Your Majesty! I should have bowed!");
        Fail(1);
    }
};
