// What is seen: pictures, texts, lines, masks and small effects, and the order in which they lie.
#pragma once
#include <string>

#include "engine/Object.h"

// Drawn from the first to the last; the game's own interface lies on top of every scene.
ENUM(Layer, Default = 0, BeforeDefault = 10, AfterDefault = 20, Interface = 30)
ENUM(MaskUse, None, Inside, Outside)
ENUM(DrawMode, Simple, Sliced, Tiled)
ENUM(Edge, Center, Left, Right, Up, Down)

class Painter;
struct TextLayout;

// Anything that draws. Order: layer, then order, then depth, then place in the tree.
class Drawable : public Component {
public:
    FIELD(Layer, layer) = Layer::Default;
    FIELD(int, order) = 0;
    FIELD(Color, color);                     // tints
    FIELD(MaskUse, masked) = MaskUse::None;  // seen everywhere, only inside the scene's masks, or only outside

    virtual void Draw(Painter& painter) = 0; // in the object's own space
    virtual Rect Bounds() const = 0;         // in the object's own space
    virtual Rect SeenBounds() const { return Bounds(); }  // without the empty edges of a drawing
    virtual bool Covers(Vec2 place) const { return Bounds().Contains(place); }  // whether something is drawn there, in the object
    Rect WorldBounds() const;
    void SetAlpha(float alpha) { color.a = alpha; }
};

// The box of what is drawn of an object, in its own space: its own picture, or when it has none those of its parts.
Rect DrawnOf(const SceneObject& object);
inline Rect DrawnInWorld(const SceneObject& object) { return object.World().Around(DrawnOf(object)); }
// What is that large, like a wall or a floor, is hardly ever meant when something stands before it.
inline bool IsScenery(const SceneObject& object) { return DrawnInWorld(object).Area() > 12; }

// Whether a lies in front of b. Objects without anything to draw lie where the nearest one above them in the tree does.
bool IsInFront(const SceneObject& a, const SceneObject& b);
bool IsOnInterface(const SceneObject& object);   // in the layer that lies on top of every scene

// All that is seen, from back to front, with the space in which it is drawn and what sorting groups leave of it.
constexpr Rect EVERYWHERE{{-1e6f, -1e6f}, {1e6f, 1e6f}};
struct Seen { Drawable* drawable; Affine space; float alpha; Rect cut, soft; };  // soft: how far it fades out towards each edge of the cut
std::vector<Seen> SeenInOrder();

// Small answers to what a finger does, in the drawing only: place, scale and areas of the object stay.
namespace Juice {
void Squeeze(Thing thing);                   // touched
void Bounce(Thing thing);                    // put down
void Wobble(Thing thing);                    // poked: rocks on its foot
void Shake(Thing thing);                     // from side to side: no
void Arrive(Thing thing, Vec2 from, float size, float after);  // comes from so far away, in units, and grows from that size
void Settle();                               // all of them are at their ends
Affine World(const SceneObject& object);     // where it is drawn
}

// A field that names a picture: `fields: {spentMatch: match/burnt}`. For Become.
class PictureName {
public:
    std::string name;
    operator const std::string&() const { return name; }
};
template <> inline constexpr bool isThing<PictureName> = true;
template <> struct Reader<PictureName> { static void Read(FieldReader& reader, const Node& node, PictureName& value); };

// `picture: sun` on an object. Names come from the icon set or from art/; "cupboard/open" is one state of a drawing.
class Picture : public Drawable {
public:
    FIELD(std::string, picture);
    Vec2 size;                               // scene units; y 0: the longer side is x; both 0: as it was drawn
    FIELD(DrawMode, mode) = DrawMode::Simple;  // Sliced keeps the outer thirds as drawn, Tiled repeats across the longer side
    FIELD(Edge, fixedEdge) = Edge::Center;   // lies at the object's place and stays there when the size changes
    FIELD(bool, flipX) = false;
    FIELD(bool, flipY) = false;
    float around = 0, ball = 0;              // turned as if it were round, see Pictures::Around
    FIELD(float, cutLeft) = 0;               // fractions that are not drawn
    FIELD(float, cutRight) = 0;
    FIELD(float, cutUp) = 0;
    FIELD(float, cutDown) = 0;

    Vec2 Size() const;                       // as drawn, the object's scale apart
    void SetSize(Vec2 newSize) { size = newSize; }
    void Become(const std::string& newPicture) { picture = newPicture; }  // keeps size, colour and order
    void SetState(const std::string& state); // another state of the same drawing

    void ReadFields(FieldReader& read) override;
    void Draw(Painter& painter) override;
    Rect Bounds() const override;
    Rect SeenBounds() const override;
    bool Covers(Vec2 place) const override;
};

ENUM(Align, Center, Left, Right)             // Left: where a line begins in the language shown

// What a language asks of its texts.
struct Script {
    std::string font;                        // comes before our own
    std::optional<bool> isRightToLeft;       // not said: as the words themselves begin
    bool operator==(const Script&) const = default;
};

// `text: Hello` on an object. Understands {count} (see Set), <picture=sun>, <b>, <color=#FF0000> and spans marked
// <style="tricky">…</style>; everything else stands as it is.
class Text : public Drawable {
public:
    FIELD(std::string, text);
    FIELD(float, size) = 0.4f;               // height of a line in the object's units
    FIELD(Vec2, box);                        // 0: as wide, or high, as it needs; else lines break, and shrink to fit
    FIELD(Align, align) = Align::Center;
    FIELD(bool, bold) = true;
    int visibleCharacters = -1;              // -1: all
    Text();                                  // in ink

    // What a text is called in the player's language; the game sets it, and counts when another language is chosen. Null: all
    // is shown as it stands.
    static std::string (*translated)(const Text& text);
    static int language;
    static Script script;                    // of that language
    SceneObject* speaker = nullptr;          // whose words these are; its own object's when nobody is named

    void Set(const std::string& newText) { text = newText; }
    void SetTranslated(const std::string& words);  // in the player's language already: a letter isn't looked up once more
    void SetVariable(const std::string& name, const std::string& value);  // fills {name}
    std::string Plain() const;               // what can be read, without marks
    int CharacterCount() const;
    float DrawnSize() const;                 // of the letters, after shrinking
    int SpanCount() const;                   // marked spans, the first is 0
    Rect SpanBounds(int index) const;        // in the object's own space
    std::string SpanText(int index) const;
    const std::map<std::string, std::string>& Variables() const { return _variables; }

    void Draw(Painter& painter) override;
    Rect Bounds() const override;

private:
    const std::string& Shown() const;
    float Widest() const;
    const TextLayout& Layout() const;
    std::map<std::string, std::string> _variables;
    mutable std::string _shown, _shownFor;       // what it is called in the language that has this number, and its English
    mutable int _shownIn = -1;
    mutable std::shared_ptr<TextLayout> _layout;
};

// `line: [[0, 0], [1, 2]]`: a line with round ends through points that code may move.
class Line : public Drawable {
public:
    FIELD(std::vector<Vec2>, line);
    FIELD(float, width) = 0.08f;
    FIELD(bool, isCurved) = false;
    Line() { color = INK; }
    void Draw(Painter& painter) override;
    Rect Bounds() const override;
    bool Covers(Vec2 place) const override;
};

// `shape: {…}`: plain coloured ground: boxes and circles with round corners and an optional ink line.
class Shape : public Drawable {
public:
    FIELD(Vec2, shape) = {1, 1};             // width and height
    FIELD(float, corner) = 0;                // half the height makes a pill or a circle
    FIELD(float, outline) = 0;
    FIELD(Color, outlineColor) = INK;
    FIELD(Color, lower) = {-1, 0, 0, 0};     // colour at the foot, when it runs from one to another
    FIELD(float, shadow) = 0;                // how far it falls below
    void Draw(Painter& painter) override;
    Rect Bounds() const override;
};

// `mask: circle` with a size: what shows the pictures that are seen only inside, and hides those seen only outside.
class Mask : public Component {
public:
    std::string mask = "box";                // box, circle or a picture's outline
    Vec2 size{1, 1};
    void ReadFields(FieldReader& read) override;
    void Draw(Painter& painter) const;
    bool Covers(Vec2 world) const;
    // Whether a drawable of this kind shows anything at this place.
    static bool ShowsAt(const Drawable& drawable, Vec2 world);
};

// Draws the object and all its parts as one, at one place in the order.
class SortingGroup : public Component {
public:
    FIELD(Layer, layer) = Layer::Default;
    FIELD(int, order) = 0;
    FIELD(float, alpha) = 1;                 // fades them together
    FIELD(Vec2, cut);                        // parts are cut off at the edges of a box of this size; 0: they aren't
    Rect soft;                               // and fade out before them, so far from the lower left and the upper right ones
    FIELD(bool, isApart) = false;            // lies where its own layer and order say, not inside the groups around it
    static bool ShowsAt(const SceneObject& object, Vec2 world);  // it isn't cut off there
};

// `beckons: 0.04`: swells by so much and shrinks again, to be noticed; in the drawing only.
class Beckons : public Component {
public:
    FIELD(float, beckons) = 0.04f;
};

// `particles: splash`: a small effect; Particles.cpp has the table. Runs until stopped, or bursts once.
class Particles : public Drawable {
public:
    FIELD(std::string, particles);
    FIELD(bool, playsWhenShown) = true;
    FIELD(float, amount) = 1;
    void Play();
    void Stop();
    bool IsPlaying() const;                  // something of it is still to be seen

    void ReadFields(FieldReader& read) override;
    void OnShown() override;
    void OnFrame() override;
    void Draw(Painter& painter) override;
    Rect Bounds() const override;
    bool Covers(Vec2) const override { return false; }  // sparks are nothing to hold

private:
    struct Grain { Vec2 at, speed; float turn, spin, age, life, size; int picture, color; };
    void AddGrain();
    std::vector<Grain> _grains;
    float _due = 0;
    bool _isRunning = false;
};

// Shows one picture after the other, from the start each time it is shown.
class FlipBook : public Component {
public:
    FIELD(std::vector<PictureName>, pictures);
    FIELD(float, perSecond) = 8;
    FIELD(bool, loops) = true;
    void OnShown() override;
    void OnFrame() override;
private:
    void Turn();
    float _time = 0;
};
