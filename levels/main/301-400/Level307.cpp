// A typewriter with a gap among its keys.
#include "game/play/Level.h"

class Level307 : public MainLevelBase {
    FIELD(LetterKeyboard*, letterKeyboard);
    FIELD(SceneObject*, runaway, gap, coil, granny);
    FIELD(SoundGroup, _hopSFX);

    void OnCreate() override {
        letterKeyboard->onSubmit += [this](const std::string& text) { 
            if (text != "R") return Fail(0);
            Tweens::Kill(runaway);
            Hide(coil);
            _hopSFX.Play();
            JumpTo(runaway, gap->WorldAt(), 0.6f, 1, 0.6f);
            ScaleTo(runaway, 1, 0.6f);
            for (auto* part : runaway->GetInParts<Drawable>()) part->order += 10;
            Say(granny, "Dear Grandma! Much better.");
            Win(0.8f);
        };
    }
};
