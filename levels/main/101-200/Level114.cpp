// An itching back that can only be reached in the mirror.
#include "game/play/Level.h"

class Level114 : public MainLevelBase {
    FIELD(TriggerEmitter*, boyBack);
    FIELD(SceneObject*, itching, happy);
    FIELD(CharacterAnimController*, backView);
    FIELD(std::vector<Dragger*>, scratchers);

    static constexpr float ENOUGH = 0.8f;        // rubbed so far without letting go
    float _rubbed = 0;
    Vec2 _was;

    // How the tool of the day feels.
    static const char* Feeling(const std::string& tool) {
        if (tool == "cactus") return "Ouch! … Ah, that's it!";
        return tool == "feather" ? "Hee hee! That's it!" : "Aaaah!";
    }

    void OnCreate() override {
        boyBack->onTriggerEnter2D += [this](Collider& tool) { Scratch(tool.object); };
        for (Dragger* tool : scratchers) {
            tool->onDragStarted += [this] { _rubbed = 0; };
            tool->onDrag += [this, tool] {
                Vec2 at = tool->object->WorldAt(), was = std::exchange(_was, at);
                if (_rubbed < ENOUGH && boyBack->Get<Collider>()->Contains(at) && (_rubbed += Distance(at, was)) >= ENOUGH) Scratch(tool->object);
            };
        }
    }

    void Scratch(SceneObject* tool) {
        if (IsOver) return;
        ReplaceWith(itching, happy);
        Say(happy, Feeling(tool->name));
        Win(3);
        WaitAndDo(1.3f, [this] {                 // a mirror has two sides, too
            backView->looks = Looks::AtUs;
            Juice::Bounce(backView);
            Say(backView, "And now my tummy, please!");
        });
    }
};
