// Draws on the graphics card. Everything becomes triangles with colours and a piece of a page on them. Pages keep
// pictures and letters in the sizes in which they are seen, so they are crisp and a whole scene takes few calls.
#pragma once
#include <functional>
#include <memory>
#include <span>
#include <unordered_map>
#include <vector>

#include "engine/draw/Draw.h"
#include "engine/draw/Pictures.h"

// A picture or a letter on a page.
struct Stamp {
    int page = -1;                               // -1: nothing is to be seen
    Rect onPage;                                 // from 0 to 1; min is the upper left corner
    Rect covers;                                 // what it shows of the whole, mostly 0 to 1; empty edges are left out
    struct Key {
        const void* what;
        uint32_t part, size;
        bool operator==(const Key&) const = default;
    };
};

constexpr Rect WHOLE{{0, 0}, {1, 1}};

class Painter {
public:
    Painter();                                   // there must be a current GL context, which outlives it

    // Draws all scenes as they are now, [0, 0] in the middle above the strip: into the window, up to a number of units
    // across, or into a bitmap, which may leave the strip out.
    void DrawScenes(int width, int height, float pixelsPerUnit, float unitsAcross);
    void KeepScenes(int width, int height, float pixelsPerUnit, float unitsAcross);  // to be drawn over later ones
    void DrawKept(float part);                   // what is left of them around a hole that grows
    Bitmap Photo(int width, int height, float pixelsPerUnit, float strip);

    // For drawables. Places are in the object's own space; colours are tinted by the drawable's.
    float PixelsPerUnit() const { return _pixelsPerUnit; }
    void Tint(Color color) { _color = color; }   // instead
    void Within(const Affine& place) { _toClip = _objectToClip * place; }  // what follows is drawn there
    Rect View() const { return _toClip.Inverse().Around({{-1, -1}, {1, 1}}); }  // the whole window

    const Stamp& StampOf(const Drawing& drawing, Vec2 size);  // for the whole picture drawn in that size
    // `paint` is called when there is none yet; it leaves an empty frame of one pixel around what it says to cover.
    const Stamp& StampOf(const Stamp::Key& key, const std::function<Bitmap(Rect& covers)>& paint);
    // Sizes go up in steps, so that a growing thing isn't painted anew in every frame.
    static float SizeInSteps(float pixels);
    // Stretches the whole, or a part of it, over a place; mirrored when the place is inside out.
    void Draw(const Stamp& stamp, Rect place, Rect part = WHOLE, Color tint = WHITE);

    struct Corner { Vec2 at; Color color; };
    // Rings with as many corners each, from the innermost outwards. Colours run from one to the next.
    void DrawRings(std::span<const std::vector<Corner>> rings);
    // Rows of corners, each joined to the next.
    void DrawRows(std::span<const Corner> corners, int perRow);

private:
    struct Vertex { Vec2 at, onPage; uint32_t color; };
    struct Page {
        struct Shelf { int top, height, end; };
        unsigned texture;
        int width, height;
        long lastUse;
        std::vector<Shelf> shelves;
    };
    struct KeyHash { size_t operator()(const Stamp::Key& key) const; };
    struct Canvas;

    struct Room { int page, x, y; };

    void Aim(unsigned buffer, int width, int height, float pixelsPerUnit, int shownWidth, float strip, bool isUpsideDown);
    void Enter(const Affine& space, Color color, MaskUse masked);
    void CutTo(const Rect& scene, const Rect& soft);
    void DrawAll();
    void DrawMasks(const Scene& scene);
    void Use(int page);
    uint16_t Add(Vec2 at, Vec2 onPage, Color color);
    void Join(int a, int b, int c, int d);
    void Flush();
    Vec2 WhiteSpot();
    void Put(const Bitmap& bitmap, Rect covers, Stamp& stamp);
    Room FindRoom(int width, int height);
    void AddPage(int width, int height);

    std::vector<Page> _pages;
    std::unordered_map<Stamp::Key, Stamp, KeyHash> _stamps;
    std::vector<Vertex> _vertices;
    std::vector<uint16_t> _triangles;
    int _page = 0;
    long _frame = 0;

    Affine _toClip, _objectToClip, _sceneToClip;
    Color _color;
    float _alpha = 1;                            // of the groups around it
    Rect _cut = EVERYWHERE, _soft;
    Rect _edges, _fades;                         // the same in pixels
    float _pixelsPerUnit = 1, _scenePixelsPerUnit = 1;
    unsigned _buffer = 0;
    int _width = 0, _height = 0, _shownWidth = 0;

    unsigned _plain, _withMasks = 0, _withSoftEdges = 0;  // shaders
    MaskUse _masked = MaskUse::None;
    std::unique_ptr<Canvas> _masks, _kept;
    const Scene* _masksOf = nullptr;
};
