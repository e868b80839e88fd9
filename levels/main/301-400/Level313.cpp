// A man whose prickly hair is asleep.
#include "game/play/Level.h"

class Level313 : public MainLevelBase {
    FIELD(TriggerEmitter*, _head);
    FIELD(SceneObject*, joe, hair, comb, duck);
    FIELD(SoundGroup, _velcroSFX);

    void OnCreate() override {
        _head->onTriggerExit2D += [this](Collider& thing) {
            if (thing.object != hair || IsOver) return;
            _velcroSFX.Play();
            joe->GetInParts<CharacterAnimController>()[0]->PlayAnim("relieved");
            Groom();
        };
    }

    // Now the comb has somebody who likes it.
    Task<> Groom() {
        Win(4);
        auto* dragger = hair->Get<Dragger>();
        dragger->CancelDrag();
        dragger->isActive = false;
        co_await JumpTo(hair, {0.7f, -2.2f}, 0.8f, 1, 0.6f);
        co_await MoveTo(comb, {0.75f, -1.75f}, 0.4f);
        Say(hair, "Ahh! More to the left.");
        MoveBy(comb, {-0.4f, 0}, 0.25f).SetLoops(FOREVER, Loop::Yoyo);
        co_await Seconds(0.9f);
        Tweens::Kill(duck);
        duck->Get<Picture>()->order = 6;
        co_await JumpTo(duck, {-0.7f, 0.3f}, 0.8f, 1, 0.7f);  // such a place isn't free for long
        Say(duck, "Quack! Warm. And no pricks.");
    }
};
