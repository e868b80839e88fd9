// An itching back that can only be reached in the mirror.
#include "game/play/Level.h"

class Level114 : public MainLevelBase {
    FIELD(TriggerEmitter*, boyBack);
    FIELD(SceneObject*, itching, happy);
    FIELD(CharacterAnimController*, backView);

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
            Win(3);
            WaitAndDo(1.3f, [this] {             // a mirror has two sides, too
                backView->looks = Looks::AtUs;
                Juice::Bounce(backView);
                Say(backView, "And now my tummy, please!");
            });
        };
    }
};
