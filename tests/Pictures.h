// Tests show what they see: with `tools/pictures FOLDER`, each KeepPicture("hints") on their way leaves hints.png there, as it
// looks on a phone, on a long one, and in a wide window.
#pragma once
#include "engine/Engine.h"
#include "engine/draw/Window.h"

inline void KeepPicture(const std::string& name) {
    const char* folder = std::getenv("BULBS_PICTURES");
    if (!folder) return;
    auto photo = [](float width, float height) {
        Engine::SetScreenHeight(height);
        Engine::Frame(0);                        // everything takes its place
        return Window::Photo(72, width);
    };
    auto longPhone = photo(SCREEN_WIDTH, 12.5f), wideWindow = photo(7.5f, 10), phone = photo(SCREEN_WIDTH, 10);
    Window::Sheet({{name, phone}, {"long", longPhone}, {"wide", wideWindow}}, 3).Save(std::string(folder) + "/" + name + ".png");
}
