// The cat is late for breakfast: three lanes, three meals, and things in the way. Each meal makes it rounder, and the last one
// has plans of its own.
#include "game/play/Level.h"

class Level50 : public MainLevelBase {
    FIELD(Swiper*, catSwiper, roadSwiper);   // a swipe counts wherever it is made
    FIELD(Toucher*, road);
    FIELD(SceneObject*, running, full, dizzy);
    FIELD(std::vector<SceneObject*>, obstacles, meals, eaten);
    FIELD(SoundGroup, catDrinkingSFX, catEatingSFX, bumpSFX);

    int _catPos = 0, _counter = 0;
    Vec2 _pressedAt;
    std::vector<Tween> _obstacleTweens;

    void OnCreate() override {
        for (SceneObject* obstacle : obstacles) _obstacleTweens.push_back(MoveToX(obstacle, -5, 1.5f).SetSpeedBased().SetEase(Ease::Linear));
        for (Swiper* swiper : {catSwiper, roadSwiper}) {
            swiper->swipeOptions.at(0).onSwiped += [this] { ChangeLane(1); };
            swiper->swipeOptions.at(1).onSwiped += [this] { ChangeLane(-1); };
        }
        road->onPress += [this] { _pressedAt = Input::At(); };
        road->onClick += [this] {                // a tap on another lane leads there, too
            float way = Input::At().y - catSwiper->object->WorldAt().y;
            if (Distance(Input::At(), _pressedAt) < 0.2f && std::abs(way) > 0.8f) ChangeLane(way > 0 ? 1 : -1);
        };
        catSwiper->Get<TriggerEmitter>()->onTriggerEnter2D += [this](Collider& other) {
            if (other.HasTag("CustomTag1")) Stumble(other);
            if (other.HasTag("CustomTag2")) Eat(other);
        };
    }

    void ChangeLane(int step) {
        if (_catPos == step) return;
        _catPos += step;
        SceneObject* cat = catSwiper->object;
        cat->SetWorldAt(cat->WorldAt() + Vec2{0, 1.75f * float(step)});
    }

    void Stumble(Collider& over) {
        bumpSFX.Play();
        Lose(over.object->name == "pepper" ? "Hot! Hot! HOT!" : "Ouch!");
    }

    void Lose(const char* words) {
        catSwiper->Get<TriggerEmitter>()->isActive = false;
        SitDown(dizzy);
        Say(dizzy, words);
        Fail(0);
    }

    void SitDown(SceneObject* cat) {
        for (Tween& tween : _obstacleTweens) tween.Kill();
        ReplaceWith(running, cat);
    }

    void Eat(Collider& food) {
        Hide(food.object->Parent());
        if (++_counter > 3) return;
        Show(eaten.at(size_t(_counter - 1)));
        (_counter == 2 ? catDrinkingSFX : catEatingSFX).Play();
        ScaleTo(running, {1 + 0.15f * float(_counter), 1 + 0.08f * float(_counter)}, 0.2f).SetEase(Ease::OutBack);
        if (_counter < 3) return;
        Win(0);
        SitDown(full);
    }

    // Who has missed a meal can't eat three any more.
    void OnFrame() override {
        bool hasMissed = std::any_of(meals.begin(), meals.end(), [](SceneObject* meal) { return meal->IsShown() && meal->WorldAt().x < -2.9f; });
        if (!IsOver && hasMissed) Lose("My breakfast!");
    }
};
