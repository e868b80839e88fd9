// Breakfast for a dog, a cat, a frog and a bird, who live on two pages.
#include "levels/daily/CollectingLevel.h"

class LevelD8 : public CollectingLevel {
    FIELD(Toucher*, cupboard, lightOn, bird);
    FIELD(TriggerEmitter*, hole, dogFeeder, catFeeder, opener, openerFound, bulb, wormTriggerEmitter);
    FIELD(SceneObject*, cupboardOpenLid, worm, dogFood, catFood, fishCanOpen, frogTongue, fly1, tin, spade);
    FIELD(std::vector<SceneObject*>, hearts, guests, fed);
    FIELD(SceneObject*, bear);
    FIELD(PageChanger*, pageChanger);
    FIELD(SoundGroup, _flyLoopSFX, _unscrewSFX, _digSFX, _cabinetSFX, _meowingSFX, _birdSFX, _eatSFX, _dogLoveSFX, _mergeSFX);

    int _counter = 0;
    Sound flyLoopResult;
    bool _isFlyHeard = false;

    void OnCreate() override {
        bulb->Get<Dragger>()->isActive = false;
        bulb->Get<Picture>()->SetEnabled(false);
        bulb->Get<Collider>()->SetEnabled(false);    // the lamp below takes the finger
        CollectingLevel::OnCreate();
        Vec2 p = fly1->at;
        MoveLocalAlong(fly1, {p + Vec2{1, -0.5f}, p + Vec2{2, 0}, p}, 5, PathKind::Curved, true).SetEase(Ease::Linear).SetLoops(FOREVER);

        cupboard->onPress += [this] {
            cupboard->isActive = false;
            Show(cupboardOpenLid);
            _cabinetSFX.Play();
        };
        hole->OnEnter("CustomTag1", [this](Collider& tool) {
            Vec2 at = tool.object->WorldAt();
            if (Distance(at, spade->WorldAt()) < 0.65f && Distance(at, hole->object->WorldAt()) > 0.5f) return;  // only picked up, next to it
            _digSFX.Play();
            hole->isActive = false;
            inventory->RemoveTool(tool.object);
            Show(worm);
            AnswerLater(hole);
        });
        dogFeeder->OnEnter("CustomTag2", [this](Collider& food) { Fill(dogFeeder, food.object, dogFood, 0, _dogLoveSFX); });
        catFeeder->OnEnter("CustomTag3", [this](Collider& food) { Fill(catFeeder, food.object, catFood, 1, _meowingSFX); });
        opener->OnEnter("CustomTag4", [this](Collider& tin) {
            if (IsOneHeld(&tin, opener)) Open(tin.object);
        });
        opener->OnEnter("CustomTag7", [this] {   // where it stands
            Hide(tin);
            Open(tin);
        });
        openerFound->OnEnter("CustomTag4", [this](Collider& tin) {   // where it hangs
            Hide(openerFound);
            Open(tin.object);
        });
        lightOn->onPress += [this] {
            Hide(lightOn);
            bulb->Get<Picture>()->SetEnabled(true);
            bulb->Get<Collider>()->SetEnabled(true);
            bulb->Get<Dragger>()->isActive = true;
            _unscrewSFX.Play();
            Input::HandOver(*bulb->object);
        };
        bulb->Get<Dragger>()->onDragEnded += [this, home = bulb->object->at] {
            Vec2 at = bulb->object->at;          // only tapped, or brought to the bar
            if (!bulb->object->IsShown()) return;
            if (Distance(at, home) < 0.3f || at.y < -2.5f) Answer(bulb->object, "lightOn");
            else if (Distance(at, guests[2]->at) < 2.3f) Answer(guests[2], "poke");    // nearer, but not near enough
        };
        bulb->OnEnter("CustomTag5", [this] {
            ReplaceWith(bulb, frogTongue);
            flyLoopResult.Stop();
            _eatSFX.Play();
            CountFed(2);
        });
        bird->onRelease += [this] { if (worm->IsShown()) FetchWorm(); };
        wormTriggerEmitter->OnEnter("CustomTag6", [this] {
            inventory->RemoveTool(wormTriggerEmitter);
            _birdSFX.Play();
            CountFed(3);
        });
        pageChanger->onPageChanged += [this](int page) {
            if (page != 2 || std::exchange(_isFlyHeard, true)) return;
            flyLoopResult = _flyLoopSFX.Start();
        };
    }

    void Open(SceneObject* tin) {
        inventory->RemoveTool(opener);
        inventory->RemoveTool(tin);
        inventory->AddTool(fishCanOpen);
        _mergeSFX.Play();
    }

    void Fill(TriggerEmitter* bowl, SceneObject* food, SceneObject* served, size_t animal, const SoundGroup& thanks) {
        thanks.Play();
        inventory->RemoveTool(food);
        Show(served);
        AnswerLater(bowl);
        CountFed(animal);
        MoveBy(bowl, {0, 0.05f}, 0.1f).SetLoops(2, Loop::Yoyo);
    }

    // Tapped, or pulled to it, the bird helps itself.
    Task<> FetchWorm() {
        Vec2 nest = bird->object->WorldAt();
        Vec2 meal = worm->WorldAt() + Vec2{0, 0.3f};
        bird->isActive = false;
        worm->Get<Toucher>()->isActive = false;
        co_await JumpTo(bird, meal, 0.5f, 1, 0.5f);
        Hide(worm);
        _birdSFX.Play();
        CountFed(3);
        JumpTo(bird, nest, 0.5f, 1, 0.5f);
    }

    void CountFed(size_t animal) {
        Show(hearts[animal]);
        AnswerLater(guests[animal]);
        Show(fed[size_t(_counter)]);
        if (++_counter == 4) OneMore();
    }

    // He has smelt it, too.
    Task<> OneMore() {
        Win(4.2f);
        co_await Seconds(0.8f);
        Show(bear);
        co_await MoveToX(bear, -1.2f, 1).SetEase(Ease::OutBack);
        Answer(bear, "fed");
    }
};
