// Which egg is raw? Let them fall: unscrew their shelf, or turn or shake the phone.
#include "game/play/Level.h"

class Level37 : public MainLevelBase {
    struct Egg {
        FIELD(SceneObject*, transform, cracked);
        FIELD(Vec2, finalPosition);
        FIELD(float, finalRotation);
    };
    FIELD(Toucher*, leftLeg, rightLeg);
    FIELD(SceneObject*, leftScrew, rightScrew, shelf, board, leftRotatePoint, rightRotatePoint, fallScrew, rawEgg, tears);
    FIELD(Toucher*, crackedEgg);
    FIELD(std::vector<Egg>, eggs);
    FIELD(SoundGroup, eggCrackSFX, rollingEggSFX, screwSFX);

    int _leftCounter = 0, _rightCounter = 0;
    float _slanting = 0, _held = 0, _shaken = 0;  // seconds

    void OnCreate() override {
        leftLeg->onPress += [this] { Unscrew(_leftCounter, false); };
        rightLeg->onPress += [this] { Unscrew(_rightCounter, true); };
        crackedEgg->onClick += [this] {
            for (Egg& egg : eggs)
                if (egg.cracked) MoveBy(egg.transform, {(crackedEgg->object->WorldAt().x - egg.finalPosition.x) * 0.15f, 0}, 0.5f);
            Say(eggs[1].transform, "Group hug!");
            WaitAndDo(1.4f, [this] {
                Show(tears);
                Say(eggs[4].transform, "I'm not crying!");
            });
            Win(3);
        };
        for (Egg& egg : eggs) {
            auto* dragger = egg.transform->Get<Dragger>();
            dragger->onDragEnded += [&egg, home = egg.transform->at] {
                if (Distance(egg.transform->at, home) > 0.4f) Say(egg.transform, "We're a gang. We only fall together!");
            };
        }
        shelf->Get<ShakeDetector>()->onShake += [this] {
            if (_leftCounter > 1 || _rightCounter > 1) return;
            if (_shaken == 0) {
                ShakeTurn(shelf, 0.4f, 3);
                Answer(rawEgg, "shake");
            }
            _shaken += Time::delta;
            if (_shaken < 0.6f) return;          // shaken on, or once more
            _leftCounter = _rightCounter = 2;
            Fall(true);
            Say(rawEgg, "Eek! I mean … ha!");
        };
    }

    void OnFrame() override {
        bool isRight = rightLeg->IsPressing;
        _held = isRight || leftLeg->IsPressing ? _held + Time::delta : 0;
        int& counter = isRight ? _rightCounter : _leftCounter;
        if (_held > 0.8f && counter == 1) Unscrew(counter, isRight);  // a finger that goes on turning

        float slope = Input::Acceleration().x;
        bool isSlanting = std::abs(slope) > 0.45f || Input::orientation != Orientation::Upright;
        _slanting = isSlanting ? _slanting + Time::delta : 0;
        if (_slanting < 1.5f || _leftCounter > 1 || _rightCounter > 1) return;
        _leftCounter = _rightCounter = 2;        // they are too heavy for the lower screw
        Fall(slope >= 0);
    }

    void Unscrew(int& counter, bool isRight) {
        screwSFX.Play();
        SceneObject* screw = isRight ? rightScrew : leftScrew;
        TurnBy(screw, -225, 0.2f);
        ScaleTo(screw, 1.3f, 0.2f);              // it comes out
        if (++counter == 1) {
            ShakeTurn(shelf, 0.4f, 3);
            Say(rawEgg, "Who's turning?");
        }
        if (counter == 2) Fall(isRight);
    }

    void Fall(bool isRight) {
        float side = isRight ? 1 : -1;
        AnswerLater(board);
        SceneObject* pivot = isRight ? leftRotatePoint : rightRotatePoint;
        (isRight ? rightLeg : leftLeg)->object->SetParent(shelf);
        Hide(isRight ? rightScrew : leftScrew);
        shelf->SetParent(pivot);
        TurnTo(pivot, -30 * side, 0.5f);
        fallScrew->SetWorldAt({2.4f * side, -2.4f});
        if (!isRight) fallScrew->tilt.y = 180;
        Show(fallScrew);
        rollingEggSFX.Play();
        for (Egg& egg : eggs) Roll(egg, side);
    }

    static Tween Spin(SceneObject* egg, float degrees) {
        return TurnBy(egg, degrees, 540).SetSpeedBased().SetEase(Ease::Linear).SetLoops(FOREVER, Loop::Add);
    }

    Task<> Roll(Egg& egg, float side) {
        egg.transform->Get<Dragger>()->CancelDrag();
        egg.transform->Get<Dragger>()->isActive = false;
        Tween spin = Spin(egg.transform, -60 * side);
        co_await MoveLocalToX(egg.transform, 4 * side, 4).SetSpeedBased().SetEase(Ease::Linear);
        spin.Kill();
        egg.transform->SetParent(nullptr);   // off the shelf, which may tip once more
        spin = Spin(egg.transform, 60 * side);
        co_await MoveToY(egg.transform, egg.finalPosition.y, 0.2f);
        if (egg.cracked) Show(egg.cracked);
        co_await MoveTo(egg.transform, egg.finalPosition, 3).SetSpeedBased();
        spin.Kill();
        if (egg.cracked) co_return;
        Hide(rawEgg);
        crackedEgg->object->turn = egg.finalRotation;
        Show(crackedEgg);
        eggCrackSFX.Play();
    }
};
