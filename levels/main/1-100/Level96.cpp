// A number hides behind the question mark of the question itself.
#include "game/play/Level.h"

class Level96 : public MainLevelBase {
    FIELD(NumberKeyboard*, numberKeyboard);
    FIELD(TriggerEmitter*, questionMark);
    FIELD(Text*, hiddenNumber);
    FIELD(Toucher*, found);                      // it may be tapped, or taken out, too
    FIELD(std::vector<Dragger*>, covers);
    FIELD(std::vector<SceneObject*>, covered);   // no numbers, any of them

    bool _canPass = false;

    void OnCreate() override {
        questionMark->onTriggerExit2D += [this](Collider&) { Find(); };
        auto* pulled = questionMark->Get<Dragger>();
        pulled->onDrag += [this, pulled] {       // a short pull is enough, the finger's area is large
            if (Distance(pulled->object->WorldAt(), hiddenNumber->object->WorldAt()) > 0.12f) Find();
        };
        found->onPress += [this] {
            if (!IsOver) Appear();
        };
        numberKeyboard->onSubmit += [this](int number) {
            if (IsOver) return;
            if (number == std::atoi(hiddenNumber->text.c_str())) {
                Appear();
                return;
            }
            Say(questionMark, _canPass ? "But you saw it!" : "Cold! It's warmer behind me.");
            Fail(0);
        };
        for (size_t i = 0; i < covers.size(); ++i) covers[i]->onDragStarted += [this, i] { Answer(covered[i], "poke"); };
        // The number lies just behind the question mark, wherever that stands in this language.
        TrickyPlaceSetter::Current->OnPlaced += [this] {
            auto* mark = questionMark->Get<Text>();
            hiddenNumber->object->SetWorldAt(questionMark->object->WorldAt());
            hiddenNumber->object->SetWorldZ(questionMark->object->WorldZ() + 0.1f);
            hiddenNumber->layer = mark->layer;
            hiddenNumber->order = mark->order;
            hiddenNumber->SetAlpha(0);
            Show(hiddenNumber);
            found->object->SetWorldAt(questionMark->object->WorldAt());
        };
    }

    void Find() {
        if (std::exchange(_canPass, true)) return;
        AnswerLater(questionMark);
        hiddenNumber->SetAlpha(1);
        hiddenNumber->Get<Collider>()->SetEnabled(false);  // it lies before what takes the finger
        Show(found);
    }

    // They could have told. Who knows it without looking is shown it all the same.
    Task<> Appear() {
        Win(_canPass ? 1.8f : 3.4f);
        if (!_canPass) {
            Say(questionMark, "Hey! You peeked!");
            MoveBy(questionMark, {0, -0.75f}, 0.5f).SetEase(Ease::OutBack);
            hiddenNumber->SetAlpha(1);
            co_await Seconds(1.6f);
        }
        for (Dragger* cover : covers) MoveBy(cover, {0, 0.85f}, 0.4f).SetEase(Ease::OutBack);
        Say(covered[1], "Three! Just like us!");
    }
};
