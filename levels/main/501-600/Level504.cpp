// A room without a door, and a statue that wants to be looked up to.
#include "game/play/Level.h"

class Level504 : public MainLevelBase {
    FIELD(TriggerEmitter*, pillar);
    FIELD(SceneObject*, alex, shelf, shelfTarget, alexTarget, statueOnPlatform, alexSad, alexHappy, pillarDragger, alexOutside, pigeon);
    FIELD(Dragger*, statue);
    FIELD(SoundGroup, stoneSFX, shelfSFX, cheerSFX);

    void OnStart() override {
        auto* dragger = pillarDragger->Get<Dragger>();
        pillar->onTriggerEnter2D += [this](Collider&) { PutUp(); };
        dragger->onDrag += [this, dragger, low = pillarDragger->WorldAt().y, shut = shelf->WorldAt()] {
            float risen = std::clamp((pillarDragger->WorldAt().y - low) / 1.2f, 0.0f, 1.0f);
            if (dragger->isActive) shelf->SetWorldAt(shut - Vec2{0.4f * risen, 0});        // it makes way for a somebody
            if (pillarDragger->WorldAt().y < -0.37f || !dragger->isActive) return;
            dragger->isActive = false;
            Leave();
        };
        statue->onDragEnded += [this] {
            Vec2 fromShelf = statue->object->WorldAt() - shelf->WorldAt(), fromPillar = statue->object->WorldAt() - pillarDragger->WorldAt();
            if (std::abs(fromPillar.x) < 0.6f && fromPillar.y > 0) PutUp();      // also from high above
            else if (std::abs(fromShelf.x) < 0.8f && fromShelf.y > 1.2f) Say(statue, "Among BOOKS? I can't read!");
        };
        dragger->onDragEnded += [this, dragger] {    // a tap gets the pedestal's own answers
            if (dragger->isActive && dragger->WayFromHome() > 0.1f) Say(statueOnPlatform, "Higher! Much higher!");
        };
    }

    void PutUp() {
        if (statueOnPlatform->IsShown()) return;
        ReplaceWith(statue, statueOnPlatform);
        pillarDragger->Get<Dragger>()->isActive = true;
        AnswerLater(pillarDragger);
        stoneSFX.Play();
        Say(statueOnPlatform, "Better! But I want people to look UP to me!");
    }

    Task<> Leave() {
        Say(shelf, "Oh! A SOMEBODY! After you, please!");
        co_await Seconds(0.8f);
        shelfSFX.Play();
        co_await MoveToX(shelf, shelfTarget->WorldAt().x, 1);
        ReplaceWith(alexSad, alexHappy);
        cheerSFX.Play();
        co_await MoveTo(alex, alexTarget->WorldAt(), 1);
        ReplaceWith(alex, alexOutside);
        Say(statueOnPlatform, "He didn't even look UP!");
        Win(4);
        co_await Seconds(1.4f);                  // but somebody has been waiting for a statue
        Show(pigeon);
        co_await JumpTo(pigeon, statueOnPlatform->WorldAt() + Vec2{0, 0.7f}, 0.5f, 1, 0.8f);
        Say(pigeon, "Coo! At last, a statue!");
    }
};
