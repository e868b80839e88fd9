// How many bulbs the player has. New ones fly in.
//
//     bulbButton: {use: bulb-button, pin: TopRight, at: [-40, -40]}
#pragma once
#include "game/ui/Buttons.h"

class BulbButton : public ButtonBase {
public:
    FIELD(SceneObject*, bulbImagePrefab);    // one flying bulb
    FIELD(Icon*, bulbIcon);                  // where they fly to
    FIELD(Label*, bulbCountText);

    void OnShown() override;
    void OnHidden() override;
    void OnClick() override;

private:
    void OnBulbCountChanged(int previousCount, int currentCount);
    void UpdateBulbCountText();
    Event<int, int>::Id _listener;
    Tween _animationTween;
};
