/*
 * Turns the settings kept in a component into a running tween on that component's object. Play
 * picks the function that fits the kind, gives the result its options and keeps the handle;
 * Restart, OnShown and OnDestroy then work on that one handle. An active tween is continued and
 * not built anew, so changed settings show only once Play builds the next one.
 */
#include "engine/motion/TweenState.h"

COMPONENT(TweenAnimation)

static Tween Make(const TweenAnimation& a) {
    SceneObject* o = a.object;
    switch (a.kind) {
        case TweenKind::Move:
            if (a.by) return a.local ? MoveLocalBy(o, a.to, a.seconds) : MoveBy(o, a.to, a.seconds);
            return a.local ? MoveLocalTo(o, a.to, a.seconds) : MoveTo(o, a.to, a.seconds);
        case TweenKind::Turn: return a.by ? TurnBy(o, a.to.x, a.seconds) : TurnThrough(o, a.to.x, a.seconds);
        case TweenKind::Scale: return a.by ? ScaleBy(o, a.to, a.seconds) : ScaleTo(o, a.to, a.seconds);
        case TweenKind::Fade: return FadeTreeTo(o, a.to.x, a.seconds);
        case TweenKind::Color: return ColorTo(o->Get<Drawable>(), a.color, a.seconds);
        case TweenKind::Size: return SizeTo(o->Get<Picture>(), a.to, a.seconds);
        case TweenKind::Jump:
            if (a.by) return a.local ? JumpLocalBy(o, a.to, a.height, a.jumps, a.seconds) : JumpBy(o, a.to, a.height, a.jumps, a.seconds);
            return a.local ? JumpLocalTo(o, a.to, a.height, a.jumps, a.seconds) : JumpTo(o, a.to, a.height, a.jumps, a.seconds);
        case TweenKind::Path: {
            auto kind = a.curved ? PathKind::Curved : PathKind::Straight;
            auto path = a.path;
            // Relative points count from where the object is now. Only the copy is moved, so the
            // settings stay as they were for the next Play: with the object at (100, 50) the point
            // (10, 0) becomes (110, 50).
            if (a.by)
                for (Vec2& point : path) point += a.local ? o->at : o->WorldAt();
            return a.local ? MoveLocalAlong(o, path, a.seconds, kind, a.faces) : MoveAlong(o, path, a.seconds, kind, a.faces);
        }
        case TweenKind::ShakePlace: return ShakePlace(o, a.seconds, a.to);
        case TweenKind::ShakeTurn: return ShakeTurn(o, a.seconds, a.to.x);
        case TweenKind::ShakeScale: return ShakeScale(o, a.seconds, a.to.x);
        case TweenKind::PunchPlace: return PunchPlace(o, a.to, a.seconds);
        case TweenKind::PunchTurn: return PunchTurn(o, a.to.x, a.seconds);
        case TweenKind::PunchScale: return PunchScale(o, a.to, a.seconds);
    }
    return {};
}

Tween TweenAnimation::Play() {
    if (tween.IsActive()) {
        tween.Play();
        return tween;
    }
    tween = Make(*this);
    if (speedBased) tween.SetSpeedBased();
    if (from) tween.From();
    if (ease) tween.SetEase(*ease);
    // Set after the ease, and Shaped asks for a curve first, so the curve wins when both are
    // given.
    if (curve) tween.SetEase(*curve);
    if (realTime) tween.SetRealTime();
    tween.SetLoops(loops, loop).SetDelay(delay).SetId(id).OnComplete([this] { onComplete.Raise(); });
    return tween;
}

Tween TweenAnimation::Restart() {
    if (!tween.state) return Play();
    tween.Restart();
    return tween;
}

// The completion callback holds a bare this, so the tween must not outlive the component.
void TweenAnimation::OnDestroy() { tween.Kill(); }

// What code has stopped stays stopped.
void TweenAnimation::OnShown() {
    if (playsWhenShown && !tween.IsActive() && !(tween.state && tween.state->wasKilled)) Play();
}
