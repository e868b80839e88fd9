// Andy is too small for the ride, until somebody pulls the sign on the measure down.
#include "game/play/Level.h"

// Dragging the sign resizes the lines with it and wins the moment it drops below targetHeight,
// still in mid-drag. SetOff then plays the ending. The other handlers only answer wrong tries:
// pinching the child, lifting him, or letting the sign go too early.
class Level3 : public MainLevelBase {
    FIELD(Dragger*, heightDragger);
    FIELD(SceneObject*, targetHeight, mouse);
    FIELD(Picture*, lines);
    FIELD(SceneObject*, sadFace, happyFace);
    FIELD(std::vector<SceneObject*>, train);
    FIELD(SoundGroup, stretchSFX);

    void OnCreate() override {
        float startY = heightDragger->object->WorldAt().y;
        Vec2 startSize = lines->Size();
        heightDragger->onDragStarted += [this] { stretchSFX.Play(); };
        heightDragger->onDrag += [this, startY, startSize] {
            float y = heightDragger->object->WorldAt().y;
            // Reckoned from the starting size each time, so no error adds up. Dividing by the
            // scale turns world units into the picture's own: one unit down at scale 0.5 takes 2
            // off the height.
            lines->SetSize(startSize + Vec2{0, (y - startY) / lines->object->scale.y});
            if (y >= targetHeight->WorldAt().y) return;
            Win(3.6f);                           // before the drag ends, or he'd ask for more
            ReplaceWith(sadFace, happyFace);
            heightDragger->CancelDrag();
            heightDragger->isActive = false;
            WaitAndDo(0.6f, [this] { SetOff(); });   // as soon as he sits
        };
        sadFace->Get<Pincher>()->onReleased += [this] {  // two fingers can't make him tall enough
            // A scale of exactly 1 means that no pinch has changed him.
            if (IsOver || sadFace->scale.y == 1) return;
            ScaleTo(sadFace, 1, 0.3f).SetEase(Ease::OutBack);
            Answer(sadFace, "pinch");
        };
        sadFace->Get<Dragger>()->onDragEnded += [this, home = sadFace->WorldAt()] {
            Vec2 way = sadFace->WorldAt() - home;
            // Nearly straight up is what counts: a move of (0.2, 0.4) gets the remark, (0.6, 1)
            // doesn't.
            if (!IsOver && std::abs(way.x) < 0.5f && way.y > 0.3f) Say(sadFace, "Am I taller now? … No, only higher.");
        };
        heightDragger->onDragEnded += [this, startY] {
            if (IsOver) return;
            // A real pull that stopped short gets another reply than a mere touch: from 2.0,
            // letting go at 1.8 is a pull, at 1.95 a poke.
            if (heightDragger->object->WorldAt().y < startY - 0.1f) Answer(sadFace, "heightDragger");
            else Answer(heightDragger, "poke");
        };
    }

    Task<> SetOff() {
        Answer(happyFace, "car");
        for (SceneObject* part : train) MoveBy(part, {6, 0}, 2).SetEase(Ease::InQuad);
        co_await Seconds(1.2f);                  // that gives somebody else an idea
        co_await JumpTo(mouse, heightDragger->object->WorldAt() + Vec2{-0.1f, 0.45f}, 0.6f, 1, 0.4f);
        MoveBy(mouse, {0, -0.75f}, 0.4f).SetEase(Ease::OutBounce);
        // Same way, time and easing as the mouse, so that it stays on the sign.
        MoveBy(heightDragger, {0, -0.75f}, 0.4f).SetEase(Ease::OutBounce);
        Say(mouse, "And now me!");
    }
};
