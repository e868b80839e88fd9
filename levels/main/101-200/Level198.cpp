// Boxes that send their neighbours back whenever one is pushed over. Only a leaning ship brings them all to one side.
#include "game/GameManager.h"
#include "game/play/Level.h"

class Level198 : public MainLevelBase {
    FIELD(std::vector<Swiper*>, _boxes);
    FIELD(SoundGroup, _slideSFX, bangSFX);
    FIELD(SceneObject*, captain, buoy, rum, bang);

    float _slopeLasts = 0, _calmLasts = 0;       // a mere shake doesn't lean a ship
    bool _hasCreaked = false;
    int _pushes = 0;

    void OnStart() override {
        for (size_t i = 0; i < _boxes.size(); ++i) {
            _boxes[i]->swipeOptions[0].onSwiped += [this, i] { Push(i, 1); };
            _boxes[i]->swipeOptions[1].onSwiped += [this, i] { Push(i, -1); };
        }
    }

    void Push(size_t i, float to) {
        if (IsOver) return;
        if (_boxes[i]->object->WorldAt().x * to > 0) {       // it's there already
            ShakeTurn(_boxes[i], 0.3f, 5);
            Answer(_boxes[i], "poke");
            return;
        }
        _slideSFX.Play();
        MoveToX(_boxes[i], to, 1);
        if (i > 0) MoveToX(_boxes[i - 1], -to, 1);
        if (i + 1 < _boxes.size()) MoveToX(_boxes[i + 1], -to, 1);
        static constexpr std::array<const char*, 3> WORDS = {"We're a pair. I go where you don't.", "We've been here before.", "It's no use pushing. Ask the sea."};
        size_t neighbour = i > 0 ? i - 1 : i + 1;
        Say(_boxes[neighbour], WORDS[size_t(_pushes++) % WORDS.size()]);
    }

    void OnFrame() override {
        if (IsOver || GameManager::IsGamePaused()) return;
        // A phone that clearly leans, by 14 degrees, is as good as a turned one.
        float slope = Input::Acceleration().x;
        _slopeLasts = std::abs(slope) > 0.24f ? _slopeLasts + Time::delta : 0;
        _calmLasts = std::abs(slope) < 0.08f ? _calmLasts + Time::delta : 0;
        if (std::abs(slope) > 0.12f) Creak();
        else if (_calmLasts > 0.5f) _hasCreaked = false;
        bool isSloping = _slopeLasts > 0.35f;
        if (Input::orientation == Orientation::Left || (isSloping && slope < 0)) SlideAll(-1);
        else if (Input::orientation == Orientation::Right || (isSloping && slope > 0)) SlideAll(1);
    }

    // Half the way there: the boxes begin to wobble.
    void Creak() {
        if (std::exchange(_hasCreaked, true)) return;
        for (Swiper* box : _boxes) ShakeTurn(box, 0.5f, 5);
        _slideSFX.Play();
        Say(captain, "Whoa! Did the ship move?");
    }

    void SlideAll(float to) {
        for (Swiper* box : _boxes) {
            box->isActive = false;
            MoveToX(box, to, 1);
        }
        MoveToX(captain, to * 2.05f, 1);
        Say(captain, "Not ME!");
        WaitAndDo(1, [this, to] {                // for his temper
            buoy->Get<Drawable>()->order = 6;
            JumpTo(buoy, {to * 2.05f, -2.95f}, 1.2f, 1, 0.6f);
            ScaleTo(buoy, 1.5f, 0.6f);
        });
        _slideSFX.Play();
        Win(5);
        Explode(-to);
    }

    // Tidy it stays, whatever happens.
    Task<> Explode(float to) {
        co_await Seconds(1.9f);
        Say(rum, "Tick. NOT joking.");
        co_await Seconds(1.1f);
        bang->SetWorldAt(rum->WorldAt());
        Hide(rum);
        Show(bang);
        bangSFX.Play();
        for (Swiper* box : _boxes) {
            TurnBy(box, -360 * to, 0.7f);
            JumpTo(box, {to, box->object->WorldAt().y}, 0.8f, 1, 0.7f);
        }
        co_await Seconds(0.7f);
        Hide(bang);
        Say(captain, "Hm. Still tidy.");
    }
};
