// A bee visits every flower once. One flower floats, and carries her to the left or to the right.
#include "game/play/Level.h"

// Flies a bee along lines from flower to flower, colours each one that she reaches, wins when all
// are coloured and fails when she lands on a coloured one. Taps and leading fingers end in Visit,
// which checks the line and starts Fly; what is asked for during a move waits in _way until FlyOn
// takes it up. On the middle flower Dock carries her to a slot and gives the flower the neighbours
// of that side. beeIsMoving covers flights and floats alike, and currentBeeCircle changes only on
// landing or at a reset.
class LevelM40 : public MainLevelBase {
    using Touchers = std::vector<Toucher*>;
    struct Circle {
        FIELD(Picture*, circleSprite) = nullptr;
        FIELD(Toucher*, circleToucher) = nullptr;
        FIELD(SceneObject*, beeTargetTransform) = nullptr;
        FIELD(Touchers, neighBoorTouchers);
        bool isColored = false;
        // Looks in this circle's own list only, so a line that she may fly both ways must stand in
        // the lists of both ends.
        bool CanMoveTo(const Circle& candidate) const {
            return std::find(neighBoorTouchers.begin(), neighBoorTouchers.end(), candidate.circleToucher) != neighBoorTouchers.end();
        }
        void ChangeColor(Color color) {
            circleSprite->color = color;
            isColored = true;
        }
        void ResetView() {
            circleSprite->color = {1, 1, 1, 1};
            isColored = false;
        }
    };
    struct PipePath {
        FIELD(TriggerEmitter*, pathTE) = nullptr;
        FIELD(Line*, pathSprite) = nullptr;
    };
    FIELD(std::vector<Circle>, _circles);        // she starts on the first
    FIELD(std::vector<PipePath>, _pipePaths);
    FIELD(Circle, middleCircle);
    FIELD(SceneObject*, beeParentTransform);
    FIELD(Dragger*, middleCircleDragger);
    FIELD(TriggerEmitter*, middleCircleLeftIndicator, middleCircleRightIndicator);
    FIELD(Toucher*, upperLeftToucher, downLeftToucher, upperRightToucher, downRightToucher, resetButton);
    FIELD(Color, filledColor, emptyPath, filledPath);
    FIELD(SoundGroup, flySFX, stuckSFX, noSFX, resetSFX, winSFX, fallSFX);

    Circle *currentBeeCircle = nullptr, *_flyingTo = nullptr;
    std::vector<Circle*> _way;                   // where she still has to fly
    TriggerEmitter* _floatTo = nullptr;          // where the flower takes her as soon as she sits on it
    bool _isLed = false;                         // by a finger
    Circle* _ledTo = nullptr;                    // the last one that it showed her
    Touchers initialMiddleCircleNeighbours;
    Vec2 middleCircleInitialPosition;
    TriggerEmitter* _slot = nullptr;             // where the flower has floated to
    bool beeIsMoving = false, _hasExplained = false, _wasPulled = false;

    void OnStart() override {
        middleCircleInitialPosition = middleCircleDragger->object->WorldAt();
        // Saved before ResetLevel, which copies it back into the flower; Dock overwrites the
        // flower's own list.
        initialMiddleCircleNeighbours = middleCircle.neighBoorTouchers;
        ResetLevel();
        // The callbacks hold references into the vector, and so do the circle pointers, so
        // _circles must not grow or be reordered after this.
        for (auto& circle : _circles) circle.circleToucher->onClick += [this, &circle] { Visit(circle); };
        // Cleared by each press and set by a swipe, so that a click at the end of a swipe isn't
        // taken for a tap as well.
        middleCircle.circleToucher->onPress += [this] { _wasPulled = false; };
        middleCircle.circleToucher->Get<Swiper>()->onSwiped += [this] {
            _wasPulled = true;
            // While she rests on the first circle a swipe only gets the answer about the
            // passenger; a tap goes through Visit and asks for the line alone.
            bool isHerTurn = !middleCircle.isColored && currentBeeCircle != &_circles[0] && currentBeeCircle->CanMoveTo(middleCircle);
            if (currentBeeCircle == &middleCircle) Input::SlideTo(*middleCircleDragger->object, Input::Touches().front());  // just landed
            else if (isHerTurn || (beeIsMoving && !middleCircle.isColored)) Visit(middleCircle), _isLed = true;  // she comes first
            else Say(middleCircle.circleToucher, "I only float with a passenger.");
        };
        middleCircle.circleToucher->onClick += [this] {
            if (!_wasPulled) Visit(middleCircle);
        };
        for (auto* slot : {middleCircleLeftIndicator, middleCircleRightIndicator}) {
            // A flower that Dock moves here is no longer dragged, so its arrival doesn't dock it
            // again.
            slot->OnEnter("CustomTag1", [this, slot] {
                if (middleCircleDragger->IsDragging) Dock(slot);
            });
            slot->Get<Toucher>()->onClick += [this, slot] { Float(slot); };
        }
        resetButton->onClick += [this] {
            // Refused while she moves, because Fly would go on after the reset and seat her on its
            // own target.
            if (!beeIsMoving && !IsOver) resetSFX.Play(), ResetLevel();
        };
        for (auto& pipe : _pipePaths) pipe.pathTE->OnEnter("CustomTag3", [this, &pipe] { pipe.pathSprite->color = filledPath; });
    }

    // Who pulls her to a flower means the same as who taps it.
    void OnFrame() override {
        for (auto& touch : Input::Touches()) {
            if (touch.phase == TouchPhase::Began) {
                // Only a touch that comes down within 0.6 of her while she rests starts to lead
                // her. Any other new touch ends the leading.
                _isLed = !beeIsMoving && Distance(touch.at, beeParentTransform->WorldAt()) < 0.6f;
                _ledTo = nullptr;
            }
            // Less than 0.3 of travel is still a tap, and onClick sees to that.
            if (!_isLed || Distance(touch.at, touch.startedAt) < 0.3f) continue;
            for (auto& circle : _circles) Lead(circle, touch.at);
            Lead(middleCircle, touch.at);
            for (auto* slot : {middleCircleLeftIndicator, middleCircleRightIndicator}) {
                Telling herself(slot->object);
                if (Distance(touch.at, slot->object->WorldAt()) < 0.6f) Float(slot);
            }
        }
    }

    // Where she will be when she has done all that she was told.
    Circle* Last() const { return !_way.empty() ? _way.back() : _flyingTo ? _flyingTo : currentBeeCircle; }

    void Lead(Circle& circle, Vec2 finger) {
        if (&circle == Last() || Distance(finger, circle.beeTargetTransform->WorldAt()) >= 0.45f) return;
        Telling herself(circle.circleToucher->object);   // she flies, and needn't say anything
        // This runs in each frame, but a finger that stays on one circle asks only once. It can
        // ask again after it has shown her another.
        if (std::exchange(_ledTo, &circle) == &circle) return;
        // The finger that leads her off the flower drags the flower along, and Visit refuses as
        // long as it is dragged.
        if (middleCircleDragger->IsDragging && middleCircle.CanMoveTo(circle) && !circle.isColored) {  // the flower was not meant
            middleCircleDragger->CancelDrag();
            middleCircleDragger->object->SetWorldAt(middleCircleInitialPosition);
        }
        Visit(circle);
    }

    void ResetLevel() {
        _way.clear();
        _floatTo = nullptr;
        for (auto& circle : _circles) circle.ResetView();
        for (auto& pipe : _pipePaths) pipe.pathSprite->color = emptyPath;
        middleCircle.ResetView();
        middleCircle.neighBoorTouchers = initialMiddleCircleNeighbours;
        // Tween and drag end before the flower is put back, or they would carry it off again.
        Tweens::Kill(middleCircleDragger);
        middleCircleDragger->CancelDrag();
        middleCircleDragger->isActive = false;
        middleCircleDragger->object->SetWorldAt(middleCircleInitialPosition);
        middleCircleDragger->UpdateAutoResetPosition();
        LetBeeRide(false);
        beeParentTransform->Part(0)->scale = {1, 1};
        // Dock ignores the slot that it already has, so a remembered one would block the same side
        // in the next try.
        _slot = nullptr;
        currentBeeCircle = &_circles[0];
        // The first circle counts as visited from the start, so a flight back to it fails.
        currentBeeCircle->ChangeColor(filledColor);
        beeParentTransform->SetWorldAt(currentBeeCircle->beeTargetTransform->WorldAt());
    }

    // Who sits on the floating flower travels with it. Its taps then go to the dragger.
    void LetBeeRide(bool isRiding) {
        middleCircle.circleToucher->Get<Collider>()->SetEnabled(!isRiding);
        middleCircleDragger->Get<Collider>()->SetEnabled(isRiding);
        beeParentTransform->SetParent(isRiding ? middleCircleDragger->object : nullptr);
    }

    // Lines are checked when a wish has its turn, not when it is queued, as they depend on where
    // she sits by then. A coloured circle isn't refused here: landing on it is what fails.
    void Visit(Circle& circle) {
        bool isUnderWay = middleCircleDragger->IsDragging || Tweens::IsMoving(middleCircleDragger);
        if (beeIsMoving && &circle != Last()) _way.push_back(&circle);   // she flies there afterwards
        if (&circle == currentBeeCircle || beeIsMoving || isUnderWay || IsOver) return;
        if (!currentBeeCircle->CanMoveTo(circle)) {
            // The later stops were planned from a circle that she won't reach now, so they go,
            // too.
            _way.clear();
            noSFX.Play();
            // ResetLevel leaves _hasExplained alone, so she explains it once and not again after a
            // reset.
            if (!std::exchange(_hasExplained, true)) Say(beeParentTransform, "I follow the lines.");
            ShakePlace(beeParentTransform->Part(0), 0.25f, {0.05f, 0.05f});
            return;
        }
        middleCircleDragger->isActive = false;
        // Off the flower before she flies, as its child she would be moved by it as well.
        LetBeeRide(false);
        Fly(circle);
    }

    // Runs at once up to the first co_await, so beeIsMoving is already true when the caller goes
    // on, and the next tap is queued.
    Task<> Fly(Circle& circle) {
        beeIsMoving = true;
        _flyingTo = &circle;
        flySFX.Play();
        Vec2 to = circle.beeTargetTransform->WorldAt();
        beeParentTransform->scale.x = to.x < beeParentTransform->WorldAt().x ? -1 : 1;
        co_await MoveTo(beeParentTransform, to, 0.5f);
        // Cleared before FlyOn, whose Visit would otherwise put the next stop back into the queue
        // instead of flying there.
        beeIsMoving = false;
        _flyingTo = nullptr;
        currentBeeCircle = &circle;
        // Asked before the circle is coloured; the other way round every landing would fail.
        if (circle.isColored) {
            stuckSFX.Play();
            Say(beeParentTransform, "I've been here before!");
            Fail(0.9f, to);
            co_return;
        }
        circle.ChangeColor(filledColor);
        ScaleBy(beeParentTransform->Part(0), {0.1f, 0.1f}, 0.2f);          // she drinks them all
        // The middle flower isn't an element of _circles and has to be asked separately.
        if (middleCircle.isColored && std::all_of(_circles.begin(), _circles.end(), [](auto& each) { return each.isColored; })) {
            winSFX.Play();
            Win(2);
            co_await JumpBy(beeParentTransform, {}, 0.5f, 1, 0.5f);
            MoveToY(beeParentTransform, -3, 0.5f).SetEase(Ease::OutBounce);   // too fat to fly
            TurnTo(beeParentTransform, 180, 0.3f);
            fallSFX.Play();
            Say(beeParentTransform, "Burp! Pardon.");
            co_return;
        } else if (&circle == &middleCircle) {
            middleCircleDragger->isActive = true;
            LetBeeRide(true);
            // A slot chosen during the flight is used now and forgotten. Dock calls FlyOn itself
            // when it has arrived, so this branch returns without doing so.
            if (_floatTo) {
                Dock(std::exchange(_floatTo, nullptr));
                co_return;
            }
        } else if (std::ranges::all_of(circle.neighBoorTouchers, [this](Toucher* next) { return IsColored(next); })) {
            Say(beeParentTransform, "I've been all around here. Once more?");
        }
        FlyOn();
    }

    void FlyOn() {
        if (_way.empty() || IsOver) return;
        Circle* next = _way.front();
        // Taken out before Visit, which may clear the queue. Each landing calls FlyOn again, so
        // the stops are flown one by one.
        _way.erase(_way.begin());
        Visit(*next);
    }

    bool IsColored(Toucher* flower) const {
        if (flower == middleCircle.circleToucher) return middleCircle.isColored;
        return std::ranges::any_of(_circles, [&](auto& circle) { return circle.circleToucher == flower && circle.isColored; });
    }

    // The flower is sent as the bee is, and not only pulled.
    void Float(TriggerEmitter* slot) {
        // She is still on her way here, so the slot is only noted for Fly. Choosing the other slot
        // before she lands replaces it.
        if (beeIsMoving && _flyingTo && Last() == &middleCircle && !middleCircle.isColored) {
            if (std::exchange(_floatTo, slot) != slot) PunchScale(slot, {0.15f, 0.15f}, 0.3f);
        } else if (currentBeeCircle == &middleCircle && !beeIsMoving && !middleCircleDragger->IsDragging && !IsOver) {
            Dock(slot);
        }
    }

    // As long as she sits on it, it may still float to the other side.
    Task<> Dock(TriggerEmitter* slot) {
        // Also stops the repeated calls from OnFrame while a finger stays near the slot.
        if (std::exchange(_slot, slot) == slot) co_return;
        beeIsMoving = true;
        // The finger has to let go before the tween starts, or both would move the flower. The
        // dragger stays off afterwards, and the other side is reached through Float.
        middleCircleDragger->CancelDrag();
        middleCircleDragger->isActive = false;
        flySFX.Play();
        bool isLeft = slot == middleCircleLeftIndicator;
        // Replaces the list instead of adding to it: docked on the left, she can leave only to the
        // two left flowers.
        middleCircle.neighBoorTouchers = isLeft ? Touchers{upperLeftToucher, downLeftToucher} : Touchers{upperRightToucher, downRightToucher};
        co_await MoveTo(middleCircleDragger, slot->object->WorldAt(), 0.2f);
        beeIsMoving = false;
        FlyOn();
    }
};
