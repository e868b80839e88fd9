// Joe wants to dive where there is no water. Alyx cuts onions, and so there are tears enough.
#include "game/play/Level.h"

class LevelD6 : public MainLevelBase {
    FIELD(TriggerEmitter*, hole);
    FIELD(SceneObject*, water, joe, _joeInWater);
    FIELD(std::vector<SceneObject*>, alyxFaces);
    FIELD(SoundGroup, _panicSFX, _digSFX, _dripDropSFX, _diveSplashSFX, _screamSFX);

    bool _holeDone = false;
    int _totalDrops = 0;

    void OnStart() override {
        _panicSFX.Play();
        hole->OnEnter("CustomTag1", [this] {
            if (_holeDone) return;
            _holeDone = true;
            Show(hole->object->Part(0));
            _digSFX.Play();
        });
        hole->OnEnter("CustomTag2", [this](Collider& drop) {
            if (_holeDone) TakeDrop(drop.object);
        });
    }

    Task<> TakeDrop(SceneObject* drop) {
        Show(water);
        ++_totalDrops;
        _dripDropSFX.Play();
        auto* dragger = drop->Get<Dragger>();
        dragger->CancelDrag(true);
        dragger->isActive = false;
        Hide(drop);
        MoveLocalToY(water, water->at.y + 0.15f, 0.6f);
        if (_totalDrops == 5) {
            Dive();
            co_return;
        }
        co_await Seconds(0.5f);
        Show(drop);
        dragger->isActive = true;
    }

    Task<> Dive() {
        _screamSFX.Play();
        ScaleTo(joe, 0.33f, 1);
        co_await MoveTo(joe, water->WorldAt(), 1);
        _diveSplashSFX.Play();
        ReplaceWith(joe, _joeInWater);
        ReplaceWith(alyxFaces[0], alyxFaces[1]);
        Win(1);
    }
};
