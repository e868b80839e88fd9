// Potions that go together two at a time. The right pair makes the next bottle, a wrong one goes bang.
#include "game/play/Level.h"

class Level156 : public MainLevelBase {
    struct BottleFeature {
        FIELD(SceneObject*, BottleObject);
        FIELD(Dragger*, BottleDragger) = nullptr;
        FIELD(TriggerEmitter*, BottleTE) = nullptr;
        FIELD(SceneObject*, BottlePouringPoint) = nullptr;
        std::vector<BottleFeature*> touching;    // the last one is what it would be poured into
        std::string Tag() const { return BottleObject->tag; }
    };
    FIELD(BottleFeature, greenBottleFeature, purpleBottleFeature, yellowBottleFeature, blueBottleFeature, redBottleFeature, gray1BottleFeature,
          gray2BottleFeature, gray3BottleFeature, successfullBottleFeature);
    FIELD(SceneObject*, explosionEffect, smokeEffect, brewer);
    FIELD(SoundGroup, _splashSFX, _poofSFX, _pufSFX);

    struct Pair { BottleFeature *a, *b, *made; };
    const std::array<Pair, 4> _pairs{{{&greenBottleFeature, &purpleBottleFeature, &gray1BottleFeature},
                                      {&redBottleFeature, &gray1BottleFeature, &gray2BottleFeature},
                                      {&gray2BottleFeature, &blueBottleFeature, &gray3BottleFeature},
                                      {&gray3BottleFeature, &yellowBottleFeature, &successfullBottleFeature}}};

    void OnCreate() override {
        for (auto& [a, b, made] : _pairs)
            for (BottleFeature* bottle : {a, b}) Prepare(bottle);
    }

    void Prepare(BottleFeature* bottle) {
        bottle->BottleTE->onTriggerEnter2D += [this, bottle](Collider& other) {
            if (BottleFeature* one = Find(other.object)) bottle->touching.push_back(one);
        };
        bottle->BottleTE->onTriggerExit2D += [this, bottle](Collider& other) { std::erase(bottle->touching, Find(other.object)); };
        bottle->BottleDragger->onDragEnded += [this, bottle] {
            if (bottle->touching.empty()) return;
            BottleFeature* to = bottle->touching.back();
            if (to->BottleDragger->isActive) Pour(bottle, to);
            else Say(brewer, "One after the other!");
        };
    }

    BottleFeature* Find(const SceneObject* object) {
        for (auto& [a, b, made] : _pairs)
            for (BottleFeature* bottle : {a, b})
                if (bottle->BottleObject == object) return bottle;
        return nullptr;
    }

    Task<> Pour(BottleFeature* from, BottleFeature* to) {
        auto pair = std::find_if(_pairs.begin(), _pairs.end(), [&](const Pair& one) {
            return (one.a == from && one.b == to) || (one.b == from && one.a == to);
        });
        from->BottleDragger->isActive = to->BottleDragger->isActive = false;
        from->BottleDragger->CancelDrag();
        from->BottleObject->SetWorldAt(to->BottlePouringPoint->WorldAt());
        from->BottleObject->Get<Picture>()->order += 10;
        _splashSFX.Play();
        co_await TurnTo(from->BottleObject, -90, 1.5f);
        Vec2 place = to->BottleObject->WorldAt();
        Hide(from->BottleObject);
        Hide(to->BottleObject);
        if (pair == _pairs.end()) {
            _poofSFX.Play();
            explosionEffect->SetWorldAt(place);
            Show(explosionEffect);
            Say(brewer, "Top to bottom, I said!");
            Fail(0);
            co_return;
        }
        SceneObject* made = pair->made->BottleObject;
        smokeEffect->SetWorldAt(place + Vec2{0, 0.5f});
        _pufSFX.Play();
        ScaleTo(smokeEffect, 0.5f, 0.5f);
        made->SetWorldAt(place);
        Show(made);
        ShakePlace(made, 1, {0.1f, 0.1f}, 30, 90);
        co_await Seconds(1);
        smokeEffect->scale = {0, 0};
        if (pair->made == &successfullBottleFeature) Win(0);
    }
};
