// A hand that shows a new player how to take the first sticker, and where the album is. Lies in the home screen.
#pragma once
#include "game/ui/Screens.h"

class VorlenPointsTutorial : public PopupBase {
    FIELD(Button*, button1, button2);
    FIELD(SceneObject*, collectionsButton, tutorialHand);
public:
    void Init(int buttonNo, std::function<Vec2()> position, Vec2 handOffset = {});  // it stays there when the window changes
    void OnCreate() override;
    void OnAfterFrame() override { Place(); }
    void OnHidden() override { _handTween.Kill(); }
    void OnBackButtonSignalReceived() override {}

private:
    void Place();
    Task<> TakePrize();
    Task<> OpenAlbum();
    std::function<Vec2()> _position;
    Vec2 _handOffset;
    Tween _handTween;
};
