// A sword cuts whatever it meets. Prices can be cut, too.
#include "game/play/Level.h"

class Level139 : public MainLevelBase {
    FIELD(TriggerEmitter*, _swordTriggerEmitter);
    FIELD(Dragger*, _sword, price);
    FIELD(Text*, amount);
    FIELD(SceneObject*, poor, rich, bike, rider, string, yotto, melon, melonHalves, pumpkinHalves);
    FIELD(SoundGroup, _swordSFX, _bellSFX);

    void OnStart() override {
        _swordTriggerEmitter->onTriggerEnter2D += [this](Collider& thing) {
            if (thing.HasTag("CustomTag1") || thing.HasTag("CustomTag2")) Cut(thing);
        };
        auto offer = [this] {                    // a finger doesn't cut, and without a tag it isn't free
            bool isAtYotto = Distance(price->object->WorldAt(), yotto->WorldAt()) < 2;
            if (!IsOver && _sword->isActive && !isAtYotto && price->WayFromHome() > 0.2f) Say(yotto, "My sword is very sharp.");
        };
        price->Get<Swiper>()->onSwiped += offer;
        price->onDragEnded += offer;
    }

    Task<> Cut(Collider& thing) {
        bool isPrice = thing.HasTag("CustomTag2");
        if (isPrice) _sword->isActive = _swordTriggerEmitter->isActive = false;  // a melon doesn't hold it up
        co_await TurnTo(_sword, -15, 0.3f);
        co_await TurnTo(_sword, 60, 0.2f).SetEase(Ease::OutSine);
        TurnTo(_sword, 15, 0.2f).SetEase(Ease::Linear);
        if (!isPrice) ReplaceWith(&thing, thing.object == melon ? melonHalves : pumpkinHalves);
        _swordSFX.Play();
        if (!isPrice) co_return;
        co_await Seconds(0.3f);
        amount->Set("9");
        ReplaceWith(poor, rich);
        RideOff();
    }

    Task<> RideOff() {
        Win(3.4f);
        _sword->CancelDrag();
        _sword->isActive = false;
        MoveTo(_sword, _sword->InitialPosition, 0.3f);
        price->CancelDrag();
        price->isActive = false;
        Say(rich, "Nine! I've got nine!");
        co_await Seconds(1.1f);
        Hide(yotto);
        Hide(string);
        MoveTo(price, {0.95f, -2.95f}, 0.6f).SetEase(Ease::OutBounce);  // nothing holds it any more
        Hide(_sword);
        Show(rider);
        bike->scale.x *= -1;
        _bellSFX.Play();
        Say(rider, "I can't afford the brakes!");
        for (SceneObject* one : {bike, rider}) MoveBy(one, {5, 0}, 1.6f).SetEase(Ease::InSine);
        for (int round = 0; round < 5; ++round) {  // the block
            co_await Seconds(1.6f);
            for (SceneObject* one : {bike, rider}) {
                one->at.x -= 11;
                MoveBy(one, {11, 0}, 1.5f).SetEase(Ease::Linear);
            }
        }
    }
};
