// Two children with the wrong plates. They sit where the question puts them.
#include "game/play/Level.h"

class Level293 : public MainLevelBase {
    FIELD(TrickyPlaceSetter*, _trickyPlaceSetter);
    FIELD(TriggerEmitter*, _triggerEmitter);
    FIELD(Dragger*, _dragger1, _dragger2);
    FIELD(std::vector<SceneObject*>, _kids);

    void OnCreate() override {
        _trickyPlaceSetter->OnPlaced += [this] {
            Vec2 first = _dragger1->object->WorldAt(), second = _dragger2->object->WorldAt();
            _triggerEmitter->OnEnter("CustomTag1", [=, this] {
                if (!_dragger1->IsDragging && !_dragger2->IsDragging) return;
                _triggerEmitter->isActive = _dragger1->isActive = _dragger2->isActive = false;
                _dragger1->CancelDrag();
                _dragger2->CancelDrag();
                _dragger1->object->SetWorldAt(second);
                _dragger2->object->SetWorldAt(first);
                ReplaceWith(_kids[0], _kids[1]);
                Win(0.5f);
            });
        };
    }
};
