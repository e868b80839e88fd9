// A girl with too much hair in her face looks for what should hold it. A bird sleeps in there, sits on it, and shuts the hair
// again until it gets its breakfast.
#include "game/play/Level.h"

class Level211 : public MainLevelBase {
    FIELD(Swiper*, girl1, hair);                 // as long as somebody sleeps in it, the hair takes the swipe
    FIELD(TriggerEmitter*, comb);
    FIELD(Dragger*, fly, rug);
    FIELD(SceneObject*, girl2, fringe, parted, lodger);
    FIELD(SoundGroup, _whistleSFX, rustleSFX, eatSFX);

    int _disturbed = 0;
    bool _isUp = false, _isCombing = false;      // without lifting the hand
    Orientation _held = Orientation::Upright;

    void OnCreate() override {
        hair->onSwiped += [this] { Peep(); };
        girl1->onSwiped += [this] { OpenCurtains(); };
        comb->OnEnter("CustomTag1", [this] {     // that's what combs are for
            if (hair->isActive) Peep();
            else if (girl1->isActive) OpenCurtains();
        });
        girl1->GetOrAdd<ShakeDetector>()->onShake += [this] { Toss(); };
        girl1->Get<Pincher>()->onPinch += [this](float) { Toss(); };  // two fingers part it like curtains
        rug->onDragEnded += [this] {             // the first place to look
            if (rug->object->WorldAt().y < -1.4f) Answer(rug, "poke");
        };
        fly->onDrag += [this] {                  // snapped up as it passes
            if (!_isUp && lodger->IsShown() && Distance(fly->object->WorldAt(), lodger->WorldAt()) < 0.5f) Breakfast();
        };
        fly->onDragEnded += [this] {
            if (!_isUp && Distance(fly->object->WorldAt(), lodger->WorldAt()) < 1.1f) Breakfast();
        };
    }

    // Upside down it hangs off her face; on the phone's side it only swings.
    void OnFrame() override {
        bool isTurned = std::exchange(_held, Input::orientation) != Input::orientation;
        _isCombing &= Input::IsDown();
        if (_isCombing && hair->isActive && hair->Get<Collider>()->Contains(Input::At())) Peep();
        if (Input::orientation == Orientation::UpsideDown || (isTurned && Input::orientation != Orientation::Upright)) Toss();
    }

    void Toss() {
        if (hair->isActive) Peep();
        else if (girl1->isActive && fringe->IsShown()) OpenCurtains();
    }

    Task<> Peep() {
        hair->isActive = false;
        _isCombing = Input::IsDown();
        ReplaceWith(fringe, parted);
        rustleSFX.Play();
        if (!lodger->IsShown()) {
            Show(lodger);
            ScaleTo(lodger, 0, 0.3f).From().SetEase(Ease::OutBack);
        }
        if (++_disturbed == 3) {
            Leave("All right, all right! I'm up!");
            co_return;
        }
        Say(lodger, _disturbed == 1 ? "Shut the curtains! I'm sleeping!" : "I only get up for breakfast!");
        co_await Seconds(1.2f);
        if (_isUp) co_return;                    // somebody was quick with the fly
        ReplaceWith(parted, fringe);
        rustleSFX.Play();
        hair->isActive = true;
    }

    void Breakfast() {
        hair->isActive = false;
        Hide(fly);
        Show(lodger);
        eatSFX.Play();
        Leave("Breakfast! Thank you!");
    }

    // Behind it the hair stays as it is: open, or still to be opened.
    Task<> Leave(const char* words) {
        _isUp = girl1->isActive = true;
        Say(lodger, words);
        co_await Seconds(0.9f);
        MoveTo(lodger, {3.6f, 1.9f}, 0.8f).SetEase(Ease::InSine);
        if (IsOver) co_return;                   // somebody was quick with the hair
        if (parted->IsShown()) OpenCurtains();
        else Say(girl1, "Was that a bird? In MY hair?");
    }

    Task<> OpenCurtains() {
        if (IsOver || !girl1->object->IsShown()) co_return;
        Win(4);
        ReplaceWith(girl1, girl2);
        MoveTo(comb, comb->Get<Dragger>()->InitialPosition, 0.4f);
        _whistleSFX.Play();
        Say(girl2, "Oh! THAT's where the wall is!");
        co_await Seconds(1.6f);
        co_await MoveTo(lodger, girl2->WorldAt() + Vec2{-0.1f, 3.15f}, 0.8f).SetEase(Ease::OutSine);
        Say(lodger, "And where do I sleep now?");
    }
};
