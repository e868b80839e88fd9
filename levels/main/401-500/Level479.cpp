// Three words, printed in the wrong colours. Only the ink counts, also for the parrot, who gives back the third ball for
// something yellow.
#include "game/play/Level.h"

// Runs a colour test with three balls, the third of which has to be won from the parrot first. A
// tap or a dropped card leads to Knock, which moves a ball on by one colour and lets CheckWin
// compare all three. The third button stays inactive until a card tagged CustomTag1 reaches the
// parrot and GiveBackBall has landed the ball. CheckWin starts Read for the right inks, but has
// only a remark for the colours that the words spell.
class Level479 : public MainLevelBase {
    CLASS_ENUM(ButtonColor, Red, Yellow, Blue)
    struct GameButton {
        FIELD(ButtonColor, CurrentButtonColor) = ButtonColor::Red;
        FIELD(Toucher*, ButtonToucher);
        FIELD(std::vector<SceneObject*>, ButtonViews);  // one for each colour

        void ChangeColor() {
            Hide(ButtonViews[size_t(CurrentButtonColor)]);
            // Red, Yellow, Blue and round again: Blue is 2, and (2 + 1) % 3 gives 0, which is Red.
            // A red ball thus needs one knock to be yellow and two to be blue.
            CurrentButtonColor = ButtonColor((int(CurrentButtonColor) + 1) % 3);
            Show(ButtonViews[size_t(CurrentButtonColor)]);
        }
    };
    FIELD(GameButton, firstButton, secondButton, thirdButton);
    FIELD(CharacterAnimController*, teacher);
    FIELD(TriggerEmitter*, parrot);
    FIELD(std::vector<Dragger*>, cards);
    FIELD(std::vector<Toucher*>, yellowWords);
    FIELD(SceneObject*, place);
    FIELD(SoundGroup, _pcButtonSFX, _hopSFX);

    void OnStart() override {
        for (GameButton* button : {&firstButton, &secondButton, &thirdButton}) {
            button->ButtonToucher->onClick += [this, button] {
                // A click this close to the empty place is about the missing ball, so it mustn't
                // change the colour of a neighbour.
                bool isForPlace = place->IsShown() && Input::IsAt(place, 0.7f);
                if (isForPlace) Answer(place, "poke");
                else if (!IsOffered()) Knock(*button);
            };
            // Each card gets one handler per button, so a drop is measured against all three
            // balls.
            for (Dragger* card : cards) card->onDragEnded += [this, button, card] {
                bool isThere = Distance(card->object->WorldAt(), button->ButtonToucher->object->WorldAt()) < 0.8f;
                if (isThere && button->ButtonToucher->isActive) Knock(*button);
            };
        }
        // Called just for the parrot's remark; the result matters only to the click handler above.
        for (Toucher* word : yellowWords) word->onRelease += [this] { IsOffered(); };
        thirdButton.ButtonToucher->isActive = false;
        parrot->OnEnter("CustomTag1", [this](Collider& card) { GiveBackBall(card.object); });
    }

    bool IsOffered() {                           // something else that is yellow
        // Once the parrot has its card it is inactive, and yellow things near it no longer get
        // this answer.
        if (!parrot->isActive || Distance(Input::At(), parrot->object->WorldAt()) >= 1) return false;
        Say(parrot, "Squawk! Yellow, yes! But I collect CARDS.");
        return true;
    }

    void Knock(GameButton& button) {
        button.ChangeColor();
        _pcButtonSFX.Play();
        CheckWin();
    }

    void GiveBackBall(SceneObject* card) {
        parrot->isActive = false;
        Toucher* ball = thirdButton.ButtonToucher;
        card->Get<Dragger>()->CancelDrag(false);
        card->Get<Dragger>()->isActive = false;
        MoveTo(card, parrot->object->WorldAt() + Vec2{-0.15f, -1.05f}, 0.3f);
        ScaleTo(ball, 1, 0.5f);
        JumpTo(ball, place->WorldAt(), 0.8f, 1, 0.6f).OnComplete([this, ball] {
            Hide(place);
            ball->isActive = true;
            // No knock follows the landing, so a row that is already right has to be noticed here.
            CheckWin();
            if (!IsOver) Answer(teacher, "poke");        // somebody has knocked at the others
        });
        MoveBy(parrot, {0, -0.4f}, 0.4f).SetEase(Ease::OutBounce);
        _hopSFX.Play();
        AnswerLater(parrot);
        Say(parrot, "Squawk! YELLOW! Beautiful!");
    }

    // The teacher falls for her own test.
    Task<> Read() {
        Win(5);
        co_await Seconds(0.5f);
        teacher->PlayAnim("shocked");
        Say(teacher, "It says BLUE, RED, YELLOW!");
        co_await Seconds(1.9f);
        co_await JumpTo(parrot, teacher->object->WorldAt() + Vec2{0, 2.05f}, 1, 1, 0.7f);
        _hopSFX.Play();
        Say(parrot, "Squawk! She READ it! Ha ha!");
    }

    void CheckWin() {
        if (firstButton.CurrentButtonColor == ButtonColor::Yellow && secondButton.CurrentButtonColor == ButtonColor::Yellow &&
            thirdButton.CurrentButtonColor == ButtonColor::Blue) {
            Read();
        } else if (firstButton.CurrentButtonColor == ButtonColor::Blue && secondButton.CurrentButtonColor == ButtonColor::Red &&
                   thirdButton.CurrentButtonColor == ButtonColor::Yellow) {
            Say(teacher, "Bravo! … Oh. That's what you READ.");
        }
    }
};
