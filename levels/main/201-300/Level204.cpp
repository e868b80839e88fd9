// A tough guy with a black hat comes for a boy with a silly one. It's the hat that people fear.
#include "game/play/Level.h"

class Level204 : public MainLevelBase {
    FIELD(TriggerEmitter*, _gang1hat, _andy);
    FIELD(SceneObject*, _gang1hat2, _thug, _thugPos, _worn, shade);
    FIELD(Dragger*, _gang1hatDragger, cap, skull);
    FIELD(std::vector<SceneObject*>, _andyFaces, _thugFaces);
    FIELD(SoundGroup, _plopSFX, _attackSFX, _scaredSFX, _whirrSFX);

    Tween _trembling;
    Task<> _walk;

    void OnStart() override {
        _trembling = MoveBy(_andy, {0.03f, 0}, 0.2f).SetLoops(FOREVER, Loop::Yoyo);
        _walk = Come();
        cap->onDragEnded += [this] {             // thrown away
            if (cap->object->IsShown() && !_gang1hat2->IsShown() && Distance(cap->object->WorldAt(), _andy->object->WorldAt()) > 1) Answer(_andy, "cap");
        };
        _gang1hatDragger->onDragEnded += [this] {
            if (IsForAndy(_gang1hatDragger)) ScareAway(_gang1hatDragger->object);
        };
        skull->onDragEnded += [this] {           // straight from head to head
            if (IsOver) return;
            if (!IsForAndy(skull)) {
                Answer(_gang1hat->object, "poke");
                return;
            }
            SwapCap();
            ScareAway(_gang1hatDragger->object);
        };
        _gang1hat->OnEnter("CustomTag1", [this] {
            SwapCap();
            Say(_thug, "Hey! Who's laughing?");
            _walk.Cancel();                      // he stops to see who
            _walk = Come();
        });
        _andy->OnEnter("CustomTag2", [this](Collider& hat) { ScareAway(hat.object); });
    }

    bool IsForAndy(Dragger* hat) const {         // near him, or high above his head
        Vec2 way = hat->object->WorldAt() - _andy->object->WorldAt();
        return Distance(way, {}) < 1.9f || std::abs(way.x) < 1;
    }

    void SwapCap() {
        ReplaceWith(cap, _gang1hat2);
        ReplaceWith(_gang1hat, _gang1hatDragger);
        _gang1hatDragger->object->SetParent(nullptr);    // it stays where it fell
        _plopSFX.Play();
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
        _whirrSFX.Play();
        Hide(shade);
        MoveToY(_thug, _thug->at.y + 4.5f, 3).SetEase(Ease::InQuad);     // it's a propeller, after all
        MoveToX(_thug, _thug->at.x + 3, 3).SetEase(Ease::InCubic);
        Win(2.5f);
    }
};
