// A troll on a bridge who strikes at whoever comes near. The bridge can't take many of those blows.
#include "game/play/Level.h"

class Level225 : public MainLevelBase {
    FIELD(SceneObject*, bridge, brokenBridge, troll, armPivot, hipsPivot, crack, swimmer);
    FIELD(TriggerEmitter*, hero);
    FIELD(SoundGroup, _trollSFX, _trollDieSFX, _impactSFX, _punchSFX);

    static constexpr float CLUB_END = 1.2f;     // he swings as soon as somebody is nearly there
    float _nearest = CLUB_END;                  // how far the hero has dared to go
    float _backAt = 9;                          // where he stands since the last blow: only who comes nearer is worth another
    bool _isHeroSafe = true, _isTrollHitting = false;
    int _counter = 0;

    void OnCreate() override {
        hero->OnStay("CustomTag1", [this] {
            float x = hero->object->WorldAt().x;
            _isHeroSafe = false;
            _nearest = std::min(_nearest, x);
            if (_isTrollHitting || IsOver) return;
            if (x < _backAt - 0.15f) Strike();
            else _backAt = std::max(_backAt, x);
        });
        hero->OnExit("CustomTag1", [this] {
            _isHeroSafe = true;
            _backAt = 9;
        });
        hero->Get<Dragger>()->onDragEnded += [this] {  // on the bridge, but not near enough yet
            if (_isHeroSafe && !_isTrollHitting && hero->Get<Dragger>()->WayFromHome() > 0.3f) Say(troll, "MY BRIDGE!");
        };
        hero->Get<Swiper>()->swipeOptions[0].onSwiped += [this] { JumpBack(); };
    }

    void JumpBack() {
        auto* legs = hero->Get<Dragger>();
        bool isOnHisWay = _isHeroSafe && hero->object->WorldAt().x < legs->InitialPosition.x - 0.1f;  // and only lifted
        if (IsOver || isOnHisWay || !legs->isActive) return;
        legs->CancelDrag();
        JumpTo(hero, legs->InitialPosition, 0.9f, 1, 0.5f);
    }

    Task<> Strike() {
        _isTrollHitting = true;
        _nearest = hero->object->WorldAt().x;
        ChangeTrollState(1);
        co_await Seconds(2);
        ChangeTrollState(2);
        float x = hero->object->WorldAt().x;
        bool hasSteppedBack = x > 0.75f && x > _nearest + 0.3f;  // a small step will do
        if (!_isHeroSafe && x < CLUB_END && !hasSteppedBack) {
            _punchSFX.Play();
            hero->object->GetInParts<CharacterAnimController>()[0]->PlayAnim("dizzy");
            Say(hero, "Ouch! Next time I'll step back!");
            Fail(0);
            co_return;
        }
        if (++_counter == 2) {
            co_await Seconds(0.1f);
            Break();
            co_return;
        }
        _backAt = _isHeroSafe ? 9 : x;
        _impactSFX.Play();
        co_await Seconds(0.5f);
        _isTrollHitting = false;
        Show(crack);
        ChangeTrollState(0);
        Say(hero, "Perhaps he'll tire himself out?");
    }

    void Break() {
        MoveToY(troll, -3, 1.5f).SetEase(Ease::InOutSine);
        TurnBy(troll, -90, 1).SetEase(Ease::InOutSine).SetDelay(0.2f);
        ScaleTo(troll, 0, 1).SetEase(Ease::InOutSine).SetDelay(0.5f);
        Hide(crack);
        ReplaceWith(bridge, brokenBridge);
        _trollDieSFX.Play();
        hero->object->GetInParts<CharacterAnimController>()[0]->PlayAnim("cheering");
        hero->Get<Dragger>()->isActive = false;
        hero->Get<Dragger>()->CancelDrag(false);
        JumpTo(hero, {-2.1f, -0.5f}, 0.7f, 2, 1.6f).SetDelay(0.8f);
        Win(4.6f);
        WaitAndDo(2.6f, [this] {
            Show(swimmer);
            MoveBy(swimmer, {0, 0.7f}, 0.5f).SetEase(Ease::OutBack);
            Say(swimmer, "… SANDWICH?");
        });
    }

    void ChangeTrollState(int stateNo) {
        static constexpr float arm[] = {75, 125, 55}, hips[] = {0, 0, -25};
        TurnTo(armPivot, arm[stateNo], 0.2f);
        TurnTo(hipsPivot, hips[stateNo], 0.2f);
        if (stateNo == 1) _trollSFX.Play();
    }
};
