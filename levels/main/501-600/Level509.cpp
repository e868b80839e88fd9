// Three pigs sell three brick houses. Two of them are only painted, and a good shake tells.
#include "game/play/Level.h"

class Level509 : public MainLevelBase {
    FIELD(ShakeDetector*, shakeDetector);
    FIELD(Toucher*, correctBuilding);
    FIELD(std::vector<Swiper*>, houses);
    FIELD(SceneObject*, buildings1, buildings2, strawPig, breath);
    FIELD(CharacterAnimController*, buyer);
    FIELD(Dragger*, wolfDragger, signDragger);
    FIELD(Toucher*, pig);                        // of the good house
    FIELD(Text*, offer);
    FIELD(SoundGroup, quakeSFX, soldSFX, blowSFX);

    Vec2 _swung, _furthest;                      // which way a house was pushed last, and how far
    bool _isSwinging = false;

    void OnCreate() override {
        shakeDetector->onShake += [this](auto&&...) { Quake(); };
        for (Swiper* house : houses) {               // a finger shakes one to and fro
            house->onSwiped += [house] { Answer(house, "poke"); };
            for (size_t i = 0; Vec2 way : {Vec2{-1, 0}, Vec2{1, 0}, Vec2{0, 1}, Vec2{0, -1}})
                house->swipeOptions[i++].onSwiped += [this, way] { Swing(way); };
        }
        correctBuilding->onPress += [this] { Buy(); };
        pig->onClick += [this] { if (buildings2->IsShown()) Buy(); };
        for (Dragger* deal : {wolfDragger, signDragger}) {
            deal->onDragEnded += [this, deal] {
                Vec2 way = deal->object->WorldAt() - correctBuilding->object->WorldAt();      // to the house, or to its pig
                if (buildings2->IsShown() && std::abs(way.x - 0.1f) < 1 && way.y > -3.5f) Buy();
                else if (buildings1->IsShown() && deal == wolfDragger && Input::At().y > -1.2f) Answer(deal, "poke");     // no blowing
            };
        }
    }

    // To and fro with one finger, or with one swipe after the other.
    void Swing(Vec2 way) {
        if (Dot(_swung, way) < 0) Quake();
        _swung = way;
        _furthest = Input::At();
        _isSwinging = true;
    }

    void OnFrame() override {
        _isSwinging = _isSwinging && Input::IsDown();
        if (!_isSwinging) return;
        float back = Dot(_furthest - Input::At(), _swung);
        if (back > 0.25f) Quake();
        if (back < 0) _furthest = Input::At();
    }

    void Quake() {
        if (!std::exchange(shakeDetector->isActive, false)) return;
        ReplaceWith(buildings1, buildings2);
        AnswerLater(wolfDragger);
        AnswerLater(strawPig);
        quakeSFX.Play();
        Say(buyer, "Hey! I haven't even blown!");
    }

    // Old habits: he has to blow at it once.
    Task<> Buy() {
        if (IsOver) co_return;
        Win(3);
        co_await JumpTo(wolfDragger, pig->object->WorldAt() + Vec2{-0.85f, -0.4f}, 0.4f, 1, 0.5f);
        Say(buyer, "Huff … puff … cough, cough!");
        blowSFX.Play();
        breath->SetWorldAt(buyer->object->WorldAt() + Vec2{0.35f, 1.1f});
        Show(breath);
        co_await MoveBy(breath, {0.5f, 0.9f}, 1.1f);
        Hide(breath);
        offer->Set("SOLD!");
        buyer->PlayAnim("cheering");
        Say(buyer, "It STANDS! I'll take it!");
        soldSFX.Play();
    }
};
