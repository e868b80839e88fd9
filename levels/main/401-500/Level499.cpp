// A bar of chocolate that shows one row and one column. The rest was in the paper, until Tarvo found it.
#include "game/play/Level.h"

class Level499 : public MainLevelBase {
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(Dragger*, wrapper);
    FIELD(SceneObject*, nothingLeft, granny, cat);
    FIELD(CharacterAnimController*, tarvo);
    FIELD(SoundGroup, paperSFX);

    void OnStart() override {
        wrapper->onDrag += [this] {
            if (Distance(wrapper->object->WorldAt(), wrapper->InitialPosition) < 0.3f) return;
            wrapper->CancelDrag(true);
            tarvo->ShowMood("screaming", 1.5f);
            Say(tarvo, "NOOO! Don't look inside!");
        };
        numberKeyboard->onSubmit += [this](int number) {
            if (number != 25) {
                Say(tarvo, number == 9 ? "Nine! Right! Nothing is missing!" : "Perhaps. But DON'T look inside!");
                Fail(0);
                return;
            }
            paperSFX.Play();
            Show(nothingLeft);
            MoveBy(wrapper, {0.6f, -7}, 1).SetEase(Ease::InBack);
            tarvo->PlayAnim("chocolate_face");
            Win(5);
            FindTheThief();
        };
    }

    Task<> FindTheThief() {
        co_await Seconds(0.9f);
        Show(granny);
        co_await MoveBy(granny, {0, -2}, 0.4f).From().SetEase(Ease::OutBack);
        Say(granny, "WHO was that?");
        co_await Seconds(1.2f);
        Say(tarvo, "The CAT!");
        co_await Seconds(1.1f);
        Say(cat, "That makes TWO fish.");
    }
};
