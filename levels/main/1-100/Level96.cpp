// A number hides behind the question mark of the question itself.
#include "game/play/Level.h"

class Level96 : public MainLevelBase {
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(TriggerEmitter*, questionMark);
    FIELD(Text*, hiddenNumber);

    bool _canPass = false;

    void OnCreate() override {
        questionMark->onTriggerExit2D += [this](Collider&) {
            _canPass = true;
            hiddenNumber->SetAlpha(1);
        };
        numberKeyboard->onSubmit += [this](int number) {
            _canPass && number == std::atoi(hiddenNumber->text.c_str()) ? Win(0) : Fail(0);
        };
        // The number lies just behind the question mark, wherever that stands in this language.
        TrickyPlaceSetter::Current->OnPlaced += [this] {
            auto* mark = questionMark->Get<Text>();
            hiddenNumber->object->SetWorldAt(questionMark->object->WorldAt());
            hiddenNumber->object->SetWorldZ(questionMark->object->WorldZ() + 0.1f);
            hiddenNumber->layer = mark->layer;
            hiddenNumber->order = mark->order;
            hiddenNumber->SetAlpha(0);
            Show(hiddenNumber);
        };
    }
};
