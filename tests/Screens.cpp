// Screens are opened, pulled, pressed and left with a finger, as a player does.
#include <gtest/gtest.h>

#include "game/settings/FontLocalizer.h"
#include "game/ui/Buttons.h"
#include "game/ui/TaskOverlay.h"
#include "tests/Pictures.h"

namespace {
// Plays a finger on loaded screens: the fixture opens OneLayout, and the helpers press, pull and
// go back while the engine runs frames of 1/60 s. Screens come from UIManager, which also knows
// the active layout and popup; the tests check that state, Time::scale, the clicks counted, the
// sounds played and where things stand. Each test of the fixture starts with one open and the
// sound history empty.
class OneLayout : public LayoutBase {
public:
    FIELD(Button*, nextButton);
    FIELD(Scroll*, rows);
};
class OtherLayout : public LayoutBase {};
class OnePopup : public PopupBase {};
class OtherPopup : public PopupBase {};
// Gets no file in the fixture, so asking for it fails.
class Nowhere : public LayoutBase {};
// Not loaded by itself: it sits on the object inner in OtherLayout's scene.
class InnerPopup : public PopupBase {};

COMPONENT(OneLayout)
COMPONENT(OtherLayout)
COMPONENT(OnePopup)
COMPONENT(OtherPopup)
COMPONENT(Nowhere)
COMPONENT(InnerPopup)

class Screens : public testing::Test {
protected:
    Screens() {
        Engine::Reset();
        for (std::string name : {"OneLayout", "OtherLayout", "OnePopup", "OtherPopup"})
            UIManager::SetFile(name, "tests/scenes/" + name + ".yaml");
        one = Get<OneLayout>();
        one->ShowAsync();
        // Drops the sounds of opening, so a test hears only its own.
        Audio::TakeHistory();
    }
    ~Screens() override { Engine::Reset(); }

    // Reads the result without waiting, so the task has to be finished when GetUIAsync returns.
    // For a screen that can't be loaded the value is null.
    template <class T> static T* Get() {
        auto task = UIManager::GetUIAsync<T>();
        return *task.Handle()->value;
    }
    static void Wait(float seconds) {
        // Runs whole frames until the time is used up, so a wait shorter than a frame still takes
        // one.
        for (; seconds > 0; seconds -= 1 / 60.f) Engine::Frame(1 / 60.f);
    }
    static void Tap(Thing thing) {
        Input::Press(0, thing->WorldAt());
        Wait(0.05f);
        Input::Release(0);
        Wait(0.05f);
    }
    // Moves in ten equal steps, one frame apart. The rest before the release leaves the finger
    // without speed, so a list doesn't roll on; the second after it lets things settle.
    static void Pull(Vec2 from, Vec2 by) {
        Input::Press(0, from);
        for (int i = 1; i <= 10; ++i) {
            Wait(1 / 60.f);
            Input::Move(0, from + by * (float(i) / 10));
        }
        Wait(0.1f);
        Input::Release(0);
        Wait(1);
    }
    static void Back() {
        Input::Back();
        Wait(0.3f);
    }
    static SceneObject* In(UIBase* screen, const char* name) { return screen->object->Find(name); }
    OneLayout* one;
};

TEST_F(Screens, AreLoadedOnceAndHiddenAtFirst) {
    auto* other = Get<OtherLayout>();
    EXPECT_FALSE(other->IsVisible());
    EXPECT_EQ(other, Get<OtherLayout>());
    EXPECT_EQ(UIManager::ActiveLayout(), one);
    int errors = Log::ErrorCount();
    EXPECT_EQ(Get<Nowhere>(), nullptr);
    EXPECT_EQ(Log::ErrorCount(), errors + 1);
}

TEST_F(Screens, ANewLayoutLeadsBackToTheOneBefore) {
    auto* other = Get<OtherLayout>();
    other->NavigateFromActiveLayoutAsync();
    EXPECT_EQ(UIManager::ActiveLayout(), other);
    EXPECT_FALSE(one->IsVisible());
    Back();
    EXPECT_EQ(UIManager::ActiveLayout(), one);
    EXPECT_FALSE(other->IsVisible());
    EXPECT_EQ(Audio::TakeHistory(), std::vector<std::string>{"gen-click-close"});

    other->NavigateFromActiveLayoutAsync();
    Tap(In(other, "backButton"));
    EXPECT_EQ(UIManager::ActiveLayout(), one);
}

TEST_F(Screens, AButtonSinksButNotFromUnderTheFinger) {
    int clicks = 0;
    one->nextButton->onClick += [&] { ++clicks; };
    Rect area = one->nextButton->Get<Collider>()->WorldBounds();
    // The button moves down under the finger. Near the upper edge the finger would then lie above
    // it, but the click has to count.
    for (float edge : {area.min.y + 0.01f, area.max.y - 0.01f}) {
        Input::Press(0, {area.Center().x, edge});
        Wait(0.2f);
        Input::Release(0);
        Wait(0.1f);
    }
    EXPECT_EQ(clicks, 2);
}

TEST_F(Screens, TheBackKeyDoesNothingWhileInputIsLocked) {
    Get<OtherLayout>()->NavigateFromActiveLayoutAsync();
    UIManager::SetDisablerOverlay(true);
    Back();
    EXPECT_NE(UIManager::ActiveLayout(), one);
    EXPECT_TRUE(Audio::TakeHistory().empty());
}

TEST_F(Screens, APopupSlidesInAndStopsTheTime) {
    auto* popup = Get<OnePopup>();
    auto showing = popup->ShowAsync();
    EXPECT_EQ(popup->popupHolder->at.y, -150);
    EXPECT_EQ(UIManager::ActivePopup(), popup);
    EXPECT_EQ(UIManager::ActiveLayout(), one);
    EXPECT_EQ(Time::scale, 0);
    // Time::scale is 0 meanwhile, so the slide has to run on real time.
    Wait(0.25f);
    EXPECT_TRUE(showing.IsDone());
    EXPECT_NEAR(popup->popupHolder->at.y, 0, 0.01f);
    EXPECT_FALSE(popup->IsAnimating);

    // What lies below can't be pressed.
    int clicks = 0;
    one->nextButton->onClick += [&] { ++clicks; };
    Tap(one->nextButton);
    EXPECT_EQ(clicks, 0);
    Back();
    EXPECT_FALSE(popup->IsVisible());
    EXPECT_EQ(Time::scale, 1);
    Tap(one->nextButton);
    EXPECT_EQ(clicks, 1);
}

TEST_F(Screens, TimeStandsStillUntilTheLastPopupIsGone) {
    auto* popup = Get<OnePopup>();
    popup->ShowAsync();
    Wait(0.25f);
    auto* other = Get<OtherPopup>();
    other->ShowAsync();
    Wait(0.25f);
    EXPECT_EQ(UIManager::ActivePopup(), other);
    Back();
    EXPECT_EQ(UIManager::ActivePopup(), popup);
    EXPECT_EQ(Time::scale, 0);
    // The popup goes without being hidden and must set the time free all the same.
    UnloadScene(popup->object->scene);
    Wait(0.05f);
    EXPECT_EQ(Time::scale, 1);
    EXPECT_EQ(UIManager::ActivePopup(), nullptr);
}

TEST_F(Screens, WhoClosesAPopupEarlyNeedNotAskTwice) {
    auto* popup = Get<OnePopup>();
    popup->ShowAsync();
    Wait(0.05f);
    auto hiding = popup->HideAsync();
    ASSERT_TRUE(hiding.IsDone());
    // The task is done at once and says false: during the slide a call to hide is refused, not
    // kept for later.
    EXPECT_FALSE(*hiding.Handle()->value);
    Wait(0.5f);
    EXPECT_TRUE(popup->IsVisible());             // code is refused
    Back();

    popup->ShowAsync();
    Wait(0.05f);
    // Pressed during the slide, the button closes the popup only afterwards, so it is still
    // visible right after the tap.
    Tap(In(popup, "closeButton"));               // a player is heard
    EXPECT_TRUE(popup->IsVisible());
    Wait(0.5f);
    EXPECT_FALSE(popup->IsVisible());

    popup->ShowAsync();
    Back();
    Wait(0.3f);
    EXPECT_FALSE(popup->IsVisible());
}

TEST_F(Screens, APopupInsideALayoutWaitsWithIt) {
    auto* other = Get<OtherLayout>();
    other->NavigateFromActiveLayoutAsync();
    auto* inner = In(other, "inner")->Get<InnerPopup>();
    EXPECT_FALSE(inner->IsVisible());
    inner->ShowAsync();
    Wait(0.25f);
    EXPECT_TRUE(inner->IsFocused());

    // Leaving the layout takes its popup out of play and starts the time again; coming back
    // restores both without a new ShowAsync.
    one->NavigateFromActiveLayoutAsync();
    EXPECT_EQ(UIManager::ActivePopup(), nullptr);
    EXPECT_EQ(Time::scale, 1);
    other->NavigateFromActiveLayoutAsync();
    EXPECT_TRUE(inner->IsFocused());
    EXPECT_EQ(Time::scale, 0);
    Tap(In(inner, "closeButton"));
    Wait(0.3f);
    EXPECT_EQ(UIManager::ActivePopup(), nullptr);
    EXPECT_TRUE(other->IsFocused());
}

TEST_F(Screens, ButtonsSinkClickAndCanBeSwitchedOff) {
    int clicks = 0;
    one->nextButton->onClick += [&] { ++clicks; };
    float rest = one->nextButton->object->WorldAt().y;
    Input::Press(0, one->nextButton->object->WorldAt());
    Wait(0.05f);
    EXPECT_LT(one->nextButton->object->WorldAt().y, rest);
    Input::Move(0, {2.5f, 4});                   // thought better of it
    Input::Release(0);
    Wait(0.05f);
    EXPECT_EQ(clicks, 0);
    Tap(one->nextButton);
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(Audio::TakeHistory(), std::vector<std::string>{"gen-click"});

    one->nextButton->isInteractable = false;
    Tap(one->nextButton);
    one->nextButton->isInteractable = true;
    auto* group = one->object->Add<ButtonGroup>();
    group->isInteractable = false;
    // Under a group that is off, taps are kept, but two of them make one click later. The tap on
    // the button switched off by itself was lost.
    Tap(one->nextButton);
    Tap(one->nextButton);
    EXPECT_EQ(clicks, 1);
    group->isInteractable = true;                // the player need not ask again
    Wait(0.05f);
    EXPECT_EQ(clicks, 2);
}

TEST_F(Screens, ListsArePulledWithoutPressingWhatIsInThem) {
    int clicks = 0;
    for (auto* button : one->rows->object->GetInParts<Button>()) button->onClick += [&] { ++clicks; };
    Vec2 middle = one->rows->object->WorldAt();
    Wait(0.05f);
    // Six rows of 200 and five gaps of 24 make 1320; less the 600 of the view, 720 are left to
    // scroll.
    EXPECT_FLOAT_EQ(one->rows->Length(), 6 * 200 + 5 * 24 - 600);
    Pull(middle, {0, 1});
    EXPECT_GT(one->rows->Position(), 150);
    EXPECT_EQ(clicks, 0);
    Tap(one->rows);
    EXPECT_EQ(clicks, 1);
    // A finger on a list that rolls out stops it.
    Input::Press(0, middle);
    // Quick steps downwards and a release without a rest: the list rolls back towards its start.
    for (int i = 1; i <= 5; ++i) {
        Input::Move(0, middle - Vec2{0, 0.2f} * float(i));
        Wait(1 / 60.f);
    }
    Input::Release(0);
    Wait(0.05f);
    Input::Press(0, middle);
    Wait(0.05f);
    float caught = one->rows->Position();
    Input::Release(0);
    Wait(0.5f);
    EXPECT_NEAR(one->rows->Position(), caught, 1);
    // Above 0 the list had not yet come to its start, so it was the finger that stopped it.
    EXPECT_GT(caught, 0);
    Pull(middle, {0, 6});                        // no further than its end
    EXPECT_FLOAT_EQ(one->rows->Position(), one->rows->Length());

    // The phone asks something while a finger is on the list. The next finger finds it free.
    Input::Press(1, middle);
    Wait(0.05f);
    Scene* sheet = LoadSceneText("scene: {}");
    Engine::OpenSheet(sheet);
    Wait(0.05f);
    Input::Release(1);
    UnloadScene(sheet);
    Wait(0.05f);
    Pull(middle, {0, -1});
    EXPECT_LT(one->rows->Position(), one->rows->Length() - 100);
    Pull(middle, {0, 6});

    // The first row has left the view: what is cut off takes no press.
    clicks = 0;
    Tap(In(one, "row1"));
    EXPECT_EQ(clicks, 0);

    // Turn tells whether a list lies under the point. The 20 goes beyond the start, and the
    // position stops at 0.
    EXPECT_TRUE(Scroll::Turn(middle, 20));
    Wait(1);
    EXPECT_EQ(one->rows->Position(), 0);
    EXPECT_FALSE(Scroll::Turn({0, -4}, 1));
    // Half the view is 300, so this offset brings row3 to the middle, not to the upper edge.
    ScrollVerticallyTo(one->rows, In(one, "row3"), -300);
    EXPECT_NEAR(In(one, "row3")->WorldAt().y, middle.y, 0.001f);
}

TEST_F(Screens, CardsComeToRestInFront) {
    Scene* scene = LoadScene("tests/scenes/WidgetsLayout.yaml");
    scene->root->Add<Canvas>();
    Wait(0.05f);
    auto* cards = scene->Find("cards")->Get<Carousel>();
    EXPECT_EQ(cards->Front(), 0);
    KeepPicture("widgets");
    Pull({2.5f, 0.5f}, {-5, 0});                 // however far: one at a time
    EXPECT_EQ(cards->Front(), 1);
    EXPECT_NEAR(scene->Find("main")->WorldAt().x, 0, 0.001f);
    Tap(scene->Find("daily"));                   // the one at the side is asked for
    Wait(1);
    EXPECT_EQ(cards->Front(), 2);
}

TEST_F(Screens, AGridMakesOnlyWhatIsSeen) {
    Scene* scene = LoadSceneText(R"(
scene:
  levels: {scroll: Down, grid: 4, gap: 20, size: [980, 1000], parts: {cell: {frame: white, label: "", size: 230}}}
)");
    scene->root->Add<Canvas>();
    auto* grid = scene->Find("levels")->Get<Grid>();
    Wait(0.05f);
    grid->Fill(580, [](SceneObject* item, int index) { item->Get<Label>()->Set(std::to_string(index + 1)); });
    auto seen = [&] {
        std::set<int> numbers;
        for (auto* label : grid->object->GetInParts<Label>())
            if (label->IsOn()) numbers.insert(std::stoi(label->text));
        return numbers;
    };
    EXPECT_EQ(*seen().begin(), 1);
    // 580 items in 4 columns make 145 rows of 230 + 20; the last needs no gap, and the view takes
    // 1000.
    EXPECT_FLOAT_EQ(scene->Find("levels")->Get<Scroll>()->Length(), 145 * 250 - 20 - 1000);
    // Far beyond the end: the position is held at the length, so the last item is in view.
    scene->Find("levels")->Get<Scroll>()->MoveTo(1e6f);
    EXPECT_EQ(*seen().rbegin(), 580);
    // 24 allows six rows of four, where the view holds about four.
    EXPECT_LE(seen().size(), 24u);
    EXPECT_LE(grid->object->Parts().size(), 40u);
}

TEST_F(Screens, TheBusyOverlayShowsItselfOnlyWhenItTakesLonger) {
    auto* overlay = Get<TaskOverlay>();
    auto* spinner = In(overlay, "_loadingIcon");
    overlay->Show();
    Wait(0.3f);
    EXPECT_FALSE(spinner->IsShown());
    // Back waits too, so 0.6 s have gone by after it and 0.9 s at the next check of the spinner.
    Back();
    EXPECT_TRUE(overlay->IsVisible());
    Wait(0.3f);
    EXPECT_TRUE(spinner->IsShown());
    auto* bar = In(overlay, "_progressBar");
    EXPECT_FALSE(bar->IsShown());
    overlay->UpdateProgress(0.5f);
    EXPECT_TRUE(bar->IsShown());
    EXPECT_FLOAT_EQ(bar->Get<Bar>()->value, 0.55f);
    overlay->Show(true);
    EXPECT_FALSE(spinner->IsShown());
    overlay->Hide();
    EXPECT_EQ(Time::scale, 1);

    // Hidden before the spinner was due, so its delay must not bring it up afterwards.
    overlay->Show();
    Wait(0.2f);
    overlay->Hide();
    Wait(0.5f);
    EXPECT_FALSE(spinner->IsShown());
}

TEST_F(Screens, TallPhonesHaveMoreRoomBetweenTopAndBottom) {
    SceneObject* button = one->nextButton->object;
    Wait(0.05f);
    // The place hangs on the lower edge: -5 for a height of 10, -6.25 for 12.5, with 275 points
    // above it in both.
    EXPECT_NEAR(button->WorldAt().y, -5 + 275 / POINTS, 0.001f);
    Engine::SetScreenHeight(12.5f);
    Wait(0.05f);
    EXPECT_NEAR(button->WorldAt().y, -6.25f + 275 / POINTS, 0.001f);
}

TEST_F(Screens, TextsRunInTheDirectionOfTheLanguageNotOfTheirFirstWord) {
    Scene* scene = LoadScene("tests/scenes/Languages.yaml");
    scene->root->Add<Canvas>();
    Text* text = scene->Find("mixed")->Get<Text>();
    // Sets the language first, then compares the middles of the first two spans, so each answer
    // belongs to the language asked for.
    auto isFirstWordLeft = [&](const char* language) {
        FontLocalizer::UpdateFontInfo(language);
        return text->SpanBounds(0).Center().x < text->SpanBounds(1).Center().x;
    };
    KeepPicture("languages");
    EXPECT_FALSE(isFirstWordLeft("he"));
    EXPECT_TRUE(isFirstWordLeft("xx"));          // not listed: like English
    EXPECT_TRUE(isFirstWordLeft("en"));
    text->Set("<style=now>1</style> / <style=all>3</style>");
    EXPECT_TRUE(isFirstWordLeft("he"));          // numbers alone are read from the left everywhere
    // Text::script is static and would outlive the test.
    Text::script = {};
}

TEST(Clock, HasNoDays) {
    // 3600 + 23 * 60 + 45 = 5025; the fraction is dropped.
    EXPECT_EQ(ClockText(5025.9), "01:23:45");
    // A whole day is 86400 s and falls away, which leaves 61 s.
    EXPECT_EQ(ClockText(86400 + 61), "00:01:01");
    EXPECT_EQ(ClockText(-3), "00:00:00");
}
}
