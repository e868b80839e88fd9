// A watchdog with a lamp on his head, and a cat who waits until he looks the other way.
#include "game/play/Level.h"

class Level401 : public MainLevelBase {
    enum PlacingZone { Middle, Left, Right };
    FIELD(Dragger*, catDragger, bone, ball, moth, supper);
    FIELD(TriggerEmitter*, catTE);
    FIELD(SceneObject*, dogTransform, dogRightLookingEyes, dogLeftLookingEyes, catMouthTransform, monster);
    FIELD(Toucher*, dogToucher);
    FIELD(SoundGroup, _swishSFX, _barkSFX, _meowSFX);

    PlacingZone catStandingZone = Right, dogLookingZone = Right;
    float takenAt = 0;
    bool firstDragStarted = false;

    void OnCreate() override {
        UpdateDogEyes();
        catDragger->onDragStarted += [this] { takenAt = catDragger->object->WorldAt().x; };
        catDragger->onDrag += [this] {             // who only pokes her hasn't moved her
            if (std::abs(catDragger->object->WorldAt().x - takenAt) < 0.1f) return;
            firstDragStarted = true;
            CheckForDogLookingArea();
        };
        catTE->OnEnter("CustomTag1", [this] { Enter(Left); });
        catTE->OnEnter("CustomTag2", [this] { Enter(Right); });
        catTE->OnEnter("CustomTag3", [this](Collider& fish) {
            if (IsOver) return;
            if (catDragger->object->WorldAt().x < -1.1f) catStandingZone = Left;   // at the bowl
            if (catStandingZone == dogLookingZone && !monster->IsShown()) return supper->IsDragging ? Refuse() : CheckForDogLookingArea();
            if (IsSeen(fish.object)) return;       // nearly there, and still in the dark
            supper->CancelDrag();
            supper->isActive = catTE->isActive = false;
            AnimateFish(fish.object);
            Win(3.4f);
            WaitAndDo(1, [this] { Search(); });
        });
        for (const char* side : {"CustomTag1", "CustomTag2"}) catTE->OnExit(side, [this] { catStandingZone = Middle; });
        dogToucher->onClick += [this] { ChangeDogLook(); };
        supper->onDragStarted += [this] {          // it may come to the cat, but not out of his light
            if (!IsOver && IsSeen(supper->object)) Refuse();
        };
        supper->onDrag += [this] { supper->autoResetPositionOnRelease = !IsAtBush(); };
        supper->onDragEnded += [this] {            // there it waits for the cat, and peeps out
            if (!IsOver && IsAtBush()) MoveTo(supper, {0, -2.45f}, 0.2f);
        };
        moth->onDragEnded += [this] {
            if (IsOver) return;
            Vec2 at = moth->object->WorldAt();
            if (std::min(Distance(at, dogTransform->WorldAt()), Distance(at, LitPlace())) < 1.3f) Frighten();
            else Say(dogTransform, "Not now, butterfly. I'm working.");
        };
        for (Dragger* toy : {bone, ball}) {
            toy->onDragEnded += [this, toy] {      // he looks where it flies, however short the throw
                float x = toy->object->WorldAt().x;
                if (IsOver || Distance(toy->object->WorldAt(), dogTransform->WorldAt()) < 1.1f) return;
                if (std::abs(x) < 0.8f) x = toy == ball ? -1 : 1;
                if ((x > 0 ? Right : Left) != dogLookingZone) ChangeDogLook();
                Say(dogTransform, "?");
            };
        }
    }

    bool IsAtBush() const { return Distance(supper->object->WorldAt(), {0, -2.8f}) < 1.15f; }
    bool IsSeen(SceneObject* fish) const { return dogLookingZone == Left && !monster->IsShown() && fish->WorldAt().x < -1.1f; }

    void Refuse() {
        supper->CancelDrag(false);
        supper->ResetPosition();                   // into the bowl, whatever it was brought to
        Say(dogTransform, "Hands off! I'm looking!");
    }

    Vec2 LitPlace() const { return {dogLookingZone == Right ? 1.45f : -1.45f, -1.9f}; }

    // A moth before the lamp throws a big shadow.
    Task<> Frighten() {
        if (monster->IsShown()) co_return;
        monster->SetWorldAt(LitPlace());
        Show(monster);
        Say(dogTransform, "Help! A MONSTER!");
        co_await Seconds(1.4f);
        co_await Until([this] { return !catDragger->IsDragging && !supper->IsDragging; });  // who is on the way gets there
        Hide(monster);
        if (!IsOver) ChangeDogLook();
    }

    void Enter(PlacingZone zone) {
        catStandingZone = zone;
        if (firstDragStarted) CheckForDogLookingArea();
    }

    void UpdateDogEyes() {
        dogLookingZone == Right ? ReplaceWith(dogLeftLookingEyes, dogRightLookingEyes, false) : ReplaceWith(dogRightLookingEyes, dogLeftLookingEyes, false);
    }

    void ChangeDogLook() {
        dogLookingZone = dogLookingZone == Right ? Left : Right;
        _swishSFX.Play();
        UpdateDogEyes();
    }

    void CheckForDogLookingArea() {
        if (catStandingZone != dogLookingZone || IsOver || monster->IsShown()) return;  // frightened, he sees nothing else
        catDragger->isActive = false;
        catDragger->CancelDrag(false);
        MoveTo(dogTransform, catDragger->object->WorldAt(), 0.5f);
        Say(dogTransform, "Got you! Right in my light!");
        _barkSFX.Play();
        Fail(1);
    }

    Task<> Search() {
        if (dogLookingZone == Right) ChangeDogLook();
        Say(dogTransform, "WHO'S THERE?");
        co_await Seconds(1.2f);
        Say(catDragger, "Only a shadow.");
    }

    void AnimateFish(SceneObject* fishTransform) {
        MoveTo(fishTransform, catMouthTransform->WorldAt(), 0.5f);
        ScaleTo(fishTransform, 0, 0.5f).SetEase(Ease::InQuad);
        _meowSFX.Play();
    }
};
