// A room without a door. Three pieces of a picture open one behind the shelf. Who pushes the shelf finds it, too, but somebody
// behind it pushes back, and one has to be quick.
#include "game/play/Level.h"

class Level146 : public MainLevelBase {
    FIELD(SceneObject*, _brokenVase, _openBook, _vaseCrack, _shelf, shelved, _openDoor, _partParent, frame, plant, hider, other);
    FIELD(Toucher*, _vase, _book, _door);
    FIELD(Dragger*, shelfDragger);
    FIELD(std::vector<Dragger*>, _parts);
    FIELD(std::vector<TriggerEmitter*>, _framePositions);
    FIELD(SoundGroup, _popSFX, _plopSFX, _crackSFX, _bookSFX, _slideSFX, _dolapSFX);

    int vaseSteps = 0, puzzlesCompleted = 0, _peeks = 0;
    float _steepFor = 1;
    Vec2 _pressedAt;
    Task<> _peek;

    void OnCreate() override {
        for (Toucher* thing : {_vase, _book}) thing->onPress += [this, thing] { _pressedAt = thing->object->WorldAt(); };
        _vase->onClick += [this] {
            if (IsDragged(_vase)) return;
            if (vaseSteps++ == 0) {
                Show(_vaseCrack);
                Say(_vase, "Crack! Something rustles in me.");
                return;
            }
            Break();
        };
        _vase->Get<Dragger>()->onDragEnded += [this] {
            if (_vase->object->WorldAt().y > -0.8f) Drop();
        };
        _book->onClick += [this] {
            if (IsDragged(_book)) return;
            _openBook->SetWorldAt(_book->object->WorldAt());
            ReplaceWith(_book, _openBook);
            _bookSFX.Play();
        };
        for (SceneObject* book : {_book->object, _openBook}) book->Get<Dragger>()->onDragEnded += [this, book] {
            if (Distance(book->WorldAt(), _shelf->WorldAt()) > 1.5f) return;
            ReplaceWith(book, shelved);          // every secret door has such a book
            if (!IsOver && puzzlesCompleted != 3) _peek = Peek();
        };
        for (SceneObject* wedge : {_vase->object, _book->object, _openBook, plant}) wedge->Get<Dragger>()->onDragEnded += [this, wedge] {
            if (IsDoorHidden() || wedge->WorldAt().x < 0.2f) return;
            _peek.Cancel();                      // it can't be pushed back
            Tweens::Kill(_shelf);
        };
        shelfDragger->onDragStarted += [this] {
            _pressedAt = Input::At();
            _peek.Cancel();
            Tweens::Kill(_shelf);
        };
        shelfDragger->onDragEnded += [this] {
            float way = _shelf->WorldAt().x - shelfDragger->InitialPosition.x;
            if (std::abs(way) > 0.2f) _peek = Peek(way < 0 ? -0.75f : 3.65f);
            else if (Distance(Input::At(), _pressedAt) > 0.7f) Say(_shelf, "It stands on rails!");
        };
        _door->onRelease += [this] {             // tapped, or pulled open
            if (IsDoorHidden()) return Answer(_door, "poke");  // its frame peeps out
            ReplaceWith(_door, _openDoor);
            _dolapSFX.Play();
            Find();
        };
        for (size_t i = 0; i < _parts.size(); ++i) {
            _parts[i]->onDragStarted += [this, piece = _parts[i]->object] { PickUp(piece); };
            _framePositions[i]->OnEnter("CustomTag" + std::to_string(i + 1), [this, i] { Place(i); });
        }
    }

    // On rails it rolls when the phone is tilted on purpose, not when it was so from the beginning, or is shaken.
    void OnFrame() override {
        constexpr float MEANT = 0.3f;
        float before = std::exchange(_steepFor, Input::Acceleration().x < -0.45f ? _steepFor + Time::delta : 0);
        if (before >= MEANT || _steepFor < MEANT || IsOver || !shelfDragger->isActive || shelfDragger->IsDragging) return;
        if (IsDoorHidden()) _peek = Peek();
    }

    void Break() {
        _brokenVase->SetWorldAt(_vase->object->WorldAt() + Vec2{0, -0.4f});
        ReplaceWith(_vase, _brokenVase);
        _crackSFX.Play();
    }

    // From so high up once is enough.
    Task<> Drop() {
        co_await Until([this] { return _vase->object->WorldAt().y < -1.9f || _vase->Get<Dragger>()->IsDragging; });
        if (_vase->object->IsShown() && !_vase->Get<Dragger>()->IsDragging) Break();
    }

    // A finger that slips a little has tapped.
    bool IsDragged(Toucher* thing) const { return Distance(thing->object->WorldAt(), _pressedAt) > 0.7f; }

    bool IsDoorHidden() const { return std::abs(_shelf->WorldAt().x - shelfDragger->InitialPosition.x) < 0.85f; }

    // Somebody doesn't want to be found, but gets tired.
    Task<> Peek(float aside = -0.75f) {
        _slideSFX.Play();
        co_await MoveToX(_shelf, aside, 0.4f);
        ++_peeks;
        co_await Seconds(1.5f * float(_peeks + 1));
        Say(_door, "Hee hee! … Shh!");
        _slideSFX.Play();
        co_await MoveToX(_shelf, 1.45f, 1.4f);
    }

    // She isn't the only one.
    Task<> Find() {
        Win(4.4f);
        _peek.Cancel();
        Tweens::Kill(_shelf);
        shelfDragger->isActive = false;
        MoveToX(_shelf, -1.15f, 0.3f);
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
        _peek.Cancel();
        Tweens::Kill(_shelf);
        shelfDragger->isActive = false;
        MoveToX(_shelf, -1.15f, 1);
        _slideSFX.Play();
    }
};
