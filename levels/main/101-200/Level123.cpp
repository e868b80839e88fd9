// Three cats chase a small mouse. After enough cheese she chases them.
#include "game/play/Level.h"

class Level123 : public MainLevelBase {
    FIELD(TriggerEmitter*, _mouse);
    FIELD(std::vector<Follower*>, _cats);
    FIELD(SoundGroup, eatSFX);

    int _cnt = 0;

    void OnStart() override {
        _mouse->OnEnter("CustomTag1", [this](Collider& cheese) {
            Hide(cheese.object);
            _mouse->object->scale += Vec2{0.1f, 0.1f};
            eatSFX.Play();
            if (IsBig()) Say(_mouse, "RROAR! I mean, squeak!");
        });
        _mouse->OnEnter("CustomTag2", [this](Collider& cat) {
            if (!IsBig()) {
                Say(_mouse, "Squeak! I was too small!");
                Fail(0);
                return;
            }
            Hide(cat.object);
            eatSFX.Play();
            if (++_cnt == int(_cats.size())) Win(0);
        });
    }

    bool IsBig() const { return _mouse->object->scale.x > 0.3f; }
};
