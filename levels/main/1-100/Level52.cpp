// The shark eats everything but garlic, and keeps it locked up. The swimmer should smell of it, but then everybody leaves.
#include "game/play/Level.h"

class Level52 : public MainLevelBase {
    FIELD(TriggerEmitter*, human, mouth);
    FIELD(Toucher*, chest);
    FIELD(SceneObject*, shark, manHappyEyes, manSadEyes, blood, garlic);
    FIELD(std::vector<SceneObject*>, neighbours);  // they have noses, too
    FIELD(SoundGroup, injectSFX, sharkSFX, eatSFX, spitSFX);

    void OnCreate() override {
        human->onTriggerEnter2D += [this](Collider& other) {
            if (!other.HasTag("CustomTag1")) return;
            human->isActive = false;
            ReplaceWith(manHappyEyes, manSadEyes);
            Show(blood);
            injectSFX.Play();
            sharkSFX.Play(0.5f);
            MoveToX(shark, 5, 2).SetDelay(0.5f).SetEase(Ease::InQuad).OnStart([this] { shark->scale.x = -shark->scale.x; });
            Win(4);
            Hide(garlic);                        // eaten
            LeaveAlone();
        };
        chest->onClick += [this] { SpitOut(); };
        auto* clove = garlic->Get<Dragger>();
        clove->onDragEnded += [this, clove] {    // only tapped
            if (clove->WayFromHome() < 0.3f && !IsOver) Say(shark, "Garlic? Yuck! Who eats that?");
        };
        mouth->onTriggerEnter2D += [this](Collider& other) { Offer(other); };
    }

    void SpitOut() {
        chest->isActive = false;
        AnswerLater(chest);
        ShakeTurn(chest, 0.5f);
        spitSFX.Play();
        Say(chest, "Ptooey! Take that away!");
        Vec2 to = garlic->WorldAt();
        Show(garlic);                            // its home is where it lies, not the chest
        garlic->SetWorldAt(chest->object->WorldAt());
        JumpTo(garlic, to, 0.9f, 1, 0.5f);
    }

    Task<> LeaveAlone() {
        co_await Seconds(1.3f);
        for (SceneObject* neighbour : neighbours) {
            float side = neighbour->WorldAt().x < 0 ? -4.5f : 4.5f;
            JumpTo(neighbour, {side, neighbour->WorldAt().y}, 0.4f, 4, 1.1f);
            sharkSFX.Play();
            co_await Seconds(0.2f);
        }
        co_await Seconds(0.7f);
        Say(manSadEyes, "Was it something I ate?");
    }

    // He eats everything and is hungry still. Only one thing makes him shudder.
    void Offer(Collider& food) {
        if (food.HasTag("CustomTag1")) {
            ShakeTurn(shark, 0.5f);
            return Say(shark, "Garlic? Yuck! Who eats that?");
        }
        Hide(food.object);
        Juice::Squeeze(shark);
        Say(shark, food.object->name == "buoy" ? "Chewy! And now the main course." : "Burp! And now the main course.");
        eatSFX.Play();
    }
};
