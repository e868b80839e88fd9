// A cat who sleeps while mice draw on her face, and a man who can blow up balloons.
#include "game/play/Level.h"

class Level433 : public MainLevelBase {
    FIELD(TriggerEmitter*, manMouthTE, miceTE);
    FIELD(Dragger*, baloonDragger);
    FIELD(std::vector<SceneObject*>, baloonStates);
    FIELD(SceneObject*, manBlowingFace, manAngryFace, boomSign, baloonParent, catAwake, catSleeping, catSmileFace, catSadFace, revenge);
    FIELD(TweenAnimation*, miceAnimation);
    FIELD(SoundGroup, _mouseLaughSFX, _blowSFX, _balloonSFX, _angryCatSFX);

    size_t baloonState = 0;

    void OnStart() override {
        _mouseLaughSFX.Play();
        manMouthTE->OnEnter("CustomTag1", [this] {
            if (baloonDragger->isActive) BlowUp();
        });
        miceTE->OnEnter("CustomTag2", [this] {
            if (IsOver) return;
            _angryCatSFX.Play();
            ReplaceWith(catSadFace, catSmileFace, false);
            miceAnimation->Kill();
            Show(revenge);
            Say(miceTE, "Eek! That's permanent!");
            Win(1);
        });
    }

    Task<> BlowUp() {
        manMouthTE->isActive = baloonDragger->isActive = false;
        baloonDragger->CancelDrag(false);            // at his mouth it leaves the finger
        MakeManBlowing(true);
        _blowSFX.Play();
        co_await Seconds(1);
        MakeManBlowing(false);
        Hide(baloonStates[baloonState++]);
        Show(baloonStates[baloonState]);
        bool isLast = baloonState + 1 == baloonStates.size();
        co_await MoveLocalTo(baloonDragger, {0, 0}, 0.4f);
        if (!isLast) {
            manMouthTE->isActive = baloonDragger->isActive = true;
            co_return;
        }
        Show(boomSign);
        _balloonSFX.Play();
        Hide(baloonParent);
        co_await Seconds(1);
        Hide(boomSign);
        WakeUpCat();
    }

    void MakeManBlowing(bool blow) { blow ? ReplaceWith(manAngryFace, manBlowingFace) : ReplaceWith(manBlowingFace, manAngryFace); }

    void WakeUpCat() {
        ReplaceWith(catSleeping, catAwake, false);
        Say(catAwake, "WHO drew on my face?");
    }
};
