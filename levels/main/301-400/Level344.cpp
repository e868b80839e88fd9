// A clown who cheats: all cups are empty, until somebody honks his nose. Then all of them are full.
#include "game/play/Level.h"

class Level344 : public MainLevelBase {
    struct CupFeature {
        FIELD(SceneObject*, CupParent, CupClosedObject, CupOpenedObject);
        FIELD(Toucher*, CupToucher);
        FIELD(TweenAnimation*, CupTweenPath);
    };
    struct ClownFeature {
        FIELD(SceneObject*, ClownNormalEyes, ClownHappyEyes);
    };
    FIELD(std::vector<CupFeature>, cupFeatures);
    FIELD(ClownFeature, clownFeature);
    FIELD(Toucher*, clownNose);
    FIELD(TriggerEmitter*, ballTE);
    FIELD(SceneObject*, clown, hiddenBalls, bulb, ownNose, rabbit);
    FIELD(SoundGroup, _laughSFX, _hornSFX, liftSFX);

    bool canOpenCups = false, _isShuffled = false;
    int openedCupAmount = 0;

    void OnCreate() override {
        SetInteractable(false);
        for (CupFeature& cup : cupFeatures) cup.CupToucher->onPress += [this, &cup] { Open(cup); };
        clownNose->onPress += [this] { Honk(); };
        ballTE->OnEnter("CustomTag1", [this] {
            ballTE->isActive = false;
            Hide(ballTE);
        });
        Shuffle();
    }

    void SetInteractable(bool isOn) {
        for (CupFeature& cup : cupFeatures) cup.CupToucher->isActive = isOn;
    }

    Task<> Shuffle() {
        co_await Seconds(1);
        for (CupFeature& cup : cupFeatures) cup.CupTweenPath->Play();
        co_await Seconds(1.5f);
        SetInteractable(true);
        _isShuffled = true;
        _laughSFX.Play();
    }

    Task<> Honk() {
        clownNose->isActive = false;
        if (!_isShuffled) Answer(clownNose, "poke");  // he can hold it back for a moment
        co_await Until([this] { return _isShuffled; });
        _hornSFX.Play();
        ReplaceWith(clownFeature.ClownNormalEyes, clownFeature.ClownHappyEyes);
        ReplaceWith(bulb, ownNose, false);
        Show(hiddenBalls);
        for (SceneObject* ball : hiddenBalls->Parts()) {
            Vec2 place = ball->WorldAt();
            ball->SetWorldAt(clownNose->object->WorldAt());
            ball->Get<Picture>()->order = 20;
            JumpTo(ball, place, 0.8f, 1, 0.6f).OnComplete([ball] { ball->Get<Picture>()->order = 5; });
        }
        canOpenCups = true;
        AnswerLater(clown);
        AnswerLater(clownNose);
        Say(clownNose, "Honk! Oops, there they go!");
    }

    void Open(CupFeature& cup) {
        liftSFX.Play();
        ReplaceWith(cup.CupClosedObject, cup.CupOpenedObject);
        MoveBy(cup.CupParent, {0, 0.5f}, 0.5f);
        cup.CupToucher->isActive = false;
        AnswerLater(cup.CupParent);
        if (canOpenCups) {
            const char* counts[] = {"One! Only one?", "Two! Any more?", "Three! How did that happen?"};
            Say(clownNose, counts[openedCupAmount++]);
            if (openedCupAmount == 3) ShareNoses();
            return;
        }
        ++openedCupAmount;                       // once the balls are there, this one counts
        if (openedCupAmount < 3) {
            Say(clownNose, openedCupAmount == 1 ? "Empty! Hee hee!" : "Empty, too! What a pity!");
            return;
        }
        Say(clownNose, "All empty! Hee hee! Don't touch my nose!");
        Fail(0.5f);
    }

    // He gets one back. The rabbit has always wanted one.
    Task<> ShareNoses() {
        Win(2.2f);
        co_await Seconds(0.9f);
        SceneObject* his = hiddenBalls->Part(1);
        SceneObject* rabbits = hiddenBalls->Part(2);
        for (SceneObject* ball : {his, rabbits}) ball->Get<Picture>()->order = 20;
        rabbits->SetParent(rabbit);
        ScaleTo(rabbits, 0.5f, 0.6f);
        JumpLocalTo(rabbits, {0, -0.1f}, 0.8f, 1, 0.6f);
        co_await JumpTo(his, clownNose->object->WorldAt(), 0.8f, 1, 0.6f);
        _hornSFX.Play();
        Say(rabbit, "Honk! I do noses, too.");
    }
};
