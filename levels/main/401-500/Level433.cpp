// A cat who sleeps while mice draw on her face, and a man who can blow up balloons.
#include "game/play/Level.h"

class Level433 : public MainLevelBase {
    FIELD(TriggerEmitter*, manMouthTE, miceTE);
    FIELD(Dragger*, baloonDragger);
    FIELD(std::vector<SceneObject*>, baloonStates);
    FIELD(SceneObject*, manBody, manBlowingFace, manAngryFace, manSootyFace, manHappyFace, boomSign, baloonParent, catAwake, catSleeping, catSmileFace, catSadFace, revenge);
    FIELD(TweenAnimation*, miceAnimation);
    FIELD(SoundGroup, _mouseLaughSFX, _blowSFX, _balloonSFX, _angryCatSFX);

    size_t baloonState = 0;
    bool isLed = false;

    void OnStart() override {
        _mouseLaughSFX.Play();
        manMouthTE->OnEnter("CustomTag1", [this] {
            if (baloonDragger->isActive) BlowUp();
        });
        baloonDragger->Get<Pincher>()->onReleased += [this] {  // spread by two fingers it shrinks again: he has the air
            if (!baloonDragger->isActive || baloonDragger->object->scale.x < 1.05f) return;
            ScaleTo(baloonDragger, 1, 0.4f);
            Say(manBody, "I was champion at blowing up airbeds.");
        };
        miceTE->OnEnter("CustomTag2", [this] { PayBack(); });
        miceTE->OnEnter("CustomTag3", [this] {      // with the crayon that they used themselves
            if (catAwake->IsShown()) PayBack();
        });
        catAwake->Get<TriggerEmitter>()->OnEnter("CustomTag3", [this] { PayBack(); });   // she can draw, too
        miceTE->Get<Swiper>()->onSwiped += [this] {  // the mice to the cat
            if (catAwake->IsShown()) return PayBack();
            isLed = !manMouthTE->isActive;           // before the bang has woken her: they'll meet then
            Answer(miceTE, "poke");
        };
        catSleeping->Get<Swiper>()->swipeOptions[0].onSwiped += [this] {
            isLed = !manMouthTE->isActive;
            Answer(catSleeping, "poke");
        };
    }

    void PayBack() {
        if (IsOver) return;
        _angryCatSFX.Play();
        ReplaceWith(catSadFace, catSmileFace, false);
        miceAnimation->Kill();
        catAwake->Get<Dragger>()->isActive = false;
        catAwake->Get<Dragger>()->CancelDrag(false);
        MoveTo(catAwake, {0.75f, -2.35f}, 0.3f);
        Show(revenge);
        ReplaceWith(manSootyFace, manHappyFace);
        Say(miceTE, "Eek! That's permanent!");
        Win(1);
    }

    // Once he has begun he can't stop.
    Task<> BlowUp() {
        manMouthTE->isActive = baloonDragger->isActive = false;
        baloonDragger->CancelDrag(false);            // at his mouth it leaves the finger
        ReplaceWith(manAngryFace, manBlowingFace);
        MoveTo(baloonDragger, manMouthTE->object->WorldAt() + Vec2{0.35f, 0}, 0.15f);
        while (baloonState + 1 < baloonStates.size()) {
            _blowSFX.Play();
            co_await Seconds(0.8f);
            Hide(baloonStates[baloonState++]);
            Show(baloonStates[baloonState]);
            MoveLocalBy(baloonDragger, {0.22f, 0.12f}, 0.1f);
        }
        co_await Seconds(0.5f);
        boomSign->SetWorldAt(baloonDragger->object->WorldAt());
        Show(boomSign);
        _balloonSFX.Play();
        Hide(baloonParent);
        ReplaceWith(manBlowingFace, manSootyFace);
        co_await Seconds(0.8f);
        Hide(boomSign);
        WakeUpCat();
    }

    void WakeUpCat() {
        ReplaceWith(catSleeping, catAwake, false);
        AnswerLater(miceTE);
        Say(catAwake, "WHO drew on my face?");
        if (isLed) WaitAndDo(1, [this] { PayBack(); });
    }
};
