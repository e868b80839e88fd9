// The hints of a level. They are bought one after the other and stay readable.
#pragma once
#include "engine/Singletons.h"
#include "game/ui/Buttons.h"

// Pictures for hints that say no more than <image>, in their order. A level with such hints has one in its scene:
//
//     hintPictures: {HintImageHelper: {hintSprites: [cat, sun]}}
class HintImageHelper : public SingletonBehaviour<HintImageHelper> {
public:
    FIELD(std::vector<std::string>, hintSprites);
    std::string GetNextHintImage();          // after the last one comes the first again
    void StartOver() { _index = 0; }
private:
    size_t _index = 0;
};

// One hint: locked, or with its text or picture.
class UnlockHintButton : public ButtonBase {
public:
    Event<> OnClicked;
    FIELD(SceneObject*, lockedHintBox, unlockedTextHintBox, unlockedImageHintBox);
    FIELD(Label*, hintTmp);
    FIELD(Icon*, hintImage);

    void SetHint(int number, const std::string& hint);
    void SetUnlocked(bool isUnlocked);
    void OnClick() override;

private:
    bool _isImageHint = false;
};

class HintsTab : public PopupBase {
    FIELD(UnlockHintButton*, unlockHintButtonPrefab);
    FIELD(Scroll*, scrollRect);

public:
    static constexpr int HINT_COST = 25;
    void Init();                             // for the current level
    void UnlockNextHint();                   // whichever row was pressed

private:
    void SetButtons(const std::vector<std::string>& hints);
    std::vector<UnlockHintButton*> _unlockHintButtons;
    int _totalHintCount = 0;
};
