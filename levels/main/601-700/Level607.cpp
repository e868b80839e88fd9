// A fan without its propeller, and a man who has looked everywhere. He's wearing it.
#include "game/play/Level.h"

class Level607 : public MainLevelBase {
    FIELD(SceneObject*, fanPropellerTurning, manSweatyFace, manRelaxedFace, blades, ribbons, man, cap, bowl);
    FIELD(Snapper*, propellerSnapper);
    FIELD(SoundGroup, fanSFX);

    void OnStart() override {
        Vec2 fromTheSide = blades->scale;            // as it lies on his cap
        auto* dragger = propellerSnapper->Get<Dragger>();
        dragger->onDragStarted += [this] { ScaleTo(blades, 1, 0.2f); };
        dragger->onPositionReset += [this, fromTheSide] { ScaleTo(blades, fromTheSide, 0.2f); };
        dragger->onDragEnded += [this] { if (manSweatyFace->IsShown()) Say(man, "Hey! My cap needs that!"); };
        propellerSnapper->onSnapped += [this](TriggerEmitter*) {
            Hide(propellerSnapper);
            Show(fanPropellerTurning);
            Show(ribbons);
            ReplaceWith(manSweatyFace, manRelaxedFace);
            fanSFX.Start();
            Say(man, "Aaah! Where was it?");
            Win(3);
            BlowAway();
        };
    }

    Task<> BlowAway() {
        Show(cap);
        co_await Seconds(1);
        co_await JumpTo(cap, bowl->WorldAt(), 0.8f, 1, 0.8f);
        Say(bowl, "Blub! Who turned the light off?");
    }
};
