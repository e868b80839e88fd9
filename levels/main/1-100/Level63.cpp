// Three bricks are to stand on each other. The third one is somebody's pillow.
#include "game/play/Level.h"

class Level63 : public MainLevelBase {
    FIELD(std::vector<Dragger*>, bricks);
    FIELD(SceneObject*, sleeper);
    FIELD(SoundGroup, collisionSFX, putSFX, bonkSFX);

    std::vector<Body*> _bricksRb;
    std::vector<SceneObject*> _bricksTr;
    float _restingFor = 0;                       // seconds

    void OnStart() override {
        for (Dragger* brick : bricks) {
            _bricksRb.push_back(brick->Get<Body>());
            _bricksTr.push_back(brick->object);
            brick->Get<TriggerEmitter>()->onCollisionEnter2D += [this](const Collision& collision) {
                if (collision.other.HasTag("CustomTag1")) collisionSFX.Play();
            };
        }
        bricks.back()->onDragStarted += [this] { LosePillow(); };
        // Who builds on his pillow builds on his head.
        for (Dragger* brick : bricks) brick->onDrag += [this, brick] {
            float turn = DeltaAngle(0, brick->object->WorldTurn());
            brick->Get<Body>()->MoveTurn(MoveTowards(turn, 0, 400 * Time::delta));  // in a hand it is soon straight, however it fell
            if (sleeper && Distance(brick->object->WorldAt(), bricks.back()->object->WorldAt()) < 0.9f) LosePillow();
        };
    }

    // His head sinks to the ground, and he sleeps on.
    Task<> LosePillow() {
        if (!sleeper) co_return;
        SceneObject* head = std::exchange(sleeper, nullptr);
        MoveBy(head, {0.55f, -0.4f}, 0.3f).SetEase(Ease::OutBounce);
        co_await TurnTo(head, 0, 0.3f).SetEase(Ease::OutBounce);
        bonkSFX.Play();
        Say(head, "Who took my pillow?");
    }

    void OnFrame() override {
        if (IsOver) return;
        _restingFor += Time::delta;
        for (size_t i = 0; i < bricks.size(); ++i)
            if (bricks[i]->IsDragging || Length(_bricksRb[i]->Speed()) >= 0.1f) _restingFor = 0;
        if (_restingFor < 0.2f) return;          // a brick that was just let go hangs in the air for a moment
        auto byHeight = _bricksTr;
        std::sort(byHeight.begin(), byHeight.end(), [](auto* a, auto* b) { return a->WorldAt().y > b->WorldAt().y; });
        if (!IsOneStep(byHeight[0], byHeight[1]) || !IsOneStep(byHeight[1], byHeight[2])) return;
        putSFX.Play();
        Win(1);
    }

    static bool IsOneStep(SceneObject* upper, SceneObject* lower) {
        float step = upper->WorldAt().y - lower->WorldAt().y;
        return step > 0.6f && step < 0.7f;
    }
};
