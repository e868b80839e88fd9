// A countdown for a rocket that lies on its belly. It only flies up when the phone is held sideways.
#include "game/play/Level.h"

class Level473 : public MainLevelBase {
    FIELD(SceneObject*, rocket, firerocket, hole, cow, moon, landed);
    FIELD(std::vector<SceneObject*>, shoes);
    FIELD(DrZaradAnimController*, mechanic);
    FIELD(std::vector<Toucher*>, buttons);       // as they must be pressed; the first part of each is its label
    FIELD(SoundGroup, _countDownSFX, _jetSFX);

    bool isLeft = false;
    size_t clickIndex = 0;
    float _changing = 0;                         // seconds since the phone was turned

    void OnStart() override {
        rocket->Get<Swiper>()->onSwiped += [this] {      // the nose comes up a little, and down again
            if (clickIndex == 5) return;
            Say(rocket, "Nine tons. Don't lift me. Lift everything else!");
            Tweens::Kill(rocket);
            TurnTo(rocket, 14, 0.35f).SetEase(Ease::OutQuad).OnComplete([this] { TurnTo(rocket, 0, 0.5f).SetEase(Ease::OutBounce); });
        };
        for (size_t i = 0; i < buttons.size(); ++i) buttons[i]->onPress += [this, i] {
            Toucher* button = buttons[i];
            button->isActive = false;
            _countDownSFX.Play();
            if (i != clickIndex) {
                Say(mechanic, "Count DOWN! Five, four, three …");
                Fail(0.1f, button->object->WorldAt());
                return;
            }
            Hide(button);
            if (++clickIndex == 5) LandRocketAndCheck();
        };
    }

    void LandRocketAndCheck() {
        Show(firerocket);
        _jetSFX.Play();
        MoveBy(rocket, {5, 0}, 2);
        if (isLeft) {
            Win(4);
            mechanic->PlayAnim("cheering");
            WaitAndDo(0.7f, [this] {
                Show(landed);
                Say(moon, "Welcome! Shoes off, please!");
            });
            WaitAndDo(2.2f, [this] {             // a dog takes his time
                ShowAll(shoes);
                for (SceneObject* shoe : shoes) JumpBy(shoe, {0, 0}, 0.3f, 1, 0.4f);
                Say(moon, "All FOUR. Thank you!");
            });
        } else {
            Fail(1);
            WaitAndDo(0.7f, [this] {
                Show(hole);
                Say(cow, "Not AGAIN!");
            });
        }
    }

    void OnFrame() override {
        bool isTippedLeft = Input::orientation == Orientation::Upright && Input::Acceleration().x < -0.64f;  // 40 degrees point at the moon
        bool isLeftNow = Input::orientation == Orientation::Left || isTippedLeft;
        _changing = isLeftNow == isLeft ? 0 : _changing + Time::delta;
        if (_changing < 0.25f) return;           // only shaken
        isLeft = isLeftNow;
        for (Toucher* button : buttons) button->object->Part(0)->turn = isLeft ? -90 : 0;
        for (Thing who : {Thing(rocket), Thing(cow), Thing(mechanic)}) AnswerLater(who);  // nobody calls the right way wrong
        if (clickIndex == 5) return;
        if (isLeft) Say(mechanic, "Count DOWN! Five, four, three …");
        else Say(rocket, "Nose up, please! I'm not a bus.");
    }
};
