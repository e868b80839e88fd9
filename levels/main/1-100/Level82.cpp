// The largest number is sought, not the highest, and each of them still lacks a piece.
#include "game/play/Level.h"

class Level82 : public MainLevelBase {
    FIELD(Toucher*, _correctNumber);
    FIELD(std::vector<Toucher*>, _wrongNumbers);
    FIELD(std::vector<Snapper*>, _snappers);
    FIELD(SceneObject*, crown);
    FIELD(SoundGroup, swipeSFX);

    int _counter = 0;

    void OnCreate() override {
        SetNumbersActive(false);
        _correctNumber->onClick += [this] {
            Show(crown);
            Say(_correctNumber, "At last somebody looks at me!");
            for (Toucher* number : _wrongNumbers) Shrink(number->object);
            for (Snapper* piece : _snappers)
                if (piece->object->WorldAt().y > 0) Shrink(piece->object);
            Win(1);
        };
        for (Toucher* number : _wrongNumbers) number->onClick += [this, number] {
            Answer(number, "poke");
            Fail(0);
        };
        for (Snapper* piece : _snappers) piece->onSnapped += [this, piece](TriggerEmitter* gap) {
            Hide(gap);
            AnswerLater(piece);
            piece->Get<Collider>()->SetEnabled(false);   // who taps the digit means the number
            swipeSFX.Play();
            if (++_counter != int(_snappers.size())) return;
            SetNumbersActive(true);
            for (Toucher* number : _wrongNumbers) AnswerLater(number);
        };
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
