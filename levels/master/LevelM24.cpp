// A sum of matches that lacks three of them. Some sums are true only when they are read from the other side.
#include "game/play/Level.h"

class LevelM24 : public MainLevelBase {
    FIELD(std::vector<Dragger*>, lineDraggers);
    FIELD(std::vector<TriggerEmitter*>, equationTEs);
    FIELD(std::vector<SceneObject*>, number);
    FIELD(SceneObject*, otherSide);
    FIELD(CharacterAnimController*, yotto);
    FIELD(SoundGroup, placeSFX, wrongSFX, rightSFX);

    std::vector<std::string> placedEquations;
    size_t linePlacementCounter = 0;
    int _mistakes = 0;

    void OnCreate() override {
        for (Dragger* match : lineDraggers) {
            auto* middle = match->object->Part(0)->Get<Collider>();
            middle->SetEnabled(false);           // places take only what is carried
            match->onDrag += [middle] { middle->SetEnabled(true); };
            match->onDragEnded += [middle] { middle->SetEnabled(false); };
        }
        for (TriggerEmitter* place : equationTEs)
            place->OnEnter("CustomTag1", [this, place](Collider& middle) { Place(place, middle.object->Parent()); });
    }

    Task<> Place(TriggerEmitter* place, SceneObject* match) {
        auto* dragger = match->Get<Dragger>();
        if (!dragger->IsDragging) co_return;
        place->isActive = false;
        dragger->CancelDrag();
        dragger->isActive = false;
        placedEquations.push_back(place->object->name);
        placeSFX.Play();
        TurnTo(match, place->object->turn, 0.2f);
        if (++linePlacementCounter == 3) Judge();
        co_await MoveTo(match, place->object->WorldAt(), 0.2f);
        // A second match fits below one that lies between two numbers, and makes an equal sign of it. A third one strikes it out.
        for (TriggerEmitter* other : equationTEs)
            if (other->object->Parent() == place->object) other->isActive = true;
    }

    void Judge() {
        std::set<std::string> placed(placedEquations.begin(), placedEquations.end());
        bool isMirrored = placed == std::set<std::string>{"EqualSign1", "EqualSign3", "EqualSign4"};
        bool isUnequal = placed.contains("Slash1") || placed.contains("Slash2");  // 3 ≠ 85 is true as well
        bool isRight = isMirrored || isUnequal || placed == std::set<std::string>{"EqualSign1", "EqualSign2", "EqualSign4"};
        if (isRight) {
            Celebrate(isMirrored);
            return;
        }
        wrongSFX.Play();
        Answer(yotto, "number");
        ++_mistakes == 3 ? Fail(1.5f) : void(TakeBack());
    }

    // He is so glad that everything catches fire, and bows so deeply that it goes out.
    Task<> Celebrate(bool isMirrored) {
        Win(isMirrored ? 5 : 3.2f);
        if (isMirrored) {
            wrongSFX.Play();
            yotto->PlayAnim("thinking");
            co_await JumpTo(yotto, otherSide->WorldAt(), 0.3f, 4, 1);
            Answer(yotto, "EqualSign3");
            co_await Seconds(0.8f);
        }
        rightSFX.Play();
        yotto->PlayAnim("cheering");
        for (SceneObject* match : number) {
            match->Part(0)->turn = -match->turn;     // flames point up
            Show(match->Part(0));
            co_await Seconds(0.05f);
        }
        co_await Seconds(0.3f);
        if (!isMirrored) Answer(yotto, "fire");
        yotto->PlayAnim("blowing");
        TurnBy(yotto, isMirrored ? 35 : -35, 0.4f).SetEase(Ease::OutQuad).SetLoops(2, Loop::Yoyo);
        for (SceneObject* match : number) {
            ScaleTo(match->Part(0), 0, 0.4f);
            ColorTo(match->Get<Drawable>(), {0.35f, 0.3f, 0.3f, 1}, 0.4f);
        }
    }

    Task<> TakeBack() {
        co_await Seconds(1);
        placedEquations.clear();
        linePlacementCounter = 0;
        for (Dragger* match : lineDraggers) {
            match->ResetPosition();
            match->isActive = true;
        }
        for (TriggerEmitter* place : equationTEs) place->isActive = !place->object->Parent()->Get<TriggerEmitter>();
    }
};
