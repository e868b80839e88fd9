// Grandparents meet, then parents; in the end the children have to be caught.
#include "game/play/Level.h"

class Level12 : public MainLevelBase {
    FIELD(TriggerEmitter*, grandfather);
    FIELD(SceneObject*, grandmother, heart1);
    FIELD(Dragger*, father);
    FIELD(TriggerEmitter*, mother);
    FIELD(SceneObject*, heart2);
    FIELD(std::vector<Toucher*>, kids);
    FIELD(SceneObject*, family);
    FIELD(std::vector<SceneObject*>, caught);
    FIELD(Shape*, flash);
    FIELD(SoundGroup, appearSFX, plopSFX, photoSFX);

    int _kidCounter = 0;

    void OnCreate() override {
        Rest(mother);
        grandfather->OnEnter("CustomTag1", [this](Collider& other) { MeetFirst(other); });
        mother->OnEnter("CustomTag2", [this](Collider& other) { MeetSecond(other); });
        for (SceneObject* old : {grandfather->object, grandmother}) old->Get<Dragger>()->onDragEnded += [this, old] {
            bool isTooEarly = grandfather->isActive && Distance(old->WorldAt(), mother->object->WorldAt()) < 1.8f;
            if (isTooEarly) Answer(mother, old->name);
        };
        _kidCounter = int(kids.size());
        for (size_t i = 0; i < kids.size(); ++i) kids[i]->onPress += [this, i] {
            ReplaceWith(kids[i], caught[i]);
            plopSFX.Play();
            if (--_kidCounter != 0) return;
            Pose();
            Win(3);
        };
    }

    // The grandparents join them for the family picture.
    void Pose() {
        Hide(heart1);
        MoveTo(grandfather, family->WorldAt() + Vec2{-0.9f, 0.8f}, 0.3f);
        MoveTo(grandmother, family->WorldAt() + Vec2{0.9f, 0.8f}, 0.3f);
        photoSFX.Play();
        FadeTo(flash, 0, 0.5f);
        Show(flash);
        WaitAndDo(1, [this] {                    // one of them never stands still for long
            JumpBy(caught.back(), {4.5f, 0}, 0.25f, 7, 1.8f);
            Say(mother, "Not again!");
        });
    }

    static void Rest(TriggerEmitter* person) {
        person->isActive = false;
        person->Get<Dragger>()->isActive = false;
    }

    Tween FallInLove(TriggerEmitter* person, Collider& other, SceneObject* heart) {
        Rest(person);
        other.Get<Dragger>()->isActive = false;
        heart->SetWorldAt((person->object->WorldAt() + other.object->WorldAt()) * 0.5f);
        appearSFX.Play();
        return ScaleTo(heart, 1, 0.6f).SetEase(Ease::OutBack);
    }

    Task<> MeetFirst(Collider& other) {
        co_await FallInLove(grandfather, other, heart1);
        Show(father);
        co_await MoveTo(father, heart1->WorldAt(), 0.4f).From();
        AnswerLater(mother);
        father->isActive = mother->isActive = mother->Get<Dragger>()->isActive = true;
    }

    Task<> MeetSecond(Collider& other) {
        co_await FallInLove(mother, other, heart2);
        Vec2 between = heart2->WorldAt();
        family->SetWorldAt({std::clamp(between.x, -1.8f, 1.8f), between.y});  // all three stay on the screen
        for (Toucher* kid : kids) {
            Show(kid);
            MoveTo(kid, heart2->WorldAt(), 0.5f).From();
        }
    }
};
