// A van has lost a wheel. The big doughnut on its roof fits, and a dog loves it. The flat wheel he loves more: it flies.
#include "game/play/Level.h"

class Level27 : public MainLevelBase {
    FIELD(Snapper*, snapper);
    FIELD(Dragger*, spare, dog);
    FIELD(SceneObject*, car, worriedDriver, happyDriver);
    FIELD(std::vector<Picture*>, draggingLines);
    FIELD(SoundGroup, carLoopSFX, carLoudLoopSFX, plopSFX, barkSFX, eatSFX);

    Tween _spin;
    bool _isBitten = false;

    void OnCreate() override {
        carLoopSFX.Play();
        for (Picture* line : draggingLines) {
            MoveLocalBy(line, {0.5f, 0}, 2).SetLoops(FOREVER);
            FadeTo(line, 0, 2).SetLoops(FOREVER);
        }
        snapper->onSnapped += [this](TriggerEmitter*) {
            plopSFX.Play();
            AnswerLater(snapper);
            AnswerLater(car);
            carLoopSFX.StopAll();
            carLoudLoopSFX.Play();
            for (Picture* line : draggingLines) {
                Tweens::Kill(line);
                Hide(line);
            }
            car->turn = 0;
            ReplaceWith(worriedDriver, happyDriver);
            _spin = TurnBy(snapper, 360, 2).SetEase(Ease::Linear).SetLoops(FOREVER, Loop::Add);
            JumpBy(car, {0, 0}, 0.35f, 1, 0.45f).SetLoops(FOREVER);  // as hard as rubber, and as bouncy
            Say(happyDriver, "Boing! It b-b-bounces!");
            WaitAndDo(1.6f, [this] { Bite(); });
        };
        spare->onDragEnded += [this, home = spare->object->at] {
            if (dog->object->IsShown() && dog->isActive && Distance(spare->object->at, home) > 0.5f) Throw();
        };
        dog->onDragEnded += [this, home = dog->object->at] {
            if (Distance(dog->object->at, home) > 0.5f) LetGo();
        };
        GetOrAdd<ShakeDetector>()->onShake += [this] { LetGo(); };       // shaken off
    }

    Task<> Bite() {
        Show(dog);
        barkSFX.Play();
        co_await MoveLocalBy(dog, {2, 0}, 0.5f).From();
        _isBitten = true;
        _spin.Pause();
        eatSFX.Play();
        snapper->Get<Picture>()->Become("doughnut-bitten");
        ReplaceWith(happyDriver, worriedDriver);
        Say(worriedDriver, "Help! He's eating my wheel!");
        WaitAndDo(spare->isActive ? 14 : 0.6f, [this] { LetGo(); });   // it is hard as rubber, after all, or he has seen the disc fly
    }

    // What is round and flat is for dogs.
    void Throw() {
        spare->isActive = false;
        JumpTo(spare, {5, 0.2f}, 1.2f, 1, 1.4f);
        LetGo();
    }

    void LetGo() {
        if (!std::exchange(_isBitten, false)) return;
        dog->isActive = false;
        dog->object->tilt.y = 180;
        barkSFX.Play();
        JumpTo(dog, {5, -2}, 0.5f, 3, 1.5f);
        _spin.Play();
        ReplaceWith(worriedDriver, happyDriver);
        WaitAndDo(0.5f, [this] { Say(happyDriver, "I've got three and a half wheels!"); });
        Win(2.8f);
    }
};
