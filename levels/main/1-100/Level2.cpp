// Three things in a freezer. The one that melts does so after two seconds outside.
#include "game/play/Level.h"

class Level2 : public MainLevelBase {
    FIELD(TriggerEmitter*, correctItem);
    FIELD(SceneObject*, meltedItem, drops, dog, ice, freezer);
    FIELD(Dragger*, bone, brick);
    FIELD(SoundGroup, meltSFX, freezeSFX);

    void OnCreate() override {
        for (Dragger* hard : {bone, brick}) hard->onDragEnded += [this, hard] {
            bool isOutside = Distance(hard->object->WorldAt(), freezer->WorldAt()) > 1.5f;
            if (isOutside) WaitAndDo(1, [this, hard] { if (!IsOver && !hard->IsDragging) Answer(hard, "freezer"); });
        };
        correctItem->Get<Dragger>()->onDragEnded += [this] {  // right before the dog's nose is out of the cold
            Vec2 at = correctItem->object->WorldAt();
            if (at.x > 0.6f && at.y < -1.2f) MoveTo(correctItem, {std::max(at.x, 0.8f), -2.7f}, 0.2f);
        };
        auto* timer = correctItem->GetOrAdd<TimerBehaviour>();
        correctItem->OnExit("CustomTag1", [this, timer] {
            Show(drops);
            timer->StartTimer(2, [this] { Melt(); });
        });
        correctItem->OnEnter("CustomTag1", [this, timer] {
            Hide(drops);
            timer->StopTimer();
        });
    }

    void Melt() {
        meltedItem->SetWorldAt(correctItem->object->WorldAt());
        ReplaceWith(correctItem, meltedItem);
        meltSFX.Play();
        if (meltedItem->WorldAt().y > -2) MoveToY(meltedItem, -2.6f, 0.3f).SetEase(Ease::InQuad);  // it drips down to who can't jump
        Vec2 bowl = meltedItem->WorldAt();
        MoveTo(dog, {std::min(bowl.x + 1.3f, 2.2f), -2.25f}, 0.4f);  // somebody was waiting for it
        WaitAndDo(0.5f, [this] {
            Answer(dog, "meltedItem");
            ScaleTo(meltedItem, 0.5f, 0.4f);
        });
        WaitAndDo(1.3f, [this] {                 // too soft, too fast
            Show(ice);
            freezeSFX.Play();
        });
        Win(2.6f);
    }
};
