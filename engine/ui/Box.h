// Where the parts of a screen lie. Lengths are points: a screen is 1080 wide and 1920 high at 9:16, higher on tall phones.
//
//     title: {label: Shop, pin: Top, at: [0, -120]}              # 120 below the middle of the upper edge
//     panel: {frame: white, size: [-80, 900]}                    # as wide as what it lies in, less 80
//     buttons: {list: Across, gap: 30, pin: Bottom, at: [0, 60], parts: {…}}
//
// Boxes are laid out before each picture, so what is shown, hidden or filled needs no further word.
#pragma once
#include "engine/Engine.h"

ENUM(Side, Center, Left, Right, Top, Bottom, TopLeft, TopRight, BottomLeft, BottomRight)
Vec2 PlaceOf(Side side);                     // from -1 to 1

constexpr float POINTS = 1080 / SCREEN_WIDTH;  // in one scene unit

// Every part that has a widget, or says `pin`, has one of these.
class Box : public Component {
public:
    Side pin = Side::Center;                 // this side of it lies on the same side of what it lies in; `at` moves it away
    // Above 0: that many points. 0 or less: that much less than what it lies in. Not said: what its content needs, or all.
    Vec2 size{NAN, NAN};
    void ReadFields(FieldReader& read) override;

    Vec2 Size() const { return _size; }      // as it was laid out last
    Vec2 Wanted(Vec2 room) const;            // in so much room
    void LayOut(Vec2 room);                  // by its side
    void Place(Vec2 size, Vec2 middle);      // there
    void LayOutParts();                      // now, for who can't wait for the next picture

private:
    Vec2 _size;
};

// The ground of a screen, on the root of its scene: in the middle of the window, over the game's scenes.
class Canvas : public Component {
public:
    void OnAdded() override;
    void OnShown() override { LayOut(); }
    void OnAfterFrame() override { LayOut(); }
    void LayOut();
};

// `growsTo: 1.2`: where a long phone has more room, it is larger, up to so much.
class Growing : public Component {
public:
    FIELD(float, growsTo) = 1.2f;
    void OnShown() override { OnAfterFrame(); }
    void OnAfterFrame() override;
};

// A component that takes its size from the box beside it.
class Fitting {
public:
    virtual ~Fitting() = default;
    virtual Vec2 Needs(Vec2 /*said*/, Vec2 /*room*/) { return {}; }  // of what is not said; 0: whatever there is
    virtual void Fit(Vec2 size) = 0;
protected:
    static Box& BoxFor(FieldReader& read);   // the one on the same object, read
};

// Brings the shown parts of its object into order.
class Arranger : public Component, public Fitting {
public:
    float gap = 24;
    virtual float LayOutParts(Vec2 size, float scrolled) = 0;  // gives the length of all, the way they scroll
    void Fit(Vec2) override {}
protected:
    std::vector<Box*> Boxes() const;
};

ENUM(Way, Down, Across)

// `list: Across`: one part after the other, in the middle unless it scrolls. What has no room in a row goes on below.
class List : public Arranger {
public:
    Way list = Way::Down;
    void ReadFields(FieldReader& read) override;
    Vec2 Needs(Vec2 said, Vec2 room) override;
    float LayOutParts(Vec2 size, float scrolled) override;

private:
    std::vector<std::vector<Box*>> Lines(Vec2 size) const;
    Vec2 Extent(const std::vector<Box*>& line, Vec2 size) const;
};

// `grid: 4`: rows of so many, or columns when it scrolls across. Its parts, or as many copies of the first one as are needed.
class Grid : public Arranger {
public:
    int grid = 1;
    void ReadFields(FieldReader& read) override;

    // Shows `count` things, each by a copy of the first part, which is hidden itself. Only what can be seen exists: a copy
    // that leaves the view comes back as another thing, and `show` tells it what it is now.
    void Fill(int count, std::function<void(SceneObject* item, int index)> show);
    void ShowAgain();                        // all that is seen now has changed

    Vec2 Needs(Vec2 said, Vec2 room) override;
    float LayOutParts(Vec2 size, float scrolled) override;

private:
    void Renew(int first, int last);
    SceneObject* _pattern = nullptr;
    std::function<void(SceneObject*, int)> _show;
    int _count = 0;
    struct Item { SceneObject* object; int index; };  // -1: waits for its next use
    std::vector<Item> _items;
};
