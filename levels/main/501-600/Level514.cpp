// Somebody who doesn't stop at doughnuts.
#include "game/play/Level.h"

class Level514 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsaAnimController);
    FIELD(TarvoAnimController*, _turvoAnimController);
    FIELD(TriggerEmitter*, _turvo);
    FIELD(Dragger*, _plate, _table);
    FIELD(SceneObject*, _turvoBackArmTarget, phone);
    FIELD(std::vector<Dragger*>, donuts);
    FIELD(Toucher*, guest);
    FIELD(std::vector<Toucher*>, trays);         // the plate and the table, with all that is on them
    FIELD(SoundGroup, eatSFX, crunchSFX, burpSFX);

    int _donutCnt = 0;
    bool _isChewing = false;
    bool _isPlateNext = false;                   // brought while he was busy with the last doughnuts

    void OnStart() override {
        _mirsaAnimController->PlayStandardAnim("level152_mirsa_frightened");
        _turvoAnimController->PlayStandardAnim("level152_tarvo_angry");
        // What waits at his mouth while he chews comes next.
        _turvo->onTriggerStay2D += [this](Collider& food) {
            auto* dragger = food.Get<Dragger>();
            if (_isChewing || !dragger || !dragger->isActive) return;
            if (food.HasTag("Object") || food.HasTag("Object2") || food.HasTag("Object3")) Feed(dragger);
        };
        for (Toucher* tray : trays)
            tray->onRelease += [this, tray] {
                for (Dragger* food : donuts) Serve(food);                // with all that is on it
                for (Dragger* food : {_plate, _table})
                    if (_isChewing || food->object != tray->object) Serve(food);
                if (_donutCnt == 2 && tray->object == _plate->object) _isPlateNext = Input::At().x > 0.3f;
            };
        guest->onRelease += [this] {             // he may also be pulled to the table
            if (Input::At().x > 0.1f) return;
            WaitAndDo(0.1f, [this] {             // a thing right below the finger comes by itself
                std::vector<Dragger*> food = donuts;
                food.insert(food.end(), {_plate, _table});
                if (std::ranges::any_of(food, &Dragger::IsDragging)) return;
                auto next = std::ranges::find_if(food, &Dragger::isActive);
                if (next != food.end()) Bring(*next);
            });
        };
        for (Dragger* donut : donuts) donut->onDragEnded += [this, donut] { Serve(donut); };
        for (Dragger* food : {_plate, _table}) food->onDragEnded += [this, food] { Serve(food); };
    }

    // What is put down near him, or brought while he chews, waits at his mouth for its turn.
    void Serve(Dragger* food) {
        if (food->isActive && Input::At().x > 0.3f) Bring(food);
    }

    void Bring(Dragger* food) { JumpTo(food, _turvoBackArmTarget->WorldAt(), 0.5f, 1, 0.4f); }

    Task<> Feed(Dragger* food) {
        _isChewing = true;
        int course = food->object->tag == "Object" ? 1 : food->object->tag == "Object2" ? 2 : 3;
        food->isActive = false;
        food->CancelDrag(false);
        food->object->SetWorldAt(_turvoBackArmTarget->WorldAt());
        food->object->turn = 100;
        (course == 1 ? eatSFX : crunchSFX).Play();
        _turvoAnimController->PlayStandardAnim("eating");
        if (course == 1 && ++_donutCnt == 3) {
            _plate->isActive = true;
            if (_isPlateNext) Bring(_plate);
            AnswerLater(_plate);
            AnswerLater(_mirsaAnimController);
        }
        if (course == 2) _table->isActive = true;
        if (course == 3) Win(5);
        co_await Seconds(1);
        Hide(food);
        _isChewing = false;
        if (course < 3) {
            _turvoAnimController->PlayStandardAnim("level152_tarvo_angry");
            if (_donutCnt == 2) co_return Grab();
            if (_donutCnt == 3) Say(_turvoAnimController, course == 1 ? "And that round thing there?" : "Crunchy! And THAT?");
            if (course == 1 && _donutCnt == 3) _mirsaAnimController->PlayStandardAnim("level152_mirsa_less_frightened");
            co_return;
        }
        burpSFX.Play();
        _turvoAnimController->PlayStandardAnim("level152_tarvo_relaxed");
        Order();
    }

    void Grab() {                                // nobody can be that slow
        for (Dragger* donut : donuts)
            if (donut->isActive) Feed(donut);
    }

    // There is one thing left in the room, and it wears a red dress.
    Task<> Order() {
        co_await Seconds(0.6);
        Say(_turvoAnimController, "And what's THAT in the corner?");
        _mirsaAnimController->PlayStandardAnim("level152_mirsa_surprised");
        co_await Seconds(1.5);
        co_await JumpTo(phone, _turvoBackArmTarget->WorldAt() - Vec2{0.1f, 0.6f}, 1, 1, 0.6f);
        Say(_mirsaAnimController, "Ten pizzas, please! QUICK!");
    }
};
