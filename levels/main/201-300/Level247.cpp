// A castle built of corn. Stones bounce off it, but corn doesn't like heat.
#include "game/play/Level.h"

class Level247 : public MainLevelBase {
    FIELD(Toucher*, catapultReady);
    FIELD(TriggerEmitter*, torch);
    FIELD(SceneObject*, catapultFired, fire1, fire2, rock, rockTarget, explosionFxNormal, explosionFxFire, castleNormal, castleBroken, surprised);
    FIELD(CharacterAnimController*, knight);
    FIELD(SoundGroup, fireSFX, stoneSFX, catapultSFX);

    bool _isFlamed = false;
    Vec2 _pressedAt;

    void OnCreate() override {
        torch->OnEnter("CustomTag1", [this] { Light(); });
        catapultReady->onPress += [this] { _pressedAt = Input::At(); };
        catapultReady->onRelease += [this] { Heat(1); };
        catapultReady->onClick += [this] { Shoot(); };
    }

    Vec2 Flame() const { return torch->object->WorldAt() + Vec2{0, 0.35f}; }

    // Each may also be led past the other: the torch past the stone, the stone through the flame on its way to the castle.
    void OnFrame() override {
        if (catapultReady->IsPressing) Heat(0.5f);
        if (Distance(Flame(), rock->WorldAt()) < 0.5f) Light();
    }

    void Heat(float reach) {
        if (Distance(Input::At(), _pressedAt) > 0.5f && Distance(Input::At(), Flame()) < reach) Light();
    }

    void Light() {
        if (std::exchange(_isFlamed, true)) return;
        torch->isActive = false;
        Show(fire1);
        Show(fire2);
        fireSFX.Play();
    }

    Task<> Shoot() {
        Hide(explosionFxNormal);
        ReplaceWith(catapultReady, catapultFired);
        catapultSFX.Play();
        Vec2 from = rock->WorldAt();
        co_await MoveTo(rock, rockTarget->WorldAt(), 0.8f);
        if (_isFlamed) {
            ReplaceWith(rock, explosionFxFire);
            ReplaceWith(castleNormal, castleBroken);
            stoneSFX.Play();
            Win(4.2f);
            co_await Seconds(0.8f);
            Say(surprised, "Mmh! My castle is delicious!");
            co_await Seconds(1);
            co_await JumpTo(knight, {0.45f, -3.2f}, 0.8f, 2, 0.9f);  // a siege makes hungry
            knight->PlayAnim("chewing");
            Say(knight, "Leave some for me!");
            co_return;
        }
        ReplaceWith(catapultFired, catapultReady);
        rock->SetWorldAt(from);
        Show(explosionFxNormal);
    }
};
