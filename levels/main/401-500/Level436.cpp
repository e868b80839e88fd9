// A car without petrol, on a road that hangs on a single bolt.
#include "game/play/Level.h"

class Level436 : public MainLevelBase {
    FIELD(Rotator*, line);
    FIELD(SceneObject*, car);
    FIELD(SoundGroup, _slideSFX, _carHornSFX);

    bool _wasWrong = false;
    float _tilted = 0;                       // for so many seconds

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

    // Who tilts the phone tilts the road.
    void OnFrame() override {
        float before = _tilted;
        _tilted = Input::Acceleration().x > 0.3f ? _tilted + Time::delta : 0;
        if (IsOver || before > 0.3f || _tilted <= 0.3f) return;
        TurnTo(line, -20, 0.4f).OnComplete([this] { line->onRotate(-20); });
    }
};
