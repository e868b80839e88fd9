// Five lamps and one bolt of lightning. It passes from lamp to lamp, if they touch.
#include "game/play/Level.h"

class Level264 : public MainLevelBase {
    FIELD(TriggerEmitter*, cloud);
    FIELD(SceneObject*, lightning1, lightning2, lightning3, moth);
    FIELD(std::vector<TriggerEmitter*>, critters);
    FIELD(std::vector<Picture*>, covers);
    FIELD(SoundGroup, _fireSFX, _thunderSFX);

    Sound loopSoundResult;

    void OnStart() override {
        loopSoundResult = _fireSFX.Start();
        cloud->OnEnter("CustomTag1", [this](Collider& teaser) {
            if (auto* dragger = teaser.Get<Dragger>(); std::exchange(dragger->isActive, false)) Gather();
        });
        for (TriggerEmitter* lamp : critters)
            if (auto* dragger = lamp->Get<Dragger>()) dragger->onDragEnded += [this, lamp] { HoldHands(lamp->object); };
        for (size_t i = 0; i < critters.size(); ++i) {
            critters[i]->OnStay("CustomTag2", [this, i] {
                if (critters[i]->object->tag != "CustomTag2") Light(i);
            });
        }
    }

    // Whoever is put down near another one reaches for him.
    void HoldHands(SceneObject* lamp) {
        constexpr float ARM = 0.62f, REACH = 1.5f;
        Vec2 at = lamp->WorldAt(), friendly;
        float nearest = REACH;
        for (TriggerEmitter* other : critters) {
            float way = Distance(at, other->object->WorldAt());
            if (other->object != lamp && way < nearest) nearest = way, friendly = other->object->WorldAt();
        }
        if (nearest > ARM && nearest < REACH) MoveTo(lamp, friendly + (at - friendly) * (ARM / nearest), 0.15f);
    }

    void Light(size_t i) {
        critters[i]->SetEnabled(false);
        FadeTo(covers[i], 0, 0.6f).SetEase(Ease::Linear);
        ShakePlace(critters[i], 1, {0.1f, 0.1f});
        critters[i]->object->tag = "CustomTag2";
    }

    Task<> Gather() {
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
        moth->Get<TweenAnimation>()->Kill();
        std::vector<Vec2> way;
        for (TriggerEmitter* lamp : critters) way.push_back(lamp->object->WorldAt() + Vec2{0, 0.6f});
        MoveAlong(moth, way, 2.2f);
        WaitAndDo(1, [this] { Say(moth, "Which one?!"); });
    }
};
