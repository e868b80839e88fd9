// What tools do without a finger: time, places, looks.
#include <gtest/gtest.h>

#include <filesystem>

#include "puzzle/Tools.h"

namespace {
// Exercises scene components by themselves: each test loads a small scene from text, calls a
// component directly or feeds it input, lets simulated time pass with Run, and checks the outcome.
// Time advances only through Engine::Frame, so waits are exact frame counts and nothing depends on
// the wall clock. The engine and the Current pointers are shared by the whole process, which is
// why Reset runs both before and after each test.
struct ToolsAlone : testing::Test {
    void SetUp() override { Engine::Reset(); }
    void TearDown() override { Engine::Reset(); }
    // Seconds become frames of 0.02, so Run(0.1) is 5 frames. Rounding keeps a product just under
    // a whole number from losing a frame; 0.45 gives 22.5 and thus 23 frames.
    static void Run(double seconds) { for (int i = 0; i < std::lround(seconds * 50); ++i) Engine::Frame(0.02f); }
};
}

TEST_F(ToolsAlone, ATimerCanBeHaltedAndResumed) {
    auto* timer = LoadSceneText("scene: {clock: {TimerBehaviour: {}}}")->Find("clock")->Get<TimerBehaviour>();
    int timesUp = 0;
    float left = 9;
    // The tick callback writes to left, so left shows both how much time remains and whether the
    // timer ticked at all.
    auto start = [&](float seconds, bool resume) {
        timer->StartTimer(seconds, [&] { ++timesUp; }, resume, [&](float now) { left = now; });
    };
    start(0, false);
    Run(0.5);
    EXPECT_EQ(left, 9);                      // no time, no timer
    start(2, false);
    Run(1.5);
    timer->StopTimer();
    Run(1);
    // Resuming goes on from the 0.5 seconds left at the stop, not from the 2 passed here. The
    // inactive second that follows must not count either.
    start(2, true);
    timer->isActive = false;
    Run(1);
    EXPECT_NEAR(left, 0.5, 0.03);
    timer->isActive = true;
    // 0.6 seconds is just more than the 0.5 remaining, so the timer ends once; the 3 seconds after
    // that show it does not repeat.
    Run(0.6);
    EXPECT_EQ(timesUp, 1);
    EXPECT_LE(left, 0);
    Run(3);
    EXPECT_EQ(timesUp, 1);

    // The next round may begin while the last one ends.
    timer->StartTimer(1, [&] { start(1, false); });
    // Two rounds of 1 second fit into 2.2. The first callback only starts the next round, so
    // timesUp rises by one, from 1 to 2.
    Run(2.2);
    EXPECT_EQ(timesUp, 2);
}

TEST_F(ToolsAlone, EachSceneHasItsOwnSkyHoweverHighItsGroundLies) {
    auto cloudIn = [](const char* scene, const char* ground) {
        return LoadSceneText("scene: {lawn: {use: meadow, " + std::string(ground) + "}}", scene)->Find("skyCloud1")->WorldAt();
    };
    Vec2 cloud = cloudIn("One", "at: [0, 0]");
    // The same scene name with the ground 1.5 higher gives the same cloud place; below, another
    // name with the ground back at 0 gives a different one.
    EXPECT_NEAR(Distance(cloudIn("One", "at: [0, 1.5]"), cloud), 0, 0.01);
    EXPECT_GT(Distance(cloudIn("Two", "at: [0, 0]"), cloud), 0.1);
}

TEST_F(ToolsAlone, ABackgroundDriftsRoundAndRound) {
    Scene* scene = LoadSceneText("scene: {sky: {BackgroundMover: {}, parts: {cloud: {at: [0, 2], parts: {puff: {at: [1, 0]}}}}}}");
    auto* mover = scene->Find("sky")->Get<BackgroundMover>();
    SceneObject* cloud = scene->Find("cloud");
    Run(4);
    // 2 units in 4 seconds is a default speed of 0.5 to the left.
    EXPECT_NEAR(cloud->at.x, -2, 0.05);
    Run(4 + 8);                              // at the end it turns up on the other side
    EXPECT_NEAR(cloud->at.x, 0, 0.1);
    // Only the direct parts of the mover drift. The puff is carried by its cloud, so its own
    // offset must stay 1.
    EXPECT_EQ(scene->Find("puff")->at.x, 1);
    Run(16);
    EXPECT_NEAR(cloud->at.x, 0, 0.1);

    mover->PauseAnimation();
    Run(1);
    EXPECT_NEAR(cloud->at.x, 0, 0.1);
    // New settings also set a paused mover going again: 1 second at speed 2 takes the cloud from 0
    // to -2.
    mover->UpdateAnimation({.Speed = 2});
    Run(1);
    EXPECT_NEAR(cloud->at.x, -2, 0.15);
    EXPECT_EQ(cloud->at.y, 2);
}

TEST_F(ToolsAlone, ABalloonPopsUpAndTypes) {
    Scene* scene = LoadSceneText("scene: {balloon: {hidden: yes, scale: 2, SpeechBalloon: {}, parts: {words: {text: Hello you}}}}");
    auto* balloon = scene->Find("balloon")->Get<SpeechBalloon>();
    Text* words = balloon->TextField();
    // The balloon is shown within the call, before any frame runs. Then it grows to its authored
    // scale of 2, types its words, waits and hides.
    balloon->AnimateAndHide(1);
    EXPECT_TRUE(balloon->object->IsShown());
    Run(0.1);
    EXPECT_LT(balloon->object->scale.x, 2);
    EXPECT_EQ(words->visibleCharacters, 0);
    Run(0.45);
    EXPECT_EQ(balloon->object->scale, (Vec2{2, 2}));
    EXPECT_GT(words->visibleCharacters, 0);
    Run(0.4);
    // -1 means no limit on the characters shown, the state typing must end in.
    EXPECT_EQ(words->visibleCharacters, -1);
    Run(1);
    EXPECT_FALSE(balloon->object->IsShown());

    balloon->Animate();                      // caught while it pops up, it is whole at once
    Run(0.1);
    // Hiding halfway through the pop has to restore the full scale and text, or the next showing
    // would start from a shrunken balloon.
    balloon->Hide();
    EXPECT_EQ(balloon->object->scale, (Vec2{2, 2}));
    EXPECT_EQ(words->visibleCharacters, -1);

    words->Set("مرحبا");                     // joined letters come at once
    bool isDone = false;
    balloon->Animate([&] { isDone = true; });
    // No frame has run since Animate, so the callback must have been called inside it.
    EXPECT_TRUE(isDone);
    EXPECT_EQ(words->visibleCharacters, -1);
}

TEST_F(ToolsAlone, WordsOfTheQuestionLieUnderThingsOfTheScene) {
    Scene* screen = LoadSceneText(R"(scene: {label: {at: [0, 3], scale: 2, order: 5, layer: Interface, size: 0.2,
        text: 'Put <style="tricky">sun</style> into <style="tricky">the sea</style>'}})");
    // The index picks a styled span of the question: 0 is "sun", 1 is "the sea", and 2 has no
    // span, so that object stays hidden.
    Scene* scene = LoadSceneText(R"(scene:
      setter: {TrickyPlaceSetter: {trickyConfigs: [{worldText: sun, index: 0}, {worldText: sea, index: 1}, {worldText: none, index: 2}]}}
      sun: {text: "", hidden: yes, Dragger: {}}
      sea: {text: "", hidden: yes, Toucher: {}}
      none: {text: "", hidden: yes, Toucher: {}}
    )");
    int placed = 0;
    TrickyPlaceSetter::Current->OnPlaced += [&] { ++placed; };
    Text* question = screen->Find("label")->Get<Text>();
    TrickyPlaceSetter::Current->Initialize(question);
    TrickyPlaceSetter::Current->OnPlaced += [&] { ++placed; };
    // One handler was added before Initialize and one after, with no frame between. A total of 2
    // fits one call each, the late one on subscribing.
    EXPECT_EQ(placed, 2);

    Text *sun = scene->Find("sun")->Get<Text>(), *sea = scene->Find("sea")->Get<Text>();
    EXPECT_EQ(sun->text, "sun");
    EXPECT_EQ(sea->text, "the sea");
    EXPECT_FALSE(scene->Find("none")->IsShown());
    Rect word = sun->WorldBounds(), all = question->WorldBounds();
    EXPECT_NEAR(word.Center().y, 3, 0.1);
    // The label has scale 2 and size 0.2, so equal heights show that the placed word takes on the
    // question's look.
    EXPECT_NEAR(word.Size().y, all.Size().y, 0.1);
    EXPECT_GT(word.min.x, all.min.x);
    EXPECT_LT(word.max.x, sea->WorldBounds().min.x);
    EXPECT_NEAR(sea->WorldBounds().max.x, all.max.x, 0.1);
    // The touch area is wider than the word itself.
    EXPECT_GT(sun->Get<Collider>()->box.x, word.Size().x);
    EXPECT_TRUE(IsInFront(*sun->object, *question->object));
    EXPECT_EQ(question->Plain(), "Put sun into the sea");
}

TEST_F(ToolsAlone, AreasKnowTheirPictureBeforeItIsSeenAndFollowIt) {
    Scene* scene = LoadSceneText(R"(
scene:
  yard:
    shape: [2, 2]
    area: picture
    parts: {hen: {shape: [0.5, 0.5], at: [0, 0.7], Dragger: {dragBoundsCollider: yard, letGo: Stay}}, chick: {shape: [0.5, 0.5], at: [0, -0.4], Dragger: {dragBoundsCollider: later, letGo: Stay}}}
  later: {shape: [1, 1], area: picture, hidden: yes}
  rope: {picture: plank, size: [1, 1], at: [0, 2], fixedEdge: Up, Stretcher: {type: Vertical, minSize: [1, 1], maxSize: [1, 4], reverseDirection: yes}}
)");
    Run(0.1);
    // Both are pulled 3 to the right but stop at half the width of their bounds: 1 for the yard of
    // 2, 0.5 for the hidden area of 1. It is the centre that is held inside, not the edge.
    struct { const char* name; float farthest; } cases[] = {{"hen", 1}, {"chick", 0.5f}};
    for (auto& [name, farthest] : cases) {
        Vec2 at = scene->Find(name)->WorldAt();
        Input::Press(1, at);
        // Two frames let the press register before the finger moves.
        Run(0.04);
        Input::Move(1, at + Vec2{3, 0});
        Run(0.3);
        Input::Release(1);
        Run(0.1);
        EXPECT_NEAR(scene->Find(name)->WorldAt().x, farthest, 0.01f) << name;
        scene->Find(name)->Hide();
    }
    auto* rope = scene->Find("rope");
    Input::Press(1, {0, 1.5f});
    Run(0.04);
    Input::Move(1, {0, -0.5f});
    Run(0.1);
    Rect area = rope->Get<Collider>()->WorldBounds(), drawn = DrawnInWorld(*rope);
    // The top edge is fixed at y 2 and the finger goes down by 2, so the height grows from 1 to 3,
    // within the maximum of 4. The touch area must reach as far as the drawing.
    EXPECT_NEAR(rope->Get<Picture>()->size.y, 3, 0.01f);
    EXPECT_NEAR(area.min.y, drawn.min.y, 0.01f);
    EXPECT_NEAR(area.max.y, 2, 0.05f);
}

TEST_F(ToolsAlone, AnInventoryFillsFromTheFirstSlot) {
    Scene* scene = LoadSceneText(R"(scene:
      bar: {at: [0, -3], Inventory: {slots: [{transform: left}, {transform: right}]}, parts: {left: {at: [-1, 0]}, right: {at: [1, 0]}}}
      thing: {each: [[0, 1], [0, 2], [0, 3]], hidden: yes, Dragger: {}}
    )");
    Inventory* bar = Inventory::Current;
    SceneObject *first = scene->Find("thing1"), *second = scene->Find("thing2"), *third = scene->Find("thing3");
    EXPECT_TRUE(bar->AddTool(first));
    // A tool added with false stays hidden yet takes up its slot, so the third finds both slots
    // full.
    EXPECT_TRUE(bar->AddTool(second, false));
    EXPECT_FALSE(bar->AddTool(third));
    EXPECT_TRUE(first->IsShown());
    EXPECT_FALSE(second->IsShown());
    EXPECT_EQ(first->WorldAt(), (Vec2{-1, -3}));

    EXPECT_FALSE(bar->RemoveTool(third));
    EXPECT_TRUE(bar->RemoveTool(first, false));
    // A removed tool goes back under the scene root but keeps its world place, -1 and -3, rather
    // than jumping.
    EXPECT_EQ(first->Parent(), scene->root);
    EXPECT_EQ(first->WorldAt(), (Vec2{-1, -3}));
    // Left is free again and comes before right, so the third tool lands there.
    EXPECT_TRUE(bar->AddTool(third));
    EXPECT_EQ(third->Parent()->name, "left");

    third->SetWorldAt({0, 0});
    third->Get<Dragger>()->ResetPosition();
    bar->object->at.y = -2;                  // home moves along with the bar
    Run(0.6);
    EXPECT_NEAR(Distance(third->WorldAt(), {-1, -2}), 0, 1e-4);
    // An inactive bar refuses even a tool it holds.
    bar->isActive = false;
    EXPECT_FALSE(bar->RemoveTool(third));
}

TEST_F(ToolsAlone, IconsFlyToTheCounterWhileTheGameIsPaused) {
    Scene* scene = LoadSceneText("scene: {bulb: {shape: [0.3, 0.3], hidden: yes}}");
    // Arrival after about 1 second despite a scale of 0 shows that the flight runs on unscaled
    // time.
    Time::scale = 0;
    for (int flight = 0; flight < 2; ++flight) {
        bool hasArrived = false;
        CurrencyAnimator::Animate(scene->Find("bulb"), {0, 0}, {2, 4}, 1, 3, Ease::InQuad, {}, [&] { hasArrived = true; });
        Run(0.9);
        EXPECT_FALSE(hasArrived);
        // The four parts are the hidden bulb and three icons.
        EXPECT_EQ(scene->root->Parts().size(), 4u);      // the second flight takes the icons of the first
        EXPECT_TRUE(scene->root->Parts()[3]->IsShown());
        Run(0.2);
        EXPECT_TRUE(hasArrived);
        EXPECT_FALSE(scene->root->Parts()[3]->IsShown());
    }
}

TEST_F(ToolsAlone, AFollowerFacesWhatItRunsAfter) {
    Scene* scene = LoadSceneText(R"(scene:
      bone: {at: [3, 0], Dragger: {}}
      dog: {Follower: {target: bone, movementSpeed: 1}}
    )");
    std::vector<FollowerState> states;
    auto* dog = scene->Find("dog")->Get<Follower>();
    dog->onStateChanged += [&](FollowerState state) { states.push_back(state); };
    Run(1);
    EXPECT_NEAR(dog->object->at.x, 1, 0.03);
    EXPECT_EQ(dog->object->tilt.y, 0);
    Run(3);
    // The whole list is compared, so each state must be reported once, on change, and not on every
    // frame.
    EXPECT_EQ(states, (std::vector{FollowerState::Following, FollowerState::Reached}));
    scene->Find("bone")->at = {-1, 0};
    Run(0.5);
    EXPECT_EQ(dog->object->tilt.y, 180);
    dog->followIfDragging = true;
    Run(0.1);
    // With followIfDragging set, a bone nobody drags is no longer followed.
    EXPECT_EQ(dog->State(), FollowerState::None);
}

TEST_F(ToolsAlone, EveryPieceCanBeUsed) {
    // The path is relative, so the tests must be started from the folder that holds art.
    for (auto& file : std::filesystem::directory_iterator("art/pieces")) {
        std::string name = file.path().stem();
        EXPECT_NO_THROW(LoadSceneText("scene: {pages: {}, it: {use: " + name + "}}")) << name;
        Run(0.1);
        // TearDown comes only after the last piece, so the engine is cleared here for each one to
        // load afresh.
        Engine::Reset();
    }
}
