/*
 * A layout without fields, opened through its static method.
 */
#pragma once
#include "game/ui/Screens.h"

class LevelMenuLayout : public LayoutBase {
    SCREEN(LevelMenuLayout, LayoutBase)
public:
    static Task<> InitializeAndNavigateAsync(bool isMaster, bool returnsHome);
};
