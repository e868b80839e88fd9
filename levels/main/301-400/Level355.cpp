// Which months have 28 days? February isn't the only one. It's only the one that stops there.
#include "game/play/Level.h"

class Level355 : public MainLevelBase {
    FIELD(std::vector<Toucher*>, _months);
    FIELD(Toucher*, correctAnswer);
    FIELD(SceneObject*, seat);
    FIELD(std::vector<SceneObject*>, cheeses);
    FIELD(Toucher*, mouse);                  // sits on the word that matters
    FIELD(Color, red, green);
    FIELD(SoundGroup, dropSFX);
    FIELD(CharacterAnimController*, _teacher);

    std::set<Toucher*> _touched;             // by the fingers that are down

    static constexpr Vec2 FLOOR = {-0.4f, -2.95f};  // between the pupil and the teacher

    void OnCreate() override {
        for (Toucher* month : _months) month->onClick += [this, month] {
            if (_touched.size() > 1) return Say(_teacher, "One tap, and one answer. Read everything that's up there!");
            month->Get<Text>()->color = red;
            Answer(month, "poke");
            Fail(0);
        };
        for (Toucher* month : _months) {         // a finger that slides over most of them is one tap, too
            month->onPress += [this, month] {
                if (Input::Touches().size() < 2) _touched.clear();
                _touched.insert(month);
                if (_touched.size() > 3) correctAnswer->onClick();   // so is a flat hand
            };
            month->onEnter += [this, month] {
                if (!Input::IsDown() || IsOver) return;
                _touched.insert(month);
                if (_touched.size() > _months.size() / 2) correctAnswer->onClick();
            };
        }
        mouse->onPress += [this] { GetOff(); };
        correctAnswer->onClick += [this] {
            if (IsOver) return;                  // the finger that has slid over the months ends here
            Hide(seat);
            mouse->isActive = false;
            correctAnswer->Get<Text>()->color = green;
            for (Toucher* month : _months) month->Get<Text>()->color = Color::Hex(0x2BA36D);
            _teacher->PlayAnim("clapping");
            Win(2.2f);
            BringCheese();
        };
    }

    void GetOff() {
        Hide(seat);
        mouse->isActive = false;
        JumpTo(mouse, FLOOR, 0.8f, 1, 0.7f);
        Say(mouse, "Eek! Was I sitting on a word?");
    }

    // Every 28th there's cheese, the mouse says. So there are twelve of them.
    Task<> BringCheese() {
        Vec2 corner = FLOOR - Vec2{0.55f, 0.2f};
        size_t next = 0;
        for (int row = 0; row < 3; ++row) {      // five, four and three make a heap
            for (int i = 0; i < 5 - row; ++i) {
                SceneObject* cheese = cheeses[next++];
                Show(cheese);
                JumpTo(cheese, corner + Vec2{0.38f * (float(i) + float(row) / 2), 0.28f * float(row)}, 0.8f, 1, 0.5f);
                dropSFX.Play();
                co_await Seconds(0.08f);
            }
        }
        co_await JumpTo(mouse, corner + Vec2{0.75f, 1}, 0.5f, 1, 0.5f);
        Say(mouse, "Twelve times the 28th! Twelve times cheese!");
    }
};
