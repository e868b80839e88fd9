// A police car that nobody makes way for. Its blue light stands among the jellies on a picnic table.
#include "game/play/Level.h"

class Level471 : public MainLevelBase {
    FIELD(SceneObject*, binkerOn, whiteCar, blueCar, granny);
    FIELD(Dragger*, binkerDragger);
    FIELD(TriggerEmitter*, binkerDetectorTE);
    FIELD(SoundGroup, _sirenSFX);

    void OnStart() override {
        binkerDetectorTE->OnEnter("CustomTag1", [this] {
            Show(binkerOn);
            binkerDragger->isActive = false;
            Hide(binkerDragger);
            PlaySirenSoundLoopCor();
            WaitAndDo(0.5f, [this] { MakeWay(); });
        });
    }

    Task<> MakeWay() {
        Say(whiteCar, "Oh! Why didn't you say so?");
        co_await MoveBy(whiteCar, {0, -1.2f}, 1);
        MoveBy(blueCar, {-6, 0}, 3);
        Say(granny, "Stop! That was the pudding!");
        Win(3.4f);
        co_await Seconds(0.9f);
        JumpBy(granny, {-6.5f, 0.7f}, 0.3f, 7, 2.4f);   // after it!
    }

    Task<> PlaySirenSoundLoopCor() {
        for (;;) {
            _sirenSFX.Play();
            co_await Seconds(0.7f);
        }
    }
};
