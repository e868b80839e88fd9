// How many bulbs the player has. New ones fly in.
//
//     bulbButton: {use: bulb-button, pin: TopRight, at: [-40, -40]}
#pragma once
#include "game/ui/Buttons.h"

class BulbButton : public ButtonBase {
public:
    SceneObject* bulbImagePrefab = nullptr;  // one flying bulb
    Icon* bulbIcon = nullptr;                // where they fly to
    Label* bulbCountText = nullptr;
    MORE_FIELDS(ButtonBase, bulbImagePrefab, bulbIcon, bulbCountText)

    void OnShown() override;
    void OnHidden() override;
    void OnClick() override;

private:
    void OnBulbCountChanged(int previousCount, int currentCount);
    void UpdateBulbCountText();
    Event<int, int>::Id _listener;
    Tween _animationTween;
};
