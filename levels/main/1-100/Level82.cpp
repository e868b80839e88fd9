// The largest number is sought, not the highest. Each of them lacks a piece, but only the largest needs it.
#include "game/play/Level.h"

class Level82 : public MainLevelBase {
    FIELD(Toucher*, _correctNumber);
    FIELD(std::vector<Toucher*>, _wrongNumbers);
    FIELD(std::vector<Snapper*>, _snappers, zeros);  // the zeros only make the small print longer
    FIELD(SceneObject*, crown, gap1, gap2);
    FIELD(SoundGroup, swipeSFX);

    int _counter = 0;
    std::set<Toucher*> _whole;

    void OnCreate() override {
        SetNumbersActive(false);
        _correctNumber->onClick += [this] {
            Show(crown);
            Say(_correctNumber, "At last somebody looks at me!");
            for (Toucher* number : _wrongNumbers) Shrink(number->object);
            for (SceneObject* empty : {gap1, gap2}) Shrink(empty);
            for (Snapper* zero : zeros)
                if (zero->object->WorldAt().y > 0) Shrink(zero->object);
            WaitAndDo(0.8f, [this] { Say(_wrongNumbers[0], "Show-off!"); });
            Win(2);
        };
        for (Toucher* number : _wrongNumbers) number->onClick += [this, number] {
            Answer(number, "poke");
            if (_whole.contains(number)) Fail(0);
        };
        for (size_t i = 0; i < zeros.size(); ++i) zeros[i]->onSnapped += [this, i](TriggerEmitter* gap) {
            Settle(zeros[i], gap);
            _whole.insert(_wrongNumbers[i]);
            AnswerLater(_wrongNumbers[i]);
            Say(_wrongNumbers[i], "Look how great I am now! Tap me!");
        };
        for (Snapper* piece : _snappers) piece->onSnapped += [this, piece](TriggerEmitter* gap) {
            Settle(piece, gap);
            if (++_counter == int(_snappers.size())) SetNumbersActive(true);
        };
    }

    void Settle(Snapper* piece, TriggerEmitter* gap) {
        Hide(gap);
        piece->Get<Collider>()->SetEnabled(false);       // who taps the digit means the number
        swipeSFX.Play();
    }

    static void Shrink(SceneObject* modest) {
        ScaleTo(modest, 0.6f, 0.4f);
        MoveToX(modest, modest->WorldAt().x * 0.6f, 0.4f);
    }

    void SetNumbersActive(bool isActive) {
        _correctNumber->isActive = isActive;
        for (Toucher* number : _wrongNumbers) number->isActive = isActive;
    }
};
