// Cards that show another game of ours in motion. Which ones there are stands in a list beside the clips, or in a newer one from
// afar: their number, and then for each a name, its id in the store and the file of its clip, each on a line.
//
// The engine plays no films, so a clip is a small scene of 460 by 340 points: things with pictures and words, and how they move.
#pragma once
#include "game/ui/Buttons.h"

struct PromotedGame {
    std::string name, appBundleID, clip;     // the last as a scene file says it
};

// Knows the games, and lets them take turns. One stands in the game's own scene.
class CrossPromoController : public Component {
public:
    static bool IsThere() { return !s_games.empty(); }
    static const PromotedGame& Next();
    void OnCreate() override;
    // What a list says, with the clips that `clipOf` finds. Others are left out, and so is what could lead somewhere else.
    static std::vector<PromotedGame> Read(const std::string& list, const std::function<std::string(const std::string& file)>& clipOf);
    static bool IsClip(const std::string& text);  // and nothing that could do more than be seen

private:
    Task<> ReadGameFile();
    static inline std::vector<PromotedGame> s_games;
    static inline size_t s_showIndex = 0;
};

class CrossPromoScript : public ButtonBase {
    FIELD(SceneObject*, videoContainer);
    FIELD(Label*, nameText, buttonPlayText);
public:
    void OnShown() override;
    void OnHidden() override;
    void OnClick() override;

private:
    PromotedGame _game;
    SceneObject* _clip = nullptr;
};
