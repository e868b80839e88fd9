// Six people who want to sit, and a bus with two seats. The others are where somebody else is sitting well.
#include "game/play/Level.h"

class Level641 : public MainLevelBase {
    FIELD(TriggerEmitter*, busTriggerEmitter);
    FIELD(Toucher*, windowToucher, carToucher);
    FIELD(Collider*, busSeatTriggerCollider, windowsSeatCollider, carSeatCollider1, carSeatCollider2);
    FIELD(SceneObject*, curtain1, curtain2, bus1, bus2, car1, car2, driver, owner, standing);
    FIELD(std::vector<SceneObject*>, seats, seatsToPlacePositions, humanList);
    FIELD(SoundGroup, curtainSFX, doorSFX, seatSFX, sitSFX, hornSFX);

    struct Seat {
        SceneObject *seatBody, *sitPos;
        Dragger* seatDragger;                // none on a seat that stands in the bus from the start
        Vec2 startPos;
    };
    std::map<SceneObject*, Seat> seatDict;
    std::vector<SceneObject*> seatsThatReadyToSit, humanAlreadySitDown;
    int placedSeatCounter = 0;
    bool _isBoarding = false;

    void OnCreate() override {
        busTriggerEmitter->OnEnter("CustomTag1", [this](Collider& seat) { PlaceASeat(seatDict.at(seat.object)); });
        windowToucher->onRelease += [this] { OpenCurtains(); };
        carToucher->onRelease += [this] { OpenCarDoors(); };
    }

    void OnStart() override {
        PrepareTheSeats();
        PrepareTheHuman();
    }

    void PrepareTheSeats() {
        for (SceneObject* body : seats) {
            Seat& seat = seatDict[body] = {body, body->Part(0), body->Get<Dragger>(), body->WorldAt()};
            if (!seat.seatDragger) {
                ActivateSeatTriggerEmitter(seat);
                continue;
            }
            seat.seatDragger->onDragStarted += [this, &seat] {
                Tweens::Kill(seat.seatBody);     // caught on its way home
                busSeatTriggerCollider->SetEnabled(true);
            };
            seat.seatDragger->onDragEnded += [this, &seat] {
                if (Distance(seat.seatBody->WorldAt(), seat.startPos) < 0.1f) {   // only tapped
                    busSeatTriggerCollider->SetEnabled(IsSeatCarried());
                    return;
                }
                OfferOutside(seat.seatBody);
                MoveTo(seat.seatBody, seat.startPos, 0.4f).OnComplete([this] { busSeatTriggerCollider->SetEnabled(IsSeatCarried()); });
            };
        }
    }

    // Brought to somebody who waits on the pavement.
    void OfferOutside(SceneObject* seat) {
        auto human = std::ranges::find_if(humanList, [this, seat](SceneObject* one) {
            return !IsSitting(one) && Distance(one->ToWorld({0, 0.55f}), seat->WorldAt()) < 0.6f;
        });
        if (human != humanList.end()) Say(*human, "Here? I'd like to come along, too!");
    }

    bool IsSeatCarried() const {
        return std::ranges::any_of(seats, [](auto* body) {
            auto* dragger = body->template Get<Dragger>();
            return dragger && dragger->IsDragging;
        });
    }

    void PrepareTheHuman() {
        for (SceneObject* human : humanList) {
            human->Get<Dragger>()->onDragStarted += [this] { LetSeatsReact(true); };
            human->Get<Dragger>()->onDragEnded += [this, human] {
                if (!IsSitting(human) && busTriggerEmitter->Get<Collider>()->Contains(human->ToWorld({0, 0.55f}))) TakeNearestSeat(human);
                LetSeatsReact(false);
            };
        }
    }

    bool IsSitting(SceneObject* human) const { return std::ranges::count(humanAlreadySitDown, human); }

    void TakeNearestSeat(SceneObject* human) {
        auto nearest = std::ranges::min_element(seatsThatReadyToSit, {}, [human](auto* seat) { return Distance(seat->WorldAt(), human->WorldAt()); });
        if (nearest == seatsThatReadyToSit.end()) return;
        Seat& seat = seatDict.at(*nearest);
        seatsThatReadyToSit.erase(nearest);
        PlaceTheHuman(seat, human);
    }

    // When there is a seat for everybody, nobody waits to be carried.
    Task<> HopIn() {
        for (SceneObject* human : humanList) {
            if (IsSitting(human) || human->Get<Dragger>()->IsDragging) continue;
            TakeNearestSeat(human);
            co_await Seconds(0.3f);
        }
    }

    // Free seats react only while somebody is carried.
    void LetSeatsReact(bool state) {
        for (SceneObject* seat : seatsThatReadyToSit) seat->Get<Collider>()->SetEnabled(state);
    }

    Task<> PlaceASeat(Seat& seat) {
        seat.seatBody->tag = "Untagged";
        seat.seatDragger->CancelDrag(false);
        seat.seatDragger->isActive = false;
        AnswerLater(seat.seatBody);
        busSeatTriggerCollider->SetEnabled(false);
        seatSFX.Play();
        if (seat.seatBody == windowsSeatCollider->object) {
            Show(owner);
            Say(owner, "Hey! I was about to sit there!");
        }
        co_await MoveTo(seat.seatBody, seatsToPlacePositions[size_t(placedSeatCounter++)]->WorldAt(), 0.2f);
        for (auto* part : seat.seatBody->GetInParts<Drawable>()) part->order = 2;
        seat.seatBody->Remove(seat.seatDragger);
        ActivateSeatTriggerEmitter(seat);
        if (placedSeatCounter != 4 || std::exchange(_isBoarding, true)) co_return;
        Say(*std::ranges::find_if_not(humanList, [this](SceneObject* human) { return IsSitting(human); }), "Seats! Me first!");
        co_await Seconds(0.8f);
        HopIn();
    }

    void ActivateSeatTriggerEmitter(Seat& seat) {
        seatsThatReadyToSit.push_back(seat.seatBody);
        seat.seatBody->Get<Collider>()->SetEnabled(false);
        seat.seatBody->Get<TriggerEmitter>()->OnEnter("CustomTag2", [this, &seat](Collider& human) {
            if (IsSitting(human.object) || !std::erase(seatsThatReadyToSit, seat.seatBody)) return;   // somebody sits there
            PlaceTheHuman(seat, human.object);
        });
    }

    Task<> PlaceTheHuman(Seat& seat, SceneObject* human) {
        humanAlreadySitDown.push_back(human);
        seat.seatBody->Get<Collider>()->SetEnabled(false);
        human->Get<Dragger>()->CancelDrag(false);
        human->Get<Dragger>()->isActive = false;
        human->Get<Collider>()->SetEnabled(false);
        LetSeatsReact(false);
        sitSFX.Play();
        bool isFull = humanAlreadySitDown.size() == humanList.size();
        co_await MoveTo(human, seat.sitPos->WorldAt(), 0.2f);
        ReplaceWith(human->Part(0), human->Part(1), false);
        if (isFull) BusIsFull();
    }

    void BusIsFull() {
        ReplaceWith(bus1, bus2, false);
        hornSFX.Play();
        Say(driver, "All sitting? Off we go!");
        Show(standing);
        WaitAndDo(1.6f, [this] { Say(standing, "And what do I sit on?"); });
        Win(3.2f);
    }

    void OpenCurtains() {
        curtainSFX.Play();
        MoveLocalBy(curtain1, {-0.5f, 0}, 0.6f);
        MoveLocalBy(curtain2, {0.5f, 0}, 0.6f);
        windowToucher->SetEnabled(false);
        windowToucher->Get<Collider>()->SetEnabled(false);
        windowsSeatCollider->SetEnabled(true);
    }

    void OpenCarDoors() {
        doorSFX.Play();
        ReplaceWith(car1, car2, false);
        carToucher->SetEnabled(false);
        carToucher->Get<Collider>()->SetEnabled(false);
        carSeatCollider1->SetEnabled(true);
        carSeatCollider2->SetEnabled(true);
    }
};
