// A plant is thirsty, and the water runs right above it, in a pipe. The tap comes off, and the wrench does more than it should.
#include "game/play/Level.h"

class Level92 : public MainLevelBase {
    FIELD(Toucher*, _cupboard, handle);
    FIELD(TriggerEmitter*, _pipe);
    FIELD(SceneObject*, _crack, _openCupboard, _wrench);
    FIELD(SceneObject*, limpPlant, freshPlant, flood, can, duck);
    FIELD(SoundGroup, cupboardSFX, pipeSFX, clankSFX);

    bool _isPlugged = false;

    void OnCreate() override {
        _cupboard->onClick += [this] {
            _cupboard->isActive = false;
            _cupboard->Get<Collider>()->SetEnabled(false);  // the wrench is thin, and fingers are not
            Show(_openCupboard);
            cupboardSFX.Play();
        };
        handle->onPress += [this] { ComeOff(); };
        _pipe->onTriggerEnter2D += [this](Collider& other) {
            if (other.object != _wrench) return;
            Hide(_wrench);
            Show(_crack);
            ReplaceWith(limpPlant, freshPlant);
            pipeSFX.Play();
            Win(5.4f);
            Flood();
        };
    }

    void ComeOff() {
        handle->isActive = false;
        TurnBy(handle, 220, 0.7f);
        MoveToY(handle, -2.95f, 0.7f).SetEase(Ease::OutBounce);
        clankSFX.Play();
        Say(limpPlant, "Oh, great.");
        WaitAndDo(0.7f, [this] { handle->Get<Dragger>()->isActive = true; });  // it can be tried again up there
    }

    // The water lifts the one in this room who is made for it, up to where it comes from.
    Task<> Flood() {
        Say(freshPlant, "Aaah!");
        Show(flood);
        duck->SetParent(nullptr);
        Show(duck);
        MoveBy(flood, {0, 5}, 3).SetEase(Ease::Linear);
        MoveToX(duck, _crack->WorldAt().x, 3).SetEase(Ease::InSine);
        co_await Seconds(1.5f);
        Say(freshPlant, "That's enough! ENOUGH!");
        co_await Seconds(1.5f);
        _isPlugged = true;
        MoveTo(duck, _crack->WorldAt() + Vec2{0, 0.7f}, 0.1f);
        Hide(_crack);
        clankSFX.Play();
        Juice::Bounce(duck);
        Say(duck, "Squeak.");
        MoveBy(flood, {0, -5}, 1.6f).SetEase(Ease::InSine);
    }

    void OnFrame() override {                    // what swims
        if (!flood->IsShown()) return;
        float surface = flood->WorldAt().y + 4.1f;
        can->at.y = std::max(-2.85f, surface);
        can->turn = surface > -2.85f ? 10 * std::sin(5 * Time::now) : 0;
        if (!_isPlugged) duck->at.y = std::max(duck->at.y, surface);
    }
};
