// Five balloons with letters, and no O among them. Something else on the stage is just as round.
#include "game/play/Level.h"

class Level100 : public MainLevelBase {
    FIELD(PictureName, on);
    FIELD(std::vector<int>, order) = {0, 5, 4, 1, 2, 3};
    FIELD(std::vector<Toucher*>, buttons);
    FIELD(Toucher*, shirt);
    FIELD(SceneObject*, doughnut, mirsa, tarvo, cat);
    FIELD(SoundGroup, plopSFX, popSFX, eatSFX);

    int _count = 0;

    void OnCreate() override {
        shirt->onClick += [this] { doughnut->Get<Toucher>()->onRelease(); };
        for (int i = 0; i < int(buttons.size()); ++i) {
            Toucher* button = buttons[size_t(i)];
            button->onRelease += [this, i, button] {
                if (order[size_t(_count)] != i) {
                    if (button->object == doughnut) {  // the best idea costs nothing
                        Say(doughnut, "I'm round. I come later.");
                        return;
                    }
                    Say(mirsa, _count == 0 ? "It's one word! How does it begin?" : _count == 4 ? "Something round is missing!" : "So close! What comes next?");
                    if (Input::IsAt(button, 0.9f)) Fail(0);  // not when it is only pulled to its place
                    return;
                }
                button->isActive = false;
                plopSFX.Play();
                JoinWord(button->object);
                if (_count == int(order.size())) Celebrate();
            };
        }
    }

    void JoinWord(SceneObject* letter) {
        if (letter != doughnut) {
            letter->Get<Picture>()->Become(on);
            ScaleTo(letter, 0.75f, 0.4f);
        }
        MoveTo(letter, {-2.15f + 0.86f * float(_count++), 1.65f}, 0.4f);
        shirt->object->SetShown(_count == 4);
    }

    Task<> Celebrate() {
        Win(3.2f);
        co_await Seconds(0.7f);
        for (int i : order) {
            if (buttons[size_t(i)]->object == doughnut) continue;
            Hide(buttons[size_t(i)]);
            popSFX.Play();
            co_await Seconds(0.12f);
        }
        Show(cat);
        MoveBy(cat, {0, 1.05f}, 0.4f).SetEase(Ease::OutBack);
        Say(cat, "Surprise! Who woke me up in level 1?");
        co_await MoveTo(doughnut, tarvo->WorldAt() + Vec2{0, 1.05f}, 0.5f);
        Hide(doughnut);
        eatSFX.Play();
    }
};
