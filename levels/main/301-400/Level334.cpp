// Fruit lines up by its number: one apple, two cherries, three bananas and very many grapes.
#include "game/play/Level.h"

class Level334 : public MainLevelBase {
    FIELD(Toucher*, appleToucher, cherryToucher, grapeToucher, bananaToucher, submitToucher);
    FIELD(std::vector<SceneObject*>, selectionIndicators);
    FIELD(CharacterAnimController*, sergeant);
    FIELD(SoundGroup, _popSFX);

    int _selectionIndex = 0;
    bool _correctOrder = true;

    void OnCreate() override {
        HideAll(selectionIndicators);
        Expect(appleToucher, 0);
        Expect(cherryToucher, 1);
        Expect(bananaToucher, 2);
        Expect(grapeToucher, 3);
        bananaToucher->onRelease += [this] {
            if (Distance(Input::At(), sergeant->object->WorldAt() + Vec2{0, 1.2f}) < 1.2f) Say(sergeant, "Not on duty! … Later.");
        };
        submitToucher->onClick += [this] {
            bool isRight = _selectionIndex == 4 && _correctOrder;
            sergeant->PlayAnim(isRight ? "cheering" : "furious");
            Say(sergeant, isRight ? "Left! Right! Left! Juice!" : _selectionIndex < 4 ? "Somebody's missing!" : "That's no counting!");
            isRight ? Win(1) : Fail(0);
        };
    }

    void Expect(Toucher* fruit, int position) {
        fruit->onClick += [this, fruit, position] {
            _popSFX.Play();
            fruit->isActive = false;
            _correctOrder = _correctOrder && _selectionIndex == position;
            PlaceSelectionIndicator(fruit);
            ++_selectionIndex;
        };
    }

    void PlaceSelectionIndicator(Toucher* fruit) {
        SceneObject* number = selectionIndicators[size_t(_selectionIndex)];
        Show(number);
        number->SetWorldAt(fruit->object->WorldAt());
    }
};
