/*
 * Lays texts and pictures of the scene over marked spans of the question and sizes them to match.
 * Initialize pairs each span with the configs that name it; Place measures the span in world units
 * and converts that to each thing's own scale; HideLetters blanks the original letters. OnPlaced
 * comes after all of that, even when no config matched.
 */
#include "puzzle/TrickyPlaceSetter.h"

COMPONENT(TrickyPlaceSetter)

TrickyPlaceSetter* TrickyPlaceSetter::Current = nullptr;

void TrickyPlaceSetter::Initialize(Text* question) {
    for (int span = 0; span < question->SpanCount(); ++span)
        for (auto& config : trickyConfigs)
            if (config.index == span) Place(config, *question, span);
    OnPlaced.Come();
}

// The letters of a span make room for those that can be moved.
static void HideLetters(Text& question, int span) {
    std::string text = question.text;
    size_t begin = 0;
    for (int i = 0; i <= span; ++i) begin = text.find('>', text.find("<style=", begin)) + 1;
    // The closing tag goes in first, since an insert at begin would shift what follows it. Both
    // colour tags end up inside the style, so the span numbers stay the same.
    text.insert(text.find("</style>", begin), "</color>");
    text.insert(begin, "<color=#00000000>");
    question.Set(text);
}

// In front of the whole screen that the question belongs to, but behind popups.
static void PutInFront(Drawable& thing, const Text& question, float depth) {
    thing.layer = question.layer;
    thing.order = question.order;
    // Goes on up to the root, so the outermost SortingGroup decides.
    for (auto* around = question.object; around; around = around->Parent())
        if (auto* group = around->Get<SortingGroup>()) thing.layer = group->layer, thing.order = group->order;
    thing.object->SetWorldZ(question.object->WorldZ() + depth - 1);
}

void TrickyPlaceSetter::Place(const TrickyConfigs& config, Text& question, int span) const {
    Rect bounds = question.SpanBounds(span);
    // The qualified call bypasses an override of Bounds, so the difference is how far a derived
    // label shifts its text; for a plain Text it is zero.
    Vec2 insideLabel = question.Bounds().min - question.Text::Bounds().min;
    Vec2 questionScale = question.object->WorldScale();
    Vec2 center = question.object->ToWorld(bounds.Center() + insideLabel) + config.offset;
    Vec2 size = bounds.Size() * questionScale * config.sizeMultiplier;

    // From world to local size: a width of 3 on a thing of scale 2 becomes 1.5. The floor of 0.01
    // keeps a zero scale from dividing.
    auto sizeFor = [&](const Drawable& thing, float atLeast = 0) {
        Vec2 scale = thing.object->WorldScale();
        return Vec2{std::max(size.x, atLeast) / std::max(scale.x, 0.01f), size.y / std::max(scale.y, 0.01f)};
    };
    constexpr float FINGER = 0.7f;               // also a full stop can be taken
    auto put = [&](Drawable& thing) {
        thing.object->SetWorldAt(center);
        PutInFront(thing, question, config.offset.z);
        if (auto* area = thing.Get<Collider>(); area && area->circle == 0 && area->polygon.empty()) area->box = sizeFor(thing, FINGER);
        if (config.activateAfterPlaced) thing.object->Show();
    };
    if (config.worldSprite) {
        config.worldSprite->mode = DrawMode::Sliced;
        config.worldSprite->SetSize(sizeFor(*config.worldSprite));
        put(*config.worldSprite);
    }
    if (config.worldText) {
        Text& text = *config.worldText;
        text.SetTranslated(question.SpanText(span));
        text.size = question.DrawnSize() * questionScale.y / std::max(text.object->WorldScale().y, 0.01f);
        text.bold = question.bold;
        text.align = Align::Center;
        text.box = {};
        if (!config.manipulateTextColor) text.color = question.color;
        put(text);
        // Comes last, because the text and bounds above are read from the question before it
        // changes. A text that isn't shown leaves the question its letters.
        if (config.activateAfterPlaced) HideLetters(question, span);
    }
}
