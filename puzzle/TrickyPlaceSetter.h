// Makes words of the question playable: puts texts and pictures of the scene exactly over the spans that the question
// marks with <style="tricky">…</style>. A text takes the place of the span's letters. The first span is 0.
#pragma once
#include "puzzle/ToolBase.h"

struct TrickyConfigs {
    FIELD(Text*, worldText) = nullptr;       // gets the span's letters
    FIELD(Picture*, worldSprite) = nullptr;
    FIELD(Vec2, sizeMultiplier) = {1.5f, 1.5f};  // of the span's width and height
    FIELD(bool, activateAfterPlaced) = true;
    FIELD(bool, manipulateTextColor) = false;  // the text keeps its own colour
    FIELD(Vec3, offset);                     // z is its depth
    FIELD(int, index) = 0;                   // which span
};

class TrickyPlaceSetter : public ToolBase {
public:
    static TrickyPlaceSetter* Current;       // of the loaded level, if it has one

    FIELD(std::vector<TrickyConfigs>, trickyConfigs);

    Moment OnPlaced;
    void Initialize(Text* question);         // the level calls it when its question is shown

    void OnCreate() override { Current = this; }
    void OnDestroy() override { if (Current == this) Current = nullptr; }

private:
    void Place(const TrickyConfigs& config, Text& question, int span) const;
};
