// What holds for every screen, those to come included.
#include "game/ui/Buttons.h"
#include "tests/Game.h"

namespace {
using EveryScreen = GameTest;

// All that can be seen of it, and which buttons can be pressed.
void Describe(const SceneObject* object, const std::string& path, std::map<std::string, std::string>& seen) {
    if (!object->IsShownItself() || object->name.ends_with("Figure")) return;  // people breathe as they like
    std::ostringstream text;
    text << std::fixed << std::setprecision(2) << object->at.x << " " << object->at.y << " × " << object->scale.x << " " << object->scale.y << " turned " << object->turn;
    if (auto* group = object->Get<SortingGroup>()) text << " alpha " << group->alpha;
    if (auto* drawn = object->Get<Drawable>()) text << " colour " << drawn->color.r << " " << drawn->color.g << " " << drawn->color.b << " " << drawn->color.a;
    if (auto* label = object->Get<Label>()) text << " '" << label->Plain() << "'";
    if (auto* button = object->Get<Button>(); button && !button->isInteractable) text << " closed";
    seen[path] = text.str();
    int number = 0;
    for (auto* part : object->Parts()) Describe(part, path + "/" + part->name + "#" + std::to_string(number++), seen);
}

// A tap on its cross, the back key, or what the game does where neither is for the player.
void Leave(UIBase* screen, int way, const std::function<void(Vec2)>& tap) {
    if (way == 0)
        for (auto* cross : screen->object->GetInParts<CloseUIButton>())
            if (cross->IsOn()) tap(cross->object->WorldAt());
    if (way == 1) Input::onBack.Raise();
}

// What scrolls may lie outside for now.
TEST_F(EveryScreen, HasItsButtonsWithinTheScreen) {
    for (float height : {10.0f, 12.5f})
        for (auto& name : UIManager::Names()) {
            Open();
            Engine::SetScreenHeight(height);
            auto* screen = UIManager::Load(name);
            screen->ShowExampleAsync();
            Wait(3);
            Rect all = Rect::Around({}, {SCREEN_WIDTH + 0.02f, height + 0.02f});
            for (auto* button : screen->object->GetInParts<Button>()) {
                Rect place = DrawnInWorld(*button->object);
                if (button->IsOn() && place.Size().x > 0 && SortingGroup::ShowsAt(*button->object, place.Center()))
                    EXPECT_TRUE(all.Contains(place.min) && all.Contains(place.max))
                        << name << " " << button->object->name << " on a screen of height " << height << ": " << place.min.x << " " << place.min.y << " to " << place.max.x << " " << place.max.y;
            }
        }
}

TEST_F(EveryScreen, LooksTheSameHoweverItWasLeftBefore) {
    for (auto& name : UIManager::Names()) {
        Open();
        int errors = Log::ErrorCount();
        std::map<std::string, std::string> first;
        for (int way = 0; way < 3; ++way) {
            std::map<std::string, std::string> now;
            auto* screen = UIManager::Load(name);
            Random::Seed(1);                     // some screens leave things to chance
            screen->ShowExampleAsync();
            Wait(9);
            EXPECT_TRUE(screen->IsVisible()) << name;
            Describe(screen->object, name, now);
            if (way == 0) first = now;
            for (auto& [path, how] : first) EXPECT_EQ(now[path], how) << path;
            for (auto& [path, how] : now) EXPECT_TRUE(first.contains(path)) << path << " " << how;
            Leave(screen, way, [](Vec2 at) { Tap(at); });
            Wait(1);
            if (auto* next = UIManager::ActivePopup(); next && next != screen && screen != home) next->Close(), Wait(1);  // a level's
            if (!screen->IsVisible() || screen == home) continue;
            if (auto* popup = dynamic_cast<PopupBase*>(screen)) popup->Close();
            else home->NavigateFromActiveLayoutAsync();
            Wait(1);
        }
        EXPECT_EQ(Log::ErrorCount(), errors) << name;
    }
}
}
