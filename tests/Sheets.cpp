// What lies over the whole game, as a phone shows an advertisement or its store: the game stands still, and goes on as if
// nothing had been.
#include <gtest/gtest.h>

#include "engine/draw/Window.h"
#include "engine/touch/Steps.h"
#include "puzzle/Tools.h"

namespace {
// Collects what the handlers hear in the order they hear it, so one comparison checks both the
// words and their order.
std::string s_log;

// Frames and physics steps go into one number, so if it has not changed, neither of them ran.
class CountsFrames : public Component {
public:
    int frames = 0;
    void OnFrame() override { ++frames; }
    void OnPhysicsStep() override { ++frames; }
};

class HearsClicks : public Component {
public:
    int clicks = 0;
    void OnRelease(const Touch&, bool isOverSameObject) override { clicks += isOverSameObject; }
};

class AnswersBack : public Component {
public:
    void OnBack() override { s_log += "back "; }
};

struct Sheets : testing::Test {
    Scene* game = nullptr;
    Event<bool>::Id pauses = Window::onPause += [](bool isPaused) { s_log += isPaused ? "pause " : "resume "; };
    void SetUp() override {
        Engine::Reset();
        // Cleared after the reset, since resetting with a sheet still open says "resume".
        s_log.clear();
        game = LoadSceneText(R"(scene:
          counter: {}
          cat: {}
          popup: {SortingGroup: {layer: Interface, order: 50000}}
          ball: {at: [2, 2], area: {circle: 0.3, solid: yes}, Body: {}}
          bone: {at: [-1, 0], area: {circle: 0.5}, Dragger: {autoResetPositionOnRelease: yes}}
        )", "game");
    }
    // Without taking the handler away, the next test would add a second one and each word would be
    // logged twice.
    void TearDown() override {
        Engine::Reset();
        Window::onPause -= pauses;
    }
    // Frames of 0.02 seconds, rounded to a whole number: 0.1 seconds are 5 frames.
    static void Run(float seconds) {
        for (int i = 0; i < std::lround(seconds * 50); ++i) Engine::Frame(0.02f);
    }
    static void Play(const std::string& steps) {
        StepPlayer player(Node::Parse(steps, "steps"));
        while (player.Frame()) Engine::Frame(0.02f);
    }
    // Runs one frame after asking for the sheet. That frame still belongs to what lies below, so
    // the game's clock moves by 0.02 before it stands still.
    static Scene* Open(const std::string& name = "sheet") {
        Scene* sheet = LoadSceneText("scene: {cross: {area: {circle: 1}, Toucher: {}}, clip: {}}", name);
        sheet->root->Add<AnswersBack>();
        Engine::OpenSheet(sheet);
        Engine::Frame(0.02f);
        return sheet;
    }
};
}

TEST_F(Sheets, TheWholeGameStandsStillAndGoesOnAsIfNothingHadBeen) {
    auto* counter = game->Find("counter")->Add<CountsFrames>();
    std::string done;
    auto does = [&](const char* what) { return [&done, what] { done += what; }; };
    // Together with the calls below, this starts one wait of each sort before any sheet opens.
    // Each adds its own letter to done, so a wait that runs on under a sheet gives itself away.
    auto wait = [&](auto seconds, const char* what) -> Task<> {      // of nobody
        co_await seconds;
        done += what;
    };
    wait(Seconds(0.5), "s");
    wait(RealSeconds(0.5), "r");
    wait(NextPhysicsStep(), "p");
    After(0.5f, does("t"), true);
    MoveTo(game->Find("cat"), {1, 0}, 0.5f).OnComplete(does("m")).SetRealTime();
    WaitAndDoRealtime(counter, 0.5f, does("w"));
    auto back = Input::onBack += does("back");
    // The second round opens the sheet while the game has stopped its own time and locked the
    // input. The sheet must move and take touches all the same, and leave both settings as they
    // were.
    for (bool isPopupOpen : {false, true}) {
        SCOPED_TRACE(isPopupOpen);
        Time::scale = isPopupOpen ? 0 : 1;
        Input::isLocked = isPopupOpen;
        Scene* sheet = Open();
        // Cleared only now, because the opening frame was the game's and may have finished the
        // wait for the physics step.
        done.clear();
        s_log.clear();
        Engine::Post(does("posted"));
        double now = Time::now, realNow = Time::realNow, sceneNow = game->now;
        int frames = counter->frames;
        Vec2 ball = game->Find("ball")->at;
        MoveTo(sheet->Find("clip"), {2, 0}, 1);
        int taps = 0;
        sheet->Find("cross")->Get<Toucher>()->onClick += [&] { ++taps; };
        // The step back must reach the sheet's AnswersBack, which writes to s_log, and not the
        // game's Input::onBack, which would write to done.
        Play("[{tap: cross}, back, {wait: 1}]");
        EXPECT_EQ(taps, 1);
        EXPECT_TRUE(IsInFront(*sheet->Find("clip"), *game->Find("popup")));
        EXPECT_EQ(sheet->Find("clip")->at.x, 2);             // the sheet itself lives
        EXPECT_EQ(s_log, "back ");
        EXPECT_EQ(done, "");
        EXPECT_EQ(counter->frames, frames);
        EXPECT_EQ(game->Find("ball")->at, ball);
        UnloadScene(sheet);
        // The first frame after closing only says "resume"; all three clocks still show their old
        // values. What was posted meanwhile has its turn by the frame after.
        Engine::Frame(0.02f);
        EXPECT_EQ(s_log, "back resume ");
        EXPECT_EQ(std::tuple(Time::now, Time::realNow, game->now), std::tuple(now, realNow, sceneNow));
        EXPECT_EQ(std::pair(Time::scale, Input::isLocked), std::pair(isPopupOpen ? 0.0f : 1.0f, isPopupOpen));
        Engine::Frame(0.02f);
        EXPECT_EQ(done, "posted");
    }
    Time::scale = 1;
    Run(0.6f);
    // The search starts at 6 to skip the word "posted", which has an s and a t of its own. The p
    // is not looked for, as that wait was over before done was last cleared.
    for (char what : std::string("srtmw")) EXPECT_NE(done.find(what, 6), std::string::npos) << what;
    Input::onBack -= back;
}

TEST_F(Sheets, AFingerThatIsLiftedMeanwhileLetsGoAfterwards) {
    SceneObject* bone = game->Find("bone");
    auto* heard = bone->Add<HearsClicks>();
    Input::Press(0, {-1, 0});
    Run(0.1f);
    Input::Move(0, {1, 0});
    Run(0.2f);
    EXPECT_NEAR(bone->at.x, 1, 0.01f);
    Scene* sheet = Open();
    // The game must not hear of this until the sheet has gone: the bone is still being dragged in
    // the checks below.
    Input::Release(0);
    Run(0.1f);
    int taps = 0;
    sheet->Find("cross")->Get<Toucher>()->onClick += [&] { ++taps; };
    // The sheet counts its touches apart from the game's, so finger 0 can tap the cross while the
    // bone still holds on to it.
    Input::Press(0, {});                                     // the same finger again
    Run(0.1f);
    Input::Release(0);
    Run(0.1f);
    EXPECT_EQ(taps, 1);
    EXPECT_TRUE(bone->Get<Dragger>()->IsDragging);
    UnloadScene(sheet);
    Run(1);
    EXPECT_FALSE(bone->Get<Dragger>()->IsDragging);
    EXPECT_NEAR(bone->at.x, -1, 0.01f);                      // it has slid home
    // The late release ends the drag but is no click on the bone.
    EXPECT_EQ(heard->clicks, 0);
    Input::Press(0, {-1, 0});
    Run(0.1f);
    EXPECT_TRUE(bone->Get<Dragger>()->IsDragging);
}

TEST_F(Sheets, SheetsLieOverEachOtherAndTheGameIsToldOnce) {
    // Closes the two sheets in either order; the game must notice no difference.
    for (bool lowerFirst : {false, true}) {
        s_log.clear();
        double now = Time::now + 0.02;                       // the frame in which it opens is the game's
        Scene *lower = Open(), *upper = Open("upper");
        double before = lower->now;
        // The game has been told of a pause already, so putting the window away and fetching it
        // back must add no word to the log.
        Window::Pause(true);                                 // and the window is put away
        Window::Pause(false);
        Run(0.5f);
        EXPECT_EQ(lower->now, before);
        EXPECT_GT(upper->now, 0.45);
        for (Scene* scene : {lowerFirst ? lower : upper, lowerFirst ? upper : lower}) {
            // Checked before each closing: with one of the two sheets gone, the game is still
            // paused.
            EXPECT_EQ(s_log, "pause ");
            UnloadScene(scene);
            Run(0.1f);
        }
        EXPECT_EQ(s_log, "pause resume ");
        // Five frames follow the last closing. The first only gives the game back, and the other
        // four move its clock by 0.08.
        EXPECT_NEAR(Time::now, now + 0.08, 1e-6);
        EXPECT_EQ(Scene::sheet, nullptr);
    }
    Open();
    Engine::Reset();                                         // a test that ends in the middle spoils no other
    EXPECT_EQ(Scene::sheet, nullptr);
    // The log still holds the words of the last round, so only its end is compared.
    EXPECT_TRUE(s_log.ends_with("pause resume "));
}
