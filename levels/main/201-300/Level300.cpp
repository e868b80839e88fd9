// Three monkeys who see, hear and talk too much, and three things that make them wise.
#include "game/play/Level.h"

// Lets each monkey react to three nuisances, of which only one suits him. Bind installs the
// handlers: a wrong touch shows the wrong pose until Relapse brings the arm back, the right one
// switches him off and stores his pose in _poses. The third stored pose starts Peek, which wins
// and plays the ending. _relapses has one slot per monkey, so that a new reaction can cancel the
// one still pending.
class Level300 : public MainLevelBase {
    FIELD(TriggerEmitter*, _monkeyDontSee, _monkeyDontHear, _monkeyDontSpeak);
    FIELD(SceneObject*, _monkey1Arm, _monkey2Arm, _monkey3Arm);
    FIELD(std::vector<SceneObject*>, _monkey1Arms, _monkey2Arms, _monkey3Arms);
    FIELD(Toucher*, gong);
    FIELD(SoundGroup, _screamSFX, _crowSFX, _fliesSFX, gongSFX);

    std::array<Task<>, 3> _relapses;
    std::vector<std::pair<SceneObject*, SceneObject*>> _poses;   // each monkey as it was, and wise

    void OnStart() override {
        Bind(_monkeyDontSee, _monkey1Arm, _monkey1Arms, 0);
        Bind(_monkeyDontHear, _monkey2Arm, _monkey2Arms, 1);
        Bind(_monkeyDontSpeak, _monkey3Arm, _monkey3Arms, 2);
        gong->onClick += [this] {
            gongSFX.Play();
            Answer(gong, "poke");
            // Once he has his right pose he is inactive, and the gong must not take it from him.
            // Slot 1 is his, the same that Bind uses for him.
            if (!_monkeyDontHear->isActive) return;
            _relapses[1].Cancel();
            _relapses[1] = ListenAgain();
        };
    }

    void Bind(TriggerEmitter* monkey, SceneObject* arm, const std::vector<SceneObject*>& arms, size_t vice) {
        size_t pose = 0;
        for (auto [tag, sound] : {std::pair{"Object", &_screamSFX}, {"Object2", &_crowSFX}, {"Object3", &_fliesSFX}}) {
            // pose is copied, so each handler keeps its own number while the counter goes on. arms
            // is held by reference and has to outlive the handlers, as the members passed in
            // OnStart do. With vice 1, "Object2" has pose 1 and solves him, while "Object3" only
            // shows arms[2] for a while.
            monkey->OnEnter(tag, [=, this, &arms, sound = sound](Collider& nuisance) {
                if (!monkey->isActive) return;
                // A relapse still waiting would put the arm back over the new pose. Cancelled, it
                // no longer removes its own hands either, so HideAll does that.
                _relapses[vice].Cancel();
                HideAll(arms);
                ReplaceWith(arm, arms[pose]);
                sound->Play();
                if (pose != vice) {
                    _relapses[vice] = Relapse(arm, arms[pose], vice);
                    return;
                }
                monkey->isActive = false;
                Hide(nuisance.object);           // each is given away once
                _poses.push_back({arm, arms[pose]});
                if (_poses.size() == 3) Peek();
            });
            ++pose;
        }
    }

    // Hands on the wrong place don't help for long.
    Task<> Relapse(SceneObject* arm, SceneObject* hands, size_t vice) {
        static constexpr std::array WORDS = {"I can still see everything!", "I can still hear everything!", "I can still talk! And talk! And talk!"};
        Say(hands, WORDS[vice]);
        co_await Seconds(1.6f);
        ReplaceWith(hands, arm);
    }

    // It's loud enough for him, too, but soon over.
    Task<> ListenAgain() {
        HideAll(_monkey2Arms);
        // The same hands as his right pose, but isActive and _poses stay untouched, so this
        // doesn't solve him.
        ReplaceWith(_monkey2Arm, _monkey2Arms[1]);
        co_await Seconds(1.2f);
        ReplaceWith(_monkey2Arms[1], _monkey2Arm);
        Say(_monkey2Arm, "What was that?");
    }

    // Wisdom lasts until something interesting happens.
    Task<> Peek() {
        Win(3);
        co_await Seconds(1);
        gongSFX.Play();
        PunchTurn(gong, 20, 0.8f);
        for (auto [curious, wise] : _poses) ReplaceWith(wise, curious);
        // _poses is filled in the order of solving, so the one who asks is the monkey who became
        // wise first.
        Say(_poses[0].first, "What was that?");
        co_await Seconds(1.2f);
        for (auto [curious, wise] : _poses) ReplaceWith(curious, wise);
    }
};
