// A ghost among things that fall over. It can't be seen any more as soon as it moves.
#include "game/play/Level.h"

class Level255 : public MainLevelBase {
    FIELD(TriggerEmitter*, _ghost);
    FIELD(Toucher*, _right, _left, _up, _down);
    FIELD(CharacterAnimController*, knitting);
    FIELD(SoundGroup, _bonkSFX, _ghostSFX);

    static constexpr float STEP_LENGTH = 1.5f;
    Vec2 _cameFrom;
    bool _isHeard = false;

    void OnCreate() override {
        for (auto [arrow, way] : {std::pair{_right, Vec2{1, 0}}, {_left, Vec2{-1, 0}}, {_up, Vec2{0, 1}}, {_down, Vec2{0, -1}}})
            arrow->onPress += [this, way = way] { Step(way); };
        _ghost->OnEnter("CustomTag1", [this](Collider& thing) {
            Show(_ghost->object->Parts()[0]);
            _bonkSFX.Play();
            ShakeTurn(thing.object, 0.5f, 20);
            if (!std::exchange(_isHeard, true)) {  // everybody has a cat
                _ghost->object->at = _cameFrom;
                return Say(knitting, "Who's there? The cat?");
            }
            knitting->PlayAnim("surprised");
            Say(knitting, "That's no cat!");
            Fail(0.6f, _ghost->object->WorldAt());
        });
        _ghost->OnEnter("CustomTag2", [this] {
            Show(_ghost->object->Parts()[0]);
            MoveBy(_ghost, {-1, 0}, 0.2f);
            knitting->PlayAnim("shocked");
            Say(_ghost, "BOO!");
            Win(0);
        });
    }

    void Step(Vec2 way) {
        if (IsOver) return;
        Hide(_ghost->object->Parts()[0]);
        Vec2 to = _ghost->object->at + way * STEP_LENGTH;
        if (std::abs(to.x) > 3.1f || std::abs(to.y) > 3.8f) return;  // the wall
        _cameFrom = std::exchange(_ghost->object->at, to);
        _ghostSFX.Play();
    }
};
