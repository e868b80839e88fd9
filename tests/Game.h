// The whole game, and a hand that plays it.
#pragma once
#include <gtest/gtest.h>

#include "engine/Files.h"
#include "game/home/HomeLayout.h"
#include "game/play/LevelFile.h"
#include "game/play/LevelManager.h"
#include "game/won/MyAdjustEventManager.h"
#include "services/AdjustManager.h"
#include "services/FirebaseManager.h"
#include "services/InternetConnectionChecker.h"
#include "services/NtpTimeProvider.h"
#include "services/Settings.h"
#include "tests/Pictures.h"
#include "tests/Player.h"

class GameTest : public testing::Test {
protected:
    GameTest() {
        InternetConnectionChecker::isNetworkReachable = [] { return true; };  // wherever tests run
        Settings::Get().ads.consent = ConsentAnswer::Refuse;  // and nobody is asked
    }
    ~GameTest() override {
        Engine::Reset();
        Text::script = {};
        NtpTimeProvider::Stop();
        InternetConnectionChecker::Reset();
        FirebaseManager::Reset();
        AdjustEventManager::Reset();
        Files::fetched.clear();
    }

    // As if only so many daily levels had been made.
    void KeepDailyLevels(int count) {
        Files::fetched[LevelFile::PathOf(LevelFile::IdOf(LevelType::Daily, count + 1))] = player.folder / "nothing";
    }

    // The game as it is after its start, with what was saved (Store::Save).
    void Open() {
        Engine::Reset();
        Store::Load();
        AdjustEventManager::Reset();
        MyAdjustEventManager::Init();
        LoadScene("game/play/LevelManager.yaml");
        home = Get<HomeLayout>();
        home->ShowAsync();
        Wait(0.5f);
        Audio::TakeHistory();
    }
    static void WinLevels(int count, LevelType type = LevelType::Main) {
        auto& levels = LevelManager::GetLevelSupplier(type);
        for (int i = 0; i < count; ++i) levels.SucceedLevel(levels.ReachedLevelNo());
    }
    template <class T> static T* Get() { return *UIManager::GetUIAsync<T>().Handle()->value; }

    static void Wait(float seconds) {
        for (; seconds > 0; seconds -= 1 / 60.f) Engine::Frame(1 / 60.f);
    }
    // What is still to be seen of a level that is won.
    static void SeeTheEnd() {
        for (int tenths = 0; tenths < 100 && LevelManager::IsCurrentLevelPlaying; ++tenths) Wait(0.1f);
    }
    static void Tap(Vec2 at) {
        Input::Press(0, at);
        Wait(0.05f);
        Input::Release(0);
        Wait(0.05f);
    }
    static void Tap(UIBase* screen, const char* name) { Tap(screen->object->Find(name)->WorldAt()); }
    // One answer to what the phone asks.
    static void Answer(const char* button) {
        Wait(0.4f);
        ASSERT_TRUE(Scene::sheet);
        Tap(Scene::sheet->Find(button)->WorldAt());
        Wait(0.4f);
    }
    // An advertisement is there. Its reward is earned after five seconds.
    static void Watch() {
        Wait(0.3f);
        ASSERT_TRUE(Scene::sheet);
        Wait(5.2f);
        Tap(Scene::sheet->Find("cross")->WorldAt());
        Wait(0.5f);
        ASSERT_FALSE(Scene::sheet);
    }
    static void GiveUpHalfWay() {
        Wait(2.5f);
        for (auto* button : {"cross", "leave"}) {
            ASSERT_TRUE(Scene::sheet) << button;
            Tap(Scene::sheet->Find(button)->WorldAt());
        }
        Wait(1.5f);
        ASSERT_FALSE(Scene::sheet);
    }
    static void Swipe(Vec2 from, Vec2 by) {
        Input::Press(0, from);
        for (int i = 1; i <= 8; ++i) {
            Wait(1 / 60.f);
            Input::Move(0, from + by * (float(i) / 8));
        }
        Input::Release(0);
        Wait(1);
    }
    static void Back() {
        Input::Back();
        Wait(0.4f);
    }

    NewPlayer player;
    HomeLayout* home = nullptr;
};
