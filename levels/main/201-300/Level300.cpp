// Three monkeys who see, hear and talk too much, and three things that make them wise.
#include "game/play/Level.h"

class Level300 : public MainLevelBase {
    FIELD(TriggerEmitter*, _monkeyDontSee, _monkeyDontHear, _monkeyDontSpeak);
    FIELD(SceneObject*, _monkey1Arm, _monkey2Arm, _monkey3Arm);
    FIELD(std::vector<SceneObject*>, _monkey1Arms, _monkey2Arms, _monkey3Arms);
    FIELD(SceneObject*, gong);
    FIELD(SoundGroup, _screamSFX, _crowSFX, _fliesSFX, gongSFX);

    std::vector<std::pair<SceneObject*, SceneObject*>> _poses;   // each monkey as it was, and wise

    void OnStart() override {
        Bind(_monkeyDontSee, _monkey1Arm, _monkey1Arms);
        Bind(_monkeyDontHear, _monkey2Arm, _monkey2Arms);
        Bind(_monkeyDontSpeak, _monkey3Arm, _monkey3Arms);
    }

    void Bind(TriggerEmitter* monkey, SceneObject* arm, const std::vector<SceneObject*>& arms) {
        size_t pose = 0;
        for (auto [tag, sound] : {std::pair{"Object", &_screamSFX}, {"Object2", &_crowSFX}, {"Object3", &_fliesSFX}}) {
            monkey->OnEnter(tag, [=, this, &arms, sound = sound](Collider& nuisance) {
                if (!monkey->isActive) return;
                monkey->isActive = false;
                Hide(nuisance.object);           // each is given away once
                ReplaceWith(arm, arms[pose]);
                sound->Play();
                _poses.push_back({arm, arms[pose]});
                if (_poses.size() == 3) Peek();  // eyes, ears and mouth, whoever they belong to
            });
            ++pose;
        }
    }

    // Wisdom lasts until something interesting happens.
    Task<> Peek() {
        Win(3);
        co_await Seconds(1);
        gongSFX.Play();
        PunchTurn(gong, 20, 0.8f);
        for (auto [curious, wise] : _poses) ReplaceWith(wise, curious);
        Say(_poses[0].first, "What was that?");
        co_await Seconds(1.2f);
        for (auto [curious, wise] : _poses) ReplaceWith(curious, wise);
    }
};
