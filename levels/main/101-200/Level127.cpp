// A wizard changes whoever stands below his wand, one step at a time.
#include "levels/TapPair.h"

class Level127 : public MainLevelBase {
    FIELD(TriggerEmitter*, _te, wand);
    FIELD(Toucher*, podium);
    FIELD(std::vector<Dragger*>, _animals);      // their names are their numbers
    FIELD(std::vector<SceneObject*>, _positions);
    FIELD(std::vector<PictureName>, _animalSprites);
    FIELD(std::vector<float>, _animalScales);
    FIELD(SceneObject*, _wizardArm, orders, gasps, crown, kingHat, king, frog);
    FIELD(SoundGroup, plopSFX, swishSFX);

    std::array<int, 3> _posIndexes{0, 1, 2}, _stateIndexes{0, 1, 2};
    static constexpr const char* COMMENTS[] = {"That's a noodle!", "That's a noodle with legs!", "More! With smoke!", "Nearly! Where are the wings?"};
    int _activeIndex = 1;
    bool _isMoving = false;
    TapPair<int> _taps;

    void OnStart() override {
        _te->OnEnter("CustomTag1", [this](Collider& animal) {
            int n = animal.object->name[0] - '0';
            if (!_isMoving && n != _activeIndex) Change(n);
        });
        wand->OnEnter("CustomTag1", [this](Collider& animal) {
            int n = animal.object->name[0] - '0';
            if (_isMoving) return;
            if (n != _activeIndex) Change(n);
            else Say(_wizardArm, "One spell each! Back to the queue!");
        });
        for (size_t i = 0; i < 3; ++i) _animals[i]->onDragEnded += [this, i] {
            Vec2 at = _animals[i]->object->WorldAt();
            if (Distance(at, _positions[size_t(_posIndexes[i])]->WorldAt()) < 0.1f) Tap(int(i));
            else if (int(i) == _activeIndex) {
                MakeRoom(at);
                bool isStillThere = !_isMoving && Distance(at, _positions[1]->WorldAt()) < 1.5f;
                if (isStillThere) Say(_wizardArm, "One spell each! Back to the queue!");
            }
        };
        podium->onRelease += [this] { MakeRoom(Input::At()); };  // or it is pulled to the next
        podium->onClick += [this] { Tap(_activeIndex); };
    }

    // The one in the middle and another, tapped quickly one after the other, change places, too.
    void Tap(int n) {
        if (_isMoving) return;
        auto first = _taps.Tap(n);
        if (!first) return;
        if (*first == _activeIndex || n == _activeIndex) Change(n == _activeIndex ? *first : n);
        else _taps.Tap(n);                       // two in the queue are no pair
    }

    // Who takes the one in the middle to another, or towards him, makes room for him.
    void MakeRoom(Vec2 at) {
        for (size_t i = 0; i < 3; ++i)
            if (!_isMoving && int(i) != _activeIndex && Distance(at, _animals[i]->object->WorldAt()) < 1.5f) Change(int(i));
    }

    void LetDrag(bool isOn) {
        for (Dragger* animal : _animals) {
            animal->CancelDrag();
            animal->isActive = isOn;             // who takes one meanwhile has him at once when he has arrived
        }
    }

    Task<> Change(int n) {
        _isMoving = true;
        LetDrag(false);
        _posIndexes[size_t(_activeIndex)] = _posIndexes[size_t(n)];
        _posIndexes[size_t(n)] = 1;
        _activeIndex = n;
        for (size_t i = 0; i < 3; ++i) MoveTo(_animals[i], _positions[size_t(_posIndexes[i])]->WorldAt(), 0.3f);
        swishSFX.Play();
        co_await Seconds(0.32f);                 // there are many to come
        bool isLast = _stateIndexes[size_t(n)] == 4;
        LetDrag(!isLast);
        _isMoving = isLast;                      // the next may come while the wand still turns
        co_await TurnTo(_wizardArm, 40, 0.25f);
        _wizardArm->turn = 0;
        plopSFX.Play();
        AnswerLater(_animals[size_t(n)]);
        size_t state = size_t(++_stateIndexes[size_t(n)]);
        SceneObject* picture = _animals[size_t(n)]->object->Part(0);
        picture->Get<Picture>()->Become(_animalSprites[state]);
        picture->scale = Vec2{1, 1} * _animalScales[state];
        if (isLast) TakeOver(_animals[size_t(n)]->object);
        else Say(orders, COMMENTS[state - 1]);
    }

    // Nobody orders a dragon about.
    Task<> TakeOver(SceneObject* dragon) {
        Win(4.6f);
        ReplaceWith(orders, gasps);
        ReplaceWith(kingHat, crown);
        co_await Seconds(0.6f);
        swishSFX.Play();
        co_await JumpTo(crown, dragon->WorldAt() + Vec2{-0.35f, 0.85f}, 0.8f, 1, 0.7f);
        Say(dragon, "Now I give the orders!");
        co_await Seconds(1.2f);
        co_await TurnTo(_wizardArm, -40, 0.3f);  // and this was the first
        plopSFX.Play();
        ReplaceWith(king, frog);
        Juice::Bounce(frog);
    }
};
