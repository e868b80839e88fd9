// The cast: people and creatures, and what they play.
#include <gtest/gtest.h>

#include "engine/Files.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Window.h"
#include "puzzle/Tools.h"

namespace {
// Loads people from short scene texts, plays clips on them and reads back what is seen: the state
// of the face, the turn of a limb, the bounds of a collider. Load() keeps the new scene in a
// member that Face() and Find() search, so it has to come first, and pointers taken from an
// earlier scene belong to that scene. Time passes only when frames are run, by Run() or by hand.
// The engine is reset before and after each test, so none sees the people of another.
struct Characters : testing::Test {
    void SetUp() override { Engine::Reset(); }
    void TearDown() override { Engine::Reset(); }
    // The text continues below "scene:" with an indent of two spaces, which covers the first
    // object only. Further objects bring their own line break and indent.
    Scene* Load(const std::string& objects) { return scene = LoadSceneText("scene:\n  " + objects); }
    // Steps of 0.02 seconds, rounded to whole frames: 0.3 seconds are 15 frames.
    void Run(float seconds) {
        for (int i = 0; i < std::lround(seconds * 50); ++i) Engine::Frame(0.02f);
    }
    // What the face of that person shows, whether it blinks or not.
    std::string Face(const std::string& person) {
        // The face is a separate object, named after the person: "joe" has "joeFace".
        std::string picture = scene->Find(person + "Face")->Get<Picture>()->picture;
        // Drops the first five characters and everything from '#' on. Without a '#' the length
        // becomes huge, and substr then simply takes the rest.
        std::string state = picture.substr(5, picture.find('#') - 5);
        // "sad-blink" becomes "sad". Where nothing blinks, find gives npos and the whole state is
        // kept.
        return state.substr(0, state.find("-blink"));
    }
    // The object has to exist, as it is used without a check; a null result means that it lacks
    // the component.
    template <class T = CharacterAnimController> T* Find(const char* name) { return scene->Find(name)->Get<T>(); }
    Scene* scene = nullptr;
};

std::vector<std::string> RowsOf(const Node& table) {
    std::vector<std::string> names;
    for (auto& [name, row] : table.Pairs()) names.push_back(name);
    return names;
}
std::vector<std::string> Everybody() { return RowsOf(Node::Load("art/cast/people.yaml")["people"]); }

// People in rows, each with a clip, half a second into it.
void SaveSheet(const std::string& path, const std::vector<std::pair<std::string, std::string>>& all, int columns) {
    constexpr float WIDTH = 1.7f, HEIGHT = 3.1f;
    // Rounds up, so a row that isn't full still counts: 25 people in 10 columns make (25 + 9) / 10
    // = 3 rows.
    int rows = (int(all.size()) + columns - 1) / columns;
    // The scale makes one row of cells exactly as wide as the screen, and the height follows from
    // the number of rows.
    float scale = SCREEN_WIDTH / (WIDTH * float(columns)), height = HEIGHT * float(rows) * scale;
    std::string scene = "scene:\n  all: {scale: " + std::to_string(scale) + ", parts: {";
    for (int i = 0; i < int(all.size()); ++i) {
        // Columns are centred around zero: ten of them run from -4.5 to 4.5 widths. A person's
        // place is at the feet, 0.84 of a cell below its top, which leaves about 0.5 beneath them
        // for the label at 0.3 lower.
        float x = (float(i % columns) - float(columns - 1) / 2) * WIDTH, y = (float(rows) / 2 - float(i / columns) - 0.84f) * HEIGHT;
        scene += "\n    p" + std::to_string(i) + ": {person: " + all[size_t(i)].first + ", mood: " + all[size_t(i)].second + ", at: [" +
                 std::to_string(x) + ", " + std::to_string(y) + "]},";
        // A mood may carry further options, as in "idle, looks: Right". The scene text above needs
        // all of it, the label only what stands before the comma. Idle people are labelled with
        // their name instead.
        std::string mood = all[size_t(i)].second.substr(0, all[size_t(i)].second.find(','));
        scene += "\n    t" + std::to_string(i) + ": {text: " + (mood == "idle" ? all[size_t(i)].first : mood) + ", size: 0.2, at: [" + std::to_string(x) + ", " + std::to_string(y - 0.3f) + "]},";
    }
    LoadSceneText(scene + "}}", "sheet");
    for (int i = 0; i < 30; ++i) Engine::Frame(1 / 60.f);
    Engine::SetScreenHeight(height);
    // A cell is SCREEN_WIDTH / columns wide, so this factor gives each one a width of 150, however
    // many columns there are.
    Window::Photo(float(columns) * 150 / SCREEN_WIDTH).Save(path);
    Engine::Reset();
}
}

TEST_F(Characters, OneLineBringsAPersonWhosePartsCanBeChanged) {
    Load(R"(tarvo: {person: tarvo, mood: sad, at: [1, -2], order: 3, parts: {head: {tag: Object}, hair: curly#E8622C, leftArm: {hidden: yes}, flag: {}}}
  hat: {})");
    EXPECT_NE(Find<TarvoAnimController>("tarvo"), nullptr);
    EXPECT_EQ(Face("tarvo"), "sad");
    EXPECT_EQ(scene->Find("tarvo")->at, (Vec2{1, -2}));
    EXPECT_EQ(scene->Find("tarvo")->scale, (Vec2{1, 1}));
    EXPECT_EQ(scene->Find("tarvo")->Get<SortingGroup>()->order, 3);
    // Known parts are found under the person's name and their own, as "tarvoHead". A name that is
    // no part of a person, like flag, becomes a new child under just that name.
    EXPECT_EQ(scene->Find("tarvoHead")->tag, "Object");
    EXPECT_EQ(scene->Find("tarvoHair")->Get<Picture>()->picture, "hair/curly#E8622C");
    EXPECT_FALSE(scene->Find("tarvoLeftArm")->IsShown());
    EXPECT_EQ(scene->Find("flag")->Parent()->name, "tarvo");
    EXPECT_EQ(scene->Find("hat")->Parent(), scene->root);
}

TEST_F(Characters, AToolsOwnAreaIsAsLargeAsWhatIsSeen) {
    Load("joe: {person: joe, size: 1.9, Toucher: {}}\n  big: {person: joe, size: 3.8, at: [5, 1], Toucher: {}}");
    Rect one = scene->Find("joe")->Get<Collider>()->WorldBounds(), big = scene->Find("big")->Get<Collider>()->WorldBounds();
    EXPECT_NEAR(one.min.y, 0, 0.1);
    // The size is the height from the feet up, so a person of 1.9 at height 0 reaches to 1.9.
    EXPECT_NEAR(one.max.y, 1.9, 0.1);
    EXPECT_NEAR(one.Size().x, 1.2, 0.1);
    EXPECT_NEAR(big.Size().y, one.Size().y * 2, 0.1);
    EXPECT_NEAR(big.min.y, 1, 0.1);

    // One that begins small and grows up, and one that a finger could hardly hit.
    Load("joe: {person: joe, size: 1.9, scale: 0.01, Toucher: {}}\n  crumb: {picture: cookie, size: 0.1, Toucher: {}}");
    // At a scale of 0.01 the person is only 0.019 high, and the area is held at 0.8. It follows
    // the scale in a later frame, so each check needs a frame before it.
    Engine::Frame(0.02f);
    EXPECT_NEAR(scene->Find("joe")->Get<Collider>()->WorldBounds().Size().y, 0.8, 0.01);
    scene->Find("joe")->scale = {1, 1};
    Engine::Frame(0.02f);
    EXPECT_NEAR(scene->Find("joe")->Get<Collider>()->WorldBounds().Size().y, 1.9, 0.1);
    EXPECT_NEAR(scene->Find("crumb")->Get<Collider>()->WorldBounds().Size().x, 0.8, 0.01);
}

TEST_F(Characters, EverybodyCanPlayEverything) {
    int errors = Log::ErrorCount();
    for (auto& person : Everybody()) {
        Load("somebody: {person: " + person + "}");
        EXPECT_NE(Find("somebody"), nullptr) << person;
    }
    // The scene still holds the last person of the loop above, who now plays all the clips in
    // turn.
    for (auto& clip : RowsOf(Node::Load("art/cast/clips.yaml"))) {
        EXPECT_GT(Find("somebody")->PlayAndGetLength(clip), 300) << clip;
        for (int i = 0; i < 30; ++i) {
            Engine::Frame(0.05f);
            // Thirty frames of 0.05 are 1.5 seconds of each clip. Asking for each picture that
            // comes up matters because the number of logged errors is compared at the end.
            Pictures::Get(scene->Find("somebodyFace")->Get<Picture>()->picture);
        }
        if (auto* held = scene->Find("somebodyHeld")->Get<Picture>()) Pictures::Get(held->picture);
    }
    EXPECT_EQ(Log::ErrorCount(), errors);
}

TEST_F(Characters, AClipIsFoundByTheLongestEndingOfItsName) {
    Load("man: {person: man}");
    // Level number and person are skipped until the rest names a clip. In
    // "level127_mirsa_sad_thinking" the ending "sad_thinking" goes before the shorter "thinking",
    // so the face is sad. A number at the end, as in "angry_2", does no harm.
    const std::tuple<const char*, const char*, int> CASES[] = {
        {"level40_granny_happy", "happy", 1200},          {"level42_tarvo_sitting_drinking", "drinking", 1500},
        {"level_14_tarvo_surprised", "surprised", 1000},  {"level152_tarvo_angry_2", "angry", 1000},
        {"level137_rival_falls1", "screaming", 900},      {"level23_idle", "idle", 1000},
        {"level247_tarvo_chewing_2", "chewing", 1000},    {"level127_mirsa_sad_thinking", "sad", 1000},
    };
    for (auto& [name, face, length] : CASES) {
        EXPECT_EQ(Find("man")->PlayAnimAndGetLength(name), length) << name;
        Engine::Frame(0.02f);
        EXPECT_EQ(Face("man"), face) << name;
    }
    int errors = Log::ErrorCount();
    // A misspelt clip in a running level doesn't throw: it logs one error and still gives a
    // length, so that whoever waits for the clip can go on.
    EXPECT_EQ(Find("man")->PlayAndGetLength("level3_man_hapy"), 1000);
    EXPECT_EQ(Log::ErrorCount(), errors + 1);
}

TEST_F(Characters, TheyPlayTheirOwnClipEachTimeTheyAreShown) {
    Load(R"(mirsa: {person: mirsa, MirsaAnimController: {_mirsaAnimType: Scared}}
  granny: {person: granny, GrannyAnimController: {_grannyAnimType: Angry}}
  pelva: {person: pelva}
  rock: {person: rock}
  zaffi: {person: zaffi, ZaffiAnimController: {_dontPlayInitialAnimation: yes}})");
    for (auto [name, face] : {std::pair("mirsa", "scared"), {"granny", "angry"}, {"pelva", "happy"}, {"rock", "sad"}, {"zaffi", "idle"}}) {
        // This is checked before any frame has run, so the first clip must set the face while the
        // scene is loading.
        EXPECT_EQ(Face(name), face);
        // The clip played in between must be forgotten: showing the person again brings back the
        // first one, not the laughter.
        Find(name)->PlayAnim("laughing");
        scene->Find(name)->Hide();
        scene->Find(name)->Show();
        EXPECT_EQ(Face(name), face);
    }
}

TEST_F(Characters, AfterAClipPlayedOnceTheyGoBackUnlessToldOtherwise) {
    Load("zarad: {person: drZarad, mood: worried}");
    auto* zarad = Find<DrZaradAnimController>("zarad");
    // The happy clip lasts 1200 milliseconds, so it is still seen after 1.1 seconds and is over
    // after 1.3. Then the mood from the scene returns.
    zarad->PlayHappyOnce();
    Run(1.1f);
    EXPECT_EQ(Face("zarad"), "happy");
    Run(0.2f);
    EXPECT_EQ(Face("zarad"), "worried");
    // The second name says what follows, in place of the mood that was there before.
    zarad->PlayAnimOnce("happy", "sleeping");
    Run(1.3f);
    EXPECT_EQ(Face("zarad"), "sleeping");
    zarad->PlayHappyOnce();
    // A new clip also calls off the return that was due after 1.2 seconds, or the anger would be
    // gone when the two seconds are over.
    zarad->PlayAnim("angry");
    Run(2);
    EXPECT_EQ(Face("zarad"), "angry");
}

TEST_F(Characters, AMoodIsShownForAMomentAndNeverGetsInTheWayOfALevel) {
    Load("joe: {person: joe, mood: fainted}\n  mirsa: {person: mirsa, mood: sitting_blank}");
    auto* joe = Find("joe");
    Run(0.3f);
    float lying = scene->Find("joeFigure")->turn, arm = scene->Find("joeLeftArm")->turn;
    joe->ShowMood("surprised", 1);
    Find("mirsa")->ShowMood("surprised", 1);
    Run(0.5f);
    EXPECT_EQ(Face("joe"), "surprised");
    // The mood takes the face and the arms, but the body goes on lying as it did.
    EXPECT_EQ(scene->Find("joeFigure")->turn, lying);
    EXPECT_GT(std::abs(scene->Find("joeLeftArm")->turn - arm), 30);
    EXPECT_EQ(Face("mirsa"), "blank");
    // 0.5 + 0.7 = 1.2 seconds are more than the one asked for, so face and arm are back where the
    // clip has them.
    Run(0.7f);
    EXPECT_EQ(Face("joe"), "fainted");
    EXPECT_NEAR(scene->Find("joeLeftArm")->turn, arm, 0.1);

    joe->ShowMood("surprised", 1);
    Run(0.5f);
    // A clip played in the middle of a mood wins at once. The ten looks reach beyond the moment
    // when the mood would have ended, so its end must not bring back the old clip either.
    joe->PlayAnim("crying");
    for (int i = 0; i < 10; ++i) {
        Run(0.1f);
        EXPECT_EQ(Face("joe"), "crying");
    }
    joe->PlayRandomAnim({"sad"});                // which starts anew each second
    Run(0.8f);
    // The mood lasts from 0.8 to 1.3 seconds and the clip starts anew at 1.0. At 1.2 the surprise
    // must still be there, and at 1.4 it must be gone.
    joe->ShowMood("surprised", 0.5f);
    Run(0.4f);
    EXPECT_EQ(Face("joe"), "surprised");
    Run(0.2f);
    EXPECT_EQ(Face("joe"), "sad");
}

TEST_F(Characters, TheyLookWhereTheyGo) {
    // What is seen on the screen: 1 looks to the right, -1 to the left, 0 at us.
    auto looks = [&] {
        // This is the turn within the person's own space, before any mirroring. Small angles up to
        // 30 either way count as looking at us.
        float around = scene->Find("joeFace")->Get<Picture>()->around;
        return (around > 30) - (around < -30);
    };
    const struct { const char *options, *clip; float way; int looks; } CASES[] = {
        {"", "idle", 1, 0},
        {"", "walk", 0, 1},
        {"", "walk", 1, 1},
        {"", "run", -1, -1},
        {"scale: [-1, 1]", "idle", 0, -1},
        {"scale: [-1, 1]", "walk", 0, -1},
        {"scale: [-1, 1]", "walk", 1, 1},
        {"tilt: [0, 180]", "walk", -1, -1},
        {"looks: Left", "idle", 0, -1},
        {"looks: Left, scale: [-1, 1]", "idle", 0, 1},
        {"looks: AtUs", "walk", -1, 0},
    };
    for (auto& [options, clip, way, expected] : CASES) {
        Load(std::string("joe: {person: joe, ") + options + "}");
        auto* joe = scene->Find("joe");
        Find("joe")->PlayAnim(clip);
        for (int i = 0; i < 30; ++i) {
            // The way is in units per second, so 1 moves him 0.02 a frame and 0.6 in all.
            joe->at.x += way * 0.02f;
            Engine::Frame(0.02f);
        }
        // A negative determinant means that the person is mirrored, and left and right change
        // places on the screen. With the scale [-1, 1] and a walk on the spot, the face says 1 and
        // the screen shows -1.
        EXPECT_EQ(looks() * (joe->World().Determinant() < 0 ? -1 : 1), expected) << options << ", " << clip << ", " << way;
    }
    // Turned round and back again, he is seen from the side.
    Load("joe: {person: joe}");
    // Here the mirroring is not worked in, so 1 is expected for both scales: it only has to be a
    // side view.
    for (float scale : {-1.f, 1.f}) {
        scene->Find("joe")->scale.x = scale;
        Run(0.3f);
        EXPECT_EQ(looks(), 1);
    }
}

TEST_F(Characters, OnlyWhoStandsHasAShadow) {
    // This local scene hides the member of the same name, and the lambda below uses the local one.
    Scene* scene = LoadSceneText("scene: {joe: {person: tarvo, mood: happy}}");
    auto* shadow = scene->Find("joeShadow")->Get<Picture>();
    auto after = [&](float turn, const char* mood) {
        scene->Find("joe")->turn = turn;
        scene->Find("joe")->Get<CharacterAnimController>()->PlayAnim(mood);
        Run(0.5f);
        return shadow->color.a;
    };
    // The calls build on each other. A lean of 10 degrees keeps the shadow, lying down takes it
    // away whether by turn or by clip, and the last call shows that it comes back.
    EXPECT_EQ(after(10, "happy"), 1);
    EXPECT_EQ(after(-90, "happy"), 0);
    EXPECT_EQ(after(180, "happy"), 0);
    EXPECT_EQ(after(0, "lying"), 0);
    EXPECT_EQ(after(0, "sad"), 1);
}

TEST_F(Characters, RandomClipsGoOnUntilAnotherIsPlayed) {
    Load("mirsa: {person: mirsa}");
    auto* mirsa = Find<MirsaAnimController>("mirsa");
    std::set<std::string> faces;
    mirsa->PlayIdleRandom();
    for (int i = 0; i < 20; ++i) Run(1), faces.insert(Face("mirsa"));
    // The sets must be equal: both faces have to turn up within the twenty looks, and no third one
    // may.
    EXPECT_EQ(faces, (std::set<std::string>{"idle", "excited"}));
    mirsa->PlaySad();
    for (int i = 0; i < 5; ++i) {
        Run(1);
        EXPECT_EQ(Face("mirsa"), "sad");
    }
}

TEST_F(Characters, WhatALevelTakesIsItsOwn) {
    Load("yotto: {person: yotto, mood: waving}");
    auto* yotto = Find("yotto");
    auto *arm = scene->Find("yottoRightArm"), *head = scene->Find("yottoHead");
    auto* face = scene->Find("yottoFace")->Get<Picture>();
    Run(0.3f);
    yotto->DisableAnimator();
    // Read after the animator is off, so that any later change could only come from a clip that
    // still moves the arm.
    float turn = arm->turn;
    Run(0.3f);
    EXPECT_EQ(arm->turn, turn);
    yotto->EnableAnimator();
    Run(0.1f);
    EXPECT_NE(arm->turn, turn);
    // From here on the level sets the arm, the head and the face itself. The animator is running,
    // yet it must leave all three alone for the next three seconds.
    arm->turn = 5;
    head->SetParent(nullptr);
    // Taken after the change of parent, since that may give the head new coordinates.
    Vec2 place = head->at;
    face->SetState("cool");
    Run(3);
    EXPECT_EQ(arm->turn, 5);
    EXPECT_EQ(head->at, place);
    EXPECT_EQ(Face("yotto"), "cool");
    // A clip that is played on purpose takes the face back.
    yotto->PlayAnim("sad");
    Run(0.1f);
    EXPECT_EQ(Face("yotto"), "sad");
}

TEST_F(Characters, ARuleSwapsTheMoodsOfOnePersonByName) {
    Load(R"(tarvo: {person: tarvo, moods: {sadFace: sad, happyFace: {mood: happy, parts: {medal: {}}}}})");
    EXPECT_EQ(Face("tarvo"), "sad");
    EXPECT_FALSE(scene->Find("medal")->IsShown());
    // The moods are objects of their own, so a rule can swap them like any others. The person
    // takes on the mood that is shown, and the medal comes and goes with it.
    ReplaceWith(scene->Find("sadFace"), scene->Find("happyFace"));
    Run(0.1f);
    EXPECT_EQ(Face("tarvo"), "happy");
    EXPECT_TRUE(scene->Find("medal")->IsShown());
    // Hiding and showing must keep the mood that was swapped in and not go back to the first in
    // the list.
    scene->Find("tarvo")->Hide();
    scene->Find("tarvo")->Show();
    EXPECT_EQ(Face("tarvo"), "happy");
}

TEST_F(Characters, AHeadAloneStaysAtItsPlaceWhateverItPlays) {
    Load("santa: {head: santa, mood: sad, size: 2, at: [1, 1]}");
    auto* face = scene->Find("santaFace")->Get<Picture>();
    for (const char* clip : {"fainted", "sitting", "run", "idle"}) {
        Find("santa")->PlayAnim(clip);
        Run(1);
        // Clips like "fainted" or "run" may move the head, but for a head alone the middle of the
        // face stays within 0.25 of its place.
        EXPECT_LT(Distance(face->WorldBounds().Center(), {1, 1}), 0.25f) << clip;
    }
    EXPECT_NEAR(face->WorldBounds().Size().y, 2, 0.1);
    EXPECT_FALSE(scene->Find("santaBody")->IsShown());
}

TEST_F(Characters, AWrongNameIsToldWithTheNearest) {
    for (auto [scene, message] : {std::pair("tarvo: {person: tavro}", "text:2: there is no person 'tavro'; do you mean 'tarvo'?"),
                                  {"tarvo: {person: tarvo, mood: hapy}", "text:2: there is no mood 'hapy'; do you mean 'happy'?"}}) {
        try {
            Load(scene);
            ADD_FAILURE() << scene;
        } catch (const SceneError& e) {
            EXPECT_STREQ(e.what(), message);
        }
    }
}

// Clouds, breath, dust in the light: no scene stands still before anybody touches it.
TEST_F(Characters, SomethingMovesInEveryLevel) {
    auto places = [] {
        std::vector<Vec2> all;
        // Each drawable gives two entries, its lower and its upper corner, so the same index means
        // the same corner only while the order of drawing stays the same.
        for (auto& seen : SeenInOrder()) {
            Rect bounds = seen.space.Around(seen.drawable->Bounds());
            all.push_back(bounds.min);
            all.push_back(bounds.max);
        }
        return all;
    };
    int levels = 0;
    for (auto& entry : std::filesystem::recursive_directory_iterator(Files::Installed("levels"))) {
        if (entry.path().extension() != ".yaml") continue;
        ++levels;
        Engine::Reset();
        LoadSceneText(Files::Read(entry.path()), "withoutRule");
        Run(1);
        auto before = places();
        Run(0.7f);
        auto after = places();
        // Only corners that end up in the middle of the screen count, and the shorter list sets
        // the limit if something has come or gone. A picture that moves by 0.03 there adds 0.06
        // with its two corners, which is enough.
        float moved = 0;
        for (size_t i = 0; i < std::min(before.size(), after.size()); ++i)
            if (std::abs(after[i].x) < 2.6f && after[i].y > -3.4f && after[i].y < 2.4f) moved += Distance(before[i], after[i]);
        EXPECT_GT(moved, 0.05f) << entry.path();
    }
    // Without this the test would also pass if the folder were found empty.
    EXPECT_GE(levels, 52);
}

// Pictures of the whole cast and of all clips, to be looked at: tools/pictures FOLDER Characters.Sheets
TEST_F(Characters, Sheets) {
    // In an ordinary run the variable isn't set, and the test ends here without drawing anything.
    const char* folder = std::getenv("BULBS_PICTURES");
    if (!folder) return;
    std::vector<std::pair<std::string, std::string>> people, moods, clips, sides;
    for (auto& person : Everybody()) {
        people.emplace_back(person, "idle");
        for (const char* mood : {"idle", "happy", "laughing", "sad", "crying", "angry", "scared", "surprised", "thinking", "sleeping"})
            moods.emplace_back(person, mood);
    }
    // The first nine people take turns: clips 1 and 10 both go to the first of them, as 0 % 9 and
    // 9 % 9 are 0. So there must be at least nine.
    for (auto& clip : RowsOf(Node::Load("art/cast/clips.yaml"))) clips.emplace_back(Everybody()[clips.size() % 9], clip);
    for (const char* person : {"mirsa", "tarvo", "kessa", "santa", "thief", "betty", "gorilla", "baby"})
        for (const char* mood : {"idle, looks: Right", "idle, looks: Left", "walk", "sad_walk, looks: Left", "run", "idle, looks: Away", "swimming", "riding", "sitting", "carrying"})
            sides.emplace_back(person, mood);
    // Eight people with ten entries each fill four rows of 20, two people to a row.
    SaveSheet(folder + std::string("/cast-sides.png"), sides, 20);

    LoadSceneText(R"(scene:
  room: {use: room}
  car: {use: car, at: [-0.5, -2.6], parts: {backSeat: {parts: {mirsa: {person: mirsa, mood: riding, size: 1.6}}}, frontSeat: {parts: {joe: {person: joe, mood: driving, size: 1.7}}}}}
  bed: {use: bed, at: [-0.9, 0.1], parts: {inBed: {parts: {tarvo: {person: tarvo, mood: lying_sleeping, size: 1.9}}}}}
  sofa: {picture: sofa, size: 2.8, at: [-1, 2.3]}
  granny: {person: granny, mood: sitting_happy, size: 1.7, at: [-1.5, 2.05]}
  zaffi: {person: zaffi, mood: sitting_sleeping, size: 1.5, at: [-0.5, 2.05]}
  fridge: {size: 2, at: [1.6, 1], each: {columns: 1, step: [0, 2.2], of: [{picture: fridge}, {picture: fridge/open}]}}
  door: {size: 2.2, at: [1.7, -2.5], picture: room-door/open}
  window: {size: 1, at: [0.9, 4], each: {step: 1.1, of: [{picture: room-window}, {picture: room-window/night}, {picture: room-door}]}}
  heads: {size: 0.9, at: [0, -4.4], each: {step: 1, of: [{head: santa, mood: happy}, {head: kessa, looks: Left}, {head: thief, mood: scared}, {head: wizard}]}}
)", "furniture");
    for (int i = 0; i < 30; ++i) Engine::Frame(1 / 60.f);
    Window::Photo(120).Save(folder + std::string("/furniture.png"));
    SaveSheet(folder + std::string("/cast-people.png"), people, 10);
    // There are ten moods for each person, so ten columns give everybody a row. Changing the list
    // of moods means changing this number too.
    SaveSheet(folder + std::string("/cast-moods.png"), moods, 10);
    SaveSheet(folder + std::string("/cast-clips.png"), clips, 12);
}
