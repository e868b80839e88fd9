// Five lamps and one bolt of lightning. It passes from lamp to lamp, if they touch.
#include "game/play/Level.h"

// Passes light through a row of lamps that the player has put together. HoldHands pulls a dropped
// lamp to its nearest placed neighbour; when the teaser reaches the cloud, Gather closes small
// gaps with CloseRanks and lights lamp 0. From there the tag CustomTag2 carries the light on, as
// each dark lamp that touches a tagged one calls Light on itself. After a second Gather looks for
// a dark lamp and ends in Fail or Choose.
class Level264 : public MainLevelBase {
    FIELD(TriggerEmitter*, cloud);
    FIELD(SceneObject*, lightning1, lightning2, lightning3, moth);
    FIELD(std::vector<TriggerEmitter*>, critters);
    FIELD(std::vector<Picture*>, covers);
    FIELD(SoundGroup, _fireSFX, _thunderSFX);

    Sound loopSoundResult;
    std::set<SceneObject*> _placed;              // by the player

    void OnStart() override {
        loopSoundResult = _fireSFX.Start();
        cloud->OnEnter("CustomTag1", [this](Collider& teaser) {
            // Switching the teaser's dragger off also serves as the lock: if it enters again,
            // Gather isn't started a second time.
            if (auto* dragger = teaser.Get<Dragger>(); std::exchange(dragger->isActive, false)) Gather();
        });
        for (TriggerEmitter* lamp : critters)
            if (auto* dragger = lamp->Get<Dragger>()) dragger->onDragEnded += [this, lamp] { HoldHands(lamp->object); };
        for (size_t i = 0; i < critters.size(); ++i) {
            // Stay and not enter, because neighbours already touch when one of them gets the tag.
            critters[i]->OnStay("CustomTag2", [this, i] {
                if (critters[i]->object->tag != "CustomTag2") Light(i);
            });
        }
    }

    // Whoever is put down near another one reaches for him, but not for those who still wait: that leads out of the row.
    void HoldHands(SceneObject* lamp) {
        constexpr float ARM = 0.62f, REACH = 1.5f;
        Vec2 at = lamp->WorldAt(), friendly;
        float nearest = REACH;
        // The first lamp counts as placed even if nobody has moved it, so the row has a start.
        _placed.insert({critters[0]->object, lamp});
        if (Distance(at, cloud->object->WorldAt()) < 0.8f) Answer(cloud, "critters");
        for (TriggerEmitter* other : critters) {
            float way = Distance(at, other->object->WorldAt());
            if (other->object != lamp && _placed.contains(other->object) && way < nearest) nearest = way, friendly = other->object->WorldAt();
        }
        // A lamp dropped 1.0 away is drawn in to 0.62, one at 0.5 stays. If nobody was within 1.5,
        // nearest is still REACH and friendly, which was never set, isn't used.
        if (nearest > ARM && nearest < REACH) MoveTo(lamp, friendly + (at - friendly) * (ARM / nearest), 0.15f);
    }

    // Who is nearly there when the lightning comes gets there, from whichever side the row was begun.
    void CloseRanks() {
        constexpr float ARM = 0.62f, REACH = 1.75f;  // two neighbours may have reached for others
        std::vector<Vec2> row{critters[0]->object->WorldAt()};
        std::vector<SceneObject*> others;
        for (size_t i = 1; i < critters.size(); ++i) others.push_back(critters[i]->object);
        while (!others.empty()) {
            auto nearestIn = [&row](SceneObject* lamp) {
                return std::ranges::min(row, {}, [lamp](Vec2 at) { return Distance(at, lamp->WorldAt()); });
            };
            // The row grows by whichever lamp is closest to any member of it, so the order in
            // critters doesn't matter. Lamps not in _placed are taken, too.
            auto next = std::ranges::min_element(others, {}, [&](SceneObject* lamp) { return Distance(nearestIn(lamp), lamp->WorldAt()); });
            Vec2 at = (*next)->WorldAt(), friendly = nearestIn(*next);
            float way = Distance(at, friendly);
            // This was the closest one left, so the others are out of reach as well.
            if (way >= REACH) return;
            // The target is kept in at, since the lamp itself needs 0.15 s to get there. With
            // lamps at 0, 1.0 and 2.0 the second goes to 0.62, and the third, now 1.38 from it, to
            // 1.24.
            if (way > ARM) MoveTo(*next, at = friendly + (at - friendly) * (ARM / way), 0.15f);
            row.push_back(at);
            others.erase(next);
        }
    }

    void Light(size_t i) {
        critters[i]->SetEnabled(false);
        FadeTo(covers[i], 0, 0.6f).SetEase(Ease::Linear);
        ShakePlace(critters[i], 1, {0.1f, 0.1f});
        // The tag marks the lamp as lit and makes it a source for its neighbours.
        critters[i]->object->tag = "CustomTag2";
    }

    Task<> Gather() {
        CloseRanks();
        Show(lightning1);
        _thunderSFX.Play();
        co_await ScaleTo(lightning2, 0.5f, 0.75f).SetEase(Ease::OutCirc);
        Light(0);
        Show(lightning3);
        for (TriggerEmitter* lamp : critters)
            if (auto* dragger = lamp->Get<Dragger>()) dragger->SetEnabled(false);
        co_await Seconds(1);
        auto isLit = [](TriggerEmitter* lamp) { return lamp->object->tag == "CustomTag2"; };
        auto dark = std::ranges::find_if_not(critters, isLit);
        if (dark == critters.end()) co_return Choose();
        Say(*dark, "And us? We weren't holding hands!");
        Fail(1);
    }

    // Somebody has waited for a light. One.
    void Choose() {
        Win(2.4f);
        // Its own animation has to end, or it would pull against the flight along the lamps.
        moth->Get<TweenAnimation>()->Kill();
        std::vector<Vec2> way;
        for (TriggerEmitter* lamp : critters) way.push_back(lamp->object->WorldAt() + Vec2{0, 0.6f});
        MoveAlong(moth, way, 2.2f);
        WaitAndDo(1, [this] { Say(moth, "Which one?!"); });
    }
};
