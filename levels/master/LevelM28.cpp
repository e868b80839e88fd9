// Three lamps over three pictures of one man. They are to be lit in the order in which he lived, but their cables cross.
// A fourth picture is a mirror.
#include "game/play/Level.h"

// Collects button presses in the order they are made and compares that order with the right one. A
// press lights a lamp and adds its index, a second press takes both back, and the third lit lamp
// calls Judge. The old man, when dropped on a button, goes through the same onPress as a finger.
// The first wrong order resets the lamps, the second loses the level.
class LevelM28 : public MainLevelBase {
    struct ButtonSwitch {
        FIELD(SceneObject*, openView, closeView) = nullptr;
        FIELD(Toucher*, buttonToucher) = nullptr;
        FIELD(int, buttonIndex) = 0;
    };
    FIELD(std::vector<ButtonSwitch>, ButtonSwitches);
    FIELD(std::vector<int>, correctSwitchIndexes);
    FIELD(CharacterAnimController*, oldMan);
    FIELD(SceneObject*, mirror, reflection, mirrorPlace, off1, off2, off3);
    FIELD(SoundGroup, clickSFX, wrongSFX, harpSFX);

    std::vector<int> pressedSwitchIndexes;
    bool _isWarned = false;

    void OnStart() override {
        for (SceneObject* lamp : {off1, off2, off3}) lamp->GetOrAdd<Toucher>()->onPress += [this] {  // not there, here!
            for (auto& button : ButtonSwitches) Juice::Bounce(button.buttonToucher);
        };
        oldMan->Get<Dragger>()->onDragEnded += [this] {  // he may press them himself
            Vec2 at = oldMan->Get<Collider>()->WorldBounds().Center();
            for (auto& button : ButtonSwitches) {
                // Inactive buttons are passed over. If he reaches two at once and the first
                // completes the three, Judge has switched off the other by the time the loop gets
                // there.
                if (!button.buttonToucher->isActive || Distance(at, button.buttonToucher->object->WorldAt()) > 0.7f) continue;
                Answer(oldMan, "poke");
                button.buttonToucher->onPress();
            }
        };
        for (auto& button : ButtonSwitches) {
            ReplaceWith(button.openView, button.closeView);
            button.buttonToucher->onPress += [this, &button] {
                clickSFX.Play();
                // The result is the number of entries removed, so anything but 0 means the lamp
                // was lit. This needs a different buttonIndex for each button.
                if (std::erase(pressedSwitchIndexes, button.buttonIndex)) {  // who notices it may put it out again
                    ReplaceWith(button.openView, button.closeView);
                    return;
                }
                ReplaceWith(button.closeView, button.openView);
                pressedSwitchIndexes.push_back(button.buttonIndex);
                if (pressedSwitchIndexes.size() == 3) Judge();
            };
        }
    }

    void Judge() {
        for (auto& button : ButtonSwitches) button.buttonToucher->isActive = false;
        // Compares position by position and takes its length from the pressed ones, so
        // correctSwitchIndexes must hold at least three entries.
        bool isRight = std::equal(pressedSwitchIndexes.begin(), pressedSwitchIndexes.end(), correctSwitchIndexes.begin());
        (isRight ? harpSFX : wrongSFX).Play();
        oldMan->PlayAnim(isRight ? "loving" : "wrong");
        if (isRight) {                           // and who is he today?
            oldMan->Get<Dragger>()->isActive = false;
            MoveTo(oldMan, mirrorPlace->WorldAt(), 0.8f);
            WaitAndDo(0.9f, [this] {
                Show(reflection);
                Answer(oldMan, "reflection");
            });
            return Win(3);
        }
        if (pressedSwitchIndexes[0] == 3) Say(oldMan, "Married before I was born?");
        else if (pressedSwitchIndexes[0] == 2) Say(oldMan, "To school before I was born?");
        else Say(oldMan, "Married first, and then to school?");
        // Holds the old value: false at the first mistake, true at the second, after which the
        // buttons stay inactive.
        bool isLost = std::exchange(_isWarned, true);
        WaitAndDo(0.4f, [this, isLost] {
            for (auto& button : ButtonSwitches) {
                ReplaceWith(button.openView, button.closeView);
                button.buttonToucher->isActive = !isLost;
            }
        });
        // Cleared after the lines above have read the first entry. The lamps burn on for 0.4 s,
        // but with the buttons inactive no press can get in between.
        pressedSwitchIndexes.clear();
        if (isLost) Fail(1.2f);
    }
};
