// It only looks like night. Behind the shutters it is nine in the morning, and a vampire needs his umbrella.
#include "game/play/Level.h"

class Level369 : public MainLevelBase {
    FIELD(Swiper*, _window);
    FIELD(Toucher*, brolly, cot);
    FIELD(SceneObject*, _shadow, _windowOpen, _kidScared, _kidHappy, _meltingLines);
    FIELD(Picture*, _vampire);
    FIELD(PictureName, _vampireMelting);
    FIELD(SoundGroup, _vampireSFX, _ghostSFX, _scaredSFX, _openSFX);

    bool _isOpen = false;

    void OnCreate() override {
        _vampireSFX.Play();
        for (int i : {0, 1}) _window->swipeOptions[i].onSwiped += [this] { Open(); };
        _window->Get<Pincher>()->onPinch += [this](float opened) { if (opened > 0.7f) Open(); };  // one leaf for each finger
        brolly->onPress += [this] { Burn(); };
        cot->onClick += [this] { Answer(_kidScared, "poke"); };  // there is no hiding under the blanket
    }

    // He's an old hand, and has something against the sun, too. It doesn't help him for ever.
    void Open() {
        if (std::exchange(_isOpen, true)) return;
        ReplaceWith(_window, _windowOpen);
        Hide(_shadow);
        Show(brolly);
        _vampire->Get<Collider>()->SetEnabled(false);  // a swipe at the brolly may begin on him
        WaitAndDo(0.5f, [this] { brolly->isActive = true; });    // not by the same swipe
        AnswerLater(_vampire);
        AnswerLater(_kidScared);
        _openSFX.Play();
        Say(_vampire, "Ha! 412 years, and never without my brolly!");
        WaitAndDo(18, [this] { Burn(); });
    }

    Task<> Burn() {
        if (IsOver) co_return;
        Win(4);
        brolly->isActive = false;
        TurnBy(brolly, 490, 0.7f);               // it lands on its back
        JumpTo(brolly, {1.3f, -2.1f}, 0.8f, 1, 0.7f);
        _vampire->Become(_vampireMelting);
        Show(_meltingLines);
        _ghostSFX.Play();
        _scaredSFX.Play();
        Say(_vampire, "Is it THAT late?");
        co_await Seconds(0.7f);
        ReplaceWith(_kidScared, _kidHappy);
        co_await Seconds(0.8f);
        _meltingLines->SetParent(_vampire->object);
        JumpBy(_vampire, {4.5f, 0}, 0.3f, 5, 1.3f);
        Say(_kidHappy, "Good night!");
    }
};
