// A podium for those who hide best. The winner is so good that his place looks empty.
#include "game/play/Level.h"

class Level350 : public MainLevelBase {
    FIELD(Toucher*, circleToucher);
    FIELD(Dragger*, cup);
    FIELD(SceneObject*, prizePlace);
    FIELD(CharacterAnimController*, andy);

    void OnCreate() override {
        circleToucher->Get<Picture>()->SetEnabled(false);
        circleToucher->onClick += [this] { Find(); };
        circleToucher->onEnter += [this] { if (Input::IsDown()) Find(); };  // a finger that feels its way along the podium
        andy->Get<Toucher>()->onRelease += [this] { if (IsOnFirstPlace(Input::At())) Find(); };  // the seeker is sent to look
        cup->onDragEnded += [this] { if (IsOnFirstPlace(cup->object->WorldAt())) Find(); };
    }

    // Above the highest step, or on its front, where the 1 is.
    bool IsOnFirstPlace(Vec2 at) {
        Vec2 way = at - circleToucher->object->WorldAt();
        return std::abs(way.x) < 0.8f && way.y > -2.75f;
    }

    void Find() {
        if (!circleToucher->isActive) return;
        circleToucher->isActive = false;
        circleToucher->Get<Picture>()->SetEnabled(true);
        cup->isActive = false;
        JumpTo(cup, prizePlace->WorldAt(), 0.5f, 1, 0.4f);
        Say(circleToucher, "How did you find me?!");
        andy->PlayAnim("surprised");
        Win(3.2f);
        WaitAndDo(1.9f, [this] {                 // he can't help it
            FadeTo(circleToucher->Get<Picture>(), 0, 0.7f);
            JumpTo(cup, circleToucher->object->WorldAt(), 0.3f, 1, 0.7f);
            Say(andy, "Oh no. Not again!");
        });
    }
};
