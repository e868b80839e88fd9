// Three paper shapes want to be in a frame that has room for one. Side by side they never fit; on top of each other they do,
// with the square behind, since what is laid down last covers the others.
#include "game/play/Level.h"

// The player lays a square and two triangles into a frame, and each shape let go leads to Look, to
// Press, or to a short slide and then Look. Look compares the trigger flags with the drawing
// order: if all are in place and none is hidden, TakePhoto plays the ending and wins. Otherwise
// somebody complains, and ChangePlaces is started to sort out shapes that are all in the frame but
// badly arranged. Dragging keeps groups together by making shapes children of the one that is
// held.
class Level329 : public MainLevelBase {
    FIELD(TriggerEmitter*, _boxContainer);
    FIELD(std::vector<Dragger*>, _shapes);
    FIELD(CharacterAnimController*, photographer);
    FIELD(SceneObject*, flash);
    FIELD(Toucher*, bird, shutter);
    FIELD(SoundGroup, photoSFX);

    Task<> _changing;
    // _top is the highest drawing order handed out so far. _hidden only makes the two remarks
    // about a covered shape take turns.
    int _top = 3, _hidden = 0;
    Vec2 _takenFrom;
    bool boxOnPlace = false, triOnPlace1 = false, triOnPlace2 = false, _isChased = false, _isPressed = false;

    void OnCreate() override {
        bird->onPress += [this] { _isChased = true; };
        shutter->onPress += [this] { Press(); };
        _boxContainer->onTriggerEnter2D += [this](Collider& shape) { Remember(shape, true); };
        _boxContainer->onTriggerExit2D += [this](Collider& shape) { Remember(shape, false); };
        for (Dragger* shape : _shapes) {
            shape->onDragStarted += [this, shape] {
                _takenFrom = shape->object->WorldAt();
                bool isAlone = true, isGroup = shape != _shapes[0] && IsGroupOutside();
                // Undoes the ties of the last drag, or a shape would still pull along what it once
                // carried.
                for (Dragger* each : _shapes) each->object->SetParent(object);
                for (Dragger* other : _shapes) {       // who stands in front of the square comes with it, and a group stays together
                    bool isWithSquare = shape == _shapes[0] && !IsBehind(other, shape) && AreTogether(other, shape);
                    if (other == shape || !(isGroup || isWithSquare)) continue;
                    other->object->SetParent(shape->object);
                    isAlone = false;
                }
                // Only a shape that moves alone comes to the front. A square carrying the others
                // would cover them.
                if (isAlone) shape->Get<Picture>()->order = ++_top;
            };
            shape->onDragEnded += [this, shape] {
                bool isTapped = Distance(shape->object->WorldAt(), _takenFrom) < 0.15f;
                if (isTapped && shape == _shapes[0]) shape->Get<Picture>()->order = 0;  // the big one steps back
                if (IsOver) return;
                Vec2 middle = _boxContainer->object->WorldAt();
                // The flag can still be false with the square this near, so it slides to the
                // middle, and Look waits until it has arrived.
                if (shape == _shapes[0] && !boxOnPlace && Distance(shape->object->WorldAt(), middle) < 1.2f)  // half in is in
                    MoveTo(shape, middle, 0.2f).OnComplete([this, shape] { Look(shape); });
                else if (IsGroupOutside()) Press();  // a fine group, but not in the frame
                else Look(shape);
            };
        }
    }

    // Goes by the middle of what is drawn. In the finished picture all three objects sit on the
    // same point, so their own positions wouldn't tell where a triangle is seen.
    static bool AreTogether(Dragger* a, Dragger* b) {
        return Distance(DrawnInWorld(*a->object).Center(), DrawnInWorld(*b->object).Center()) < 1;
    }

    bool IsGroupOutside() const {
        return !IsInFrame(_shapes[0]) && AreTogether(_shapes[1], _shapes[0]) && AreTogether(_shapes[2], _shapes[0]);
    }

    // Whoever taps the camera gets a photo, too early or not.
    void Press() {
        // Set even when the shapes are locked: during the photo that is how the shutter ends the
        // wait for the bird.
        _isPressed = true;
        if (!_shapes[0]->isActive) return;
        Flash();
        for (size_t i : {1, 2, 0})
            if (!IsOnPlace(_shapes[i])) return Say(_shapes[i], "Hey! You've cut me off!");
        Look(_shapes[0]);                        // all there, but somebody stands in front
    }

    void Flash() {
        photoSFX.Play();
        Show(flash);
        // The last flash faded this to 0, so it has to be made visible again.
        flash->Get<Drawable>()->SetAlpha(1);
        FadeTo(flash->Get<Drawable>(), 0, 0.5f).OnComplete([this] { Hide(flash); });
    }

    void Remember(const Collider& shape, bool isInside) {
        if (shape.HasTag("CustomTag1")) boxOnPlace = isInside;
        else if (shape.HasTag("CustomTag2")) triOnPlace1 = isInside;
        else if (shape.HasTag("CustomTag3")) triOnPlace2 = isInside;
    }

    void Look(Dragger* last) {
        Dragger *box = _shapes[0], *tri1 = _shapes[1], *tri2 = _shapes[2], *hidden = nullptr, *misplaced = nullptr;
        int count = boxOnPlace + triOnPlace1 + triOnPlace2;
        for (Dragger* shape : {tri2, tri1}) if (IsInFrame(shape) && IsBehind(shape, box)) hidden = shape;
        // The later one in the list wins, so the shape just let go is the first to be blamed. In
        // the frame goes by distance, on its place by the trigger.
        for (Dragger* shape : {tri2, tri1, last}) if (IsInFrame(shape) && !IsOnPlace(shape)) misplaced = shape;

        // Asked before the count, since three shapes in place are still no picture while the
        // square covers one.
        if (boxOnPlace && hidden) {
            if (_hidden++ % 2 == 0) Say(hidden, "Hey! Who turned off the light?");
            else Say(photographer, "Big ones to the back, please!");
        }
        else if (count == 3) return void(TakePhoto());
        else if (misplaced && boxOnPlace) Say(box, "I can't see anything!");
        else if (misplaced) Say(misplaced, "That isn't my corner.");
        else if (count > 0) Say(photographer, count == 1 ? "Nice! And the other two?" : "Somebody's still missing!");
        // A new look starts the 1.6 s again, so an older wait can't rearrange shapes that have
        // been moved since.
        _changing.Cancel();
        _changing = ChangePlaces();
    }

    // All three are there, only in the wrong order or in each other's corners: that needs no finger.
    Task<> ChangePlaces() {
        co_await Seconds(1.6f);
        // Look leaves this wait running when it takes the photo itself. The locked square then
        // keeps a second photo from starting.
        if (!_shapes[0]->isActive) co_return;
        for (Dragger* shape : _shapes) if (shape->IsDragging || !IsInFrame(shape)) co_return;
        _shapes[0]->Get<Picture>()->order = 0;
        TakePhoto();
    }

    bool IsOnPlace(Dragger* shape) const { return shape == _shapes[0] ? boxOnPlace : shape == _shapes[1] ? triOnPlace1 : triOnPlace2; }
    bool IsInFrame(Dragger* shape) const {
        return Distance(DrawnInWorld(*shape->object).Center(), _boxContainer->object->WorldAt()) < 1.4f;
    }
    static bool IsBehind(Dragger* shape, Dragger* other) { return shape->Get<Picture>()->order < other->Get<Picture>()->order; }

    Task<> TakePhoto() {
        for (Dragger* shape : _shapes) {
            shape->isActive = false;
            // With one common parent, each shape makes its own way to the middle and isn't carried
            // along by another.
            shape->object->SetParent(object);
            MoveTo(shape, _boxContainer->object->WorldAt(), 0.4f);
        }
        co_await Seconds(0.6f);
        Tweens::Kill(bird);
        bird->object->Get<Picture>()->order = _top + 1;
        ScaleTo(bird, 2, 0.4f);
        co_await JumpTo(bird, _boxContainer->object->WorldAt() + Vec2{0.3f, -0.2f}, 0.4f, 1, 0.4f);
        Say(photographer, "Shoo! Who chases it away?");
        // Cleared just before the wait, so that earlier touches of bird or shutter don't count.
        // The loop gives 30 times 0.1 s, three seconds at most, and a photo is taken either way.
        _isChased = _isPressed = false;
        for (int i = 0; i < 30 && !_isChased && !_isPressed; ++i) co_await Seconds(0.1f);
        if (_isChased) {
            co_await JumpTo(bird, {1.9f, 1.3f}, 0.5f, 1, 0.4f);
            Say(photographer, "Thanks! Everybody smile!");
            co_await Seconds(0.9f);
            bird->object->turn = 180;            // from above nobody expects it
            co_await MoveTo(bird, _boxContainer->object->WorldAt() + Vec2{0.2f, 0.6f}, 0.15f);
        }
        Flash();
        photographer->PlayAnim("cheering");
        Say(photographer, _isChased ? "Hey! Was that a bird?" : "Fine! All FOUR of you!");
        Win(1.8f);
    }
};
