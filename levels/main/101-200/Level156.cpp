// Potions that go together two at a time. The right pair makes the next bottle, a wrong one goes into his beard, and the third one bang.
#include "game/play/Level.h"

// Lets bottles be dragged onto each other and looks up in _pairs what comes of it. When a drag
// ends, Prepare's handler picks the target from the touched bottles or from Below, and Pour does
// the rest. A right pair is used up and shows its product, which is an ingredient of the next
// pair, until the last one leads to TryIt. A wrong pair is undone by DyeBeard twice and ends the
// level the third time.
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
    FIELD(SceneObject*, explosionEffect, smokeEffect, brewer, brewerHat, threeHairs);
    FIELD(std::vector<SceneObject*>, growths);
    FIELD(Picture*, brewerExtra);
    FIELD(SoundGroup, _splashSFX, _poofSFX, _pufSFX);

    struct Pair { BottleFeature *a, *b, *made; };
    // The whole recipe. A bottle that stands here as an ingredient is also prepared and found by
    // the loops below, and the place of a pair picks the growth and the words in Taste. The last
    // product is no ingredient, so it gets no handlers.
    const std::array<Pair, 4> _pairs{{{&greenBottleFeature, &purpleBottleFeature, &gray1BottleFeature},
                                      {&redBottleFeature, &gray1BottleFeature, &gray2BottleFeature},
                                      {&gray2BottleFeature, &blueBottleFeature, &gray3BottleFeature},
                                      {&gray3BottleFeature, &yellowBottleFeature, &successfullBottleFeature}}};

    int _wrong = 0;

    void OnCreate() override {
        // Each ingredient stands in the table just once. If one stood there twice, it would get
        // its handlers twice and pour twice.
        for (auto& [a, b, made] : _pairs)
            for (BottleFeature* bottle : {a, b}) Prepare(bottle);
    }

    void Prepare(BottleFeature* bottle) {
        bottle->BottleTE->onTriggerEnter2D += [this, bottle](Collider& other) {
            if (BottleFeature* one = Find(other.object)) bottle->touching.push_back(one);
        };
        // Find gives null for what is no bottle. Null is never put into the list, so nothing is
        // erased then.
        bottle->BottleTE->onTriggerExit2D += [this, bottle](Collider& other) { std::erase(bottle->touching, Find(other.object)); };
        bottle->BottleDragger->onDragEnded += [this, bottle] {
            // Touching comes first, and the latest touch wins. Only a bottle that touches none is
            // looked up by its place.
            BottleFeature* to = bottle->touching.empty() ? Below(bottle) : bottle->touching.back();
            for (BottleFeature* other : bottle->touching)
                if (PairOf(bottle, other)) to = other;   // between two, the one that it goes with is meant
            if (!to) return;
            // A bottle that is just being poured, or poured into, is inactive and can't be a
            // target.
            if (to->BottleDragger->isActive) Pour(bottle, to);
            else Say(brewer, "One after the other!");
        };
    }

    const Pair* PairOf(const BottleFeature* one, const BottleFeature* other) const {
        for (const Pair& pair : _pairs)
            if ((pair.a == one && pair.b == other) || (pair.b == one && pair.a == other)) return &pair;
        return nullptr;
    }

    // Who pours holds a bottle above the other.
    BottleFeature* Below(BottleFeature* bottle) {
        Vec2 at = bottle->BottleObject->WorldAt();
        // Hardly moved from its place, it was tapped and not held above anything.
        if (Distance(at, bottle->BottleDragger->InitialPosition) < 0.5f) return nullptr;
        for (auto& [a, b, made] : _pairs)
            for (BottleFeature* other : {a, b}) {
                Vec2 up = at - other->BottleObject->WorldAt();
                // Takes the first in the order of the table, not the nearest. A bottle 0.4 to the
                // side and 1 above another is found, one 0.4 below it isn't. Products that aren't
                // made yet are hidden and must not be hit.
                if (other != bottle && other->BottleObject->IsShown() && std::abs(up.x) < 0.7f && up.y > 0 && up.y < 1.3f) return other;
            }
        return nullptr;
    }

    BottleFeature* Find(const SceneObject* object) {
        for (auto& [a, b, made] : _pairs)
            for (BottleFeature* bottle : {a, b})
                if (bottle->BottleObject == object) return bottle;
        return nullptr;
    }

    Task<> Pour(BottleFeature* from, BottleFeature* to) {
        const Pair* pair = PairOf(from, to);
        // Both are locked before the first wait, so that neither can begin another pouring while
        // this one tips over.
        from->BottleDragger->isActive = to->BottleDragger->isActive = false;
        from->BottleDragger->CancelDrag();
        from->BottleObject->SetWorldAt(to->BottlePouringPoint->WorldAt());
        // Drawn above the others while it pours. Only DyeBeard takes the 10 back, since after a
        // right pair the bottle is hidden.
        from->BottleObject->Get<Picture>()->order += 10;
        _splashSFX.Play();
        Vec2 place = to->BottleObject->WorldAt();
        if (pair) {                              // mixed with the first drop: who is quick takes it along at once
            Hide(to->BottleObject);
            pair->made->BottleObject->SetWorldAt(place);
            Show(pair->made->BottleObject);
        }
        co_await TurnTo(from->BottleObject, -90, 0.5f);
        // Right pairs don't raise the number, because the second half is evaluated only without a
        // pair. Wrong ones give 1 and 2, which are dyed, then 3, which goes on to the explosion.
        if (!pair && ++_wrong < 3) {
            DyeBeard(from, to);
            co_return;
        }
        Hide(from->BottleObject);
        if (!pair) {
            Hide(to->BottleObject);
            _poofSFX.Play();
            explosionEffect->SetWorldAt(place);
            Show(explosionEffect);
            Say(brewer, "Top to bottom, I said!");
            Fail(0);
            co_return;
        }
        Puff(place + Vec2{0, 0.5f});
        // The distance from the start of the table is the step: 0 for green and purple, up to 2
        // for gray2 and blue. The fourth pair goes to TryIt, so growths and WORDS need only three
        // entries.
        pair->made == &successfullBottleFeature ? TryIt() : Taste(size_t(pair - _pairs.data()));
    }

    // It works already. Only not there.
    Task<> Taste(size_t step) {
        constexpr const char* WORDS[]{"Eyebrows? Higher!", "My ears are warm!", "My FEET? Much too low!"};
        co_await Seconds(0.4f);
        _pufSFX.Play();
        Show(growths[step]);
        Say(brewer, WORDS[step]);
        co_await ScaleToY(growths[step], 0, 0.8f).From().SetEase(Ease::OutElastic);
    }

    Task<> Puff(Vec2 place) {
        smokeEffect->SetWorldAt(place);
        _pufSFX.Play();
        // The smoke is never shown or hidden, only scaled, and it is left at 0 until the next
        // time.
        co_await ScaleTo(smokeEffect, 0.5f, 0.3f);
        ScaleTo(smokeEffect, 0, 0.3f);
    }

    // What doesn't go together shows there, and stands in its place again.
    void DyeBeard(BottleFeature* from, BottleFeature* to) {
        const std::string& flask = from->BottleObject->Get<Picture>()->picture;
        // Everything from the # on is taken over: a picture a#b makes extra/beard#b. Each bottle's
        // picture needs a #, since substr throws without one.
        brewerExtra->Become("extra/beard" + flask.substr(flask.find('#')));
        Puff(brewerExtra->object->WorldAt());
        // Green belongs to the first pair and is hidden by it, whichever of the two was poured.
        bool isBegun = !greenBottleFeature.BottleObject->IsShown();  // all go into one mixture
        Say(brewer, _wrong == 2 ? "Once more, and it goes bang!" : isBegun ? "One after the other!" : "How did it go? Top to bottom!");
        // From here on, the steps of Pour are taken back one by one: the tilt, the order, the lock
        // and the place.
        from->BottleObject->turn = 0;
        from->BottleObject->Get<Picture>()->order -= 10;
        from->BottleDragger->isActive = to->BottleDragger->isActive = true;
        from->BottleDragger->ResetPosition();
    }

    Task<> TryIt() {
        Win(3.2f);
        co_await Seconds(0.6f);
        JumpBy(brewerHat, {1, -2.1f}, 1, 1, 0.8f);
        TurnTo(brewerHat, -100, 0.8f);
        co_await Seconds(0.4f);
        for (SceneObject* growth : growths) ScaleToY(growth, 0, 0.3f);  // all of it has moved to where it belongs
        Show(threeHairs);
        ScaleToY(threeHairs, 0, 0.6f).From().SetEase(Ease::OutElastic);
        Say(brewer, "Hair! I have HAIR!");
    }
};
