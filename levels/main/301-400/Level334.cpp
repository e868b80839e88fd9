// Fruit lines up by its number: one apple, two cherries, three bananas and very many grapes.
#include "game/play/Level.h"

class Level334 : public MainLevelBase {
    FIELD(Toucher*, appleToucher, cherryToucher, grapeToucher, bananaToucher, submitToucher);
    FIELD(std::vector<SceneObject*>, selectionIndicators);
    FIELD(CharacterAnimController*, sergeant);
    FIELD(SoundGroup, _popSFX);

    std::vector<Toucher*> _counted;

    void OnCreate() override {
        HideAll(selectionIndicators);
        for (Toucher* fruit : {appleToucher, cherryToucher, bananaToucher, grapeToucher}) fruit->onClick += [this, fruit] { Count(fruit); };
        bananaToucher->onRelease += [this] {
            if (Distance(Input::At(), sergeant->object->WorldAt() + Vec2{0, 1.2f}) < 1.2f) Say(sergeant, "Not on duty! … Later.");
        };
        submitToucher->onClick += [this] {
            bool isRight = _counted == std::vector{appleToucher, cherryToucher, bananaToucher, grapeToucher};
            sergeant->PlayAnim(isRight ? "cheering" : "furious");
            Say(sergeant, isRight ? "Left! Right! Left! Juice!" : _counted.size() < 4 ? "Somebody's missing!" : "That's no counting!");
            isRight ? Win(1) : Fail(0);
        };
    }

    // A second tap takes the number back, and who stands behind moves up.
    void Count(Toucher* fruit) {
        _popSFX.Play();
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
