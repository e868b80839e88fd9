// A river, and a log that is far too small, until two fingers pull it longer.
#include "game/play/Level.h"

class Level189 : public MainLevelBase {
    FIELD(TriggerEmitter*, _triggerEmitter);
    FIELD(Pincher*, _pincher);
    FIELD(SceneObject*, _bigLog, _heart, river);
    FIELD(std::vector<SceneObject*>, _boys, _girls);
    FIELD(SoundGroup, _slideSFX);

    bool _pinchSoundPlayed = false;

    void OnStart() override {
        _triggerEmitter->OnStay("CustomTag1", [this] {
            if (IsOver || _pincher->object->scale.x <= 0.45f) return;
            ReplaceWith(_pincher, _bigLog);
            ReplaceWith(_boys[0], _boys[1]);
            ReplaceWith(_girls[0], _girls[1]);
            Show(_heart);
            Win(2);
        });
        _pincher->onPinch += [this](float amount) {
            if (amount <= 0.2f || std::exchange(_pinchSoundPlayed, true)) return;
            _slideSFX.Play();
            AnswerLater(river);
            AnswerLater(_triggerEmitter);
        };
    }
};
