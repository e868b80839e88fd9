// Three pigs sell three brick houses. Two of them are only painted, and a good shake tells.
#include "game/play/Level.h"

class Level509 : public MainLevelBase {
    FIELD(ShakeDetector*, shakeDetector);
    FIELD(Toucher*, correctBuilding);
    FIELD(SceneObject*, buildings1, buildings2);
    FIELD(CharacterAnimController*, buyer);
    FIELD(Dragger*, wolfDragger, signDragger);
    FIELD(Toucher*, pig);                        // of the good house
    FIELD(Text*, offer);
    FIELD(SoundGroup, quakeSFX, soldSFX);

    void OnCreate() override {
        shakeDetector->onShake += [this](auto&&...) {
            if (!std::exchange(shakeDetector->isActive, false)) return;
            ReplaceWith(buildings1, buildings2);
            quakeSFX.Play();
            Say(buyer, "Hey! I haven't even blown!");
        };
        correctBuilding->onPress += [this] { Buy(); };
        pig->onClick += [this] { if (buildings2->IsShown()) Buy(); };
        for (Dragger* deal : {wolfDragger, signDragger}) {
            deal->onDragEnded += [this, deal] {
                if (buildings2->IsShown() && correctBuilding->Get<Collider>()->Contains(deal->object->WorldAt() + Vec2{0, 0.5f})) Buy();
            };
        }
    }

    void Buy() {
        if (IsOver) return;
        offer->Set("SOLD!");
        buyer->PlayAnim("cheering");
        JumpTo(wolfDragger, pig->object->WorldAt() + Vec2{-0.85f, -0.4f}, 0.4f, 1, 0.5f);
        soldSFX.Play();
        Win(0);
    }
};
