// A floor full of boxes, wedged between cupboard and shelf. Who turns the phone twice has them on the ceiling.
#include "game/play/Level.h"

// Lets the phone's orientation solve the level, first a turn to Right and then one to UpsideDown.
// OnFrame keeps the progress in state and swaps the box arrangements as it rises, while Drop sends
// the broom along. _before holds the last frame's orientation, so a wrong turn is answered once
// and not on every frame.
class Level477 : public MainLevelBase {
public:
    FIELD(std::vector<SceneObject*>, boxes);     // upright, after the first turn, and after the second
    FIELD(CharacterAnimController*, andy);
    FIELD(SceneObject*, broom, mum);
    FIELD(SoundGroup, _wood0SFX, _wood1SFX, stuckSFX);

    int state = 0;
    Orientation _before = Orientation::Upright;

    static void Drop(SceneObject* thing, Vec2 to, float turn) {
        // A finger still holding the broom would pull against the two tweens, so the drag ends
        // before they start.
        thing->Get<Dragger>()->CancelDrag(false);
        thing->Get<Dragger>()->isActive = false;
        MoveTo(thing, to, 0.3f).SetEase(Ease::InQuad);
        TurnTo(thing, turn, 0.3f);
    }

    void OnFrame() override {
        if (IsOver) return;
        Orientation now = Input::orientation;
        // The two good turns test the orientation alone and not a change, since raising state
        // already keeps them from running twice.
        if (state == 0 && now == Orientation::Right) {
            state = 1;
            ReplaceWith(boxes[0], boxes[1]);
            _wood1SFX.Play();
            Drop(broom, {1.75f, -1.4f}, 0);
            Say(andy, "Wow! But Mum can still see them there!");
        } else if (state == 1 && now == Orientation::UpsideDown) {
            state = 2;
            ReplaceWith(boxes[1], boxes[2]);
            _wood0SFX.Play();
            Drop(broom, {-2.3f, 1.6f}, -80);
            andy->PlayAnim("cheering");
            WaitAndDo(0.5f, [this] {
                Show(mum);
                Say(mum, "How tidy!");
            });
            Win(1.5f);
        } else if (state == 1 && now != Orientation::Right && now != _before) {
            Say(andy, "They're wedged in. And Mum can still see them!");
        } else if (state == 0 && now != _before && now != Orientation::Upright) {
            stuckSFX.Play();
            Say(andy, now == Orientation::Left ? "Bump! The cupboard holds them." : "Bump! They're stuck under the shelf.");
        }
        _before = now;
    }
};
