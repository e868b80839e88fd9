// Three bricks are to stand on each other. The third one is somebody's pillow, and he wants it back until he has a softer one.
#include "game/play/Level.h"

class Level63 : public MainLevelBase {
    FIELD(std::vector<Dragger*>, bricks);
    FIELD(Snapper*, bread);
    FIELD(SceneObject*, sleeper);
    FIELD(SoundGroup, collisionSFX, putSFX, bonkSFX, yawnSFX, eatSFX);

    static constexpr float GROUND = -2.52f, STEP = 0.66f, WIDTH = 1.1f;  // where a brick lies, and how big it is
    std::vector<Body*> _bricksRb;
    std::vector<SceneObject*> _bricksTr;
    float _restingFor = 0;                       // seconds
    bool _isLyingSoft = false;
    Dragger* _pillow = nullptr;
    Vec2 _takenFrom, _headUp;
    float _headTurn = 0;

    void OnStart() override {
        _pillow = bricks.back();
        _headUp = sleeper->at;
        _headTurn = sleeper->turn;
        for (Dragger* brick : bricks) {
            _bricksRb.push_back(brick->Get<Body>());
            _bricksTr.push_back(brick->object);
            brick->Get<TriggerEmitter>()->onCollisionEnter2D += [this](const Collision& collision) {
                if (collision.other.HasTag("CustomTag1")) collisionSFX.Play();
            };
            brick->onDragStarted += [this, brick] {
                _takenFrom = brick->object->WorldAt();
                brick->Get<Collider>()->solid = false;  // in the hand it passes the others
                if (brick == _pillow && !_isLyingSoft) SinkDown();
            };
            brick->onDragEnded += [this, brick] {
                if (brick == _pillow && !_isLyingSoft) TakeBack();
                else PutDown(brick);
            };
        }
        bread->onSnapped += [this](TriggerEmitter*) {
            _isLyingSoft = true;
            AnswerLater(sleeper);
            LiftHead();
            if (!_pillow->IsDragging) MoveToX(_pillow, 0.72f, 0.3f);
            yawnSFX.Play();
            Say(sleeper, "Mmh … soft and crunchy …");
        };
    }

    void SinkDown() {
        MoveLocalTo(sleeper, _headUp + Vec2{0.55f, -0.4f}, 0.3f).SetEase(Ease::OutBounce);
        TurnTo(sleeper, 0, 0.3f).SetEase(Ease::OutBounce);
        bonkSFX.Play();
        Say(sleeper, "Who took my pillow?");
    }

    void LiftHead() {
        MoveLocalTo(sleeper, _headUp, 0.3f);
        TurnTo(sleeper, _headTurn, 0.3f);
    }

    Task<> TakeBack() {
        _pillow->isActive = false;
        _pillow->Get<Body>()->SetType(BodyType::Kinematic);
        Say(sleeper, "Mine! Unless you have a softer one …");
        co_await MoveTo(_pillow, _takenFrom, 0.5f);
        LiftHead();
        _pillow->Get<Body>()->SetType(BodyType::Dynamic);
        _pillow->Get<Collider>()->solid = _pillow->isActive = true;
    }

    // It lands flat on those that are below it, from whichever side it comes.
    void PutDown(Dragger* brick) {
        Vec2 at = brick->object->WorldAt();
        auto isUnder = [&](SceneObject* other) { return other != brick->object && std::abs(other->WorldAt().x - at.x) < WIDTH; };
        auto nearest = std::min_element(_bricksTr.begin(), _bricksTr.end(), [&](auto* a, auto* b) {
            auto away = [&](SceneObject* one) { return one == brick->object ? 100 : std::abs(one->WorldAt().x - at.x); };
            return away(a) < away(b);
        });
        if (isUnder(*nearest)) at.x = (*nearest)->WorldAt().x;
        at.y = std::max(at.y, GROUND);
        if (isUnder(_pillow->object) && !_isLyingSoft) {
            at = _takenFrom;
            Say(sleeper, "Zzz … not on my head …");
        } else {
            for (SceneObject* other : _bricksTr)
                if (isUnder(other)) at.y = std::max(at.y, other->WorldAt().y + STEP);
        }
        brick->object->SetWorldAt(at);
        brick->object->turn = 0;
        brick->Get<Body>()->SetSpeed({});
        brick->Get<Body>()->SetTurnSpeed(0);
        brick->Get<Collider>()->solid = true;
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
        Win(3.2f);
        if (_isLyingSoft) EatPillow();
    }

    Task<> EatPillow() {
        Say(sleeper, "Zzz … yummy pillow …");
        for (float left : {0.75f, 0.45f, 0.0f}) {
            co_await Seconds(0.4f);
            eatSFX.Play();
            ScaleTo(bread, left, 0.2f);
        }
        SinkDown();
        Say(sleeper, "Who ate my pillow?");
    }

    static bool IsOneStep(SceneObject* upper, SceneObject* lower) {
        float step = upper->WorldAt().y - lower->WorldAt().y;
        return step > 0.6f && step < 0.7f;
    }
};
