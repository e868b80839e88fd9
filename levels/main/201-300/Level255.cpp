// A ghost among things that fall over. It can't be seen any more as soon as it moves, and walls don't stop it.
// The first thing that it bumps into gets caught in its sheet, and shows from then on where it is.
#include "game/play/Level.h"

class Level255 : public MainLevelBase {
    FIELD(TriggerEmitter*, _ghost);
    FIELD(Toucher*, _right, _left, _up, _down);
    FIELD(CharacterAnimController*, knitting);
    FIELD(SceneObject*, wall);
    FIELD(std::vector<SceneObject*>, things);
    FIELD(SoundGroup, _bonkSFX, _ghostSFX);

    static constexpr float STEP_LENGTH = 1.5f;
    static constexpr Vec2 TILE{1.08f, 0.75f};
    Vec2 _cameFrom;
    bool _isHeard = false, _isFelt = false, _isGone = false;
    std::optional<Vec2> _finger;                 // where it was at the last step that it led

    void OnCreate() override {
        for (auto [arrow, way] : {std::pair{_right, Vec2{1, 0}}, {_left, Vec2{-1, 0}}, {_up, Vec2{0, 1}}, {_down, Vec2{0, -1}}})
            arrow->onPress += [this, way = way] { Step(way); };
        _ghost->OnEnter("CustomTag1", [this](Collider& thing) {
            Show(_ghost->object->Parts()[0]);
            _bonkSFX.Play();
            _finger.reset();
            ShakeTurn(thing.object, 0.5f, 20);
            if (!std::exchange(_isHeard, true)) {  // everybody has a cat
                _ghost->object->at = _cameFrom;
                thing.SetEnabled(false);
                thing.object->SetParent(_ghost->object);
                thing.Get<Drawable>()->order = 4;
                MoveLocalTo(thing.object, {0.15f, -0.3f}, 0.3f);
                return Say(knitting, "Who's there? The cat?");
            }
            knitting->PlayAnim("surprised");
            Say(knitting, "That's no cat!");
            Fail(0.6f, _ghost->object->WorldAt());
        });
        _ghost->OnEnter("CustomTag2", [this] {
            Show(_ghost->object->Parts()[0]);
            MoveBy(_ghost, {-1, 0}, 0.2f);
            SayItFirst();
        });
    }

    Task<> SayItFirst() {
        Win(2.4f);
        co_await Seconds(0.4f);
        knitting->PlayAnim("laughing");
        Say(knitting, "BOO!");
        _ghostSFX.Play();
        co_await JumpBy(_ghost, {}, 0.5f, 1, 0.35f);
        TurnTo(_ghost, 180, 0.4f).SetEase(Ease::OutBounce);  // fainted
    }

    // Swipes on the carpet are as good as arrows, and so is a tap on the next tile. The ghost follows a finger that begins at it.
    // Who pulls at a thing only wants that out of the way.
    void OnFrame() override {
        if (Time::delta <= 0 || Input::Touches().empty() || Input::Touches()[0].startedAt.y < -1.95f) return;
        const Touch& touch = Input::Touches()[0];
        auto isGrasped = [&](SceneObject* thing) { return Distance(thing->WorldAt(), touch.at) < 0.3f; };
        if (touch.phase == TouchPhase::Began) {
            _finger = touch.at;
            if (Distance(touch.at, _ghost->object->WorldAt()) > 0.6f && std::ranges::any_of(things, isGrasped)) _finger.reset();
        }
        if (!_finger) return;
        Vec2 cells = (touch.at - *_finger) / TILE;
        if (touch.phase == TouchPhase::Ended && Length(cells) < 0.3f) return GoTo(touch.at);
        if (std::max(std::abs(cells.x), std::abs(cells.y)) < 0.6f) return;
        Vec2 way = std::abs(cells.x) > std::abs(cells.y) ? Vec2{std::copysign(1.0f, cells.x), 0} : Vec2{0, std::copysign(1.0f, cells.y)};
        bool isLed = Distance(*_finger, _ghost->object->WorldAt()) < 0.6f;
        *_finger += way * TILE;
        if (!isLed) _finger.reset();
        Step(way);
    }

    void GoTo(Vec2 place) {
        Vec2 way = (place - _ghost->object->WorldAt()) / TILE;
        way = {std::round(way.x), std::round(way.y)};
        auto isPoked = [&](SceneObject* thing) { return Distance(thing->WorldAt(), place) < 0.5f; };  // for its answer
        bool isThing = std::ranges::any_of(things, isPoked);
        if (std::abs(way.x) + std::abs(way.y) == 1 && !isThing) Step(way);
        else if (Length(way) > 1 && !isThing && !_isGone) Say(_ghost, "Use the arrows. I can't see my feet.");
    }

    void Step(Vec2 way) {
        if (IsOver) return;
        Vec2 to = _ghost->object->at + way * STEP_LENGTH;
        if (std::abs(to.x) > 3.1f || std::abs(to.y) > 3.8f) return void(_bonkSFX.Play());  // the outer wall
        if (_ghost->object->Parts()[0]->IsShown() && !std::exchange(_isGone, true)) Say(_ghost, "Now you see me …");
        Hide(_ghost->object->Parts()[0]);
        _cameFrom = std::exchange(_ghost->object->at, to);
        if (_cameFrom.y * to.y < 0 && !std::exchange(_isFelt, true)) Say(wall, "Brr! What went through me?");
        _ghostSFX.Play();
    }
};
