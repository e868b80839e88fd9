// Our other games: a screen with all of them, and one that follows the last main level.
#pragma once
#include "game/ui/Buttons.h"

ENUM(Game, None = 0, VorlenTest1 = 1, VorlenTest2 = 2, VorlenTest3 = 3, VorlenTest4 = 4, Quendle = 5, Lexmoor = 6, _Quadrel = 7)

// The card of one of them: `use: game-card`.
class GameButton : public ButtonBase {
public:
    FIELD(Game, game) = Game::None;
    FIELD(std::string, event);               // what the name of the event begins with
    FIELD(Icon*, cover);
    FIELD(Label*, titleText, wordsText);
    void OnCreate() override;
    void OnClick() override;
};

class OurOtherGamesLayout : public LayoutBase {
public:
    static Task<> InitializeAndNavigateAsync();
};

class FinalCrossPromoLayout : public LayoutBase {
public:
    static Task<> InitializeAndNavigateAsync();
    void OnBackButtonSignalReceived() override;
};
