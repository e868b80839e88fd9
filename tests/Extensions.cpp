// Small helpers, and the things of which there is one.
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/extras/MoreExtensions.h"

namespace {
ENUM(Season, Spring = 3, Summer = 1, Autumn = 7)

struct Extensions : testing::Test {
    void SetUp() override { Engine::Reset(); }
    void TearDown() override {
        Engine::Reset();
        Log::Listen({});
    }
    void Hear() {
        Log::Listen([this](LogLevel, const std::string& line) { heard.push_back(line); });
    }
    std::vector<std::string> heard;
};

class Conductor : public SingletonBehaviour<Conductor> {
public:
    using Weights = OrvaloSerializedDictionary<SceneObject*, int>;
    FIELD(Weights, weights);
};
COMPONENT(Conductor)
}

TEST_F(Extensions, NumbersAndAngles) {
    EXPECT_FLOAT_EQ(Map(5, 0, 10, 100, 200), 150);
    EXPECT_FLOAT_EQ(MapClamped(15, 0, 10, 100, 200), 200);
    EXPECT_FLOAT_EQ(MapInverse(2, 0, 10, 0, 1), 0.8f);
    EXPECT_FLOAT_EQ(MapClampedInverse(15, 0, 10, 100, 200), 100);
    for (auto [angle, upTo360, upTo180] : {std::tuple(-30.f, 330.f, -30.f), {720, 360, 0}, {360, 360, 0}, {190, 190, -170}, {-180, 180, -180},
                                           {540, 180, 180}, {-360, 0, 0}, {45, 45, 45}}) {
        EXPECT_FLOAT_EQ(ClampAngle0360(angle), upTo360) << angle;
        EXPECT_FLOAT_EQ(ClampAngle_180(angle), upTo180) << angle;
    }
    EXPECT_FLOAT_EQ(GetAngle({0, -1}), 270);
    EXPECT_LT(Distance(Rotate({1, 2}, 90), {-2, 1}), 1e-6f);
    EXPECT_EQ(Set(Vec2{1, 2}, {}, 3), (Vec2{1, 3}));
    for (auto [value, rounded] : {std::pair(0.5, 0), {1.5, 2}, {2.5, 2}, {-2.5, -2}, {-0.6, -1}}) EXPECT_EQ(RoundToInt(value), rounded);
    EXPECT_EQ(Next(Season::Autumn), Season::Summer);
    EXPECT_EQ(Next(Season::Summer), Season::Spring);
    EXPECT_EQ(Previous(Season::Summer), Season::Autumn);
}

TEST_F(Extensions, ShortTexts) {
    for (auto [number, text] : {std::pair(999, "999"), {1000, "1K"}, {-999, "-999"}, {1250, "1.3K"}, {1249, "1.2K"}, {999'999, "1000K"},
                                {1'000'000, "1M"}, {1'234'567, "1.23M"}, {1'050'000, "1.05M"}, {2'147'483'647, "2.147B"}, {-2500, "-2.5K"},
                                {INT_MIN, "-2.147B"}})
        EXPECT_EQ(ToKMB(number), text);
    for (auto [text, length, clipped] : {std::tuple("Hello", 3, "Hel.."), {"Hi", 3, "Hi"}, {"", 3, ""}, {"grün", 3, "grü.."}, {"grün", 4, "grün"}})
        EXPECT_EQ(Clip(text, length), clipped);
    for (auto [text, split] : {std::pair("HelloWorld", "Hello World"), {"ABCWord", "ABC Word"}, {"aWordXY", "a Word XY"}, {"", ""}})
        EXPECT_EQ(SplitOnCapitalLetters(text), split);
    EXPECT_EQ(ToTotalSeconds(ToDateTime(-5) + std::chrono::milliseconds(500)), -4);
}

TEST_F(Extensions, Facing) {
    Scene* scene = LoadSceneText("scene: {box: {scale: [-1, 1], at: [1, 1], parts: {fish: {}}}, bird: {}}");
    for (const char* name : {"bird", "fish"}) {
        SceneObject* thing = scene->Find(name);
        for (Vec2 target : {Vec2{4, 1}, {-3, 2}, {-3, -5}, {1, -3}}) {
            bool isRight;
            LookAt2D(thing, target, isRight, true);
            Vec2 ahead = Normalized(target - thing->WorldAt());
            EXPECT_LT(Distance(Normalized(thing->World().x), ahead), 1e-5f) << name;
            EXPECT_GE(thing->World().y.y, -1e-6f) << name;  // never on its head
            EXPECT_EQ(isRight, name == std::string("bird") ? ahead.x >= 0 : ahead.x <= 0);
        }
    }
    SceneObject* bird = scene->Find("bird");
    bird->tilt = {};
    LookAt2D(bird, {0, 5}, 10);
    EXPECT_NEAR(bird->turn, 100, 1e-3);
    LookAt2DWithStepping(bird, {5, 0}, 0.5f);
    EXPECT_NEAR(bird->turn, 100 - 0.5f / RADIANS, 1e-3);
}

TEST_F(Extensions, MovingSmoothlyArrivesAndNeverPassesTheTarget) {
    Vec2 place{0, 0}, speed;
    float before = 0;
    for (int i = 0; i < 300; ++i) {
        place = MoveSmooth(place, {5, 0}, 0.05f, speed, 0.3f, 10, 1 / 60.f);
        EXPECT_GE(place.x, before);
        EXPECT_LE(place.x, 5);
        EXPECT_LE(place.x - std::exchange(before, place.x), 10 / 60.f + 1e-3f);
    }
    EXPECT_EQ(place, (Vec2{5, 0}));
}

TEST_F(Extensions, Chance) {
    std::vector<int> items{1, 2, 3, 4}, rest;
    for (int round = 0; round < 3; ++round) {
        std::set<int> seen;
        for (int i = 0; i < 4; ++i) seen.insert(PickRandomNoRepeat(items, rest));
        EXPECT_EQ(seen.size(), 4u);
    }
    for (int i = 0; i < 50; ++i) {
        auto moved = ShuffleUniquely(items);
        for (size_t j = 0; j < items.size(); ++j) EXPECT_NE(moved[j], items[j]);
        EXPECT_EQ(PickRandom(items, [](int item) { return item == 3 ? 1.f : 0.f; }), 3);
        EXPECT_TRUE(CheckChance(1));
        EXPECT_FALSE(CheckChance(0));
    }
    EXPECT_EQ(ShuffleUniquely(std::vector<int>{7}), std::vector<int>{7});

    // All orders and all weights come as often as they should.
    std::map<std::vector<int>, int> orders;
    int heavy = 0;
    for (int i = 0; i < 6000; ++i) {
        ++orders[Shuffle(std::vector<int>{1, 2, 3})];
        heavy += PickRandomIndexWithProbability({1, 3}) == 1;
    }
    EXPECT_EQ(orders.size(), 6u);
    for (auto& [order, count] : orders) EXPECT_NEAR(count, 1000, 150);
    EXPECT_NEAR(heavy, 4500, 200);

    std::vector<double> chances(4);
    AdjustProbilityPairAccordingToLuck(chances, [](double& chance, double value) { chance = value; }, 1);
    for (size_t i = 0; i < 4; ++i) EXPECT_NEAR(chances[i], (2 * double(i) + 1) / 16, 1e-6);
}

TEST_F(Extensions, EmptyListsAreSaidAndGiveNothing) {
    Hear();
    std::vector<int> none;
    int index = 5;
    EXPECT_EQ(PickRandom(none, index), 0);
    EXPECT_EQ(index, -1);
    EXPECT_EQ(Max(none, [](int i) { return i; }), 0);
    std::vector<int> rest;
    EXPECT_EQ(PickRandomNoRepeat<int>({1}, rest, {1}), 0);
    EXPECT_FALSE(TryGetRandomElement(none, index));
    EXPECT_EQ(FindWithIndex(none, [](int) { return true; }), std::pair(-1, 0));
    EXPECT_EQ(heard, (std::vector<std::string>{"PickRandom() --> There is no item in the list!", "Max --> There is no item in the list!",
                                               "PickRandom() --> There is no item in the list!"}));
}

TEST_F(Extensions, OfSingletonsTheFirstStays) {
    Hear();
    EXPECT_EQ(Conductor::Instance(), nullptr);
    Scene* first = LoadSceneText("scene: {box: {}, one: {Conductor: {weights: {two: 3, box: 1}}}, two: {Conductor: {}}}");
    Conductor* one = first->Find("one")->Get<Conductor>();
    EXPECT_EQ(Conductor::Instance(), one);
    EXPECT_EQ(first->Find("two")->Get<Conductor>(), nullptr);
    ASSERT_EQ(heard.size(), 2u);
    EXPECT_TRUE(heard[0].starts_with("The singleton object could not found! : "));
    EXPECT_TRUE(heard[1].starts_with("There are more than one singleton object! : "));
    EXPECT_EQ(one->weights.front().first->name, "two");
    EXPECT_EQ(one->weights[first->Find("box")], 1);

    UnloadScene(first);
    Engine::Frame(0.02f);
    Scene* second = LoadSceneText("scene: {three: {Conductor: {}}}");
    EXPECT_EQ(Conductor::Instance(), second->Find("three")->Get<Conductor>());
}
