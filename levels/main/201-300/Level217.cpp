// A small catfish eats only what is smaller than itself, and grows. The smallest fish pretends to be the biggest.
#include "game/play/Level.h"

class Level217 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, fishes);
    FIELD(TriggerEmitter*, catTriggerEmitter);
    FIELD(Toucher*, _puffed);
    FIELD(SoundGroup, _eatSFX, _hissSFX);

    int _counter = 0;
    Vec2 _puffedAt;

    void OnCreate() override {
        for (SceneObject* fish : fishes) {
            Bob(fish);
            fish->Get<Dragger>()->onDragEnded += [this] { EatWhatIsNear(); };
        }
        Bob(_puffed->object);
        _puffed->Get<Dragger>()->onDragStarted += [this] { _puffedAt = _puffed->object->WorldAt(); };
        _puffed->onClick += [this] {
            if (Distance(_puffed->object->WorldAt(), _puffedAt) > 1.3f) return;  // carried, not poked
            _hissSFX.Play();
            fishes[0]->SetWorldAt(_puffed->object->WorldAt());
            ReplaceWith(_puffed, fishes[0]);
        };
        catTriggerEmitter->Get<Dragger>()->onDrag += [this] {  // some drive him from one to the next without letting go
            if (IsOver || !fishes[_counter]->IsShown()) return;
            auto* next = fishes[_counter]->Get<Collider>();
            if (next->Overlaps(*catTriggerEmitter->Get<Collider>())) Eat(*next);
        };
        catTriggerEmitter->Get<Dragger>()->onDragEnded += [this] { EatWhatIsNear(); };
        catTriggerEmitter->Get<Dragger>()->onDragEnded += [this] {  // the prickles keep him off, so that they can still be poked
            if (!_puffed->object->IsShown() || Distance(catTriggerEmitter->object->WorldAt(), _puffed->object->WorldAt()) > 1.3f) return;
            Answer(_puffed, "catTriggerEmitter");
            MoveTo(catTriggerEmitter, {-1.5f, -1.1f}, 0.4f).SetEase(Ease::OutBack);
        };
        catTriggerEmitter->onTriggerEnter2D += [this](Collider& other) {
            auto fish = std::ranges::find(fishes, other.object);
            if (fish == fishes.end() || IsOver) return;
            if (_counter == fish - fishes.begin()) Eat(other);
            else Vanish(other.object);
        };
    }

    void Bob(SceneObject* fish) {
        MoveBy(fish, {0, 0.1f}, 1).SetEase(Ease::InOutQuad).SetLoops(FOREVER, Loop::Yoyo).SetDelay(Random::Value());
        fish->Get<Dragger>()->onDragStarted += [fish] { Tweens::Kill(fish); };
    }

    // The areas are small, so that he gets past the big ones. What he may eat counts as soon as their fins meet.
    void EatWhatIsNear() {
        if (IsOver || !fishes[_counter]->IsShown()) return;
        constexpr Vec2 BESIDE{0.2f, 0.2f};
        Rect his = DrawnInWorld(*catTriggerEmitter->object);
        if (Rect{his.min - BESIDE, his.max + BESIDE}.Overlaps(DrawnInWorld(*fishes[_counter]))) Eat(*fishes[_counter]->Get<Collider>());
    }

    void Eat(Collider& fish) {
        fish.SetEnabled(false);                  // eaten once
        fish.Get<Dragger>()->isActive = false;   // brought to him, or fetched
        _eatSFX.Play();
        MoveTo(fish.object, catTriggerEmitter->object->WorldAt(), 0.5f);
        ScaleTo(fish.object, 0, 0.5f).SetEase(Ease::InBack);
        ScaleBy(catTriggerEmitter, {0.1f, 0.1f}, ++_counter == 1 ? 0.7f : 1).SetEase(Ease::OutBack);
        if (_counter != 4) return;
        Win(3);
        Say(catTriggerEmitter, "And what's for pudding? … You?");
        WaitAndDo(1.7f, [this] {                 // he comes to the glass
            catTriggerEmitter->Get<Dragger>()->isActive = false;
            MoveTo(catTriggerEmitter, {-2.1f, -0.5f}, 1).SetEase(Ease::InQuad);
            ScaleTo(catTriggerEmitter, 3, 1).SetEase(Ease::InQuad);
        });
    }

    void Vanish(SceneObject* fish) {
        Fail(1);
        fish->Get<Dragger>()->isActive = false;  // he stays where he had his meal
        Say(fish, "Burp. I was bigger!");
        catTriggerEmitter->Get<Dragger>()->CancelDrag();
        MoveTo(catTriggerEmitter, fish->WorldAt(), 1);
        ScaleTo(catTriggerEmitter, 0, 1);
    }
};
