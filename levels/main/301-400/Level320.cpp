// A holiday photo with the Earth in its sky. A line joins it to the place where it was taken.
#include "game/play/Level.h"

// The level is won by pointing out the moon, and the roads to it meet in Choose: a tap on the moon
// or its halo, the photo laid over it, or the moon itself pulled about. Choose stops the dragging,
// clears the view, then draws the line and brings up the sitter on timers.
class Level320 : public MainLevelBase {
    FIELD(Toucher*, _sun, _clouds, _moon);
    FIELD(Dragger*, photo);
    FIELD(Toucher*, halo);
    FIELD(SceneObject*, sitter);
    FIELD(Shape*, _textFrame);
    FIELD(Picture*, _line);
    FIELD(SoundGroup, _drawSFX);

    bool _isWarned = false, _wasSeen = false;   // the moon, when the photo was taken

    void OnCreate() override {
        for (Toucher* wrong : {_sun, _clouds}) wrong->onClick += [this, wrong] {
            if (IsOver) return;
            Answer(wrong, "poke");
            // The old value comes back: the first wrong tap, on sun or clouds, only sets the flag,
            // and a second on either of them fails.
            if (!std::exchange(_isWarned, true)) return;
            Fail(0, wrong->object->WorldAt());
        };
        _moon->onClick += [this] { Choose(); };
        halo->onClick += [this] { IsCovered() ? Answer(halo, "poke") : Choose(); };
        // Noted before the drag, so that a photo already lying over the moon doesn't count as an
        // answer when it is let go there.
        photo->onDragStarted += [this] { _wasSeen = !IsCovered(); };
        photo->onDragEnded += [this] { if (_wasSeen && IsCovered()) Choose(); };
        _moon->Get<Dragger>()->onDragEnded += [this] {
            if (IsCovered()) Choose();
            else WaitAndDo(0.6f, [this] { Choose(); });  // pulled about and back home, it's chosen as well
        };
    }

    bool IsCovered() const { return Distance(photo->object->WorldAt(), _moon->object->WorldAt()) < 1.2f; }

    void Choose() {
        if (IsOver) return;
        photo->isActive = _moon->Get<Dragger>()->isActive = false;
        // Takes 0.3 s, so the way is clear when the line is drawn at 0.35 s.
        if (IsCovered()) MoveTo(photo, _moon->object->WorldAt() + Vec2{0, _moon->object->WorldAt().y > -0.5f ? -2.3f : 2.3f}, 0.3f);
        WaitAndDo(0.35f, [this] {
            Say(_moon, "And where's my print?");
            Vec2 moon = _moon->object->WorldAt(), frame = _textFrame->object->WorldAt();
            Connect(frame + Vec2{0, (moon.y > frame.y ? 0.5f : -0.5f) * _textFrame->shape.y}, moon);
        });
        WaitAndDo(1.8f, [this] {                 // he's still up there
            sitter->SetWorldAt(_moon->object->WorldAt() + Vec2{0, 0.45f});
            Show(sitter);
            JumpBy(sitter, {}, 0.4f, 3, 1.2f);
            Say(sitter, "Once more, please! I blinked!");
        });
        Win(3.4f, _moon->object->WorldAt());
    }

    void Connect(Vec2 from, Vec2 to) {
        Show(_textFrame);
        Vec2 way = to - from;
        SceneObject* line = _line->object;
        line->SetWorldAt((from + to) * 0.5f);
        // Straight up, atan2 gives 90 and the turn is 180: the picture stands on its head, with
        // its upper end at from.
        line->turn = std::atan2(way.y, way.x) * 180 / PI + 90;  // its upper end is where it begins
        _line->size.y = Length(way);
        Show(line);
        _drawSFX.Play();
        Animate(_line, 1, 0, 1, [this](float cut) { _line->cutDown = cut; }).SetEase(Ease::Linear);
    }
};
