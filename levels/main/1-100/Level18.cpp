// The crocodile snaps at every hand, unless something holds its jaws open.
#include "game/play/Level.h"

class Level18 : public MainLevelBase {
    FIELD(Snapper*, snapper);
    FIELD(TriggerEmitter*, hand);
    FIELD(SceneObject*, crocodile, tooth, whistling, angryEye, sadEye, happyEye, jawPivot, chips);
    FIELD(SoundGroup, snapSFX, biteSFX, pullSFX, whistleSFX);

    bool _canPass = false;

    void OnCreate() override {
        snapper->onSnapped += [this](TriggerEmitter*) {
            snapper->Get<Picture>()->order = -1;
            ReplaceWith(angryEye, sadEye);
            snapSFX.Play();
            _canPass = true;
            tooth->Remove(tooth->Get<Answers>());  // now a finger will do
        };
        hand->OnEnter("CustomTag1", [this] {
            if (!std::exchange(hand->isActive, false)) return;
            hand->Get<Dragger>()->isActive = false;
            if (_canPass) PullOut();
            else Bite();
        });
        hand->Get<Dragger>()->onDrag += [this] {  // as it comes past, it takes the tooth along
            if (_canPass && hand->isActive && Distance(hand->object->WorldAt(), tooth->WorldAt()) < 0.5f) ReachIn();
        };
        hand->Get<Dragger>()->onDragEnded += [this] {  // a tap will do, or half the way
            if (_canPass && hand->isActive) ReachIn();
        };
        tooth->GetOrAdd<Toucher>()->onPress += [this] { // who pulls at it means the hand, too
            if (_canPass && hand->isActive) ReachIn();
        };
    }

    Task<> ReachIn() {
        hand->isActive = hand->Get<Dragger>()->isActive = false;
        co_await MoveTo(hand, tooth->WorldAt() + Vec2{0, 0.5f}, 0.4f);
        PullOut();
    }

    void PullOut() {
        tooth->SetParent(hand->object);
        tooth->at = {0, 0.55f};              // at the fingertips
        tooth->Get<Picture>()->order = 5;
        MoveTo(hand, {0.8f, 1.7f}, 0.6f).SetEase(Ease::OutBack);
        ReplaceWith(sadEye, happyEye);
        pullSFX.Play();
        Win(3.8f);
        WaitAndDo(0.9f, [this] {                 // what he couldn't do for days
            TurnTo(jawPivot, -10, 0.15f);
            Hide(snapper);
            Show(chips);
            biteSFX.Play();
            Say(crocodile, "I do eat wood!");
        });
        WaitAndDo(2.3f, [this] {                 // a gap is good for something
            Show(whistling);
            whistleSFX.Play();
        });
    }

    void Bite() {
        jawPivot->turn = -10;
        for (auto* drawable : hand->object->GetInParts<Drawable>()) drawable->order = 1;  // the fingers hang out between the teeth
        hand->object->SetWorldAt({1.3f, -1.45f});
        biteSFX.Play();
        Say(crocodile, "Sorry. Habit.");
        Fail(0);
    }
};
