// Makes words of the question playable: puts texts and pictures of the scene exactly over the spans that the question
// marks with <style="tricky">…</style>. A text takes the place of the span's letters. The first span is 0.
#pragma once
#include "puzzle/ToolBase.h"

struct TrickyConfigs {
    Text* worldText = nullptr;               // gets the span's letters
    Picture* worldSprite = nullptr;
    Vec2 sizeMultiplier{1.5f, 1.5f};         // of the span's width and height
    bool activateAfterPlaced = true;
    bool manipulateTextColor = false;        // the text keeps its own colour
    Vec3 offset;                             // z is its depth
    int index = 0;                           // which span
    FIELDS(worldText, worldSprite, sizeMultiplier, activateAfterPlaced, manipulateTextColor, offset, index)
};

class TrickyPlaceSetter : public ToolBase {
public:
    static TrickyPlaceSetter* Current;       // of the loaded level, if it has one

    std::vector<TrickyConfigs> trickyConfigs;
    MORE_FIELDS(ToolBase, trickyConfigs)

    Moment OnPlaced;
    void Initialize(Text* question);         // the level calls it when its question is shown

    void OnCreate() override { Current = this; }
    void OnDestroy() override { if (Current == this) Current = nullptr; }

private:
    void Place(const TrickyConfigs& config, Text& question, int span) const;
};
