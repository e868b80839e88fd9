// A treasure hunt with a detector that beeps at everything. The cross that counts lies under the rock.
#include "game/play/Level.h"

class Level243 : public MainLevelBase {
    FIELD(TriggerEmitter*, _cross, easyCross);
    FIELD(SceneObject*, _hole, _metalSign, boulder, easyHole, nextMap);
    FIELD(CharacterAnimController*, pirate);
    FIELD(Dragger*, _metalDetector, spade);
    FIELD(SoundGroup, _digSFX, _detectorSFX);

    bool _isRockMoved = false, _isOnEasyCross = false;

    void OnStart() override {
        _cross->OnEnter("CustomTag1", [this] { _isRockMoved = false; });
        _cross->OnExit("CustomTag1", [this] {
            _isRockMoved = true;
            AnswerLater(boulder);
        });
        _cross->OnStay("CustomTag2", [this] {
            if (_isRockMoved && !IsOver) Dig();
        });
        _cross->Get<Toucher>()->onClick += [this] {  // everybody knows what to do there
            if (_isRockMoved && !IsOver) MoveTo(spade, _cross->object->WorldAt(), 0.4f);
        };
        easyCross->OnEnter("CustomTag2", [this] { _isOnEasyCross = true; });
        easyCross->OnExit("CustomTag2", [this] { _isOnEasyCross = false; });
        spade->onDragEnded += [this] {
            if (!_isOnEasyCross || !easyCross->object->IsShown()) return;
            ReplaceWith(easyCross, easyHole);
            _digSFX.Play();
            Say(pirate, "Arrr! My old boot! That X was too easy.");
        };
        _metalDetector->onDragEnded += [this] {
            Vec2 ring = _metalDetector->object->WorldAt() - Vec2{0.3f, 0.4f};
            if (!IsOver && Distance(ring, _cross->object->WorldAt()) < 0.9f) Say(_cross, "BEEP! Something is under there!");
        };
        FalseSignal();
    }

    Task<> Dig() {
        Win(3.4f);
        ReplaceWith(_cross, _hole);
        _digSFX.Play();
        pirate->PlayAnim("cheering");
        co_await Seconds(0.8f);
        Show(nextMap);
        co_await MoveBy(nextMap, {0, 1.3f}, 0.7f).SetEase(Ease::OutBack);
        pirate->PlayAnim("shocked");
        Say(pirate, "A map! With an X! Arrr, not again!");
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
