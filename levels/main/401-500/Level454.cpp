// Snail mail comes to a river. The bridge drifts further up, and a beaver takes it for his raft.
#include "game/play/Level.h"

class Level454 : public MainLevelBase {
    FIELD(SceneObject*, _roadPiece, _roadPieceDone, _car, _colliderExtra, _seaMail, _pad, letter);
    FIELD(TriggerEmitter*, _postOffice);
    FIELD(Toucher*, _left, _right, _up, _down);
    FIELD(std::vector<SceneObject*>, _carImages);    // to the right, down, up, to the left
    FIELD(SoundGroup, _carLoopSFX, _slideSFX, _splashSFX, _postSFX, munchSFX);

    bool roadPlaced = false, slideSFXPlayed = false, _isWarned = false, _isDriving = false;
    std::function<void()> _next;                     // an arrow pressed while he takes a step
    Sound carLoopResult;

    void OnStart() override {
        _roadPiece->Get<Dragger>()->onDragEnded += [this] {  // the river does the rest
            if (_roadPiece->WorldAt().y < 1.45f) MoveToY(_roadPiece, -1.6f, (_roadPiece->WorldAt().y + 1.6f) * 0.5f).SetEase(Ease::Linear);
        };
        carLoopResult = _carLoopSFX.Start();
        _postOffice->OnEnter("Object", [this] { Arrive(); });
        _right->onPress += [this] { Drive(_right, {0.3f, 0}, 0); };
        _car->Get<Swiper>()->onSwiped += [this] { Drive(_right, {0.3f, 0}, 0); };    // a push is as good
        _left->onPress += [this] { Drive(_left, {-0.3f, 0}, 3); };
        _up->onPress += [this] { Drive(_up, {0, 0.2f}, 2); };
        _down->onPress += [this] { Drive(_down, {0, -0.2f}, 1); };
    }

    void OnFrame() override {
        float height = _roadPiece->WorldAt().y;
        if (!roadPlaced && height < -1.5f && !IsOver) {
            ReplaceWith(_roadPiece, _roadPieceDone);
            Hide(_colliderExtra);
            roadPlaced = true;
            _car->GetOrAdd<Toucher>()->onClick += [this] { Drive(_right, {0.3f, 0}, 0); };  // the way is clear, a tap will do
            Say(_roadPieceDone, "Oh. So THAT's what it's for.");
            if (_isWarned) Drive(_right, {0.3f, 0}, 0);  // he has been waiting for it
        }
        if (!slideSFXPlayed && height < 1.3f) {
            slideSFXPlayed = true;
            _slideSFX.Play();
            Say(_roadPiece, "Hey! My raft is leaving!");
        }
        if (!IsOver && !roadPlaced && _car->at.x > 0) {
            Fail(5);
            FallIn();
        }
    }

    Task<> Drive(Toucher* arrow, Vec2 by, int look) {
        if (std::exchange(_isDriving, true)) {
            _next = [this, arrow, by, look] { Drive(arrow, by, look); };
            co_return;
        }
        bool wasWarned = _isWarned;
        int steps = 0;
        do {                                     // a tap is good for a second, a held arrow for longer, and over the bridge he finds the way himself
            Step(arrow, by, look);
            co_await Seconds(0.32f);
        } while ((arrow->IsPressing || ++steps < 3 || (roadPlaced && by.x > 0)) && !_next && !IsOver && _isWarned == wasWarned);
        _isDriving = false;
        auto next = std::exchange(_next, nullptr);
        if (next && (roadPlaced || _isWarned == wasWarned)) next();  // a bridge that has come in the meantime
    }

    void Step(Toucher* arrow, Vec2 by, int look) {
        if (IsOver) return;
        ScaleTo(arrow, 0.8f, 0.15f).SetEase(Ease::InSine).SetLoops(2, Loop::Yoyo);
        HideAll(_carImages);
        Show(_carImages[size_t(look)]);
        Vec2 to = _car->at + by;
        if (std::abs(to.y - _roadPieceDone->at.y) > 0.25f) Say(_car, "Grass! I'd only stop and eat it.");
        else if (to.x < -2) Say(_car, "That's where I've come from. It took a week.");
        else if (roadPlaced || _roadPiece->WorldAt().y > 1.3f || to.x < 0) MoveBy(_car, by, 0.3f).SetEase(Ease::Linear);  // he waits for a bridge that is coming
        if (!roadPlaced && to.x > -0.5f && !std::exchange(_isWarned, true)) Say(_car, "Wait! Wasn't there a bridge here?");
    }

    Task<> FallIn() {
        Hide(_pad);
        TurnBy(_colliderExtra, 80, 0.4f).SetEase(Ease::OutBounce);
        carLoopResult.Stop();
        co_await JumpTo(_car, _roadPieceDone->at, 0.3f, 1, 0.6f);
        _splashSFX.Play();
        ReplaceWith(_car, _seaMail);
        MoveBy(_seaMail, {0, -0.9f}, 3.5f).SetEase(Ease::OutSine);
        co_await Seconds(0.6f);
        Say(_seaMail, "Then it's SEA mail now.");
    }

    Task<> Arrive() {
        _postOffice->isActive = false;
        carLoopResult.Stop();
        _postSFX.Play();
        Say(_postOffice, "A letter! From last summer!");
        MoveBy(_car, {1.15f, 0.4f}, 1.5f).SetEase(Ease::OutSine).SetDelay(0.3f);
        Win(4.4f);
        co_await Seconds(1.9f);                  // a week on the road, and nothing to eat but paper
        Show(letter);
        letter->SetWorldAt(_car->WorldAt() + Vec2{0.1f, 0.75f});
        co_await Seconds(0.5f);
        munchSFX.Play();
        MoveTo(letter, _car->WorldAt() + Vec2{0.3f, 0.1f}, 0.7f);
        co_await ScaleTo(letter, 0.05f, 0.7f);
        Hide(letter);
        Say(_car, "Sorry. It was a LONG way.");
    }
};
