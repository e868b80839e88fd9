// Four royal waves, and a surfer who has to bow to each of them. The last one is a microwave.
#include "game/play/Level.h"

class Level624 : public MainLevelBase {
    struct BigWave {
        FIELD(SceneObject*, waveTransform, waveUpperPart);
    };
    FIELD(SceneObject*, standingSurfer, lyingSurfer, FailAnimationSurfer, surfboard, surfboardFail, failWave, surferTransform, court, oven);
    FIELD(SceneObject*, surferLyingSadFace, surferLyingHappyFace, surferStandingSadFace, surferStandingHappyFace);
    FIELD(Toucher*, surferToucher);
    FIELD(TriggerEmitter*, surferTE);
    FIELD(BigWave, wave1, wave2, wave3, wave4);
    FIELD(float, waveSpeed);
    FIELD(SoundGroup, waveSFX, splashSFX, whooshSFX, pingSFX, yaySFX);

    bool canBeSafe = true, surferIsSafe = false, jumpingFromWave = false;
    int surferJumpAmount = 0;
    bool _bowsAgain = false, _isTilted = false;
    BigWave* _offended = nullptr;                // who passed him without a bow
    Vec2 surferIdlePoint;

    void OnCreate() override {
        surferIdlePoint = surferTransform->WorldAt();
        surferToucher->onPress += [this] { Bow(); };
        surferToucher->Get<Swiper>()->onSwiped += [this] { if (!surferToucher->IsPressing) Bow(); };  // pushed down from above
        surferTE->onTriggerEnter2D += [this](Collider& other) {
            int number = 0;
            for (BigWave* wave : {&wave1, &wave2, &wave3, &wave4})
                if (other.HasTag("CustomTag" + std::to_string(++number))) Meet(*wave);
        };
        SendWavesCor();
    }

    void OnFrame() override {                    // a phone that bows takes him along
        bool isTilted = Input::IsTilted();
        if (isTilted && !std::exchange(_isTilted, isTilted) && surferToucher->isActive) Bow();
        _isTilted = isTilted;
    }

    void Bow() {
        if (canBeSafe) AnimateSurferCor();
        else _bowsAgain = jumpingFromWave || !surferIsSafe;  // the next one is already coming, and he just getting up
    }

    Task<> SendWavesCor() {
        constexpr std::array<float, 4> WAITS{2, 6, 4, 4};
        constexpr std::array GREETINGS{"I am KING wave. Bow!", "And I am the QUEEN.", "Yo. Prince wave.", "Ping! Microwave!"};
        size_t number = 0;
        for (BigWave* wave : {&wave1, &wave2, &wave3, &wave4}) {
            co_await Seconds(WAITS[number]);
            if (IsOver) co_return;
            Send(*wave, GREETINGS[number++]);
        }
        while (!_offended || _offended->waveTransform->IsShown() || wave4.waveTransform->IsShown()) co_await NextFrame();
        if (!IsOver) Send(*_offended, "It's me again. Well?");
    }

    void Send(BigWave& wave, const char* greeting) {
        Show(wave.waveTransform);
        (&wave == &wave4 ? pingSFX : waveSFX).Play();
        MoveBy(wave.waveTransform, {-10, 0}, waveSpeed).SetSpeedBased().SetEase(Ease::Linear).OnComplete([&wave] {
            Hide(wave.waveTransform);
            wave.waveTransform->at.x += 10;
        });
        Say(wave.waveTransform, greeting);
    }

    Task<> AnimateSurferCor() {
        canBeSafe = false;
        surferIsSafe = true;
        int ridden = surferJumpAmount;
        whooshSFX.Play();
        ReplaceWith(standingSurfer, lyingSurfer);
        co_await Seconds(1.2f);
        // He stays down as long as he is held, but not all day.
        for (float held = 0; surferToucher->IsPressing && !jumpingFromWave; held += Time::delta) {
            if (held > 2) {
                Say(surferTransform, "Ouch, my back!");
                break;
            }
            co_await NextFrame();
        }
        while (jumpingFromWave || (ridden == surferJumpAmount && IsNear())) co_await NextFrame();
        if (IsOver && surferJumpAmount < 4) co_return;
        surferIsSafe = false;
        ReplaceWith(lyingSurfer, standingSurfer);
        for (BigWave* wave : {&wave1, &wave2, &wave3, &wave4}) {
            float way = wave->waveTransform->WorldAt().x - surferTransform->WorldAt().x;
            if (wave->waveTransform->IsShown() && way > 1 && ridden == surferJumpAmount) Say(surferTransform, "Too early. It isn't here yet!");
        }
        co_await Seconds(0.2f);
        canBeSafe = !IsOver;
        if (canBeSafe && std::exchange(_bowsAgain, false)) AnimateSurferCor();
    }

    // So near that nobody would get up again: whoever bows as soon as he is greeted stays down until the wave is there.
    bool IsNear() const {
        for (const BigWave* wave : {&wave1, &wave2, &wave3, &wave4}) {
            float way = wave->waveTransform->WorldAt().x - surferTransform->WorldAt().x;
            if (wave->waveTransform->IsShown() && way > 1 && way < 4) return true;
        }
        return false;
    }

    Task<> Meet(BigWave& wave) {
        for (float late = 0; !surferIsSafe && late < 0.45f; late += Time::delta) co_await NextFrame();  // just in time
        if (IsOver) co_return;
        if (surferIsSafe) JumpFromWave(wave.waveUpperPart);
        else if (_offended) FallIntoWater(&wave == &wave4);
        else GetWet(wave);
    }

    // The first one who isn't greeted only splashes him, and comes back at the end.
    Task<> GetWet(BigWave& wave) {
        _offended = &wave;
        surferTE->isActive = false;
        splashSFX.Play();
        Show(failWave);
        Say(surferTransform, "Pffft! I should have bowed!");
        co_await Seconds(1);
        Hide(failWave);
        co_await Seconds(1.5f);
        surferTE->isActive = true;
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
        Win(3);
        WaitAndDo(1, [this] { Say(oven, "Ping! Dinner is ready, Your Wetness!"); });
        yaySFX.Play();
        Show(court);                             // and now they bow to him
        ReplaceWith(surferStandingSadFace, surferStandingHappyFace);
    }

    void FallIntoWater(bool isMicrowave) {
        surferToucher->isActive = canBeSafe = false;
        splashSFX.Play();
        ReplaceWith(surfboard, surfboardFail);
        Hide(standingSurfer);
        Hide(lyingSurfer);
        Show(FailAnimationSurfer);
        Show(failWave);
        Say(FailAnimationSurfer, isMicrowave ? "Bow to an OVEN? … Yes, Your Ovenness!" : "Sorry, Your Majesty! I should have bowed!");
        Fail(1);
    }
};
