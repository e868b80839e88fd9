// A tough guy with a black hat comes for a boy with a silly one. It's the hat that people fear.
#include "game/play/Level.h"

class Level204 : public MainLevelBase {
    FIELD(TriggerEmitter*, _gang1hat, _andy);
    FIELD(SceneObject*, _gang1hat2, _thug, _thugPos, _worn);
    FIELD(Dragger*, _gang1hatDragger, cap);
    FIELD(std::vector<SceneObject*>, _andyFaces, _thugFaces);
    FIELD(SoundGroup, _plopSFX, _attackSFX, _scaredSFX);

    Tween _trembling;
    Task<> _walk;

    void OnStart() override {
        _trembling = MoveBy(_andy, {0.03f, 0}, 0.2f).SetLoops(FOREVER, Loop::Yoyo);
        _walk = Come();
        cap->onDragEnded += [this] {             // thrown away
            if (cap->object->IsShown() && !_gang1hat2->IsShown() && Distance(cap->object->WorldAt(), _andy->object->WorldAt()) > 1) Answer(_andy, "cap");
        };
        _gang1hat->OnEnter("CustomTag1", [this](Collider& cap) {
            ReplaceWith(cap.object, _gang1hat2);
            ReplaceWith(_gang1hat, _gang1hatDragger);
            _plopSFX.Play();
            Say(_thug, "Hey! Who's laughing?");
            _walk.Cancel();                      // he stops to see who
            _walk = Come();
        });
        _andy->OnEnter("CustomTag2", [this](Collider& hat) { ScareAway(hat.object); });
    }

    Task<> Come() {
        co_await Seconds(4);                     // first he laughs
        co_await MoveTo(_thug, _thugPos->WorldAt(), 6).SetEase(Ease::Linear);
        _attackSFX.Play();
        if (!IsOver) Say(_thug, "The ice cream is mine!");
        Fail(0);
    }

    void ScareAway(SceneObject* hat) {
        if (IsOver) return;
        _walk.Cancel();
        _trembling.Kill();
        ReplaceWith(hat, _worn);
        ReplaceWith(_andyFaces[0], _andyFaces[1]);
        ReplaceWith(_thugFaces[0], _thugFaces[1]);
        _thug->scale = {-0.5f, 0.5f};
        _plopSFX.Play();
        _scaredSFX.Play();
        MoveBy(_thug, {3, 0}, 3).SetEase(Ease::Linear);
        Win(1);
    }
};
