// Boards that slide to and fro. Only the blue ones may be tapped, whatever is written on them.
#include "game/play/Level.h"

// Boards slide from side to side, and the player has to collect four blue ones before making three
// mistakes. Blue boards react to the press itself, others to a full click, and those can also be
// swiped aside. Both kinds of tap end in Collect, which keeps the two counts and decides the game.
// After the third blue board the last one takes the place of the counter. The handlers and
// movements hold references into the list of boards, so it must not grow or shrink once they are
// set up.
class LevelM21 : public MainLevelBase {
public:
    CLASS_ENUM(RectangleColors, Red, Blue, Green)
    struct Rectangle {
        FIELD(SceneObject*, rectangleAnchor) = nullptr;
        FIELD(float, xSize, ySize, travelDuration) = 1;
        FIELD(RectangleColors, color) = RectangleColors::Red;
        Toucher* _rectangleToucher = nullptr;
        Tween _movement;
    };

private:
    FIELD(std::vector<Rectangle>, rectangles);
    FIELD(std::vector<Color>, colors);
    FIELD(SceneObject*, party, yellow);
    FIELD(Text*, counter);
    FIELD(SoundGroup, popSFX, wrongSFX);

    int _collectedBlueCount = 0, _mistakes = 0;
    bool _gameFinished = false, _isPulled = false;
    Vec2 _pressedAt;

    void OnStart() override {
        for (auto& rectangle : rectangles) {
            auto* board = rectangle.rectangleAnchor->Part(0)->Get<Shape>();
            board->shape = {rectangle.xSize, rectangle.ySize};
            board->color = colors[size_t(rectangle.color)];
            rectangle._rectangleToucher = rectangle.rectangleAnchor->Get<Toucher>();
            rectangle._rectangleToucher->onPress += [this] {
                // Has to happen before Collect is called for the same press, or an earlier pull of
                // another board would still block a blue one.
                _isPulled = false;
                _pressedAt = Input::At();
            };
            if (rectangle.color == RectangleColors::Blue) {  // at once, before it has slid away from under the finger
                rectangle._rectangleToucher->onPress += [this, &rectangle] { Collect(rectangle); };
            } else {
                rectangle._rectangleToucher->onClick += [this, &rectangle] { Collect(rectangle); };
                // The pull sets _isPulled, so a click that follows from the same gesture isn't
                // counted as a mistake.
                rectangle.rectangleAnchor->Get<Swiper>()->onSwiped += [this, &rectangle] {
                    PullAside(rectangle);
                    _isPulled = true;
                };
            }
            Slide(rectangle);
        }
    }

    void Slide(Rectangle& rectangle) {
        // The goal is the mirror image of where the board is now: from x = 1.2 it goes to -1.2,
        // and from there back to 1.2. After a pull to 1.4 it swings between 1.4 and -1.4 instead.
        rectangle._movement = MoveToX(rectangle.rectangleAnchor, -rectangle.rectangleAnchor->WorldAt().x, rectangle.travelDuration)
                                  .SetEase(Ease::InOutSine)
                                  .OnComplete([this, &rectangle] { Slide(rectangle); });
    }

    // Too late, we have seen what was behind it.
    void PullAside(Rectangle& rectangle) {
        Say(rectangle.rectangleAnchor, "No peeping!");
        rectangle._movement.Kill();
        // The finger's way since the press gives the side: pressed at 0.5 and now at 0.1, the
        // board goes to -1.4.
        rectangle._movement = MoveToX(rectangle.rectangleAnchor, Input::At().x < _pressedAt.x ? -1.4f : 1.4f, 0.3f)
                                  .OnComplete([this, &rectangle] { Slide(rectangle); });
    }

    // The last one knows where nobody looks.
    void Disguise() {
        // Collect hides a blue board before counting it, so one that is still shown is
        // uncollected. The list must hold a fourth blue board, as the result is used without a
        // test.
        auto last = std::ranges::find_if(rectangles, [](auto& one) { return one.color == RectangleColors::Blue && one.rectangleAnchor->IsShown(); });
        last->_movement.Kill();
        // The same text the counter has just been given, so the board can pass for it.
        last->rectangleAnchor->Part(1)->Get<Text>()->Set("3/4");
        Hide(counter);
        last->rectangleAnchor->SetWorldAt(counter->object->WorldAt() - Vec2{0.15f, 0});
        Say(rectangles[0].rectangleAnchor, "One missing? Count on me!");
    }

    void Collect(Rectangle& rectangle) {
        if (_gameFinished || _isPulled) return;
        bool isBlue = rectangle.color == RectangleColors::Blue;
        if (isBlue) {
            rectangle._movement.Kill();
            Hide(rectangle.rectangleAnchor);
        }
        (isBlue ? popSFX : wrongSFX).Play();
        if (!isBlue) {                           // the third one is one too many
            // The count goes up inside this call, so the next line already tests the new number.
            // The second and third mistakes get the same words.
            Say(rectangle.rectangleAnchor, ++_mistakes == 1 ? "Read less, look more!" : "Words can say anything!");
            _gameFinished = _mistakes == 3;
            if (_gameFinished) Fail(1.5f, rectangle.rectangleAnchor->WorldAt());
            return;
        }
        _gameFinished = ++_collectedBlueCount == 4;
        counter->Set(std::to_string(_collectedBlueCount) + "/4");
        if (_collectedBlueCount == 1) Say(rectangles[0].rectangleAnchor, "Me next! Can't you read?");
        if (_collectedBlueCount == 3) Disguise();
        if (_collectedBlueCount == 2) Say(rectangles[0].rectangleAnchor, "How much clearer can I say it?");
        if (!_gameFinished) return;
        Show(party);
        for (auto& other : rectangles) ColorTo(other.rectangleAnchor->Part(0)->Get<Shape>(), colors[size_t(RectangleColors::Green)], 0.5f);
        Say(rectangles[0].rectangleAnchor, "Now we're all green with envy.");
        Win(4);
        WaitAndDo(1.8f, [this] {
            Show(yellow);
            Say(yellow, "I'm back! Did I miss anything?");
        });
    }
};
