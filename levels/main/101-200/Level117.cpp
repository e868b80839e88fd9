// A sack must be tied up, and the only belt far and wide is in use.
#include "game/play/Level.h"

class Level117 : public MainLevelBase {
    FIELD(TriggerEmitter*, _bagOpen);
    FIELD(SceneObject*, _bagClosed);
    FIELD(std::vector<SceneObject*>, _santaLegs, _santaHeads);
    FIELD(Dragger*, _belt);
    FIELD(SoundGroup, santaPantSFX, bagSFX);

    bool isSantaPantDown = false;

    void OnCreate() override {
        _belt->onDragStarted += [this] { _belt->object->SetParent(object); };
        _belt->onDrag += [this] {                // a mere tap leaves it where it is needed
            if (_belt->WayFromHome() < 0.2f) return;
            if (!std::exchange(isSantaPantDown, true)) WaitAndDo(0.4f, [this] {
                ReplaceWith(_santaLegs[0], _santaLegs[1]);
                ReplaceWith(_santaHeads[0], _santaHeads[1]);
                santaPantSFX.Play();
                Say(_santaHeads[1], "Ho ho … no!");
            });
        };
        _bagOpen->OnEnter("CustomTag1", [this](Collider& belt) {
            if (!isSantaPantDown) return Answer(_belt, "poke");  // the sack was brought to him
            Hide(_bagOpen);
            ReplaceWith(belt.object, _bagClosed);
            bagSFX.Play();
            Win(1);
        });
    }
};
