// A worm catches a small fish, the small fish a big one, and Tarvo, who eats that one, is the bait for the biggest.
#include "game/play/Level.h"

class Level388 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsa);
    FIELD(TarvoAnimController*, _turvo);
    FIELD(Dragger*, _turvoDragger, _bucketSmallFish, _bucketBigFish);
    FIELD(Swiper*, _pulled);
    FIELD(TriggerEmitter*, _hook);
    FIELD(SceneObject*, worm, _hookWorm, _smallFish, _hookSmallFish, _bigFish, _hookBigFish);
    FIELD(Line*, _hookRope);                 // hangs down from the rod; the hook is at its end
    FIELD(SceneObject*, _wavelines, _shark, _turvoShark, _turvoSharkLap, _fishHook, _hookRopeCatch);
    FIELD(std::vector<SceneObject*>, _turvoBubbles);
    FIELD(SoundGroup, _plopSFX, _spillSFX, _eatSFX, _bubblesSFX, _bigBiteSFX, _splashSFX, _popSFX, _laughSFX);

    static constexpr float IN_THE_WATER = 2.7f, REELED_IN = 1;
    float _length = IN_THE_WATER;
    bool _isBait = false, _isPromised = false;
    Vec2 _biteAt;                            // where a bait hangs when it is in the water

    void OnStart() override {
        SetLength(_length);
        _biteAt = _hookWorm->WorldAt();
        _mirsa->PlayStandardAnim("level295_mirsa_fishing");
        _turvo->PlayStandardAnim("level295_tarvo_sitting");
        _pulled->onSwiped += [this] { Ask(); };
        _hook->onTriggerEnter2D += [this](Collider& bait) { Take(bait.object); };
        _turvoDragger->onDragEnded += [this] {                   // into the sea, off the jetty, or over to Mirsa
            Vec2 at = _turvoDragger->object->WorldAt();
            if (_turvoDragger->isActive && (at.y < -1.2f || at.x < 1.6f)) CatchShark();
        };
        for (SceneObject* bait : {worm, _bucketSmallFish->object})
            bait->Get<Dragger>()->onDragEnded += [this, bait] {  // into the water or over it, and not to the hook
                Vec2 at = bait->WorldAt();
                bool isInWater = at.y < -0.9f && Distance(at, _bigFish->WorldAt()) > 0.8f;  // that one is choosy
                if (bait->IsShown() && (std::abs(at.x) < 0.9f || isInWater)) Take(bait);
            };
        _hook->Get<Toucher>()->onRelease += [this] {             // pulled to the bait
            bool isPulled = !_hook->Get<Collider>()->Contains(Input::At());
            for (SceneObject* bait : {worm, _bucketSmallFish->object, _turvoDragger->object})
                if (isPulled && bait->IsShown() && Input::IsAt(bait, 0.7f)) return Take(bait);
            for (SceneObject* caught : {_hookWorm, _hookSmallFish, _hookBigFish})
                if (caught->IsShown()) return Answer(caught, "poke");
        };
    }

    void Ask() {                                 // the right idea, before dinner
        if (_turvoDragger->isActive || _isBait) return;
        Say(_turvo, "Me as bait? Not before dinner!");
        _isPromised = true;
    }

    void Take(SceneObject* bait) {
        if (bait == worm) CatchSmallFish();
        else if (bait == _bucketSmallFish->object) CatchBigFish();
        else if (bait == _turvoDragger->object) _turvoDragger->isActive ? void(CatchShark()) : Ask();
    }

    void SetLength(float length) {
        _length = length;
        _hookRope->line = {{}, {0, -length}};
        _hook->object->at.y = -length;
    }
    Tween Wind(float length) {
        return Animate(_hookRope, _length, length, 1, [this](float now) { SetLength(now); }).SetEase(Ease::Linear);
    }

    // Something swims to the bait, bites, and comes up with it. It ends in the bucket.
    Task<> Catch(SceneObject* bait, SceneObject* fish, SceneObject* onHook, Dragger* inBucket) {
        MoveTo(fish, _biteAt, 1.9f).SetEase(Ease::Linear);
        co_await Seconds(1.7f);
        Hide(bait);
        ReplaceWith(fish, onHook);
        Wind(REELED_IN);
        co_await Seconds(0.4f);
        Hide(_wavelines);
        _spillSFX.Play();
        co_await Seconds(1.1f);
        ReplaceWith(onHook, inBucket);
        _popSFX.Play();
        co_await Seconds(0.5f);
        Wind(IN_THE_WATER);
        co_await Seconds(0.6f);
        Show(_wavelines);
    }

    Task<> CatchSmallFish() {
        _plopSFX.Play();
        ReplaceWith(worm, _hookWorm);
        co_await Catch(_hookWorm, _smallFish, _hookSmallFish, _bucketSmallFish);
        Say(_mirsa, "That's not a fish, that's a crumb!");
    }

    Task<> CatchBigFish() {
        _isPromised = false;                     // what counts is who asks while dinner is on its way
        _plopSFX.Play();
        ReplaceWith(_bucketSmallFish, _hookSmallFish);
        After(1.7f, [this] { _turvo->PlayStandardAnim("level295_tarvo_hungry"); });
        co_await Catch(_hookSmallFish, _bigFish, _hookBigFish, _bucketBigFish);
        Hide(_bucketBigFish);
        float length = float(_turvo->PlayAnimAndGetLength("level295_tarvo_eating")) / 1000;
        _mirsa->PlayStandardAnim("level295_mirsa_angry");
        _eatSFX.Play();
        _turvoDragger->isActive = true;          // with his mouth full he is bait as well
        co_await Seconds(length - 0.05f);
        if (_isBait) co_return;
        if (_isPromised && !_turvoDragger->IsDragging) JumpTo(_turvoDragger, _hook->object->WorldAt(), 1, 1, 0.7f);
        _turvo->PlayStandardAnim("level295_tarvo_sitting");
        _mirsa->PlayStandardAnim("level295_mirsa_angry_idle");
        Say(_turvo, "Burp. Got a bigger one?");
    }

    Task<> CatchShark() {
        if (std::exchange(_isBait, true)) co_return;             // on the hook, and in the water
        _bubblesSFX.Play();
        _turvoDragger->CancelDrag(false);
        _turvoDragger->isActive = false;
        _turvo->PlayStandardAnim("level295_tarvo_drowning");
        Show(_turvoBubbles[0]);
        _turvoDragger->object->SetWorldAt(_biteAt - Vec2{0, 1.1f});
        MoveTo(_shark, _biteAt, 2.5f).SetEase(Ease::Linear);
        co_await Seconds(2.2f);
        _turvo->PlayStandardAnim("level295_tarvo_shark");
        ReplaceWith(_turvoBubbles[0], _turvoBubbles[1]);
        ReplaceWith(_shark, _turvoShark);
        _bigBiteSFX.Play();
        co_await Seconds(1.5f);
        _mirsa->PlayStandardAnim("level295_mirsa_pull");
        TurnTo(_fishHook, -55, 0.3f);
        JumpTo(_turvoDragger, _turvoDragger->InitialPosition, 3, 1, 1);
        co_await Seconds(0.3f);
        Hide(_wavelines);
        Hide(_turvoBubbles[1]);
        TurnTo(_fishHook, -35, 0.3f);
        MoveBy(_fishHook, {0.1f, 0.1f}, 0.3f);
        ReplaceWith(_hookRope, _hookRopeCatch);
        _splashSFX.Play();
        co_await Seconds(0.7f);
        _mirsa->PlayStandardAnim("level295_mirsa_laugh");
        _turvo->PlayStandardAnim("level295_tarvo_wet");
        ReplaceWith(_turvoShark, _turvoSharkLap);
        _laughSFX.Play();
        Win(1.5f);
    }
};
