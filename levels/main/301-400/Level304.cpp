// Hamsters under a box. Four tumble out, and the fifth sleeps on inside. Who answers without looking has to show that
// he didn't guess.
#include "game/play/Level.h"

class Level304 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsaAnimController);
    FIELD(Swiper*, _box);
    FIELD(SceneObject*, _boxFlipped, sleepyhead);
    FIELD(Dragger*, cheese);
    FIELD(std::vector<SceneObject*>, babies);
    FIELD(NumberKeyboard*, _nKeyboard);
    FIELD(SoundGroup, _ahaSFX, munchSFX);

    int _knocks = 0;
    bool _isGuessed = false;                     // the right number, before anybody had looked

    void OnStart() override {
        _mirsaAnimController->PlayStandardAnim("level106_mirsa_thinking");
        _box->swipeOptions[0].onSwiped += [this] { Tip(); };
        _box->Get<Toucher>()->onClick += [this] {  // who keeps knocking gets in, too
            ++_knocks < 3 ? Answer(_box, "poke") : Tip();
        };
        cheese->onDragEnded += [this] {
            if (_boxFlipped->IsShown() && Distance(cheese->object->WorldAt(), sleepyhead->WorldAt()) < 1.1f) ComeOut();
        };
        _box->Get<ShakeDetector>()->onShake += [this] { Tip(); };
        _nKeyboard->onSubmit += [this](int number) {
            bool hasLooked = _boxFlipped->IsShown();
            if (number == 5 && hasLooked) return void(Praise());
            if (number == 5 && !std::exchange(_isGuessed, true)) return Say(_mirsaAnimController, "Five? Did you guess? Show me!");
            Say(_mirsaAnimController, !hasLooked    ? "You haven't even looked!"
                                      : number == 4 ? "And who is snoring in the box?"
                                                    : "Count again! They never sit still.");
            Fail(0.8f);
        };
    }

    void OnFrame() override {
        bool isTilted = std::abs(Input::Acceleration().x) > 0.6f;
        if (Input::orientation != Orientation::Upright || isTilted) Tip();     // this side up, say the arrows
    }

    void Tip() {
        if (IsOver || _boxFlipped->IsShown()) return;
        ReplaceWith(_box, _boxFlipped);
        _mirsaAnimController->PlayStandardAnim("level110_mirsa_surprised");
        _ahaSFX.Play();
        if (_isGuessed) WaitAndDo(0.8f, [this] { Praise(); });
    }

    // For cheese one gets up.
    void ComeOut() {
        Tweens::Kill(sleepyhead);
        sleepyhead->Get<Picture>()->order = 4;
        MoveTo(sleepyhead, {1.65f, -0.67f}, 0.4f);
        Hide(cheese);
        munchSFX.Play();
        Say(sleepyhead, "Breakfast in bed!");
    }

    Task<> Praise() {
        _mirsaAnimController->PlayAnim("cheering");
        Say(_mirsaAnimController, "Five! And all of them have names!");
        Win(3.4f);
        co_await Seconds(1.3f);
        for (SceneObject* baby : babies) {       // they have never been good at waiting
            Show(baby);
            JumpBy(baby, {}, 0.3f, 1, 0.3f);
            munchSFX.Play();
            co_await Seconds(0.15f);
        }
        _mirsaAnimController->PlayAnim("surprised");
        Say(_mirsaAnimController, "Six … eight … STOP!");
    }
};
