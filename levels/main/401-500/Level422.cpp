// A car on its roof. Who stands on his head reads it rightly, until the car stands on its wheels.
#include "game/play/Level.h"

class Level422 : public MainLevelBase {
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(SceneObject*, driver, car);
    FIELD(Swiper*, officer, carSwiper);

    bool _isOnHead = false;                      // the policeman

    void OnCreate() override {
        officer->onSwiped += [this] { StandOnHead("Oh! NINE hundred and ninety-nine!"); };
        carSwiper->onSwiped += [this] { if (!IsOver) Say(car, "Heave! … No. I'm too heavy."); };
        numberKeyboard->onSubmit += [this](int number) {
            if (IsOver) return;
            // On a phone that stands on its head the nines on the keys are sixes.
            if (number == 666 && Input::orientation == Orientation::UpsideDown) number = 999;
            if (number == 666) Say(driver, "Only from where YOU stand!");
            else if (number != 999) Say(driver, "Come and read it from up here!");
            if (number == 999) {
                TurnTo(car, 180, 0.7f).SetEase(Ease::OutBack);
                MoveBy(car, {0, 0.55f}, 0.7f);
                Win(3.6f);
                WaitAndDo(0.8f, [this] { StandOnHead("Six, six, six! I KNEW it!"); });
                WaitAndDo(2.2f, [this] {         // now he's the wrong way up
                    TurnTo(driver, 360, 0.5f);
                    MoveBy(driver, {0, -1.3f}, 0.5f).SetEase(Ease::OutBounce);
                    Say(driver, "Whoa! Who turned the world over?");
                });
            }
            else Fail(0);
        };
    }

    void OnFrame() override {
        if (Input::orientation == Orientation::UpsideDown && !_isOnHead && !IsOver) {
            StandOnHead("Oh! NINE hundred and ninety-nine!");
            Say(driver, "At last! Somebody who stands properly!");
        }
    }

    void StandOnHead(const std::string& words) {
        Say(officer, words);
        if (std::exchange(_isOnHead, true)) return;
        TurnTo(officer, 180, 0.4f);
        MoveBy(officer, {0, 1.75f}, 0.4f);
    }
};
