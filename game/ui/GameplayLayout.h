/*
 * A layout that holds a question label and hands it out.
 */
#pragma once
#include "game/ui/Screens.h"

class GameplayLayout : public LayoutBase {
    Label* questionLabel;
    SCREEN(GameplayLayout, LayoutBase, questionLabel)
public:
    void Init() {}
    Text* QuestionLabel() { return questionLabel; }
};
