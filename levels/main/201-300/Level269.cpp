// Four monkeys on a scroll that goes on further down than one sees.
#include "game/play/Level.h"

class Level269 : public MainLevelBase {
    FIELD(Toucher*, correctMonkey);
    FIELD(std::vector<Toucher*>, wrongMonkeys);
    FIELD(DraggerMultiDrag*, scroll);

    bool _canPass = false;

    void OnCreate() override {
        scroll->onDrag += [this] {
            if (scroll->object->WorldAt().y > 1.4f && !std::exchange(_canPass, true)) AnswerLater(scroll);
        };
        for (Toucher* monkey : wrongMonkeys) {
            monkey->onClick += [this, monkey] {
                if (scroll->IsReallyDragging || IsOver) return;
                Say(monkey, _canPass ? "I have read it! Twice!" : "Not me! Didn't you read the scroll?");
                if (_canPass) Fail(0.5f);
            };
        }
        correctMonkey->onClick += [this] {
            if (scroll->IsReallyDragging) return;
            if (!_canPass) return Say(correctMonkey, "Me? Why me? Read on first!");
            Say(correctMonkey, "Read what?");
            Win(1);
        };
    }
};
