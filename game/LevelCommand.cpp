/*
 * Plays levels from the command line and tells whether they behave as their scene files say.
 * LevelCommand turns the words into LevelOptions and picks one of three ways: pictures of answers,
 * given steps or pictures, or a check of all the named levels through Job::DoAll. Each play gets a
 * LevelRun of its own, and stored plays are judged by Mistake. The exit status is 0 when all is
 * right, 1 when a level or the run fails, and 2 when the command can't be followed.
 */
#include "game/LevelCommand.h"

#include <iostream>

#include "engine/Files.h"
#include "engine/Jobs.h"
#include "engine/draw/Window.h"
#include "game/LevelRun.h"
#include "game/settings/LocalizationHelper.h"
#include "services/NtpTimeProvider.h"
#include "services/Settings.h"

static const char* const USAGE = R"(usage: ./level ID [--steps FILE] [--picture FILE.png] [--wait S] [--seed N]
  ID         12, d7, m3, a range like 1-24 or d1-d9, several like 3,d7,20-30, or all: plays the stored play-throughs
  --steps    plays these steps instead, and tells what is heard; - reads them from the input, /dev/null are none
  --picture  saves how the level starts, is won and is lost; with --steps, what the player sees after them, or its last
             moment when they end it; of several levels one sheet
  --answers  pictures of everybody who has something to say, when he is poked and given the wrong thing; of several
             levels one of each
  --areas    outlines in it what takes the finger, in blue, and what makes contact, in dashes of red
  --screen   long or wide: the picture of a long phone, or of a wide window
  --wait     how many seconds it goes on after these steps; 3 when nothing is said
  --language all texts in that one, like de; xx is English with accents, and longer: what it leaves alone can't be translated
  --seed     another run of chance
  --beside U plays each stored win with every drop so many units beside its aim, in four directions
  --slip U   does so with a finger that slips so far with every tap
  --random S taps and drags at random for S seconds of game time, to see whether anything breaks)";

struct LevelOptions {
    std::vector<std::string> ids;
    // Optional, because none and empty differ: without steps the stored plays are used, while an
    // empty file given as steps means that nothing is done.
    std::optional<std::string> steps, picture;
    std::optional<float> wait;
    Vec2 screen{SCREEN_WIDTH, 10};
    uint64_t seed = 1;
    // Zero means that this kind of play wasn't asked for.
    float random = 0, beside = 0, slip = 0;
    bool showsAreas = false, showsAnswers = false;
};

// Turns what was typed into ids, in the order given; an id named twice is played twice.
// "3,d7,20-30" is cut at its first comma, and both sides go through here again. A single word
// comes back unchecked, and LevelCommand asks later whether it exists.
static std::vector<std::string> Ids(const std::string& word) {
    auto all = LevelFile::All();
    if (word == "all") return all;
    if (size_t comma = word.find(','); comma != std::string::npos) {
        auto ids = Ids(word.substr(0, comma)), more = Ids(word.substr(comma + 1));
        ids.insert(ids.end(), more.begin(), more.end());
        return ids;
    }
    size_t dash = word.find('-');
    if (dash == std::string::npos) return {word};
    std::string from = word.substr(0, dash), to = word.substr(dash + 1);
    // What stands before the first digit tells the kind of level. "d1-d9" gives "d", 1 and 9, and
    // "d1-9" means the same; "1-24" gives an empty prefix, so only ids that begin with a digit
    // match.
    std::string prefix = from.substr(0, from.find_first_of("0123456789"));
    int first = std::atoi(from.c_str() + prefix.size()), last = std::atoi(to.c_str() + (to.starts_with(prefix) ? prefix.size() : 0));
    std::vector<std::string> ids;
    // Picked from the levels there are, so gaps in a range do no harm. A range that meets none
    // gives an empty list, which ends in the usage text.
    for (auto& id : all) {
        if (id.substr(0, id.find_first_of("0123456789")) != prefix) continue;
        if (int number = std::atoi(id.c_str() + prefix.size()); number >= first && number <= last) ids.push_back(id);
    }
    return ids;
}

using End = std::optional<LevelFinishStatus>;
static const char* Word(End end) { return !end ? "open" : *end == LevelFinishStatus::Success ? "won" : "lost"; }

// What a level's scene file has under win, lose, open and also, and how it should end.
struct StoredPlay {
    std::string name;
    Node steps;
    End end;
    // Set for clumsy plays: a drop beside its aim may decide the level sooner than the exact one,
    // and that is no mistake.
    bool mayEndEarly = false;
    // In seconds after the last step. An expected end gets up to 20, and the wait stops as soon as
    // it comes; a play that should stay open is watched for the full 5.
    float Patience() const { return end ? 20 : 5; }
};

static std::vector<StoredPlay> PlaysOf(const LevelFile& level) {
    std::vector<StoredPlay> plays = {{"win", level.win, LevelFinishStatus::Success}, {"lose", level.lose, LevelFinishStatus::Fail}, {"open", level.open, {}}};
    // Drops the plays that the scene file doesn't have. The ways under "also" are added after
    // this; they all have to win and are called "also 1", "also 2" and so on.
    std::erase_if(plays, [](auto& play) { return !play.steps; });
    int way = 0;
    if (level.also)
        for (auto& steps : level.also.Items()) plays.push_back({"also " + std::to_string(++way), steps, LevelFinishStatus::Success});
    return plays;
}

static std::string Told(const LevelRun& run) {
    char time[32];
    std::snprintf(time, sizeof time, " after %.1f s", run.Seconds());
    return Word(run.result) + std::string(time);
}

// Nothing when it ended as it should.
static std::string Mistake(const LevelRun& run, const StoredPlay& play) {
    // The wrong end is told first, since it weighs more than a needless step. An open play must
    // have no result at all.
    if (run.result != play.end) return std::string("  WRONG: it should be ") + Word(play.end);
    if (!run.isLastStepNeeded && !play.mayEndEarly) return "  WRONG: it was decided before the last step";
    return "";
}

static bool PlayStored(const LevelFile& level, const StoredPlay& play, const std::string& name, uint64_t seed) {
    // Errors are compared with the count from before, so only those of this play are held against
    // it. A play with the right end still fails when something was logged, such as LevelRun's
    // complaint about movement during a pause.
    int errors = Log::ErrorCount();
    LevelRun run(level.id, seed);
    run.Play(play.steps, play.Patience());
    bool isClean = Log::ErrorCount() == errors;
    std::string mistake = Mistake(run, play);
    std::cout << level.id << " " << name << ": " << Told(run) << mistake << (isClean ? "" : "  WITH ERRORS") << std::endl;
    return mistake.empty() && isClean;
}

static bool PlayAllStored(const std::string& id, uint64_t seed) {
    LevelFile level = LevelFile::Load(id);
    bool isRight = true;
    // With &= each stored play runs even after one has failed, so all mistakes of a level are told
    // together.
    for (auto& play : PlaysOf(level)) isRight &= PlayStored(level, play, play.name, seed);
    return isRight;
}

// Whether there are drags in it, or taps, that need not be exact.
static bool Has(const std::string& gesture, const Node& steps) {
    // Looks through lists and through the steps of several fingers. A step marked "exact" doesn't
    // count, so Clumsy leaves it as it is.
    if (steps.IsList()) return std::ranges::any_of(steps.Items(), [&](auto& step) { return Has(gesture, step); });
    return steps.IsMap() && ((steps[gesture] && !steps["exact"]) || Has(gesture, steps["fingers"]));
}

// Builds a copy of the steps in which each fitting one gets a "beside" entry: {tap: cat} with a
// miss of (0.3, 0) becomes {tap: cat, beside: [0.300000, 0.000000]}. The stored steps stay
// untouched, as they are needed again for the next direction.
static Node Clumsy(const std::string& gesture, const Node& steps, Vec2 miss) {
    if (steps.IsList()) {
        auto items = steps.Items();
        for (auto& item : items) item = Clumsy(gesture, item, miss);
        return Node::Of(std::move(items), steps);
    }
    if (!Has(gesture, steps)) return steps;
    auto pairs = steps.Pairs();
    // Replaces the value of the first pair, so "fingers" has to be the first key of its step.
    if (steps["fingers"]) pairs[0].second = Clumsy(gesture, pairs[0].second, miss);
    else pairs.emplace_back("beside", Node::Of({Node::Of(std::to_string(miss.x), steps), Node::Of(std::to_string(miss.y), steps)}, steps));
    return Node::Of(std::move(pairs), steps);
}

// Wins as it is stored, but with each drop or tap a bit beside its aim: to the right, to the left, above and below.
static bool PlayBeside(const std::string& id, const LevelOptions& options) {
    LevelFile level = LevelFile::Load(id);
    // When both are given, slip decides that taps are meant, and the larger of the two numbers is
    // the distance.
    std::string gesture = options.slip > 0 ? "tap" : "drag";
    // A win without such a gesture has nothing to try, and counts as right without a word.
    if (!Has(gesture, level.win)) return true;
    bool isRight = true;
    // The y axis points up. With 0.3 units the misses are (0.3, 0), (-0.3, 0), (0, 0.3) and (0,
    // -0.3).
    const std::pair<const char*, Vec2> SIDES[] = {{"right", {1, 0}}, {"left", {-1, 0}}, {"above", {0, 1}}, {"below", {0, -1}}};
    for (auto& [side, way] : SIDES) {
        StoredPlay play{"win", Clumsy(gesture, level.win, way * std::max(options.slip, options.beside)), LevelFinishStatus::Success, true};
        try {
            // A step that can't be done from one side throws. It is caught here, so that the
            // remaining sides are still tried.
            isRight &= PlayStored(level, play, std::string("beside, ") + side, options.seed);
        } catch (const SceneError& e) {
            std::cout << id << " beside, " << side << ": " << e.what() << std::endl;
            isRight = false;
        }
    }
    return isRight;
}

// Starts the level anew whenever it ends, until the time is over.
static bool PlayAtRandom(const std::string& id, const LevelOptions& options) {
    int errors = Log::ErrorCount(), runs = 0;
    for (float left = options.random; left > 0; ++runs) {
        // Every run has its own seed, counted up from the given one, so a failure can be repeated
        // with the same command.
        LevelRun run(id, options.seed + uint64_t(runs));
        run.PlayAtRandom(left, options.seed + uint64_t(runs));
        // Of 60 seconds, a run that ended after 12 leaves 48. At least 0.1 is taken off each time,
        // or a level that ends at once could keep this loop going for ever.
        left -= std::max(run.Seconds(), 0.1f);
    }
    // Winning or losing doesn't matter here, only whether errors were logged.
    bool isClean = Log::ErrorCount() == errors;
    std::cout << id << " random: " << runs << " runs" << (isClean ? "" : "  WITH ERRORS") << std::endl;
    return isClean;
}

static int PlayOnAllCores(const LevelOptions& options) {
    auto played = Job::DoAll(options.ids.size(), [&](size_t i) {
        // An exception makes only this level wrong; the others are still played.
        try {
            // Random play goes before clumsy play, and clumsy play before the stored ones.
            if (options.random > 0) return PlayAtRandom(options.ids[i], options);
            return options.beside > 0 || options.slip > 0 ? PlayBeside(options.ids[i], options) : PlayAllStored(options.ids[i], options.seed);
        } catch (const std::exception& e) {
            std::cout << options.ids[i] << ": " << e.what() << "\n";
            return false;
        }
    });
    // Of many levels only those are told that something is wrong with.
    std::string wrong;
    for (size_t i = 0; i < played.size(); ++i) {
        if (!played[i].isRight) wrong += " " + options.ids[i];
        // What a level said is kept back until now. It is printed for the wrong ones, or when
        // there was only one.
        if (!played[i].isRight || played.size() == 1) std::cout << played[i].said;
    }
    if (played.size() > 1) std::cout << (wrong.empty() ? std::to_string(played.size()) + " levels are as they should be" : "levels to mend:" + wrong) << "\n";
    return wrong.empty() ? 0 : 1;
}

// Draws a line wherever somebody else begins.
static void Outline(Bitmap& picture, float pixelsPerUnit, Color color, bool isDashed, const std::function<const void*(Vec2)>& who) {
    constexpr int STEP = 3;
    Vec2 middle{float(picture.width) / 2, float(picture.height) / 2};
    // From pixels to units around the middle, with y turned upwards: at 96 pixels per unit, a
    // point 96 to the right and 48 above is (1, 0.5).
    auto at = [&](int x, int y) { return who(Vec2{float(x) - middle.x, middle.y - float(y)} / pixelsPerUnit); };
    uint32_t pixel = 0xFF000000 | uint32_t(color.r * 255) << 16 | uint32_t(color.g * 255) << 8 | uint32_t(color.b * 255);
    // Starts with nobody everywhere, as does the left neighbour in each row, so whatever touches
    // the top or left edge of the picture gets a line there.
    std::vector<const void*> above(size_t(picture.width / STEP + 1));
    for (int y = 0; y + STEP <= picture.height; y += STEP) {
        const void* left = nullptr;
        for (int x = 0; x + STEP <= picture.width; x += STEP) {
            const void* here = at(x, y);
            // The exchange has to stay the first operand: it also remembers who is here for the
            // next block, and behind the || it would sometimes be skipped.
            bool isEdge = std::exchange(left, here) != here || above[size_t(x / STEP)] != here;
            // Dashes follow x + y: sums from 0 to 11 are left out, 12 to 23 are painted, and so
            // on.
            if (isEdge && (!isDashed || (x + y) / STEP / 4 % 2))
                for (int i = 0; i < STEP * STEP; ++i) picture.pixels[size_t((y + i / STEP) * picture.width + x + i % STEP)] = pixel;
            above[size_t(x / STEP)] = here;
        }
    }
}

static Bitmap PictureOf(const LevelRun& run, const LevelOptions& options) {
    float pixelsPerUnit = options.ids.size() > 1 ? 40 : 96;
    Bitmap picture = Window::Photo(pixelsPerUnit, options.screen.x);
    if (!options.showsAreas) return picture;
    Outline(picture, pixelsPerUnit, Color::Hex(0x1C6BFF), false, [&](Vec2 at) {
        SceneObject* touched = Input::TopmostAt(at);
        // What belongs to another scene, like the buttons around the level, counts as nobody.
        return touched && touched->scene == run.scene ? touched : nullptr;
    });
    for (auto* area : run.scene->root->GetInParts<Collider>())
        if (area->IsOn() && !area->holdsBackOnly)
            Outline(picture, pixelsPerUnit, Color::Hex(0xF8312F), true, [&](Vec2 at) { return area->Contains(at) ? area : nullptr; });
    return picture;
}

static int PlaySteps(const LevelOptions& options) {
    std::string text;
    // A lone dash reads the input to its end before anything is played.
    if (options.steps == "-") text.assign(std::istreambuf_iterator<char>(std::cin), {});
    else if (options.steps) text = Files::Read(*options.steps);
    Node steps = Node::Parse(text, options.steps.value_or("steps"));
    std::vector<std::pair<std::string, Bitmap>> pictures;
    bool isMany = options.ids.size() > 1, isRight = true;
    auto play = [&](const std::string& id, const Node& some, float patience, const std::string& words, const StoredPlay* stored = nullptr) {
        LevelRun run(id, options.seed, options.screen.y);
        // A wait from the command line replaces every patience, that of the stored plays too.
        run.Play(some, options.wait.value_or(patience));
        if (steps && !isMany) std::cout << run.heard;
        std::string mistake = stored ? Mistake(run, *stored) : "";
        std::cout << words << (words.empty() ? "" : " ") << Told(run) << mistake << "\n";
        isRight &= mistake.empty();
        if (!options.picture) return;
        // Lets the sign of the result appear before the photo is taken; without a result it does
        // nothing.
        run.PlayOut();
        pictures.emplace_back(words, PictureOf(run, options));
    };
    // With steps, each level plays them. Without any, this only shows how the level starts, after
    // 0.2 seconds; for a single level the stored plays follow below.
    for (auto& id : options.ids) play(id, steps, steps ? 3 : 0.2f, isMany ? id : options.steps ? "" : "start");
    if (!isMany && !options.steps)
        for (auto& stored : PlaysOf(LevelFile::Load(options.ids[0]))) play(options.ids[0], stored.steps, stored.Patience(), stored.name, &stored);
    // One picture is saved as it is, several go on a sheet with their words.
    if (options.picture) (pictures.size() == 1 ? pictures[0].second : Window::Sheet(pictures, 8)).Save(*options.picture);
    return isRight ? 0 : 1;
}

// What a player does to hear the answers that a scene file has for pokes, or for things that are dropped.
static void FindAnswers(const Node& things, std::vector<std::string>& pokes, std::vector<std::string>& drops) {
    for (auto& [name, thing] : things.Pairs()) {
        if (!thing.IsMap()) continue;
        // A thing with "each" stands for several numbered ones, and the first is asked: "egg"
        // becomes "egg1".
        std::string who = thing["each"] ? name + "1" : name;
        if (thing["answers"].IsMap())
            for (auto& [what, answer] : thing["answers"].Pairs()) {
                if (what == "poke") pokes.push_back("{tap: " + who + "}");
                else if (what != "drop" && what != "later") drops.push_back("{drag: [" + what + ", " + who + "]}");
            }
        if (thing["parts"].IsMap()) FindAnswers(thing["parts"], pokes, drops);
    }
}

static int ShowAnswers(const LevelOptions& options) {
    std::vector<std::pair<std::string, Bitmap>> pictures;
    for (auto& id : options.ids) {
        std::vector<std::string> pokes, drops;
        FindAnswers(Node::Load(LevelFile::PathOf(id))["scene"], pokes, drops);
        for (auto& some : {pokes, drops}) {
            int shown = 0;
            for (auto& step : some) {
                // Of many levels, one poke and one drop are enough. Only steps that brought a
                // balloon count, so others are tried until one does.
                if (options.ids.size() > 1 && shown == 1) break;
                // A new run for each step, so that no answer depends on the one before.
                LevelRun run(id, options.seed, options.screen.y);
                try {
                    run.Play(Node::Parse("[{wait: 0.5}, " + step + "]", "steps"), 0.5f);
                } catch (const SceneError&) {
                    continue;                    // not there yet
                }
                if (!run.scene->Find("balloon of answers")) continue;
                pictures.emplace_back(id + " " + step, PictureOf(run, options));
                ++shown;
            }
        }
    }
    Window::Sheet(pictures, 10).Save(*options.picture);
    return 0;
}

int LevelCommand(const std::vector<std::string>& words) {
    Log::isInfoOn = false;
    Settings::Get() = {};                        // no server has a say here
    NtpTimeProvider::Init();                     // the buttons around a level know which day it is
    LevelOptions options;
    for (size_t i = 0; i < words.size(); ++i) {
        // An option at the end without its value fits no branch and ends in the usage text. So
        // does a second word of ids after the first has named some.
        bool hasValue = i + 1 < words.size();
        if (words[i] == "--steps" && hasValue) options.steps = words[++i];
        else if (words[i] == "--picture" && hasValue) options.picture = words[++i];
        else if (words[i] == "--screen" && hasValue && words[i + 1] == "long") options.screen.y = 12.5f, ++i;
        else if (words[i] == "--screen" && hasValue && words[i + 1] == "wide") options.screen.x = 7.5f, ++i;
        else if (words[i] == "--language" && hasValue) {
            LocalizationHelper::Show(words[++i]);
            if (!exists(LocalizationHelper::FileOf(words[i]))) return std::cerr << "there are no texts for " << words[i] << "; tools/texts makes them\n", 2;
        }
        else if (words[i] == "--areas") options.showsAreas = true;
        else if (words[i] == "--answers") options.showsAnswers = true;
        else if (words[i] == "--wait" && hasValue) options.wait = std::stof(words[++i]);
        else if (words[i] == "--seed" && hasValue) options.seed = std::stoull(words[++i]);
        else if (words[i] == "--random" && hasValue) options.random = std::stof(words[++i]);
        else if (words[i] == "--beside" && hasValue) options.beside = std::stof(words[++i]);
        else if (words[i] == "--slip" && hasValue) options.slip = std::stof(words[++i]);
        else if (!words[i].starts_with('-') && options.ids.empty()) options.ids = Ids(words[i]);
        else return std::cerr << USAGE << "\n", 2;
    }
    if (options.ids.empty()) return std::cerr << USAGE << "\n", 2;
    // All ids are checked before the first is played, so a typing error at the end doesn't cost a
    // long run.
    for (auto& id : options.ids)
        if (!LevelFile::Exists(id)) return std::cerr << "there is no level " << id << "\n", 2;
    try {
        // Answers exist only as pictures. Without a file for them, the option changes nothing and
        // the levels are played as usual.
        if (options.showsAnswers && options.picture) return ShowAnswers(options);
        return options.steps || options.picture ? PlaySteps(options) : PlayOnAllCores(options);
    } catch (const std::exception& e) {
        return std::cerr << e.what() << "\n", 1;
    }
}
