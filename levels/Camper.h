// Somebody in a sleeping bag. He shivers as long as no fire is near, and sleeps when there is one, or more.
#pragma once
#include "game/play/Level.h"

struct Camper {
    FIELD(TriggerEmitter*, triggerEmitter);      // where a fire warms him
    FIELD(std::vector<SceneObject*>, shiverLines);
    FIELD(SceneObject*, sleepFace, coldFace, zzz);
    std::vector<Tween> _coldTween;
    int _activeFireCount = 0;

    bool IsDone() const { return _activeFireCount > 0; }
    void Cold() {
        _activeFireCount = std::max(0, _activeFireCount - 1);
        if (_activeFireCount > 0) return;
        ReplaceWith(sleepFace, coldFace);
        ShowAll(shiverLines);
        if (_coldTween.empty()) {
            _coldTween.push_back(ShakePlace(triggerEmitter, 1, {0.02f, 0.02f}, 10, 90).SetEase(Ease::Linear).SetLoops(FOREVER, Loop::Yoyo));
            for (SceneObject* line : shiverLines)
                _coldTween.push_back(MoveLocalBy(line, Normalized(line->Placement().x) * 0.1f, 1).SetEase(Ease::Linear).SetLoops(FOREVER, Loop::Yoyo));
        } else {
            for (Tween& tween : _coldTween) tween.Restart();
        }
        Hide(zzz);
    }
    void Sleep() {
        ++_activeFireCount;
        ReplaceWith(coldFace, sleepFace);
        for (Tween& tween : _coldTween) tween.Pause();
        HideAll(shiverLines);
        Show(zzz);
    }
};
