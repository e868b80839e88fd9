// Every puzzle tool in a scene, played through real touches. What the tools say is one line of text:
// "bell.onPress, bell.onClick".
#include "puzzle/Tools.h"

#include <gtest/gtest.h>

#include "engine/touch/Steps.h"

namespace {
std::string s_said;

void Say(const std::string& words) {
    if (s_said.ends_with(words)) return;     // what goes on for many frames counts once
    s_said += (s_said.empty() ? "" : ", ") + words;
}

template <class... Args> void Hear(Event<Args...>& event, const std::string& name) {
    event += [name](Args...) { Say(name); };
}

template <class Tool, class Listen> void ForEach(Scene* scene, Listen listen) {
    for (auto* tool : scene->root->GetInParts<Tool>()) listen(*tool, tool->object->name + ".");
}

void HearAll(Scene* scene) {
    ForEach<Dragger>(scene, [](Dragger& tool, const std::string& name) {
        Hear(tool.onDragStarted, name + "onDragStarted");
        Hear(tool.onDrag, name + "onDrag");
        Hear(tool.onDragEnded, name + "onDragEnded");
        Hear(tool.onPositionReset, name + "onPositionReset");
    });
    ForEach<Toucher>(scene, [](Toucher& tool, const std::string& name) {
        Hear(tool.onPress, name + "onPress");
        Hear(tool.onRelease, name + "onRelease");
        Hear(tool.onClick, name + "onClick");
    });
    ForEach<Toggler>(scene, [](Toggler& tool, const std::string& name) {
        tool.onValueChanged += [name](bool isOn) { Say(name + (isOn ? "on" : "off")); };
    });
    ForEach<ToucherMultiTouch>(scene, [](ToucherMultiTouch& tool, const std::string& name) {
        Hear(tool.onPress, name + "onPress");
        Hear(tool.onRelease, name + "onRelease");
    });
    ForEach<Swiper>(scene, [](Swiper& tool, const std::string& name) {
        Hear(tool.onSwiped, name + "onSwiped");
        for (size_t i = 0; i < tool.swipeOptions.size(); ++i) Hear(tool.swipeOptions[i].onSwiped, name + std::to_string(i));
    });
    ForEach<TriggerEmitter>(scene, [](TriggerEmitter& tool, const std::string& name) {
        tool.onTriggerEnter2D += [name](Collider& other) { Say(name + "enter(" + other.object->name + ")"); };
        tool.onTriggerExit2D += [name](Collider& other) { Say(name + "exit(" + other.object->name + ")"); };
    });
    ForEach<Rotator>(scene, [](Rotator& tool, const std::string& name) {
        Hear(tool.onPress, name + "onPress");
        Hear(tool.onRotate, name + "onRotate");
        Hear(tool.onRelease, name + "onRelease");
    });
    ForEach<SnapWhenRotating>(scene, [](SnapWhenRotating& tool, const std::string& name) { Hear(tool.onSnapped, name + "onSnapped"); });
    ForEach<Pincher>(scene, [](Pincher& tool, const std::string& name) {
        Hear(tool.onPressed, name + "onPressed");
        Hear(tool.onPinch, name + "onPinch");
        Hear(tool.onReleased, name + "onReleased");
    });
    ForEach<Stretcher>(scene, [](Stretcher& tool, const std::string& name) {
        Hear(tool.onPressed, name + "onPressed");
        Hear(tool.onStretch, name + "onStretch");
        Hear(tool.onReleased, name + "onReleased");
    });
    ForEach<ShakeDetector>(scene, [](ShakeDetector& tool, const std::string& name) { Hear(tool.onShake, name + "onShake"); });
    ForEach<Snapper>(scene, [](Snapper& tool, const std::string& name) {
        tool.onSnapped += [name](TriggerEmitter* target) { Say(name + "onSnapped(" + target->object->name + ")"); };
    });
}

struct Tools : testing::Test {
    Scene* scene = nullptr;
    void SetUp() override { Engine::Reset(); }
    void TearDown() override { Engine::Reset(); }

    void Load(const std::string& file) {
        Engine::Reset();
        scene = LoadScene("tests/scenes/" + file + ".yaml");
        HearAll(scene);
    }
    template <class Tool> Tool* Get(const char* name) { return scene->Find(name)->Get<Tool>(); }

    // What the tools say meanwhile.
    std::string Play(const std::string& steps) {
        s_said.clear();
        StepPlayer player(Node::Parse(steps, "steps"));
        while (player.Frame()) Engine::Frame(1 / 60.0f);
        return s_said;
    }
};

// Steps, what the tools say, and where things are in the end.
struct Case {
    const char *steps, *said;
    std::map<std::string, Vec2> places;
};
}

TEST_F(Tools, ThingsAreDragged) {
    const Case CASES[] = {
        {"[{drag: [ball, [0, -1]]}]", "ball.onDragStarted, ball.onDrag, ball.onDragEnded", {{"ball", {0, -1}}}},
        {"[{drag: [ball, [5, 5]]}]", "ball.onDragStarted, ball.onDrag, ball.onDragEnded", {{"ball", {2.6f, 2.25f}}}},
        {"[{drag: [drawer, [1, -2]]}]", "drawer.onDragStarted, drawer.onDrag, drawer.onDragEnded", {{"drawer", {1, 1.5f}}}},
        {"[{drag: [duck, [2, 2]]}]", "duck.onDragStarted, duck.onDrag, duck.onDragEnded", {{"duck", {-1.1f, -1.5f}}}},
        {"[{drag: [bird, [1, 1]]}, {wait: 0.6}]", "bird.onDragStarted, bird.onDrag, bird.onDragEnded, bird.onPositionReset",
         {{"bird", {0, 0}}}},
        {"[{drag: [needle, [-1, -3.2], [0, -3.2]], time: 0.2}]",            // too quick to stop in the thread
         "needle.onDragStarted, needle.onDrag, thread.enter(needle), needle.onDrag, thread.exit(needle), needle.onDrag, needle.onDragEnded", {}},
        {"[{drag: [list/entry, [-2, 1]]}]", "entry.onPress, list.onDragStarted, list.onDrag, entry.onRelease, entry.onClick, list.onDragEnded",
         {{"list", {-2, 1}}}},
    };
    for (auto& [steps, said, places] : CASES) {
        Load("tools-drag");
        EXPECT_EQ(Play(steps), said);
        for (auto& [name, place] : places) EXPECT_LT(Distance(scene->Find(name)->WorldAt(), place), 0.02f) << steps;
    }
}

TEST_F(Tools, ADraggedThingTakesOthersAlong) {
    Load("tools-drag");
    SceneObject* bird = scene->Find("bird");
    Play("[{press: bird}, {wait: 0.6}]");
    EXPECT_EQ(bird->at, (Vec2{0, 1}));                       // above the finger
    EXPECT_EQ(bird->turn, 90);
    EXPECT_EQ(bird->Get<Shape>()->layer, Layer::AfterDefault);
    EXPECT_EQ(bird->Get<Shape>()->order, 50);
    EXPECT_FALSE(scene->Find("nest")->IsShown());

    auto* dragger = bird->Get<Dragger>();
    dragger->CancelDrag();
    EXPECT_FALSE(dragger->IsDragging);
    Play("[{wait: 0.6}]");
    EXPECT_EQ(bird->at, (Vec2{0, 1}));                       // cancelled, it stays
    EXPECT_EQ(bird->Get<Shape>()->order, 50);                // and is not home yet
    dragger->ResetPosition();
    Play("[{wait: 0.6}]");
    EXPECT_EQ(bird->turn, 0);
    EXPECT_EQ(bird->Get<Shape>()->layer, Layer::Default);
    EXPECT_EQ(bird->Get<Shape>()->order, 3);
    EXPECT_TRUE(scene->Find("nest")->IsShown());

    // A press catches it on its way home.
    bird->at = {2, 1};
    dragger->ResetPosition();
    EXPECT_EQ(Play("[{wait: 0.1}, {press: bird}, {wait: 1}]"), "bird.onDragStarted, bird.onDrag");
}

TEST_F(Tools, WhatAFingerHoldsCanBeTakenAway) {
    struct Way { const char* name; std::function<void(Dragger&)> take, giveBack; };
    const Way WAYS[] = {
        {"the tool off", [](Dragger& d) { d.isActive = false; }, [](Dragger& d) { d.isActive = true; }},
        {"the component off", [](Dragger& d) { d.SetEnabled(false); }, [](Dragger& d) { d.SetEnabled(true); }},
        {"the object hidden", [](Dragger& d) { Hide(&d); }, [](Dragger& d) { Show(&d); }},
    };
    for (auto& way : WAYS) {
        SCOPED_TRACE(way.name);
        Load("tools-drag");
        auto* ball = Get<Dragger>("ball");
        ball->onDrag += [&] { way.take(*ball); };
        EXPECT_EQ(Play("[{drag: [ball, [0, 0]]}]"), "ball.onDragStarted, ball.onDrag");
        EXPECT_FALSE(ball->IsDragging);
        way.giveBack(*ball);
        EXPECT_EQ(Play("[{drag: [ball, [0, 0]]}]"), "ball.onDragStarted, ball.onDrag");
    }
}

TEST_F(Tools, WhoIsAMomentTooQuickGetsTheThingWhenItIsFree) {
    Load("tools-drag");
    auto* ball = Get<Dragger>("ball");
    ball->isActive = false;
    Get<Toucher>("entry")->onPress += [&] { ball->isActive = true; };
    Play("[fingers: [[{drag: [ball, [0, -1]], time: 1}], [{wait: 0.3}, {tap: list/entry}]]]");
    EXPECT_LT(Distance(ball->object->WorldAt(), {0, -1}), 0.02f);
}

TEST_F(Tools, AListThatWasHiddenWhileHeldCanBeDraggedAgain) {
    Load("tools-drag");
    auto* list = Get<DraggerMultiDrag>("list");
    int drags = 0;
    list->onDrag += [&] { if (++drags == 5) Hide(list); };
    Play("[{drag: [list/entry, [-2, 1]]}]");
    EXPECT_EQ(drags, 5);
    EXPECT_FALSE(list->IsReallyDragging);
    Show(list);
    Play("[{drag: [list/entry, [-2, 1]]}]");
    EXPECT_NEAR(list->object->at.y, 1, 0.02);
}

TEST_F(Tools, ASnappedThingWaitsForANewPress) {
    Load("tools-drag");
    auto* plug = Get<Dragger>("plug");
    Get<Snapper>("plug")->onSnapped += [&](TriggerEmitter*) { plug->isActive = true; };
    EXPECT_EQ(Play("[{drag: [plug, [2, -2], [0, 0]]}]"),
              "plug.onDragStarted, plug.onDrag, plug.onSnapped(hole), hole.enter(plug)");
    EXPECT_EQ(plug->object->WorldAt(), (Vec2{2, -2}));
    EXPECT_EQ(plug->object->turn, 0);
    EXPECT_FALSE(Get<TriggerEmitter>("hole")->isActive);
    EXPECT_EQ(Play("[{drag: [plug, [0, 0]]}]"), "plug.onDragStarted, plug.onDrag, plug.onDragEnded");

    // What is not held does not snap, wherever it is put.
    Load("tools-drag");
    scene->Find("plug")->SetWorldAt({2, -2});
    EXPECT_EQ(Play("[{wait: 0.1}]"), "hole.enter(plug)");
}

TEST_F(Tools, WhatIsOnlyCarriedPastDoesNotCount) {
    struct { const char *waits, *steps, *heard; } cases[] = {
        {"yes", "[{drag: [cup, [2, 0]]}, {wait: 1}]", ""},
        {"no", "[{drag: [cup, [2, 0]]}]", "comes, goes"},
        {"yes", "[{drag: [cup, [0, 0]]}, {wait: 0.1}]", "comes"},
        {"yes", "[{drag: [cup, [2, 0]], time: 20}]", "comes, goes"},         // a hand as slow as this rests there
        {"yes", "[{drag: [cup, [0, 0], [-2, 1]]}]", "comes, goes"},          // dipped in, as one does with a brush
    };
    for (auto& [waits, steps, heard] : cases) {
        scene = LoadSceneText(std::string("scene:\n  mouth: {area: {circle: 0.5}, TriggerEmitter: {waitsForDrop: ") + waits + R"(}}
  cup: {at: [-2, 0], area: {circle: 0.3}, Dragger: {letGo: Stay}})");
        Get<TriggerEmitter>("mouth")->onTriggerEnter2D += [](Collider&) { Say("comes"); };
        Get<TriggerEmitter>("mouth")->onTriggerExit2D += [](Collider&) { Say("goes"); };
        EXPECT_EQ(Play(steps), heard) << steps;
        Engine::Reset();
    }
}

TEST_F(Tools, WhatIsDroppedABitBesideCounts) {
    struct { const char *picture, *to; int times; } cases[] = {
        {"", "[0, 1.1]", 1},
        {"", "[0, 1.4]", 0},
        {"shape: [1, 4], ", "[0, 1.6]", 1},      // on the head above it
        {"shape: [1, 4], ", "[0, 2.2]", 1},      // just above it, as one holds a hat
        {"shape: [1, 4], ", "[0, 2.4]", 0},
    };
    for (auto& [picture, to, times] : cases) {
        scene = LoadSceneText(std::string("scene:\n  mouth: {") + picture + R"(area: {circle: 0.5}, TriggerEmitter: {}}
  cup: {shape: [0.6, 0.6], at: [-2, 0], area: {circle: 0.3}, Dragger: {}})");
        int heard = 0;
        Get<TriggerEmitter>("mouth")->onTriggerEnter2D += [&](Collider&) { ++heard; };
        Play("[{tap: cup}, {drag: [cup, " + std::string(to) + "]}, {wait: 0.1}]");
        EXPECT_EQ(heard, times) << to;
        Engine::Reset();
    }
}

TEST_F(Tools, WhoHadNoUseForAThingHearsOfItWhenItIsLetGoThereAgain) {
    scene = LoadSceneText(R"(scene:
  mouth: {area: {circle: 0.5}, TriggerEmitter: {}}
  cup: {at: [-2, 0], area: {circle: 0.3}, Dragger: {letGo: Stay}})");
    bool isHungry = false;
    Get<TriggerEmitter>("mouth")->onTriggerEnter2D += [&](Collider&) { Say(isHungry ? "eats" : "not yet"); };
    EXPECT_EQ(Play("[{drag: [cup, [0, 0]]}, {wait: 0.1}]"), "not yet");
    isHungry = true;
    EXPECT_EQ(Play("[{drag: [cup, [0.2, 0]]}, {wait: 0.1}]"), "eats");
}

TEST_F(Tools, OneDragSnapsOnce) {
    for (const char* how : {"", ", checkIsDragging: no", ", deactivateDraggerOnSnap: no"}) {
        scene = LoadSceneText(std::string(R"(scene:
          left: {at: [-0.3, 0], area: {circle: 0.5}, TriggerEmitter: {}}
          right: {at: [0.3, 0], area: {circle: 0.5}, TriggerEmitter: {}}
          plug: {at: [0, -2], area: {circle: 0.3}, Dragger: {}, Snapper: {snapConfigs: [{triggerEmitter: left)") + how + "}, {triggerEmitter: right" + how + "}]}}");
        int snapped = 0;
        Get<Snapper>("plug")->onSnapped += [&](TriggerEmitter*) { ++snapped; };
        Play("[{drag: [plug, [0, 0]]}, {wait: 0.2}]");
        EXPECT_EQ(snapped, 1) << how;
        EXPECT_EQ(scene->Find("plug")->at, (Vec2{-0.3f, 0})) << how;
        Engine::Reset();
    }
}

TEST_F(Tools, WhatWasHiddenWhileDraggedIsItselfAgainWhenShown) {
    Load("tools-drag");
    SceneObject* bird = scene->Find("bird");
    for (float seconds : {0.6f, 0.1f}) {                     // fully turned, and still turning
        Play("[{press: bird}, {wait: " + std::to_string(seconds) + "}]");
        EXPECT_FALSE(scene->Find("nest")->IsShown());
        Hide(bird);
        Play("[{wait: 1}]");
        Show(bird);
        Play("[{wait: 0.1}]");
        EXPECT_EQ(bird->turn, 0);
        EXPECT_EQ(bird->Get<Shape>()->layer, Layer::Default);
        EXPECT_EQ(bird->Get<Shape>()->order, 3);
        EXPECT_TRUE(scene->Find("nest")->IsShown());
    }
}

TEST_F(Tools, ARotatorKeepsToTheWayOfTheFinger) {
    struct { const char* options; float turn; std::vector<float> finger; float wanted; } CASES[] = {
        {"{minAngle: 0, maxAngle: 90}", -3, {0}, 0},                         // a tap
        {"{minAngle: 0, maxAngle: 90}", -3, {0, 20, 40}, 40},
        {"{minAngle: -270, maxAngle: 0}", 0, {0, -60, -120, -180, -240}, -240},
        {"{minAngle: -270, maxAngle: 0}", 0, {0, -90, -180, -270, -360}, -270},
        {"{minAngle: -270, maxAngle: 0}", 100, {0, -5}, -265},               // 100 is -260
        {"{minAngle: 0, maxAngle: 720}", 0, {0, 90, 180, 270, 360, 450}, 450},
        {"{minAngle: 0, maxAngle: 720}", 450, {0, 30}, 480},
        {"{minAngle: -20, maxAngle: 20}", 0, {0, -60, -120, -180, -240}, -20},
        {"{minAngle: 0, maxAngle: 90, reverseRotationAxis: yes}", 3, {0, 10}, -10},
        {"{clampAngle: no}", 350, {0, 20}, 370},
    };
    for (auto& [options, turn, finger, wanted] : CASES) {
        scene = LoadSceneText(std::string("scene: {wheel: {area: {circle: 2}, Rotator: ") + options + ", turn: " + std::to_string(turn) + "}}");
        Input::Press(1, DegreeToVector2(finger[0]));
        for (float degrees : finger) {
            Input::Move(1, DegreeToVector2(degrees));
            Engine::Frame(0.02f);
            Engine::Frame(0.02f);
        }
        float now = scene->Find("wheel")->turn;
        EXPECT_NEAR(now, wanted, 0.1f) << options << " " << turn;
        Engine::Reset();
    }
}

TEST_F(Tools, SectorsThatMeetLeaveNoGap) {
    struct { const char* sectors; Vec2 to; const char* wanted; } CASES[] = {
        {"{angleMin: 0, angleMax: 360}", {1, 0}, "cloth.0"},
        {"{angleMin: -180, angleMax: 180}", {-1, 0}, "cloth.0"},
        {"{angleMin: 0, angleMax: 180}, {angleMin: 180, angleMax: 360}", {-1, 0}, "cloth.0"},
        {"{angleMin: 0, angleMax: 180}, {angleMin: 180, angleMax: 360}", {0, -1}, "cloth.1"},
        {"{angleMin: 0, angleMax: 180}", {1, 0}, ""},                         // a border alone belongs to nobody
    };
    for (auto& [sectors, to, wanted] : CASES) {
        scene = LoadSceneText(std::string("scene: {cloth: {shape: [1, 1], Swiper: {dragSize: 9, swipeOptions: [") + sectors + "]}}}");
        HearAll(scene);
        s_said.clear();
        Input::Press(1, {});
        for (float part : {0.0f, 0.5f, 1.0f}) {
            Input::Move(1, to * part);
            Engine::Frame(0.02f);
        }
        EXPECT_EQ(s_said, wanted) << sectors;
        Engine::Reset();
    }
}

TEST_F(Tools, WhatWasTakenTellsThatItIsHomeAgain) {
    const Case CASES[] = {
        {"[{tap: ball}, {wait: 0.2}]", "ball.onDragStarted, ball.onDrag, ball.onDragEnded, ball.onPositionReset", {{"ball", {0, 0}}}},
        // Caught on its way home, it still gets there.
        {"[{drag: [ball, [2, 1]]}, {wait: 0.2}, {tap: ball}, {wait: 1}]", nullptr, {{"ball", {0, 0}}}},
        // What may be dragged anywhere doesn't stay behind the question.
        {"[{drag: [sun, [1, 4]]}, {wait: 1}]", nullptr, {{"sun", {1, 2.25f}}}},
    };
    for (auto& [steps, said, places] : CASES) {
        Engine::Reset();
        scene = LoadSceneText("scene: {ball: {shape: [1, 1], Dragger: {}}, sun: {shape: [1, 1], at: [-2, 0], Dragger: {isBoundDrag: no, letGo: Stay}}}");
        HearAll(scene);
        std::string heard = Play(steps);
        if (said) { EXPECT_EQ(heard, said); }
        EXPECT_TRUE(heard.ends_with("onPositionReset") || heard.starts_with("sun")) << heard;
        for (auto& [name, place] : places) EXPECT_LT(Distance(scene->Find(name)->WorldAt(), place), 0.01f) << steps;
    }
}

TEST_F(Tools, AFollowerHoldsOnToASlowFinger) {
    scene = LoadSceneText("scene: {fish: {shape: [1, 1], Follower: {targetType: Finger}}}");
    int changes = 0;
    Get<Follower>("fish")->onStateChanged += [&](FollowerState) { ++changes; };
    Input::Press(1, {});
    for (int frame = 0; frame < 60; ++frame) {
        Input::Move(1, {0.5f * float(frame) / 60, 0});
        Engine::Frame(1 / 60.0f);
    }
    EXPECT_LE(changes, 5);
}

TEST_F(Tools, ThingsAreTouched) {
    const Case CASES[] = {
        {"[{tap: bell}]", "bell.onPress, bell.onRelease, bell.onClick", {}},
        {"[{swipe: [bell, [0, 0.5]]}]", "bell.onPress, bell.onRelease, bell.onClick", {}},  // pulled
        {"[{swipe: [[-2, 1.05], [-2, 0.45]]}]", "bell.onPress, bell.onRelease, bell.onClick", {}},  // slipped
        {"[{swipe: [bell, left]}]", "bell.onPress, bell.onRelease", {}},                 // brought to something
        {"[{tap: lamp}, {tap: lamp}]", "lamp.onPress, lamp.onRelease, lamp.on, lamp.onClick, lamp.onPress, lamp.onRelease, lamp.off, lamp.onClick", {}},
        {"[{fingers: [[{hold: [left, 1]}], [{wait: 0.3}, {hold: [right, 0.3]}]]}]",
         "left.onPress, right.onPress, right.onRelease, left.onRelease", {}},
        {"[{drag: [all, [2, -1.5]]}]", "all.onDragStarted, all.onPress, all.onDrag, all.onDragEnded, all.onRelease, all.onClick", {}},
        {"[{swipe: [[0, -0.5], [0, 0.3]]}]", "cloth.0", {}},
        {"[{swipe: [[0.2, -1.6], [0, -0.2]]}]", "cloth.0", {}},                          // begun beside it
        {"[{swipe: [crumb, [0, 0.3]]}]", "crumb.onPress, crumb.onRelease, crumb.onClick", {}},  // with a finger that is busy
        {"[{swipe: [[0, -0.5], [-1.5, -0.5]]}]", "cloth.1, cloth.onSwiped", {}},
        {"[{swipe: [[0, -0.5], [1.5, -0.4]]}]", "cloth.2, cloth.onSwiped", {}},
        {"[{swipe: [cloth, [0, -2]]}, {swipe: [[0, -2], cloth]}, {tap: lamp}, {swipe: [cloth, [0, -2]]}]",
         "cloth.onSwiped, lamp.onPress, lamp.onRelease, lamp.on, lamp.onClick, cloth.onSwiped", {}},
        {"[{tap: [-2.3, -2.3]}]", "crumb.onPress, crumb.onRelease, crumb.onClick", {}},    // small, but not for fingers
    };
    for (auto& [steps, said, places] : CASES) {
        Load("tools-touch");
        EXPECT_EQ(Play(steps), said) << steps;
        for (auto& [name, place] : places) EXPECT_LT(Distance(scene->Find(name)->WorldAt(), place), 0.02f) << steps;
    }
}

TEST_F(Tools, ThingsAreTurnedPinchedAndPulled) {
    Load("tools-gestures");
    // Round the tap from its right end, upwards.
    EXPECT_EQ(Play("[{drag: [[-1, 1.5], [-1.05, 1.8], [-1.2, 2], [-1.7, 2.2]]}]"),
              "tap.onPress, tap.onRotate, tap.onSnapped");
    EXPECT_EQ(scene->Find("tap")->turn, 45);
    EXPECT_EQ(Play("[{drag: [[-1, 1.5], [-1.7, 2.2]]}]"), "");
    Get<Rotator>("tap")->isActive = true;
    EXPECT_EQ(Play("[{press: [-1.7, 1.5]}, {wait: 0.1}]"), "tap.onPress, tap.onRotate, tap.onSnapped");

    Play("[{drag: [[1.7, 1.5], [1.5, 1], [1, 0.8], [0, 1.5], [1, 2]]}]");
    EXPECT_EQ(scene->Find("wheel")->turn, -90);
    Play("[{drag: [[1, 2], [1.5, 2]]}, {drag: [[1, 1], [1.5, 1]]}]");
    EXPECT_NEAR(scene->Find("wheel")->turn, -45, 5);

    EXPECT_EQ(Play("[{pinch: [balloon, 3]}]"), "balloon.onPressed, balloon.onPinch, balloon.onReleased");
    EXPECT_EQ(scene->Find("balloon")->scale, (Vec2{1.5f, 1.5f}));
    Play("[{pinch: [balloon, 0.2]}]");
    EXPECT_EQ(scene->Find("balloon")->scale, (Vec2{0.5f, 0.5f}));

    EXPECT_EQ(Play("[{drag: [[1, -0.4], [1, -1]]}]"), "rope.onPressed, rope.onStretch, rope.onReleased");
    EXPECT_NEAR(Get<Picture>("rope")->Size().y, 1.4f, 0.02f);
    EXPECT_NEAR(Get<Collider>("rope")->WorldBounds().min.y, -1.4f, 0.02f);
    EXPECT_NEAR(scene->Find("weight")->at.y, -1.6f, 0.02f);
    Play("[{drag: [bar, [5, 1]]}]");
    EXPECT_EQ(Get<Picture>("bar")->Size(), (Vec2{1.5f, 0.8f}));
}

TEST_F(Tools, APhoneIsShakenAndAFingerFollowed) {
    Load("tools-gestures");
    EXPECT_EQ(Play("[{wait: 2}]"), "");
    EXPECT_EQ(Play("[shake]"), "shaker.onShake");
    Time::scale = 0;                             // not behind a popup
    Input::Shake(0.3f);
    s_said.clear();
    for (int i = 0; i < 20; ++i) Engine::Frame(1 / 60.0f);
    Time::scale = 1;
    EXPECT_EQ(s_said, "");
    Play("[{hold: [[0, -2.5], 0.5]}, {wait: 1}]");
    EXPECT_NEAR(scene->Find("dog")->at.x, -1, 0.1);
}

TEST_F(Tools, AnswersAreTyped) {
    Load("tools-typing");
    std::vector<int> submitted;
    auto* numbers = Get<NumberKeyboard>("numbers");
    numbers->onSubmit += [&](int number) { submitted.push_back(number); };
    Play("[{tap: numbers/submit}, {tap: key10}, {tap: key10}, {tap: key7}]");
    EXPECT_EQ(numbers->inputText->text, "007");
    Play("[{tap: numbers/submit}, {tap: numbers/reset}, {tap: numbers/submit}]");
    EXPECT_EQ(submitted, std::vector{7});

    auto* chooser = Get<NumberSelector>("chooser");
    chooser->onSubmit += [&](int number) { submitted.push_back(number); };
    Play("[{tap: minus}, {tap: chooser/submit}, {tap: plus}, {tap: plus}, {tap: plus}, {tap: plus}, {tap: chooser/submit}]");
    EXPECT_EQ(submitted, (std::vector{7, 0, 3}));
    EXPECT_EQ(chooser->inputText->text, "3");
    Play("[{hold: [minus, 1]}]");            // a finger that stays counts on
    EXPECT_EQ(chooser->inputText->text, "0");

    auto* tiles = Get<KeyboardWithDragger>("tiles");
    std::vector<bool> isRight;
    tiles->onChange += [&](bool is) { isRight.push_back(is); };
    Audio::TakeHistory();
    Play("[{drag: [tile1, word]}, {drag: [tile2, word]}, {drag: [tile3, word]}]");
    EXPECT_EQ(isRight, (std::vector{false, false, true}));
    EXPECT_FALSE(scene->Find("tile3")->IsShown());
    Play("[{tap: again}]");
    EXPECT_EQ(tiles->Input(), "");
    EXPECT_EQ(scene->Find("tile3")->WorldAt(), (Vec2{1, -1}));
    EXPECT_EQ(Play("[{drag: [tile3, [1, 0]]}]"), "tile3.onDragStarted, tile3.onDrag, tile3.onDragEnded");
    auto heard = Audio::TakeHistory();
    EXPECT_EQ(std::count(heard.begin(), heard.end(), "gen-keyboard"), 4);
}

TEST_F(Tools, LettersMakeAWord) {
    for (bool isSingle : {false, true}) {
        scene = LoadSceneText(std::string("scene: {board: {use: letter-keyboard, lowercase: yes, single: ") + (isSingle ? "yes}}" : "no}}"));
        std::string word;
        Get<LetterKeyboard>("board")->onSubmit += [&](const std::string& typed) { word = typed; };
        Play("[{tap: key3}, {tap: key1}, {tap: key20}, {tap: submit}]");
        EXPECT_EQ(word, isSingle ? "t" : "cat");
        Engine::Reset();
    }
}

TEST_F(Tools, ArrowsTurnPages) {
    scene = LoadSceneText(R"(scene:
      pages: {parts: {first: {at: [0, 1]}, third: {at: [10.4, 1]}}}
      arrows: {use: page-arrows, pages: 3}
    )");
    std::vector<int> pages;
    Get<PageChanger>("arrows")->onPageChanged += [&](int page) { pages.push_back(page); };
    SceneObject *next = scene->Find("nextPage"), *last = scene->Find("lastPage");
    EXPECT_TRUE(next->IsShown() && !last->IsShown());
    Play("[{tap: nextPage}, {tap: nextPage}, {wait: 0.6}]");             // quick taps turn one page
    EXPECT_EQ(pages, std::vector{2});
    EXPECT_TRUE(next->IsShown() && last->IsShown());
    Play("[{tap: nextPage}, {wait: 0.6}]");
    EXPECT_EQ(pages, (std::vector{2, 3}));
    EXPECT_TRUE(!next->IsShown() && last->IsShown());
    EXPECT_NEAR(scene->Find("third")->WorldAt().x, 0, 1e-4);
    Play("[{tap: lastPage}, {wait: 0.6}]");
    EXPECT_EQ(pages.back(), 2);
    Play("[{swipe: [[2, -2], [0, -1.7]]}, {wait: 0.6}]");                // a wipe does it, too
    EXPECT_EQ(pages.back(), 3);
    Play("[{swipe: [[2, -2], [0, -1.7]]}, {wait: 0.6}, {swipe: [[-2, -2], [-1.8, -1]]}, {wait: 0.6}]");  // there is no fourth
    EXPECT_EQ(pages.size(), 4u);
}

TEST_F(Tools, FoundThingsGoIntoTheBar) {
    scene = LoadSceneText(R"(scene:
      bar: {use: inventory-bar, at: [0, -2.7]}
      wrench: {shape: [0.8, 0.8], at: [0, 1], Toucher: {}}
      tool: {shape: [0.7, 0.7], hidden: yes, Dragger: {}}
      bolt: {shape: [0.8, 0.8], at: [2, 1], TriggerEmitter: {}}
    )");
    HearAll(scene);
    Inventory::ToolDict found;
    found[Get<Toucher>("wrench")] = scene->Find("tool");
    Inventory::Current->Initialize(found);
    Play("[{tap: wrench}]");
    EXPECT_FALSE(scene->Find("wrench")->IsShown());
    EXPECT_EQ(scene->Find("tool")->WorldAt(), (Vec2{-2.16f, -2.7f}));
    EXPECT_EQ(Play("[{drag: [tool, bolt]}, {wait: 0.6}]"),
              "tool.onDragStarted, tool.onDrag, bolt.enter(tool), tool.onDragEnded, bolt.exit(tool), tool.onPositionReset");
    EXPECT_LT(Distance(scene->Find("tool")->WorldAt(), {-2.16f, -2.7f}), 1e-4);
    EXPECT_EQ(Play("[{tap: bolt}, {wait: 0.6}]"), "");                   // only found things that were tapped in the bar are used
    EXPECT_NE(Play("[{tap: tool}, {tap: bolt}, {wait: 1}]").find("bolt.enter(tool)"), std::string::npos);
}
