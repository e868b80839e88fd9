// A hand that shows a new player how to take the first sticker, and where the album is. Lies in the home screen.
#pragma once
#include "game/ui/Screens.h"

class VorlenPointsTutorial : public PopupBase {
    Button *button1, *button2;
    SceneObject *collectionsButton, *tutorialHand;
    SCREEN(VorlenPointsTutorial, PopupBase, button1, button2, collectionsButton, tutorialHand)
public:
    void Init(int buttonNo, Vec2 position, Vec2 handOffset = {});
    void OnCreate() override;
    void OnHidden() override { _handTween.Kill(); }
    void OnBackButtonSignalReceived() override {}

private:
    Task<> TakePrize();
    Task<> OpenAlbum();
    Tween _handTween;
};
