// Two questions in a row. Who remembers the first one knows who drives, and finds him in the bus.
#include "game/play/Level.h"

// Two quiz rounds share one scene. The right click in the first round locks its answers and, a
// second later, swaps in the second question; a press on the right answer there wins. Wrong
// answers of both rounds get the same handler from LoseWith at the start, and isActive decides
// which of them listen.
class Level25 : public MainLevelBase {
    FIELD(std::string, localizedQ2);
    FIELD(SceneObject*, question1, question2, bus, driver, you);
    FIELD(std::vector<Picture*>, seats2);
    FIELD(Toucher*, correctAnswer1, correctAnswer2);
    FIELD(std::vector<Toucher*>, wrongAnswers1, wrongAnswers2);
    FIELD(Color, correctColor, wrongColor);
    FIELD(SoundGroup, hintSFX, hornSFX);

    void OnCreate() override {
        LoseWith(wrongAnswers1);
        LoseWith(wrongAnswers2);
        correctAnswer1->onClick += [this] {
            // Locked before the wait, or a second click within that second would queue the change
            // of question again.
            correctAnswer1->isActive = false;
            for (Toucher* answer : wrongAnswers1) answer->isActive = false;
            correctAnswer1->Get<Text>()->color = correctColor;
            hintSFX.Play();
            WaitAndDo(1, [this] {
                ReplaceWith(question1, question2);
                UpdateQuestion(localizedQ2);
                Listen(false);
                WaitAndDo(1, [this] { Listen(true); });  // nobody answers wrongly what he hasn't read
            });
        };
        // onPress instead of onClick, so that a touch that turns into a drag counts as well.
        correctAnswer2->onPress += [this] {          // tapped, or pulled out into the light
            correctAnswer2->isActive = false;
            for (Toucher* answer : wrongAnswers2) answer->isActive = false;
            Show(you);
            hintSFX.Play();
            Say(you, "Oh! That's me!");
            WaitAndDo(1.2f, [this] {             // who looks at the road?
                for (Picture* face : seats2) {
                    face->Become("face/screaming");
                    // The empty offset makes everyone land where they started. Faces and bus share
                    // four hops in 1.2 seconds, so they bounce in time.
                    JumpBy(face, {}, 0.15f, 4, 1.2f);
                }
                JumpBy(bus, {}, 0.12f, 4, 1.2f);
                hornSFX.Play();
                Say(seats2[1], "Then look at the road!");
            });
            Win(3);
        };
    }

    void LoseWith(const std::vector<Toucher*>& answers) {
        // The object's name is what selects the driver's reply, so renaming an answer in the scene
        // changes it.
        for (Toucher* answer : answers)
            answer->onClick += [this, answer] {
                answer->Get<Text>()->color = wrongColor;
                Answer(driver, answer->object->name);
                Fail(0);
            };
    }

    // Leaves correctAnswer2 alone: who knows it needn't wait.
    void Listen(bool isActive) {
        for (Toucher* answer : wrongAnswers2) answer->isActive = isActive;
    }
};
