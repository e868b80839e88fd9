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
            if (!isTooEarly) return;
            old->Get<Dragger>()->ResetPosition();
            Answer(mother, old->name);
        };
        _kidCounter = int(kids.size());
        for (size_t i = 0; i < kids.size(); ++i) kids[i]->onPress += [this, i] { Catch(i); };
    }

    void Catch(size_t i) {
        ReplaceWith(kids[i], caught[i]);
        plopSFX.Play();
        if (--_kidCounter != 0) return;
        Pose();
        Win(3);
    }

    std::vector<Dragger*> Adults() {
        return {grandfather->Get<Dragger>(), grandmother->Get<Dragger>(), father, mother->Get<Dragger>()};
    }

    // Who is brought to a child catches it, and goes back to the others. A tap catches who is running past just then.
    void LetCatch(Dragger* adult) {
        adult->isActive = adult->autoResetPositionOnRelease = true;
        adult->UpdateAutoResetPosition();
        adult->onDragEnded += [this, adult] {
            bool isTap = adult->WayFromHome() < 0.3f;
            auto* arms = adult->Get<Collider>();
            for (size_t i = 0; i < kids.size(); ++i) {
                if (!kids[i]->object->IsShown()) continue;
                auto* kid = kids[i]->Get<Collider>();
                if (isTap ? arms->Contains(kid->WorldBounds().Center()) : arms->Overlaps(*kid)) Catch(i);
            }
        };
    }

    // The grandparents join them for the family picture.
    void Pose() {
        for (Dragger* adult : Adults()) adult->CancelDrag(true);
        Hide(heart1);
        MoveTo(grandfather, family->WorldAt() + Vec2{-0.95f, 0.95f}, 0.3f);
        MoveTo(grandmother, family->WorldAt() + Vec2{0.95f, 0.95f}, 0.3f);
        photoSFX.Play();
        FadeTo(flash, 0, 0.5f);
        Show(flash);
        WaitAndDo(1, [this] {                    // one of them never stands still for long
            Vec2 at = family->WorldAt();
            JumpTo(caught.back(), {at.x > 0 ? -2.2f : 2.2f, at.y - 0.3f}, 0.25f, 5, 1.5f);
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
        Vec2 one = person->object->WorldAt(), two = other.object->WorldAt(), between = (one + two) * 0.5f;
        between = {std::clamp(between.x, -1.2f, 1.2f), std::min(between.y, heart == heart2 ? -1.9f : -1.4f)};  // room for all, and no sky
        heart->SetWorldAt(between);
        Vec2 aside{one.x < two.x ? -0.5f : 0.5f, 0};     // nobody hides behind the other
        MoveTo(person, between + aside, 0.3f);
        MoveTo(other.object, between - aside, 0.3f);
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
        family->SetWorldAt(heart2->WorldAt());
        if (heart1->WorldAt().x < 0) kids[1]->object->SetWorldAt({1.4f, -1.1f});  // a thumb would catch Grandpa behind her
        float side = heart2->WorldAt().x;        // nor would he see a child behind those who are caught already
        if (std::abs(side) > 0.4f) kids[side < 0 ? 0 : 2]->object->SetWorldAt({side < 0 ? 0.8f : -1.1f, -3.2f});
        for (Toucher* kid : kids) {
            Show(kid);
            MoveTo(kid, heart2->WorldAt(), 0.5f).From();
        }
        co_await Seconds(0.5);
        for (Dragger* adult : Adults()) LetCatch(adult);
    }
};
