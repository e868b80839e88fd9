// A sum of matches that lacks three of them. It reads better from right to left.
#include "game/play/Level.h"

class LevelM24 : public MainLevelBase {
    FIELD(std::vector<Dragger*>, lineDraggers);
    FIELD(std::vector<TriggerEmitter*>, equationTEs);
    FIELD(SceneObject*, flame);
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
        // A second match fits below one that lies between two numbers, and makes an equal sign of it.
        for (TriggerEmitter* other : equationTEs)
            if (other->object->Parent() == place->object) other->isActive = true;
    }

    void Judge() {
        std::set<std::string> placed(placedEquations.begin(), placedEquations.end());
        bool isRight = placed == std::set<std::string>{"EqualSign1", "EqualSign2", "EqualSign4"};
        (isRight ? rightSFX : wrongSFX).Play();
        if (!isRight) {
            Answer(yotto, placed.contains("EqualSign3") ? "EqualSign3" : "number");
            ++_mistakes == 3 ? Fail(1.5f) : void(TakeBack());
            return;
        }
        Show(flame);
        yotto->PlayAnim("cheering");
        Answer(yotto, "flame");
        WaitAndDo(0.5f, [this] { TurnBy(yotto, -35, 0.4f).SetEase(Ease::OutQuad).SetLoops(2, Loop::Yoyo); });
        Win(1.8f);
    }

    Task<> TakeBack() {
        co_await Seconds(1);
        placedEquations.clear();
        linePlacementCounter = 0;
        for (Dragger* match : lineDraggers) {
            match->ResetPosition();
            match->isActive = true;
        }
        for (TriggerEmitter* place : equationTEs) place->isActive = place->object->name != "EqualSign2" && place->object->name != "EqualSign3";
    }
};
