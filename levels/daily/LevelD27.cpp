// A baby who finds the duck too small. It can be pumped up, by pressing it.
#include "game/play/Level.h"

class LevelD27 : public MainLevelBase {
    FIELD(TriggerEmitter*, _baby, magnifier);
    FIELD(SceneObject*, _babySleeping, duck, rubber, babyBig);
    FIELD(Toucher*, _toy);
    FIELD(Pincher*, spread);
    FIELD(Dragger*, mallard);
    FIELD(SoundGroup, _babySFX, _babySleepSFX, _toySFX);

    int _counter = 0;

    void OnStart() override {
        _babySFX.Play();
        _baby->OnEnter("CustomTag1", [this](Collider& dummy) {
            Hide(dummy.object);
            ReplaceWith(_baby, _babySleeping);
            _babySleepSFX.Play();
        });
        _toy->onPress += [this] { Pump(); };
        spread->onPinch += [this](float pinch) {     // two fingers make things bigger, everybody knows that
            if (pinch > 0.3f && _toy->isActive) Burst();
        };
        mallard->onDragEnded += [this] {             // put into the bath, and not onto the other duck
            Vec2 at = mallard->object->WorldAt();
            if (!IsOver && at.y > -2.4f && Distance(at, _toy->object->WorldAt()) > 0.9f && _baby->object->IsShown()) Answer(_baby, "mallard");
        };
        magnifier->OnEnter("CustomTag2", [this] {    // as long as one looks through it
            if (IsOver) return;
            ScaleTo(rubber, 1.7f, 0.2f);
            Answer(_toy, "magnifier");
        });
        magnifier->OnExit("CustomTag2", [this] { ScaleTo(rubber, 1, 0.2f); });
    }

    void Pump() {
        _toySFX.Play();
        if (++_counter < 3) {
            ShakePlace(_toy, 0.5f, {0.1f, 0.1f});
            ScaleTo(duck, 1 + 0.3f * float(_counter), 0.3f);  // a bit of air stays in
            if (_baby->object->IsShown()) Answer(_baby, "_toy");
            return;
        }
        Burst();
    }

    void Burst() {
        _toy->isActive = spread->isActive = false;
        ScaleTo(_toy, 8, 1);
        MoveLocalTo(_toy, {0, -0.7f}, 1);
        Hide(_baby);
        Hide(_babySleeping);
        Show(babyBig);
        Win(3);
        WaitAndDo(1.1f, [this] { Say(_toy, "QUACK! What a tiny baby!"); });
    }
};
