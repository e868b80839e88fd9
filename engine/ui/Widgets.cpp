/*
 * Draws the widgets of a screen and turns touches into clicks. A widget reads its fields, may say
 * in Needs how much room its content takes, and gets its final size in Fit, which prepares what
 * Draw uses. Widgets on one object look at each other: RoomFor divides the frame between icon and
 * label, the label takes its colour from the frame, and the frame's shadow follows the button. A
 * click goes from OnPress to OnRelease, and from there to Click or, if a ButtonGroup around it is
 * switched off, waits in that group. Notices are small scenes of their own that run in real time.
 */
#include "engine/ui/Widgets.h"

#include "engine/draw/Painter.h"
#include "engine/ui/Scroll.h"

COMPONENT_WORD(Frame, "frame")
COMPONENT_WORD(Label, "label")
COMPONENT_WORD(Icon, "icon")
COMPONENT_WORD(Bar, "bar")
COMPONENT_WORD(Dots, "dots")
COMPONENT_WORD(Backdrop, "backdrop")
COMPONENT_WORD(Rays, "rays")
COMPONENT(Button)
COMPONENT(ButtonGroup)
COMPONENT(StopsTime)

constexpr float SINKS = 6;                       // points, under the finger


// Frames.

void Frame::ReadFields(FieldReader& read) {
    // Set before reading, so that an outline in the fields still wins.
    outline = 7;
    read("frame, corner, outline, shadow, letsThrough", color, _corner, outline, shadow, letsThrough);
    BoxFor(read);
    if (!letsThrough) object->GetOrAdd<Collider>();
}

void Frame::Fit(Vec2 size) {
    shape = size;
    // A frame of 420 by 150 gets a corner of 60; from a shorter side of 190 on it stays at 76.
    corner = _corner >= 0 ? _corner : std::min(std::min(size.x, size.y) * 0.4f, 76.0f);
    // With a button the area is left to Button::Fit, which may make it larger than the frame.
    if (auto* area = Get<Collider>(); area && !Get<Button>()) area->box = size;
}

void Frame::Draw(Painter& painter) {
    auto* button = Get<Button>();
    // Pressed, the shadow is shorter by just what the button sinks, so its lower edge stays where
    // it was. A button that can't be used lies flat.
    float height = button && !button->isInteractable ? 0 : button && button->IsPressed() ? shadow - SINKS : shadow;
    Shape ground;
    ground.shape = shape;
    ground.corner = corner;
    ground.color = INK.WithAlpha(0.3f * color.a);
    painter.Within({{1, 0}, {0, 1}, {0, -height}});
    if (height > 0) ground.Draw(painter);
    painter.Within({});
    Shape::Draw(painter);
}

// What lies inside a frame: an icon above or before the words, or one of them alone.

static Vec2 Padding(const SceneObject& object, Vec2 size) {
    // A frame of 420 by 150 has 40 at the sides and 19.5 above and below, which leaves 340 by 111
    // inside.
    if (!object.Get<Frame>()) return {object.Get<Button>() ? 10.0f : 0, 0};  // words side by side stay apart
    float height = std::min(size.x, size.y);
    return {std::min(height * 0.28f, 40.0f), std::min(height * 0.13f, 30.0f)};
}

static bool IsBesideWords(Vec2 room) { return room.x > room.y * 1.4f; }

// Label and Icon both ask here with the same size, so their shares can't overlap. Inside 340 by
// 111, the icon gets the left 111, and the words begin 13 points after it. Where the room isn't
// wide enough for that, the words get the lowest 32% and the icon the upper 64%.
static Rect RoomFor(const SceneObject& object, Vec2 size, bool isIcon) {
    Vec2 inner = size - Padding(object, size) * 2;
    auto* label = object.Get<Label>();
    if (!object.Get<Icon>()) return Rect::Around({}, inner);
    if (!label || label->text.empty()) {
        // An icon alone in a frame gets a square of 62% of the shorter side: 93 of 150.
        float side = object.Get<Frame>() ? std::min(size.x, size.y) * 0.62f : 0;
        return Rect::Around({}, side > 0 ? Vec2{side, side} : inner);
    }
    Rect room = Rect::Around({}, inner);
    if (IsBesideWords(inner)) {
        float edge = room.min.x + inner.y;
        isIcon ? room.max.x = edge : room.min.x = edge + inner.y * 0.12f;
    } else {
        float edge = room.min.y + inner.y * 0.32f;
        isIcon ? room.min.y = edge + inner.y * 0.04f : room.max.y = edge;
    }
    return room;
}

void Label::ReadFields(FieldReader& read) {
    read("label, letters, align, bold, color", text, _letters, align, bold, color);
    BoxFor(read);
}

// A height of NAN means that the words decide it themselves; then there is nothing to derive the
// letters from, and they are 56 unless said.
float Label::LetterSize(float height) const {
    if (_letters > 0) return _letters;
    return Get<Frame>() && !std::isnan(height) ? std::min(height * 0.78f, 100.0f) : 56;
}

Vec2 Label::Needs(Vec2 said, Vec2 room) {
    bool hasIcon = Get<Icon>() && !text.empty();
    // Size and box have to be set before Bounds, which measures with them. Words of 200 by 60 in a
    // frame need 288 by 120, and 67 more in width beside an icon.
    size = LetterSize(NAN);
    Vec2 padding = Get<Frame>() ? Vec2{44, 30} : Vec2{};
    box = {(std::isnan(said.x) ? room.x : said.x) - padding.x * 2, 0};
    Vec2 needs = Text::Bounds().Size() + padding * 2;
    if (hasIcon) needs.x += size * 1.2f;
    return needs;
}

void Label::Fit(Vec2 newSize) {
    const Box& own = *Get<Box>();
    Rect room = RoomFor(*object, newSize, false);
    Vec2 inner = room.Size();
    // What the words themselves decided stays as it was measured.
    if (!std::isnan(own.size.x)) box.x = inner.x;
    box.y = std::isnan(own.size.y) ? 0 : inner.y;
    size = LetterSize(std::isnan(own.size.y) ? NAN : room.Size().y);
    _middle = room.Center();
    // The box may still be as wide as the whole room it was measured in, with the words at one
    // side of it. This brings the words themselves to the middle, so it needs the final box and
    // letter size.
    if (std::isnan(own.size.x)) _middle.x -= Text::Bounds().Center().x;

    auto* frame = Get<Frame>();
    Color ground = frame ? frame->color : WHITE;
    // Green counts most and blue least, as for the eye: pure red comes to 0.3 and gets white
    // letters, a white ground comes to 1 and gets ink. No frame counts as white.
    Color right = ground.r * 0.3f + ground.g * 0.59f + ground.b * 0.11f < 0.72f ? WHITE : INK;
    // Only a colour that was chosen here is replaced; one that was said or set by code stays.
    // Alpha is left out of the comparison and kept, so a label may be fading meanwhile.
    if (color.WithAlpha(1) == _usual) color = right.WithAlpha(color.a), _usual = right;
}

void Label::Draw(Painter& painter) {
    painter.Within({{1, 0}, {0, 1}, _middle});
    Text::Draw(painter);
}

// Moved just as in Draw, since Icon::Bounds puts the icon beside these bounds.
Rect Label::Bounds() const {
    Rect bounds = Text::Bounds();
    return {bounds.min + _middle, bounds.max + _middle};
}

void Icon::ReadFields(FieldReader& read) {
    read("icon", picture);
    // A wrong name fails while reading, with the names there are, and not only when it is drawn.
    if (!Pictures::Exists(picture)) read.options["icon"].FailUnknown("picture", picture, Pictures::Names());
    BoxFor(read);
}

void Icon::Fit(Vec2 newSize) {
    Rect room = RoomFor(*object, newSize, true);
    _room = room.Size();
    _middle = room.Center();
    auto* label = Get<Label>();
    _isAtWords = label && !label->text.empty() && !Get<Frame>() && IsBesideWords(newSize);
}

Rect Icon::Bounds() const {
    auto& drawing = Pictures::Get(picture);
    // The smaller ratio keeps all of the picture inside: 200 by 100 in a room of 111 by 111
    // becomes 111 by 55.5.
    Vec2 size = drawing.size * std::min(_room.x / drawing.size.x, _room.y / drawing.size.y);
    if (!_isAtWords) return Rect::Around(_middle, size);
    float edge = Get<Label>()->Bounds().min.x - _room.y * 0.16f;  // of what is drawn
    // Measured from the right edge of what is seen, so an empty margin in the picture doesn't
    // widen the gap. If the seen part ends at 0.9 of a width of 100, the middle lies 40 left of
    // the edge.
    return Rect::Around({edge - (Pictures::SeenPart(drawing).max.x - 0.5f) * size.x, _middle.y}, size);
}

// Bars and dots.

static void DrawPill(Painter& painter, Rect place, Color color) {
    Shape pill;
    pill.shape = place.Size();
    pill.corner = pill.shape.y / 2;
    pill.color = color;
    painter.Within({{1, 0}, {0, 1}, place.Center()});
    pill.Draw(painter);
}

void Bar::ReadFields(FieldReader& read) {
    color = Color::Hex(0xFFB02E);
    read("bar, min, max, color, ground", value, min, max, color, ground);
    BoxFor(read);
}

Vec2 Bar::Needs(Vec2, Vec2 room) { return {room.x, 36}; }

void Bar::Fit(Vec2 size) {
    _size = size;
    // At 0.75 of a width of 400 the handle lies 100 right of the middle. It moves only here, so a
    // new value needs another layout to show in it.
    if (auto* handle = object->Find("handle")) handle->at.x = (Fraction() - 0.5f) * size.x;
}

void Bar::Draw(Painter& painter) {
    DrawPill(painter, Rect::Around({}, _size), ground.WithAlpha(ground.a * color.a));
    Vec2 lower = _size * -0.5f;
    // Never narrower than high, or the ends couldn't be round: 2% of 400 by 36 is drawn 36 wide,
    // not 8.
    float width = std::max(_size.x * Fraction(), _size.y);
    if (Fraction() > 0) DrawPill(painter, {lower, lower + Vec2{width, _size.y}}, color);
}

void Dots::ReadFields(FieldReader& read) {
    read("dots, page", dots, page);
    BoxFor(read);
}

void Dots::Draw(Painter& painter) {
    for (int i = 0; i < dots; ++i) {
        // Five dots with a step of 44 lie from -88 to 88. With a step of 20 all are 16 large, and
        // only the paler colour of the others tells which page it is.
        float side = std::min(i == page ? 30.0f : 18.0f, Step() * 0.8f), x = (float(i) - float(dots - 1) / 2) * Step();
        DrawPill(painter, Rect::Around({x, 0}, {side, side}), INK.WithAlpha(color.a * (i == page ? 1 : 0.35f)));
    }
}

void Backdrop::ReadFields(FieldReader& read) {
    read.known.insert("backdrop");
    Node said = read.options["backdrop"];
    // One word stands for either: the name of a picture goes first, and anything else is read as a
    // colour.
    if (Pictures::Exists(said.Text())) picture = said.Text();
    else Reader<Color>::Read(read, said, color);
    BoxFor(read);
}

void Backdrop::OnAdded() { object->GetOrAdd<Collider>(); }
void Backdrop::Fit(Vec2 size) { Get<Collider>()->box = size; }

void Backdrop::Draw(Painter& painter) {
    Rect view = painter.View();
    if (picture.empty()) {
        Shape ground;
        ground.shape = view.Size() + Vec2{20, 20};
        ground.color = color;
        painter.Within({{1, 0}, {0, 1}, view.Center()});
        return ground.Draw(painter);
    }
    const Drawing& drawing = Pictures::Get(picture);
    // The larger ratio leaves no gap: a square picture in a view of 1080 by 1920 becomes 1920 by
    // 1920, and 420 stick out on each side.
    Vec2 larger = view.Size() / drawing.size, size = drawing.size * std::max(larger.x, larger.y);
    painter.Draw(painter.StampOf(drawing, size), Rect::Around(view.Center(), size));
}

void Rays::ReadFields(FieldReader& read) {
    read("rays", color);
    BoxFor(read);
    // After reading, so that the colour that was said is the one made lighter.
    color = Lerp(color, WHITE, 0.5f);
}

void Rays::Draw(Painter& painter) {
    Backdrop::Draw(painter);
    constexpr int BEAMS = 16;
    constexpr float TURNS = 2, SOFT = 0.1f;      // degrees in a second, and at the edges of a beam
    Rect view = painter.View();
    // Backdrop::Draw has left the painter moved to the middle of the view; the corners below
    // already contain that.
    painter.Within({});
    Vec2 middle = view.Center() + Vec2{0, view.Size().y * 0.07f};
    std::vector<Painter::Corner> corners;
    // Two rows of corners, one at the middle and one as far out as the view's diagonal, which is
    // beyond its corners even from the raised middle. Each beam takes 22.5 degrees: clear at 0,
    // lit from 0.1 to 11.25, clear again at 11.35.
    for (float length : {0.0f, Length(view.Size())})
        for (int i = 0; i < BEAMS * 4; ++i) {
            float inBeam[] = {0, SOFT, 180.0f / BEAMS, 180.0f / BEAMS + SOFT};
            float angle = (i / 4 * 360.0f / BEAMS + inBeam[i % 4] + std::fmod(float(Time::realNow) * TURNS, 360.0f)) * RADIANS;
            corners.push_back({middle + Vec2{std::cos(angle), std::sin(angle)} * length, WHITE.WithAlpha(i % 4 == 1 || i % 4 == 2 ? 0.22f : 0)});
        }
    painter.Tint(WHITE);
    painter.DrawRows(corners, BEAMS * 4);
}

// Buttons.

void Button::OnAdded() {
    // The other methods use the collider and the sorting group without asking whether they are
    // there.
    object->GetOrAdd<Box>();
    object->GetOrAdd<Collider>();
    object->GetOrAdd<SortingGroup>();
}

// Small buttons can still be hit: one of 60 by 60 takes touches on 110 by 110.
void Button::Fit(Vec2 size) { Get<Collider>()->box = {std::max(size.x, 110.0f), std::max(size.y, 110.0f)}; }

static float Paleness(const Button& button) { return button.isInteractable ? 1 : 0.55f; }
// At once when shown; later changes fade in OnAfterFrame, in 0.3 seconds from one to the other.
void Button::OnShown() { Get<SortingGroup>()->alpha = Paleness(*this); }

void Button::OnAfterFrame() {
    float& alpha = Get<SortingGroup>()->alpha;
    alpha = MoveTowards(alpha, Paleness(*this), Time::realDelta * 1.5f);
    // Taken off anew after each frame, which works only because the layout sets the anchor again
    // in between.
    if (_isPressed) object->anchor.y -= SINKS;   // until it is laid out again
    Get<Collider>()->at.y = _isPressed ? SINKS : 0;  // but not from under a finger at its upper edge
}

// A press while it can't be used never becomes a click, even if it can be used before the finger
// lifts.
void Button::OnPress(const Touch&) { _isPressed = isInteractable; }

void Button::OnHold(const Touch&) {
    if (auto* scroll = Scroll::Around(object); scroll && scroll->IsPulled()) _isPressed = false;
}

void Button::OnRelease(const Touch& touch, bool isOverSameObject) {
    // The pull may have begun since the last hold, and must still cancel the click.
    OnHold(touch);
    if (!std::exchange(_isPressed, false) || !isOverSameObject || !isInteractable || Input::isLocked) return;
    // One switched-off group anywhere above is enough to hold the click back. It keeps only the
    // last button tapped.
    for (auto* around = object; around; around = around->Parent())
        if (auto* group = around->Get<ButtonGroup>(); group && !group->isInteractable) return void(group->_tapped = this);
    Click();
}

// Doesn't ask whether the button can be used; that is up to the caller.
void Button::Click() {
    Juice::Squeeze(object);
    onClick.Raise();
}

void ButtonGroup::OnFrame() {
    if (!isInteractable || !_tapped) return;
    // Taken out before the click, so that whatever the click sets off can't make it happen twice.
    // A button that is no longer on is forgotten.
    if (auto* button = std::exchange(_tapped, nullptr); button->IsOn()) button->Click();
}

// Time.

static int s_stopping = 0;
// Counted, because several may be shown: with two of them, time runs again only when the second is
// hidden. It then runs at 1, whatever the scale was before.
void StopsTime::OnShown() {
    ++s_stopping;
    Time::scale = 0;
}
void StopsTime::OnHidden() {
    if (--s_stopping == 0) Time::scale = 1;
}

// Notices.

static Task<> ShowAndGo(SceneObject* words, float seconds) {
    // All in real time, so that a notice also comes and goes while StopsTime holds the game.
    // Fading in and rising 60 points run during the wait; only the fading out is waited for, since
    // the scene is unloaded right after it.
    auto* group = words->Get<SortingGroup>();
    Animate(words, 0, 1, 0.15f, [group](float alpha) { group->alpha = alpha; }).SetRealTime();
    MoveLocalToY(words, words->at.y - 60, 0.25f).From().SetEase(Ease::OutBack).SetRealTime();
    co_await RealSeconds(seconds);
    co_await Animate(words, 1, 0, 0.3f, [group](float alpha) { group->alpha = alpha; }).SetRealTime();
    UnloadScene(words->scene);
}

void Notice::Show(const std::string& text, float seconds, const std::map<std::string, std::string>& variables) {
    // Only one notice at a time: an earlier one is hidden at once and makes way.
    for (Scene* scene : Scene::All())
        if (scene->name == "Notice") scene->root->Hide(), UnloadScene(scene);
    Scene* scene = LoadSceneText("scene: {words: {frame: ink, letsThrough: yes, label: '', pin: Bottom, at: [0, 420], SortingGroup: {}}}", "Notice");
    Scene::Busy busy(scene);
    scene->root->Add<Canvas>();
    scene->root->Get<SortingGroup>()->order = 50000;
    SceneObject* words = scene->Find("words");
    // Set here and not written into the scene text, where quotes or braces in the words would be
    // read as part of the scene. The variables follow, once the text they belong to is there.
    words->Get<Label>()->Set(text);
    for (auto& [name, value] : variables) words->Get<Label>()->SetVariable(name, value);
    ShowAndGo(words, seconds);
}

std::string ClockText(double seconds) {
    // Fractions are cut off, and less than 0 shows as 00:00:00. 90000 seconds, which are 25 hours,
    // give 01:00:00.
    long whole = std::max(long(seconds), 0L);
    char text[16];
    std::snprintf(text, sizeof text, "%02ld:%02ld:%02ld", whole / 3600 % 24, whole / 60 % 60, whole % 60);
    return text;
}
