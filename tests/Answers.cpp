// Who is poked or given something answers; what is let go finds its place.
#include "puzzle/Answers.h"

#include <gtest/gtest.h>

#include "engine/touch/Steps.h"
#include "puzzle/Balloon.h"
#include "puzzle/Tools.h"

namespace {
struct Answered : testing::Test {
    Scene* scene = nullptr;
    void SetUp() override { Engine::Reset(); }
    void TearDown() override { Engine::Reset(); }

    void Load(const std::string& things) {
        Engine::Reset();
        scene = LoadSceneText("scene:\n" + things);
        scene->root->GetOrAdd<Answering>();
        Play("[{wait: 0.1}]");
        Audio::TakeHistory();
    }
    void Play(const std::string& steps) {
        StepPlayer player(Node::Parse(steps, "steps"));
        while (player.Frame()) Engine::Frame(1 / 60.0f);
    }
    // The words in a balloon, or the sound that was heard.
    std::string Answer() {
        std::string heard;
        for (auto& sound : Audio::TakeHistory())
            if (!sound.starts_with("gen-")) heard = sound;
        auto* balloon = scene->Find("balloon of answers");
        return balloon && balloon->IsShown() ? balloon->Find("words")->Get<Text>()->text : heard;
    }
    Vec2 Place(const char* name) { return scene->Find(name)->WorldAt(); }
    Rect Balloon() { return scene->Find("balloon of answers")->Get<Shape>()->WorldBounds(); }
    float FromTailToHead(const char* name) {
        auto* balloon = scene->Find("balloon of answers");
        Head head = HeadOf(scene->Find(name));
        return Distance(balloon->ToWorld(balloon->Get<Tail>()->tail), head.middle) - head.radius;
    }
};
}

TEST_F(Answered, EverybodyAnswersAPokeUnlessTheLevelDoes) {
    const char* const THINGS = R"(
  ground: {shape: [9, 13], order: -9}
  cat: {picture: cat, at: [-2, 0], parts: {tail: {picture: cat, size: 0.3, at: [0.3, 0]}}}
  granny: {person: granny, at: [-1, -3], answers: {poke: ["Hey!", "Stop it!"]}}
  box: {picture: package, at: [2, 0], Toucher: {}}
  flower: {picture: tulip, at: [0, 0]}
  guard: {picture: dog, at: [2, -2], answers: no}
  bell: {picture: bell, at: [2, 2], Toucher: {pressSFX: cow-moo}, answers: {poke: "Moo? I'm a bell!"}}
)";
    struct { const char *steps, *answer; } cases[] = {
        {"[{tap: [-2, 0]}]", "cat-meow"},  {"[{tap: [-1, -2]}]", "Hey!"}, {"[{tap: [-1, -2]}, {wait: 0.5}, {tap: [-1, -2]}]", "Stop it!"},
        {"[{tap: box}]", "click"},         {"[{tap: [0, 0]}]", ""},       {"[{tap: [2, -2]}]", ""},
        {"[{tap: bell}]", "Moo? I'm a bell!"},
        {"[{drag: [[-2, 0], [-1, 0]]}]", "cat-meow"},                          // pulled, but she won't go
    };
    for (auto& [steps, answer] : cases) {
        Load(THINGS);
        Play(steps);
        EXPECT_EQ(Answer(), answer) << steps;
    }
    Load(THINGS);
    scene->Find("box")->Get<Toucher>()->onClick += [this] { Hide(scene->Find("flower")); };
    Play("[{tap: box}]");
    EXPECT_EQ(Answer(), "");
}

TEST_F(Answered, APartOfADrawingHasWordsOfItsOwn) {
    Load(R"(
  fridge: {shape: [3, 3], Toucher: {}, answers: {poke: "Hum.", carrot: "Not in here!"}}
  box3: {at: [0, -1], area: {box: [2, 0.8]}, answers: {poke: "Only numbers!", carrot: "Orange!"}}
  carrot: {picture: carrot, size: 0.6, at: [-2.2, -1], Dragger: {}, answers: {poke: "Crunch."}}
  name: {text: COLD, size: 0.5, at: [0.8, 1], order: 2}
)");
    for (auto& [steps, answer] : {std::pair{"[{tap: [0, 1]}]", "Hum."}, {"[{tap: box3}]", "Only numbers!"}, {"[{drag: [carrot, box3]}, {wait: 0.2}]", "Orange!"},
                                  {"[{wait: 1}, {drag: [box3, carrot]}, {wait: 0.8}]", "Orange!"},  // it won't go, so the carrot comes
                                  {"[{wait: 1}, {drag: [box3, [-2.2, -0.55]]}, {wait: 0.8}]", "Orange!"},  // also when the finger misses it a bit
                                  {"[{wait: 1}, {tap: carrot}]", "Crunch."},
                                  {"[{tap: name}]", "Hum."}}) {
        Play(steps);
        EXPECT_EQ(Answer(), answer) << steps;
    }
    scene->Find("carrot")->at = {-1.65f, -1};
    Play("[{wait: 1}, {tap: [-1.2, -1]}, {wait: 0.8}]");
    EXPECT_EQ(Answer(), "Hum.");                     // a tap brings nothing along
}

TEST_F(Answered, WhoWipesFromBesideTakesTheDustAlong) {
    struct { const char* steps; Vec2 dust, lid; } cases[] = {
        {"[{drag: [[-0.9, 0], [2, 0]]}]", {1.5f, 0}, {0.5f, -2}},
        {"[{drag: [[-1.5, 0], [2, 0]]}]", {0, 0}, {0.5f, -2}},                  // from too far away
        {"[{drag: [[1.3, -2], [-1, -2]]}]", {0, 0}, {0.5f, -2}},                // a lid comes off only for who means it
    };
    for (auto& [steps, dust, lid] : cases) {
        Load(R"(
  dust: {shape: [0.8, 0.8], Dragger: {letGo: Stay}}
  pot: {shape: [1, 1], at: [0, -2], Dragger: {letGo: Stay}, parts: {lid: {shape: [0.8, 0.8], at: [0.5, 0], order: 1, Dragger: {letGo: Stay}}}}
)");
        Play(steps);
        EXPECT_NEAR(Place("dust").x, dust.x, 0.25f) << steps;
        EXPECT_NEAR(Place("lid").x, lid.x, 0.01f) << steps;
    }
}

TEST_F(Answered, WhoIsNearWondersAboutWhatIsBroughtToAThing) {
    Load(R"(
  wall: {shape: [9, 13], order: -9}
  joe: {person: joe, at: [-2, -3]}
  bench: {picture: chair, size: 1, at: [1.5, -1]}
  match: {picture: match-stick, size: 1.6, at: [0, 1], Dragger: {}, answers: no}
  flower: {picture: tulip, size: 0.5, at: [2.2, 1], answers: {match: "Don't!"}}
)");
    Play("[{drag: [match, [-0.5, 0]]}, {wait: 0.5}]");
    EXPECT_FALSE(scene->Find("balloon of answers"));  // there is nothing
    Play("[{wait: 0.5}, {drag: [match, bench]}, {wait: 0.2}]");
    EXPECT_EQ(Answer(), "And then?");
    Play("[{wait: 0.6}, {drag: [[0, 0.7], [2.2, 1]]}, {wait: 0.2}]");
    EXPECT_EQ(Answer(), "Don't!");                   // more of it lies beside, but the finger is there
}

TEST_F(Answered, SomebodyMindsAShakenPhoneUnlessTheLevelUsesIt) {
    const char* const THINGS = R"(
  nextPage: {picture: deciduous-tree, at: [5.2, 0], answers: {shake: "Is anybody there?"}}
  cat: {picture: cat, at: [-2, 0]}
  tree: {picture: deciduous-tree, at: [2, 0], answers: {shake: "No apples!", pinch: "Ow!"}}
  bag: {picture: backpack, at: [0, 2], ShakeDetector: {}}
)";
    Load(THINGS);
    for (auto& [steps, answer] : {std::pair{"[shake, {wait: 0.7}]", "No apples!"}, {"[{wait: 1.5}, {tilt: 40}, {wait: 1}]", "Whoa! Who tilted the floor?"},
                                  {"[{pinch: [tree, 2]}]", "Ow!"}, {"[{wait: 0.5}, {pinch: [cat, 0.5]}]", "cat-meow"}}) {
        Play(steps);
        EXPECT_EQ(Answer(), answer) << steps;
    }
    Load(THINGS);
    scene->Find("bag")->Get<ShakeDetector>()->onShake += [this] { Hide(scene->Find("bag")); };
    Play("[shake, {wait: 1}]");
    EXPECT_EQ(Answer(), "");
    Load(THINGS);
    scene->Find("bag")->Get<ShakeDetector>()->onShake += [this] { Hide(scene->Find("bag")); };
    Play("[{phone: upside-down}, {wait: 0.5}]");      // turned over, it loses everything as well
    EXPECT_FALSE(scene->Find("bag")->IsShown());
    Load("  cats: {picture: cat, Swiper: {}, answers: {poke: Wait!}, each: [[-1, 0], [1, 0]]}");
    Play("[{fingers: [[{swipe: [cats1, [-2.5, 0]]}], [{swipe: [cats2, [2.5, 0]]}]]}, {wait: 0.3}]");
    EXPECT_EQ(Answer(), "");                     // two hands at work are no pinch
    Load(THINGS);                                // and words of the level's own are enough
    Play("[{tilt: 40}]");
    Say(scene->Find("cat"), "Downhill!");
    Play("[{wait: 1}]");
    EXPECT_EQ(Answer(), "Downhill!");
}

TEST_F(Answered, WhoTapsAThingAndThenItsPlaceBringsItThere) {
    struct { const char* steps; bool isIn; } cases[] = {
        {"[{tap: plug}, {wait: 0.2}, {tap: hole}, {wait: 0.8}]", true},
        {"[{tap: hole}, {wait: 0.2}, {tap: plug}, {wait: 0.8}]", false},
        {"[{tap: plug}, {wait: 0.2}, {tap: cat}, {wait: 0.2}, {tap: hole}, {wait: 0.8}]", false},
    };
    for (auto& [steps, isIn] : cases) {
        Load(R"(
  hole: {shape: [1, 1], at: [0, 1], area: picture, TriggerEmitter: {}, answers: {poke: "Empty."}}
  cat: {picture: cat, at: [2, 0]}
  plug: {shape: [1, 1], at: [-2, -2], area: picture, Dragger: {}, Snapper: {snapConfigs: [{triggerEmitter: hole}]}}
)");
        Play(steps);
        EXPECT_EQ(Distance(Place("plug"), Place("hole")) < 0.01f, isIn) << steps;
    }
}

TEST_F(Answered, WhatIsSwipedSpeaksWhenItIsPulledTheWrongWay) {
    Load("  cat: {picture: cat, Swiper: {swipeOptions: [{angleMin: 45, angleMax: 135, dragSize: 0.5}]}, answers: {poke: Up!}}");
    scene->Find("cat")->Get<Swiper>()->swipeOptions[0].onSwiped += [] {};
    Play("[{swipe: [cat, [0, 1]]}, {wait: 0.2}]");
    EXPECT_EQ(Answer(), "");
    Play("[{swipe: [cat, [1, 0]]}, {wait: 0.2}]");
    EXPECT_EQ(Answer(), "Up!");
}

TEST_F(Answered, SomebodyAnswersOtherwiseLater) {
    Load("  cat: {picture: cat, answers: {poke: Hungry!, drop: Hey!, later: {poke: Burp!}}}\n  fish: {picture: fish, at: [2, 0], Dragger: {}}\n");
    Play("[{tap: cat}]");
    EXPECT_EQ(Answer(), "Hungry!");
    scene->Find("cat")->Get<Answers>()->Change();
    Play("[{wait: 0.5}, {tap: cat}]");
    EXPECT_EQ(Answer(), "Burp!");
    Play("[{wait: 0.5}, {drag: [fish, cat]}, {wait: 0.2}]");
    EXPECT_EQ(Answer(), "Hey!");                     // not named there
}

TEST_F(Answered, AnAnswerMovesNoAreaAndItsMistakesAreTold) {
    Load(R"(
  man: {person: man, mood: idle, at: [0, -3], size: 3, parts: {rightArm: {area: {box: [0.3, 1], at: [0, -0.4]}}}}
  wall: {area: {box: [0.1, 4]}, at: [1.75, -1], TriggerEmitter: {}}
)");
    int met = 0;
    scene->Find("wall")->Get<TriggerEmitter>()->onTriggerEnter2D += [&](Collider&) { ++met; };
    Play("[{tap: [0, -1]}, {wait: 1}]");
    EXPECT_EQ(Answer(), "poked-man");
    EXPECT_EQ(met, 0);
    for (const char* wrong : {"{hut: No}", "{poke: {mood: hapy}}", "{poke: {sound: meau}}", "{poke: {say: Hey}}", "yes"})
        EXPECT_THROW(Load("  hat: {picture: top-hat}\n  cat: {picture: cat, answers: " + std::string(wrong) + "}\n"), SceneError) << wrong;
}

TEST_F(Answered, WhatNobodyWantsIsAnsweredAndGoesHome) {
    const char* const THINGS = R"(
  granny: {person: granny, at: [-1.5, -3], answers: {hats: "Too small!", drop: "No, thanks."}}
  pot: {area: {box: [1, 1]}, at: [-1.5, -2], TriggerEmitter: {}}
  hats: {picture: top-hat, size: 0.8, Dragger: {}, each: [[1, 0], [2, 0]]}
  cake: {picture: birthday-cake, size: 0.8, at: [1, -2], tag: CustomTag1, Dragger: {moveFrontOnDrag: yes}}
)";
    Load(THINGS);
    Play("[{drag: [hats2, [-1.5, -2]]}, {wait: 0.2}]");
    EXPECT_EQ(Answer(), "Too small!");
    Play("[{wait: 0.6}, {drag: [cake, [-1.5, -2]]}, {wait: 0.2}]");
    EXPECT_EQ(Answer(), "No, thanks.");
    Play("[{wait: 0.6}]");
    EXPECT_EQ(Place("hats2"), (Vec2{2, 0}));
    EXPECT_EQ(Place("cake"), (Vec2{1, -2}));
    EXPECT_EQ(scene->Find("cake")->z, 0);            // and in front of nobody

    // Who knows it answers, whatever lies behind him.
    Load(std::string(THINGS) + "  bench: {picture: chair, size: 0.9, at: [-1.5, -2], order: -1, answers: {poke: Ouch}}\n");
    Play("[{drag: [hats1, [-1.5, -2]]}, {wait: 0.2}]");
    EXPECT_EQ(Answer(), "Too small!");

    // The level has a use for the cake, and nobody refuses it.
    Load(THINGS);
    scene->Find("pot")->Get<TriggerEmitter>()->OnEnter("CustomTag1", [] { Audio::Play("aha"); });
    Play("[{drag: [cake, [-1.5, -2]]}, {wait: 0.8}]");
    EXPECT_EQ(Answer(), "aha");
    Play("[{drag: [hats1, [-1.5, -2]]}, {wait: 0.2}]");
    EXPECT_EQ(Answer(), "Too small!");
}

TEST_F(Answered, WhatIsSaidInAMoodGoesBeforeTheRest) {
    Load(R"(
  joe: {at: [0, -3], answers: {poke: "Help!", sword: "Too heavy!"}, parts: {fighter: {person: joe, moods: {afraid: worried, brave: {mood: happy, answers: {poke: "Ha!"}}}}}}
  sword: {picture: dagger, size: 0.8, at: [2, 0], Dragger: {}}
)");
    struct { const char *steps, *before, *after; } cases[] = {
        {"[{tap: [0, -2]}]", "Help!", "Ha!"}, {"[{drag: [sword, [0, -2]]}, {wait: 0.2}]", "Too heavy!", "Too heavy!"}};
    for (bool isBrave : {false, true}) {
        if (isBrave) ReplaceWith(scene->Find("afraid"), scene->Find("brave"));
        for (auto& [steps, before, after] : cases) {
            Play(steps);
            EXPECT_EQ(Answer(), isBrave ? after : before) << steps;
            Play("[{wait: 1}]");
        }
    }
}

TEST_F(Answered, ThingsFallToTheGroundAndPassWhatLiesBetween) {
    const char* const THINGS = R"(
  room: {at: [0, 0], Ground: {floor: -2}}
  table: {shape: [2, 1], at: [1.5, -1.5], Ground: {}}
  net: {shape: [5, 0.2], at: [0, 0.2], TriggerEmitter: {}}
  mat: {shape: [1, 0.4], at: [-1.5, -3], TriggerEmitter: {}}
  ball: {shape: [0.8, 0.8], at: [-1.5, -2.6], tag: CustomTag1, Dragger: {letGo: WORD}}
)";
    struct { const char *word, *to; Vec2 end; const char* met; } cases[] = {
        {"Fall", "[-1.5, 1.8]", {-1.5f, -2.6f}, "mat "},                     // not the net, which it only passes
        {"Fall", "[1.5, 1.8]", {1.5f, -0.6f}, ""},
        {"Fall", "[0, -3]", {0, -3}, ""},
        {"Stay", "[-1.5, 1.8]", {-1.5f, 1.8f}, ""},
        {"Home", "[1.5, 1.8]", {-1.5f, -2.6f}, "mat "},
    };
    for (auto& [word, to, end, met] : cases) {
        std::string things = THINGS, heard;
        things.replace(things.find("WORD"), 4, word);
        Load(things);
        for (const char* name : {"net", "mat"})
            scene->Find(name)->Get<TriggerEmitter>()->OnEnter("CustomTag1", [&heard, name] { heard += name + std::string(" "); });
        Play("[{drag: [ball, " + std::string(to) + "]}, {wait: 1.2}]");
        EXPECT_LT(Distance(Place("ball"), end), 0.02f) << word << to;
        EXPECT_EQ(heard, met) << word << to;
    }
}

TEST_F(Answered, BalloonsStayInThePicture) {
    Load("  tarvo: {person: tarvo, at: [2.4, 0], size: 2}\n  mary: {person: mary, at: [-2.4, -3.3], size: 1}\n");
    for (const char* name : {"tarvo", "mary"}) {
        Say(scene->Find(name), "I have so much to say that it hardly fits into one line!");
        Play("[{wait: 0.4}]");
        Rect box = Balloon();
        EXPECT_TRUE(box.min.x > -2.75f && box.max.x < 2.75f && box.min.y > -3.4f && box.max.y < 2.4f) << name;
    }
}

TEST_F(Answered, BalloonsLieOverNothingThatCounts) {
    const char* const THINGS = R"(
  wall: {picture: room, size: [9, 13], layer: BeforeDefault}
  tarvo: {person: tarvo, at: [-1.6, -3.2], size: 2.4, answers: {poke: "I have looked everywhere, but there is nothing!"}}
  mary: {person: mary, at: [0.4, -3.2], size: 2.4, answers: {hat: "That one is far too small for my head!"}}
  hat: {picture: top-hat, size: 1, at: [0.4, 0], Dragger: {}}
  keys: {use: key, each: [[-2, 1.6], [-0.7, 1.6], [0.6, 1.6]]}
  cat: {picture: cat, size: 1.2, at: [2, -2.8]}
)";
    for (const char* step : {"{tap: tarvo}", "{drag: [hat, mary]}"}) {
        Load(THINGS);
        Play("[" + std::string(step) + ", {wait: 0.8}]");                      // the hat is home again
        ASSERT_TRUE(scene->Find("balloon of answers")) << step;
        for (const char* name : {"tarvoFace", "maryFace", "hat", "keys1", "keys2", "keys3", "cat"})
            EXPECT_FALSE(Balloon().Overlaps(DrawnInWorld(*scene->Find(name)))) << step << " covers " << name;
        EXPECT_LT(FromTailToHead(step[1] == 't' ? "tarvo" : "mary"), 0.1f) << step;
    }
}

TEST_F(Answered, BalloonsGoAlongWithWhoWalks) {
    Load("  tarvo: {person: tarvo, at: [-2, -3], size: 2}\n");
    SceneObject* tarvo = scene->Find("tarvo");
    Say(tarvo, "I'm off to the other side!");
    Play("[{wait: 0.4}]");
    Rect before = Balloon();
    MoveBy(tarvo, {-0.3f, 0}, 0.2f);
    Play("[{wait: 0.3}]");
    EXPECT_LT(Distance(Balloon().Center(), before.Center()), 0.01f);           // it stays calm
    EXPECT_LT(FromTailToHead("tarvo"), 0.1f);
    MoveBy(tarvo, {3, 0}, 1);
    Play("[{wait: 1}]");
    EXPECT_GT(Balloon().Center().x, before.Center().x + 1.5f);
    EXPECT_LT(FromTailToHead("tarvo"), 0.1f);
    EXPECT_FALSE(Balloon().Overlaps(DrawnInWorld(*scene->Find("tarvoFace"))));

    MoveBy(tarvo, {4, 0}, 0.5f);
    Play("[{wait: 0.7}]");
    tarvo->at.x = -2;                                                           // somebody who comes back is a new one
    Play("[{wait: 0.1}]");
    EXPECT_FALSE(scene->Find("balloon of answers")->Get<Tail>()->IsEnabled());
    EXPECT_GT(Balloon().Center().x, 0);
}
