// Tells what the prize track is.
#pragma once
#include "game/ui/Screens.h"

class VorlenPointsInfoPopup : public PopupBase {
    FIELD(SceneObject*, vorlenImage);
public:
    static Task<> InitializeAndShowAsync();
    Task<> ShowAsync() override;
    void OnHidden() override { _vorlenTween.Kill(); }
private:
    Tween _vorlenTween;
};
