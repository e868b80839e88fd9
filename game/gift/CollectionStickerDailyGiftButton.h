// The sticker of the last daily gift, in the album.
#pragma once
#include "game/ui/Buttons.h"

class CollectionStickerDailyGiftButton : public ButtonBase {
public:
    FIELD(Icon*, stickerImageLocked, stickerImageUnlocked);
    FIELD(SceneObject*, lockImage, stickerText);
    void OnShown() override;
    void OnClick() override;
};
