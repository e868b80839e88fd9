// A room without a door. Three pieces of a picture open one behind the shelf.
#include "game/play/Level.h"

class Level146 : public MainLevelBase {
    FIELD(SceneObject*, _brokenVase, _openBook, _vaseCrack, _shelf, _openDoor, _partParent, frame, plant, hider, other);
    FIELD(Toucher*, _vase, _book, _door);
    FIELD(std::vector<Dragger*>, _parts);
    FIELD(std::vector<TriggerEmitter*>, _framePositions);
    FIELD(SoundGroup, _popSFX, _plopSFX, _crackSFX, _bookSFX, _slideSFX, _dolapSFX);

    int vaseSteps = 0, puzzlesCompleted = 0;

    void OnCreate() override {
        _vase->onClick += [this] {
            if (vaseSteps++ == 0) {
                Show(_vaseCrack);
                Say(_vase, "Crack! Something rustles in me.");
                return;
            }
            ReplaceWith(_vase, _brokenVase);
            _crackSFX.Play();
        };
        _book->onClick += [this] {
            ReplaceWith(_book, _openBook);
            _bookSFX.Play();
        };
        _door->onClick += [this] {
            if (puzzlesCompleted != 3) return Answer(_door, "poke");  // its frame peeps out
            ReplaceWith(_door, _openDoor);
            _dolapSFX.Play();
            Find();
        };
        for (size_t i = 0; i < _parts.size(); ++i) {
            _parts[i]->onDragStarted += [this, piece = _parts[i]->object] { PickUp(piece); };
            _framePositions[i]->OnEnter("CustomTag" + std::to_string(i + 1), [this, i] { Place(i); });
        }
    }

    // She isn't the only one.
    Task<> Find() {
        Win(4.4f);
        Show(hider);
        Say(hider, "You found me! Now you hide!");
        co_await Seconds(2);
        Show(other);
        co_await MoveBy(other, {0.85f, 0}, 0.5f).SetEase(Ease::OutBack);
        Say(other, "Psst! I'm not here!");
    }

    void PickUp(SceneObject* piece) {
        piece->SetParent(_partParent);
        piece->turn = 0;
        piece->scale = {0.45f, 0.45f};
        piece->Get<Picture>()->order = 50;
        if (piece == _parts[2]->object) AnswerLater(plant);
        _plopSFX.Play();
    }

    void Place(size_t i) {
        Hide(_parts[i]);
        _framePositions[i]->isActive = false;
        Show(_framePositions[i]->object->Part(0));
        AnswerLater(frame);
        _popSFX.Play();
        if (++puzzlesCompleted != 3) return;
        MoveToX(_shelf, -1.15f, 1);
        _slideSFX.Play();
    }
};
