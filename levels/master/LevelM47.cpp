// Sums with fruit. What a fruit is worth lies behind it, and a pot adds up whatever is put into it.
#include "game/play/Level.h"

// A chain of drags in which each step unlocks the next. Pulling a fruit out of its equation shows
// the number behind it; both numbers go into the pot, which ends up showing number4; and that one
// calls Solve. The numbers' colliders stay off until their step, which keeps the order. Add is the
// way into the pot for the trigger, for PutTogether and for its own follow-up call, and
// readySumNumbers counts what has gone in.
class LevelM47 : public MainLevelBase {
    FIELD(Text*, resultText, number13);
    FIELD(SceneObject*, numberRemovePoint, number4, number1, number3, operator4, resultPos, plusSign);
    FIELD(TriggerEmitter*, firstEquationTE, secondEquationTE, sumEquationTE, resultTE);
    FIELD(std::vector<SceneObject*>, sumPositions, printed);
    FIELD(std::vector<Toucher*>, fruits);
    FIELD(CharacterAnimController*, eater);
    FIELD(SoundGroup, pullSFX, dropSFX, cookSFX, readySFX, winSFX);

    size_t readySumNumbers = 0;

    void OnCreate() override {
        for (auto* number : {number1, number3, number4}) number->Get<Collider>()->SetEnabled(false);
        firstEquationTE->OnExit("CustomTag1", [this](Collider& fruit) { PullOut(fruit, number1, firstEquationTE); });
        secondEquationTE->OnExit("CustomTag2", [this](Collider& fruit) { PullOut(fruit, number3, secondEquationTE); });
        sumEquationTE->OnEnter("CustomTag3", [this](Collider& number) {
            // Add ends the drag and slides the number in by itself; that movement must not count
            // as another throw.
            if (number.Get<Dragger>()->IsDragging) Add(number);
        });
        for (Toucher* fruit : fruits) fruit->onClick += [this] { Answer(eater, "poke"); };
        for (auto* number : {number1, number3}) number->Get<Dragger>()->onDragEnded += [this, number] { PutTogether(number); };
        resultTE->OnEnter("CustomTag4", [this] {
            if (number4->Get<Dragger>()->IsDragging) Solve();
        });
        number4->Get<Dragger>()->onDragEnded += [this] {  // tapped, or on the fruit it stands for
            if (Distance(number4->WorldAt(), number4->Get<Dragger>()->InitialPosition) < 0.2f) return Solve();
            for (auto* fruit : printed)
                if (Distance(number4->WorldAt(), fruit->WorldAt()) < 0.8f) return Solve();
        };
    }

    void Solve() {
        if (IsOver) return;
        number4->Get<Dragger>()->CancelDrag();
        number4->Get<Dragger>()->isActive = false;
        resultTE->isActive = false;
        for (auto* fruit : printed) {            // even that
            MoveTo(fruit, numberRemovePoint->WorldAt(), 0.5f).SetDelay(0.5f);
            ScaleTo(fruit, 0, 0.5f).SetDelay(0.6f);
        }
        eater->PlayAnimOnce("eating", "cheering");
        Say(eater, "Flat fruit is fruit, too!");
        winSFX.Play();
        Win(3.4f);
        MoveTo(number4, resultPos->WorldAt(), 0.2f).OnComplete([this] {
            resultText->Set("= 4");
            Hide(number4);
        });
        // The same text is written twice: "= 4" when number4 arrives after 0.2 s, "= 0" after 2 s.
        // By then the printed fruit is gone, as its shrinking ends at 0.6 + 0.5 = 1.1 s.
        WaitAndDo(2, [this] {                    // nothing left to pay for
            resultText->Set("= 0");
            ShakePlace(resultText, 0.4f, {0.1f, 0.1f}, 10, 90, false);
            dropSFX.Play();
        });
    }

    void PullOut(Collider& fruit, SceneObject* number, TriggerEmitter* place) {
        if (!fruit.Get<Dragger>()->IsDragging) return;
        // Switched off before the fruit is let go, so that its slide to numberRemovePoint isn't
        // taken for a second exit.
        place->isActive = false;
        fruit.Get<Dragger>()->CancelDrag();
        fruit.Get<Dragger>()->isActive = false;
        fruit.SetEnabled(false);
        Show(number);
        number->Get<Collider>()->SetEnabled(true);
        pullSFX.Play();
        eater->PlayAnimOnce("eating", "happy_idle");
        AnswerLater(eater);
        ScaleTo(&fruit, 0, 0.5f);
        MoveTo(&fruit, numberRemovePoint->WorldAt(), 0.3f);
    }

    // One number to the other, or to its fruit in the question: it's the right idea, and the pot helps.
    void PutTogether(SceneObject* number) {
        auto isAt = [number](SceneObject* place) { return place->IsShown() && Distance(number->WorldAt(), place->WorldAt()) < 0.8f; };
        SceneObject* other = number == number1 ? number3 : number1;
        bool isInPot = other->Parent() == operator4;
        // The pot's trigger may have taken the number during this same drag; Add has then switched
        // its dragger off, and the first test keeps it from going in twice. The other number is a
        // target while it is shown and not yet in the pot.
        if (!number->Get<Dragger>()->isActive || !(isAt(printed[0]) || isAt(printed[1]) || (!isInPot && isAt(other)))) return;
        Say(plusSign, "Adding is my job!");
        Add(*number->Get<Collider>());
    }

    Task<> Add(Collider& number) {
        auto* dragger = number.Get<Dragger>();
        if (readySumNumbers == 2) co_return;
        dragger->CancelDrag();
        dragger->isActive = false;
        sumEquationTE->isActive = false;
        number.object->SetParent(operator4);
        dropSFX.Play();
        // The count goes up before the wait: the first number gets sumPositions[0] and leaves 1,
        // the second gets sumPositions[1] and leaves 2, which leads on to the cooking.
        co_await MoveTo(&number, sumPositions[readySumNumbers++]->WorldAt(), 0.2f);
        if (readySumNumbers < 2) {
            sumEquationTE->isActive = true;
            co_await Seconds(1.2f);              // the other one comes along by itself
            SceneObject* other = number.object == number1 ? number3 : number1;
            // Asked after the pause, because meanwhile the player may have put the other number
            // in, may be holding it, or may not have uncovered it yet.
            if (readySumNumbers == 1 && other->IsShown() && !other->Get<Dragger>()->IsDragging) Add(*other->Get<Collider>());
            co_return;
        }
        cookSFX.Play();
        co_await ShakePlace(operator4, 0.7f, {0.1f, 0.1f}, 10, 90, false);
        Hide(number1);
        Hide(number3);
        // Read from left to right as they lie in the pot: number1 at a smaller x than number3
        // gives "13", otherwise "31".
        number13->Set(number1->WorldAt().x < number3->WorldAt().x ? "13" : "31");
        Show(number13);                          // that's one way to put them together
        readySFX.Play();
        co_await Seconds(0.9f);
        Say(plusSign, "Oops!");
        cookSFX.Play();
        co_await ShakePlace(operator4, 0.7f, {0.1f, 0.1f}, 10, 90, false);
        Hide(number13);
        Show(number4);
        // Until now number4 could not be picked up, so neither resultTE nor the end of a drag
        // could reach Solve too early.
        number4->Get<Collider>()->SetEnabled(true);
        readySFX.Play();
    }
};
