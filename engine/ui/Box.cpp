/*
 * Lays out the interface in boxes. Canvas gives its own box the screen's size, and Place then
 * works downwards: it sets a box's size and middle, lets its fittings adapt and goes on to the
 * parts. Questions run the other way: Wanted asks the fittings for their Needs where a length is
 * left open, and List and Grid answer by asking the boxes inside them. Both also arrange those
 * boxes, a filled Grid with items it uses again. Middles count from the middle of the surrounding
 * room, with y upwards.
 */
#include "engine/ui/Box.h"

#include "engine/ui/Scroll.h"

COMPONENT_WORD(Box, "pin")
COMPONENT_WORD(List, "list")
COMPONENT_WORD(Grid, "grid")
COMPONENT(Canvas)
COMPONENT_WORD(Growing, "growsTo")

Vec2 PlaceOf(Side side) {
    switch (side) {
        case Side::Center: break;
        case Side::Left: return {-1, 0};
        case Side::Right: return {1, 0};
        case Side::Top: return {0, 1};
        case Side::Bottom: return {0, -1};
        case Side::TopLeft: return {-1, 1};
        case Side::TopRight: return {1, 1};
        case Side::BottomLeft: return {-1, -1};
        case Side::BottomRight: return {1, -1};
    }
    return {};
}

void Box::ReadFields(FieldReader& read) {
    read("pin", pin);
    read.known.insert("size");
    Node said = read.options["size"];
    if (!said) return;
    if (said.IsList() && said.Size() != 2) said.Fail("a size [width, height] should stand here");
    // NAN stands for a length left open, which Wanted fills in later.
    auto length = [&](const Node& node) { return node ? ReadValue<float>(read, node) : NAN; };
    size = said.IsList() ? Vec2{length(said[0]), length(said[1])} : Vec2{length(said), length(said)};
}

Box& Fitting::BoxFor(FieldReader& read) {
    Box* box = read.object->GetOrAdd<Box>();
    box->ReadFields(read);
    return *box;
}

template <class Call> static void ForEachFitting(const SceneObject& object, Call call) {
    for (auto& component : object.Components())
        if (auto* fitting = dynamic_cast<Fitting*>(component.get())) call(*fitting);
}

Vec2 Box::Wanted(Vec2 room) const {
    // In a room of 300, -40 gives 260 and 0 gives all 300. An open length passes unchanged, as no
    // comparison with NAN is true.
    auto length = [](float said, float there) { return said <= 0 ? there + said : said; };
    Vec2 wanted{length(size.x, room.x), length(size.y, room.y)};
    if (!std::isnan(wanted.x) && !std::isnan(wanted.y)) return wanted;
    Vec2 needed;
    ForEachFitting(*object, [&](Fitting& fitting) {
        Vec2 needs = fitting.Needs(wanted, room);
        needed = {std::max(needed.x, needs.x), std::max(needed.y, needs.y)};
    });
    // What was said comes first, then the largest need of the fittings, then the room; a need of 0
    // counts as none.
    auto choose = [](float said, float needs, float there) { return !std::isnan(said) ? said : needs > 0 ? needs : there; };
    return {choose(wanted.x, needed.x, room.x), choose(wanted.y, needed.y, room.y)};
}

void Box::LayOut(Vec2 room) {
    Vec2 wanted = Wanted(room);
    // In a room 300 wide, a box of 100 pinned left gets its middle at 200 * -1 / 2 = -100 and so
    // covers -150 to -50, flush with the edge.
    Place(wanted, (room - wanted) * PlaceOf(pin) / 2);
}

void Box::Place(Vec2 newSize, Vec2 middle) {
    _size = newSize;
    object->anchor = middle;
    ForEachFitting(*object, [&](Fitting& fitting) { fitting.Fit(_size); });
    LayOutParts();
}

static void LayOutAll(const SceneObject& object, Vec2 room) {
    for (auto* part : object.Parts()) {
        // The boxes inside a part that has none share the same room. A box ends the descent here,
        // as it lays out its own parts.
        if (auto* box = part->Get<Box>()) box->LayOut(room);
        else LayOutAll(*part, room);
    }
}

void Box::LayOutParts() {
    auto* arranger = Get<Arranger>();
    if (!arranger) return LayOutAll(*object, _size);
    auto* scroll = Get<Scroll>();
    float length = arranger->LayOutParts(_size, scroll ? scroll->Position() : 0);
    if (scroll) scroll->SetLength(length);
}

void Canvas::OnAdded() {
    // Inside the canvas lengths are in points; this scale brings them back to scene units, which
    // is why LayOut multiplies the screen's height by POINTS.
    object->scale = {1 / POINTS, 1 / POINTS};
    object->GetOrAdd<SortingGroup>()->layer = Layer::Interface;
    object->GetOrAdd<Box>();
}

void Canvas::LayOut() { Get<Box>()->Place({1080, Engine::ScreenHeight() * POINTS}, {}); }

// A screen 12 high gives 1.2 if growsTo allows it, one of 10 or less gives 1. std::clamp needs
// growsTo to be at least 1.
void Growing::OnAfterFrame() { object->scale = Vec2{1, 1} * std::clamp(Engine::ScreenHeight() / 10, 1.0f, growsTo); }

std::vector<Box*> Arranger::Boxes() const {
    std::vector<Box*> boxes;
    for (auto* part : object->Parts())
        if (auto* box = part->Get<Box>(); box && part->IsShownItself() && part->IsAlive()) boxes.push_back(box);
    return boxes;
}

// Lists.

void List::ReadFields(FieldReader& read) {
    read("list, gap", list, gap);
    BoxFor(read);
}

static float& Along(Way way, Vec2& place) { return way == Way::Down ? place.y : place.x; }
static float& Beside(Way way, Vec2& place) { return way == Way::Down ? place.x : place.y; }

// All in one line; a row that is too long for its place goes on below, unless it scrolls.
std::vector<std::vector<Box*>> List::Lines(Vec2 size) const {
    constexpr float ROUNDING = 1;
    std::vector<std::vector<Box*>> lines(1);
    bool isWrapped = list == Way::Across && !Get<Scroll>();
    float length = 0;
    for (Box* box : Boxes()) {
        float width = box->Wanted(size).x;
        // In 300 with a gap of 10, boxes of 100 begin at 0, 110 and 220; the third would end at
        // 320, so it opens a new line. A box too wide for any line doesn't leave an empty one
        // before it, because length is still 0.
        if (isWrapped && length > 0 && length + width > size.x + ROUNDING) {
            lines.emplace_back();
            length = 0;
        }
        lines.back().push_back(box);
        length += width + gap;
    }
    return lines;
}

Vec2 List::Extent(const std::vector<Box*>& line, Vec2 size) const {
    Vec2 extent;
    Along(list, extent) = gap * float(std::max<int>(int(line.size()) - 1, 0));
    for (Box* box : line) {
        Vec2 wanted = box->Wanted(size);
        Along(list, extent) += Along(list, wanted);
        Beside(list, extent) = std::max(Beside(list, extent), Beside(list, wanted));
    }
    return extent;
}

Vec2 List::Needs(Vec2 said, Vec2 room) {
    // The height starts at -gap because every line adds one gap too many: two lines of 50 with gap
    // 10 make -10 + 60 + 60 = 110.
    Vec2 given{std::isnan(said.x) ? room.x : said.x, std::isnan(said.y) ? room.y : said.y}, needs{0, -gap};
    auto lines = Lines(given);
    if (lines.size() == 1) return Extent(lines[0], given);
    for (auto& line : lines) {
        Vec2 extent = Extent(line, given);
        needs = {std::max(needs.x, extent.x), needs.y + extent.y + gap};
    }
    return needs;
}

float List::LayOutParts(Vec2 size, float scrolled) {
    auto lines = Lines(size);
    // Several lines form a block around the middle, so the first begins half the block's height
    // above it; a single line has the whole size to be pinned in.
    float top = lines.size() > 1 ? Needs(size, size).y / 2 : 0, longest = 0;
    for (auto& line : lines) {
        Vec2 extent = Extent(line, size), place = lines.size() > 1 ? Vec2{size.x, extent.y} : size;
        float length = Along(list, extent);
        // Down goes from the upper edge towards smaller y, across from the left edge towards larger x.
        bool beginsAtEdge = Get<Scroll>() && (list == Way::Down || length > size.x);
        // `way` runs along the line, from minus half its length when centred: two boxes of 100
        // with gap 10 start at -105, so their middles lie 55 before and after the centre.
        float sign = list == Way::Down ? -1 : 1, way = beginsAtEdge ? -Along(list, size) / 2 - scrolled : -length / 2;
        for (Box* box : line) {
            Vec2 wanted = box->Wanted(size), middle = (place - wanted) * PlaceOf(box->pin) / 2;
            if (lines.size() > 1) middle.y += top - extent.y / 2;
            // This replaces what the pin gave along the line, so it must come after it.
            Along(list, middle) = sign * (way + Along(list, wanted) / 2);
            way += Along(list, wanted) + gap;
            box->Place(wanted, middle);
        }
        top -= extent.y + gap;
        longest = std::max(longest, length);
    }
    return longest;
}

// Grids.

void Grid::ReadFields(FieldReader& read) {
    read("grid, gap", grid, gap);
    BoxFor(read);
}

void Grid::Fill(int count, std::function<void(SceneObject*, int)> show) {
    if (!_pattern) _pattern = object->Part(0);
    _pattern->Hide();
    _count = count;
    _show = std::move(show);
    ShowAgain();
}

void Grid::ShowAgain() {
    // Taking away every index frees all items, so Renew calls _show again for each one it needs
    // while reusing the objects.
    for (auto& item : _items) item.index = -1;
    Get<Box>()->LayOutParts();
}

static Way WayOf(const Grid& grid) {
    auto* scroll = grid.Get<Scroll>();
    return scroll ? scroll->scroll : Way::Down;
}

// Cells are as large as the first part wants to be, in a column's width or a row's height.
static Vec2 CellSize(const Grid& grid, const Box* first, Vec2 size) {
    // `beside` refers into the local `size`, so narrowing it changes what the first box is asked:
    // 320 wide with 3 columns and gap 10 leaves (320 - 20) / 3 = 100.
    float& beside = Beside(WayOf(grid), size);
    beside = (beside - grid.gap * float(grid.grid - 1)) / float(grid.grid);
    return first ? first->Wanted(size) : Vec2{};
}

Vec2 Grid::Needs(Vec2 said, Vec2 room) {
    auto boxes = Boxes();
    Box* first = _pattern ? _pattern->Get<Box>() : boxes.empty() ? nullptr : boxes[0];
    Vec2 cell = CellSize(*this, first, {std::isnan(said.x) ? room.x : said.x, room.y});
    float rows = float(((_show ? _count : int(boxes.size())) + grid - 1) / grid);
    return {cell.x * float(grid) + gap * float(grid - 1), (cell.y + gap) * rows - gap};
}

float Grid::LayOutParts(Vec2 size, float scrolled) {
    auto boxes = Boxes();
    Box* first = _pattern ? _pattern->Get<Box>() : boxes.empty() ? nullptr : boxes[0];
    if (!first) return 0;
    int count = _show ? _count : int(boxes.size());
    Vec2 cell = CellSize(*this, first, size), step = cell + Vec2{gap, gap};
    Way way = WayOf(*this);
    float row = Along(way, step), seen = Along(way, size), sign = way == Way::Down ? -1 : 1;
    auto place = [&](Box* box, int index) {
        Vec2 middle;
        Along(way, middle) = sign * (float(index / grid) * row + Along(way, cell) / 2 - scrolled - seen / 2);
        // With 3 columns and a step of 110 the middles lie at -110, 0 and 110. The sign fills
        // columns from the left when going down and rows from the top when going across.
        Beside(way, middle) = -sign * (float(index % grid) - float(grid - 1) / 2) * Beside(way, step);
        box->Place(cell, middle);
    };
    if (_show) {
        // With a Scroll only rows in view get items: scrolled by 250, with rows of 110 and 400
        // seen, these are rows 2 to 6. Pulled beyond the start, `scrolled` is negative and the
        // first row stays 0.
        int firstRow = std::max(int(std::floor(scrolled / row)), 0);
        int lastRow = Get<Scroll>() ? int(std::ceil((scrolled + seen) / row)) : (count - 1) / grid;
        Renew(firstRow * grid, std::min((lastRow + 1) * grid, count));
        for (auto& item : _items)
            if (item.index >= 0) place(item.object->Get<Box>(), item.index);
    } else {
        for (int i = 0; i < count; ++i) place(boxes[size_t(i)], i);
    }
    return float((count + grid - 1) / grid) * row - gap;
}

// Sees to it that all things from `first` up to `last` have an item.
void Grid::Renew(int first, int last) {
    // Freeing comes before seeking, so objects that left the view serve those that enter: when 6
    // to 11 become 9 to 14, items 6 to 8 take on 12 to 14, and 9 to 11 are left as they are.
    for (auto& item : _items)
        if (item.index < first || item.index >= last) item.index = -1;
    for (int index = first; index < last; ++index) {
        if (std::any_of(_items.begin(), _items.end(), [&](auto& item) { return item.index == index; })) continue;
        auto free = std::find_if(_items.begin(), _items.end(), [](auto& item) { return item.index < 0; });
        if (free == _items.end()) free = _items.insert(free, {object->scene->Copy(_pattern, object), -1});
        free->index = index;
        free->object->Show();
        _show(free->object, index);
    }
    for (auto& item : _items)
        if (item.index < 0) item.object->Hide();
}
