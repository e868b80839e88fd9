// A fat cat runs after the hamburger as long as somebody holds it. When he has run himself slim, a thin one comes along, and she
// must get it, fast.
#include "game/play/Level.h"

// Adds up how long the hamburger is dragged and turns that time into a slimmer cat and, at three
// seconds, into a second act. A burger that touches him before he has run more than 0.8 s loses
// the level through FeedBoy. BecomeThin then brings in the girl and starts a race: her trigger
// leads to FeedGirl and a win, the timer to EatItAlone and a loss. The isActive flags of
// fatBoyRunning and thinGirl tell the handlers which act is on, so they must be cleared before an
// ending first waits.
class Level40 : public MainLevelBase {
    FIELD(TriggerEmitter*, fatBoyRunning);
    FIELD(SceneObject*, fatBoyIdle, thinBoy, fatBoyIdleEatingMouth, fatBoyIdleSmilingMouth, thinBoyEatingMouth, thinBoySmilingMouth);
    FIELD(SceneObject*, thinBoyHappyMouth, thinBoyHeartEyes);
    FIELD(TriggerEmitter*, thinGirl);
    FIELD(SceneObject*, fatGirl, thinGirlEatingMouth, thinGirlPinkCheeks, thinGirlNormalMouth, thinGirlSurprisedMouth);
    FIELD(Dragger*, hamburger);
    FIELD(SceneObject*, fakeTick, slimming, sweat);
    FIELD(TweenAnimation*, waddling);
    FIELD(SoundGroup, eatSFX, whistSFX, jumpSFX, hungrySFX);

    TimerBehaviour* _timer = nullptr;
    float _hasRun = 0;                           // seconds

    void OnCreate() override {
        thinGirl->isActive = false;
        WaitAndDo(0.05f, [this] { Say(fatBoyRunning, "Mmh, my sixth burger today!"); });
        _timer = GetOrAdd<TimerBehaviour>();
        fatBoyRunning->OnEnter("CustomTag1", [this] {
            if (!IsOutOfBreath()) FeedBoy();
        });
        hamburger->onDragEnded += [this] {
            if (!fatBoyRunning->isActive) return;
            if (IsOutOfBreath()) Say(fatBoyRunning, "Puff! Can't chew! … Again!");
            else if (hamburger->WayFromHome() > 0.5f) Say(fatBoyRunning, "Hey! I was just getting up!");
        };
        thinGirl->OnStay("CustomTag1", [this] { FeedGirl(); });  // it may lie there before she is hungry
    }

    void OnFrame() override {
        if (!fatBoyRunning->isActive) return;
        bool isRunning = hamburger->IsDragging;
        sweat->SetShown(isRunning);
        if (!isRunning) return waddling->Pause();
        waddling->Play();
        _hasRun += Time::delta;
        // Shrinks evenly with the time run: 1 at the start, 0.825 after 1.5 s, 0.65 after 3 s,
        // where min holds it. _hasRun is never set back, so several short drags add up like one
        // long one.
        slimming->scale.x = 1 - 0.35f * std::min(_hasRun / 3, 1.0f);
        if (_hasRun >= 3) BecomeThin();
    }

    // Half slim already, he doesn't eat what falls out of the air.
    bool IsOutOfBreath() const { return _hasRun > 0.8f; }

    Task<> Eat(SceneObject* mouth) {
        co_await Together(MoveTo(hamburger, mouth->WorldAt(), 1).SetEase(Ease::InCubic), ScaleTo(hamburger, 0, 1).SetEase(Ease::InCubic));
    }

    Task<> FeedBoy() {
        hamburger->isActive = fatBoyRunning->isActive = fatBoyRunning->Get<Follower>()->isActive = false;
        ReplaceWith(fatBoyIdleSmilingMouth, fatBoyIdleEatingMouth);
        ReplaceWith(fatBoyRunning, fatBoyIdle, true);
        Fail(1);
        co_await Eat(fatBoyIdleEatingMouth);
        ReplaceWith(fatBoyIdleEatingMouth, fatBoyIdleSmilingMouth);
        eatSFX.Play();
        Say(fatBoyIdle, "Burp! And I didn't have to run!");
    }

    Task<> BecomeThin() {
        // Must come before the first co_await: _hasRun stays at 3 or more, so OnFrame would start
        // this again in the next frame. A Follower left on would also pull against the MoveTo
        // below.
        fatBoyRunning->isActive = fatBoyRunning->Get<Follower>()->isActive = false;
        co_await MoveTo(fatBoyRunning, {1.5f, -1}, 1);  // the burger stays in the hand
        ReplaceWith(fatBoyRunning, thinBoy);
        whistSFX.Play();
        co_await MoveToX(thinGirl, -0.5f, 0.5f);
        thinGirl->isActive = true;
        Show(fakeTick);
        hungrySFX.Play();
        Say(thinGirl, "I'm starving!");
        // After these 1.5 s EatItAlone wants another 2.5 s without a drag, so he eats 4 s after
        // she arrives at the earliest.
        _timer->StartTimer(1.5f, [this] { EatItAlone(); });
        WaitAndDo(1.8f, [this] {
            if (thinGirl->isActive) Say(thinBoy, "If nobody wants it …");
        });
    }

    // Shared by both endings. Clearing thinGirl keeps OnStay from serving a second meal and also
    // ends the loop in EatItAlone.
    void TakeBurger() {
        hamburger->CancelDrag();
        hamburger->isActive = thinGirl->isActive = false;
    }

    Task<> FeedGirl() {
        Hide(fakeTick);
        TakeBurger();
        // Helps if the timer has not fired yet. If it has, EatItAlone is already looping and
        // leaves by the cleared thinGirl flag.
        _timer->StopTimer();
        ReplaceWith(thinGirlNormalMouth, thinGirlEatingMouth);
        Win(1, {0, 1});
        co_await Eat(thinGirlEatingMouth);
        ReplaceWith(thinGirl, fatGirl, true);
        ReplaceWith(thinBoySmilingMouth, thinBoyHappyMouth);
        Show(thinBoyHeartEyes);
        jumpSFX.Play();
    }

    Task<> EatItAlone() {
        // A drag puts lies back to 0: after 2 s on the ground and a short grab, the full 2.5 s
        // begin anew.
        for (float lies = 0; lies < 2.5f; lies += Time::delta) {  // nobody snatches it out of a hand, nor when it has just slipped
            co_await NextFrame();
            if (hamburger->IsDragging) lies = 0;
            if (!thinGirl->isActive) co_return;  // the hand has given it to her
        }
        TakeBurger();
        Hide(fakeTick);
        ReplaceWith(thinBoySmilingMouth, thinBoyEatingMouth);
        Fail(1, {0, 1});
        co_await Eat(thinBoyEatingMouth);
        Hide(thinGirlPinkCheeks);
        ReplaceWith(thinGirlNormalMouth, thinGirlSurprisedMouth);
        ReplaceWith(thinBoy, fatBoyIdle, true);
        Say(thinGirl, "And me?");
        eatSFX.Play();
    }
};
