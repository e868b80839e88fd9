// Dr. Zarad has copied himself, six times. His own ray takes the copies back, and the real one dares to come out.
#include "game/play/Level.h"

class Level391 : public MainLevelBase {
    FIELD(std::vector<DrZaradAnimController*>, _drs);
    FIELD(DrZaradAnimController*, _drHiding);
    FIELD(TarvoAnimController*, _turvo);
    FIELD(MirsaAnimController*, _mirsa);
    FIELD(Dragger*, _gun);
    FIELD(TriggerEmitter*, _gunTip);
    FIELD(SceneObject*, _hitSign, _bg, copier, _half);
    FIELD(SoundGroup, _haahSFX, _laserSFX, _giggleSFX);

    int _cnt = 0;
    Collider* _pulled = nullptr;             // the copy that the finger took hold of
    bool _isAimed = false;                   // the ray was tapped, and so are its targets

    void OnStart() override {
        _mirsa->PlayStandardAnim("level255_mirsa_scared");
        _turvo->PlayStandardAnim("level296_tarvo_worried");
        for (auto* copy : _drs) copy->PlayAnim("level296_drzanth_worried");
        _haahSFX.Play();
        Say(copier, "Psst! I'm in here. Have they gone?");
        _gunTip->OnEnter("Player", [this](Collider& copy) {  // who only looks round brings them past it
            if (_gun->isActive && _gun->WayFromHome() > 0.1f) TakeBack(copy);
        });

        // The room comes along with whoever is pulled, but not far enough for the outer copies.
        auto* room = _bg->Get<DraggerMultiDrag>();
        room->onDragStarted += [this] {
            _pulled = nullptr;
            for (auto* copy : _drs)
                if (Distance(Input::At(), copy->object->WorldAt() + Vec2{0, 1}) < 1) _pulled = copy->object->Get<Collider>();
        };
        _gun->onDragEnded += [this] { _isAimed = _gun->WayFromHome() < 0.1f; };
        room->onDragEnded += [this, room] {
            bool isAtGun = Input::IsAt(_gun, 1), isTap = !room->IsReallyDragging;
            if (_pulled && (isAtGun || (_isAimed && isTap)) && _pulled->IsEnabled() && _gun->isActive) TakeBack(*_pulled);
        };
    }

    Task<> TakeBack(Collider& copy) {
        static constexpr std::array WORDS = {"But I'm the real one!", "No, I am!", "I've only just got here!", "Who ate my sandwich?", "Then who does the dishes?", "Finally alo…"};
        copy.SetEnabled(false);              // each counts once
        _gun->CancelDrag(false);
        _gun->isActive = false;
        int number = ++_cnt;
        _hitSign->SetWorldAt(copy.object->WorldAt() + Vec2{0, 0.9f});
        Show(_hitSign);
        ScaleTo(_hitSign, 1.1f, 0.5f).SetLoops(4, Loop::Yoyo);
        _laserSFX.Play();
        Say(copy.object, WORDS[size_t(number - 1) % WORDS.size()]);
        ScaleTo(copy.object, 0, 0.5f).SetDelay(1.5f);
        co_await Seconds(0.5);
        if (number < 6) {
            _gun->ResetPosition();           // where it is easily taken again
            _gun->isActive = true;
        }
        co_await Seconds(1.5);
        Hide(copy.object);
        if (_cnt == number) Hide(_hitSign);  // else it is at the next one already
        if (number == 2) JumpBy(_drs[1], {0.6f, 0}, 0.3f, 2, 0.7f);   // peeps in: is it quiet again?
        if (number < 6) co_return;
        Hide(_gun);
        MoveToX(_bg, 0, 1);
        co_await Seconds(1);
        Show(_drHiding);
        float length = float(_drHiding->PlayAnimAndGetLength("level296_drzanth_happy")) / 1000;
        _mirsa->PlayStandardAnim("level255_mirsa_happy");
        _turvo->PlayStandardAnim("level221_tarvo_happy");
        _giggleSFX.Play();
        co_await Seconds(length - 0.05f);
        _drHiding->DisableAnimator();
        Win(2.5f);
        Show(_half);                             // the machine had one more in it
        co_await JumpBy(_half, {1.05f, -0.95f}, 0.9f, 1, 0.6f);
        Say(_half, "Paper jam! I'm only half.");
    }
};
