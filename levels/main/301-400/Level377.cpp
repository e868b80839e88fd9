// A green button is wanted, and there is none. Blue and yellow fall in one lane, and never meet until somebody helps.
#include "game/play/Level.h"

class Level377 : public MainLevelBase {
    FIELD(SceneObject*, _green, frog);
    FIELD(std::vector<Toucher*>, btns);
    FIELD(SoundGroup, mergeSFX);

    const float speeds[4] = {1, 1, 2, 2};
    const char* const complaints[4] = {"Hey! I'm stuck! … Oh! Who's that up there?", "Blue! Wait for me!",
                                       "I'm busy! I have to fall!", "Is that thing glued?"};
    const char* const colours[4] = {"Blue. But half of green!", "Yellow! Nearly!", "Red. Not even nearly.", "Violet. Sorry!"};
    std::vector<bool> pressing;
    std::vector<double> pressedAt;

    void OnStart() override {
        pressing.resize(btns.size());
        pressedAt.resize(btns.size());
        for (size_t i = 0; i < btns.size(); ++i) {
            btns[i]->onPress += [this, i] {
                pressing[i] = true;
                pressedAt[i] = Time::now;
                WaitAndDo(0.6f, [this, i] {
                    if (pressing[i] && !IsOver) Say(btns[i], complaints[i]);
                });
            };
            btns[i]->onRelease += [this, i] {
                pressing[i] = false;
                if (i < 2 && (Distance(btns[0]->object->WorldAt(), btns[1]->object->WorldAt()) < 1.5f ||  // nearly caught
                              Input::IsAt(btns[1 - i], 0.8f))) Merge();     // held by its rim
                else if (Time::now - pressedAt[i] < 0.6 && !IsOver) Say(btns[i], colours[i]);
            };
        }
        btns[0]->Get<TriggerEmitter>()->onTriggerEnter2D += [this](Collider& other) {
            if (other.object == btns[1]->object) Merge();
            else if (!IsOver) Say(btns[0], other.object == btns[2]->object ? "Me and red? That makes violet." : "Me and violet? That makes mud.");
        };
    }

    void OnFrame() override {
        for (size_t i = 0; i < btns.size(); ++i) {
            if (pressing[i]) continue;
            Vec2 at = btns[i]->object->WorldAt();
            at.y -= speeds[i] * Time::delta;
            btns[i]->object->SetWorldAt({at.x, at.y < -5 && !IsOver ? 5 : at.y});
        }
    }

    void Merge() {
        if (IsOver) return;
        Hide(btns[0]);
        Hide(btns[1]);
        _green->SetWorldAt((btns[0]->object->WorldAt() + btns[1]->object->WorldAt()) / 2);
        Show(_green);
        mergeSFX.Play();
        MoveTo(_green, {}, 1);
        Say(_green, "Here I am!");
        Win(2.6f);
        WaitAndDo(1.2f, [this] {
            JumpTo(frog, {0, 0.95f}, 0.8f, 1, 0.6f).OnComplete([this] { Say(frog, "Mum?"); });
        });
    }
};
