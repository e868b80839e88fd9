// A sword cuts whatever it meets. Prices can be cut, too.
#include "game/play/Level.h"

class Level139 : public MainLevelBase {
    FIELD(TriggerEmitter*, _swordTriggerEmitter);
    FIELD(Dragger*, _sword);
    FIELD(SceneObject*, poor, rich);
    FIELD(SoundGroup, _swordSFX);

    void OnStart() override {
        _swordTriggerEmitter->onTriggerEnter2D += [this](Collider& thing) {
            if (thing.HasTag("CustomTag1") || thing.HasTag("CustomTag2")) Cut(thing);
        };
    }

    Task<> Cut(Collider& thing) {
        _sword->isActive = _swordTriggerEmitter->isActive = false;
        co_await TurnTo(_sword, -15, 0.3f);
        co_await TurnTo(_sword, 60, 0.2f).SetEase(Ease::OutSine);
        TurnTo(_sword, 15, 0.2f).SetEase(Ease::Linear);
        FadeTreeTo(&thing, 0, 0.3f);
        _swordSFX.Play();
        co_await Seconds(0.3f);
        Hide(&thing);
        _swordTriggerEmitter->isActive = _sword->isActive = true;
        if (!thing.HasTag("CustomTag2")) co_return;
        ReplaceWith(poor, rich);
        Win(0);
    }
};
