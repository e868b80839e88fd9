// Somebody is stuck in a chimney, and nobody is strong enough. But there are reindeer on the roof.
#include "game/play/Level.h"

// Two things must come together: the rope in the hand of _turvo, and enough tugs. _ropeLoose
// becomes _ropeHolding, and the trigger at the hand sets _turvoHolding. From then on many gestures
// lead to Pull(), which counts in _cnt and starts Fly() at 2. Butter sets _cnt to 1 beforehand.
// Fly() plays the ending and leaves the last joke to TakeHisPlace().
class Level361 : public MainLevelBase {
    FIELD(TarvoAnimController*, _turvo);
    FIELD(Toucher*, _ropeLoose, _deers);
    FIELD(Rotator*, _ropeHolding);
    FIELD(TriggerEmitter*, _turvoHand);
    FIELD(SceneObject*, _ropeTight, _deersRunning, _sled, _blackClouds, chimney, stuckSanta);
    FIELD(Dragger*, butter, cookie);
    FIELD(Swiper*, sledge);
    FIELD(CharacterAnimController*, santa);
    FIELD(SoundGroup, _greedySFX, _santaSFX, _butterSFX);

    int _cnt = 0;
    bool _turvoHolding = false;

    void OnStart() override {
        _turvo->PlayStandardAnim("level260_tarvo_stuck");
        _greedySFX.Play();
        _ropeLoose->onPress += [this] {
            ReplaceWith(_ropeLoose, _ropeHolding);
            // The finger pressed the loose rope, which has just been replaced. Handed over, the
            // same touch goes on with the new one.
            Input::HandOver(*_ropeHolding->object);
        };
        _ropeHolding->onRelease += [this] { if (!_turvoHolding) Say(_turvo, "Here! Into my hand!"); };
        _turvoHand->OnEnter("Object", [this] {
            if (_turvoHolding) return;
            // Taken once, however often the rope comes in. The flag also keeps the release that
            // follows from asking for the rope again.
            _turvoHolding = true;
            _ropeHolding->isActive = false;
            _ropeHolding->object->turn = 5;
            _turvo->PlayStandardAnim("level259_tarvo_holding");
            Say(_turvo, "Got it! And who pulls?");
        });
        butter->onDragEnded += [this] {
            Vec2 gap = butter->object->WorldAt() - chimney->WorldAt();
            // Up to 1.2 to either side and down to 1 below, with no limit above. After a first tug
            // the butter is still taken, but _cnt is 1 already and stays so.
            if (std::abs(gap.x) > 1.2f || gap.y < -1 || _cnt > 1) return;
            Hide(butter);
            _cnt = 1;                            // slippery as he is, one tug will do
            _butterSFX.Play();
            AnswerLater(_turvo);
            Say(_turvo, "Slippery! And yummy!");
        };
        // _turvoHolding isn't asked here, so that the reindeer can answer that there is nothing to
        // pull yet.
        _deers->onPress += [this] { Pull(); };
        cookie->onDragEnded += [this] {          // or they are asked with a bite
            if (Distance(cookie->object->WorldAt(), _deers->object->WorldAt()) < 1) Pull();
            // Asked after Pull(): if that was the deciding tug, _cnt is 2 by now and the cookie
            // goes, too.
            if (_cnt > 1) Hide(cookie);
        };
        for (SceneObject* one : {_turvo->object, santa->object}) one->Get<Swiper>()->onSwiped += [this, one] {
            if (_turvoHolding) Pull();           // who pulls at him, or has Santa help
            else Answer(one, "poke");
        };
        _turvo->GetOrAdd<Toucher>()->onRelease += [this] {  // pulled to the rope
            if (!_turvoHolding && Input::IsAt(_ropeLoose, 1)) Say(_turvo, "Here! Into my hand!");
        };
        santa->GetOrAdd<Toucher>()->onClick += [this] { if (_turvoHolding) Pull(); };
        _ropeHolding->Get<Toucher>()->onPress += [this] { if (_turvoHolding) Pull(); };
        sledge->GetOrAdd<Toucher>()->onClick += [this] { if (_turvoHolding) Pull(); };
        sledge->swipeOptions[0].onSwiped += [this] { Pull(); };  // whoever pulls at it helps them
    }

    // Without the rope in his hand a tug isn't counted. With it, 0 to 1 jerks the sled and 1 to 2
    // starts the flight; after butter the first tug makes 2.
    void Pull() {
        if (_cnt > 1) return;                    // off they are
        ShakePlace(_deers, 0.5f, {0.01f, 0.01f});
        if (!_turvoHolding) Say(_deers, "Ready when you are. But we pull nothing yet!");
        else if (++_cnt == 2) Fly();
        else {
            PunchPlace(_sled, {-0.18f, 0.08f}, 0.5f, 6);
            Say(_turvo, "It moved! Again! AGAIN!");
        }
    }

    void Fly() {
        ReplaceWith(_deers, _deersRunning);
        ReplaceWith(_ropeHolding, _ropeTight);
        _turvo->PlayStandardAnim("level259_tarvo_flying");
        // 8 seconds are more than the 4.2 given to Win(), so the sled doesn't come to a stop
        // before that.
        MoveBy(_sled, {-10, 4}, 8).SetEase(Ease::Linear);
        MoveLocalBy(_turvo, {0.7f, 0.5f}, 1);
        TurnTo(_turvo, 35, 1);
        Show(_blackClouds);
        santa->PlayAnim("laughing");
        _santaSFX.Play();
        Win(4.2f);
        WaitAndDo(1.6f, [this] { TakeHisPlace(); });
    }

    // Begins 1.6 seconds into the flight. With 0.9 of waiting and 0.8 of jumping the swap comes at
    // about 3.3, before the 4.2 given to Win().
    Task<> TakeHisPlace() {
        Say(santa, "Free at last! My turn!");
        co_await Seconds(0.9f);
        FadeTreeTo(_blackClouds, 0, 0.4f);
        co_await JumpTo(santa, stuckSanta->WorldAt(), 1.5f, 1, 0.8f);
        ReplaceWith(santa, stuckSanta);
        _greedySFX.Play();
        Say(stuckSanta, "Ho … ho … help!");
    }
};
