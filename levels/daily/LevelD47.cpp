// Two flowers that bite. They only eat meat, and each sugared apple costs them two teeth, so every apple needs a fly.
#include "game/play/Level.h"

class LevelD47 : public MainLevelBase {
    // Its parts: the head (open mouth, chewing, toothless), places for fallen teeth, the pot, and how high the head stands.
    struct Flower {
        SceneObject* flower;
        int teethCount;
        bool active, dead = false;

        SceneObject* Head() const { return flower->Part(0); }
        SceneObject* Mouth() const { return Head()->Part(0); }
        SceneObject* Tooth(int index) const { return Mouth()->Part(0)->Part(index); }
        SceneObject* Place(int index) const { return flower->Part(1)->Part(index); }
    };

    FIELD(SceneObject*, fly, flyRef1, flyRef2, flyAnchor, turvo);
    FIELD(std::vector<SceneObject*>, flowerList, appleList);
    FIELD(Dragger*, flyDragger);
    FIELD(SoundGroup, stickSFX, chewSFX, toothSFX, popSFX, yaySFX);

    std::map<std::string, Flower> flowerDict;
    std::string _baited;                         // the name of the apple that the fly sits on
    SceneObject* _passed = nullptr;              // the apple that the fly was led over
    int deadFlowerCounter = 0;
    bool flyStickable = false;
    Sequence flyIdleSequence;

    void OnCreate() override {
        flowerDict = {{flowerList[0]->name, {flowerList[0], 3, true}}, {flowerList[1]->name, {flowerList[1], 2, false}}};
        for (auto& [name, flower] : flowerDict) {
            flower.flower->Get<Toucher>()->onClick += [this, &flower] { Raise(flower); };
            flower.flower->Get<TriggerEmitter>()->OnEnter("CustomTag2", [this, &flower](Collider& apple) {
                if (apple.object->name != _baited || flower.dead) return;
                Raise(flower);                   // the smell wakes it
                Feed(flower, apple.object);
            });
            flower.Mouth()->Get<TriggerEmitter>()->OnEnter("CustomTag2", [this, &flower](Collider& apple) { Feed(flower, apple.object); });
            Stand(flower, flower.active);
        }
        for (SceneObject* apple : appleList) {
            apple->Get<Dragger>()->onDrag += [this, apple] {  // caught in passing
                if (_baited.empty() && Distance(apple->WorldAt(), fly->WorldAt()) < 0.28f) Stick(apple);
            };
            apple->Get<TriggerEmitter>()->OnEnter("CustomTag1", [this, apple] {
                if (_baited.empty() && (flyStickable || apple->Get<Dragger>()->IsDragging)) Stick(apple);
            });
        }
        flyDragger->onDragStarted += [this] {
            flyStickable = true;
            _passed = nullptr;
            flyIdleSequence.Kill();
        };
        flyDragger->onDrag += [this] {  // led over an apple, and on
            for (SceneObject* apple : appleList) {
                float away = Distance(apple->WorldAt(), fly->WorldAt());
                if (away < 0.28f) _passed = apple;
                if (apple == _passed && away > 0.4f && _baited.empty()) return Stick(apple);
            }
        };
        flyDragger->onPositionReset += [this] {
            flyStickable = false;
            Hover();
        };
    }
    void OnStart() override { Hover(); }

    void Hover() {
        flyIdleSequence.Kill();
        flyIdleSequence = Sequence();
        for (SceneObject* end : {flyRef2, flyRef1}) flyIdleSequence.Wait(0.15f).Append(MoveTo(fly, end->WorldAt(), 0.3f));
        flyIdleSequence.SetLoops(FOREVER);
    }

    void Stick(SceneObject* apple) {
        _baited = apple->name;
        flyIdleSequence.Kill();
        stickSFX.Play();
        flyDragger->CancelDrag();
        flyDragger->isActive = false;
        fly->Get<Collider>()->SetEnabled(false); // who takes the fly takes the apple
        Hide(fly);                               // who goes on has the apple in his hand
        Input::HandOver(*apple);
        Show(fly);
        fly->SetParent(apple);
        MoveLocalTo(fly, {0, 0.1f}, 0.1f);
    }

    Task<> BringFlyBack() {
        flyStickable = false;
        fly->SetParent(flyAnchor);
        co_await MoveTo(fly, flyRef1->WorldAt(), 0.3f);
        fly->Get<Collider>()->SetEnabled(true);
        flyDragger->isActive = true;
        _baited.clear();
        Hover();
    }

    void Feed(Flower& flower, SceneObject* apple) {
        if (apple->name != _baited || flower.dead) return;
        BringFlyBack();
        std::erase(appleList, apple);
        apple->Destroy();
        Eat(flower);
    }

    Task<> Eat(Flower& flower) {
        SceneObject* chewing = flower.Head()->Part(1);
        ReplaceWith(flower.Mouth(), chewing);
        chewSFX.Play();
        for (int bite = 0; bite < 3; ++bite) {
            co_await ScaleTo(chewing, 0.8f, 0.2f);
            co_await ScaleTo(chewing, 1, 0.2f);
        }
        ReplaceWith(chewing, flower.Mouth());
        toothSFX.Play();
        for (int bitten = 0; bitten < 2 && flower.teethCount > 0; ++bitten) {
            int index = --flower.teethCount;
            SceneObject *tooth = flower.Tooth(index), *place = flower.Place(index);
            tooth->Get<Picture>()->order = 20;
            tooth->SetParent(place);
            MoveLocalTo(tooth, {}, 0.3f);
            TurnTo(tooth, 0, 0.3f);
        }
        if (flower.teethCount > 0) co_return;
        flower.dead = true;
        AnswerLater(flower.flower);
        ReplaceWith(flower.Mouth(), flower.Head()->Part(2));
        Answer(flower.Head()->Part(2), "poke");
        if (++deadFlowerCounter != 2) co_return;
        yaySFX.Play();
        ReplaceWith(turvo->Part(0), turvo->Part(1));
        Win(3.6f);
        co_await Seconds(1.4f);
        flyIdleSequence.Kill();
        co_await MoveTo(fly, flower.Head()->WorldAt() + Vec2{0, 0.35f}, 0.6f);   // right on the nose
        Answer(fly, "FlowerAnchor");
    }

    // One is up at a time; a toothless one stays as it is.
    void Raise(Flower& flower) {
        popSFX.Play();
        for (auto& [name, other] : flowerDict)
            if (&other != &flower && !other.dead) Stand(other, false);
        if (!flower.dead) turvo->scale.x = &flower == &flowerDict.at(flowerList[0]->name) ? 0.9f : -0.9f;
        Stand(flower, true);
    }

    void Stand(Flower& flower, bool isUp) {
        flower.active = isUp;
        MoveToY(flower.Head(), flower.flower->Part(isUp ? 3 : 4)->WorldAt().y, 0.3f);
        flower.flower->Get<Collider>()->SetEnabled(!isUp);
        flower.Mouth()->Get<Collider>()->SetEnabled(isUp);
    }
};
