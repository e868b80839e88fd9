// Steps are played as real touches: what the things under the fingers hear is one line of text.
#include "engine/touch/Steps.h"

#include <gtest/gtest.h>

#include "engine/Engine.h"

namespace {
std::string s_said;

void Say(const std::string& words) { s_said += (s_said.empty() ? "" : ", ") + words; }

// Goes where the finger goes.
class Puck : public Component {
public:
    bool TakesPointer() const override { return true; }
    void OnPress(const Touch& touch) override {
        Say("+" + object->name);
        _hold = object->at - touch.at;
    }
    void OnHold(const Touch& touch) override { object->at = touch.at + _hold; }
    void OnRelease(const Touch&, bool) override { Say("-" + object->name); }

private:
    Vec2 _hold;
};
COMPONENT(Puck)

struct Stepping : testing::Test {
    Scene* scene = nullptr;
    void SetUp() override {
        Engine::Reset();
        s_said.clear();
        scene = LoadSceneText(R"(
scene:
  a: {area: {box: [1, 1]}, at: [-1, 0], Puck: {}}
  b: {area: {box: [1, 1]}, at: [1, 0], Puck: {}}
  wide: {shape: [4, 1], area: picture, at: [0, 2], Puck: {}}
  cover: {shape: [3, 1], order: 1, area: picture, at: [-0.5, 2], Puck: {}}
  under: {shape: [1, 1], area: picture, at: [-0.5, 2], Puck: {}}
  late: {area: {box: [1, 1]}, at: [0, -2], hidden: yes, Puck: {}}
  box: {parts: {lid: {area: {box: [1, 1]}, at: [0, -4], Puck: {}}}}
  puppet: {at: [2, -4], parts: {head: {shape: [0.5, 0.5], at: [0, 1.5]}}}
)");
    }
    void TearDown() override { Engine::Reset(); }
    // Plays them, and returns how long it took.
    float Play(const std::string& steps) {
        StepPlayer player(Node::Parse(steps, "steps"));
        double start = Time::realNow;
        while (player.Frame()) Engine::Frame(1 / 60.0f);
        return float(Time::realNow - start);
    }
    Vec2 At(const char* name) { return scene->Find(name)->at; }
};
}

TEST_F(Stepping, TouchesReachWhatIsNamed) {
    const std::pair<const char*, const char*> CASES[] = {
        {"[tap: a, tap: [1, 0.4]]", "+a, -a, +b, -b"},
        {"[tap: box/lid, tap: lid]", "+lid, -lid, +lid, -lid"},
        {"[tap: wide, tap: cover]", "+wide, -wide, +cover, -cover"},
        {"[press: a, tap: b, release]", "+a, +b, -b, -a"},
        {"[fingers: [[{hold: [a, 1]}], [wait: 0.5, tap: b]]]", "+a, +b, -b, -a"},
        {"[hold: [a, 0.5], back]", "+a, -a, back"},
    };
    auto back = Input::onBack += [] { Say("back"); };
    for (auto& [steps, wanted] : CASES) {
        s_said.clear();
        Play(steps);
        EXPECT_EQ(s_said, wanted) << steps;
    }
    Input::onBack -= back;
    EXPECT_TRUE(Input::Touches().empty() || !Input::IsDown());
}

TEST_F(Stepping, ADraggedThingLandsWhereItShould) {
    float time = Play("[drag: [a, [-1, -2]]]");
    EXPECT_LT(Distance(At("a"), {-1, -2}), 0.01f);
    EXPECT_GT(time, 0.5f);
    EXPECT_LT(time, 1.3f);
    Play("[drag: [a, puppet]]");                 // to what is drawn of it, not to its feet
    EXPECT_LT(Distance(At("a"), {2, -2.5f}), 0.01f);
    Play("[drag: [a, [0, -3], b]]");
    EXPECT_LT(Distance(At("a"), At("b")), 0.01f);
    EXPECT_GT(Play("[{drag: [b, [1, 1]], time: 2}]"), 2);
    Play("[drag: [wide, [0, -4]]]");             // held at its free end
    EXPECT_LT(Distance(At("wide"), {0, -4}), 0.01f);
    EXPECT_LT(Play("[swipe: [[1, 1], [2, 1]]]"), 0.5f);
    EXPECT_LT(Distance(At("b"), {2, 1}), 0.01f);
}

TEST_F(Stepping, AStepWaitsForItsThing) {
    WaitAndDo(scene->Find("a")->Get<Puck>(), 3, [this] { scene->Find("late")->Show(); });
    EXPECT_GT(Play("[tap: late]"), 3);
    EXPECT_EQ(s_said, "+late, -late");
    scene->Find("late")->Hide();
    for (auto [steps, message] : {std::pair("- tap: a\n- tap: latte", "steps:2: there is no object 'latte'; do you mean 'late'?"),
                                  {"- tap: late", "steps:1: 'late' could not be touched for 10 s: it is hidden"},
                                  {"- tap: under", "steps:1: 'under' could not be touched for 10 s: it lies under 'cover'"},
                                  {"- drag: [a, late]", "steps:1: 'late' has not been shown for 10 s"}}) {
        try {
            Play(steps);
            ADD_FAILURE() << steps;
        } catch (const SceneError& e) {
            EXPECT_STREQ(e.what(), message);
        }
    }
}

TEST_F(Stepping, AFingerWaitsUntilItCanReachTheThing) {
    scene->Find("b")->at.x = 9;                  // beyond the screen
    scene->Find("wide")->scale.x = 0.3f;         // all under the cover
    WaitAndDo(scene->Find("a")->Get<Puck>(), 2, [this] { scene->Find("b")->at.x = 1; });
    WaitAndDo(scene->Find("a")->Get<Puck>(), 4, [this] { scene->Find("cover")->Hide(); });
    EXPECT_GT(Play("[tap: b]"), 2);
    EXPECT_GT(Play("[tap: wide]"), 1);
    EXPECT_EQ(s_said, "+b, -b, +wide, -wide");
}

TEST_F(Stepping, StepsEndWithTheirPlayer) {
    {
        StepPlayer player(Node::Parse("[fingers: [[tap: a, tap: a], [wait: 0.1, tap: b, tap: b]]]", "steps"));
        while (s_said.empty() && player.Frame()) Engine::Frame(1 / 60.0f);
    }
    for (int i = 0; i < 120; ++i) Engine::Frame(1 / 60.0f);
    EXPECT_EQ(s_said, "+a, -a");
}

TEST_F(Stepping, ThePhoneIsTurnedTiltedAndShaken) {
    Play("[phone: left, tilt: 30]");
    EXPECT_EQ(Input::orientation, Orientation::Left);
    EXPECT_NEAR(Input::Acceleration().x, -std::cos(30 * RADIANS), 1e-5);
    Play("[phone: upright, tilt: 45]");
    EXPECT_NEAR(Input::Acceleration().x, std::sin(45 * RADIANS), 1e-5);
    EXPECT_GT(Play("[shake: 2]"), 1.9f);
}

TEST_F(Stepping, APinchMovesTwoFingersApartOrTogether) {
    for (auto [factor, text] : {std::pair(2.0f, "[pinch: [a, 2]]"), {0.5f, "[pinch: [a, 0.5]]"}}) {
        float first = 0, last = 0;
        StepPlayer player(Node::Parse(text, "steps"));
        while (player.Frame()) {
            Engine::Frame(1 / 60.0f);
            if (Input::Touches().size() != 2) continue;
            last = Distance(Input::Touches()[0].at, Input::Touches()[1].at);
            if (first == 0) first = last;
        }
        EXPECT_NEAR(last / first, factor, 0.01f);
    }
}

TEST_F(Stepping, WrongStepsAreToldBeforeAnythingHappens) {
    const std::pair<const char*, const char*> CASES[] = {
        {"- tap: a\n- tep: b", "steps:2: there is no step 'tep'; do you mean 'tap'?"},
        {"- tap", "steps:1: 'tap' needs a place: [x, y] or the name of an object"},
        {"- drag: a", "steps:1: this should read like {drag: [cat, [1, 2]]}"},
        {"- {tap: a, time: 3}", "steps:1: 'time' does not belong to 'tap'"},
        {"- hold: [a, long]", "steps:1: 'long' should be a number"},
        {"- phone: lefft", "steps:1: there is no way to hold the phone 'lefft'; do you mean 'left'?"},
        {"tap: a", "steps:1: a list of steps should stand here"},
    };
    for (auto& [steps, message] : CASES) {
        try {
            Play(steps);
            ADD_FAILURE() << steps;
        } catch (const SceneError& e) {
            EXPECT_STREQ(e.what(), message);
        }
    }
}

TEST_F(Stepping, ADragMayEndBesideItsAim) {
    Play("[{drag: [a, b], beside: [0.25, 0]}, {drag: [b, [2, 1], [2, -1]], beside: [0, 0.5]}]");
    EXPECT_NEAR(At("a").x, 1.25f, 0.01f);
    EXPECT_NEAR(At("b").y, -0.5f, 0.01f);
}
