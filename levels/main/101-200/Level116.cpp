// Two giants guard the basket. Who has springs under his feet is taller for a moment.
#include "game/play/Level.h"

class Level116 : public MainLevelBase {
    FIELD(TriggerEmitter*, _andyNormal);
    FIELD(Toucher*, _andyJumping, below, hoop);  // who taps where he was a moment ago means him
    FIELD(std::vector<Swiper*>, flings);
    FIELD(SceneObject*, _ballAndy, _ballPosSuccess, grayGiant, springs);
    FIELD(std::vector<SceneObject*>, _blackFaces, _grayFaces, _andyFaces);
    FIELD(SoundGroup, popSFX, basketSFX);

    Task<> _jumping;
    float _jumpedAt = 0;
    int _jumps = 0;
    bool _hasThrown = false;

    void OnStart() override {
        _andyNormal->OnEnter("CustomTag1", [this] {  // the spring, or the mattress that it sticks out of
            ReplaceWith(_andyNormal, _andyJumping);
            Hide(springs);
            popSFX.Play();
            Show(below);
            _jumping = Jump();
            Say(_andyJumping, "Now? … Now?");
        });
        for (Toucher* one : {_andyJumping, below}) one->onClick += [this] { Throw(); };
        hoop->onClick += [this] { if (_andyJumping->object->IsShown()) Throw(); };  // there it goes
        for (Swiper* one : flings) one->onSwiped += [this] { Throw(); };
    }

    Task<> Jump() {
        while (true) {
            _jumpedAt = Time::now;
            ++_jumps;
            co_await JumpBy(_andyJumping, {0, 0}, 1, 1, 2).SetEase(Ease::InSine);
        }
    }

    Task<> Throw() {
        if (std::exchange(_hasThrown, true)) co_return;
        float inTheAir = Time::now - _jumpedAt;  // a moment early, he waits until he is up; the first time always
        if ((_jumps == 1 || inTheAir > 0.3f) && inTheAir < 1) co_await Until([this] { return _andyJumping->object->WorldAt().y > 0.3f; });
        _ballAndy->SetParent(nullptr);
        if (_andyJumping->object->WorldAt().y <= 0.3f) {
            MoveBy(_ballAndy, {-10, 10}, 3).SetEase(Ease::OutSine);
            Say(grayGiant, "Ha! Much too low!");
            _jumping.Cancel();
            Fail(2);
            co_return;
        }
        for (auto* faces : {&_blackFaces, &_grayFaces, &_andyFaces}) ReplaceWith((*faces)[0], (*faces)[1]);
        Win(5);
        co_await JumpTo(_ballAndy, _ballPosSuccess->WorldAt(), 1.5f, 1, 1).SetEase(Ease::Linear);
        MoveToY(_ballAndy, -1.3f, 1).SetEase(Ease::InSine);
        basketSFX.Play();
        co_await Seconds(1);
        _jumping.Cancel();                       // on somebody's head
        Tweens::Kill(_andyJumping);
        co_await JumpTo(_andyJumping, {0.55f, 2.7f}, 0.5f, 1, 0.8f);
        popSFX.Play();
        Juice::Bounce(_blackFaces[1]);
        Say(_andyJumping, "And how do I stop?");
    }
};
