// Grandparents meet, then parents; in the end the children want to be found.
#include "game/Level.h"

// Three stages follow one another: grandfather's trigger starts MeetFirst, which reveals father
// and switches mother on, her trigger starts MeetSecond, which reveals the kids, and pressing
// those away counts down to the win. Both meetings go through FallInLove, which puts the pair to
// rest and hands back the heart's tween so that the next stage can wait for it.
class Level12 : public MainLevelBase {
    TriggerEmitter* grandfather;
    SceneObject* heart1;
    Dragger* father;
    TriggerEmitter* mother;
    SceneObject* heart2;
    std::vector<Toucher*> kids;
    SoundGroup appearSFX, plopSFX;
    LEVEL(Level12, grandfather, heart1, father, mother, heart2, kids, appearSFX, plopSFX)

    int _kidCounter = 0;

    void OnCreate() override {
        // Neither her trigger nor her dragger works until MeetFirst turns both on again, so the
        // second meeting can't overtake the first.
        Rest(mother);
        grandfather->onTriggerEnter2D += [this](Collider& other) {
            if (other.HasTag("CustomTag1")) MeetFirst(other);
        };
        mother->onTriggerEnter2D += [this](Collider& other) {
            if (other.HasTag("CustomTag2")) MeetSecond(other);
        };
        _kidCounter = int(kids.size());
        for (Toucher* kid : kids) kid->onPress += [this, kid] {
            Hide(kid);
            plopSFX.Play();
            if (--_kidCounter == 0) Win(0);
        };
    }

    static void Rest(TriggerEmitter* person) {
        person->isActive = false;
        person->Get<Dragger>()->isActive = false;
    }

    Tween FallInLove(TriggerEmitter* person, Collider& other, SceneObject* heart) {
        Rest(person);
        other.Get<Dragger>()->isActive = false;
        // Halfway between the two: people at x = -1 and x = 3 get their heart at x = 1.
        heart->SetWorldAt((person->object->WorldAt() + other.object->WorldAt()) * 0.5f);
        appearSFX.Play();
        return ScaleTo(heart, 1, 1).SetEase(Ease::OutBack);
    }

    Task<> MeetFirst(Collider& other) {
        co_await FallInLove(grandfather, other, heart1);
        Show(father);
        co_await MoveTo(father, heart1->WorldAt(), 0.5f).From();
        father->isActive = mother->isActive = mother->Get<Dragger>()->isActive = true;
    }

    Task<> MeetSecond(Collider& other) {
        co_await FallInLove(mother, other, heart2);
        for (Toucher* kid : kids) {
            Show(kid);
            MoveTo(kid, heart2->WorldAt(), 0.5f).From();
        }
    }
};
