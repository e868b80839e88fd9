/*
 * Gathers what fingers and the mouse do between frames and turns it into calls on the objects
 * under them. Press, Move and Release merely queue news; Deliver takes it into the list of
 * touches, gives new ones to an object as a Hold, tells objects that a pointer enters or leaves
 * them, and then brings press, hold and release to the holders. TopmostAt decides who is meant, by
 * precision, scenery and draw order. Scenes that stand still get nothing, and a release meant for
 * them waits in its Hold. Handlers can change the lists while they are told, so several steps copy
 * or erase an entry before calling them.
 */
#include "engine/touch/Input.h"

#include "engine/Engine.h"
#include "engine/Extensions.h"
#include "engine/touch/Form.h"

Orientation Input::orientation = Orientation::Upright;
Event<> Input::onBack;
bool Input::isLocked = false;

namespace {
constexpr int MOUSE = 0, NOBODY = -1;            // a mouse's button is a finger

// What happened since the last frame.
struct News {
    enum Kind { Press, Move, Release } kind;
    int id;
    Vec2 at;
};
std::vector<News> s_news;

std::vector<Touch> s_touches;
// Outlives its object's being hidden until the next Deliver, marked as over, so that lists aren't
// shortened while components are being forgotten.
struct Hold {
    int finger;
    SceneObject* object;                         // it got the press
    Vec2 heardAt;                                // where the finger was when it last heard of it
    bool isOver = false;                         // it was hidden or removed since
    std::optional<Touch> lifted = {};            // while its scene stood still, which hears of it when it goes on
};
std::vector<Hold> s_holds;
std::optional<Touch> s_mouse;                    // one that hovers
struct Under { SceneObject* object; Touch touch; };
std::vector<Under> s_under;                      // what fingers and the mouse are over

Vec2 s_lastAt;
// What HoldPhone gives for an upright phone without any tilt.
constexpr Vec3 LYING_STILL{0, -1, 0};
Vec3 s_acceleration = LYING_STILL;
double s_shakesUntil = 0;

// The pointer goes into the list and is good until a touch is added or removed.
Touch* Find(int id) {
    auto found = std::find_if(s_touches.begin(), s_touches.end(), [&](auto& touch) { return touch.id == id; });
    return found == s_touches.end() ? nullptr : &*found;
}

// A press and a release are seen for a frame each, however quickly they follow each other.
void TakeNews() {
    // Those that ended in the last frame have been seen by now. The others rest unless news below
    // says otherwise.
    std::erase_if(s_touches, [](auto& touch) { return touch.phase == TouchPhase::Ended; });
    for (auto& touch : s_touches) touch.phase = TouchPhase::Resting;
    std::vector<News> later;
    for (auto& news : s_news) {
        Touch* touch = Find(news.id);
        // A finger that has just begun or ended takes no more news in this frame, and once one
        // piece waits, the rest of that finger's waits too, to keep the order. Press, Move and
        // Release in one frame: the press now, the other two in the next frame, where the touch
        // moves and then ends.
        bool isBusy = touch && (touch->phase == TouchPhase::Began || touch->phase == TouchPhase::Ended);
        if (isBusy || std::any_of(later.begin(), later.end(), [&](auto& other) { return other.id == news.id; })) {
            later.push_back(news);
        } else if (news.kind == News::Press) {
            // A press while locked is dropped, and its moves and release then find no touch and
            // vanish too. Fingers already down go on as before.
            if (!touch && !Input::isLocked) s_touches.push_back({.id = news.id, .at = news.at, .startedAt = news.at});
        } else if (touch && news.kind == News::Release) {
            touch->phase = TouchPhase::Ended;
        } else if (touch && touch->at != news.at) {
            // Several moves in a frame become one, to the last place.
            touch->at = news.at;
            touch->phase = TouchPhase::Moved;
        }
    }
    s_news = std::move(later);
    // While the button is down the hovering mouse goes along, so that it is in the right place
    // once the button is up.
    if (Touch* pressed = Find(MOUSE); pressed && s_mouse) s_mouse->at = pressed->at;
    constexpr float BEYOND = 20;                 // such a finger is on no screen, and points at nothing
    if (!s_touches.empty() && std::abs(s_touches[0].at.x) < BEYOND) s_lastAt = s_touches[0].at;
    else if (s_mouse) s_lastAt = s_mouse->at;
}

// What a mask hides, of an object and its parts, takes no press. The picture may be switched off.
bool IsMaskedAt(const SceneObject& object, Vec2 at) {
    bool isMasked = false;
    for (auto* drawable : object.GetInParts<Drawable>()) {
        if (!drawable->IsOn()) continue;
        if (Mask::ShowsAt(*drawable, at)) return false;
        isMasked = true;
    }
    // True if at least one drawable is on and masks hide them all there. An object without any
    // picture isn't masked.
    return isMasked;
}

// What of it is drawn there, the foremost. Parts that have a tool of their own, and those with an area of their own on a
// thing that has a picture, like the light of a sun, are things for themselves.
const SceneObject* DrawnAt(const SceneObject& object, Vec2 at, bool& hasDrawing) {
    const SceneObject* foremost = nullptr;
    // A lambda can't name itself, so it is handed to itself as `again`.
    auto look = [&](auto& again, const SceneObject& part) -> void {
        for (auto* drawable : part.GetAll<Drawable>()) {
            if (!drawable->IsOn() || drawable->color.a <= 0) continue;
            // Set even if the drawing lies elsewhere: HitOn has to tell "has no picture" from
            // "missed its picture".
            hasDrawing = true;
            // Compared before the costlier questions of cover and mask.
            if (foremost && !IsInFront(part, *foremost)) continue;
            if (!part.World().IsFlat() && drawable->Covers(part.ToLocal(at)) && Mask::ShowsAt(*drawable, at)) foremost = &part;
        }
        for (auto* inner : part.Parts()) {
            bool isForItself = inner->TakesPointer() || (inner->Get<Collider>() && object.Get<Drawable>());
            if (inner->IsShown() && !isForItself) again(again, *inner);
        }
    };
    look(look, object);
    return foremost;
}

// A finger first takes what is drawn under it, then what has its area there.
enum Precision { MISSED, BESIDE, ON_IT };
// Precisions are compared by size, so their order in the enum matters.
struct Hit { Precision precision = MISSED; const SceneObject* drawn = nullptr; };  // the part that decides what lies in front
Hit HitOn(const SceneObject& object, Vec2 at) {
    constexpr float THICK = 0.8f;                // what is smaller than a finger is hit wherever its area is
    bool isInArea = false, hasDrawing = false;
    for (auto* area : object.GetAll<Collider>()) isInArea = isInArea || (Contacts::IsThere(*area) && area->Contains(at));
    // On the interface the area alone decides, whatever is drawn.
    if (IsOnInterface(object)) return {isInArea ? ON_IT : MISSED, &object};
    if (auto* drawn = DrawnAt(object, at, hasDrawing)) return {ON_IT, drawn};
    if (!isInArea) return {};
    Vec2 size = DrawnInWorld(object).Size();
    // In the area but beside the drawing. A thing of 0.5 by 0.3 is still hit in full, one of 2 by
    // 0.3 just beside, because its longer side reaches THICK.
    return {!hasDrawing || std::max(size.x, size.y) < THICK ? ON_IT : BESIDE, &object};
}

// Who misses a stick on the floor by a bit means the stick, not the floor.
bool IsRatherMeant(const SceneObject& one, const Hit& hit, const SceneObject& other, const Hit& otherHit) {
    if (hit.precision != otherHit.precision) {
        bool isBetter = hit.precision > otherHit.precision;
        // The better hit wins unless it is scenery and the other isn't; then the draw order below
        // decides. A floor hit exactly and a stick hit beside: the stick wins if it lies in front.
        if (!IsScenery(isBetter ? one : other) || IsScenery(isBetter ? other : one)) return isBetter;
    }
    return IsInFront(*hit.drawn, *otherHit.drawn);
}

// Whether a button or panel lies there in front of what a finger holds.
bool IsInterfaceAt(Vec2 at, const SceneObject* held) {
    for (Collider* area : Collider::AllAt(at)) {
        // What is held doesn't cover itself, nor do its parts.
        if (held && area->object->IsInside(held)) continue;
        if (IsOnInterface(*area->object) && (!held || IsInFront(*area->object, *held))) return true;
    }
    return false;
}

SceneObject* HeldBy(int finger) {
    // Holds that are over are passed by, so a finger whose object was hidden counts as free.
    for (auto& hold : s_holds)
        if (hold.finger == finger && !hold.isOver) return hold.object;
    return nullptr;
}

void TellWhoIsUnder() {
    std::vector<Under> before = std::exchange(s_under, {});
    // TopmostAt passes over scenes that stand still. Their entries are carried along, or their
    // objects would hear an exit now and an enter when the scene goes on.
    std::copy_if(before.begin(), before.end(), std::back_inserter(s_under), [](auto& under) { return Scene::StandsStill(under.object->scene); });
    auto add = [](const Touch& touch) {
        SceneObject* object = Input::TopmostAt(touch.at);
        // An object under two fingers is listed once, with the first touch, and hears one enter.
        if (object && std::none_of(s_under.begin(), s_under.end(), [&](auto& under) { return under.object == object; }))
            s_under.push_back({object, touch});
    };
    for (auto& touch : s_touches) add(touch);
    // With the button down the mouse is already among the touches.
    if (s_mouse && !Find(MOUSE)) add(*s_mouse);

    auto tell = [](const std::vector<Under>& those, const std::vector<Under>& notThose, auto call) {
        for (auto& [object, touch] : those)
            if (std::none_of(notThose.begin(), notThose.end(), [&](auto& other) { return other.object == object; }))
                object->Tell([&](Component& component) { (component.*call)(touch); });
    };
    // A copy, since handlers may lead to Unload or Reset, which change s_under. Exits are told
    // before enters.
    auto now = s_under;
    tell(before, now, &Component::OnPointerExit);
    tell(now, before, &Component::OnPointerEnter);
}

void Bring(const Touch& touch) {
    auto hold = std::find_if(s_holds.begin(), s_holds.end(), [&](auto& one) { return one.finger == touch.id && !one.isOver; });
    if (hold == s_holds.end()) return;
    SceneObject* object = hold->object;
    if (Scene::StandsStill(object->scene)) {
        if (touch.phase != TouchPhase::Ended) return;
        hold->lifted = touch;
        // Sets the finger free: a new press with the same id must not find this hold. BringLifted
        // goes by `lifted` instead.
        hold->finger = NOBODY;
        return;
    }
    bool isNews = hold->heardAt != touch.at;
    // Noted before anything is told: handlers may add or remove holds, after which the iterator is
    // no longer good.
    hold->heardAt = touch.at;
    if (touch.phase == TouchPhase::Began) {
        object->Tell([&](Component& component) { component.OnPress(touch); });
        return;
    }
    bool isEnd = touch.phase == TouchPhase::Ended;
    // A finger that moved and lifted in the same frame is heard as a hold first, so the object
    // knows the last place before the release.
    if (!isEnd || isNews) object->Tell([&](Component& component) { component.OnHold(touch); });
    // The hold just told may have passed the finger on or hidden the object; then this release
    // isn't for it any more.
    if (!isEnd || HeldBy(touch.id) != object) return;
    bool isOverSameObject = Input::PressedAt(touch.at) == object;
    // Erased before the release is told, so that the handler finds the finger free.
    std::erase_if(s_holds, [&](auto& one) { return one.finger == touch.id; });
    object->Tell([&](Component& component) { component.OnRelease(touch, isOverSameObject); });
}
}

// What was let go while its scene stood still is released now, and not clicked.
static void BringLifted() {
    for (size_t i = 0; i < s_holds.size(); ++i) {
        if (!s_holds[i].lifted || Scene::StandsStill(s_holds[i].object->scene)) continue;
        // Copied out, because the entry is erased before its object is told.
        auto [object, touch] = std::pair(s_holds[i].object, *s_holds[i].lifted);
        // Steps back by one, as the next entry has moved into this place. At 0 it wraps around and
        // the loop's ++ brings it back to 0.
        s_holds.erase(s_holds.begin() + long(i--));
        object->Tell([&](Component& component) { component.OnRelease(touch, false); });
    }
}

SceneObject* Input::Near(Vec2 at, const std::function<SceneObject*(Vec2)>& find, float reach) {
    if (SceneObject* object = find(at)) return object;
    // Rings 0.1 apart with eight places each, nearest first. The extra 0.05 keeps rounding from
    // losing the last ring: a reach of 0.3 looks at 0.1, 0.2 and 0.3.
    for (float way = 0.1f; way < reach + 0.05f; way += 0.1f)
        for (float degree = 0; degree < 360; degree += 45) {
            SceneObject* object = find(at + DegreeToVector2(degree) * way);
            // Interface must be hit exactly; a near miss doesn't press a button.
            if (object && !IsOnInterface(*object)) return object;
        }
    return nullptr;
}

SceneObject* Input::PressedAt(Vec2 at) { return Near(at, TopmostAt); }

// The order matters: news first, then holds that are over go, late releases are told, new touches
// get their objects, and last come the handlers for pointers and holds. All new holds exist before
// the first OnPress, so HeldBy is right for every finger in it.
void Input::Deliver() {
    TakeNews();
    std::erase_if(s_holds, [](auto& hold) { return hold.isOver; });
    BringLifted();
    if (s_touches.empty() && s_under.empty() && !s_mouse) return;
    for (auto& touch : s_touches) {
        if (touch.phase == TouchPhase::Began)
            if (SceneObject* object = PressedAt(touch.at)) s_holds.push_back({touch.id, object, touch.at});
        // Asked after the hold is made, since what the finger holds doesn't count as interface in
        // front of it.
        touch.isOverInterface = IsInterfaceAt(touch.at, HeldBy(touch.id));
    }
    TellWhoIsUnder();
    for (size_t i = 0; i < s_touches.size(); ++i) Bring(s_touches[i]);
}

// The touch comes by value, because handlers may change the list it was taken from. The hold is
// there before OnPress, so the object already counts as the holder.
static void Take(SceneObject& to, Touch touch) {
    s_holds.push_back({touch.id, &to, touch.at});
    to.Tell([&](Component& component) { component.OnPress(touch); });
}

// Gives the first finger that is down and holds nothing to the object, which hears a press as if
// it had been touched. False if there is no such finger.
bool Input::HandOver(SceneObject& to) {
    for (const Touch& touch : s_touches) {
        if (touch.phase == TouchPhase::Ended || HeldBy(touch.id)) continue;
        Take(to, touch);
        return true;
    }
    return false;
}

void Input::SlideTo(SceneObject& to, const Touch& touch) {
    SceneObject* from = HeldBy(touch.id);
    // Erased before the old holder is told; it hears a release that doesn't count as over itself,
    // and then the new one hears its press.
    std::erase_if(s_holds, [&](auto& hold) { return hold.finger == touch.id; });
    if (from) from->Tell([&](Component& component) { component.OnRelease(touch, false); });
    Take(to, touch);
}

SceneObject* Input::TopmostAt(Vec2 at) {
    SceneObject* topmost = nullptr;
    Hit best;
    for (Scene* scene : Scene::All()) {
        if (Scene::StandsStill(scene)) continue;
        for (Collider* area : Contacts::AreasOf(*scene)) {
            SceneObject& object = *area->object;
            // An object with several areas is weighed once while it leads, since HitOn already
            // looks at all of them.
            if (&object == topmost || !Contacts::IsThere(*area) || !object.TakesPointer()) continue;
            Hit hit = HitOn(object, at);
            if (hit.precision == MISSED || (topmost && !IsRatherMeant(object, hit, *topmost, best))) continue;
            // Asked last, for would-be winners alone, but before they replace the best so far:
            // what is hidden there must not push out what can be seen.
            if (!SortingGroup::ShowsAt(object, at) || IsMaskedAt(object, at)) continue;
            topmost = &object;
            best = hit;
        }
    }
    return topmost;
}

void Input::Forget(Component& component) {
    for (size_t i = 0; i < s_holds.size(); ++i) {
        if (s_holds[i].object != component.object) continue;
        // Over just when the object itself is no longer shown. If a single component is switched
        // off, the others keep the hold.
        s_holds[i].isOver = s_holds[i].isOver || !component.object->IsShown();
        auto& lifted = s_holds[i].lifted;
        // A touch kept for a standing scene comes before the finger's current one. Holds already
        // over aren't skipped, so further components of a hidden object hear OnLetGo too.
        if (Touch* touch = lifted ? &*lifted : Find(s_holds[i].finger)) component.OnLetGo(*touch);
    }
}

// Nobody is told; this drops the pointers into the scene.
void Input::Unload(const Scene& scene) {
    std::erase_if(s_holds, [&](auto& hold) { return hold.object->scene == &scene; });
    std::erase_if(s_under, [&](auto& under) { return under.object->scene == &scene; });
}

// Clears the state without telling any holder. Listeners of onBack stay.
void Input::Reset() {
    s_news.clear();
    s_touches.clear();
    s_holds.clear();
    s_under.clear();
    s_mouse.reset();
    s_lastAt = {};
    isLocked = false;
    orientation = Orientation::Upright;
    s_acceleration = LYING_STILL;
    s_shakesUntil = 0;
}

const std::vector<Touch>& Input::Touches() { return s_touches; }
bool Input::IsDown() {
    return std::any_of(s_touches.begin(), s_touches.end(), [](auto& touch) { return touch.phase != TouchPhase::Ended; });
}
Vec2 Input::At() { return s_lastAt; }
bool Input::IsAt(Thing what, float reach) { return Distance(s_lastAt, what->WorldAt()) < reach; }
// With a finger down the answer is from Deliver, which knew what that finger held. Without one it
// is worked out now, at the last place.
bool Input::IsOverInterface() { return s_touches.empty() ? IsInterfaceAt(s_lastAt, nullptr) : s_touches[0].isOverInterface; }

void Input::Press(int id, Vec2 at) { s_news.push_back({News::Press, id, at}); }
void Input::Move(int id, Vec2 at) { s_news.push_back({News::Move, id, at}); }
void Input::Release(int id) { s_news.push_back({News::Release, id, {}}); }
// Shares its id with the button, so a hovering touch and a pressed one are the same pointer.
void Input::Hover(Vec2 at) { s_mouse = Touch{.id = MOUSE, .at = at, .startedAt = at, .phase = TouchPhase::Resting}; }

void Input::Back() {
    // An open sheet gets it alone; onBack is raised if there is none.
    if (Scene::sheet) Scene::sheet->root->Tell([](Component& component) { component.OnBack(); });
    else onBack.Raise();
}

void Input::Accelerate(Vec3 g) { s_acceleration = g; }
bool Input::IsTilted(float steep) { return orientation != Orientation::Upright || std::abs(Acceleration().x) > steep; }
void Input::HoldPhone(Orientation how, float right, float away) {
    // Indexed by the enum's value, so its five entries must follow the order of Orientation.
    constexpr Vec2 DOWN[] = {{0, -1}, {0, -1}, {0, 1}, {-1, 0}, {1, 0}};  // by orientation
    orientation = how;
    Vec2 down = DOWN[int(how)], side{-down.y, down.x};
    // Turns down towards the side: upright and 90 to the right gives (1, 0). `away` then moves the
    // pull from the screen's plane into z, all of it at 90.
    Vec2 across = down * std::cos(right * RADIANS) + side * std::sin(right * RADIANS);
    Accelerate(Vec3(across * std::cos(away * RADIANS), std::sin(away * RADIANS)));
}

// Counted in real time; a second call replaces the end of the first.
void Input::Shake(float seconds) { s_shakesUntil = Time::realNow + seconds; }
Vec3 Input::Acceleration() {
    constexpr float STRENGTH = 3.5f, SWINGS = 6; // in g, and a second
    float left = float(s_shakesUntil - Time::realNow);
    if (left <= 0) return s_acceleration;
    // The swing runs on the time left, so it fades into the resting value without a jump: the sine
    // is 0 at the end. With 1/24 s left it is 1, which adds 3.5 across and 1.4 upwards.
    return s_acceleration + Vec3(1, 0.4f) * (STRENGTH * std::sin(left * SWINGS * 2 * PI));
}
