// Nobody asks anything. The goal that is near and open, and that the other team's fans recommend, is our own.
#include "game/play/Level.h"

class Level335 : public MainLevelBase {
    FIELD(TriggerEmitter*, leftTrigger, rightTrigger, reachOfKeeper);
    FIELD(Dragger*, ball);
    FIELD(Toucher*, poster);
    FIELD(CharacterAnimController*, ourKicker, ourKeeper, theirKeeper);
    FIELD(SceneObject*, referee);
    FIELD(Text*, score, words);
    FIELD(std::vector<CharacterAnimController*>, blueFans);
    FIELD(std::vector<SceneObject*>, redFans);   // the same people, a goal later
    FIELD(SoundGroup, cheerSFX, booSFX);

    void Initialize(Text* questionLabel) override {
        MainLevelBase::Initialize(questionLabel);
        questionLabel->Set("");
    }

    void OnStart() override { Say(referee, "Any questions? No? Then play!"); }

    int _caught = 0;

    // No keeper likes to read that his goal is the easy one.
    Task<> TurnSign() {
        poster->isActive = false;
        words->Set("← EASY GOAL");
        for (auto* fan : blueFans) AnswerLater(fan);
        Say(blueFans[0], "Hey! Hands off our sign!");
        reachOfKeeper->isActive = false;         // he is reading
        co_await Seconds(1.2f);
        if (IsOver) co_return;
        theirKeeper->PlayAnim("furious");
        Say(theirKeeper, "MY goal? EASY?!");
        co_await Seconds(0.8f);
        if (IsOver) co_return;
        theirKeeper->PlayAnim("walk");
        co_await MoveToX(theirKeeper, -0.5f, 0.9f);
        if (!IsOver) theirKeeper->PlayAnim("furious");
    }

    void OnCreate() override {
        reachOfKeeper->OnEnter("CustomTag1", [this] { ball->CancelDrag(); });
        ball->onDragEnded += [this] {            // a kick is short: on their side the ball rolls on
            Vec2 at = ball->object->WorldAt();
            if (IsOver || at.y > 0) return;
            if (!reachOfKeeper->isActive && at.x < 1.9f) return Score();  // nobody in the way: any touch is a kick
            if (at.x > (at.y < -2.3f ? 0.3f : -0.2f)) return;  // that was for the referee, or for our kicker
            ball->ResetPosition();
            Say(theirKeeper, _caught++ == 0 ? "Ha! Nothing gets past me!" : "Past me? Over me, maybe!");
        };
        poster->onPress += [this] { TurnSign(); };   // however it is pulled
        leftTrigger->OnEnter("CustomTag1", [this] { Score(); });
        leftTrigger->Get<Toucher>()->onClick += [this] {  // "There!"
            reachOfKeeper->isActive ? Answer(theirKeeper, "poke") : Score();
        };
        ourKicker->GetOrAdd<Toucher>()->onClick += [this] {
            reachOfKeeper->isActive || Input::At().x > 1.9f ? Answer(ourKicker, "poke") : Score();
        };
        ourKicker->Get<Toucher>()->onRelease += [this] {  // sent to their goal
            if (!reachOfKeeper->isActive && Input::At().x < 0) Score();
        };
        rightTrigger->OnEnter("CustomTag1", [this] {
            score->Set("0 : 1");
            booSFX.Play();
            ourKicker->PlayAnim("guilty");
            ourKeeper->PlayAnim("crying");
            theirKeeper->PlayAnim("laughing");
            for (auto* fan : blueFans) fan->PlayAnim("laughing");
            Say(ourKeeper, "That was OUR goal!");
            Fail(1);
        });
    }

    void Score() {
        if (IsOver) return;
        score->Set("1 : 0");
        cheerSFX.Play();
        ourKicker->PlayAnim("cheering");
        ourKeeper->PlayAnim("cheering");
        theirKeeper->PlayAnim("surprised");
        for (auto* fan : blueFans) fan->PlayAnim("surprised");
        Say(referee, "One : nil!");
        Win(2.8f);
        ball->CancelDrag();
        MoveTo(ball, {-2.4f, -2.1f}, 0.3f);
        WaitAndDo(1.2f, [this] {
            for (size_t i = 0; i < redFans.size(); ++i) ReplaceWith(blueFans[i], redFans[i]);
            Say(redFans[0], "We've always been reds!");
        });
    }
};
