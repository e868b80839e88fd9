// Things with weight: they fall, rest, are pushed, swing and bump into each other.
#include <gtest/gtest.h>

#include "puzzle/Tools.h"

namespace {
// Loads small scenes from text, steps the engine through them and compares where things end up
// with places worked out by hand from their sizes. The tests work through the fixture's Load,
// Wait, At and BodyOf. Contacts are noted by Bump, which the scene text creates, so it reports
// through these two globals. SetUp clears the text before each test, and a test that loads or
// waits again goes on adding to it.
std::string s_heard;
float s_speed;

// Writes each contact as seen from its own object: "box2>box1" when box2 hits box1, '<' when they
// part, '+' and '-' for entering and leaving an area that isn't solid. If both sides have a Bump,
// a contact is written twice.
class Bump : public Component {
public:
    void OnCollisionEnter2D(const Collision& collision) override {
        Hear('>', collision.other);
        s_speed = collision.speed;
    }
    void OnCollisionExit2D(const Collision& collision) override { Hear('<', collision.other); }
    void OnTriggerEnter2D(Collider& other) override { Hear('+', other); }
    void OnTriggerExit2D(Collider& other) override { Hear('-', other); }

private:
    void Hear(char what, const Collider& other) { s_heard += (s_heard.empty() ? "" : " ") + object->name + what + other.object->name; }
};
COMPONENT(Bump)

struct Bodies : testing::Test {
    Scene* scene = nullptr;
    void SetUp() override {
        Engine::Reset();
        s_heard.clear();
    }
    void TearDown() override { Engine::Reset(); }
    void Load(const std::string& text) { scene = LoadSceneText(text); }
    // One frame for each physics step, with eachStep before it. Adding 0.5 rounds the count, so a
    // quotient just below a whole number doesn't lose a step.
    void Wait(float seconds, const std::function<void()>& eachStep = [] {}) {
        for (int i = 0; i < int(seconds / Time::STEP + 0.5f); ++i) {
            eachStep();
            Engine::Frame(Time::STEP);
        }
    }
    Vec2 At(const char* name) { return scene->Find(name)->WorldAt(); }
    Body* BodyOf(const char* name) { return scene->Find(name)->Get<Body>(); }
};

// The ground's top is at -2.5, so the boxes rest with their middles at -2, -1 and 0; the upper two
// start with gaps of 0.1 to fall through. The copies made by "each" are called box1 to box3. The
// wall's near face is at 2.4.
const char* const STACK = R"(
scene:
  ground: {at: [0, -3], area: {box: [6, 1], solid: yes}}
  wall: {at: [2.5, 0], area: {box: [0.2, 6], solid: yes}}
  box: {area: {box: [1, 1], solid: yes}, Body: {}, Bump: {}, each: [[0, -2], [0, -0.9], [0, 0.2]]}
)";
}

TEST_F(Bodies, AStackComesToRest) {
    Load(STACK);
    Wait(3);
    std::vector<Vec2> before;
    for (auto [name, height] : {std::pair("box1", -2.0f), {"box2", -1.0f}, {"box3", 0.0f}}) {
        before.push_back(At(name));
        EXPECT_NEAR(At(name).x, 0, 0.02f) << name;
        EXPECT_NEAR(At(name).y, height, 0.06f) << name;
        EXPECT_LT(Length(BodyOf(name)->Speed()), 0.01f) << name;
    }
    Wait(2);
    // Exactly equal, not nearly: a stack at rest must not creep at all.
    for (int i : {0, 1, 2}) EXPECT_EQ(At(("box" + std::to_string(i + 1)).c_str()), before[size_t(i)]);
    EXPECT_NE(s_heard.find("box2>box1"), std::string::npos);
    // Once boxes touch, they must not lose each other again, as a trembling stack would.
    EXPECT_EQ(s_heard.find('<'), std::string::npos);
}

TEST_F(Bodies, WhatAFingerMovesPushesOthersAndIsStoppedByWalls) {
    Load(STACK);
    Wait(2);
    // The lowest box is dragged towards a place far beyond the wall, and stays there.
    Wait(3, [&] { BodyOf("box1")->MoveTo({8, -2}); });
    // The wall's face at 2.4 less half a box gives 1.9. The target at 8 is asked for in every
    // step, so a body that could be forced through would be far beyond.
    EXPECT_LT(At("box1").x, 2);
    EXPECT_GT(At("box1").x, 1.8f);
    for (const char* name : {"box2", "box3"}) {
        EXPECT_LT(At(name).x, 2.5f) << name;
        EXPECT_GT(At(name).y, -2.6f) << name;
    }
    Wait(1);
    EXPECT_LT(Length(BodyOf("box1")->Speed()), 0.05f);

    // With something between it and the wall, be it thin.
    for (auto [width, wanted] : {std::pair("1", 0.9f), {"0.1", 1.8f}}) {
        Load(std::string(R"(
scene:
  wall: {at: [2.5, 0], area: {box: [0.2, 6], solid: yes}}
  pushed: {at: [1, 0], area: {box: [)") + width + R"(, 1], solid: yes}, Body: {gravity: 0}}
  pushing: {at: [-1, 0], area: {box: [1, 1], solid: yes}, Body: {gravity: 0, keepsTurn: yes}}
)");
        Wait(2, [&] { BodyOf("pushing")->MoveTo({5, 0}); });
        // The pushed box ends up squeezed against the wall: 2.4 - 1 - 0.5 = 0.9 for the wide one,
        // 2.4 - 0.1 - 0.5 = 1.8 for the thin one.
        EXPECT_NEAR(At("pushing").x, wanted, 0.15f);
        EXPECT_GT(At("pushed").x, At("pushing").x);
    }
}

TEST_F(Bodies, MovedByCodeItPushesWhenItSlidesAndNotWhenItIsPutThere) {
    const char* const TEXT = R"(
scene:
  ground: {at: [0, -1], area: {box: [9, 1], solid: yes}}
  ball: {area: {circle: 0.5, solid: yes}, Body: {}}
  pusher: {at: [-3, 0], area: {box: [0.5, 0.5], solid: yes}}
)";
    Load(TEXT);
    Wait(1);
    // Small changes of place in successive steps are taken as sliding, so the ball in the way is
    // pushed.
    Wait(1, [&] { scene->Find("pusher")->at.x += 0.05f; });
    EXPECT_GT(At("ball").x, 0.2f);
    Load(TEXT);
    Wait(1);
    // One jump of six units is taken as being put there; the ball lies on the line between but
    // must not be touched.
    scene->Find("pusher")->at.x = 3;
    Wait(1);
    EXPECT_NEAR(At("ball").x, 0, 0.01f);
}

TEST_F(Bodies, TwentyOneBallsStayInTheirTubes) {
    // The tubes are 0.9 wide inside and the balls 0.6, so a middle can stray 0.15 from its tube's;
    // 0.21 leaves some play. The floor's top is at -2.8, so the lowest rest at -2.5.
    std::string text = "scene:\n  floor: {at: [0, -3], area: {box: [6, 0.4], solid: yes}}\n"
                       "  side: {area: {box: [0.1, 6], solid: yes}, each: [[-2, 0], [-1, 0], [0, 0], [1, 0]]}\n"
                       "  ball: {area: {circle: 0.3, solid: yes}, Body: {}, each: [";
    // Ball i goes into tube i % 3 at height i / 3, seven to a tube. Every second one is shifted by
    // 0.05, so that they don't balance exactly on top of each other.
    for (int i = 0; i < 21; ++i)
        text += "[" + std::to_string(-1.5f + float(i % 3) + 0.05f * float(i % 2)) + ", " + std::to_string(-2 + 0.65f * float(i / 3)) + "], ";
    Load(text + "]}");
    Wait(4);
    for (int i = 0; i < 21; ++i) {
        Vec2 at = At(("ball" + std::to_string(i + 1)).c_str());
        EXPECT_NEAR(at.x, -1.5f + float(i % 3), 0.21f) << i;
        EXPECT_GT(at.y, -2.6f) << i;
    }
}

TEST_F(Bodies, EveryFormHoldsAndRests) {
    Load(R"(
scene:
  bowl: {area: {polygon: [[-2, 1], [-2, -1], [2, -1], [2, 1], [1.5, 1], [1.5, -0.5], [-1.5, -0.5], [-1.5, 1]], solid: yes}}
  egg: {at: [0, 1], scale: [-1.2, 0.4], area: {circle: 0.5, solid: yes}, Body: {keepsTurn: yes}}
  table: {at: [4, 1], Body: {}, parts: {top: {area: {box: [1, 0.2], solid: yes}}, leg: {at: [0, -0.5], area: {box: [0.4, 0.8], solid: yes}}}}
  ground: {at: [4, -1], area: {box: [2, 1], solid: yes}}
)");
    Wait(2);
    // The bowl is hollow, with its inner floor at -0.5. The egg's height is scaled by 0.4, so its
    // half is 0.2 and it rests at -0.3; its width is mirrored as well.
    EXPECT_NEAR(At("egg").y, -0.3f, 0.03f);
    // The table's forms belong to its parts. The leg ends 0.9 below the table's own place and
    // stands on ground at -0.5, which gives 0.4.
    EXPECT_NEAR(At("table").y, 0.4f, 0.03f);
}

TEST_F(Bodies, ABallIsCarriedAwayAndDropped) {
    Load(R"(
scene:
  ground: {at: [0, -3], area: {box: [6, 1], solid: yes}}
  mouth: {at: [1, 1], turn: 30, scale: [-2, 2]}
  ball: {at: [0, -2], area: {circle: 0.4, solid: yes}, Body: {}}
)");
    Wait(1);
    SceneObject* ball = scene->Find("ball");
    // While carried, the ball must neither fall nor push, so its body and area are changed before
    // it gets its new parent.
    BodyOf("ball")->SetType(BodyType::Kinematic);
    ball->Get<Collider>()->solid = false;
    ball->SetParent(scene->Find("mouth"));
    ball->at = {};
    Wait(1);
    // Its own place is zero now, so it has to stay exactly where the mouth is.
    EXPECT_LT(Distance(At("ball"), {1, 1}), 0.001f);
    ball->SetParent(nullptr);
    BodyOf("ball")->SetType(BodyType::Dynamic);
    ball->Get<Collider>()->solid = true;
    Wait(2);
    EXPECT_NEAR(At("ball").y, -2.1f, 0.03f);
    // The mouth's mirrored double scale and its turn must not stick to the ball: it is 2 * 0.4
    // wide again.
    EXPECT_NEAR(ball->Get<Collider>()->WorldBounds().Size().x, 0.8f, 1e-3f);
}

TEST_F(Bodies, AHingeLetsItSwingUntilItIsSwitchedOff) {
    // The hinge is given from the lamp's own place, so it is at the origin and the lamp swings on
    // a circle of radius 1.
    Load("scene: {lamp: {at: [1, 0], area: {circle: 0.2, solid: yes}, Body: {}, Hinge: {at: [-1, 0]}}}");
    float lowest = 0;
    Wait(2, [&] {
        lowest = std::min(lowest, At("lamp").y);
        EXPECT_NEAR(Length(At("lamp")), 1, 0.02f);
    });
    EXPECT_LT(lowest, -0.95f);
    scene->Find("lamp")->Get<Hinge>()->SetEnabled(false);
    Wait(1);
    // On the hinge it could never get below -1.
    EXPECT_LT(At("lamp").y, -2);
}

TEST_F(Bodies, TheyBumpIntoSolidThingsAndEnterTheRest) {
    Load(R"(
scene:
  ball: {at: [0, 1], area: {circle: 0.25, solid: yes}, Body: {}, Bump: {}}
  water: {at: [0, -0.5], area: {box: [2, 0.2]}}
  ground: {at: [0, -2], area: {box: [2, 1], solid: yes}, Bump: {}}
)");
    Wait(2);
    // Water has no Bump and isn't solid, so only the ball reports it, and the ball falls through.
    // The ground has one, so the landing is written from both sides.
    EXPECT_EQ(s_heard, "ball+water ball-water ball>ground ground>ball");
    // It falls from 1 to -1.25, where it touches the ground's top at -1.5: 2.25 units, which makes
    // about 6.6 units a second.
    EXPECT_NEAR(s_speed, std::sqrt(2 * 9.81f * 2.25f), 0.5f);
    s_heard.clear();
    // Hiding the ground must end the contact for both, though neither has moved.
    scene->Find("ground")->Hide();
    Wait(0.1f);
    EXPECT_EQ(s_heard, "ball<ground ground<ball");
    Wait(1);
    EXPECT_LT(At("ball").y, -3);
}

TEST_F(Bodies, WhatAFingerHoldsHangsStillAtAnyPaceAndFallsWhenReleased) {
    for (int framesPerSecond : {15, 24, 40, 60, 144}) {
        SCOPED_TRACE(framesPerSecond);
        Load("scene: {ball: {area: {circle: 0.4, solid: yes}, Dragger: {useRigidbody2D: yes}}}");
        // Counts in frames of the given pace and looks after each one, so physics steps and frames
        // don't coincide as they do in Wait.
        auto run = [&](float seconds, const std::function<void()>& look = [] {}) {
            for (int i = 0; i < std::lround(seconds * float(framesPerSecond)); ++i) Engine::Frame(1 / float(framesPerSecond)), look();
        };
        Input::Press(1, {});
        run(0.2f);
        Input::Move(1, {0, 2});
        run(1);
        run(3, [&] { EXPECT_LT(Distance(At("ball"), {0, 2}), 0.01f); });
        Input::Release(1);
        run(0.2f);
        // A free fall of 0.2 s is 9.81 * 0.04 / 2, about 0.2, so it comes from 2 to 1.8. Any speed
        // left over from holding it would show here.
        EXPECT_NEAR(At("ball").y, 1.8f, 0.15f);
        Engine::Reset();
    }
}

TEST_F(Bodies, AFallIsDrawnSmoothly) {
    Load("scene: {ball: {area: {circle: 0.4, solid: yes}, Body: {}, parts: {dot: {shape: [0.1, 0.1]}}}}");
    std::vector<float> seen;
    // Taken while the frame is drawn, when the dot may be at a place between two steps; after the
    // frame At gives the body's exact one.
    Engine::draw = [&] { seen.push_back(scene->Find("dot")->WorldAt().y); };
    for (int i = 0; i < 60; ++i) {
        Engine::Frame(1 / 60.0f);
        Vec2 exact = At("ball");
        EXPECT_LE(exact.y, seen.back() + 1e-5f);             // it is only drawn there
    }
    Engine::draw = nullptr;
    // In an even fall each frame's way is longer than the last by g / 60², about 0.0027. A frame
    // that stood still or took two steps would be off by much more. The first frames are left out.
    for (size_t i = 10; i < seen.size(); ++i) {
        float way = seen[i - 1] - seen[i], before = seen[i - 2] - seen[i - 1];
        EXPECT_NEAR(way - before, 9.81f / 3600, 0.003f) << i;
    }
    // What is put somewhere is there at once.
    scene->Find("ball")->at = {1, 1};
    Engine::draw = [&] { EXPECT_NEAR(scene->Find("dot")->WorldAt().x, 1, 1e-4f); };
    for (int i = 0; i < 5; ++i) Engine::Frame(1 / 60.0f);
    Engine::draw = nullptr;
}

TEST_F(Bodies, InsideAMovingThingTheyFallAndRestAsElsewhere) {
    Load(R"(
scene:
  free: {at: [3, 3], area: {circle: 0.2, solid: yes}, Body: {}}
  lift:
    parts:
      floor: {at: [0, -2], area: {box: [2, 0.4], solid: yes}}
      ball: {at: [0.5, 3], area: {circle: 0.2, solid: yes}, Body: {}}
      box: {at: [-0.5, -1.5], area: {box: [0.6, 0.6], solid: yes}, Body: {}}
)");
    SceneObject* lift = scene->Find("lift");
    auto ride = [&] { lift->at += Vec2{0.02f, 0.01f}; };
    Wait(0.6f, ride);
    // The ball's place within the lift is compared with the place in the scene of one that falls
    // freely; both start at 3, so the ride must make no difference.
    EXPECT_NEAR(scene->Find("ball")->at.y, At("free").y, 0.02f);
    EXPECT_NEAR(scene->Find("ball")->at.x, 0.5f, 0.01f);
    Wait(2, ride);
    // The floor's top is at -1.8 within the lift, so the ball rests at -1.6 and the box at -1.5.
    EXPECT_NEAR(scene->Find("ball")->at.y, -1.6f, 0.03f);
    EXPECT_LT(Distance(scene->Find("box")->at, {-0.5f, -1.5f}), 0.03f);
    Wait(1);                                                 // nothing flies on when it stops
    EXPECT_LT(Distance(scene->Find("box")->at, {-0.5f, -1.5f}), 0.03f);
}

TEST_F(Bodies, ABodyOnABodyFallsNoFaster) {
    Load(R"(
scene:
  free: {at: [3, 3], area: {circle: 0.2, solid: yes}, Body: {}}
  cart: {at: [0, 3], area: {box: [1, 0.2], solid: yes}, Body: {}, parts: {load: {at: [0, 1], area: {circle: 0.2, solid: yes}, Body: {}}}}
)");
    Wait(0.6f);
    EXPECT_NEAR(At("cart").y, At("free").y, 0.02f);
    // The load is a part of the cart and has a body too. If it took over the cart's fall on top of
    // its own, it would not stay one unit above.
    EXPECT_NEAR(At("load").y, At("free").y + 1, 0.02f);
}
