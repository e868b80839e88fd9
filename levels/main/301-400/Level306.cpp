// An invisible guest, a man who spills sugar, and a plate that catches it.
#include "game/play/Level.h"

// Feeds donuts to one character until enough sugar lies on a plate to make the ghost visible. A
// donut that touches _turvo goes to Eat, and the fourth bite fills the plate and lets it be
// dragged. When the plate reaches the ghost's trigger, Sugar plays the ending and wins. Donuts
// dropped or shaken above the ghost give only hints, through Crumble, Glimpse and Sneeze.
// _isDusted ends those hints and keeps a late bite from disturbing the finale.
class Level306 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsaAnimController);
    FIELD(TarvoAnimController*, _turvoAnimController);
    FIELD(TriggerEmitter*, _turvo);
    FIELD(SceneObject*, _turvoDonut, _sugarGrains, _platePouring, floating, crumbs);
    FIELD(std::vector<SceneObject*>, _sugarSmallBig);
    FIELD(std::vector<Dragger*>, donuts);
    FIELD(Dragger*, _plate);
    FIELD(Picture*, _ghost);
    FIELD(SoundGroup, _eatSFX, _mysterySFX, _screamSFX);

    int _cnt = 0;
    bool _isDusted = false;
    // Far enough in the past that the first bite is allowed even at time 0: 0 is not below -9 +
    // 0.4.
    double _bitAt = -9;
    Vec2 _sugarGrainsSp;
    double _crumbledAt = -9;

    void OnStart() override {
        _sugarGrainsSp = _sugarGrains->at;
        _mirsaAnimController->PlayStandardAnim("level111_mirsa_suspicious");
        _turvoAnimController->PlayStandardAnim("level111_tarvo_hungry");
        _turvo->OnStay("Object", [this](Collider& donut) {
            if (!HasFullMouth()) Eat(donut.object);   // one that is held out to him waits
        });
        for (Dragger* donut : donuts)
            donut->onDragEnded += [=, this] {    // and so does one that is dropped there
                // Crumble comes last because it starts the crumbs and its own pause; a donut
                // dropped elsewhere must not use that up.
                if (IsOverGhost(donut) && Crumble()) Glimpse();
                Vec2 mouth = _turvo->object->WorldAt() + Vec2{0.1f, 0.15f};
                if (HasFullMouth() && Distance(donut->object->WorldAt(), mouth) < 1) MoveTo(donut, mouth + Vec2{0.35f, 0}, 0.1f);
            };
        _ghost->GetOrAdd<ShakeDetector>()->onShake += [this] {
            if (std::ranges::any_of(donuts, [this](Dragger* donut) { return donut->IsDragging && IsOverGhost(donut); }) && Crumble()) Sneeze();
        };
        _plate->onDragEnded += [this] {          // put down where his feet would be
            Vec2 him = _ghost->object->WorldAt();
            // Only the sideways distance counts. A plate put down below him slides up to him,
            // where the trigger can notice it.
            if (!_isDusted && std::abs(_plate->object->WorldAt().x - him.x) < 0.8f) MoveTo(_plate, him, 0.3f);
        };
        _ghost->Get<TriggerEmitter>()->OnEnter("Object2", [this](Collider& plate) { Sugar(plate.object); });
    }

    bool HasFullMouth() const { return Time::now < _bitAt + 0.4; }

    Task<> Eat(SceneObject* donut) {
        _bitAt = Time::now;
        ReplaceWith(donut, _turvoDonut);
        int milliseconds = _turvoAnimController->PlayAndGetLength("level111_tarvo_eating");
        _eatSFX.Play();
        Show(_sugarGrains);
        // The target is worked out from the stored start, not from where the grains are now, so
        // repeated bites don't let them sink lower and lower.
        MoveLocalTo(_sugarGrains, _sugarGrainsSp + Vec2{0, -0.9f}, 1).SetEase(Ease::InSine).OnComplete([this] {
            Hide(_sugarGrains);
            _sugarGrains->at = _sugarGrainsSp;
        });
        // Remembers which bite this run belongs to. If bite 2 comes while bite 1 is still waiting
        // below, _cnt is 2 and bite is 1, so the first run leaves the donut and the animation to
        // the second.
        int bite = ++_cnt;
        if (_cnt == 2) Show(_sugarSmallBig[0]);
        if (_cnt == 3) Sneeze();
        if (_cnt == 4) {
            ReplaceWith(_sugarSmallBig[0], _sugarSmallBig[1]);
            _sugarSmallBig[1]->SetParent(_plate->object);
            _plate->isActive = true;             // who is quick needn't wait until he has swallowed
            AnswerLater(_plate);
        }
        // The clip length comes in milliseconds: 1500 waits 1.5 seconds, while 900 is raised to
        // 1.1.
        co_await Seconds(std::max(1.1f, float(milliseconds) / 1000));
        if (bite != _cnt) co_return;
        Hide(_turvoDonut);
        if (!_isDusted) _turvoAnimController->PlayStandardAnim(_cnt == 4 ? "level111_tarvo_happy" : "level111_tarvo_hungry");
    }

    bool IsOverGhost(Thing donut) const {
        Vec2 way = donut->WorldAt() - _ghost->object->WorldAt();
        // There is no upper limit, since crumbs fall down on him from any height.
        return std::abs(way.x) < 0.8f && way.y > -0.9f;
    }

    // One doughnut has too little sugar for a whole ghost, but enough to see that sugar is right.
    bool Crumble() {
        // Two seconds of pause outlast the one second of falling, so a new fall doesn't start
        // during the last.
        if (_isDusted || Time::now < _crumbledAt + 2) return false;
        _crumbledAt = Time::now;
        Show(crumbs);
        // With From() the offset is the start: the crumbs begin 1.4 higher and end in their own
        // place, ready for the next time.
        MoveBy(crumbs, {0, 1.4f}, 1).From().SetEase(Ease::InSine).OnComplete([this] { Hide(crumbs); });
        return true;
    }

    void Glimpse() { FadeTo(_ghost, 0.6f, 0.5f).SetLoops(2, Loop::Yoyo); }

    // So much sugar in the air tickles, and for a moment one sees whom.
    void Sneeze() {
        Glimpse();
        Say(floating, "Atishoo! That sugar!");
    }

    Task<> Sugar(SceneObject* plate) {
        // Set before the first wait, so that an Eat still running won't replace the scared
        // animation with a hungry one.
        _isDusted = true;
        ReplaceWith(plate, _platePouring);
        // Four loops of half a second fill the same two seconds as the ghost's fade and the two
        // waits before the plate is hidden.
        ScaleTo(_platePouring, 0.9f, 0.5f).SetLoops(4, Loop::Yoyo);
        FadeTo(_ghost, 1, 2).SetEase(Ease::Linear);
        MoveBy(_ghost, {0, 0.2f}, 1).SetLoops(FOREVER, Loop::Yoyo);
        _mysterySFX.Play();
        co_await Seconds(1);
        _mirsaAnimController->PlayStandardAnim("level111_mirsa_run");
        MoveBy(_mirsaAnimController, {-3, 0}, 1).SetEase(Ease::Linear);
        _turvoAnimController->PlayStandardAnim("level111_tarvo_scared");
        _screamSFX.Play();
        co_await Seconds(1);
        Hide(_platePouring);
        Win(3);
        Say(_ghost, "Is there one left?");
        co_await Seconds(1.2f);
        Show(_turvoDonut);
        JumpTo(_turvoDonut, _ghost->object->WorldAt() + Vec2{-0.2f, -0.2f}, 0.5f, 1, 0.6f);
    }
};
