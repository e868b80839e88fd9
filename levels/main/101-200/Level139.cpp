// A sword cuts whatever it meets. Prices can be cut, too.
#include "game/play/Level.h"

class Level139 : public MainLevelBase {
    FIELD(TriggerEmitter*, _swordTriggerEmitter);
    FIELD(Dragger*, _sword);
    FIELD(Text*, amount);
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
        bool isPrice = thing.HasTag("CustomTag2");
        if (!isPrice) FadeTreeTo(&thing, 0, 0.3f);
        _swordSFX.Play();
        co_await Seconds(0.3f);
        if (isPrice) amount->Set("9");
        else Hide(&thing);
        _swordTriggerEmitter->isActive = _sword->isActive = true;
        if (!isPrice) co_return;
        ReplaceWith(poor, rich);
        Win(0);
    }
};
