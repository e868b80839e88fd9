/*
 * Puts the drawings, pieces, people and sound names into numbered PNG pages. Each kind is first
 * gathered as Cells, pairs of a name and a picture; SheetCommand then cuts these into pages and
 * joins a title and a grid with Append. Pieces and people are photographed in a scene of their
 * own, for which PhotoOf resets the engine. The exit code is 1 if an error was logged on the way.
 */
#include "game/SheetCommand.h"

#include <iostream>

#include "engine/Engine.h"
#include "engine/Files.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Window.h"

using Cells = std::vector<std::pair<std::string, Bitmap>>;

static std::vector<std::string> FilesIn(const std::string& folder, const std::string& ending) {
    std::vector<std::string> names;
    for (auto& entry : std::filesystem::recursive_directory_iterator(Files::Installed(folder)))
        if (entry.path().extension() == ending && !entry.path().stem().string().starts_with("test-")) names.push_back(entry.path().stem());
    std::sort(names.begin(), names.end());
    return names;
}

// White drawings are seen on a pale ground.
static void LayOnGround(Bitmap& picture) {
    constexpr uint32_t GROUND[] = {250, 238, 226};  // blue, green, red
    for (uint32_t& pixel : picture.pixels) {
        // The colours are taken as already multiplied by their alpha, so the ground only fills
        // what is free: an empty pixel becomes FFE2EEFA, and half-clear white, 128 in each byte,
        // gets 250 * 127 / 255 = 124 more blue, 252 in all.
        uint32_t free = 255 - (pixel >> 24);
        for (int i = 0; i < 3; ++i) pixel += GROUND[i] * free / 255 << 8 * i;
        pixel |= 0xFF000000;
    }
}

// Each state of a drawing for itself.
static Cells Drawings() {
    constexpr int SIZE = 100;
    Cells cells;
    auto add = [&](const std::string& name) {
        auto& drawing = Pictures::Get(name);
        // The longer side becomes 100: 200 by 50 is painted as 100 by 25. A very thin drawing
        // still gets 1 pixel.
        Vec2 size = drawing.size * (SIZE / std::max(drawing.size.x, drawing.size.y));
        cells.emplace_back(name, Pictures::Paint(drawing, std::max(int(size.x), 1), std::max(int(size.y), 1)));
        LayOnGround(cells.back().second);
    };
    for (auto& name : FilesIn("art", ".svg")) {
        auto states = Pictures::Get(name).states;
        for (auto& state : states) add(name + "/" + state);
        if (states.empty()) add(name);
    }
    return cells;
}

static Bitmap PhotoOf(const std::string& thing, Vec2 size, float pixelsPerUnit) {
    Engine::Reset();
    LoadSceneText("scene: {ground: {shape: [20, 20], color: white, layer: BeforeDefault, order: -99999}, thing: " + thing + "}");
    Engine::SetScreenHeight(size.y);
    // Half a second of the scene goes by before the photo, in 30 frames of a sixtieth.
    for (int i = 0; i < 30; ++i) Engine::Frame(1 / 60.0f);
    return Window::Photo(pixelsPerUnit, size.x);
}

static Cells Pieces() {
    Cells cells;
    for (auto& name : FilesIn("art/pieces", ".yaml")) {
        try {
            cells.emplace_back(name, PhotoOf("{use: " + name + "}", {SCREEN_WIDTH, 10}, 24));
        } catch (const SceneError&) {            // it belongs to something else
            // One pixel, so that the name is on the sheet all the same.
            cells.emplace_back(name, Bitmap(1, 1));
        }
    }
    return cells;
}

static Cells People() {
    Cells cells;
    Node table = Node::Load("art/cast/people.yaml");
    for (auto& [name, row] : table["people"].Pairs())
        cells.emplace_back(name, PhotoOf("{person: " + name + ", at: [0, -1.2]}", {2.2f, 2.8f}, 50));
    return cells;
}

static Cells SoundNames() {
    Cells cells;
    for (auto& name : Audio::Names()) cells.emplace_back(name, Bitmap(1, 1));
    return cells;
}

static void Append(Bitmap& sheet, const Bitmap& part) {
    for (int y = 0; y < part.height; ++y) {
        auto row = part.pixels.begin() + long(y) * part.width;
        // A wider part is cut at the sheet's edge, and a narrower row is filled up with white:
        // 1884 pixels get 16 more on a sheet of 1900.
        sheet.pixels.insert(sheet.pixels.end(), row, row + std::min(part.width, sheet.width));
        sheet.pixels.resize(size_t(++sheet.height) * size_t(sheet.width), 0xFFFFFFFF);
    }
}

int SheetCommand(const std::string& file) {
    int errors = Log::ErrorCount();
    constexpr int WIDTH = 1900, HEIGHT = 2400, LETTER = 9, LABEL = 30;
    int page = 0;
    for (auto& [title, cells] : {std::pair("DRAWINGS (picture: …), beside those of the icon set", Drawings()), {"PIECES AND BACKGROUNDS (use: …)", Pieces()},
                                 {"PEOPLE (person: …)", People()}, {"SOUNDS (sounds: {…})", SoundNames()}}) {
        int widest = 0, highest = 0;
        for (auto& [name, picture] : cells) {
            widest = std::max({widest, picture.width, int(name.size()) * LETTER});
            highest = std::max(highest, picture.height);
        }
        // With cells 100 wide and 100 high this gives 1900 / 108 = 17 columns and 2400 / 130 = 18
        // rows, 306 to a page.
        int columns = WIDTH / (widest + 8), perPage = columns * (HEIGHT / (highest + LABEL));
        // Several pages, since many viewers refuse a picture that is higher than some thousand pixels.
        for (int from = 0; from < int(cells.size()); from += perPage) {
            Cells some(cells.begin() + from, cells.begin() + std::min(from + perPage, int(cells.size())));
            some.emplace_back("", Bitmap(widest, 1));  // room for the longest name
            Bitmap sheet(WIDTH, 0);
            Append(sheet, Window::Sheet({{title, Bitmap(WIDTH - 16, 1)}}, 1));
            Append(sheet, Window::Sheet(some, columns));
            // Pages are counted through all four kinds: sheet.png becomes sheet-1.png, sheet-2.png
            // and so on.
            sheet.Save(std::filesystem::path(file).replace_extension().string() + "-" + std::to_string(++page) + ".png");
        }
    }
    return Log::ErrorCount() == errors ? 0 : 1;
}
