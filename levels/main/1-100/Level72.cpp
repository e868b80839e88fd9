// Nobody may overtake across a solid line. A dashed one lies where nobody looks for it.
#include "levels/TapPair.h"

class Level72 : public MainLevelBase {
    FIELD(CharacterAnimController*, _mirsaAnimController);
    FIELD(SceneObject*, _bg, _refPos);
    FIELD(TriggerEmitter*, _dashedLine);
    FIELD(Dragger*, _staightLine, dashes, snip);
    FIELD(SceneObject*, _car);
    FIELD(std::vector<SceneObject*>, _carPositions);
    FIELD(SceneObject*, _bus, _busPos, _unlem, snail);
    FIELD(SoundGroup, carHornSFX, lineSlideSFX, fastCarSFX);

    Vec2 _bgSp;
    Tween _scroll;
    Sound _horn;
    TapPair<Dragger*> _taps;

    void OnStart() override {
        _horn = carHornSFX.Start();
        _bgSp = _bg->WorldAt();
        _mirsaAnimController->PlayStandardAnim("level54_mirsa_angry");
        Scroll(1);
        _dashedLine->OnEnter("Object", [this] { Swap(); });
        snip->onDragEnded += [this] {            // cut through or into pieces, it's a dashed one, too
            if (_staightLine->isActive && snip->object->WorldAt().y > _staightLine->InitialPosition.y - 0.4f) Swap();
        };
        snip->onDrag += [this] {                 // in passing, too
            if (_staightLine->isActive && snip->object->WorldAt().y > _staightLine->InitialPosition.y) Swap();
        };
        dashes->onDragEnded += [this] {          // off the coupon is enough
            if (dashes->isActive && dashes->object->WorldAt().y > dashes->InitialPosition.y + 0.35f) Swap();
            else Tap(dashes);
        };
        _staightLine->onDragEnded += [this] {
            float y = _staightLine->object->WorldAt().y;
            if (_staightLine->isActive && (y < -2.1f || y > -0.3f)) return Swap();  // off the road is enough
            Tap(_staightLine);
            if (!_staightLine->isActive) return;
            if (_staightLine->WayFromHome() < 0.1f) return Answer(_staightLine, "poke");  // rubbed
            WaitAndDo(0.6f, [this] {
                if (_staightLine->isActive) Say(_staightLine, "I'm back. And still solid!");
            });
        };
    }

    void Scroll(float speed) {
        _scroll = MoveToX(_bg, _refPos->WorldAt().x, speed).SetSpeedBased().SetEase(Ease::Linear).SetLoops(FOREVER);
    }

    // Both lines, quickly one after the other, change places, too.
    void Tap(Dragger* line) {
        if (_taps.Tap(line) && line->isActive) Swap();
    }

    void Swap() {
        _staightLine->isActive = false;
        _dashedLine->SetEnabled(false);
        _staightLine->CancelDrag();
        dashes->isActive = false;
        dashes->CancelDrag();
        float dashed = dashes->InitialPosition.y;
        MoveToY(_dashedLine, _staightLine->InitialPosition.y, 0.2f);
        MoveToY(_staightLine, dashed, 0.2f);
        for (Shape* dash : _dashedLine->object->GetInParts<Shape>()) dash->color = WHITE;  // as on a road
        _staightLine->Get<Shape>()->color = Color::Hex(0x9B9B9B);
        lineSlideSFX.Play();
        _mirsaAnimController->PlayStandardAnim("level54_mirsa_slightly_angry");
        Hide(_unlem);
        _horn.Stop();
        Overtake();
    }

    Task<> Overtake() {
        co_await MoveTo(_car, _carPositions[0]->WorldAt(), 1).SetEase(Ease::Linear);
        _scroll.Kill();
        _bg->SetWorldAt(_bgSp);
        Scroll(4);
        MoveToX(_bus, _busPos->WorldAt().x, 2).SetEase(Ease::InSine);
        fastCarSFX.Play();
        _mirsaAnimController->PlayStandardAnim("driving");
        Win(4.8f);
        co_await MoveTo(_car, _carPositions[1]->WorldAt(), 2).SetEase(Ease::Linear);
        co_await MoveTo(_car, _carPositions[2]->WorldAt(), 0.7f).SetEase(Ease::Linear);
        Show(snail);                             // there's always somebody
        co_await MoveBy(snail, {2, 0}, 0.6f).From().SetEase(Ease::OutSine);
        _scroll.Kill();
        Scroll(0.3f);
        carHornSFX.Play();
        _mirsaAnimController->PlayStandardAnim("level54_mirsa_angry");
        Say(snail, "No hurry!");
    }
};
