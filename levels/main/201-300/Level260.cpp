// Three sheep to shear. The third one is a rabbit in a coat, and only gets out of it when it's hot.
#include "game/play/Level.h"

// Shears sheep when the clipper is dragged onto them, except for the third, which fights back and
// sheds its wool only when a chilli reaches its mouth. Shear() and HeatUp() both uncover the wool
// piece by piece through ComeOff(), while Resist() trades the clipper for two other pictures of
// it. Win() is called from HeatUp() alone.
class Level260 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, _sheeps);
    FIELD(std::vector<SceneObject*>, _sheepClipperAnimations, _sheep1Wools, _sheep2Wools, _sheep3Wools, _sheepClippers);
    FIELD(Dragger*, _clipper);
    FIELD(SceneObject*, _sheepWithRabbit, _mouth, _angryFace, puff, naked2, naked3, otherEars);
    FIELD(TriggerEmitter*, _mouthTrigger);
    FIELD(SoundGroup, _hornSFX, _scissorsSFX, _metalSFX, _sheepSFX);

    void OnStart() override {
        _sheeps[0]->OnEnter("Object", [this] { Shear(0, _sheep1Wools); });
        _sheeps[1]->OnEnter("Object", [this] { Shear(1, _sheep2Wools); });
        _sheeps[2]->OnEnter("Object", [this] { Resist(); });
        _mouthTrigger->OnEnter("Object2", [this](Collider& chilli) { HeatUp(chilli.object); });
    }

    Task<> ComeOff(const std::vector<SceneObject*>& wool) {
        for (SceneObject* tuft : wool) {
            Show(tuft);
            // No pause follows the last tuft, so the caller goes on as soon as it shows: four
            // tufts take 0.9 seconds, not 1.2. An empty list ends at once.
            if (tuft != wool.back()) co_await Seconds(0.3f);
        }
    }

    Task<> Shear(size_t i, const std::vector<SceneObject*>& wool) {
        _clipper->CancelDrag(true);
        ReplaceWith(_clipper, _sheepClipperAnimations[i]);
        // The clipper is out of use until the wool is off; the lines after the wait undo this and
        // send it home.
        _clipper->isActive = false;
        _scissorsSFX.Play();
        co_await ComeOff(wool);
        Hide(_sheeps[i]);
        _clipper->isActive = true;
        ReplaceWith(_sheepClipperAnimations[i], _clipper);
        _clipper->ResetPosition();
    }

    Task<> Resist() {
        // Switched off first, so that the fight happens once. Unlike Shear(), this doesn't bring
        // _clipper back.
        _sheeps[2]->SetEnabled(false);
        Show(_angryFace);
        ReplaceWith(_clipper, _sheepClippers[0]);
        // The offset is empty, so it hops on the spot.
        JumpBy(_sheepWithRabbit, {}, 1, 1, 0.5f);
        _sheepSFX.Play();
        co_await Seconds(0.5f);
        ReplaceWith(_sheepClippers[0], _sheepClippers[1]);
        _metalSFX.Play();
        co_await Seconds(0.6f);
        Hide(puff);
    }

    Task<> HeatUp(SceneObject* chilli) {
        // The 3.5 seconds run alongside the scene below. Each further tuft in _sheep3Wools delays
        // the ending by 0.3: with five, the ears come up after 1.2 + 0.9 = 2.1 seconds.
        Win(3.5f);
        _hornSFX.Play();
        _mouthTrigger->SetEnabled(false);
        ReplaceWith(chilli, _mouth);
        Hide(_angryFace);
        co_await ComeOff(_sheep3Wools);
        Hide(_mouth);
        ReplaceWith(_sheeps[2], naked3);
        JumpBy(naked3, {}, 0.4f, 2, 1);
        co_await Seconds(0.9f);
        Show(otherEars);
        MoveBy(otherEars, {0, 0.55f}, 0.4f).SetEase(Ease::OutBack);
        Say(naked2, "Phew! We thought we were the only ones!");
    }
};
