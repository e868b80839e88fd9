// Three paper shapes want to be in a frame that has room for one. Side by side they never fit; on top of each other they do.
#include "game/play/Level.h"

class Level329 : public MainLevelBase {
    FIELD(TriggerEmitter*, _boxContainer);
    FIELD(std::vector<Dragger*>, _shapes);
    FIELD(CharacterAnimController*, photographer);
    FIELD(SceneObject*, flash);
    FIELD(SoundGroup, photoSFX);

    bool boxOnPlace = false, triOnPlace1 = false, triOnPlace2 = false;

    void OnCreate() override {
        _boxContainer->onTriggerEnter2D += [this](Collider& shape) { Remember(shape, true); };
        _boxContainer->onTriggerExit2D += [this](Collider& shape) { Remember(shape, false); };
        for (Dragger* shape : _shapes) shape->onDragEnded += [this] {
            if (IsOver) return;
            int count = boxOnPlace + triOnPlace1 + triOnPlace2;
            if (count == 3) TakePhoto();
            else if (count > 0) Say(photographer, count == 1 ? "Nice! And the other two?" : "Somebody's still missing!");
        };
    }

    void Remember(const Collider& shape, bool isInside) {
        if (shape.HasTag("CustomTag1")) boxOnPlace = isInside;
        else if (shape.HasTag("CustomTag2")) triOnPlace1 = isInside;
        else if (shape.HasTag("CustomTag3")) triOnPlace2 = isInside;
    }

    Task<> TakePhoto() {
        for (Dragger* shape : _shapes) {
            shape->isActive = false;
            MoveTo(shape, _boxContainer->object->WorldAt(), 0.4f);
        }
        co_await Seconds(1);
        photoSFX.Play();
        Show(flash);
        photographer->PlayAnim("cheering");
        Win(0);
    }
};
