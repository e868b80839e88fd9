// Two players run at Jack. One trips over his lace, the other has a loose helmet, and then they meet.
#include "game/play/Level.h"

class LevelD14 : public MainLevelBase {
    FIELD(SceneObject*, jack, opponent1, opponent2, opponentYPos, targetPos, shoeOut, op2head2, jackHappy, jackSad, jackThere, fans);
    FIELD(Toucher*, shoe);
    FIELD(Swiper*, op2head, push);               // who is pushed trips over his lace, too
    FIELD(Toucher*, helmet);
    FIELD(std::vector<SceneObject*>, op1heads);
    FIELD(SoundGroup, _runLoopSFX, _boingSFX, _bonkSFX);

    bool jackTackled = false, isDone = false;
    Sound runLoopResult;

    void OnStart() override {
        helmet->onClick += [this] { PullHelmet(); };
        for (auto& side : op2head->swipeOptions) side.onSwiped += [this] { PullHelmet(); };
        shoe->onRelease += [this] { PullShoe(); };   // tapped, or pulled by the lace
        for (auto& side : push->swipeOptions) side.onSwiped += [this] { if (shoe->object->IsShown()) PullShoe(); };
        push->GetOrAdd<Toucher>()->onPress += [this] {   // his legs are often in front of it
            if (shoe->object->IsShown() && Input::At().y < shoe->object->WorldAt().y + 0.6f) PullShoe();
        };
        MoveToX(opponent1, targetPos->WorldAt().x, 16).SetEase(Ease::Linear);
        MoveToX(opponent2, targetPos->WorldAt().x, 26).SetEase(Ease::Linear);
        runLoopResult = _runLoopSFX.Start();
    }

    void PullShoe() {
        _boingSFX.Play();
        ReplaceWith(shoe, shoeOut);
        ReplaceWith(op1heads[0], op1heads[1]);
        MoveToY(opponent1, opponentYPos->WorldAt().y, 0.5f);
        Answer(opponent1, "shoe");
        HurryUp();
    }

    void PullHelmet() {
        ReplaceWith(op2head, op2head2);
        _boingSFX.Play();
        MoveToY(opponent2, opponentYPos->WorldAt().y, 0.5f);
        HurryUp();
    }

    // Nothing is left to do, so nobody has to wait for the second one.
    void HurryUp() {
        if (!shoe->object->IsShown() && !op2head->object->IsShown()) MoveToX(opponent2, targetPos->WorldAt().x, 4).SetEase(Ease::Linear);
    }

    void OnFrame() override {
        if (jackTackled) return;
        if (HasPassed(opponent1) && shoe->object->IsShown()) {
            _bonkSFX.Play();
            Tackle();
        } else if (HasPassed(opponent2)) {
            if (op2head->object->IsShown()) Tackle();
            else if (!std::exchange(isDone, true)) {
                Touchdown();
            }
        }
    }
    Task<> Touchdown() {
        Win(3.2f);
        Tweens::Kill(opponent1);
        MoveTo(opponent1, {1.3f, opponentYPos->WorldAt().y}, 0.3f);
        MoveToX(opponent2, 1.4f, 0.6f).SetEase(Ease::Linear);    // whom has he caught there?
        co_await MoveToX(jack, -1.7f, 1.3f).SetEase(Ease::Linear);
        ReplaceWith(jackHappy, jackThere);
        TurnTo(opponent2, -80, 0.3f);
        MoveTo(opponent2, {0.7f, -2.7f}, 0.3f);
        _bonkSFX.Play();
        Answer(opponent2, "goal");
        co_await Seconds(1);
        Answer(opponent1, "goal");
    }
    bool HasPassed(SceneObject* opponent) const { return opponent->WorldAt().x > jack->WorldAt().x; }

    void Tackle() {
        jackTackled = true;
        ReplaceWith(jackHappy, jackSad);
        TurnTo(jack->Parent(), -90, 1);
        Answer(fans, shoe->object->IsShown() ? "shoe" : "op2head");
        Fail(1.5f);
    }
};
