/*
 * Lets a finger drag an object and settles what becomes of it afterwards. Pressed notes the
 * resting place and the distance to the finger, Held moves the object after it, and Released asks
 * the triggers whether they take it before it ends the drag. Settle then waits a moment and sends
 * the object home, lets it fall or leaves it. IsDragging, _rest and _offset link these steps, and
 * _return holds the journey under way. The smaller components hang on the dragger's events to
 * change order, visibility or turn meanwhile.
 */
#include "puzzle/Dragger.h"

#include "puzzle/Answers.h"
#include "puzzle/Ground.h"
#include "puzzle/TriggerEmitter.h"
#include "puzzle/Voices.h"

COMPONENT(Dragger)
COMPONENT(DraggerMultiDrag)
COMPONENT(ChangeOrderInLayerWhenDragging)
COMPONENT(ShowHideWhenDragging)
COMPONENT(RotateWhenDragging)

static constexpr Vec2 FINGER_OFFSET{0, 1};
// Units per second. In a frame of 0.02 seconds the object moves 0.6 at most, so it trails behind a
// very quick finger.
static constexpr float DRAG_SPEED = 30;
static constexpr float MOVED = 0.1f;             // less was a tap

// Between the question and the buttons.
static constexpr Vec2 PLAY_AREA_CENTER{0, -0.5f}, PLAY_AREA_SIZE{5.2f, 5.5f};

void Dragger::OnCreate() {
    if (useRigidbody2D) _body = GetOrAdd<Body>();
    UpdateAutoResetPosition();
    // Has to come before UpdateDragBounds, which replaces it only if there is a collider.
    _bounds = Rect::Around(PLAY_AREA_CENTER, PLAY_AREA_SIZE);
    if (!dragBoundsCollider)
        if (auto* page = object->scene->Find("PageDragBounds")) dragBoundsCollider = page->Get<Collider>();
    UpdateDragBounds();
}

void Dragger::UpdateAutoResetPosition() { UpdateAutoResetPosition(Here()); }

// ResetPosition reads home in the space that autoResetSpace names, so it must be given in that
// one.
void Dragger::UpdateAutoResetPosition(Vec2 home) {
    InitialPosition = home;
    _initialDepth = Depth();
}

void Dragger::UpdateDragBounds(Collider* newDragBoundsCollider) {
    if (newDragBoundsCollider) dragBoundsCollider = newDragBoundsCollider;
    if (!dragBoundsCollider) return;
    dragBoundsCollider->holdsBackOnly = true;
    // A copy: if the collider moves or grows later, this must be called again.
    _bounds = dragBoundsCollider->WorldBounds();
}

// Where the finger is, on the axes that follow it.
Vec2 Dragger::Reduced(Vec2 pointer) const {
    // An axis that doesn't follow gives 0, so _offset alone decides it.
    return {dragType == DragType::Vertical ? 0 : pointer.x, dragType == DragType::Horizontal ? 0 : pointer.y};
}

void Dragger::Pressed(const Touch& touch) {
    // A press on an inactive dragger is only remembered. Held takes it up if the dragger becomes
    // active while the finger is still down.
    _isWanted = !isActive;
    if (!isActive || IsDragging || touch.isOverInterface) return;
    // Caught on its way, it still belongs where it came from.
    if (!object->isPassing) _rest = {object->Parent(), object->at, object->z, DrawnInWorld(*object).min.y};
    _takenAt = Time::realNow;
    // A Settle or a journey left from the last release would pull the object out of the hand.
    // Killing the journey also clears isPassing, so _rest had to be decided before.
    _settling.Cancel();
    _return.Kill();
    if (moveFrontOnDrag) object->SetWorldZ(moveFrontZ);
    // Dragged sideways, an object at (1, 2) under a finger at (1.5, 2.3) gets the offset (-0.5,
    // 2). With the finger at (3, 4) the target is (3, 0) plus that, (2.5, 2): the height stays.
    _offset = object->WorldAt() - Reduced(touch.at);
    if (useFingerOffset) _offset += FINGER_OFFSET;
    // What lies outside the play area, like a word of the question, can be dragged from there without a jump.
    if (!dragBoundsCollider) _bounds.Add(object->WorldAt());
    if (_body) {
        _body->SetSpeed({});
        _body->SetTurnSpeed(0);
    }
    // Set before the listeners are told, so that one of them can already cancel the drag.
    IsDragging = true;
    {
        Telling telling(object);
        onDragStarted();
    }
    if (playPickUpSound) Audio::Play("gen-pickup");
}

void Dragger::Held(const Touch& touch) {
    if (isActive && _isWanted) {                 // who was a moment too quick has it now
        Pressed(touch);
        // Pressed measured from where the finger is now. This adds the way since the touch began:
        // object at 0, touched at 0.2, finger now at 1 gives -1 + 0.8 = -0.2, so it heads for 0.8
        // as if held from the start.
        _offset += Reduced(touch.at - touch.startedAt);
    }
    if (!isActive || !IsDragging || touch.isOverInterface) return;
    MoveTo(Reduced(touch.at) + _offset);
    // Told at each hold, even if the object hasn't moved.
    onDrag();
}

void Dragger::MoveTo(Vec2 target) {
    // A body is moved by the physics; the bounds and DRAG_SPEED below don't apply to it.
    if (_body) {
        _body->MoveTo(target);
        return;
    }
    if (isBoundDrag) target = _bounds.Clamp(target);
    Vec2 from = object->WorldAt(), to = MoveTowards(from, target, DRAG_SPEED * Time::delta);
    if (to == from) return;
    object->SetWorldAt(to);
    // Gets the start of the step too, as the step may be longer than a thin thing on the way.
    Contacts::Swept(*object, from);
}

// The finger is gone, whatever became of the dragger meanwhile: it must be free for the next press.
void Dragger::Released(const Touch&, bool) {
    bool isMoved = object->Parent() != _rest.parent || Distance(object->at, _rest.at) > MOVED;
    // Must be asked before EndDrag, which can start the way home and whose listeners may move the
    // object. It comes last in the chain, so a mere tap isn't offered to a trigger. Settle reads
    // the answer.
    _isTaken = isActive && !_isWaiting && IsDragging && isMoved && TriggerEmitter::Dropped(*object);
    if (isActive && !_isWaiting) EndDrag(true);
    IsDragging = false;
}

void Dragger::LetGo() {
    // The flag falls in any case, but only a drag that was under way is reported. Neither
    // onDragEnded nor Settle follows, so the components below undo their changes on onLetGo.
    if (std::exchange(IsDragging, false) && !_isWaiting) onLetGo();
}

void Dragger::CancelDrag(bool canResetPosition) {
    // With false the object stays where it is: no way home and no Settle.
    if (isActive) EndDrag(canResetPosition);
}

void Dragger::EndDrag(bool canResetPosition) {
    if (!IsDragging) return;
    // Cleared first, so a listener that calls CancelDrag doesn't end the drag twice.
    IsDragging = false;
    if (canResetPosition && autoResetPositionOnRelease) ResetPosition();
    else Juice::Bounce(object);
    // Taken before the listeners run, so that Settle can tell whether one of them moved the object
    // or gave it another parent.
    Vec2 droppedAt = object->at;
    SceneObject* parent = object->Parent();
    {
        Telling telling(object);
        onDragEnded();
    }
    if (canResetPosition) _settling = Settle(droppedAt, parent);
}

// Waits until the level has heard of its last contact, and leaves alone what the level took.
Task<> Dragger::Settle(Vec2 droppedAt, SceneObject* parent) {
    bool isReturning = autoResetPositionOnRelease;
    Rect where = DrawnInWorld(*object);
    co_await Seconds(0.05);
    // During the wait the object may have been switched off, picked up again or put elsewhere;
    // then it is no longer for this task to move.
    if (!isActive || !IsOn() || !Get<Collider>()->IsOn() || IsDragging || Input::isLocked || object->Parent() != parent) co_return;
    // Also left alone: what was moved since the drop, and what has its new place as
    // InitialPosition, because the level made that its home.
    if (!isReturning && (object->at != droppedAt || (Distance(droppedAt, _rest.at) > MOVED && InitialPosition == Here()))) co_return;
    bool isMoved = parent != _rest.parent || Distance(droppedAt, _rest.at) > MOVED;
    bool isRefused = isMoved && !_isTaken && !Telling::CameToSomething(*object, _takenAt);
    // Without a letGo of its own, a dragger bound to one axis or with a body stays, and any other
    // goes home.
    bool stays = dragType != DragType::Both || _body;
    if (!isReturning) {
        switch (letGo.value_or(stays ? WhenLetGo::Stay : WhenLetGo::Home)) {
            case WhenLetGo::Home: GoBack(); break;
            case WhenLetGo::Fall: if (isMoved) Fall(where); break;
            case WhenLetGo::Stay: {
                // What may be dragged anywhere comes back from behind the question and the buttons, unless something there wanted it.
                Vec2 inside = _bounds.Clamp(object->WorldAt());
                // Only a Stay that was set expressly is fetched back, not one that follows from
                // the axis.
                bool isLost = letGo && !isBoundDrag && !_body && inside != object->WorldAt();
                if (isRefused && isLost) Travel(::MoveTo(object, inside, 0.3f));
                break;
            }
        }
    }
    if (isRefused) Answering::Dropped(*object, where);  // already on its way, so that no balloon lies on it in the end
}

void Dragger::Travel(Tween way) {
    object->isPassing = true;
    _return = std::move(way);
    _return.OnKill([this] { object->isPassing = false; });
}

void Dragger::GoBack() {
    // _rest.at counts from the old parent and would mean another place under a new one.
    if (object->Parent() != _rest.parent) return;
    auto arrive = [this] {
        // The journey moves only x and y; the depth that moveFrontOnDrag changed comes back here.
        object->at = _rest.at;
        object->z = _rest.z;
        onPositionReset();
    };
    // After a mere tap, too, who heard that it was taken wants to hear that it is home.
    if (Distance(object->at, _rest.at) <= MOVED) return arrive();
    constexpr float QUICK = 0.25f;               // a thumb that comes back for it finds it there
    Travel(MoveLocalTo(object, _rest.at, std::min(autoResetDuration, QUICK)).OnComplete(arrive));
    if (playResetSlideSound) Audio::Play("gen-slide");
}

void Dragger::Fall(const Rect& from) {
    constexpr float GRAVITY = 30;
    // From the lower edge down to the ground. Below the ground it is negative, and the object
    // rises instead.
    float depth = from.min.y - Ground::Below(*object, from, _rest.foot);
    if (std::abs(depth) < 0.02f) return;
    // The time of a free fall: a depth of 0.6 takes the root of 1.2 / 30, 0.2 seconds. InQuad
    // gives the even acceleration that fits it.
    Travel(MoveBy(object, {0, -depth}, std::sqrt(2 * std::abs(depth) / GRAVITY)).SetEase(Ease::InQuad).OnComplete([this, depth] {
        auto pictures = object->GetInParts<Picture>();
        Juice::Bounce(object);
        Audio::Play(ThudOf(pictures.empty() ? "" : pictures[0]->picture), 0, std::clamp(depth, 0.3f, 1.0f));
    }));
}

void Dragger::ResetPosition() {
    _return.Kill();
    // Goes to InitialPosition, not to _rest. One that is already there takes 0.05 seconds without
    // a sound, but onPositionReset is still told.
    bool isLocal = autoResetSpace == Space::Local, isHome = Distance(isLocal ? object->at : object->WorldAt(), InitialPosition) < MOVED;
    float duration = isHome ? 0.05f : autoResetDuration;
    Travel(isLocal ? MoveLocalTo(object, InitialPosition, duration) : ::MoveTo(object, InitialPosition, duration));
    // The depth changes only on arrival, so the object stays in front on its way.
    _return.OnComplete([this, isLocal] {
        if (isLocal) object->z = _initialDepth;
        else object->SetWorldZ(_initialDepth);
        onPositionReset();
    });
    if (playResetSlideSound && !isHome) Audio::Play("gen-slide");
}

void DraggerMultiDrag::OnHold(const Touch& touch) {
    constexpr float SHAKY = 0.25f;               // the hand of who only taps
    Dragger::OnHold(touch);
    // Dragging begins with the press, but this flag needs more than 0.25 from where the touch
    // began: 0.2 is still a tap. Once set, it stays until the finger is gone, even if it comes
    // back.
    if (IsDragging && touch.id == _finger && Distance(touch.at, touch.startedAt) > SHAKY) IsReallyDragging = true;
}

void DraggerMultiDrag::Released(const Touch& touch, bool isOverSameObject) {
    // Comes first, so that who hears of the end can still read IsReallyDragging.
    Dragger::Released(touch, isOverSameObject);
    IsReallyDragging = _isHeldByPart = false;
}

void DraggerMultiDrag::LetGo() {
    _finger = NO_FINGER;
    IsReallyDragging = _isHeldByPart = false;
    Dragger::LetGo();
}

// A press on a part goes to the part's own tools, so this one looks for it itself.
void DraggerMultiDrag::OnFrame() {
    auto& touches = Input::Touches();
    if (_isHeldByPart) {
        auto touch = std::find_if(touches.begin(), touches.end(), [this](auto& one) { return one.id == _finger; });
        // A finger can vanish without an Ended phase; then nothing is dropped, only let go.
        if (touch == touches.end()) LetGo();
        else if (touch->phase == TouchPhase::Ended) OnRelease(*touch, false);
        else OnHold(*touch);
        return;
    }
    for (const Touch& touch : touches) {
        if (touch.phase != TouchPhase::Began || _finger != NO_FINGER) continue;
        SceneObject* pressed = Input::TopmostAt(touch.at);
        // A press on the object itself is left out, as it needs no help from here.
        if (!pressed || pressed == object || !pressed->IsInside(object)) continue;
        _isHeldByPart = true;
        OnPress(touch);
    }
}

void ChangeOrderInLayerWhenDragging::OnStart() {
    // Keeps the addresses of the fields, so these parts must live as long as the dragger tells its
    // events. Single drawables are listed only if there is no group.
    for (auto* group : object->GetInParts<SortingGroup>()) _elements.push_back({&group->layer, &group->order, group->layer, group->order});
    if (_elements.empty())
        for (auto* drawable : object->GetInParts<Drawable>())
            _elements.push_back({&drawable->layer, &drawable->order, drawable->layer, drawable->order});

    _started = _dragger->onDragStarted += [this] {
        for (auto& element : _elements) {
            *element.layer = draggingSortingLayer;
            *element.order = draggingSortingOrder + element.defaultOrder - _elements[0].defaultOrder;
        }
    };
    // One that returns by itself stays on top until it is home. The choice is made once, so a
    // later change of the flag doesn't count.
    _end = _dragger->autoResetPositionOnRelease ? &_dragger->onPositionReset : &_dragger->onDragEnded;
    auto putBack = [this] {
        for (auto& element : _elements) {
            *element.layer = element.defaultLayer;
            *element.order = element.defaultOrder;
        }
    };
    _ended = *_end += putBack;
    _letGo = _dragger->onLetGo += putBack;
}

void ChangeOrderInLayerWhenDragging::OnDestroy() {
    // Still null if OnStart never ran; then there is nothing to take off.
    if (!_end) return;
    _dragger->onDragStarted -= _started;
    *_end -= _ended;
    _dragger->onLetGo -= _letGo;
}

void ShowHideWhenDragging::OnStart() {
    _dragger->onDragStarted += [this] {
        _wasShown.clear();
        for (auto& entry : showHideEntries) {
            _wasShown.push_back(entry.obj->IsShownItself());
            entry.obj->SetShown(!entry.hideOnDragStarted);
        }
    };
    // Puts back what was seen at the start, by index, so entries must not be removed during a
    // drag.
    _dragger->onLetGo += [this] { for (size_t i = 0; i < _wasShown.size(); ++i) showHideEntries[i].obj->SetShown(_wasShown[i]); };
    _dragger->onPositionReset += [this] { for (auto& entry : showHideEntries) entry.obj->SetShown(entry.showOnPositionReset); };
    // On a return by itself this comes first and onPositionReset later, so showOnPositionReset has
    // the last word.
    _dragger->onDragEnded += [this] { for (auto& entry : showHideEntries) entry.obj->SetShown(entry.showOnDragEnded); };
}

void RotateWhenDragging::OnStart() {
    // Read once at the start; a turn that a level gives it later is not what it comes back to.
    float initialRotation = object->turn;
    _dragger->onDragStarted += [this] { TurnTowards(targetRotation); };
    _dragger->onDragEnded += [this, initialRotation] { TurnTowards(initialRotation); };
    _dragger->onLetGo += [this, initialRotation] {
        _tween.Kill();
        object->turn = initialRotation;
    };
}

void RotateWhenDragging::TurnTowards(float degrees) {
    // Otherwise the turn there and the turn back would pull at the same angle after a short drag.
    _tween.Kill();
    _tween = TurnTo(object, degrees, rotateSpeed).SetEase(rotateEase);
    // rotateSpeed then means degrees per second instead of seconds: 90 degrees at 180 take half a
    // second.
    if (isSpeedBased) _tween.SetSpeedBased();
}
