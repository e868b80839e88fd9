// A safe with a hole in the shape of a T. There is one in the question.
#include "game/play/Level.h"

class Level192 : public MainLevelBase {
    FIELD(std::vector<Rotator*>, _rings);
    FIELD(std::vector<SceneObject*>, _happyFaces, _sadFaces);
    FIELD(SceneObject*, _closedDoor, _openDoor, _tObject, kid1);
    FIELD(TriggerEmitter*, _holeTrigger);
    FIELD(SoundGroup, _dolapSFX, _rollSFX, _plopSFX);
    FIELD(float, _threshold) = 10;

    static constexpr float NOTCH = 30;
    float _pressedTurn = 0;
    bool _canOpen = false;
    float _angle1 = 0, _angle2 = 0, timer = 0;

    void OnCreate() override {
        _holeTrigger->OnEnter("Object", [this](Collider& letter) {
            ReplaceWith(_holeTrigger, _tObject);
            Hide(letter.object);
            _canOpen = true;
            AnswerLater(kid1);
            Answer(kid1, "poke");
            _plopSFX.Play();
        });
        for (Rotator* ring : _rings) {
            ring->onPress += [this, ring] {
                _rollSFX.Play();
                if (!_canOpen) Say(_holeTrigger, "Something is missing here.");
                _pressedTurn = ring->object->turn;
            };
            ring->onRelease += [this, ring] {    // tapped: it goes on by a notch
                if (!IsOver && std::abs(DeltaAngle(ring->object->turn, _pressedTurn)) < 1) TurnTo(ring, ring->object->turn - NOTCH, 0.15f);
            };
        }
    }

    void OnFrame() override {
        if (!_canOpen || IsOver) return;
        _angle1 = Between(0, 1);
        _angle2 = Between(1, 2);
        timer = _angle1 < _threshold && _angle2 < _threshold ? timer + Time::delta : 0;
        if (timer <= 1) return;
        _canOpen = false;
        ReplaceWith(_closedDoor, _openDoor);
        for (Rotator* ring : _rings) ring->isActive = false;
        for (size_t i = 0; i < _sadFaces.size(); ++i) ReplaceWith(_sadFaces[i], _happyFaces[i]);
        _dolapSFX.Play();
        Win(2.6f);
        WaitAndDo(0.7f, [this] { Say(_openDoor, "Hey! It's MY birthday!"); });
    }

    float Between(size_t one, size_t other) const {
        return std::abs(std::remainder(_rings[one]->object->turn - _rings[other]->object->turn, 360.0f));
    }
};
