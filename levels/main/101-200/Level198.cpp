// Boxes that send their neighbours back whenever one is pushed over. Only a leaning ship brings them all to one side.
#include "game/GameManager.h"
#include "game/play/Level.h"

class Level198 : public LevelBase {
    FIELD(std::vector<Swiper*>, _boxes);
    FIELD(SoundGroup, _slideSFX);

    void OnStart() override {
        for (size_t i = 0; i < _boxes.size(); ++i) {
            _boxes[i]->swipeOptions[0].onSwiped += [this, i] { Push(i, 1); };
            _boxes[i]->swipeOptions[1].onSwiped += [this, i] { Push(i, -1); };
        }
    }

    void Push(size_t i, float to) {
        if (IsOver || _boxes[i]->object->WorldAt().x * to > 0) return;
        _slideSFX.Play();
        MoveToX(_boxes[i], to, 1);
        if (i > 0) MoveToX(_boxes[i - 1], -to, 1);
        if (i + 1 < _boxes.size()) MoveToX(_boxes[i + 1], -to, 1);
    }

    void OnFrame() override {
        if (IsOver || GameManager::IsGamePaused()) return;
        // A phone that is tilted far enough is as good as a turned one.
        float slope = Input::Acceleration().x;
        if (Input::orientation == Orientation::Left || slope < -0.6f) SlideAll(-1);
        else if (Input::orientation == Orientation::Right || slope > 0.6f) SlideAll(1);
    }

    void SlideAll(float to) {
        for (Swiper* box : _boxes) {
            box->isActive = false;
            MoveToX(box, to, 1);
        }
        _slideSFX.Play();
        Win(1.5f);
    }
};
