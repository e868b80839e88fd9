// Scene files, the tree of objects and the life of components.
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/Files.h"
#include "tests/Player.h"

namespace {
// Loads small scenes from text and checks what stands in the tree, how fields are filled and which
// mistake is told. Witness components write their life calls into this one list, so a test can
// clear it once loading has settled and then compare just the calls it causes. OnDestroy is called
// in an Engine::Frame after the order to destroy, which is why frames are run between the steps.
std::vector<std::string> s_calls;

class Witness : public Component {
public:
    FIELD(float, speed) = 1;
    FIELD(std::vector<SceneObject*>, friends);
    void OnCreate() override { s_calls.push_back(object->name + " created"); }
    void OnStart() override { s_calls.push_back(object->name + " started"); }
    void OnShown() override { s_calls.push_back(object->name + " shown"); }
    void OnHidden() override { s_calls.push_back(object->name + " hidden"); }
    void OnDestroy() override {
        s_calls.push_back(object->name + " destroyed");
        // Runs after the entry is written, so whatever the callback destroys is listed behind this
        // object.
        if (onDestroy) onDestroy();
    }
    std::function<void()> onDestroy;
};
COMPONENT(Witness)

class SceneWithClass : public Component {
public:
    // Filled by name: a single pointer from the object cat, a list from numbered copies such as
    // plates1 and plates2, or from the parts of an object, as with boxes.
    FIELD(Witness*, cat) = nullptr;
    FIELD(std::vector<Witness*>, plates);
    FIELD(std::vector<SceneObject*>, boxes);
    FIELD(int, count) = 0;
};
COMPONENT(SceneWithClass)

class SceneWithRecords : public Component {
public:
    // The gap makes Bitter 6, so a name read as its place in the list, 2, would be noticed.
    CLASS_ENUM(Taste, Sweet, Sour = 5, Bitter)
    struct Fruit {
        FIELD(SceneObject*, thing) = nullptr;
        FIELD(PictureName, eaten);
        FIELD(Taste, taste) = Taste::Sweet;
    };
    FIELD(std::vector<Fruit>, fruits);
    FIELD(std::vector<std::vector<SceneObject*>>, rows);
    using Fruits = OrvaloSerializedDictionary<std::string, Fruit>;
    FIELD(Fruits, byName);
    FIELD(PictureName, plate);
    FIELD(std::vector<PictureName>, steps);
};
COMPONENT(SceneWithRecords)

struct Scenes : testing::Test {
    void SetUp() override {
        Engine::Reset();
        s_calls.clear();
    }
    void TearDown() override { Engine::Reset(); }
};

// Gives the message of the SceneError that loading throws, or "none". The name stands before the
// line number in messages and also picks the component for the root, as with SceneWithClass.
std::string Mistake(const std::string& text, const std::string& name = "file") {
    try {
        LoadSceneText(text, name);
        return "none";
    } catch (const SceneError& e) {
        return e.what();
    }
}
}

TEST_F(Scenes, PartsComeBeforeWhatTheyBelongTo) {
    Scene* scene = LoadSceneText("scene: {a: {Witness: {}, parts: {b: {Witness: {}}, c: {hidden: yes, Witness: {}}}}}");
    // c is hidden and hears nothing yet: OnCreate waits for its first showing. OnStart isn't
    // called during loading either.
    EXPECT_EQ(s_calls, (std::vector<std::string>{"b created", "b shown", "a created", "a shown"}));
    Engine::Frame(0.02f);
    s_calls.clear();
    scene->Find("c")->Show();
    scene->Find("a")->Hide();
    EXPECT_EQ(s_calls, (std::vector<std::string>{"c created", "c shown", "b hidden", "c hidden", "a hidden"}));
    scene->Find("b")->Destroy();
    s_calls.clear();
    Engine::Frame(0.02f);
    EXPECT_EQ(s_calls, std::vector<std::string>{"b destroyed"});
    EXPECT_EQ(scene->Find("b"), nullptr);
}

TEST_F(Scenes, DestroyedThingsTakeAlongWhatIsThenPartOfThem) {
    Scene* scene = LoadSceneText("scene: {late: {Witness: {}}, tree: {parts: {bird: {Witness: {}}, nest: {hidden: yes, Witness: {}}}}, leaf: {Witness: {}}}");
    Engine::Frame(0.02f);
    s_calls.clear();
    SceneObject *tree = scene->Find("tree"), *bird = scene->Find("bird"), *leaf = scene->Find("leaf");
    tree->Destroy();
    // The parts of a doomed object count as gone at once, though it is taken apart only in the
    // next frame.
    EXPECT_FALSE(bird->IsAlive());
    EXPECT_EQ(scene->Find("bird"), nullptr);
    bird->SetParent(nullptr);                    // flies away in time
    leaf->SetParent(tree);
    // Last words may destroy and add more.
    leaf->Get<Witness>()->onDestroy = [&] {
        scene->Find("late")->Destroy();
        // Components and objects are added while the frame is destroying, so the lists it walks
        // may grow under it.
        for (int i = 0; i < 9; ++i) leaf->Add<Witness>(), scene->AddObject("new");
    };
    Engine::Frame(0.02f);
    // nest was never shown, thus never created, and has no last words. late is marked during the
    // frame and still goes in the same one.
    EXPECT_EQ(s_calls, (std::vector<std::string>{"leaf hidden", "leaf destroyed", "late hidden", "late destroyed"}));
    EXPECT_TRUE(bird->IsShown() && bird->IsAlive());
}

TEST_F(Scenes, ScenesMayUnloadEachOther) {
    Scene* scenes[] = {LoadSceneText("scene: {a: {Witness: {}}}"), LoadSceneText("scene: {b: {Witness: {}}}")};
    // i is copied because the callback runs after the loop has ended. Each scene is asked to go by
    // the test and by the other's last words.
    for (int i : {0, 1}) scenes[i]->root->Part(0)->Get<Witness>()->onDestroy = [&, i] { UnloadScene(scenes[1 - i]); };
    UnloadScene(scenes[0]);
    UnloadScene(scenes[1]);
    Engine::Frame(0.02f);
    Engine::Frame(0.02f);
    EXPECT_TRUE(Scene::All().empty());
}

TEST_F(Scenes, FieldsFindThingsOfTheirName) {
    // The name given at the end puts a SceneWithClass on the root. In friends, plates2 is the
    // second copy that each makes, ~ becomes null and boxes/left is a path to a part.
    Scene* scene = LoadSceneText(R"(
fields: {count: 3}
scene:
  cat: {Witness: {speed: 2.5, friends: [plates2, ~, boxes/left]}}
  plates: {Witness: {}, each: [[1, 0], {at: [2, 0], tag: Player}]}
  boxes: {parts: {left: {}, right: {}}}
)", "SceneWithClass");
    auto* own = scene->root->Get<SceneWithClass>();
    ASSERT_EQ(own->plates.size(), 2u);
    EXPECT_EQ(own->plates[1]->object->tag, "Player");
    EXPECT_EQ(own->cat->friends, (std::vector<SceneObject*>{own->plates[1]->object, nullptr, own->boxes[0]}));
    EXPECT_EQ(own->boxes[1]->name, "right");
    EXPECT_EQ(own->count, 3);
    EXPECT_FLOAT_EQ(own->cat->speed, 2.5f);
}

TEST_F(Scenes, FieldsHoldRecordsAndListsOfLists) {
    std::string fields = R"(
  fruits: [{thing: a, eaten: banana, taste: Bitter}, {thing: b}]
  rows: [[a, b], [~, c]]
  byName: {second: {thing: b}, first: {thing: a}}
  plate: plate
)";
    // The added line is the seventh: scene, fields and the four lines above come before it, and
    // the message about 'doog' names that 7.
    auto file = [&](const std::string& more) { return "scene: {a: {}, b: {}, c: {}}\nfields:" + fields + more; };
    auto* own = LoadSceneText(file("  steps: [cat, dog]"), "SceneWithRecords")->root->Get<SceneWithRecords>();
    EXPECT_EQ(own->fruits[0].eaten.name, "banana");
    EXPECT_EQ(int(own->fruits[0].taste), 6);
    EXPECT_EQ(own->fruits[1].taste, SceneWithRecords::Taste::Sweet);
    EXPECT_EQ(own->rows[1], (std::vector<SceneObject*>{nullptr, own->rows[0][1]->scene->Find("c")}));
    // The order of the file is kept; sorted by key, first would lead.
    EXPECT_EQ(own->byName.begin()->first, "second");
    EXPECT_EQ(own->byName.Find("first")->thing->name, "a");
    EXPECT_EQ(own->steps[1].name, "dog");
    EXPECT_EQ(Mistake(file("  steps: [cat, doog]"), "SceneWithRecords"), "SceneWithRecords:7: there is no picture 'doog'; do you mean 'dog'?");
    // Without a line under fields, the list is looked for among the objects, as in SceneWithClass.
    EXPECT_TRUE(Mistake(file(""), "SceneWithRecords").starts_with("SceneWithRecords:1: there is no object or sound for the field 'steps'"));
}

TEST_F(Scenes, MistakesAreToldWithPlaceAndNearestWord) {
    // Each message starts with the line of the mistake. Unquoted, #FF8800 begins a YAML comment
    // and leaves the colour empty, which is told apart from the quoted empty text in the next row.
    const std::pair<const char*, const char*> CASES[] = {
        {"scene:\n  cat: {Witnes: {}}", "file:2: there is no word 'Witnes'; do you mean 'Witness'?"},
        {"scene:\n  cat: {hidden: yes, order: 3}", "file:2: 'order' belongs to what is seen; here is no picture, text, line or shape"},
        {"scene: {}\nend: Next year: one", "file:2: illegal map value; a text with a colon needs quotes"},
        {"scene:\n  cat: {text: Next year: one}", "file:2: end of map flow not found; a text with a colon needs quotes"},
        {"scene:\n  cat: {tag: {Next year: one}}", "file:2: one plain value should stand here; a text with a colon needs quotes"},
        {"scene:\n  cat: {Witness: {sped: 2}}", "file:2: there is no option 'sped'; do you mean 'speed'?"},
        {"scene:\n  cat: {Witness: {speed: fast}}", "file:2: 'fast' should be a number"},
        {"scene:\n  cat: {tag: Playr}", "file:2: there is no tag 'Playr'; do you mean 'Player'?"},
        {"scene:\n  cat: {}\n  dog: {Witness: {friends: [cta]}}", "file:3: there is no object 'cta'; do you mean 'cat'?"},
        {"scene:\n  cat: {}\n  cat: {}", "file:3: 'cat' is said twice here"},
        {"scene:\n  cat:\n    shape: [1, 1]\n    color: #FF8800", "file:4: a colour like \"#FF8800\" must stand in quotes"},
        {"scene: {cat: {shape: [1, 1], color: ''}}", "file:1: there is no colour ''; do you mean 'ink'?"},
        {"scene:\n  cat: {line: [1, 2]}", "file:2: places should stand here, like [[0, 0], [1, 2]]"},
        {"scene: {cat: {each: {step: 1}}}", "file:1: rows need"},
        {"scene: {cat: {use: medow}}", "file:1: there is no piece 'medow'"},
    };
    // Only beginnings are compared, so a row may leave out the end of its message, as "rows need"
    // does.
    for (auto& [text, message] : CASES) EXPECT_EQ(Mistake(text).substr(0, strlen(message)), message);
    EXPECT_EQ(Mistake("scene: {cot: {}, plates: {}, boxes: {}}", "SceneWithClass"),
              "SceneWithClass:1: there is no object or sound for the field 'cat'; do you mean 'cot'?");
    // A load that fails must leave no scene behind.
    EXPECT_TRUE(Scene::All().empty());
}

TEST_F(Scenes, ANewParentKeepsTheWorldPlace) {
    Scene* scene = LoadSceneText(R"(
scene:
  turned: {at: [1, 2], turn: 30, scale: [2, 2]}
  mirrored: {at: [-1, 0], scale: [-1, 1], turn: 20}
  flipped: {tilt: [0, 180], at: [0, 3]}
  thing: {at: [0.5, 1], turn: 70, scale: [1, 3], z: -2}
)");
    SceneObject* thing = scene->Find("thing");
    Affine before = thing->World();
    for (const char* parent : {"turned", "mirrored", "flipped", "turned"}) {
        thing->SetParent(scene->Find(parent));
        Affine now = thing->World();
        // Both axes and the origin fix the whole placement. They are compared with the first one,
        // so errors would add up over the four moves.
        for (auto [a, b] : {std::pair(before.x, now.x), {before.y, now.y}, {before.origin, now.origin}})
            EXPECT_LT(Distance(a, b), 1e-4f) << parent;
        EXPECT_FLOAT_EQ(thing->WorldZ(), -2);
    }
    thing->SetParent(nullptr);
    // Without a parent, turn and scale must read as in the file again, not as some other pair that
    // looks the same.
    EXPECT_NEAR(thing->WorldTurn(), 70, 1e-3);
    EXPECT_NEAR(thing->scale.y, 3, 1e-4);
}

TEST_F(Scenes, AReplacementStandsAndLooksLikeTheOneBefore) {
    Scene* scene = LoadSceneText("scene: {runner: {at: [1, 2], turn: 20, tilt: [0, 180]}, eater: {hidden: yes}}");
    SceneObject *runner = scene->Find("runner"), *eater = scene->Find("eater");
    Affine before = runner->World();
    ReplaceWith(runner, eater, true);
    for (Vec2 point : {Vec2{0, 0}, {1, 0}, {0, 1}}) EXPECT_LT(Distance(eater->World() * point, before * point), 1e-4f);
    EXPECT_TRUE(eater->IsShown() && !runner->IsShown());
}

TEST_F(Scenes, ACopyIsFreshAndHasPartsOfItsOwn) {
    Scene* scene = LoadSceneText("scene: {horse: {hidden: yes, Witness: {friends: [tail]}, parts: {tail: {}}}, herd: {}}");
    SceneObject* horse = scene->Find("horse");
    // Moved after loading, so the copy must take its place from the object and not from the file.
    horse->at = {3, 0};
    SceneObject* copy = scene->Copy(horse, scene->Find("herd"));
    copy->Show();
    EXPECT_EQ(copy->at, horse->at);
    // The name tail has to lead to the copy's own part, not to that of the horse.
    EXPECT_EQ(copy->Get<Witness>()->friends[0], copy->Part(0));
    EXPECT_NE(copy->Part(0), horse->Part(0));
    EXPECT_FALSE(horse->IsShown());
}

TEST_F(Scenes, PiecesTakeValuesAndAreLaidOver) {
    Scene* scene = LoadSceneText("scene: {sign: {use: test-sign, width: 3, at: [1, 1], parts: {foot: {tag: Object}}}}");
    EXPECT_EQ(scene->Find("sign")->at, (Vec2{1, 1}));
    EXPECT_EQ(scene->Find("board")->scale, (Vec2{3, 1}));
    EXPECT_EQ(scene->Find("foot")->tag, "Object");
    // The scene gives foot only a tag, so its place is still the one from the piece.
    EXPECT_EQ(scene->Find("foot")->at, (Vec2{0, -1}));
}

TEST_F(Scenes, RowsLieAroundTheirPlace) {
    Scene* scene = LoadSceneText(R"(scene:
  seat: {at: [1, 2], tag: Object, each: {count: 5, columns: 3, step: [2, 1]}}
  pet: {each: {step: 1, of: [{}, {tag: Player}]}})");
    // Three columns 2 apart around x = 1 lie at -1, 1 and 3, two rows 1 apart around y = 2 at 2.5
    // and 1.5. The short last row starts on the left, so seat5 is at x = 1.
    const std::pair<const char*, Vec2> CASES[] = {{"seat1", {-1, 2.5f}}, {"seat3", {3, 2.5f}}, {"seat5", {1, 1.5f}}, {"pet1", {-0.5f, 0}}, {"pet2", {0.5f, 0}}};
    for (auto& [name, place] : CASES) EXPECT_EQ(scene->Find(name)->at, place) << name;
    EXPECT_EQ(scene->Find("seat5")->tag, "Object");
    EXPECT_EQ(scene->Find("pet2")->tag, "Player");
    EXPECT_EQ(scene->Find("seat6"), nullptr);
}

TEST_F(Scenes, EachMaySetTheValuesOfAll) {
    // $paw takes the default from values unless a copy brings its own, and this reaches down into
    // the parts.
    Scene* scene = LoadSceneText(R"(scene:
  mole: {values: {paw: Object}, tag: $paw, parts: {nose: {tag: $paw}}, each: [[1, 0], {at: [2, 0], paw: Player}]}
  row: {values: {paw: Object}, tag: $paw, each: {of: [{}, {paw: Player}]}})");
    for (const char* name : {"mole", "row"}) {
        EXPECT_EQ(scene->Find(name + std::string("1"))->tag, "Object");
        EXPECT_EQ(scene->Find(name + std::string("2"))->tag, "Player");
    }
    EXPECT_EQ(scene->Find("mole2")->Part(0)->tag, "Player");
    EXPECT_EQ(scene->Find("mole2")->at, (Vec2{2, 0}));
}

TEST_F(Scenes, APieceThatUsesItselfIsAMistake) {
    NewPlayer player;
    // Lets the piece's path lead to a file in the player's folder, where the test can write it.
    Files::fetched["art/pieces/test-snake.yaml"] = player.folder / "snake.yaml";
    Files::Replace(player.folder / "snake.yaml", "parts: {tail: {use: test-snake}}");
    EXPECT_EQ(Mistake("scene: {snake: {use: test-snake}}"), "art/pieces/test-snake.yaml:1: the piece 'test-snake' uses itself");
    // This map outlives the test and would lead later ones to the player's file.
    Files::fetched.clear();
}
