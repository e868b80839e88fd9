// Lays texts out in any script and direction, and draws them letter by letter, so that a changing text costs nothing new.
#include <fontconfig/fontconfig.h>
#include <pango/pangocairo.h>

#include <mutex>
#include <set>

#include "engine/Engine.h"
#include "engine/Files.h"
#include "engine/draw/Painter.h"

COMPONENT_WORD(Text, "text")

// A language whose letters our first face lacks has another one first, so that no word is written in two. What none of ours has
// is found among the machine's.
static const std::string OWN_FACES = "Fredoka, Nunito, Noto Sans";
constexpr float EM = 64;                         // height of the letters while texts are laid out
constexpr float LINE_HEIGHT = 1.21f;             // of our first face, in ems

void Pictures::LoadFonts() {
    static std::once_flag once;
    std::call_once(once, [] { FcConfigAppFontAddDir(nullptr, reinterpret_cast<const FcChar8*>(Files::Installed("art/fonts").c_str())); });
}

namespace {
// A text without its marks, and what they said.
struct Marked {
    struct Range { std::string_view kind; std::string value; size_t from, to; };
    std::string plain;
    std::vector<Range> ranges;
};
constexpr std::string_view PICTURE_PLACE = "\uFFFC";

bool Apply(std::string_view mark, Marked& marked) {
    size_t here = marked.plain.size();
    if (mark == "picture" || mark.starts_with("picture=")) marked.plain += PICTURE_PLACE;
    for (std::string_view kind : {"b", "color", "style", "picture"}) {
        if (mark == kind || (mark.starts_with(kind) && mark[kind.size()] == '=')) {
            std::string value(mark.substr(std::min(kind.size() + 1, mark.size())));
            std::erase(value, '"');
            marked.ranges.push_back({kind, value, here, kind == "picture" ? marked.plain.size() : std::string::npos});
            return true;
        }
        if (!mark.starts_with('/') || mark.substr(1) != kind) continue;
        for (size_t i = marked.ranges.size(); i-- > 0;)
            if (auto& range = marked.ranges[i]; range.kind == kind && range.to == std::string::npos) {
                range.to = here;
                return true;
            }
    }
    return false;
}

Marked ReadMarks(const std::string& text) {
    Marked marked;
    for (size_t i = 0; i < text.size();) {
        size_t end = text[i] == '<' ? text.find('>', i) : std::string::npos;
        if (end != std::string::npos && Apply(std::string_view(text).substr(i + 1, end - i - 1), marked)) i = end + 1;
        else marked.plain += text[i++];
    }
    for (auto& range : marked.ranges) range.to = std::min(range.to, marked.plain.size());
    return marked;
}

std::string Filled(const std::string& text, const std::map<std::string, std::string>& variables) {
    std::string filled;
    for (size_t i = 0; i < text.size();) {
        size_t end = text[i] == '{' ? text.find('}', i) : std::string::npos;
        auto variable = end == std::string::npos ? variables.end() : variables.find(text.substr(i + 1, end - i - 1));
        if (variable == variables.end()) {
            filled += text[i++];
        } else {
            filled += variable->second;
            i = end + 1;
        }
    }
    return filled;
}

Color ReadColor(const std::string& value) {
    FieldReader reader(nullptr, {});
    try {
        return ReadValue<Color>(reader, Node::Of(value, {}));
    } catch (const SceneError& e) {
        Log::Error("a text has a colour that nobody knows: ", value);
        return WHITE;
    }
}
}

// Where every letter lies, in the object's own space.
struct TextLayout {
    struct Letter {
        PangoFont* font;
        PangoGlyph glyph;
        Vec2 at;                                 // on its base line
        int character;
    };
    struct Inline { std::string picture; Rect place; int character; };
    struct Tinted { int from, to; Color color; };
    struct Span { std::string text; Rect bounds; };

    std::string text;                            // what it was made for
    float size;
    Vec2 box;
    Align align;
    bool bold;
    Script script;
    float widest;                                // 0: as wide as it gets; else it shrinks, in its lines

    std::string plain;
    int count = 0;                               // of characters
    float em = 0;
    Rect bounds;
    std::vector<Letter> letters;
    std::vector<Inline> pictures;
    std::vector<Tinted> tints;
    std::vector<Span> spans;

    void Build();

private:
    Align Side() const;                          // on the screen
    PangoLayout* Prepare(const Marked& marked) const;
    float Fit(PangoLayout* layout, float unit) const;
    void Balance(PangoLayout* layout) const;
    void Place(PangoLayout* layout, const Marked& marked, float unit);
};

// Fonts stay, since letters on the painter's pages are known by theirs.
static PangoFont* Kept(PangoFont* font) {
    static std::set<PangoFont*> fonts;
    if (fonts.insert(font).second) g_object_ref(font);
    return font;
}

static PangoContext* SharedContext() {
    static PangoContext* context = [] {
        Pictures::LoadFonts();
        auto* made = pango_font_map_create_context(pango_cairo_font_map_get_default());
        auto* options = cairo_font_options_create();
        cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
        cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
        cairo_font_options_set_antialias(options, CAIRO_ANTIALIAS_GRAY);
        pango_cairo_context_set_font_options(made, options);
        cairo_font_options_destroy(options);
        pango_context_set_round_glyph_positions(made, false);
        return made;
    }();
    return context;
}

Align TextLayout::Side() const {
    if (!script.isRightToLeft.value_or(false) || align == Align::Center) return align;
    return align == Align::Left ? Align::Right : Align::Left;
}

// Sums and numbers look the same in every language.
static bool IsSum(const std::string& text) {
    auto isLetter = [](char c) { return std::isalpha(static_cast<unsigned char>(c)) || static_cast<unsigned char>(c) > 127; };
    return std::adjacent_find(text.begin(), text.end(), [&](char a, char b) { return isLetter(a) && isLetter(b); }) == text.end();
}

PangoLayout* TextLayout::Prepare(const Marked& marked) const {
    // Numbers without words, like "1 / 3", are read from the left everywhere.
    bool hasWords = pango_find_base_dir(marked.plain.data(), int(marked.plain.size())) != PANGO_DIRECTION_NEUTRAL;
    pango_context_set_base_dir(SharedContext(), hasWords && script.isRightToLeft.value_or(false) ? PANGO_DIRECTION_RTL : PANGO_DIRECTION_LTR);
    PangoLayout* layout = pango_layout_new(SharedContext());
    pango_layout_set_auto_dir(layout, !script.isRightToLeft);
    auto* face = pango_font_description_new();
    pango_font_description_set_family(face, ((script.font.empty() || IsSum(marked.plain) ? "" : script.font + ", ") + OWN_FACES).c_str());
    pango_font_description_set_weight(face, bold ? PANGO_WEIGHT_ULTRABOLD : PANGO_WEIGHT_MEDIUM);
    pango_font_description_set_absolute_size(face, EM * PANGO_SCALE);
    pango_layout_set_font_description(layout, face);
    pango_font_description_free(face);
    pango_layout_set_text(layout, marked.plain.data(), int(marked.plain.size()));
    pango_layout_set_alignment(layout, align == Align::Center ? PANGO_ALIGN_CENTER : Side() == Align::Left ? PANGO_ALIGN_LEFT : PANGO_ALIGN_RIGHT);

    auto* attributes = pango_attr_list_new();
    for (auto& range : marked.ranges) {
        PangoAttribute* attribute = nullptr;
        if (range.kind == "b") attribute = pango_attr_weight_new(PANGO_WEIGHT_ULTRABOLD);
        if (range.kind == "style") attribute = pango_attr_allow_breaks_new(false);
        if (range.kind == "picture") {
            int em = int(EM * PANGO_SCALE);
            PangoRectangle place{0, -em * 9 / 10, em * 11 / 10, em * 11 / 10};
            attribute = pango_attr_shape_new(&place, &place);
        }
        if (!attribute) continue;
        attribute->start_index = guint(range.from);
        attribute->end_index = guint(range.to);
        pango_attr_list_insert(attributes, attribute);
    }
    pango_layout_set_attributes(layout, attributes);
    pango_attr_list_unref(attributes);
    return layout;
}

// Breaks lines so that the text fits its box; gives back how much smaller it has to be.
float TextLayout::Fit(PangoLayout* layout, float unit) const {
    auto fits = [&](float scale) {
        Vec2 room = box / (unit * scale);
        if (box.x > 0) pango_layout_set_width(layout, int(room.x * PANGO_SCALE));
        PangoRectangle size;
        pango_layout_get_extents(layout, nullptr, &size);
        // A script with high lines need not shrink for the sake of its single one.
        if (pango_layout_get_line_count(layout) == 1) size.height = std::min(size.height, int(LINE_HEIGHT * EM * PANGO_SCALE));
        return (box.x <= 0 || float(size.width) <= room.x * PANGO_SCALE + 1) && (box.y <= 0 || float(size.height) <= room.y * PANGO_SCALE + 1);
    };
    if (fits(1)) return 1;
    float small = 0.05f, large = 1;
    for (int i = 0; i < 8; ++i) {
        float middle = (small + large) / 2;
        (fits(middle) ? small : large) = middle;
    }
    fits(small);
    return small;
}

// Lines in the middle get about the same length, so that no word is left alone in the last one.
void TextLayout::Balance(PangoLayout* layout) const {
    int lines = pango_layout_get_line_count(layout), wide = pango_layout_get_width(layout), narrow = wide / 2;
    if (lines < 2 || box.x <= 0 || align != Align::Center) return;
    for (int i = 0; i < 6; ++i) {
        int middle = (narrow + wide) / 2;
        pango_layout_set_width(layout, middle);
        PangoRectangle size;
        pango_layout_get_extents(layout, nullptr, &size);
        (pango_layout_get_line_count(layout) > lines || size.width > middle ? narrow : wide) = middle;
    }
    pango_layout_set_width(layout, wide);
}

void TextLayout::Place(PangoLayout* layout, const Marked& marked, float unit) {
    PangoRectangle all;
    pango_layout_get_extents(layout, nullptr, &all);
    float width = float(all.width) * unit, height = float(all.height) * unit;
    // A text without a box grows away from its aligned side.
    float left = Side() == Align::Left ? 0 : Side() == Align::Right ? -width : -width / 2;
    Vec2 origin = box.x > 0 ? Vec2{float(pango_layout_get_width(layout)) * unit / -2, height / 2} : Vec2{left - float(all.x) * unit, height / 2};
    auto place = [&](int x, int y) { return origin + Vec2{float(x), -float(y)} * unit; };
    auto placeOf = [&](const PangoRectangle& r) { return Rect{place(r.x, r.y + r.height), place(r.x + r.width, r.y)}; };
    bounds = placeOf(all);
    auto characterAt = [&](size_t byte) { return int(g_utf8_pointer_to_offset(marked.plain.data(), marked.plain.data() + byte)); };

    PangoLayoutIter* iter = pango_layout_get_iter(layout);
    do {
        PangoLayoutRun* run = pango_layout_iter_get_run_readonly(iter);
        if (!run) continue;
        PangoRectangle extents;
        pango_layout_iter_get_run_extents(iter, nullptr, &extents);
        int x = extents.x, baseline = pango_layout_iter_get_baseline(iter);
        for (int i = 0; i < run->glyphs->num_glyphs; ++i) {
            auto& [glyph, geometry, kind] = run->glyphs->glyphs[i];
            int character = characterAt(size_t(run->item->offset + run->glyphs->log_clusters[i]));
            if (glyph != PANGO_GLYPH_EMPTY && !(glyph & PANGO_GLYPH_UNKNOWN_FLAG))
                letters.push_back({Kept(run->item->analysis.font), glyph, place(x + geometry.x_offset, baseline + geometry.y_offset), character});
            x += geometry.width;
        }
    } while (pango_layout_iter_next_run(iter));
    pango_layout_iter_free(iter);

    for (auto& range : marked.ranges) {
        int from = characterAt(range.from), to = characterAt(range.to);
        Rect span;
        for (size_t byte = range.from; byte < range.to; byte = size_t(g_utf8_next_char(&marked.plain[byte]) - marked.plain.data())) {
            PangoRectangle where;
            pango_layout_index_to_pos(layout, int(byte), &where);
            if (where.width < 0) where = {where.x + where.width, where.y, -where.width, where.height};
            Rect letter = placeOf(where);
            if (byte == range.from) span = letter;
            span.Add(letter.min);
            span.Add(letter.max);
        }
        if (range.kind == "style") spans.push_back({marked.plain.substr(range.from, range.to - range.from), span});
        if (range.kind == "color") tints.push_back({from, to, ReadColor(range.value)});
        if (range.kind == "picture") pictures.push_back({range.value, Rect::Around(span.Center(), Vec2{em, em}), from});
    }
}

void TextLayout::Build() {
    Marked marked = ReadMarks(text);
    plain = marked.plain;
    for (size_t at; (at = plain.find(PICTURE_PLACE)) != std::string::npos;) plain.erase(at, PICTURE_PLACE.size());
    count = int(g_utf8_strlen(marked.plain.data(), gssize(marked.plain.size())));

    PangoLayout* layout = Prepare(marked);
    float unit = size / (LINE_HEIGHT * EM);
    float shrink = Fit(layout, unit);
    Balance(layout);
    if (PangoRectangle all; widest > 0) {
        pango_layout_get_extents(layout, nullptr, &all);
        shrink = std::min(shrink, widest / std::max(float(all.width) * unit / PANGO_SCALE, 1e-3f));
    }
    em = EM * unit * shrink;
    Place(layout, marked, unit * shrink / PANGO_SCALE);
    g_object_unref(layout);
}

constinit std::string (*Text::translated)(const Text&) = nullptr;
int Text::language = 0;
Script Text::script;

Text::Text() { color = INK; }

const std::string& Text::Shown() const {
    if (!translated) return text;
    if (_shownIn != language || _shownFor != text) {
        _shownIn = language;
        _shownFor = text;
        _shown = translated(*this);
    }
    return _shown;
}

static std::shared_ptr<TextLayout> LaidOut(const Text& text, const std::string& words, float widest) {
    auto layout = std::make_shared<TextLayout>();
    layout->text = words;
    layout->size = text.size;
    layout->box = text.box;
    layout->align = text.align;
    layout->bold = text.bold;
    layout->script = Text::script;
    layout->widest = widest;
    layout->Build();
    return layout;
}

// What is written on a thing has about the room that the English words take there. Who speaks has a balloon that grows.
float Text::Widest() const {
    if (speaker || box.x > 0 || Shown() == text) return 0;
    return LaidOut(*this, Filled(text, _variables), 0)->bounds.Size().x * 1.1f;
}

const TextLayout& Text::Layout() const {
    const std::string& shown = Shown();
    std::string filled = _variables.empty() ? shown : Filled(shown, _variables);
    if (!_layout || _layout->text != filled || _layout->size != size || _layout->box != box || _layout->align != align || _layout->bold != bold ||
        _layout->script != script)
        _layout = LaidOut(*this, filled, Widest());
    return *_layout;
}

void Text::SetTranslated(const std::string& words) {
    text = _shown = _shownFor = words;
    _shownIn = language;
}

void Text::SetVariable(const std::string& name, const std::string& value) {
    _variables[name] = value;
    _shownIn = -1;                               // another number may want another form
}
std::string Text::Plain() const { return Layout().plain; }
int Text::CharacterCount() const { return Layout().count; }
float Text::DrawnSize() const { return Layout().em * LINE_HEIGHT; }
int Text::SpanCount() const { return int(Layout().spans.size()); }
Rect Text::SpanBounds(int index) const { return Layout().spans.at(size_t(index)).bounds; }
std::string Text::SpanText(int index) const { return Layout().spans.at(size_t(index)).text; }
Rect Text::Bounds() const { return Layout().bounds; }

// One letter in white, `size` pixels high, with an empty frame of one pixel; `covers` says where it lies, in ems.
static Bitmap PaintLetter(PangoFont* font, PangoGlyph glyph, float size, Rect& covers) {
    auto* known = pango_cairo_font_get_scaled_font(PANGO_CAIRO_FONT(font));
    cairo_matrix_t scale, none;
    cairo_scaled_font_get_font_matrix(known, &scale);
    cairo_matrix_scale(&scale, size / EM, size / EM);
    cairo_matrix_init_identity(&none);
    auto* options = cairo_font_options_create();
    cairo_scaled_font_get_font_options(known, options);
    auto* letters = cairo_scaled_font_create(cairo_scaled_font_get_font_face(known), &scale, &none, options);
    cairo_font_options_destroy(options);

    cairo_glyph_t letter{glyph, 0, 0};
    cairo_text_extents_t ink;
    cairo_scaled_font_glyph_extents(letters, &letter, 1, &ink);
    int left = int(std::floor(ink.x_bearing)), top = int(std::floor(ink.y_bearing));
    int right = int(std::ceil(ink.x_bearing + ink.width)), bottom = int(std::ceil(ink.y_bearing + ink.height));
    covers = {Vec2{float(left), -float(bottom)} / size, Vec2{float(right), -float(top)} / size};

    Bitmap bitmap(right - left + 2, bottom - top + 2);
    auto* surface = cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(bitmap.pixels.data()), CAIRO_FORMAT_ARGB32,
                                                        bitmap.width, bitmap.height, bitmap.width * 4);
    auto* cairo = cairo_create(surface);
    cairo_set_scaled_font(cairo, letters);
    cairo_set_source_rgb(cairo, 1, 1, 1);
    letter.x = 1 - left;
    letter.y = 1 - top;
    cairo_show_glyphs(cairo, &letter, 1);
    cairo_destroy(cairo);
    cairo_surface_destroy(surface);
    cairo_scaled_font_destroy(letters);
    return bitmap;
}

void Text::Draw(Painter& painter) {
    const TextLayout& layout = Layout();
    auto isSeen = [&](int character) { return visibleCharacters < 0 || character < visibleCharacters; };
    painter.Tint(WHITE.WithAlpha(color.a));
    float pixels = Painter::SizeInSteps(layout.em * painter.PixelsPerUnit());
    for (auto& letter : layout.letters) {
        if (!isSeen(letter.character)) continue;
        const Stamp& stamp = painter.StampOf({letter.font, letter.glyph, uint32_t(pixels)},
                                             [&](Rect& covers) { return PaintLetter(letter.font, letter.glyph, pixels, covers); });
        Color tint = color.WithAlpha(1);
        for (auto& range : layout.tints)
            if (letter.character >= range.from && letter.character < range.to) tint = range.color;
        painter.Draw(stamp, {letter.at, letter.at + Vec2{layout.em, layout.em}}, WHOLE, tint);
    }
    for (auto& [picture, place, character] : layout.pictures)
        if (isSeen(character)) painter.Draw(painter.StampOf(Pictures::Get(picture), place.Size()), place);
}
