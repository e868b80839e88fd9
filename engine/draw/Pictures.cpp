// Where drawings come from, and how to draw one of your own.
//
// `picture: sun` shows art/**/sun.svg, whatever folder it lies in, or else the drawing of that name in the icon set.
// An SVG needs a viewBox; 32 of its units are one scene unit, as in the icon set, when a scene file says no size.
//
// A thing in several states is one drawing. What changes lies in groups named state-…:
//
//     <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 32 32">
//         <rect …/>                            always seen
//         <g id="state-closed">…</g>           `picture: cupboard` shows the first state,
//         <g id="state-open">…</g>             `picture: cupboard/open` this one
//     </svg>
//
// `picture: shirt#3ECF8E#FFFFFF` has other colours than drawn: the first for what is of class="color-1", the second for
// class="color-2"; `none` leaves that out. With a state: `shirt/wet#3ECF8E`.
//
// A drawing may be put together from others. Each lies with its middle at [0, 0] until it is moved there:
//
//     <use href="picture:cat" transform="translate(16 20) scale(0.8)"/>
//     <use href="picture:hat/top#8D65C5" transform="translate(16 6)"/>
//
// Sliced pictures keep the outer thirds of the drawing as they are and stretch what lies between, which should be even.
// Letters are set in font-family Fredoka. On single shapes say fill-opacity: opacity makes each of them a drawing of its
// own, and large ones slow to load.
#include "engine/draw/Pictures.h"

#include <cairo.h>
#include <librsvg/rsvg.h>

#include <cstring>
#include <map>
#include <memory>
#include <set>
#include <stdexcept>
#include <string_view>
#include <unordered_map>

#include "engine/Files.h"
#include "engine/Log.h"

constexpr float UNITS = 32;                      // of a drawing in one scene unit
constexpr size_t LONGEST = 8 << 20;              // bytes of a drawing with all that is put into it

asm(R"(
    .section .rodata
    .balign 4
    .globl iconPack
iconPack:
    .incbin ")" ICON_PACK R"("
    .text
)");
extern "C" const uint32_t iconPack[];

void Bitmap::Save(const std::string& path) const {
    auto* data = reinterpret_cast<unsigned char*>(const_cast<uint32_t*>(pixels.data()));
    auto* surface = cairo_image_surface_create_for_data(data, CAIRO_FORMAT_ARGB32, width, height, width * 4);
    auto status = cairo_surface_write_to_png(surface, path.c_str());
    cairo_surface_destroy(surface);
    if (status != CAIRO_STATUS_SUCCESS) throw std::runtime_error("can't write " + path + ": " + cairo_status_to_string(status));
}

namespace {
const char* IconText(uint32_t start) { return reinterpret_cast<const char*>(iconPack) + start; }

const char* FindIcon(std::string_view name) {
    uint32_t first = 0, last = iconPack[0];
    while (first < last) {
        uint32_t middle = (first + last) / 2;
        int order = name.compare(IconText(iconPack[1 + middle * 2]));
        if (order == 0) return IconText(iconPack[2 + middle * 2]);
        if (order < 0) last = middle;
        else first = middle + 1;
    }
    return nullptr;
}

const std::map<std::string, std::string>& OwnDrawings() {
    static const auto files = [] {
        std::map<std::string, std::string> byName;
        auto add = [&](const std::filesystem::path& folder) {
            for (auto& entry : std::filesystem::recursive_directory_iterator(folder))
                if (entry.path().extension() == ".svg") byName[entry.path().stem()] = entry.path();
        };
        add(Files::Installed("art"));
        return byName;
    }();
    return files;
}

// What stands after `start` up to `end`, wherever `start` is found next; `from` moves behind it.
std::string_view Between(const std::string& text, std::string_view start, char end, size_t& from) {
    size_t begin = text.find(start, from);
    if (begin == std::string::npos) return {};
    begin += start.size();
    from = text.find(end, begin);
    return std::string_view(text).substr(begin, from - begin);
}

// Leaves out the groups of all other states, which would cost time with each size that is painted.
std::string WithOneState(const std::string& svg, const std::string& state) {
    std::string left;
    size_t from = 0;
    for (size_t group; (group = svg.find("<g id=\"state-", from)) != std::string::npos;) {
        size_t end = group;
        for (int open = 0; end != std::string::npos;) {
            size_t close = svg.find('>', end);
            if (close == std::string::npos) throw std::runtime_error("it has no end");
            if (svg.compare(end, 3, "</g") == 0) --open;
            else if (svg.compare(end, 2, "<g") == 0 && svg[close - 1] != '/') ++open;
            end = open ? svg.find('<', close) : close + 1;
            if (!open) break;
        }
        bool isWanted = svg.compare(group + 13, state.size() + 1, state + "\"") == 0;
        left.append(svg, from, (isWanted ? end : group) - from);
        from = std::min(end, svg.size());
    }
    return left + svg.substr(from);
}

void Replace(std::string& text, const std::string& old, const std::string& fresh) {
    for (size_t at = 0; (at = text.find(old, at)) != std::string::npos; at += fresh.size()) text.replace(at, old.size(), fresh);
}

void PutInPictures(std::string& svg) {
    for (size_t at = 0, from; (at = svg.find("<use href=\"picture:", at)) != std::string::npos;) {
        size_t end = svg.find("/>", at) + 2;
        if (end < at || svg.size() > LONGEST) throw std::runtime_error("it has no end");
        std::string tag = svg.substr(at, end - at);
        const Drawing& drawing = Pictures::Get(std::string(Between(tag, "picture:", '"', from = 0)));
        Vec2 size = drawing.size * UNITS;
        std::string place(Between(tag, "transform=\"", '"', from = 0));
        std::string inner = Log::Join("<g transform=\"", place, "\"><svg x=\"", -size.x / 2, "\" y=\"", -size.y / 2, "\" width=\"", size.x,
                                      "\" height=\"", size.y, "\"", drawing.svg.substr(drawing.svg.find("<svg") + 4), "</g>");
        svg.replace(at, end - at, inner);
        at += inner.size();
    }
}

// The whole drawing between [0, 0] and its size. Returns what is wrong with it.
std::string PaintOn(cairo_t* cairo, const Drawing& drawing) {
    if (drawing.svg.find("<text") != std::string::npos) Pictures::LoadFonts();
    GError* error = nullptr;
    auto* svg = rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(drawing.svg.data()), drawing.svg.size(), &error);
    RsvgRectangle place{0, 0, drawing.size.x, drawing.size.y};
    if (svg) rsvg_handle_render_document(svg, cairo, &place, &error);
    std::string trouble = error ? error->message : "";
    g_clear_error(&error);
    g_clear_object(&svg);
    return trouble;
}

// Null when it has no such state or colour.
std::unique_ptr<Drawing> Build(const std::string& name, std::string svg) {
    auto drawing = std::make_unique<Drawing>();
    drawing->name = name;
    drawing->svg = std::move(svg);
    size_t hash = name.find('#'), slash = name.substr(0, hash).find('/'), from = 0;
    std::string box(Between(drawing->svg, "viewBox=\"", '"', from));
    float left, top, width = 0, height = 0;
    std::sscanf(box.c_str(), "%f%*[ ,]%f%*[ ,]%f%*[ ,]%f", &left, &top, &width, &height);
    float shorter = std::min(width, height), longer = std::max(width, height);
    if (!(shorter >= 1 && longer <= 10'000 && longer <= shorter * 100)) throw std::runtime_error("it has no sound viewBox");
    drawing->size = Vec2{width, height} / UNITS;

    auto& states = drawing->states;
    for (std::string_view state; !(state = Between(drawing->svg, "id=\"state-", '"', from)).empty();) states.emplace_back(state);
    std::string state;
    if (slash != std::string::npos) {
        state = name.substr(slash + 1, hash - slash - 1);
        if (std::find(states.begin(), states.end(), state) == states.end()) return nullptr;
    } else if (!states.empty()) {
        state = states[0];
    }
    if (!state.empty()) drawing->svg = WithOneState(drawing->svg, state);
    for (int number = 1; hash != std::string::npos; ++number) {
        size_t next = name.find('#', hash + 1);
        std::string color = name.substr(hash + 1, next - hash - 1);
        bool isNone = color == "none";
        if (!isNone && (color.size() != 6 || color.find_first_not_of("0123456789abcdefABCDEF") != std::string::npos)) return nullptr;
        Replace(drawing->svg, "class=\"color-" + std::to_string(number) + "\"", "style=\"fill:" + std::string(isNone ? "" : "#") + color + "\"");
        hash = next;
    }
    PutInPictures(drawing->svg);
    return drawing;
}

// What was fetched has met nobody's eyes on this machine.
void TryToPaint(const Drawing& drawing) {
    auto* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, 64, 64);
    auto* cairo = cairo_create(surface);
    cairo_scale(cairo, 64 / drawing.size.x, 64 / drawing.size.y);
    std::string trouble = PaintOn(cairo, drawing);
    cairo_destroy(cairo);
    cairo_surface_destroy(surface);
    if (!trouble.empty()) throw std::runtime_error(trouble);
}

// The drawings that are being built now, each to be put into the one before it.
struct InsideItself { std::string name; };
struct Building {
    static inline std::vector<std::string> names;
    explicit Building(const std::string& name) {
        if (std::count(names.begin(), names.end(), name)) throw InsideItself{name};
        if (names.size() > 50) throw std::runtime_error("it holds one in another without end");
        names.push_back(name);
    }
    ~Building() { names.pop_back(); }
};

// What there is of that name: a fetched drawing stands in for our own, and that for one of the icon set.
std::vector<std::pair<std::string, bool>> FormsOf(const std::string& file) {
    std::vector<std::pair<std::string, bool>> forms;
    for (auto& [name, newer] : Files::fetched)
        if (name.ends_with("/" + file + ".svg") && exists(newer)) forms.emplace_back(Files::Read(newer), true);
    if (auto own = OwnDrawings().find(file); own != OwnDrawings().end()) forms.emplace_back(Files::Read(own->second), false);
    if (const char* icon = FindIcon(file)) forms.emplace_back(icon, false);
    return forms;
}

// The first that can be drawn.
std::unique_ptr<Drawing> Load(const std::string& name) {
    Building building(name);
    for (auto& [svg, isFetched] : FormsOf(name.substr(0, name.find_first_of("/#")))) try {
        auto drawing = Build(name, svg);
        if (drawing && isFetched) TryToPaint(*drawing);
        if (drawing) return drawing;
    } catch (const InsideItself& inside) {
        if (inside.name != name) throw;
        Log::Error("the drawing ", name, " contains itself");
    } catch (const std::exception& e) {
        Log::Error("the drawing ", name, " can't be used: ", e.what());
    }
    return nullptr;
}
}

// What a name stands for changes with the fetched files. Whoever shows an older form keeps it, and it may come back.
const Drawing* Pictures::Find(const std::string& name) {
    static std::unordered_map<std::string, std::vector<std::unique_ptr<Drawing>>> forms;
    static std::unordered_map<std::string, const Drawing*> now;
    static auto fetched = Files::fetched;
    if (fetched != Files::fetched) {
        fetched = Files::fetched;
        now.clear();
    }
    if (auto found = now.find(name); found != now.end()) return found->second;
    auto drawing = Load(name);
    if (!drawing) return now[name] = nullptr;
    auto& known = forms[name];
    auto same = std::find_if(known.begin(), known.end(), [&](auto& form) { return form->svg == drawing->svg; });
    if (same == known.end()) same = known.insert(same, std::move(drawing));
    return now[name] = same->get();
}

const Drawing& Pictures::Get(const std::string& name) {
    if (auto* drawing = Find(name)) return *drawing;
    static std::set<std::string> told;
    if (told.insert(name).second) Log::Error("there is no picture '", name, "'");
    return *Find("red-question-mark");
}

const Drawing& Pictures::Around(const Drawing& drawing, float degrees, float ball) {
    if (degrees == 0) return drawing;
    static std::map<std::tuple<const Drawing*, float, float>, Drawing> turned;
    auto [found, isNew] = turned.try_emplace({&drawing, degrees, ball}, drawing);
    if (isNew) found->second.around = degrees, found->second.ball = ball;
    return found->second;
}

std::vector<std::string> Pictures::Names() {
    std::vector<std::string> names;
    for (uint32_t i = 0; i < iconPack[0]; ++i) names.emplace_back(IconText(iconPack[1 + i * 2]));
    for (auto& [name, path] : OwnDrawings()) {
        names.push_back(name);
        for (auto& state : Get(name).states) names.push_back(name + "/" + state);
    }
    return names;
}

// Turns each row of pixels as if it ran round a drum: the ball, whose surroundings stay, or what is seen there itself.
static void TurnAround(Bitmap& bitmap, float degrees, float ball, Vec2 pixelsPerUnit) {
    std::vector<uint32_t> row(size_t(bitmap.width));
    for (int y = 0; y < bitmap.height; ++y) {
        uint32_t* pixels = &bitmap.pixels[size_t(y * bitmap.width)];
        std::copy_n(pixels, bitmap.width, row.begin());
        float center = float(bitmap.width) / 2, half = 0;
        if (ball > 0) {
            float up = (float(y) + 0.5f - float(bitmap.height) / 2) / pixelsPerUnit.y;
            half = std::sqrt(std::max(0.0f, ball * ball - up * up)) * pixelsPerUnit.x;
        } else {
            auto isSeen = [](uint32_t pixel) { return pixel >> 24 > 0; };
            auto first = std::find_if(row.begin(), row.end(), isSeen), last = std::find_if(row.rbegin(), row.rend(), isSeen).base();
            if (first == row.end()) continue;
            float left = float(first - row.begin() + 1) - float(*first >> 24) / 255;  // soft pixels are covered in part
            float right = float(last - row.begin() - 1) + float(last[-1] >> 24) / 255;
            center = (left + right) / 2, half = (right - left) / 2;
        }
        if (half < 2) continue;
        auto pixel = [&](float place) { return row[size_t(std::clamp(place, 0.0f, float(bitmap.width - 1)))]; };
        // What comes into view was behind it: the hair that lies around a head, or else what is seen at the edge.
        auto behind = [&](float side) {
            uint32_t inside = pixel(center + side * (half - 2)), outside = ball > 0 ? pixel(center + side * half * 1.06f) : 0;
            return outside >> 24 > inside >> 24 ? outside : inside;
        };
        for (int x = std::max(0, int(center - half)); x < std::min(bitmap.width, int(std::ceil(center + half))); ++x) {
            float angle = std::asin(std::clamp((float(x) + 0.5f - center) / half, -1.0f, 1.0f)) - degrees * RADIANS;
            uint32_t turned = std::abs(angle) < PI / 2 ? pixel(center + std::sin(angle) * (half - 2)) : behind(std::copysign(1.0f, angle));
            uint32_t around = ball > 0 ? row[size_t(x)] : 0, mixed = 0;
            float covered = std::min({1.0f, float(x + 1) - center + half, center + half - float(x)});
            for (int shift = 0; shift < 32; shift += 8)
                mixed |= uint32_t(Lerp(float(around >> shift & 255), float(turned >> shift & 255), covered) + 0.5f) << shift;
            pixels[x] = mixed;
        }
    }
}

// Half as wide and high.
static Bitmap Halved(const Bitmap& big) {
    Bitmap small(big.width / 2, big.height / 2);
    for (int y = 0; y < small.height; ++y)
        for (int x = 0; x < small.width; ++x) {
            const uint32_t* four = &big.pixels[size_t(2 * y * big.width + 2 * x)];
            for (int shift = 0; shift < 32; shift += 8) {
                uint32_t sum = 2;
                for (int i : {0, 1, big.width, big.width + 1}) sum += four[i] >> shift & 255;
                small.pixels[size_t(y * small.width + x)] |= sum / 4 << shift;
            }
        }
    return small;
}

Bitmap Pictures::Paint(const Drawing& drawing, int width, int height, int frame) {
    if (drawing.around != 0) {
        Drawing flat = drawing;
        flat.around = 0;
        Bitmap bitmap = Paint(flat, width * 2, height * 2, frame * 2);
        TurnAround(bitmap, drawing.around, drawing.ball, Vec2{float(width), float(height)} * 2 / drawing.size);
        return Halved(bitmap);
    }
    Bitmap bitmap(width + 2 * frame, height + 2 * frame);
    auto* surface = cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(bitmap.pixels.data()), CAIRO_FORMAT_ARGB32,
                                                        bitmap.width, bitmap.height, bitmap.width * 4);
    auto* cairo = cairo_create(surface);
    cairo_translate(cairo, frame, frame);
    cairo_scale(cairo, float(width) / drawing.size.x, float(height) / drawing.size.y);
    cairo_rectangle(cairo, 0, 0, drawing.size.x, drawing.size.y);
    cairo_clip(cairo);                           // some drawings reach beyond their edges

    if (auto trouble = PaintOn(cairo, drawing); !trouble.empty()) Log::Error("the drawing ", drawing.name, ": ", trouble);
    cairo_destroy(cairo);
    cairo_surface_destroy(surface);
    return bitmap;
}

// A small picture of the drawing, to look things up in.
static constexpr int SMALL = 64;
struct Small { Bitmap picture; Rect seen; };

static Rect SeenIn(const Bitmap& small) {
    int left = SMALL, right = 0, top = SMALL, bottom = 0;
    for (int y = 0; y < SMALL; ++y)
        for (int x = 0; x < SMALL; ++x) {
            if (small.pixels[size_t(y * SMALL + x)] >> 24 < 64) continue;
            left = std::min(left, x), right = std::max(right, x + 1);
            top = std::min(top, y), bottom = std::max(bottom, y + 1);
        }
    if (right <= left) return Rect::Around({0.5f, 0.5f}, {});
    return {Vec2{float(left), float(SMALL - bottom)} / SMALL, Vec2{float(right), float(SMALL - top)} / SMALL};
}

static const Small& SmallOf(const Drawing& drawing) {
    static std::unordered_map<const Drawing*, Small> known;
    auto found = known.find(&drawing);
    if (found != known.end()) return found->second;
    Bitmap small = Pictures::Paint(drawing, SMALL, SMALL);
    Rect seen = SeenIn(small);
    return known.emplace(&drawing, Small{std::move(small), seen}).first->second;
}

bool Pictures::Covers(const Drawing& drawing, Vec2 place) {
    int x = int(std::floor(place.x * SMALL)), y = int(std::floor((1 - place.y) * SMALL));
    return x >= 0 && y >= 0 && x < SMALL && y < SMALL && SmallOf(drawing).picture.pixels[size_t(y * SMALL + x)] >> 24 >= 128;
}

Rect Pictures::SeenPart(const Drawing& drawing) { return SmallOf(drawing).seen; }
