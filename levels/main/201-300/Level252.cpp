// A mail plane in a storm. Each tap turns its nose up or down, a stroke the way it goes, and a finger that stays holds it up.
// Half way somebody heavy gets on, and must be poked off again.
#include "game/GameManager.h"
#include "game/play/Level.h"

class Level252 : public MainLevelBase {
    FIELD(SceneObject*, _plane, _planeBurned, letter, gull);
    FIELD(CharacterAnimController*, keeper);
    FIELD(TriggerEmitter*, _sky, _sea, _safeLine);
    FIELD(SoundGroup, _thunderSFX, _oceanSFX, _planeSFX);
    FIELD(float, speed) = 0.36f;                 // units a second
    FIELD(float, sinking) = 0.25f;               // with a guest who has luggage

    bool isPlaneCrashed = false, _hasGuest = false, _isHeavy = false, _isPoked = false;
    int _bumps = 0, _steered = 0, _lean = 0;
    float _held = 0;
    Vec2 _start;
    Sound oceanSFXLoopResult;

    void OnStart() override {
        oceanSFXLoopResult = _oceanSFX.Start();
        _start = _plane->WorldAt();
        Thunder();
        gull->Get<ShakeDetector>()->onShake += [this] { _isPoked |= _isHeavy; };
        _sky->OnEnter("Player", [this] {
            if (std::exchange(isPlaneCrashed, true)) return;
            if (_bumps < 3) TurnBack("Ouch! Hot stamps! Once more!");
            else Burn();
        });
        _sea->OnEnter("Player", [this] {
            if (std::exchange(isPlaneCrashed, true)) return;
            if (_bumps < 3) return void(TurnBack("Brr! Wet stamps! Once more!"));
            _plane->turn = 0;
            MoveBy(_plane, {0, -2}, 1.5f);
            Fail(0);
        });
        _safeLine->OnEnter("Player", [this] {
            if (std::exchange(isPlaneCrashed, true)) return;
            Deliver();
        });
    }

    void OnFrame() override {
        if (GameManager::IsGamePaused()) return;
        for (const Touch& touch : Input::Touches())  // a poke counts also while it settles, or the plane turns back
            if (_isHeavy || (_hasGuest && touch.phase == TouchPhase::Began))
                _isPoked |= !touch.isOverInterface && Distance(touch.at, gull->WorldAt()) < 0.6f;
        if (isPlaneCrashed) return;
        if (_isHeavy && _isPoked) return void(GetOff());
        for (const Touch& touch : Input::Touches()) {
            Vec2 stroke = touch.at - touch.startedAt;
            if (touch.isOverInterface) continue;
            _held = touch.phase == TouchPhase::Began ? 0 : _held + Time::delta;
            if (touch.phase == TouchPhase::Began) Steer(-_plane->turn);
            else if (std::abs(stroke.x) > 0.8f) Follow(touch.at.y - _plane->WorldAt().y);
            else if (std::abs(stroke.y) > 0.7f) Steer(stroke.y > 0 ? 25.0f : -25.0f);  // less is a tap that slips
            else if (_held > 0.4f) Steer(touch.phase == TouchPhase::Ended ? -25.0f : 25.0f);
        }
        float slope = Input::Acceleration().x;
        int lean = std::abs(slope) < 0.2f ? 0 : slope > 0 ? 1 : -1;
        if (std::exchange(_lean, lean) != lean && lean != 0) Steer(lean * -25.0f);  // the phone as a stick
        if (!_hasGuest && _plane->at.x > 0.75f) Board();
        _plane->at += DegreeToVector2(_plane->turn) * speed * (_isHeavy ? 0.4f : 1.0f) * Time::delta;
        if (_isHeavy) _plane->at.y -= sinking * Time::delta;
    }

    void Follow(float height) {                  // a finger that goes ahead
        if (std::abs(height) > 0.15f) Steer(height > 0 ? 25.0f : -25.0f);
    }

    void Steer(float turn) {
        if (_plane->turn == turn) return;
        _plane->turn = turn;
        _planeSFX.Play();
        if (++_steered < 5) WaitAndDo(0.35f, [this, turn] {  // a stroke may turn it twice
            if (_plane->turn == turn) Say(_plane, turn > 0 ? "Nose up!" : "Nose down!");
        });
    }

    // The first bumps only cost the way.
    Task<> TurnBack(const char* words) {
        ++_bumps;
        Say(_plane, words);
        _plane->turn = 0;
        co_await MoveTo(_plane, _start, 1.2f).SetEase(Ease::OutQuad);
        _plane->turn = -25;                      // so that a tap lifts it, as everybody expects
        isPlaneCrashed = false;
    }

    // Behind the wave somebody is tired of flying.
    Task<> Board() {
        _hasGuest = true;
        _start = {_plane->at.x, -0.2f};          // nobody has to cross the wave again
        Show(gull);
        gull->SetParent(_plane);
        co_await MoveLocalTo(gull, {-0.05f, 0.3f}, 0.8f);
        _isHeavy = true;
        if (!isPlaneCrashed) Say(gull, "One to the lighthouse, please.");
        co_await Seconds(1.6f);
        if (_isHeavy && !isPlaneCrashed) Say(_plane, "We're sinking! Who has so much luggage?");
    }

    // It could fly all the time. And without it the plane finds the way alone.
    Task<> GetOff() {
        _isHeavy = false;
        isPlaneCrashed = true;
        _plane->turn = 0;
        gull->SetParent(nullptr);
        Say(gull, "All right, I'll FLY.");
        _planeSFX.Play();
        MoveTo(gull, keeper->object->WorldAt() + Vec2{0, 0.75f}, 1.8f);  // and is there first
        co_await MoveTo(_plane, {2.2f, -0.4f}, 2.5f).SetEase(Ease::InOutSine);
        Deliver();
    }

    Task<> Deliver() {
        _plane->turn = 0;
        letter->SetWorldAt(_plane->WorldAt());
        Show(letter);
        MoveBy(_plane, {0.5f, 1.2f}, 1.2f);
        co_await JumpTo(letter, keeper->object->WorldAt() + Vec2{-0.5f, -0.1f}, 0.5f, 1, 0.6f);
        keeper->PlayAnim("cheering");
        Say(keeper, "Post! For me!");
        Win(3.8f);
        co_await Seconds(1.2f);
        gull->SetParent(nullptr);
        co_await MoveTo(gull, letter->WorldAt() + Vec2{0, 0.3f}, 0.6f);
        Say(gull, "Sorry. It's for me.");
        keeper->PlayAnim("shocked");
        letter->SetParent(gull);
        co_await Seconds(0.8f);
        MoveBy(gull, {-4.5f, 2}, 1.4f).SetEase(Ease::InQuad);
    }

    Task<> Thunder() {
        while (!IsOver) {
            _thunderSFX.Play();
            co_await Seconds(5);
        }
    }

    Task<> Burn() {
        for (bool isLit : {true, false, true, false}) {
            isLit ? Show(_planeBurned) : Hide(_planeBurned);
            co_await Seconds(0.1f);
        }
        Show(_planeBurned);
        Fail(0);
    }
};
