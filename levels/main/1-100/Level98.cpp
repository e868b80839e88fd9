// A pan burns, and the tap is dry. There is a whole sea on the wall, for a bucket, or to be poured out itself.
#include "game/play/Level.h"

class Level98 : public MainLevelBase {
    FIELD(TriggerEmitter*, _bgSea, _fire);
    FIELD(SceneObject*, chef, sink, stove, _bucket, _water, _bgFire, _bgGood, _filledBucket, _thinkingMan, _happyMan);
    FIELD(SoundGroup, splash1SFX, splash2SFX);

    bool _isFull = false;

    void OnCreate() override {
        _bgSea->OnEnter("CustomTag1", [this](Collider& bucket) {
            Show(_water);
            _isFull = true;
            AnswerLater(chef);
            AnswerLater(sink);
            bucket.object->tag = "CustomTag2";
            splash1SFX.Play();
            if (!_bucket->Get<Dragger>()->IsDragging) Say(_thinkingMan, "Onto the fire! Quick!");  // the sea has come to it
        });
        _fire->OnEnter("CustomTag1", [this] { Say(_thinkingMan, "It's empty!"); });
        _bucket->Get<Dragger>()->onDragEnded += [this] {
            if (!_isFull || IsOver) return;
            if (Distance(_bucket->WorldAt(), stove->WorldAt()) < 0.9f) Empty();  // meant for what burns on it
            else Say(_thinkingMan, "Onto the fire! Quick!");
        };
        _bgFire->GetOrAdd<Toucher>()->onRelease += [this] {  // shown to the water, or only pointed at
            if (_isFull) Empty();
        };
        _fire->OnEnter("CustomTag2", [this] { Empty(); });
        _fire->OnEnter("CustomTag3", [this] {
            auto* painting = _bgSea->Get<Dragger>();
            painting->CancelDrag();
            painting->isActive = false;
            MoveTo(painting, _filledBucket->WorldAt(), 0.2f);
            TurnTo(painting, -50, 0.2f);
            PutOut();
        });
    }

    void Empty() {
        if (IsOver) return;
        ReplaceWith(_bucket, _filledBucket);
        PutOut();
    }

    void PutOut() {
        ReplaceWith(_bgFire, _bgGood);
        ReplaceWith(_thinkingMan, _happyMan);
        splash2SFX.Play();
        Win(1);
    }
};
