// Opens one of our pages. Bulbs for the first visit are paid when the player is back.
//
//     videos: {frame: white, icon: movie-camera, size: 180, SocialMediaButton: {page: videos}, parts: {prizeIcon: {use: prize-badge}}}
#pragma once
#include "game/ui/Buttons.h"

class SocialMediaButton : public ButtonBase {
public:
    FIELD(std::string, page);                // as the settings name it; stands in the event and the stored key, too
    FIELD(SceneObject*, prizeIcon);
    FIELD(Label*, prizeAmountText);
    FIELD(int, prizeAmount) = 25;
    void OnShown() override;
    void OnClick() override;

private:
    std::string PrefsKey() const { return "dravik.vtLegacy.socialPrize_" + page; }
    Task<> Visit();
};
