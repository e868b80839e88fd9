// Tests show what they see: with `tools/pictures FOLDER`, each KeepPicture("hints") on their way leaves hints.png there, as it
// looks on a phone, on a long one, and in a wide window, and each KeepFilm("hints") shows how it comes.
#pragma once
#include "engine/Engine.h"
#include "engine/draw/Window.h"

inline void KeepPicture(const std::string& name) {
    const char* folder = std::getenv("BULBS_PICTURES");
    if (!folder) return;
    Juice::Settle();
    auto photo = [](float width, float height) {
        float whole = Window::Fit(height / width);
        Engine::Frame(0);                        // everything takes its place
        return Window::PhotoOfAll(72 * height / whole, height / width);
    };
    auto longPhone = photo(SCREEN_WIDTH, 12.5f), wideWindow = photo(7.5f, 10), phone = photo(SCREEN_WIDTH, 10);
    Window::Sheet({{name, phone}, {"long", longPhone}, {"wide", wideWindow}}, 3).Save(std::string(folder) + "/" + name + ".png");
}

// How it moves: a row of pictures, a tenth of a second apart.
inline void KeepFilm(const std::string& name, int pictures = 10) {
    const char* folder = std::getenv("BULBS_PICTURES");
    if (!folder) return;
    std::vector<std::pair<std::string, Bitmap>> film;
    for (int i = 0; i < pictures; ++i) {
        for (int frame = 0; frame < 6; ++frame) Engine::Frame(1 / 60.f), SeenInOrder();
        film.push_back({std::to_string(i + 1), Window::Photo(40)});
    }
    Window::Sheet(film, 10).Save(std::string(folder) + "/" + name + ".png");
}
