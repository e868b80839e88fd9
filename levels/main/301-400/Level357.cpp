// Somebody has swept the floor very thoroughly, and now and then the carpet stirs.
#include "game/play/Level.h"

class Level357 : public MainLevelBase {
    FIELD(Swiper*, _carpet);
    FIELD(Dragger*, tin, broom);
    FIELD(SceneObject*, _tiltedCarpet, _mound, loot, hider);
    FIELD(MirsaAnimController*, _owner);
    FIELD(TarvoAnimController*, _sweeper);
    FIELD(SoundGroup, _dustSFX, _meowSFX, _slideSFX, _muffledSFX);

    int _taps = 0;
    bool _isSwept = false;                       // by the broom, which may end beside it

    void OnCreate() override {
        _meowSFX.Play();
        Stir();
        tin->onDragEnded += [this] { Lure(); };
        _carpet->swipeOptions[0].onSwiped += [this] { Sweep(); };
        _carpet->Get<Toucher>()->onClick += [this] { if (++_taps >= 3) Sweep(); };  // she has been woken now
        broom->onDrag += [this] { _isSwept |= IsOnCarpet(broom); };
        broom->onDragEnded += [this] { if (std::exchange(_isSwept, false)) Sweep(); };  // out the same way as in
    }

    void Sweep() {
        if (loot->IsShown()) Uncover();
        else Pull();
    }

    bool IsOnCarpet(Dragger* thing) const {
        Vec2 gap = thing->object->WorldAt() - _carpet->object->WorldAt();
        return std::abs(gap.x) < 2.25f && std::abs(gap.y) < 0.9f && _carpet->object->IsShown();
    }

    // Who smells tuna comes out by herself.
    void Lure() {
        if (!IsOnCarpet(tin)) return;
        tin->letGo = WhenLetGo::Stay;
        WaitAndDo(1.2f, [this] { Uncover(); });
    }

    // What comes out first is only what he swept there last week.
    Task<> Pull() {
        _dustSFX.Play();
        Show(loot);
        Say(_sweeper, "See? Only socks! That's ALL!");
        co_await MoveBy(_carpet, {0.55f, 0}, 0.3f);
        co_await Seconds(5);
        Uncover();                            // she has had enough of it, too
    }

    Task<> Uncover() {
        if (!_carpet->object->IsShown()) co_return;
        _slideSFX.Play();
        ReplaceWith(_carpet, _tiltedCarpet);
        _owner->PlayHappy();
        _meowSFX.Play();
        Win(2.8f);
        co_await Seconds(0.9f);
        ReplaceWith(_sweeper, hider);         // where does one hide what nobody should see?
        Say(hider, "I'm not here.");
    }

    Task<> Stir() {
        _mound->scale = {1, 0};
        while (_carpet->object->IsShown()) {
            co_await Seconds(3);
            _muffledSFX.Play();
            co_await ScaleTo(_mound, {1, 1}, 0.35f);
            co_await MoveLocalBy(_mound, {_mound->at.x > 0 ? -0.9f : 0.9f, 0}, 0.9f);
            co_await ScaleTo(_mound, {1, 0}, 0.35f);
        }
    }
};
