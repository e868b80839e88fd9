// A space dog without a helmet, and a goldfish in a bowl of just the right size.
#include "game/play/Level.h"

class Level276 : public MainLevelBase {
    FIELD(DrZaradAnimController*, _drZaradAnimController);
    FIELD(AstroDogAnimController*, _astroAnimController);
    FIELD(TriggerEmitter*, _bowlFull, _astro);
    FIELD(SceneObject*, _bowlEmpty, _emptyGlass, _fullGlass, _bowlHelmet, _tableOpened, rocket);
    FIELD(Toucher*, _tableClosed);
    FIELD(Dragger*, bucket, _bowlWithSplash);
    FIELD(SoundGroup, _waterSFX, _popSFX, _drawerSFX);

    void OnStart() override {
        _astroAnimController->PlayStandardAnim("level174_astrodog_sad");
        _drZaradAnimController->PlayStandardAnim("level174_drzanth_worried");
        bucket->onDragEnded += [this] {
            if (!IsOver && Distance(bucket->object->WorldAt(), _astro->object->WorldAt()) < 1.4f) TryOn();
        };
        _tableClosed->onPress += [this] {
            ReplaceWith(_tableClosed, _tableOpened);
            _drawerSFX.Play();
        };
        _bowlFull->OnEnter("Object", [this](Collider& glass) { Pour(glass.object); });
        _astro->OnEnter("Object2", [this](Collider& bowl) {
            ReplaceWith(bowl.object, _bowlHelmet);
            _astroAnimController->PlayStandardAnim("level174_astrodog_happy");
            _drZaradAnimController->PlayStandardAnim("level174_drzanth_happy");
            _popSFX.Play();
            rocket->Get<TweenAnimation>()->Kill();
            TakeOff();
        });
    }

    // It is a helmet. From the outside.
    Task<> TryOn() {
        bucket->CancelDrag(false);
        bucket->isActive = false;
        TurnTo(bucket, 180, 0.2f);
        ScaleTo(bucket, 1.7f, 0.2f);
        co_await MoveTo(bucket, _astro->object->WorldAt() + Vec2{0, 0.45f}, 0.2f);
        Answer(_astro, "bucket");
        for (SceneObject* walker : {_astro->object, bucket->object}) JumpBy(walker, {-0.5f, 0}, 0.2f, 2, 0.7f);
        co_await Seconds(0.7f);
        _popSFX.Play();
        for (SceneObject* walker : {_astro->object, bucket->object}) JumpBy(walker, {0.5f, 0}, 0.4f, 1, 0.4f);
        co_await Seconds(1.1f);
        TurnTo(bucket, 0, 0.3f);
        ScaleTo(bucket, 1, 0.3f);
        bucket->isActive = true;
        bucket->ResetPosition();
    }

    Task<> TakeOff() {
        Win(4);
        ReplaceWith(_emptyGlass, _fullGlass);
        co_await Seconds(0.7f);
        _astro->object->SetParent(rocket);
        co_await JumpTo(_astro, rocket->WorldAt() + Vec2{0, 0.6f}, 0.8f, 1, 0.7f);
        _fullGlass->SetParent(rocket);
        Say(_fullGlass, "Wait! I've got a helmet, too!");
        co_await JumpTo(_fullGlass, rocket->WorldAt() + Vec2{-0.7f, 0.1f}, 0.8f, 1, 0.7f);
        co_await Seconds(1);
        MoveBy(rocket, {2.5f, 4}, 1.6f).SetEase(Ease::InQuad);
    }

    Task<> Pour(SceneObject* glass) {
        ReplaceWith(glass, _emptyGlass);
        ReplaceWith(_bowlFull, _bowlWithSplash);
        _waterSFX.Play();
        co_await Seconds(1.2f);
        ReplaceWith(_emptyGlass, _fullGlass);
        co_await Until([this] { return !_bowlWithSplash->IsDragging; });  // quick hands take it before the last drop is out
        if (!IsOver) ReplaceWith(_bowlWithSplash, _bowlEmpty);
    }
};
