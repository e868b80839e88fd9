// A baby that sleeps only while something shakes and hums. The car is broken, but there's a man who never stands still.
#include "game/play/Level.h"

class Level222 : public MainLevelBase {
    FIELD(TriggerEmitter*, _babySeatTE, _yotto);
    FIELD(Dragger*, _babySeat, baby);
    FIELD(SceneObject*, _babyInSeat, _babySeatOnYotto, _mom);
    FIELD(std::vector<SceneObject*>, _babyOnYottoFaces, _momFaces);
    FIELD(SoundGroup, _popSFX, _crySFX, _sleepSFX);

    Sound crySoundLoopResult;
    static constexpr float ENOUGH = 0.5f;
    float _rocked = 0;                           // for so many seconds, by hand or with the phone
    double _shakenAt = -1;                       // without a baby in the seat
    Vec2 _seatWas, _babyWas;
    bool _isSeatOnYotto = false;

    void OnStart() override {
        crySoundLoopResult = _crySFX.Start();
        auto sitDown = [this](Collider& baby) {
            if (!baby.object->IsShown()) return;
            ReplaceWith(baby.object, _babyInSeat);
            AnswerLater(_babySeat);
            _popSFX.Play();
            if (_isSeatOnYotto) return void(FallAsleep(_babySeat->object));
            crySoundLoopResult.SetVolume(0.8f);
            _rocked = 0;
        };
        _babySeatTE->OnEnter("Player", sitDown);
        _yotto->OnEnter("Player", [this, sitDown](Collider& baby) {
            if (_isSeatOnYotto) sitDown(baby);   // on his front, too
        });
        GetOrAdd<ShakeDetector>()->onShake += [this] {
            if (baby->object->IsShown()) {
                if (Time::now > std::exchange(_shakenAt, Time::now) + 0.5) Answer(_babySeat, "poke");
                return;
            }
            if (_rocked == 0) Answer(_babySeat, "shake");
            Rock(Time::delta);
        };
        baby->onDragStarted += [this] {
            _babyWas = baby->object->WorldAt();
            _rocked = 0;
        };
        baby->onDrag += [this] {
            _rocked += 0.1f * Distance(_babyWas, baby->object->WorldAt());
            _babyWas = baby->object->WorldAt();
        };
        baby->onDragEnded += [this] {            // rocked in nobody's arms
            if (_rocked > ENOUGH / 3 && baby->WayFromHome() < 0.6f) Answer(_babySeat, "poke");
        };
        _babySeat->onDragStarted += [this] {
            _seatWas = _babySeat->object->WorldAt();
            _rocked = 0;                         // who carries her from one to the other doesn't rock her
            if (std::exchange(_isSeatOnYotto, false)) _yotto->Get<Dragger>()->isActive = true;
        };
        _babySeat->onDrag += [this] {
            Rock(0.1f * Distance(_seatWas, _babySeat->object->WorldAt()));
            _seatWas = _babySeat->object->WorldAt();
        };
        _babySeat->onDragEnded += [this] {
            if (_babyInSeat->IsShown() && _rocked > ENOUGH / 3) Answer(_babySeat, "shake");
        };
        _yotto->OnEnter("Object", [this](Collider& seat) {
            auto* jogger = _yotto->Get<Dragger>();  // he may come and fetch her
            jogger->CancelDrag();
            jogger->isActive = false;
            _yotto->object->SetWorldAt(jogger->InitialPosition);
            if (_babyInSeat->IsShown()) return void(FallAsleep(seat.object));
            _isSeatOnYotto = true;               // first the seat, then the baby
            _babySeat->CancelDrag();
            seat.object->SetWorldAt(_babySeatOnYotto->WorldAt());
            _popSFX.Play();
            Answer(_yotto, "_babySeat");
        });
    }

    // That's what she likes! Who goes on with it sees her hop to the man who never stops.
    Task<> Rock(float seconds) {
        if (!_babyInSeat->IsShown() || _rocked > ENOUGH) co_return;
        _rocked += seconds;
        if (_rocked <= ENOUGH) co_return;
        _babySeat->CancelDrag();
        _babySeat->isActive = false;
        _babySeat->Get<Collider>()->SetEnabled(false);  // he gets her when she has landed
        co_await JumpTo(_babySeat, _babySeatOnYotto->WorldAt(), 1, 1, 0.6f);
        FallAsleep(_babySeat->object);
    }

    Task<> FallAsleep(SceneObject* seat) {
        ReplaceWith(seat, _babySeatOnYotto);
        _popSFX.Play();
        Animate(this->object, 0.8f, 0, 2, [this](float volume) { crySoundLoopResult.SetVolume(volume); });
        _mom->scale = {-1, 1};
        co_await Seconds(3);
        crySoundLoopResult.Stop();
        ReplaceWith(_babyOnYottoFaces[0], _babyOnYottoFaces[1]);
        ReplaceWith(_momFaces[0], _momFaces[1]);
        _sleepSFX.Play();
        Say(_yotto, "hup … hup … hup …");
        Win(2.2f);
    }
};
