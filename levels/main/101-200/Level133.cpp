// A policeman looks for a smuggled duck, and wears it.
#include "game/play/Level.h"

class Level133 : public MainLevelBase {
    FIELD(TriggerEmitter*, _xray);
    FIELD(Dragger*, _hat);
    FIELD(std::vector<SceneObject*>, _policeFaces);
    FIELD(SceneObject*, scanner);
    FIELD(SoundGroup, _xRaySFX);

    void OnStart() override {
        _xray->onTriggerEnter2D += [this](Collider& thing) {
            if (IsOver) return;
            _xRaySFX.Play();
            if (!thing.HasTag("CustomTag1")) {
                Answer(scanner, thing.object->name);
                return;
            }
            _hat->isActive = false;
            _hat->CancelDrag();
            MoveTo(_hat, _xray->object->WorldAt(), 0.3f);
            ReplaceWith(_policeFaces[0], _policeFaces[1]);
            Win(0.5f);
        };
        _hat->onDragEnded += [this] {
            if (Distance(_hat->object->WorldAt(), _hat->InitialPosition) > 0.3f) Say(_hat, "Quack! Put me back!");
        };
    }
};
