// Areas that enter, stay in and leave each other. What the areas hear is one line of text a step: "a+b b+a" when a and b
// meet, "a=b" while they touch, "a-b" when they part.
#include <gtest/gtest.h>

#include "engine/Engine.h"

namespace {
// Moves areas about in small scenes written as text and compares, step by step, what they hear of
// each other. The engine calls a Feeler, which passes the event to Hear, which adds a few words to
// this string; Step empties it, runs one frame and returns what has gathered. The words stand in
// the order of the calls, so the tests fix the order of events as well as their number. Objects
// without a Feeler can be met but say nothing themselves.
std::string s_heard;
// Called right after the words are added, thus while the engine is still handing out events. A
// test can use it to change the scene in the middle of a step.
std::function<void(const std::string&)> s_onHeard;

// The one who hears comes first and the one it hears of second, so "a+b" and "b+a" are two calls
// for one meeting.
void Hear(const SceneObject& self, char what, const Collider& other) {
    std::string words = self.name + what + other.object->name;
    s_heard += (s_heard.empty() ? "" : " ") + words;
    if (s_onHeard) s_onHeard(words);
}

class Feeler : public Component {
public:
    void OnTriggerEnter2D(Collider& other) override { Hear(*object, '+', other); }
    void OnTriggerStay2D(Collider& other) override { Hear(*object, '=', other); }
    void OnTriggerExit2D(Collider& other) override { Hear(*object, '-', other); }
};
COMPONENT(Feeler)

struct Contacting : testing::Test {
    // The scene loaded last. Engine::Reset unloads it, so a test that resets has to load again
    // before it uses this.
    Scene* scene = nullptr;
    void SetUp() override { Engine::Reset(); }
    // The callback goes first, as it may refer to local variables of a test that has ended.
    void TearDown() override {
        s_onHeard = nullptr;
        Engine::Reset();
        EXPECT_EQ(Step(), "");                   // unloading raises nothing
    }
    void Load(const std::string& text) { scene = LoadSceneText(text); }
    // Emptying comes before the frame, so the text holds the events of this one step and none from
    // before.
    std::string Step() {
        s_heard.clear();
        Engine::Frame(Time::STEP);
        return s_heard;
    }
};

// Two boxes of one unit that touch, and one that is far away.
const char* const THREE = R"(
scene:
  a: {area: {box: [1, 1]}, Feeler: {}}
  b: {area: {box: [1, 1]}, at: [0.5, 0], Feeler: {}}
  c: {area: {box: [1, 1]}, at: [9, 0], Feeler: {}}
)";
}

TEST_F(Contacting, BothSidesHearEnterStayAndExit) {
    Load(THREE);
    // The step in which two areas meet brings an enter and no stay; the stays begin with the next
    // one.
    EXPECT_EQ(Step(), "a+b b+a");
    EXPECT_EQ(Step(), "a=b b=a");
    scene->Find("a")->at.x = -3;
    EXPECT_EQ(Step(), "a-b b-a");
    EXPECT_EQ(Step(), "");
}

TEST_F(Contacting, ExitsComeBeforeEntersAndStays) {
    Load(THREE);
    Step();
    // Now b lies exactly on c and away from a, so one step holds both an end and a beginning.
    scene->Find("b")->at.x = 9;
    EXPECT_EQ(Step(), "a-b b-a b+c c+b");
    // a covers 8 to 9, b and c cover 8.5 to 9.5: a meets both, while the contact of b and c goes
    // on and is told last.
    scene->Find("a")->at.x = 8.5f;
    EXPECT_EQ(Step(), "a+b b+a a+c c+a b=c c=b");
}

TEST_F(Contacting, WhateverTakesAnAreaAwayEndsTheContactAndBringsItBack) {
    struct Case { const char* name; std::function<void(SceneObject*, bool)> setThere; };
    // Each entry takes b's area away in another way and restores it. A height of 0 or a tilt of 90
    // degrees leaves a form without any surface, and at a height of 5 the boxes are simply too far
    // apart.
    const Case CASES[] = {
        {"hidden", [](SceneObject* b, bool isThere) { b->SetShown(isThere); }},
        {"area off", [](SceneObject* b, bool isThere) { b->Get<Collider>()->SetEnabled(isThere); }},
        {"squeezed to nothing", [](SceneObject* b, bool isThere) { b->scale.y = isThere ? 1 : 0; }},
        {"seen from the side", [](SceneObject* b, bool isThere) { b->tilt.y = isThere ? 0 : 90; }},
        {"drag bounds", [](SceneObject* b, bool isThere) { b->Get<Collider>()->holdsBackOnly = !isThere; }},
        {"put away", [](SceneObject* b, bool isThere) { b->at.y = isThere ? 0 : 5; }},
    };
    for (auto& [name, setThere] : CASES) {
        Load(THREE);
        Step();
        // The contact must end once, stay silent and then begin anew with an enter. Find also
        // returns b while it is hidden, which the way back relies on.
        setThere(scene->Find("b"), false);
        EXPECT_EQ(Step(), "a-b b-a") << name;
        EXPECT_EQ(Step(), "") << name;
        setThere(scene->Find("b"), true);
        EXPECT_EQ(Step(), "a+b b+a") << name;
        Engine::Reset();
    }
    Load(THREE);
    Step();
    // Apart from the table because a destroyed object cannot be brought back.
    scene->Find("b")->Destroy();
    EXPECT_EQ(Step(), "a-b b-a");
    EXPECT_EQ(Step(), "");
}

TEST_F(Contacting, HiddenAndShownAgainInBetweenIsALeaveAndANewMeeting) {
    Load(THREE);
    Step();
    // At the next step b is where it was. Merely comparing which areas touch from step to step
    // would yield "a=b b=a" and miss that b had been gone.
    scene->Find("b")->Hide();
    scene->Find("b")->Show();
    EXPECT_EQ(Step(), "a-b b-a a+b b+a");
}

TEST_F(Contacting, WhatAnEarlierEventTookAwayMeetsNobodyElse) {
    Load(THREE);
    // c now covers -1 to 0 and a covers -0.5 to 0.5, so a touches both b and c.
    scene->Find("c")->at.x = -0.5f;
    // a meets b first, and hides it at once: b hears of nobody, and c not of b.
    s_onHeard = [&](const std::string& words) { if (words == "a+b") scene->Find("b")->Hide(); };
    EXPECT_EQ(Step(), "a+b a+c c+a");
    // b was hidden before its turn came, so it heard no enter, and here it hears no exit either;
    // a, which did hear of b, is told of the end.
    EXPECT_EQ(Step(), "a-b a=c c=a");

    // This time a takes away its own area during the first stay. The matching "c=a" is dropped,
    // and the end is told to both sides in the next step.
    s_onHeard = [&](const std::string& words) { if (words == "a=c") scene->Find("a")->Get<Collider>()->SetEnabled(false); };
    EXPECT_EQ(Step(), "a=c");
    EXPECT_EQ(Step(), "a-c c-a");
}

TEST_F(Contacting, AToolThatIsOffHearsNothingAndGetsNoLateEnter) {
    Load(THREE);
    auto* feeler = scene->Find("a")->Get<Feeler>();
    feeler->SetEnabled(false);
    EXPECT_EQ(Step(), "b+a");
    feeler->SetEnabled(true);
    // The contact belongs to the areas and began while the Feeler was off. So a hears the stay,
    // and later the exit, of a meeting whose enter it missed.
    EXPECT_EQ(Step(), "a=b b=a");
    scene->Find("b")->Hide();
    EXPECT_EQ(Step(), "a-b b-a");
}

TEST_F(Contacting, PartsMeetWhatTheyBelongToButNotAreasOfTheSameObject) {
    Load(R"(
scene:
  a: {area: [{box: [1, 1]}, {circle: 1}], Feeler: {}, parts: {part: {area: {circle: 0.1}, Feeler: {}}}}
)");
    // Two meetings, one for each area of a. Its box and its circle overlap as well, yet there is
    // no "a+a".
    EXPECT_EQ(Step(), "a+part part+a a+part part+a");
    scene->Find("a")->GetAll<Collider>()[1]->SetEnabled(false);
    // Contacts are kept for each pair of areas: the one with the second area ends, while the one
    // with the first goes on between the same two objects.
    EXPECT_EQ(Step(), "a-part part-a a=part part=a");
}

TEST_F(Contacting, FormsTouchWhereTheyAreDrawn) {
    struct Case { const char *form, *place; Vec2 inside, outside; };
    // Form, placement, a point inside and a point outside. A box of 2 by 1 turned by 90 degrees
    // reaches 0.5 sideways and 1 upwards, so (0.4, 0.9) is in and (0.9, 0.4) is out. A tilt of 60
    // degrees halves the width: at a height of 0.1 the triangle ends at 0.9 instead of 1.8,
    // between 0.7 and 1.2.
    const Case CASES[] = {
        {"{box: [2, 1]}", "{}", {0.9f, 0.4f}, {0.9f, 0.6f}},
        {"{box: [2, 1]}", "{turn: 90}", {0.4f, 0.9f}, {0.9f, 0.4f}},
        {"{box: [2, 1], at: [1, 0], turn: 90}", "{}", {1.4f, 0.9f}, {0.2f, 0}},
        {"{circle: 1}", "{}", {0.6f, 0.6f}, {0.8f, 0.8f}},
        {"{circle: 1}", "{scale: [2, 0.5]}", {1.8f, 0}, {0, 0.6f}},
        {"{polygon: [[0, 0], [2, 0], [0, 1]]}", "{}", {1.5f, 0.1f}, {1.5f, 0.5f}},
        {"{polygon: [[0, 0], [2, 0], [0, 1]]}", "{scale: [-1, 1]}", {-1.5f, 0.1f}, {1.5f, 0.1f}},
        {"{polygon: [[0, 0], [2, 0], [0, 1]]}", "{tilt: [0, 180]}", {-1.5f, 0.1f}, {1.5f, 0.1f}},
        {"{polygon: [[0, 0], [2, 0], [0, 1]]}", "{tilt: [0, 60]}", {0.7f, 0.1f}, {1.2f, 0.1f}},
        // A cup, once around each way, and a star whose arms are what is left between its dents.
        {"{polygon: [[-1, 1], [-1, -1], [1, -1], [1, 1], [0.8, 1], [0.8, -0.8], [-0.8, -0.8], [-0.8, 1]]}", "{}", {0.9f, 0.5f}, {0, 0}},
        {"{polygon: [[-0.8, 1], [-0.8, -0.8], [0.8, -0.8], [0.8, 1], [1, 1], [1, -1], [-1, -1], [-1, 1]]}", "{}", {-0.9f, 0}, {0, 0.5f}},
        {"{polygon: [[0, 1], [0.2, 0.2], [1, 0], [0.2, -0.2], [0, -1], [-0.2, -0.2], [-1, 0], [-0.2, 0.2]]}", "{}", {0.8f, 0}, {0.5f, 0.5f}},
    };
    for (auto& [form, place, inside, outside] : CASES) {
        // The area sits on a part while the placement goes to its parent a, so what is inherited
        // is tested too. b is so small that it stands for a point.
        std::string text = std::string("scene: {a: {parts: {form: {area: ") + form + "}}}, b: {area: {circle: 0.02}, Feeler: {}}}";
        Load(text);
        Node options = Node::Parse(place, "place");
        FieldReader reader(scene->Find("a"), options);
        reader("turn, tilt, scale", scene->Find("a")->turn, scene->Find("a")->tilt, scene->Find("a")->scale);
        auto* area = scene->Find("form")->Get<Collider>();
        // The point outside comes first: it must bring silence, and the point inside then a fresh
        // enter. The other way round an exit would be heard.
        for (auto [at, isInside] : {std::pair(outside, false), {inside, true}}) {
            EXPECT_EQ(area->Contains(at), isInside) << form << place << at.x << "," << at.y;
            scene->Find("b")->at = at;
            EXPECT_EQ(Step(), isInside ? "b+form" : "") << form << place << at.x << "," << at.y;
        }
        Engine::Reset();
    }
}

TEST_F(Contacting, NeighboursOnlyLieSideBySide) {
    // The tiles share edges at 1.05 and 1.75, and the ball rests on the middle one at a height of
    // 1.75. These numbers are not exact as floats, so a tiny overlap from rounding must not count,
    // while the 0.01 below must.
    Load("scene: {tile: {area: {box: [0.7, 0.7]}, each: [[0.7, 1.4], [1.4, 1.4], [2.1, 1.4]], Feeler: {}}, ball: {area: {circle: 0.35}, at: [1.4, 2.1]}}");
    EXPECT_EQ(Step(), "");
    scene->Find("tile2")->at.x += 0.01f;
    EXPECT_EQ(Step(), "tile2+tile3 tile3+tile2");
}

TEST_F(Contacting, AnAreaCanBeThePicturesBox) {
    Load("scene: {a: {shape: [2, 1], at: [1, 0], area: picture}, b: {shape: [2, 1], area: {solid: yes}}}");
    EXPECT_EQ(scene->Find("a")->Get<Collider>()->WorldBounds().max, (Vec2{2, 0.5f}));
    // An area that names no form takes the picture's box too: a shape 2 wide around 0 ends at 1.
    EXPECT_EQ(scene->Find("b")->Get<Collider>()->WorldBounds().max, (Vec2{1, 0.5f}));
    EXPECT_THROW(Load("scene: {a: {area: pikture}}"), SceneError);
}

TEST_F(Contacting, AFingerMeetsThinThingsOnItsWay) {
    Load(R"(
scene:
  hand: {area: {circle: 0.2}, at: [-2, 0], Feeler: {}, parts: {tip: {area: {circle: 0.1}, at: [0, 1]}}}
  second: {area: {box: [0.02, 1]}, at: [1, 0]}
  first: {area: {box: [0.02, 1]}}
  end: {area: {circle: 0.2}, at: [2, 0.1]}
  high: {area: {box: [0.02, 0.5]}, at: [0, 1], Feeler: {}}
)");
    Step();
    SceneObject* hand = scene->Find("hand");
    Vec2 from = hand->at;
    // A move of 4 units in one step, past boxes 0.02 wide. Comparing positions alone would miss
    // them; Swept is told where the move began and needs the new position to be set already.
    hand->at.x = 2;
    Contacts::Swept(*hand, from);
    // The order is that of the way, not of the scene's text, where second stands before first. The
    // tip is carried along and meets high.
    EXPECT_EQ(Step(), "hand+first high+tip hand+second hand+end");
    // What was only passed ends one step later; end is still touched where the hand stopped, so it
    // goes on.
    EXPECT_EQ(Step(), "hand-second hand-first high-tip hand=end");
    hand->at.x = 5;
    Contacts::Swept(*hand, {2, 0});              // what it leaves is not met again
    EXPECT_EQ(Step(), "hand-end");
    // Without a call of Swept a new position is a jump, and nothing in between is met.
    hand->at.x = -2;                             // put there
    EXPECT_EQ(Step(), "");
}

TEST_F(Contacting, NothingHappensInAFrozenScene) {
    Load(THREE);
    scene->isFrozen = true;
    EXPECT_EQ(Step(), "");
    scene->isFrozen = false;
    EXPECT_EQ(Step(), "a+b b+a");
    scene->isFrozen = true;
    // Hidden while frozen: the exit is not lost but waits until the scene moves again.
    scene->Find("a")->Hide();
    EXPECT_EQ(Step(), "");
    scene->isFrozen = false;
    EXPECT_EQ(Step(), "a-b b-a");
}
