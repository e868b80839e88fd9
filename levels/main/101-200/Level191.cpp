// A man who hears nothing before his first coffee, and sees no calendar either.
#include "game/play/Level.h"

class Level191 : public MainLevelBase {
    FIELD(Toucher*, _kettleButton, _closetClose);
    FIELD(Dragger*, _kettle, _coffee);
    FIELD(SceneObject*, _kettleHeatSign, _closetOpen, _cupFull, _kettlePouring, _coffeePouring, daddy, page, monday, steam);
    FIELD(TriggerEmitter*, _cupEmpty, _manMouth);
    FIELD(std::vector<SceneObject*>, _manFaces);
    FIELD(SoundGroup, _dolapSFX, _kettleSFX, _fillSFX, _dropSFX, _drinkSFX, tearSFX);

    Vec2 _calendar;
    bool _coffeeDone = false, _waterDone = false;

    void OnStart() override {
        _calendar = page->at;
        page->Get<Dragger>()->onDragEnded += [this] {
            if (Distance(page->at, _calendar) < 0.5f) return;
            if (Distance(page->at, _manMouth->object->at) < 1.2f) Answer(daddy, "page");
            tearSFX.Play();
            MoveToY(page, -2.9f, 0.8f).SetEase(Ease::InOutSine);
            TurnTo(page, 20, 0.8f);
        };
        _kettleButton->onPress += [this] { Heat(); };
        _closetClose->onClick += [this] {
            ReplaceWith(_closetClose, _closetOpen);
            _dolapSFX.Play();
        };
        _cupEmpty->OnEnter("CustomTag1", [this] {
            if (_kettle->isActive) Pour(_kettle, _kettlePouring, _fillSFX, _waterDone);
            else if (_waterDone) Answer(_cupEmpty, "poke");
            else Answer(_kettle, "_cupEmpty");
        });
        _cupEmpty->OnEnter("CustomTag2", [this] { Pour(_coffee, _coffeePouring, _dropSFX, _coffeeDone); });
        _kettle->onDragEnded += [this] {         // the two want to meet in the cup
            if (_coffee->object->IsShown() && Distance(_kettle->object->WorldAt(), _coffee->object->WorldAt()) < 1) Answer(_cupEmpty, "poke");
        };
        _cupFull->Get<Dragger>()->onDragEnded += [this] {
            if (_cupFull->Get<Dragger>()->WayFromHome() < 0.1f) Drink();  // a tap serves it, too
        };
        _manMouth->OnEnter("CustomTag3", [this] { Drink(); });
    }

    Task<> Heat() {
        _kettleButton->isActive = false;
        _kettleSFX.Play();
        co_await Seconds(0.5f);
        Show(_kettleHeatSign);
        _kettle->isActive = true;
        AnswerLater(_kettle);
        Hide(_kettleButton);
    }

    Task<> Pour(Dragger* what, SceneObject* pouring, SoundGroup& sound, bool& isDone) {
        if (std::exchange(isDone, true)) co_return;
        for (Thing who : {Thing(_cupEmpty), Thing(daddy)}) AnswerLater(who);
        what->isActive = false;
        ReplaceWith(what, pouring);
        if (what == _kettle) {
            Hide(_kettleHeatSign);
            _kettle->object->Remove(_kettle->Get<Answers>());  // has nothing left to wish for
        }
        sound.Play();
        if (_coffeeDone && _waterDone) ReplaceWith(_cupEmpty, _cupFull);  // at once, for whoever is in a hurry
        co_await Seconds(0.5f);
        what->object->SetWorldAt(pouring->WorldAt());
        ReplaceWith(pouring, what);
        if (what == _kettle) Show(steam);
        what->ResetPosition();
    }

    Task<> Drink() {
        if (!std::exchange(_cupFull->Get<Dragger>()->isActive, false)) co_return;
        _drinkSFX.Play();
        ScaleTo(_cupFull, 0, 1);
        co_await MoveTo(_cupFull, _manMouth->object->WorldAt(), 1);
        ReplaceWith(_manFaces[0], _manFaces[1]);
        Win(4);
        Say(daddy, "I'm up! I'm off!");
        Vec2 here = daddy->at;
        co_await Seconds(0.7f);
        co_await MoveTo(daddy, here + Vec2{2.5f, 0}, 0.5f);
        co_await Seconds(0.4f);
        co_await MoveTo(daddy, here, 0.6f);      // he has passed the calendar
        if (Distance(page->at, _calendar) > 0.5f) {  // somebody has torn the Sunday off
            PunchScale(monday, {0.4f, 0.4f}, 0.6f);
            Say(daddy, "It's MONDAY! I'm late!");
            co_await Seconds(0.9f);
            MoveTo(daddy, here + Vec2{2.5f, 0}, 0.3f);
            co_return;
        }
        PunchScale(page, {0.4f, 0.4f}, 0.6f);
        Say(daddy, "It's SUNDAY!");
        co_await Seconds(0.9f);
        ReplaceWith(_manFaces[1], _manFaces[0]);
    }
};
