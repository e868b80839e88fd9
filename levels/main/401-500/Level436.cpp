// A car without petrol, on a road that hangs on a single bolt.
#include "game/play/Level.h"

class Level436 : public MainLevelBase {
    FIELD(Rotator*, line);
    FIELD(SceneObject*, car);
    FIELD(SoundGroup, _slideSFX, _carHornSFX);

    bool _wasWrong = false;

    void OnStart() override {
        car->Get<Swiper>()->swipeOptions[0].onSwiped += [this] {
            if (!line->isActive) return;
            PunchPlace(car, {0.25f, 0}, 0.5f);
            Say(car, "By hand? That will take till Tuesday.");
        };
        line->onRotate += [this](float angle) {
            if (line->isActive && angle > 10 && !std::exchange(_wasWrong, true)) Say(car, "Not backwards! The petrol is over there!");
            if (angle > -20 || !line->isActive) return;
            line->isActive = false;
            line->object->turn = -20;
            MoveLocalBy(car, {10, 0}, 1).SetEase(Ease::InSine);
            _slideSFX.Play();
            _carHornSFX.Play(0.2f);
            Say(car, "Wheeee!");
            Win(2);
        };
    }
};
