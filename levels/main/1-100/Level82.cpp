// The largest number is sought, not the highest. Each of them lacks a piece, but only the largest needs it. And somebody is
// full of hot air.
#include "game/play/Level.h"

class Level82 : public MainLevelBase {
    FIELD(Toucher*, _correctNumber);
    FIELD(std::vector<Toucher*>, _wrongNumbers);
    FIELD(std::vector<Snapper*>, _snappers, zeros);  // the zeros only make the small print longer
    FIELD(SceneObject*, crown, gap1, gap2, pieces3);
    FIELD(Text*, nine);
    FIELD(SoundGroup, swipeSFX, puffSFX, hissSFX);

    int _counter = 0;
    bool _isPuffedUp = false, _isBurst = false;
    std::set<Toucher*> _whole;

    void OnCreate() override {
        SetNumbersActive(false);
        _correctNumber->onClick += [this] {
            if (!_isPuffedUp) PuffUp();
            else if (!_isBurst) Say(_correctNumber, "Him? That's only hot air. Poke him!");
        };
        _correctNumber->onRelease += [this] {    // pulled at him
            if (_isPuffedUp && Input::At().y > 1) Burst();
        };
        _wrongNumbers[0]->onPress += [this] {
            if (_isPuffedUp) Burst();
        };
        for (Toucher* number : _wrongNumbers) number->onClick += [this, number] {
            if (_isBurst) return;
            Answer(number, "poke");
            if (_whole.contains(number)) Fail(0);
        };
        for (size_t i = 0; i < zeros.size(); ++i) zeros[i]->onSnapped += [this, i](TriggerEmitter* gap) {
            Settle(zeros[i], gap);
            _whole.insert(_wrongNumbers[i]);
            if (_isPuffedUp && i == 0) GrowLonger();
            AnswerLater(_wrongNumbers[i]);
            Say(_wrongNumbers[i], "Look how great I am now! Tap me!");
        };
        for (Snapper* piece : _snappers) piece->onSnapped += [this, piece](TriggerEmitter* gap) {
            Settle(piece, gap);
            if (++_counter < int(_snappers.size())) return;
            AnswerLater(_correctNumber);
            SetNumbersActive(true);
        };
    }

    // Large is what everybody can be for a while.
    void PuffUp() {
        _isPuffedUp = true;
        gap1->Get<Shape>()->order = -1;          // out of sight, where it still takes the zero
        if (_whole.contains(_wrongNumbers[0])) GrowLonger();
        puffSFX.Play();
        MoveToX(nine, 0, 0.8f);
        ScaleTo(nine, 4, 0.8f).SetEase(Ease::OutBack);
        ColorTo(nine, Color::Hex(0xF8312F), 0.8f);
        WaitAndDo(0.8f, [this] { Say(_wrongNumbers[0], "And who is the largest NOW?"); });
        WaitAndDo(14, [this] { Burst(); });
    }

    void GrowLonger() {
        nine->Set("9000");
        Hide(pieces3);
    }

    Task<> Burst() {
        if (std::exchange(_isBurst, true)) co_return;
        hissSFX.Play();
        ScaleTo(nine, 0.6f, 1.2f);
        TurnBy(nine, 1080, 1.2f);
        for (Vec2 to : {Vec2{-2, 0.6f}, {1.9f, -0.4f}, {-1.6f, -2.2f}, {0, 1.65f}}) co_await MoveTo(nine, to, 0.3f);
        Crown();
    }

    void Crown() {
        Show(crown);
        Say(_correctNumber, "At last somebody looks at me!");
        for (Toucher* number : _wrongNumbers) Shrink(number->object);
        Shrink(gap2);
        if (zeros[1]->object->WorldAt().y > 0) Shrink(zeros[1]->object);
        WaitAndDo(0.8f, [this] { Say(_wrongNumbers[0], "Pfff."); });
        Win(2);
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
