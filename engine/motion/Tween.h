// Motion over time. Every tween starts at once, unless it goes into a sequence:
//
//     MoveTo(cat, {1, 0}, 0.5f).SetEase(Ease::OutBack).OnComplete([this] { Win(0); });
//     co_await TurnBy(wheel, 360, 2).SetEase(Ease::Linear);
//     Sequence().Append(FadeTo(sign, 0, 1)).Wait(0.5f).Call([this] { Hide(sign); });
//
// It goes on while its object is hidden and ends, without a word, when the object is destroyed. Of two tweens on one
// axis the later one wins, and the earlier one only counts its time; a shake or a punch gives the axis back at its end.
#pragma once
#include <functional>
#include <memory>

#include "engine/Event.h"
#include "engine/Object.h"
#include "engine/draw/Draw.h"

ENUM(Ease, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InCirc, OutCirc,
     InOutCirc, InExpo, OutExpo, InOutExpo, InBack, OutBack, InOutBack, InBounce, OutBounce, InOutBounce, InElastic, OutElastic)
ENUM(Loop, Restart, Yoyo, Add)               // from the start again, back and forth, or each on top of the last
constexpr int FOREVER = -1;

// A curve through points (time, value), both mostly from 0 to 1, as a scene file lists them.
struct Curve {
    std::vector<Vec2> points;
    float At(float time) const;
};
template <> struct Reader<Curve> { static void Read(FieldReader&, const Node&, Curve&); };

float Eased(Ease ease, float progress, float overshoot = 1.70158f);

struct TweenState;

class Tween {
public:
    Tween() = default;
    // How it runs. Set these in the frame that made it.
    Tween& SetEase(Ease ease, float overshoot = 1.70158f);
    Tween& SetEase(const Curve& curve);
    Tween& SetLoops(int count, Loop loop = Loop::Restart);  // FOREVER
    Tween& SetDelay(float seconds);
    Tween& SetSpeedBased();                  // the duration given was units (or degrees) per second
    Tween& SetRealTime();                    // goes on while the game is paused
    Tween& SetId(const std::string& id);
    Tween& From();                           // goes to the value given at once, and from there to what was before
    Tween& OnStart(std::function<void()> call);
    Tween& OnStep(std::function<void()> call);        // each frame after the value was set
    Tween& OnLoop(std::function<void()> call);        // at each loop's end
    Tween& OnComplete(std::function<void()> call);
    Tween& OnKill(std::function<void()> call);        // at its end, however it ended

    void Kill(bool complete = false);        // stops where it is, or jumps to its end and says so
    void Complete() { Kill(true); }
    void Pause();
    void Play();
    void Restart();                          // from where it began the first time, also when it has ended
    void Rewind();                           // the same, but it waits there for Play
    bool IsActive() const;                   // not ended yet, running or paused
    bool IsPlaying() const;
    float Duration() const;                  // of one loop
    float Progress() const;                  // of the running loop, 0 to 1

    // Awaiting goes on when the tween has ended, killed or not; for an endless one that is when it is killed.
    struct Ended : Wait {
        explicit Ended(std::shared_ptr<TweenState> state) : state(std::move(state)) {}
        std::shared_ptr<TweenState> state;
        bool await_ready() override;
        bool IsDue() override { return await_ready(); }
    };
    Ended operator co_await() const { return Ended(state); }

    std::shared_ptr<TweenState> state;
};

// Steps in a row. What is appended begins when all before it has ended; what is joined begins with the last appended.
// Eases, loops and speed of the whole lie over those of its steps. An endless step lasts one loop when others follow it.
class Sequence : public Tween {
public:
    Sequence();
    Sequence& Append(Tween tween);
    Sequence& Join(Tween tween);
    Sequence& Insert(float at, Tween tween);
    Sequence& Wait(float seconds);
    Sequence& Call(std::function<void()> call);  // each time it is passed on the way forwards
    Sequence& Belong(Thing owner);           // ends with that object; else with the scene that made it
};

// Places without a word are the world's; Local ones are the parent's. z stays as it is.
Tween MoveTo(Thing thing, Vec2 to, float seconds);
Tween MoveBy(Thing thing, Vec2 by, float seconds);
Tween MoveToX(Thing thing, float x, float seconds);
Tween MoveToY(Thing thing, float y, float seconds);
Tween MoveLocalTo(Thing thing, Vec2 to, float seconds);
Tween MoveLocalBy(Thing thing, Vec2 by, float seconds);
Tween MoveLocalToX(Thing thing, float x, float seconds);
Tween MoveLocalToY(Thing thing, float y, float seconds);
Tween TurnTo(Thing thing, float degrees, float seconds);        // local, the shorter way round
Tween TurnThrough(Thing thing, float degrees, float seconds);   // local, to that number, full turns included
Tween TurnBy(Thing thing, float degrees, float seconds);
Tween TiltTo(Thing thing, Vec2 degrees, float seconds);
Tween ScaleTo(Thing thing, Vec2 to, float seconds);
inline Tween ScaleTo(Thing thing, float to, float seconds) { return ScaleTo(thing, Vec2{to, to}, seconds); }
Tween ScaleBy(Thing thing, Vec2 by, float seconds);
Tween ScaleToX(Thing thing, float to, float seconds);
Tween ScaleToY(Thing thing, float to, float seconds);
Tween ColorTo(Drawable* drawable, Color to, float seconds);
Tween FadeTo(Drawable* drawable, float alpha, float seconds);
Tween FadeTreeTo(Thing thing, float alpha, float seconds);      // the object's drawables and those of its parts
Tween SizeTo(Picture* picture, Vec2 to, float seconds);
Tween Animate(std::function<float()> get, std::function<void(float)> set, float to, float seconds);  // belongs to the scene
Tween Animate(Thing owner, float from, float to, float seconds, std::function<void(float)> set);

Tween JumpTo(Thing thing, Vec2 to, float height, int jumps, float seconds);
Tween JumpBy(Thing thing, Vec2 by, float height, int jumps, float seconds);  // {0, 0} in place
Tween JumpLocalTo(Thing thing, Vec2 to, float height, int jumps, float seconds);
Tween JumpLocalBy(Thing thing, Vec2 by, float height, int jumps, float seconds);
enum class PathKind { Straight, Curved };
// Through the points, starting where the thing is; `faces` turns it along the way, mirrored when that leads left.
Tween MoveAlong(Thing thing, std::vector<Vec2> points, float seconds, PathKind kind = PathKind::Curved, bool faces = false);
Tween MoveLocalAlong(Thing thing, std::vector<Vec2> points, float seconds, PathKind kind = PathKind::Curved, bool faces = false);
Tween ShakePlace(Thing thing, float seconds, Vec2 strength = {0.2f, 0.2f}, int vibrato = 10, float randomness = 90, bool fadesOut = true);
Tween ShakeTurn(Thing thing, float seconds, float degrees = 20, int vibrato = 10, bool fadesOut = true);
Tween ShakeScale(Thing thing, float seconds, float strength = 0.2f, int vibrato = 10, bool fadesOut = true);
Tween PunchPlace(Thing thing, Vec2 by, float seconds, int vibrato = 10, float elasticity = 1);
Tween PunchTurn(Thing thing, float degrees, float seconds, int vibrato = 10, float elasticity = 1);
Tween PunchScale(Thing thing, Vec2 by, float seconds, int vibrato = 10, float elasticity = 1);
Tween DoHit(Thing thing, float seconds);     // a wobble to -30 degrees and back
Tween After(float seconds, std::function<void()> call, bool inRealTime = false);

namespace Tweens {
void Frame();                                // moves all of them on
void Kill(Thing thing, bool complete = false);          // of the object and its parts
void Kill(const std::string& id, bool complete = false);
void KillAll(const Scene& scene, bool complete = false);
void Pause(Thing thing);                     // all that move it or its parts
void Play(Thing thing);
bool IsMoving(Thing thing);                  // has a running tween of its own
void Unload(const Scene& scene);
void Reset();
}

// A tween that a scene file keeps: started when shown unless `playsWhenShown` is off; levels play, pause, restart or kill it.
//
//     TweenAnimation: {kind: Move, to: [1, 0], by: true, seconds: 2, loops: -1, loop: Yoyo, ease: InOutSine}
ENUM(TweenKind, Move, Turn, Scale, Fade, Color, Size, Jump, Path, ShakePlace, ShakeTurn, ShakeScale, PunchPlace, PunchTurn, PunchScale)
class TweenAnimation : public Component {
public:
    FIELD(std::string, id);                  // tells several on one object apart
    FIELD(TweenKind, kind) = TweenKind::Move;
    FIELD(Vec2, to);                         // a place, scale or size; x alone for a turn, an alpha, a strength
    FIELD(Color, color);
    FIELD(std::vector<Vec2>, path);
    FIELD(bool, by) = false;
    FIELD(bool, local) = true;
    FIELD(bool, from) = false;
    FIELD(bool, speedBased) = false;
    FIELD(bool, curved) = true;
    FIELD(bool, faces) = false;
    FIELD(bool, playsWhenShown) = true;
    FIELD(bool, realTime) = false;           // goes on while the game is paused
    FIELD(float, seconds) = 1;
    FIELD(float, delay) = 0;
    FIELD(float, height) = 1;
    FIELD(int, loops) = 1;
    FIELD(int, jumps) = 1;
    FIELD(Loop, loop) = Loop::Restart;
    FIELD(std::optional<Ease>, ease);        // else what is usual for the kind
    FIELD(std::optional<Curve>, curve);

    Event<> onComplete;
    Tween tween;                             // the running one
    Tween Play();                            // starts it, or lets a paused one go on
    void Pause() { tween.Pause(); }
    Tween Restart();                         // from where it began the first time
    void Kill(bool complete = false) { tween.Kill(complete); }
    Vec2 FirstPoint() const { return path.empty() ? to : path.front(); }
    void OnShown() override;
    void OnDestroy() override;
};
