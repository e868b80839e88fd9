// A treasure hunt with a detector that beeps at everything. The cross lies under the rock.
#include "game/play/Level.h"

class Level243 : public MainLevelBase {
    FIELD(TriggerEmitter*, _cross);
    FIELD(SceneObject*, _hole, _metalSign, boulder);
    FIELD(CharacterAnimController*, pirate);
    FIELD(Dragger*, _metalDetector);
    FIELD(SoundGroup, _digSFX, _detectorSFX);

    bool _isRockMoved = false;

    void OnStart() override {
        _cross->OnEnter("CustomTag1", [this] { _isRockMoved = false; });
        _cross->OnExit("CustomTag1", [this] {
            _isRockMoved = true;
            AnswerLater(boulder);
        });
        _cross->OnStay("CustomTag2", [this] {
            if (!_isRockMoved || IsOver) return;
            ReplaceWith(_cross, _hole);
            _digSFX.Play();
            pirate->PlayAnim("cheering");
            Win(0);
        });
        _cross->OnEnter("CustomTag3", [this] {
            if (!IsOver) Say(_metalDetector, "BEEP! Something is under there!");
        });
        FalseSignal();
    }

    Task<> FalseSignal() {
        while (true) {
            co_await Seconds(Random::Range(0.5f, 2.5f));
            if (!_metalDetector->IsDragging) continue;
            Show(_metalSign);
            _detectorSFX.Play();
            WaitAndDo(0.5f, [this] { Hide(_metalSign); });
        }
    }
};
