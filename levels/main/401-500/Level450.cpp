// Knights march to the dragon's barbecue with sausages on their lances. The blue one on the horse has ice cream on his.
#include "game/play/Level.h"

class Level450 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, soldiers);
    FIELD(std::vector<CharacterAnimController*>, eaters);
    FIELD(std::vector<Picture*>, snacks);            // the last one is the ice cream
    FIELD(Toucher*, blueHorseman);
    FIELD(CharacterAnimController*, rider);
    FIELD(SceneObject*, flame, dragon, dragonTarget, dragonCloseMouth, dragonOpenMouth);
    FIELD(SoundGroup, _hornTrumpetSFX, _slideSFX, _dragonSFX);

    bool _done = false, _hasArrived = false;

    void OnStart() override {
        _hornTrumpetSFX.Play();
        blueHorseman->onPress += [this] {
            if (std::exchange(_done, true)) return;
            Tweens::Kill(blueHorseman);
            MoveToX(blueHorseman, -1.9f, 0.5f);      // out of the heat
            rider->PlayAnim("surprised");
            Say(blueHorseman, "Whoa! Right, I'm the pudding!");
        };
        March();
    }

    Task<> March() {
        co_await Seconds(4);                        // time to look around
        for (auto* knight : eaters) knight->PlayAnim("walk");
        for (auto* soldier : soldiers)
            if (!_done || soldier != blueHorseman->object)
                MoveToX(soldier, object->WorldAt().x, 4).SetEase(Ease::Linear).OnComplete([this] { Arrive(); });
        co_await Seconds(2);
        blueHorseman->isActive = false;
    }

    Task<> Arrive() {
        if (std::exchange(_hasArrived, true)) co_return;
        _slideSFX.Play();
        for (auto* knight : eaters) knight->PlayAnim("happy_idle");
        MoveToX(dragon, dragonTarget->WorldAt().x, 0.5f);
        ReplaceWith(dragonCloseMouth, dragonOpenMouth);
        ScaleTo(flame, 1.35f, 1).SetDelay(0.6f);
        _dragonSFX.Play(0.6f);
        if (_done) Win(2.4f);
        else Fail(2.4f);
        co_await Seconds(1.7f);
        ScaleTo(flame, 0.01f, 0.3f);
        for (size_t i = 0; i + 1 < snacks.size(); ++i) snacks[i]->SetState("grilled");
        for (auto* knight : eaters) knight->PlayAnim("cheering");
        if (_done) {
            rider->PlayAnim("happy");
            co_return;
        }
        snacks.back()->SetState("melted");
        rider->PlayAnim("crying");
    }
};
