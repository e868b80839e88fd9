/*
 * Collects what drawables draw into a batch of clip-space triangles and sends it off when
 * something changes that the whole batch shares: page, cut, soft edges or use of masks. DrawAll
 * sets cut, space and tint for each drawable, which then calls back into Draw, DrawRings or
 * DrawRows to append vertices until Flush. Pictures are painted in steps of size, trimmed and
 * packed on shelves of a page; pages unused for 300 frames may be emptied for new ones. KeepScenes
 * comes before DrawScenes, and DrawKept last, since it covers the target that was aimed at last.
 */
#include "engine/draw/Painter.h"

#include <SDL.h>
#include <SDL_opengles2.h>

#include <stdexcept>

#include "engine/Engine.h"

// The functions of the graphics library that are used here, found when the first painter is made.
#define GL_FUNCTIONS(X)                                                                                                       \
    X(ActiveTexture) X(AttachShader) X(BindAttribLocation) X(BindFramebuffer) X(BindTexture) X(BlendFunc) X(Clear) X(ClearColor) \
    X(CompileShader) X(CreateProgram) X(CreateShader) X(DeleteFramebuffers) X(DeleteTextures) X(DrawElements)   \
    X(Enable) X(EnableVertexAttribArray) X(FramebufferTexture2D) X(GenFramebuffers) X(GenTextures) X(GetProgramiv)               \
    X(GetUniformLocation) X(LinkProgram) X(PixelStorei) X(ReadPixels) X(Scissor) X(ShaderSource) X(TexImage2D) X(TexParameteri)             \
    X(TexSubImage2D) X(Uniform1i) X(Uniform2f) X(UseProgram) X(VertexAttribPointer) X(Viewport)
namespace {
// These pointers are null until the painter's constructor fills them, so no helper below may run
// before that.
struct {
#define X(Name) decltype(&gl##Name) Name;
    GL_FUNCTIONS(X)
#undef X
} gl;

constexpr GLenum BGRA = 0x80E1, ROW_LENGTH = 0x0CF2;
constexpr int PAGE_SIZE = 1024, WHITE_SPOT = 4;  // each page has a white corner for plain colours
constexpr int KEPT = -1;                         // stands for a page
constexpr Color BEHIND_EVERYTHING = Color::Hex(0xE3F6FF);

const char* const VERTEX_SHADER = R"(#version 110
attribute vec2 at;
attribute vec2 onPage;
attribute vec4 color;
varying vec2 place;
varying vec4 tint;
void main() {
    place = onPage;
    tint = color;
    gl_Position = vec4(at, 0.0, 1.0);
})";
const char* const PLAIN_SHADER = R"(#version 110
varying vec2 place;
varying vec4 tint;
uniform sampler2D page;
void main() { gl_FragColor = texture2D(page, place) * tint; }
)";
// `shown` is (1, 0) for inside the masks and (-1, 1) for outside: a mask of 0.25 gives a factor of
// 0.25 or 0.75. All four channels are scaled, because colours arrive already multiplied by their
// alpha.
const char* const MASKED_SHADER = R"(#version 110
varying vec2 place;
varying vec4 tint;
uniform sampler2D page, masks;
uniform vec2 pixel, shown;
void main() {
    float mask = texture2D(masks, gl_FragCoord.xy * pixel).a;
    gl_FragColor = texture2D(page, place) * tint * (mask * shown.x + shown.y);
})";

// Visibility rises from 0 at an edge to 1 over the width of its fade: 5 pixels inside an edge with
// a fade of 20 it is about a quarter. In corners both directions multiply.
const char* const SOFT_SHADER = R"(#version 110
varying vec2 place;
varying vec4 tint;
uniform sampler2D page;
uniform vec2 lower, upper, fromLower, fromUpper;
void main() {
    vec2 seen = clamp((gl_FragCoord.xy - lower) / fromLower, 0.0, 1.0) * clamp((upper - gl_FragCoord.xy) / fromUpper, 0.0, 1.0);
    gl_FragColor = texture2D(page, place) * tint * (seen.x * seen.y);
})";

GLuint Program(const char* fragmentShader) {
    GLuint program = gl.CreateProgram();
    for (auto [kind, source] : {std::pair(GL_VERTEX_SHADER, VERTEX_SHADER), {GL_FRAGMENT_SHADER, fragmentShader}}) {
        GLuint shader = gl.CreateShader(GLenum(kind));
        gl.ShaderSource(shader, 1, &source, nullptr);
        gl.CompileShader(shader);
        gl.AttachShader(program, shader);
    }
    const char* names[] = {"at", "onPage", "color"};
    // Locations take effect at the next link, so they are set before it. Every program gets the
    // same three numbers, which lets the constructor enable the arrays once.
    for (GLuint i = 0; i < 3; ++i) gl.BindAttribLocation(program, i, names[i]);
    gl.LinkProgram(program);
    GLint isLinked = 0;
    gl.GetProgramiv(program, GL_LINK_STATUS, &isLinked);
    if (!isLinked) throw std::runtime_error("this graphics card can't run the shaders");
    gl.UseProgram(program);
    // This needs the program to be in use. Shaders without `masks` give location -1, which GL
    // ignores; `page` keeps its initial 0, so pages belong on texture unit 0.
    gl.Uniform1i(gl.GetUniformLocation(program, "masks"), 1);
    return program;
}

// Leaves the new texture bound, which AddPage relies on for its upload. The pixels are undefined
// until something is drawn or loaded there.
GLuint Texture(int width, int height) {
    GLuint texture;
    gl.GenTextures(1, &texture);
    gl.BindTexture(GL_TEXTURE_2D, texture);
    gl.TexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    // No smaller levels are made, so the default minifying filter, which wants them, would leave
    // the texture unusable.
    for (GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER}) gl.TexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
    for (GLenum wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) gl.TexParameteri(GL_TEXTURE_2D, wrap, GL_CLAMP_TO_EDGE);
    return texture;
}

// Only the current scissor rectangle is cleared. Aim uses this to fill the sides first and leave
// the middle to DrawAll.
void Clear(Color color) {
    gl.ClearColor(color.r, color.g, color.b, color.a);
    gl.Clear(GL_COLOR_BUFFER_BIT);
}
}

// A texture that can be drawn on.
struct Painter::Canvas {
    int width, height;
    GLuint buffer = 0, texture;
    // Leaves its own framebuffer bound, so the wanted target must be bound after a canvas is made.
    Canvas(int width, int height) : width(width), height(height), texture(Texture(width, height)) {
        gl.GenFramebuffers(1, &buffer);
        gl.BindFramebuffer(GL_FRAMEBUFFER, buffer);
        gl.FramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
    }
    ~Canvas() {
        gl.DeleteFramebuffers(1, &buffer);
        gl.DeleteTextures(1, &texture);
    }
};

Painter::Painter() {
// This comes before everything else here, since the shaders, states and pages below are all made
// through these pointers.
#define X(Name) gl.Name = reinterpret_cast<decltype(gl.Name)>(SDL_GL_GetProcAddress("gl" #Name));
    GL_FUNCTIONS(X)
#undef X
    _plain = Program(PLAIN_SHADER);
    gl.Enable(GL_BLEND);
    gl.Enable(GL_SCISSOR_TEST);
    // The source is added as it is, so colours must already be multiplied by alpha; Add does that.
    gl.BlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    for (GLuint i = 0; i < 3; ++i) gl.EnableVertexAttribArray(i);
    // Page 0 has to exist from the start: `_page` begins at 0, and plain colours read the white
    // corner of the page in use.
    AddPage(PAGE_SIZE, PAGE_SIZE);
}

// Frames.

void Painter::Aim(unsigned buffer, int width, int height, float pixelsPerUnit, int shownWidth, float strip, bool isUpsideDown) {
    _buffer = buffer;
    _width = width;
    _height = height;
    _scenePixelsPerUnit = pixelsPerUnit;
    // Clip space is 2 wide. With 100 pixels per unit and 2000 pixels shown, x is 0.1, so 10 units
    // reach from the middle to the side.
    float x = 2 * pixelsPerUnit / float(shownWidth), y = 2 * pixelsPerUnit / float(height);
    // GL reads rows from the bottom up, so a scene turned upside down comes out of ReadPixels with
    // its top row first.
    if (isUpsideDown) y = -y;
    // Moves the origin up by half the strip, to the middle of what is left above it: a strip of 1
    // unit at 100 pixels per unit lifts it 50 pixels.
    _sceneToClip = {{x, 0}, {0, y}, {0, y * strip / 2}};
    gl.BindFramebuffer(GL_FRAMEBUFFER, buffer);
    gl.Scissor(0, 0, width, height);
    Clear(INK);                                  // what lies beside the scenes
    gl.Viewport((width - shownWidth) / 2, 0, shownWidth, height);
    gl.Scissor((width - shownWidth) / 2, 0, shownWidth, height);
    _shownWidth = shownWidth;
    // Must agree with the scissor set just above, because CutTo does nothing when the cut it is
    // given equals this one.
    _cut = EVERYWHERE;
    _soft = {};
}

void Painter::DrawScenes(int width, int height, float pixelsPerUnit, float unitsAcross) {
    // Buffer 0 is the window. At 2560 pixels wide, 100 pixels per unit and 20 units across, 2000
    // pixels are shown and 280 stay INK on each side.
    Aim(0, width, height, pixelsPerUnit, std::min(width, int(unitsAcross * pixelsPerUnit)), Engine::strip, false);
    DrawAll();
}

void Painter::KeepScenes(int width, int height, float pixelsPerUnit, float unitsAcross) {
    // The canvas is used again until the size changes. DrawKept reads it without a check, so this
    // method must have run before.
    if (!_kept || _kept->width != width || _kept->height != height) _kept = std::make_unique<Canvas>(width, height);
    Aim(_kept->buffer, width, height, pixelsPerUnit, std::min(width, int(unitsAcross * pixelsPerUnit)), Engine::strip, false);
    DrawAll();
}

// Each place shows the one or the other, so that nobody reads two screens at once.
void Painter::DrawKept(float part) {
    constexpr int CORNERS = 64;
    // Undoes the narrower view of the last Aim, so that the kept picture covers the sides too.
    // That Aim must have been at another target than the kept canvas, which can't be read while it
    // is drawn on.
    gl.Viewport(0, 0, _width, _height);
    gl.Scissor(0, 0, _width, _height);
    Vec2 window{float(_width), float(_height)};
    // `part` goes from 1, no hole, to 0, where the hole reaches the corners. A window of 1600 x
    // 1200 has a diagonal of 2000, so a half gives a radius of 500.
    float hole = (1 - part) * Length(window) / 2;
    // Places are now pixels from the middle of the window.
    _toClip = {{2 / window.x, 0}, {0, 2 / window.y}, {}};
    _color = WHITE;
    _alpha = 1;
    _masked = MaskUse::None;
    _soft = {};
    // Set directly, without Use or Enter: the last DrawAll ended with a Flush, so no triangles
    // wait that would get the wrong texture.
    _page = KEPT;
    std::vector<Corner> rim;
    for (float radius : {hole, hole + 2 * Length(window)})
        for (int i = 0; i <= CORNERS; ++i) {
            // The last corner falls on the first again, which closes the circle without wrapping
            // the index.
            Vec2 way{std::cos(i * 2 * PI / CORNERS), std::sin(i * 2 * PI / CORNERS)};
            // The place on the canvas follows from the place in the window, so the picture stays
            // still while the hole grows. What lies beyond 0 to 1 is outside the window.
            Add(way * radius, way * radius / window + Vec2{0.5f, 0.5f}, WHITE);
            rim.push_back({way * (radius == hole ? hole : hole + window.x / 50), WHITE});
        }
    // The outer circle starts at index 65. Counting from 0 works only because the batch was empty.
    for (int i = 0; i < CORNERS; ++i) Join(i, i + 1, i + CORNERS + 2, i + CORNERS + 1);
    Flush();
    // WhiteSpot looks up the size of the page in use, so KEPT must not stay there for the rim.
    _page = 0;
    DrawRows(rim, CORNERS + 1);
    Flush();
}

Bitmap Painter::Photo(int width, int height, float pixelsPerUnit, float strip) {
    Canvas canvas(width, height);
    Aim(canvas.buffer, width, height, pixelsPerUnit, width, strip, true);
    DrawAll();
    Bitmap photo(width, height);
    // Reads from the bound framebuffer, which is still the canvas, since DrawMasks binds `_buffer`
    // again when it is done.
    gl.ReadPixels(0, 0, width, height, BGRA, GL_UNSIGNED_BYTE, photo.pixels.data());
    return photo;
}

void Painter::DrawAll() {
    ++_frame;
    // The masks of the last frame are out of date and may have another size, so they are drawn
    // anew when first needed.
    _masksOf = nullptr;
    Clear(BEHIND_EVERYTHING);
    for (auto& [drawable, space, alpha, cut, soft] : SeenInOrder()) {
        const Scene* scene = drawable->object->scene;
        // This goes before CutTo, Enter and the alpha below, because DrawMasks changes all of
        // them.
        if (drawable->masked != MaskUse::None && _masksOf != scene) DrawMasks(*scene);
        CutTo(cut, soft);
        Enter(space, drawable->color, drawable->masked);
        // Alpha, tint and space go into each vertex as it is added, so changing them doesn't end
        // the batch.
        _alpha = alpha;
        drawable->Draw(*this);
    }
    Flush();
}

// Nothing outside is drawn from now on.
void Painter::CutTo(const Rect& scene, const Rect& soft) {
    if (scene == _cut && soft == _soft) return;
    // Waiting triangles belong to the old cut, so they go out before the scissor or the edges
    // change.
    Flush();
    _cut = scene;
    _soft = soft;
    if (scene == EVERYWHERE) return gl.Scissor((_width - _shownWidth) / 2, 0, _shownWidth, _height);
    // The box around it stays in order even when y is turned over, and the window bounds it.
    Rect clip = _sceneToClip.Around(scene).Common({{-1, -1}, {1, 1}});
    Vec2 shown = Vec2{float(_shownWidth), float(_height)} / 2, edge{float((_width - _shownWidth) / 2), 0};
    // From clip space to pixels: with 1600 of 1920 pixels shown, the side is 160 wide, and an x of
    // 0 becomes 160 + 800 = 960.
    Vec2 from = edge + (clip.min + Vec2{1, 1}) * shown, to = edge + (clip.max + Vec2{1, 1}) * shown;
    int left = int(std::lround(from.x)), bottom = int(std::lround(from.y));
    // Both ends are rounded before subtracting, so cuts that share an edge meet exactly. A
    // negative size would be a GL error and leave the old scissor in place.
    gl.Scissor(left, bottom, std::max(int(std::lround(to.x)) - left, 0), std::max(int(std::lround(to.y)) - bottom, 0));
    _edges = {from, to};
    _fades = {soft.min * _scenePixelsPerUnit, soft.max * _scenePixelsPerUnit};
    // In a picture turned over, the lower edge of the scene is the upper one in pixels, so the
    // fades change sides.
    if (_sceneToClip.y.y < 0) std::swap(_fades.min.y, _fades.max.y);
}

void Painter::DrawMasks(const Scene& scene) {
    CutTo(EVERYWHERE, {});
    // Waiting triangles may still need the masks of another scene, and CutTo sends nothing when
    // the cut stays the same.
    Flush();
    _masksOf = &scene;
    _alpha = 1;
    if (!_masks || _masks->width != _width || _masks->height != _height) _masks = std::make_unique<Canvas>(_width, _height);
    gl.BindFramebuffer(GL_FRAMEBUFFER, _masks->buffer);
    Clear({0, 0, 0, 0});
    for (auto& object : scene.Objects())
        for (Mask* mask : object->GetAll<Mask>())
            if (mask->IsOn()) {
                // Masks are drawn without masks themselves, so the canvas is never read while it
                // is drawn on.
                Enter(Juice::World(*object), WHITE, MaskUse::None);
                mask->Draw(*this);
            }
    Flush();
    gl.BindFramebuffer(GL_FRAMEBUFFER, _buffer);
}

void Painter::Enter(const Affine& space, Color color, MaskUse masked) {
    // Flush picks the shader from `_masked`, so what waits must leave before the value changes.
    if (masked != _masked) Flush();
    _masked = masked;
    // Within starts from `_objectToClip` each time and changes only `_toClip`, so its calls
    // replace one another instead of adding up.
    _toClip = _objectToClip = _sceneToClip * space;
    _color = color;
    // The longer axis counts, so a stretched picture is painted finely enough for its larger
    // direction.
    _pixelsPerUnit = _scenePixelsPerUnit * std::max(Length(space.x), Length(space.y));
}

// Triangles.

void Painter::Use(int page) {
    // Indices have 16 bits and reach 65535, so up to 60000 vertices leave room for one more shape
    // of about 5500. Call this before the first vertex of a shape, since a Flush makes earlier
    // indices worthless.
    if (page != _page || _vertices.size() > 60000) Flush();
    _page = page;
}

uint16_t Painter::Add(Vec2 at, Vec2 onPage, Color color) {
    color = color * _color * WHITE.WithAlpha(_alpha);
    auto channel = [](float value) { return uint32_t(std::clamp(value, 0.0f, 1.0f) * 255 + 0.5f); };
    // Colours are multiplied by alpha here. Red 1, green 0.5, blue 0 and alpha 0.5 become the
    // bytes 128, 64, 0, 128, red lowest, so that it comes first in little-endian memory.
    uint32_t bits = channel(color.r * color.a) | channel(color.g * color.a) << 8 | channel(color.b * color.a) << 16 | channel(color.a) << 24;
    _vertices.push_back({_toClip * at, onPage, bits});
    return uint16_t(_vertices.size() - 1);
}

void Painter::Flush() {
    if (_triangles.empty()) return;
    bool isMasked = _masked != MaskUse::None;
    if (isMasked && !_withMasks) _withMasks = Program(MASKED_SHADER);
    // Masks come first: a masked batch gets the hard cut of the scissor but no fade.
    bool isSoft = !isMasked && _soft != Rect{};
    if (isSoft && !_withSoftEdges) _withSoftEdges = Program(SOFT_SHADER);
    GLuint program = isMasked ? _withMasks : isSoft ? _withSoftEdges : _plain;
    gl.UseProgram(program);
    if (isSoft) {
        auto tell = [&](const char* name, Vec2 value) { gl.Uniform2f(gl.GetUniformLocation(program, name), value.x, value.y); };
        tell("lower", _edges.min);
        tell("upper", _edges.max);
        // The small addition keeps a fade of 0 from dividing by zero; such an edge is then fully
        // seen at the first pixel's middle.
        tell("fromLower", _fades.min + Vec2{0.01f, 0.01f});
        tell("fromUpper", _fades.max + Vec2{0.01f, 0.01f});
    }
    if (isMasked) {
        gl.Uniform2f(gl.GetUniformLocation(program, "pixel"), 1 / float(_width), 1 / float(_height));
        float inside = _masked == MaskUse::Inside ? 1 : -1;
        gl.Uniform2f(gl.GetUniformLocation(program, "shown"), inside, inside > 0 ? 0 : 1);
        gl.ActiveTexture(GL_TEXTURE1);
        gl.BindTexture(GL_TEXTURE_2D, _masks->texture);
        // Other code binds textures without choosing a unit, so unit 0 has to be active again.
        gl.ActiveTexture(GL_TEXTURE0);
    }
    gl.BindTexture(GL_TEXTURE_2D, _page == KEPT ? _kept->texture : _pages[size_t(_page)].texture);
    // GL reads straight from these vectors during DrawElements, so they may be emptied only after
    // it.
    const Vertex* first = _vertices.data();
    gl.VertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), &first->at);
    gl.VertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), &first->onPage);
    gl.VertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), &first->color);
    gl.DrawElements(GL_TRIANGLES, GLsizei(_triangles.size()), GL_UNSIGNED_SHORT, _triangles.data());
    _vertices.clear();
    _triangles.clear();
}

void Painter::Join(int a, int b, int c, int d) {
    // The corners go around the outline, and the square is split from a to c. Either direction
    // will do, as no side is culled.
    for (int corner : {a, b, c, a, c, d}) _triangles.push_back(uint16_t(corner));
}

// Plain colours are drawn with whatever page is in use.
Vec2 Painter::WhiteSpot() {
    Use(_page);
    const Page& page = _pages[size_t(_page)];
    // The middle of the white corner, 2 pixels in, so that smoothing reads nothing but white.
    return Vec2{WHITE_SPOT / 2, WHITE_SPOT / 2} / Vec2{float(page.width), float(page.height)};
}

void Painter::DrawRings(std::span<const std::vector<Corner>> rings) {
    // WhiteSpot can flush, so it comes before the first index is taken; DrawRows keeps the same
    // order.
    Vec2 white = WhiteSpot();
    // There must be at least one ring, and the others need as many corners as the first.
    int count = int(rings[0].size()), first = int(_vertices.size());
    for (auto& ring : rings)
        for (auto& corner : ring) Add(corner.at, white, corner.color);
    // The innermost ring is filled as a fan from its first corner, which suits convex shapes: four
    // corners give 0 1 2 and 0 2 3.
    for (int i = 2; i < count; ++i)
        for (int corner : {0, i - 1, i}) _triangles.push_back(uint16_t(first + corner));
    for (int inner = first; inner + count < int(_vertices.size()); inner += count)
        for (int i = 0, next = 1; i < count; ++i, next = (i + 1) % count)
            Join(inner + i, inner + next, inner + count + next, inner + count + i);
}

// Rows don't close by themselves; for a circle the first corner is repeated at the end, as
// DrawKept does. A single row draws nothing.
void Painter::DrawRows(std::span<const Corner> corners, int perRow) {
    Vec2 white = WhiteSpot();
    int first = int(_vertices.size());
    for (auto& corner : corners) Add(corner.at, white, corner.color);
    for (int row = first; row + perRow < int(_vertices.size()); row += perRow)
        for (int i = row; i + 1 < row + perRow; ++i) Join(i, i + 1, i + 1 + perRow, i + perRow);
}

void Painter::Draw(const Stamp& stamp, Rect place, Rect part, Color tint) {
    if (stamp.page < 0) return;
    Use(stamp.page);
    // What is cut off ends there; a whole side keeps the soft edge that lies around the picture.
    Rect seen = stamp.covers;
    // For a whole side `covers` stays as it is, even a little beyond 0 to 1, which puts the soft
    // edge just outside `place`.
    if (part.min.x > 0) seen.min.x = std::max(seen.min.x, part.min.x);
    if (part.min.y > 0) seen.min.y = std::max(seen.min.y, part.min.y);
    if (part.max.x < 1) seen.max.x = std::min(seen.max.x, part.max.x);
    if (part.max.y < 1) seen.max.y = std::min(seen.max.y, part.max.y);
    if (seen.min.x >= seen.max.x || seen.min.y >= seen.max.y) return;

    auto corner = [&](float x, float y) {
        Vec2 onPart = Vec2{x, y} - part.min, onStamp = Vec2{x, y} - stamp.covers.min;
        // `part` is stretched over `place`: with x from 0.5 to 1 on a place from 0 to 2, 0.5 lands
        // at 0 and 1 at 2. A negative size mirrors it.
        Vec2 at = onPart * place.Size() / part.Size() + place.min;
        Vec2 onPage = onStamp * stamp.onPage.Size() / stamp.covers.Size();
        // On a page y runs down, in a place it runs up.
        return Add(at, {stamp.onPage.min.x + onPage.x, stamp.onPage.max.y - onPage.y}, tint);
    };
    int first = corner(seen.min.x, seen.min.y);
    corner(seen.max.x, seen.min.y);
    corner(seen.max.x, seen.max.y);
    corner(seen.min.x, seen.max.y);
    Join(first, first + 1, first + 2, first + 3);
}

// Pages.

size_t Painter::KeyHash::operator()(const Stamp::Key& key) const {
    return (reinterpret_cast<size_t>(key.what) * 31 + key.part) * 0x9E3779B97F4A7C15ull + key.size;
}

// The largest fit on a page of 4096 pixels, which every card can hold.
float Painter::SizeInSteps(float pixels) { return std::exp2(std::ceil(std::log2(std::clamp(pixels, 8.0f, 3400.0f)) * 4 - 0.05f) / 4); }

const Stamp& Painter::StampOf(const Drawing& drawing, Vec2 size) {
    Vec2 scale = size / drawing.size;
    float longer = std::max(drawing.size.x, drawing.size.y);
    // Steps are quarters of a doubling: 100 pixels become about 107.6. Mirrored sizes are
    // negative, hence the absolute values.
    float pixels = SizeInSteps(std::max(std::abs(scale.x), std::abs(scale.y)) * longer * _pixelsPerUnit);
    int width = std::max(1, int(std::lround(pixels * drawing.size.x / longer)));
    int height = std::max(1, int(std::lround(pixels * drawing.size.y / longer)));
    // The address of the drawing is the key, so a drawing changed in place keeps showing its old
    // picture while the stamp lasts.
    return StampOf({&drawing, 0, uint32_t(pixels)}, [&](Rect&) { return Pictures::Paint(drawing, width, height, 1); });
}

const Stamp& Painter::StampOf(const Stamp::Key& key, const std::function<Bitmap(Rect&)>& paint) {
    auto [found, isNew] = _stamps.try_emplace(key);
    Stamp& stamp = found->second;
    // A picture with nothing in it stays in the map with page -1, so it isn't painted again.
    if (isNew) {
        Rect covers = WHOLE;
        Bitmap bitmap = paint(covers);
        Put(bitmap, covers, stamp);
    }
    // Keeps the page from being emptied. The returned reference survives new entries but not the
    // emptying of its page, so ask again in each frame rather than keeping it.
    if (stamp.page >= 0) _pages[size_t(stamp.page)].lastUse = _frame;
    return stamp;
}

// Puts what is not empty of a bitmap on a page. `covers` is what lies inside its frame of one pixel.
void Painter::Put(const Bitmap& bitmap, Rect covers, Stamp& stamp) {
    int width = bitmap.width, height = bitmap.height;
    // Step 1 walks along a row, step `width` down a column.
    auto isEmpty = [&](int from, int count, int step) {
        for (; count > 0; --count, from += step)
            if (bitmap.pixels[size_t(from)]) return false;
        return true;
    };
    int top = 0, bottom = height - 1, left = 0, right = width - 1;
    while (top < bottom && isEmpty(top * width, width, 1)) ++top;
    // Only the last row is left, and it belongs to the empty frame, so there is nothing to show.
    // Past this point some pixel is filled, which stops the loops below.
    if (top == bottom) return;
    while (isEmpty(bottom * width, width, 1)) --bottom;
    while (isEmpty(left, height, width)) ++left;
    while (isEmpty(right, height, width)) --right;
    // One empty pixel is taken back on each side; the frame guarantees that it exists.
    --top, --left, ++bottom, ++right;

    auto [page, x, y] = FindRoom(right - left + 1, bottom - top + 1);
    gl.BindTexture(GL_TEXTURE_2D, _pages[size_t(page)].texture);
    // Lets GL take a piece out of the wider bitmap. It goes back to 0 afterwards, because AddPage
    // uploads tightly packed pixels.
    gl.PixelStorei(ROW_LENGTH, width);
    gl.TexSubImage2D(GL_TEXTURE_2D, 0, x, y, right - left + 1, bottom - top + 1, BGRA, GL_UNSIGNED_BYTE, &bitmap.pixels[size_t(top * width + left)]);
    gl.PixelStorei(ROW_LENGTH, 0);

    // It is seen up to the middle of the empty pixels around it, where its soft edge ends.
    Vec2 size{float(_pages[size_t(page)].width), float(_pages[size_t(page)].height)};
    // Set only after FindRoom, which may erase stamps by their page; with -1 this new one can't be
    // among them.
    stamp.page = page;
    stamp.onPage = {Vec2{x + 0.5f, y + 0.5f} / size, Vec2{x + right - left + 0.5f, y + bottom - top + 0.5f} / size};
    Vec2 pixel = covers.Size() / Vec2{float(width - 2), float(height - 2)};
    // Bitmap rows run down and `covers` runs up, so the bottom row gives the minimum. For 100
    // filled pixels in a bitmap of 102, x goes from -0.005 to 1.005.
    stamp.covers.min = covers.min + pixel * Vec2{left - 0.5f, height - 1.5f - bottom};
    stamp.covers.max = covers.min + pixel * Vec2{right - 0.5f, height - 1.5f - top};
}

Painter::Room Painter::FindRoom(int width, int height) {
    for (size_t i = _pages.size(); i-- > 0;) {
        Page& page = _pages[i];
        // Shelves hold what is about as high as they are.
        for (auto& shelf : page.shelves)
            if (height <= shelf.height && height * 4 >= shelf.height * 3 && shelf.end + width <= page.width)
                return {int(i), std::exchange(shelf.end, shelf.end + width), shelf.top};
        // A page always has its first shelf, the one with the white corner, so there is a last one
        // to build on.
        int foot = page.shelves.back().top + page.shelves.back().height;
        if (foot + height <= page.height && width <= page.width) {
            page.shelves.push_back({foot, height, width});
            return {int(i), 0, foot};
        }
    }
    // Pages that nobody has looked at for a while are emptied before there are more of them.
    for (size_t i = 0; i < _pages.size(); ++i) {
        Page& page = _pages[i];
        // A page used this recently may have triangles waiting. Counting the white shelf in the
        // height makes sure that the next search succeeds, so the recursion ends.
        if (page.lastUse + 300 > _frame || width > page.width || height + WHITE_SPOT > page.height) continue;
        std::erase_if(_stamps, [&](auto& entry) { return entry.second.page == int(i); });
        // The first shelf stays, because it guards the white corner.
        page.shelves.resize(1);
        return FindRoom(width, height);
    }
    // Something larger than a normal page gets one of its own size, with room for the white shelf
    // above it.
    AddPage(std::max(PAGE_SIZE, width), std::max(PAGE_SIZE, height + WHITE_SPOT));
    return FindRoom(width, height);
}

void Painter::AddPage(int width, int height) {
    // The first shelf is as high as the white corner and already taken up to its right side.
    Page page{Texture(width, height), width, height, _frame, {{0, WHITE_SPOT, WHITE_SPOT}}};
    std::vector<uint32_t> white(WHITE_SPOT * WHITE_SPOT, 0xFFFFFFFF);
    gl.TexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, WHITE_SPOT, WHITE_SPOT, GL_RGBA, GL_UNSIGNED_BYTE, white.data());
    _pages.push_back(page);
}
