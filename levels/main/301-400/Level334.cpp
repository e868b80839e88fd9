// Fruit lines up by its number: one apple, two cherries, three bananas and very many grapes.
#include "game/play/Level.h"

class Level334 : public MainLevelBase {
    FIELD(Toucher*, appleToucher, cherryToucher, grapeToucher, bananaToucher, submitToucher);
    FIELD(std::vector<SceneObject*>, selectionIndicators);
    FIELD(CharacterAnimController*, sergeant);
    FIELD(SceneObject*, juice);
    FIELD(SoundGroup, _popSFX);

    std::vector<Toucher*> _counted;
    double _lastTap = -1;
    Vec2 _lastAt;

    void OnCreate() override {
        HideAll(selectionIndicators);
        for (Toucher* fruit : {appleToucher, cherryToucher, bananaToucher, grapeToucher}) fruit->onRelease += [this, fruit] {
            if (Input::IsAt(fruit, 0.9f)) Count(fruit);
            else if (fruit == bananaToucher && Distance(Input::At(), sergeant->object->WorldAt() + Vec2{0, 1.2f}) < 1.2f) Say(sergeant, "Not on duty! … Later.");
            else Say(fruit, "We stand where we stand, sir! Just count us.");
        };
        const std::vector order{appleToucher, cherryToucher, bananaToucher, grapeToucher};
        sergeant->object->Get<Toucher>()->onClick += [this, order] {  // who reports to him has finished as well
            if (_counted == order && !IsOver) March();
        };
        submitToucher->onClick += [this, order] {
            if (_counted == order) return void(March());
            constexpr std::array WORDS{"Who of you is ONE?", "ONE! … And who are TWO?", "ONE! TWO! … And who are THREE?"};
            size_t right = size_t(std::ranges::mismatch(_counted, order).in1 - _counted.begin());
            sergeant->PlayAnim("furious");
            Say(sergeant, _counted.size() < 4 ? "Somebody's missing!" : WORDS[right]);
            if (_counted.size() == 4 || (right == 0 && !_counted.empty())) Fail(0);  // who has begun well, or not yet, may go on
        };
    }

    // Off they go behind the hill, one after the other, and come back as they are needed.
    Task<> March() {
        Win(4.2f);
        HideAll(selectionIndicators);
        sergeant->PlayAnim("cheering");
        Say(sergeant, "Left! Right! Left! Juice!");
        for (Toucher* fruit : _counted) {
            fruit->isActive = false;
            _popSFX.Play();
            JumpTo(fruit, {4.5f, -1.6f}, 0.35f, 5, 1.5f);
            co_await Seconds(0.3f);
        }
        co_await Seconds(1.1f);
        Show(juice);
        _popSFX.Play();
        co_await JumpTo(juice, {0.9f, -1.6f}, 0.35f, 4, 1);
        Say(juice, "All present, sir!");
    }

    // A second tap takes the number back, and who stands behind moves up. Unless somebody counts it aloud: two taps for
    // the cherries, three for the bananas, one after the other or each on another fruit.
    void Count(Toucher* fruit) {
        _popSFX.Play();
        double since = Time::now - std::exchange(_lastTap, Time::now);
        float way = Distance(std::exchange(_lastAt, Input::At()), Input::At());
        bool isAloud = since < (way > 0.2f ? 3 : 1.5);
        size_t place = fruit == cherryToucher ? 2 : fruit == bananaToucher ? 3 : 4;
        if (isAloud && _counted.size() == place && _counted.back() == fruit) return;
        if (std::erase(_counted, fruit)) Say(fruit, "I wasn't ready, sir!");
        else _counted.push_back(fruit);
        HideAll(selectionIndicators);
        for (size_t i = 0; i < _counted.size(); ++i) PlaceSelectionIndicator(selectionIndicators[i], _counted[i]);
    }

    void PlaceSelectionIndicator(SceneObject* number, Toucher* fruit) {
        Show(number);
        number->SetWorldAt(fruit->object->WorldAt());
    }
};
