// An itching back that can only be reached in the mirror.
#include "game/play/Level.h"

class Level114 : public MainLevelBase {
    FIELD(TriggerEmitter*, boyBack);
    FIELD(SceneObject*, itching, happy);

    // How the tool of the day feels.
    static const char* Feeling(const std::string& tool) {
        if (tool == "cactus") return "Ouch! … Ah, that's it!";
        return tool == "feather" ? "Hee hee! That's it!" : "Aaaah!";
    }

    void OnCreate() override {
        boyBack->onTriggerEnter2D += [this](Collider& tool) {
            if (IsOver) return;
            ReplaceWith(itching, happy);
            Say(happy, Feeling(tool.object->name));
            Win(0);
        };
    }
};
