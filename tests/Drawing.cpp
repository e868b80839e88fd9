// What is seen: photos are compared at a few places by the first letter of the colour.
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/Files.h"
#include "engine/draw/Window.h"
#include "tests/Player.h"

namespace {
struct Drawings : testing::Test {
    void SetUp() override { Engine::Reset(); }
    void TearDown() override { Engine::Reset(); }
};

constexpr float SCALE = 20;                      // pixels in a unit

char LetterAt(const Bitmap& photo, Vec2 place) {
    int x = photo.width / 2 + int(std::floor(place.x * SCALE)), y = photo.height / 2 - int(std::ceil(place.y * SCALE));
    uint32_t pixel = photo.pixels.at(size_t(y * photo.width + x)) & 0xFFFFFF;
    switch (pixel) {
        case 0xFF0000: return 'r';
        case 0x00FF00: return 'g';
        case 0x0000FF: return 'b';
        case 0xFFFF00: return 'y';
        case 0xFFFFFF: return 'w';
        case 0x000000: return 'k';
        case 0xE3F6FF: return '.';               // nothing there
    }
    return '?';
}

std::string LettersAt(const std::vector<Vec2>& places) {
    Bitmap photo = Window::Photo(SCALE);
    std::string letters;
    for (Vec2 place : places) letters += LetterAt(photo, place);
    return letters;
}

std::string Mistake(const std::string& text) {
    try {
        LoadSceneText(text);
        return "none";
    } catch (const SceneError& e) {
        return e.what();
    }
}
}

// Red and green above, blue and yellow below.
TEST_F(Drawings, PicturesAreDrawnAsTold) {
    const std::vector<Vec2> CORNERS{{-0.7f, 0.7f}, {0.7f, 0.7f}, {-0.7f, -0.7f}, {0.7f, -0.7f}};
    const struct { const char* words; std::vector<Vec2> places; const char* seen; } CASES[] = {
        {"size: 2", CORNERS, "rgby"},
        {"size: 2, flipX: yes", CORNERS, "gryb"},
        {"size: 2, flipY: yes", CORNERS, "byrg"},
        {"size: 2, scale: [-1, 1]", CORNERS, "gryb"},
        {"size: 2, tilt: [180, 0]", CORNERS, "byrg"},
        {"size: 2, turn: 90", CORNERS, "gyrb"},
        {"size: 2, scale: 0", CORNERS, "...."},
        {"size: 2, color: '#00FF00'", CORNERS, "kgkg"},
        {"size: 2, cutLeft: 0.5, cutUp: 0.5", CORNERS, "...y"},
        {"size: 2, flipX: yes, cutLeft: 0.5", CORNERS, ".r.b"},
        {"size: 2, fixedEdge: Left", {{-0.2f, 0.5f}, {0.2f, 0.5f}, {1.8f, 0.5f}, {2.2f, 0.5f}}, ".rg."},
        {"size: 2, fixedEdge: Up", {{-0.5f, 0.2f}, {-0.5f, -0.2f}, {-0.5f, -1.8f}, {-0.5f, -2.2f}}, ".rb."},
        {"size: [4, 2]", {{-1.9f, 0.5f}, {-0.1f, 0.5f}, {0.1f, 0.5f}, {1.9f, 0.5f}}, "rrgg"},
        {"size: [4, 1], mode: Tiled", {{-1.8f, 0.3f}, {-1.2f, 0.3f}, {-0.8f, 0.3f}, {1.2f, -0.3f}, {1.8f, -0.3f}}, "rgrby"},
    };
    for (auto& [words, places, seen] : CASES) {
        Engine::Reset();
        LoadSceneText(std::string("scene: {thing: {picture: test-quarters, ") + words + "}}");
        EXPECT_EQ(LettersAt(places), seen) << words;
    }
}

TEST_F(Drawings, ADrawingShowsOneOfItsStates) {
    Scene* scene = LoadSceneText("scene: {thing: {picture: test-quarters, size: 2}}");
    EXPECT_NE(LettersAt({{0.1f, 0.1f}}), "w") << "the first state";
    scene->Find("thing")->Get<Picture>()->SetState("open");
    EXPECT_EQ(LettersAt({{0.1f, 0.1f}, {0.9f, 0.9f}}), "wg");
}

TEST_F(Drawings, ADrawingHasOtherColoursInEachState) {
    Scene* scene = LoadSceneText("scene: {thing: {picture: test-quarters/closed#FF0000, size: 2}}");
    scene->Find("thing")->Get<Picture>()->SetState("open");
    EXPECT_EQ(LettersAt({{-0.1f, -0.1f}, {0.9f, 0.9f}}), "rg");
    scene->Find("thing")->Get<Picture>()->Become("test-quarters/open#none");
    EXPECT_EQ(LettersAt({{-0.1f, -0.1f}}), "b");
    EXPECT_NE(Mistake("scene: {thing: {picture: test-quarters/open#redd}}"), "none");
}

// Ours or the icon set's steps in for a newer one, and else a question mark.
TEST_F(Drawings, AFetchedOneThatCannotBeDrawnEndsNothing) {
    NewPlayer player;
    std::string sun = Pictures::Get("sun").svg, all = "<svg xmlns='http://www.w3.org/2000/svg' viewBox=\"0 0 32 32\">";
    std::vector<std::string> damaged{"", "<svg", all, all + "<g id=\"state-a\"><", all + "<use href=\"picture:cat\"", all + "<rect </svg>",
                                     all + "<use href=\"picture:sun\"/></svg>", all + "<use href=\"picture:test-moon\"/></svg>"};
    for (auto* box : {"", "0 0 32", "0 0 0 32", "0 0 -5 5", "0 0 nan 32", "0 0 inf inf", "0 0 1e30 1e30", "0 0 1 9999"})
        damaged.push_back("<svg xmlns='http://www.w3.org/2000/svg' viewBox=\"" + std::string(box) + "\"/>");
    std::string colours = all;
    for (int i = 100'000; i < 100'200; ++i) colours += "<use href=\"picture:sun#" + std::to_string(i) + "\"/>";
    damaged.push_back(colours + "</svg>");
    int number = 0;
    for (auto& svg : damaged) {
        auto file = [&](const std::string& text) {
            auto path = player.folder / std::to_string(++number);
            Files::Replace(path, text);
            return path;
        };
        Files::fetched = {{"art/things/sun.svg", file(svg)}, {"art/things/test-moon.svg", file(all + "<use href=\"picture:sun\"/></svg>")}};
        EXPECT_EQ(Pictures::Get("sun").svg == sun, svg != damaged.back()) << svg.substr(0, 200);
        Files::fetched = {{"art/things/test-lamp.svg", file(svg)}};
        Pictures::Paint(Pictures::Get("test-lamp"), 20, 20);
    }
    Files::fetched.clear();
    EXPECT_EQ(Pictures::Get("test-lamp").name, "red-question-mark");
}

TEST_F(Drawings, SlicedPicturesKeepTheirEnds) {
    Scene* scene = LoadSceneText("scene: {thing: {picture: test-quarters/open, size: [5, 1.5], mode: Sliced}}");
    // White fills the middle third of the drawing, so all but half a unit at each end.
    EXPECT_EQ(LettersAt({{-2.4f, 0.1f}, {-2.1f, 0.1f}, {-1.2f, 0}, {1.2f, 0}, {2.1f, 0.1f}, {-1, 0.5f}}), "rrwwgr");
    scene->Find("thing")->Get<Picture>()->SetSize({1.5f, 1.5f});
    EXPECT_EQ(LettersAt({{-0.35f, 0.1f}, {0, 0}, {0.9f, 0}}), "rw.");
}

TEST_F(Drawings, WhatLiesInFrontIsSeenAndTouched) {
    Scene* scene = LoadSceneText(R"(
scene:
  a: {picture: cat, order: 1}
  b: {picture: cat, z: -1, parts: {b1: {picture: cat}, b2: {picture: cat, order: -1}}}
  c: {picture: cat, layer: BeforeDefault, order: 9}
  group:
    SortingGroup: {order: 1}
    parts: {i: {SortingGroup: {isApart: yes, layer: Interface}, parts: {i1: {picture: cat}}}, d: {picture: cat, order: -5}, e: {picture: cat, layer: AfterDefault, parts: {e1: {picture: cat}}}}
  f: {picture: cat, order: 1}
  g: {picture: cat, layer: AfterDefault}
  h: {picture: cat, layer: Interface, order: -9}
)");
    std::string order;
    auto seen = SeenInOrder();
    for (auto& one : seen) order += one.drawable->object->name + " ";
    EXPECT_EQ(order, "c b2 b b1 a d e1 e f g h i1 ");
    for (size_t i = 0; i < seen.size(); ++i)
        for (size_t j = 0; j < seen.size(); ++j)
            EXPECT_EQ(IsInFront(*seen[i].drawable->object, *seen[j].drawable->object), i > j) << i << " " << j;
    scene->Find("a")->Get<Picture>()->SetEnabled(false);
    EXPECT_TRUE(IsInFront(*scene->Find("a"), *scene->Find("b"))) << "a picture that is off still says where its object lies";
}

TEST_F(Drawings, ALampBringsItsCord) {
    LoadSceneText("scene: {lamp: {picture: hanging-lamp, size: 1, at: [1, 1]}, cat: {picture: cat, at: [-1, 1]}}");
    EXPECT_NE(LettersAt({{1, 4}}), ".");
    EXPECT_EQ(LettersAt({{1, 0}, {-1, 4}}), "..");
}

TEST_F(Drawings, WhatIsCutOffCanFadeOutBefore) {
    Scene* scene = LoadSceneText("scene: {list: {SortingGroup: {cut: [4, 4]}, parts: {row: {shape: [3, 9], color: '#FF0000'}}}}");
    EXPECT_EQ(LettersAt({{0, 1.9f}, {0, 0}, {0, -1.9f}, {0, -2.1f}}), "rrr.");
    scene->Find("list")->Get<SortingGroup>()->soft = {{0, 1}, {0, 0}};
    EXPECT_EQ(LettersAt({{0, 1.9f}, {0, 0}, {0, -1.9f}, {0, -2.1f}}), "rr?.");
}

TEST_F(Drawings, MasksShowAndHide) {
    Scene* scene = LoadSceneText(R"(
scene:
  hole: {mask: circle, size: 2, at: [-1, 0]}
  window: {mask: box, size: [1, 2], at: [1.5, 0], turn: 90}
  inside: {shape: [5, 3], color: '#FF0000', masked: Inside}
  outside: {shape: [5, 3], color: '#00FF00', masked: Outside}
  always: {shape: [0.2, 0.2], color: '#0000FF', at: [0, 1]}
)");
    const std::vector<Vec2> PLACES{{-1, 0}, {-1.9f, 0}, {-1.9f, 0.9f}, {1.5f, 0.6f}, {2.4f, 0}, {0, 1}};
    EXPECT_EQ(LettersAt(PLACES), "rrggrb");
    for (Vec2 place : PLACES) {
        bool isRed = LettersAt({place}) == "r";
        EXPECT_EQ(Mask::ShowsAt(*scene->Find("inside")->Get<Shape>(), place), isRed);
        EXPECT_EQ(Mask::ShowsAt(*scene->Find("outside")->Get<Shape>(), place), !isRed);
    }
    scene->Find("hole")->Hide();
    scene->Find("window")->Hide();
    EXPECT_EQ(LettersAt({{-1, 0}, {1.5f, 0}}), "gg");
}

TEST_F(Drawings, TextsFillFitAndTellTheirSpans) {
    Scene* scene = LoadSceneText(R"(
scene:
  question: {text: 'Eat {count} <color=#FF0000>red</color> <picture=red-apple> of <style="tricky">them</style> <3', size: 0.5}
  long: {text: The longest question that anybody ever asked in a game, size: 0.6, box: [3, 1]}
  even: {text: One two three four five six, size: 0.5, box: [4.5, 2]}
  arabic: {text: '<style="tricky">أ</style>يقظ القط<style="tricky">ة</style>', size: 0.5}
)");
    auto* question = scene->Find("question")->Get<Text>();
    question->SetVariable("count", "12");
    EXPECT_EQ(question->Plain(), "Eat 12 red  of them <3");
    EXPECT_EQ(question->CharacterCount(), 23);
    ASSERT_EQ(question->SpanCount(), 1);
    EXPECT_EQ(question->SpanText(0), "them");
    Rect whole = question->Bounds(), span = question->SpanBounds(0);
    EXPECT_GT(span.min.x, 0.5f);
    EXPECT_LT(span.max.x, whole.max.x - 0.2f);
    EXPECT_NEAR(whole.Center().x, 0, 0.01f);

    auto* text = scene->Find("long")->Get<Text>();
    EXPECT_LE(text->Bounds().Size().x, 3.01f);
    EXPECT_LE(text->Bounds().Size().y, 1.01f);
    EXPECT_LT(text->DrawnSize(), 0.6f);
    EXPECT_GT(text->DrawnSize(), 0.3f) << "lines break before letters shrink";

    Rect even = scene->Find("even")->Get<Text>()->Bounds();
    EXPECT_LT(even.Size().x, 3) << "the last line is about as long as the first";
    EXPECT_NEAR(even.Center().x, 0, 0.01f);

    auto* arabic = scene->Find("arabic")->Get<Text>();
    EXPECT_GT(arabic->SpanBounds(0).min.x, arabic->SpanBounds(1).max.x) << "it begins on the right";
    arabic->align = Align::Left;
    arabic->box = {5, 1};
    EXPECT_NEAR(arabic->Bounds().max.x, 2.5f, 0.01f) << "where its lines begin";
}

TEST_F(Drawings, AMarkedSpanStaysOnOneLine) {
    Text* text = LoadSceneText("scene: {question: {text: '', size: 0.5}}")->Find("question")->Get<Text>();
    int inSeveralLines = 0;
    for (float width = 2; width < 6; width += 0.1f)
        for (const char* question : {"Wake <style=\"tricky\">the old cat</style> up now", "<style=\"tricky\">The cat</style> <style=\"tricky\">wakes up</style>"}) {
            text->Set(question);
            text->box = {width, 2};
            inSeveralLines += text->Bounds().Size().y > text->DrawnSize() * 1.5f;
            for (int span = 0; span < text->SpanCount(); ++span)
                EXPECT_LT(text->SpanBounds(span).Size().y, text->DrawnSize() * 1.5f) << question << " " << width;
            EXPECT_LE(text->Bounds().Size().x, width + 0.01f);
        }
    EXPECT_GT(inSeveralLines, 20);
}

TEST_F(Drawings, TextsAreTypedLetterByLetter) {
    Scene* scene = LoadSceneText("scene: {word: {text: ■■, size: 2, color: '#0000FF'}}");
    auto* word = scene->Find("word")->Get<Text>();
    Vec2 left{word->Bounds().min.x / 2, 0}, right{word->Bounds().max.x / 2, 0};
    EXPECT_EQ(LettersAt({left, right}), "bb");
    word->visibleCharacters = 1;
    EXPECT_EQ(LettersAt({left, right}), "b.");
    word->visibleCharacters = 0;
    EXPECT_EQ(LettersAt({left, right}), "..");
}

TEST_F(Drawings, WrongNamesAreToldWithTheNearestRightOne) {
    const std::pair<const char*, const char*> CASES[] = {
        {"scene: {a: {picture: watermelom}}", "'watermelom'; do you mean 'watermelon'?"},
        {"scene: {a: {picture: test-quarters/opem}}", "do you mean 'test-quarters/open'?"},
        {"scene: {a: {mask: circel}}", "do you mean 'circle'?"},
        {"scene: {a: {particles: confeti}}", "do you mean 'confetti'?"},
        {"scene: {a: {picture: cat, FlipBook: {pictures: [cat, doog]}}}", "do you mean 'dog'?"},
    };
    for (auto& [text, end] : CASES) EXPECT_NE(Mistake(text).find(end), std::string::npos) << Mistake(text);
}

TEST_F(Drawings, FlipBooksBeginAnewAndEffectsEnd) {
    Scene* scene = LoadSceneText(R"(
scene:
  film: {picture: cat, FlipBook: {pictures: [cat, dog, pig], perSecond: 10, loops: no}}
  party: {particles: confetti}
  chimney: {particles: smoke}
)");
    auto* film = scene->Find("film");
    auto* party = scene->Find("party")->Get<Particles>();
    auto* chimney = scene->Find("chimney")->Get<Particles>();
    for (int i = 0; i < 7; ++i) Engine::Frame(0.02f);
    EXPECT_EQ(film->Get<Picture>()->picture, "dog");
    for (int i = 0; i < 200; ++i) Engine::Frame(0.02f);
    EXPECT_EQ(film->Get<Picture>()->picture, "pig");
    film->Hide();
    film->Show();
    EXPECT_EQ(film->Get<Picture>()->picture, "cat");
    EXPECT_FALSE(party->IsPlaying());
    EXPECT_TRUE(chimney->IsPlaying());
    chimney->Stop();
    for (int i = 0; i < 150; ++i) Engine::Frame(0.02f);
    EXPECT_FALSE(chimney->IsPlaying());
}

TEST_F(Drawings, ASqueezeIsOnlySeen) {
    Scene* scene = LoadSceneText("scene: {box: {shape: [2, 2], at: [0, 1], color: '#FF0000'}}");
    SceneObject* box = scene->Find("box");
    Juice::Bounce(box);
    Engine::Frame(0.08f);
    EXPECT_EQ(LettersAt({{0, 0.1f}, {0, 1.9f}, {1.05f, 0.5f}}), "r.r") << "lower and wider, and still on its foot";
    EXPECT_FLOAT_EQ(box->Get<Shape>()->WorldBounds().max.y, 2);
    Engine::Frame(1);
    EXPECT_EQ(LettersAt({{0, 0.1f}, {0, 1.9f}, {1.05f, 0.5f}}), "rr.");
}

TEST_F(Drawings, NothingIsMixedUpWhenPagesFillUp) {
    Scene* scene = LoadSceneText("scene: {always: {picture: test-quarters, size: 2}, others: {picture: cat, at: [0, 40]}}");
    auto* others = scene->Find("others")->Get<Picture>();
    auto names = Pictures::Names();
    for (size_t i = 0; i < 700; ++i) {
        others->Become(names[i]);
        others->size = {9, 0};
        ASSERT_EQ(LettersAt({{-0.5f, 0.5f}, {0.5f, -0.5f}}), "ry") << i;
    }
    scene->Find("others")->at = {0, 0};
    others->Become("test-quarters/open");
    EXPECT_EQ(LettersAt({{0, 0}}), "w");
}
