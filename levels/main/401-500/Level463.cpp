// A car that only knows reverse, since its gear stick is gone. One of two children is sucking it.
#include "game/play/Level.h"

class Level463 : public MainLevelBase {
    FIELD(SceneObject*, car, socket, fitted, gearOne, granny, betty, dancer);
    FIELD(ZaffiAnimController*, sucker);
    FIELD(TriggerEmitter*, carHandle);
    FIELD(Toucher*, btnGo, sign);
    FIELD(SoundGroup, _carHornSFX, _carPassSFX, _thudSFX, _engineSFX);

    bool isHandleRight = false, _isWarned = false;

    void OnStart() override {
        btnGo->onPress += [this] { Go(); };
        car->Get<Toucher>()->onRelease += [this] {   // a push or a tap starts it, too
            if (isHandleRight && btnGo->isActive) Go();
            else if (Input::At().x < -1) Answer(socket, "poke");   // pushed to the disco
        };
        sign->onRelease += [this] {              // the disco can't come to her either
            if (!isHandleRight && Input::At().x > 0) Answer(socket, "poke");
        };
        carHandle->onTriggerEnter2D += [this](Collider& other) {
            if (other.object != socket) return;
            auto* dragger = carHandle->Get<Dragger>();
            dragger->CancelDrag(false);
            dragger->isActive = false;
            carHandle->isActive = false;
            ReplaceWith(carHandle, fitted);
            MoveLocalBy(fitted, {0, -0.42f}, 0.4f);
            isHandleRight = true;
            _thudSFX.Play();
            Show(gearOne);
            sucker->PlayAnim("relieved");
            Say(granny, "My gear stick! Why is it sticky?");
        };
    }

    void Go() {
        if (!isHandleRight && !std::exchange(_isWarned, true)) {
            _engineSFX.Play();
            btnGo->isActive = false;             // a second tap of the same finger is no second start
            MoveBy(car, {0.35f, 0}, 0.3f).OnComplete([this] { btnGo->isActive = true; });
            Say(granny, "Whoa! That's backwards! Where's my gear stick?");
            return;
        }
        btnGo->isActive = carHandle->Get<Dragger>()->isActive = false;
        _carHornSFX.Play();
        _carPassSFX.Play();
        Say(granny, isHandleRight ? "Yippee!" : "Not agaaain!");
        MoveToX(car, isHandleRight ? -5 : 5, 2).SetEase(isHandleRight ? Ease::InQuad : Ease::Linear).OnComplete([this] {
            if (!isHandleRight) {
                Say(betty, "There she goes, backwards! What's that in your mouth, Zaffi?");
                Fail(0.8f);
                return;
            }
            Show(dancer);
            betty->GetInParts<CharacterAnimController>()[0]->PlayAnim("dancing");
            sucker->PlayAnim("dancing");
            Say(dancer, "Move over, kids!");
            Win(2.4f);
        });
    }
};
