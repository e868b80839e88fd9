// Joe wants to dive where there is no water. Alyx cuts onions, and so there are tears enough.
#include "game/play/Level.h"

class LevelD6 : public MainLevelBase {
    FIELD(TriggerEmitter*, hole);
    FIELD(SceneObject*, lawn, water, joe, _joeInWater, tear);
    FIELD(std::vector<SceneObject*>, alyxFaces);
    FIELD(SoundGroup, _panicSFX, _digSFX, _dripDropSFX, _diveSplashSFX, _screamSFX);

    bool _holeDone = false;
    int _totalDrops = 0;
    Vec2 _eye;                                   // where the tears come from

    void OnStart() override {
        _panicSFX.Play();
        _eye = tear->at;
        hole->OnEnter("CustomTag1", [this] {
            if (_holeDone) return;
            _holeDone = true;
            Show(hole->object->Part(0));
            Hide(lawn);
            _digSFX.Play();
        });
        hole->OnEnter("CustomTag2", [this] {
            if (_holeDone) TakeTear();
        });
    }

    Task<> TakeTear() {
        Show(water);
        if (++_totalDrops == 1) AnswerLater(hole->object->Part(0));
        _dripDropSFX.Play();
        auto* dragger = tear->Get<Dragger>();
        dragger->CancelDrag();
        dragger->isActive = false;
        Hide(tear);
        tear->at = _eye;
        ScaleTo(water, 0.4f + 0.12f * float(_totalDrops), 0.6f);
        if (_totalDrops == 5) {
            Dive();
            co_return;
        }
        co_await Seconds(0.5f);
        Show(tear);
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
