#include "puzzle/TrickyPlaceSetter.h"

COMPONENT(TrickyPlaceSetter)

TrickyPlaceSetter* TrickyPlaceSetter::Current = nullptr;

void TrickyPlaceSetter::Initialize(Text* question) {
    for (int span = 0; span < question->SpanCount(); ++span)
        for (auto& config : trickyConfigs)
            if (config.index == span) Place(config, *question, span);
    OnPlaced.hasHappened = true;
    OnPlaced.Raise();
}

void TrickyPlaceSetter::Place(const TrickyConfigs& config, const Text& question, int span) const {
    Rect bounds = question.SpanBounds(span);
    Vec2 questionScale = question.object->WorldScale();
    Vec2 center = question.object->ToWorld(bounds.Center()) + config.offset;
    Vec2 size = bounds.Size() * questionScale * config.sizeMultiplier;
    auto sizeFor = [&](const Drawable& thing) {
        Vec2 scale = thing.object->WorldScale();
        return Vec2{size.x / std::max(scale.x, 0.01f), size.y / std::max(scale.y, 0.01f)};
    };

    auto put = [&](Drawable& thing) {
        thing.object->SetWorldAt(center);
        thing.object->SetWorldZ(config.offset.z);
        thing.layer = question.layer;
        thing.order = question.order - 1;
        if (auto* area = thing.Get<Collider>(); area && area->circle == 0 && area->polygon.empty()) area->box = sizeFor(thing);
        if (config.activateAfterPlaced) thing.object->Show();
    };
    if (config.worldSprite) {
        config.worldSprite->mode = DrawMode::Sliced;
        config.worldSprite->SetSize(sizeFor(*config.worldSprite));
        put(*config.worldSprite);
    }
    if (config.worldText) {
        Text& text = *config.worldText;
        text.Set(question.SpanText(span));
        text.size = question.DrawnSize() * questionScale.y / std::max(text.object->WorldScale().y, 0.01f);
        text.bold = question.bold;
        text.align = Align::Center;
        text.box = {};
        if (!config.manipulateTextColor) text.color = question.color;
        put(text);
    }
}
