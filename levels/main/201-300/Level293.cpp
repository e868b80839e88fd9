// Two children with the wrong plates. They sit where the question puts them.
#include "game/play/Level.h"

class Level293 : public MainLevelBase {
    FIELD(TrickyPlaceSetter*, _trickyPlaceSetter);
    FIELD(Dragger*, _dragger1, _dragger2);
    FIELD(std::vector<SceneObject*>, _kids);

    void OnCreate() override {
        _trickyPlaceSetter->OnPlaced += [this] {
            _places = {_dragger1->object->WorldAt(), _dragger2->object->WorldAt()};
            // Who takes a name down to the plates may pass the other one.
            for (Dragger* name : {_dragger1, _dragger2}) name->onDragEnded += [this] {
                if (!IsOver && AreTogether()) Exchange();
            };
        };
    }

    bool AreTogether() const {
        Vec2 way = _dragger1->object->WorldAt() - _dragger2->object->WorldAt();
        return std::abs(way.x) < 0.75f && std::abs(way.y) < 0.6f;
    }

    void Exchange() {
        _dragger1->isActive = _dragger2->isActive = false;
        _dragger1->object->SetWorldAt(_places[1]);
        _dragger2->object->SetWorldAt(_places[0]);
        ReplaceWith(_kids[0], _kids[1]);
        Win(0.5f);
    }

    std::array<Vec2, 2> _places;
};
