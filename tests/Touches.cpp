// Fingers reach the things under them. What the things hear is one line of text a frame.
#include <gtest/gtest.h>

#include "engine/Engine.h"

namespace {
// What the Knobs said since the last clearing, joined by ", ". Frame() empties it before it runs
// the engine, so words spoken between two frames can be read here only until the next Frame().
std::string s_heard;
// Called with each phrase as it is spoken, while the engine is still inside the callback. A test
// uses it to change the scene in the middle of a press.
std::function<void(const std::string&)> s_onHeard;

// Turns the pointer callbacks into words such as "a pressed", so that a test can compare both what
// was heard and in which order.
class Knob : public Component {
public:
    FIELD(bool, isTold) = true;
    bool TakesPointer() const override { return true; }
    void OnPress(const Touch& touch) override { Hear(touch.isOverInterface ? "pressed under the interface" : "pressed"); }
    void OnHold(const Touch& touch) override { Hear(touch.isOverInterface ? "held under the interface" : "held"); }
    // A release over the thing that was pressed counts as a click; one anywhere else is a plain
    // release.
    void OnRelease(const Touch&, bool isOverSameObject) override { Hear(isOverSameObject ? "clicked" : "released"); }
    void OnLetGo(const Touch&) override { Hear("let go"); }
    void OnPointerEnter(const Touch&) override { Hear("entered"); }
    void OnPointerExit(const Touch&) override { Hear("left"); }

private:
    void Hear(const std::string& what) {
        std::string words = object->name + " " + what;
        s_heard += (s_heard.empty() ? "" : ", ") + words;
        if (s_onHeard) s_onHeard(words);
    }
};
COMPONENT(Knob)

struct Touching : testing::Test {
    Scene* scene = nullptr;
    void SetUp() override { Engine::Reset(); }
    void TearDown() override {
        // The hook may refer to locals of a test body that has already returned, so it goes before
        // the reset, during which a Knob could still speak.
        s_onHeard = nullptr;
        Engine::Reset();
    }
    void Load(const std::string& text) { scene = LoadSceneText(text); }
    // Runs a single frame of a sixtieth of a second and returns only what was heard in it.
    std::string Frame() {
        s_heard.clear();
        Engine::Frame(1 / 60.0f);
        return s_heard;
    }
    // Who gets a press there?
    std::string At(Vec2 place) {
        SceneObject* object = Input::TopmostAt(place);
        return object ? object->name : "nobody";
    }
};
}

TEST_F(Touching, AFingerIsHeardFromPressToRelease) {
    Load("scene: {a: {area: {box: [1, 1]}, Knob: {}}, b: {area: {box: [1, 1]}, at: [2, 0], Knob: {}}}");
    Input::Press(1, {0.4f, 0});
    EXPECT_EQ(Frame(), "a entered, a pressed");
    EXPECT_EQ(Frame(), "a held");
    Input::Release(1);
    EXPECT_EQ(Frame(), "a clicked");
    // The finger was lifted a frame ago. The click comes first and the leaving a frame later,
    // because a finger, unlike a mouse, does not stay over the thing.
    EXPECT_EQ(Frame(), "a left");

    // Press, way and release between two frames are still heard one after the other.
    Input::Press(1, {0, 0});
    // Five inputs wait in a row here. The first frame takes the press, the second both moves and
    // the release, and the second press of the same finger waits for the third.
    Input::Move(1, {1, 0});
    Input::Move(1, {2, 0});
    Input::Release(1);
    Input::Press(1, {2, 0});
    EXPECT_EQ(Frame(), "a entered, a pressed");
    // The finger lifts at x 2 while a ends at 0.5, so a hears "released" and not "clicked".
    EXPECT_EQ(Frame(), "a left, b entered, a held, a released");
    EXPECT_EQ(Frame(), "b pressed");
    EXPECT_TRUE(Input::IsDown());
    EXPECT_EQ(Input::At(), (Vec2{2, 0}));
}

TEST_F(Touching, WhoJustMissesAThingMeansItButNotAButton) {
    Load("scene: {a: {area: {box: [1, 1]}, Knob: {}}, ok: {shape: [1, 1], at: [2, 0], layer: Interface, area: picture, Knob: {}}}");
    // The box of a ends at 0.5. A press at 0.65 misses by 0.15 and still counts, one at 0.85
    // misses by 0.35 and does not. The button ok begins at 1.5, and 1.4 is just 0.1 short of it,
    // yet nothing is heard. A near miss brings the press without an "entered".
    for (auto& [place, heard] : {std::pair(Vec2{0.65f, 0}, "a pressed"), {Vec2{0, -0.65f}, "a pressed"}, {Vec2{0.85f, 0}, ""}, {Vec2{1.4f, 0}, ""}}) {
        Input::Press(1, place);
        EXPECT_EQ(Frame(), heard);
        Input::Release(1);
        // Takes in the release, so that its words do not end up in the next case.
        Frame();
    }
}

TEST_F(Touching, ThePressGoesToTheTopmostToolInDrawOrder) {
    // The first two are extra words for the description of each object; wanted is the name of the
    // one that must get the press.
    struct Case { const char *lower, *upper, *wanted; };
    // Both objects lie in the same place. If nothing else decides, the later one in the text wins.
    // Order beats that, the layer beats order, and order beats z: with z: -1 below and order: 1
    // above, upper gets it. Full transparency does not give the press away, but hiding does.
    const Case CASES[] = {
        {"", "", "upper"},
        {"order: 1", "", "lower"},
        {"order: 1", "layer: AfterDefault", "upper"},
        {"z: -1", "", "lower"},
        {"z: -1", "order: 1", "upper"},
        {"SortingGroup: {order: 2}", "order: 1", "lower"},
        {"", "hidden: yes", "lower"},
        {"", "color: '#FFFFFF00'", "upper"},
        {"", "Knob: {enabled: no}", "upper"},  // a tool that is switched off still takes the press
    };
    for (auto& [lower, upper, wanted] : CASES) {
        // Adds a Knob unless the words bring their own, so that the key does not stand twice in
        // one object.
        auto object = [](std::string words) {
            return "{shape: [1, 1], area: {circle: 0.5}" + std::string (words.find("Knob") != words.npos ? "" : ", Knob: {}") +
                   (words.empty() ? "" : ", ") + words + "}";
        };
        // The glass is drawn over both but has no Knob. It must not keep the press from what lies
        // under it.
        Load("scene: {lower: " + object(lower) + ", upper: " + object(upper) + ", glass: {shape: [9, 9], order: 9, area: picture}}");
        EXPECT_EQ(At({}), wanted) << lower << " / " << upper;
        Engine::Reset();
    }
}

TEST_F(Touching, AllThatIsSeenTakesThePressAndContactKeepsItsArea) {
    // A ring over a plate, a small fly on it, and a sun whose light is a thing for itself.
    Load(R"(
scene:
  plate: {shape: [4, 4], area: {box: [0.5, 0.5]}, Knob: {}}
  ring: {picture: ring-buoy, size: 3, order: 1, area: {circle: 0.1}, Knob: {}}
  fly: {shape: [0.2, 0.2], at: [0, 0.4], order: 2, area: {box: [0.6, 0.6]}, Knob: {}}
  sun: {shape: [1, 1], at: [-4, 0], area: {circle: 0.2}, Knob: {}, parts: {light: {shape: [3, 3], area: {circle: 1.5}}, face: {shape: [0.4, 2]}}}
)");
    // What is drawn counts beside the area. The plate's box ends at 0.25, yet its shape takes a
    // press at 1.9. The ring's corner and its hole let the press through to the plate. The fly is
    // hit at 0.65 by its box, which ends at 0.7, though its shape ends at 0.5. The sun is also hit
    // on its face, a part without an area; the light has an area of its own and no Knob, so it
    // takes nothing for the sun.
    struct { Vec2 at; const char* who; } cases[] = {
        {{1, 0}, "ring"}, {{1.48f, 1.48f}, "plate"}, {{0, -0.4f}, "plate"}, {{0, 0.65f}, "fly"}, {{1.9f, 1.9f}, "plate"},
        {{-4.45f, 0.45f}, "sun"}, {{-4, 0.9f}, "sun"}, {{-5, 0.9f}, "nobody"},
    };
    for (auto& [at, who] : cases) EXPECT_EQ(At(at), who) << at.x << " " << at.y;
    // Contact goes by the areas alone. The fly lies on the ring's picture, but its box begins at y
    // 0.1, where the ring's circle ends.
    EXPECT_FALSE(scene->Find("ring")->Get<Collider>()->Overlaps(*scene->Find("fly")->Get<Collider>()));
}

TEST_F(Touching, WhoMissesAStickOnTheFloorMeansTheStick) {
    // The point pressed is off the thin stick but inside its box. A floor of 5 by 4 below gives
    // way to the stick; one drawn above it, or one of just 2 by 2, keeps the press.
    struct { const char *floor, *who; } cases[] = {{"shape: [5, 4]", "stick"}, {"shape: [5, 4], order: 2", "floor"}, {"shape: [2, 2]", "floor"}};
    for (auto& [floor, who] : cases) {
        Load(std::string("scene: {floor: {") + floor + R"(, area: picture, Knob: {}},
          stick: {shape: [0.1, 2], turn: 45, order: 1, area: {box: [1.4, 1.4]}, Knob: {}}})");
        EXPECT_EQ(At({0.4f, 0.2f}), who) << floor;
        Engine::Reset();
    }
}

TEST_F(Touching, AThingMadeOfPartsLiesWhereItsPartsAreDrawn) {
    // The phone is a picture at order 2; the cushion on it is drawn by its part only.
    Load(R"(
scene:
  cushion: {area: {box: [2, 2]}, Knob: {}, parts: {cloth: {shape: [1, 1], order: 5}}}
  phone: {shape: [2, 1], order: 2, Knob: {}, area: picture}
)");
    EXPECT_EQ(At({0, 0}), "cushion");
    // Still inside the cushion's area, which ends at 1, but beyond the cloth, which ends at 0.5.
    // There the phone is what is seen.
    EXPECT_EQ(At({0.8f, 0}), "phone");
    scene->Find("cloth")->Get<Shape>()->order = 1;
    EXPECT_EQ(At({0, 0}), "phone");
}

TEST_F(Touching, WhatAMaskHidesTakesNoPress) {
    Load(R"(
scene:
  hole: {mask: circle, size: 1}
  inside: {shape: [4, 1], masked: Inside, area: picture, Knob: {}}
  outside: {shape: [1, 4], masked: Outside, area: picture, Knob: {}}
)");
    // The mask has a radius of 0.5. At the centre outside is cut away, though it comes later in
    // the text; at x 1 inside is cut away and outside, 0.5 wide to each side, does not reach.
    EXPECT_EQ(At({0, 0}), "inside");
    EXPECT_EQ(At({1, 0}), "nobody");
    EXPECT_EQ(At({0, 1}), "outside");
}

TEST_F(Touching, WhatTakesThePlaceOfAPressedThingCanBeHeldAtOnce) {
    Load("scene: {shirt: {area: {circle: 1}, Knob: {}}, cloth: {hidden: yes, area: {circle: 1}, Knob: {}}}");
    SceneObject *shirt = scene->Find("shirt"), *cloth = scene->Find("cloth");
    // Runs inside the shirt's own OnPress. The cloth takes its place first and is then handed the
    // touch, so it hears a press in that same frame without a new one from the finger.
    s_onHeard = [&](const std::string& words) {
        if (words != "shirt pressed") return;
        ReplaceWith(shirt, cloth);
        Input::HandOver(*cloth);
    };
    Input::Press(0, {0, 0});
    EXPECT_NE(Frame().find("cloth pressed"), std::string::npos);
    Input::Move(0, {2, 0});
    EXPECT_NE(Frame().find("cloth held"), std::string::npos);
    Input::Release(0);
    // Released and not clicked: the finger is at x 2, beyond the cloth's radius of 1.
    EXPECT_NE(Frame().find("cloth released"), std::string::npos);
}

TEST_F(Touching, WhatIsHiddenOrRemovedLetsGoQuietly) {
    const char* const TEXT = "scene: {a: {area: {box: [1, 1]}, Knob: {}}}";
    // Three ways to end a hold: hide the object, remove the component, or switch it off.
    for (auto end : std::vector<std::function<void(SceneObject*)>>{
             [](SceneObject* a) { a->Hide(); },
             [](SceneObject* a) { a->Remove(a->Get<Knob>()); },
             [](SceneObject* a) { a->Get<Knob>()->SetEnabled(false); }}) {
        Load(TEXT);
        Input::Press(1, {});
        Frame();
        // Cleared by hand, since "let go" is heard at once inside end() and not in a frame.
        s_heard.clear();
        end(scene->Find("a"));
        EXPECT_EQ(s_heard, "a let go");
        EXPECT_EQ(Frame(), "");
        Input::Release(1);
        EXPECT_EQ(Frame(), "");
        Engine::Reset();
    }
    // Hidden and shown again while held: only a new press counts.
    Load(TEXT);
    Input::Press(1, {});
    Frame();
    scene->Find("a")->Hide();
    scene->Find("a")->Show();
    EXPECT_EQ(Frame(), "");
    Input::Release(1);
    EXPECT_EQ(Frame(), "");
}

TEST_F(Touching, SeveralFingersHoldSeveralThings) {
    Load("scene: {a: {area: {box: [1, 1]}, Knob: {}}, b: {area: {box: [1, 1]}, at: [2, 0], Knob: {}}}");
    Input::Press(1, {0, 0});
    Input::Press(2, {2, 0});
    // Enterings of all fingers come before the presses, not finger by finger.
    EXPECT_EQ(Frame(), "a entered, b entered, a pressed, b pressed");
    Input::Release(1);
    EXPECT_EQ(Frame(), "a clicked, b held");
    EXPECT_EQ(Frame(), "a left, b held");
    EXPECT_EQ(Input::Touches().size(), 1u);
    EXPECT_EQ(Input::Touches()[0].id, 2);
}

TEST_F(Touching, TheInterfaceComesFirst) {
    Load(R"(
scene:
  thing: {shape: [4, 1], area: picture, Knob: {}}
  panel: {shape: [1, 1], at: [1, 0], layer: Interface, area: picture}
  ok: {shape: [1, 1], at: [-1, 0], layer: Interface, area: picture, Knob: {}}
  question: {text: 'What is this?', layer: Interface}
)");
    EXPECT_EQ(At({-1, 0}), "ok");
    Input::Press(1, {});
    // The question belongs to the interface too, but has no area, so the press at the origin does
    // not count as under it.
    EXPECT_EQ(Frame(), "thing entered, thing pressed");
    Input::Move(1, {1, 0});
    // The panel has no Knob, so the hold stays with the thing and is merely marked as lying under
    // the interface.
    EXPECT_EQ(Frame(), "thing held under the interface");
    EXPECT_TRUE(Input::IsOverInterface());
    Input::Release(1);
    EXPECT_EQ(Frame(), "thing clicked");
    Input::Press(1, {1, 0});
    // No second "entered": the pointer has not left the thing between the click and this press.
    EXPECT_EQ(Frame(), "thing pressed under the interface");
    Input::Release(1);
    Frame();
    Input::Press(1, {-1, 0});                    // a tool that lies in the interface itself is not under it
    EXPECT_EQ(Frame(), "thing left, ok entered, ok pressed");
}

TEST_F(Touching, LockedPressesAreSwallowedAndReleasesGoThrough) {
    Load("scene: {a: {area: {box: [1, 1]}, Knob: {}}}");
    Input::Press(1, {});
    Frame();
    Input::isLocked = true;
    Input::Press(2, {});
    EXPECT_EQ(Frame(), "a held");
    Input::Release(1);
    EXPECT_EQ(Frame(), "a clicked");
    Input::isLocked = false;
    EXPECT_EQ(Frame(), "a left");                // the second finger still lies there, and counts for nothing
}

TEST_F(Touching, AMouseHoversBeforeAndAfterItsClick) {
    Load("scene: {a: {area: {box: [1, 1]}, Knob: {}}}");
    Input::Hover({});
    EXPECT_EQ(Frame(), "a entered");
    Input::Press(0, {});
    EXPECT_EQ(Frame(), "a pressed");
    Input::Release(0);
    EXPECT_EQ(Frame(), "a clicked");
    // The mouse is still over the thing after its click, so no "left" follows until it moves away.
    EXPECT_EQ(Frame(), "");
    Input::Hover({3, 0});
    EXPECT_EQ(Frame(), "a left");
}

TEST_F(Touching, AShakeIsStrongForAWhile) {
    // Runs one second and counts the frames in which the felt acceleration is at least 2 away from
    // rest, which is (0, -1).
    auto strongFrames = [&] {
        int count = 0;
        for (int i = 0; i < 60; ++i) {
            Frame();
            Vec3 felt = Input::Acceleration();
            count += Length(felt - Vec3(0, -1)) >= 2;
        }
        return count;
    };
    EXPECT_EQ(strongFrames(), 0);
    Input::Shake(0.5f);
    EXPECT_GE(strongFrames(), 10);
    EXPECT_EQ(strongFrames(), 0);
}
