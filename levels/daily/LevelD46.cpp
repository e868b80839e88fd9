// Ducks wait at a level crossing. Everybody wants to drive the train, but only the gate has to move. Then THEY drive it.
#include "game/play/Level.h"

class LevelD46 : public MainLevelBase {
    FIELD(SceneObject*, path1, path2, train, railStick, railStickRef1, railStickRef2, gateStick, gateStickRef1, gateStickRef2);
    FIELD(Dragger*, mapDragger);
    FIELD(Picture*, stopLamp);
    FIELD(PictureName, green);
    FIELD(SceneObject*, railBond, ducks, cow, hay, passengers);
    FIELD(Toucher*, trainToucher, railBoxToucher, gateToucher);
    static constexpr PathKind pathType = PathKind::Curved;
    FIELD(SoundGroup, leverSFX, trainSFX, crashSFX, duckSFX);

    bool railBoxSwitched = false, gateBoxSwitched = false, _hasHooted = false;

    void OnCreate() override {
        mapDragger->onDragEnded += [this] {
            if (Distance(mapDragger->object->WorldAt(), gateToucher->object->WorldAt()) > 0.5f) AnswerLater(mapDragger);
        };
        trainToucher->onClick += [this] {
            if (!std::exchange(_hasHooted, true)) {  // a warning, for the cow and for the player
                trainSFX.Play();
                JumpBy(cow, {}, 0.3f, 1, 0.4f);
                Answer(cow, "trainToucher");
            } else {
                SendTrain();
            }
        };
        railBoxToucher->onClick += [this] { SwitchRails(); };
        gateToucher->onClick += [this] { TurnGate(); };
    }

    static std::vector<Vec2> PlacesOf(SceneObject* path) {
        std::vector<Vec2> places;
        for (SceneObject* point : path->Parts()) places.push_back(point->at);
        return places;
    }

    Task<> SwitchRails() {
        railBoxToucher->isActive = false;
        railBoxSwitched = !railBoxSwitched;
        leverSFX.Play();
        railBond->SetShown(railBoxSwitched);
        co_await TurnTo(railStick, (railBoxSwitched ? railStickRef2 : railStickRef1)->turn, 0.2f);
        railBoxToucher->isActive = true;
    }

    Task<> TurnGate() {
        bool isTrainOut = !trainToucher->isActive;
        gateToucher->isActive = trainToucher->isActive = railBoxToucher->isActive = false;
        gateBoxSwitched = !gateBoxSwitched;
        leverSFX.Play();
        co_await TurnTo(gateStick, (gateBoxSwitched ? gateStickRef2 : gateStickRef1)->turn, 0.2f);
        if (isTrainOut) {                        // it must be back before they board it
            co_await Until([this] { return trainToucher->isActive; });
            trainToucher->isActive = railBoxToucher->isActive = false;
        }
        duckSFX.Play();
        stopLamp->Become(green);
        Win(4.2f);
        mapDragger->CancelDrag(false);
        MoveTo(mapDragger, mapDragger->InitialPosition, 0.4f);   // or it would hide the train
        ScaleTo(ducks, 0.6f, 1.2f);
        co_await MoveToY(ducks, 0.45f, 1.2f).SetEase(Ease::Linear);
        duckSFX.Play();
        co_await JumpTo(ducks, passengers->WorldAt(), 0.8f, 1, 0.9f);  // so that's where they want to go
        ReplaceWith(ducks, passengers);
        Answer(passengers, "train");
        trainSFX.Play();
        co_await Seconds(1);
        MoveBy(train, {-4.5f, 0}, 2.5f).SetEase(Ease::InQuad);
    }

    Task<> SendTrain() {
        trainToucher->isActive = railBoxToucher->isActive = false;
        gateToucher->isActive = railBoxSwitched;
        trainSFX.Play();
        if (railBoxSwitched) Sequence().Wait(0.8f).Append(TurnTo(train, 30, 0.6f)).Wait(1).Append(TurnTo(train, 24, 0.8f));
        std::vector<Vec2> way = PlacesOf(railBoxSwitched ? path2 : path1);
        Vec2 home = train->at;
        co_await MoveLocalAlong(train, way, 3, pathType);
        crashSFX.Play();
        if (!railBoxSwitched) {
            Answer(cow, "train");
            Fail(1.5f);
            co_return;
        }
        Answer(hay, "train");                    // a soft landing costs nothing but time
        co_await Seconds(1);
        way.pop_back();
        std::ranges::reverse(way);
        way.push_back(home);
        TurnTo(train, 0, 1.5f);
        co_await MoveLocalAlong(train, way, 2, pathType);
        trainToucher->isActive = railBoxToucher->isActive = true;
    }
};
