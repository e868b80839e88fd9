// Noughts and crosses. The cross can win at its next move, but first it's the other's turn, and he thinks and thinks.
#include "game/play/Level.h"

class Level193 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, _triggerEmitters);
    FIELD(Dragger*, _o);
    FIELD(Toucher*, _toucher);
    FIELD(SceneObject*, _x, _successLine, _andy, betty, waits, wins);
    FIELD(SoundGroup, _popSFX, _markSFX);

    bool _isOPlaced = false;

    void OnStart() override {
        for (TriggerEmitter* cell : _triggerEmitters) {
            cell->OnEnter("CustomTag1", [this, cell] {
                if (std::exchange(_isOPlaced, true)) return;
                _o->isActive = false;
                _o->CancelDrag();
                _o->object->SetWorldAt(cell->object->WorldAt());
                _popSFX.Play();
                AnswerLater(_andy);
                AnswerLater(betty);
                Say(_andy, "There! … Or not?");
            });
        }
        _toucher->onClick += [this] {
            _isOPlaced ? void(Cross()) : Say(_andy, "Hey! It's my turn!");
        };
    }

    Task<> Cross() {
        if (IsOver) co_return;
        Show(_x);
        _popSFX.Play();
        Win(0.5f);
        co_await Seconds(0.5f);
        Show(_successLine);
        ReplaceWith(waits, wins);
        _markSFX.Play();
    }
};
