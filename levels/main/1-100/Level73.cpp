// Meteors fly towards the last dinosaurs. Mountains grow, if somebody helps them.
#include "game/play/Level.h"

class Level73 : public MainLevelBase {
    FIELD(Swiper*, _lowMountain);
    FIELD(SceneObject*, _highMountain);
    FIELD(std::vector<TriggerEmitter*>, _meteors);
    FIELD(std::vector<SceneObject*>, _explosions, plasters, dinosaurs);
    FIELD(SoundGroup, swipeSFX, explosionSFX);

    int _counter = 0;
    Sequence _flight;

    void OnCreate() override {
        _lowMountain->swipeOptions[0].onSwiped += [this] { Grow(); };
        for (size_t sideways : {1, 2})
            _lowMountain->swipeOptions[sideways].onSwiped += [this] { Say(_lowMountain, "I can't walk. I can only grow!"); };
        _lowMountain->Get<Pincher>()->onPinch += [this](float ratio) {
            if (ratio > 0.5f) Grow();
        };
        for (SceneObject* one : dinosaurs)
            one->Get<Dragger>()->onDragEnded += [this, one] {  // they won't be moved out of the way
                if (Distance(one->WorldAt(), _lowMountain->object->WorldAt()) > 1.1f) Answer(one, "poke");
            };
        for (size_t i = 0; i < _meteors.size(); ++i) {
            Vec2 right = _meteors[i]->object->World().x;
            _flight.Join(MoveBy(_meteors[i], Normalized(right) * -10, 15).SetEase(Ease::Linear));
            _meteors[i]->OnEnter("CustomTag1", [this, i] {
                Explode(i);
                _flight.Kill();
                Say(dinosaurs.back(), "So it wasn't a star …");
                Fail(0.5f);
            });
            _meteors[i]->OnEnter("CustomTag2", [this, i] {
                Explode(i);
                WaitAndDo(0.5f, [this, i] { ReplaceWith(_explosions[i], plasters[i]); });  // a brave mountain
                if (++_counter != int(_meteors.size())) return;
                Say(dinosaurs.back(), "Did you hear something?");
                Win(2);
            });
        }
    }

    void Grow() {
        if (!_lowMountain->object->IsShown()) return;
        ReplaceWith(_lowMountain, _highMountain);
        swipeSFX.Play();
    }

    void Explode(size_t i) {
        _explosions[i]->SetParent(object);
        Show(_explosions[i]);
        Hide(_meteors[i]);
        explosionSFX.Play();
    }
};
