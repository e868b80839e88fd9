// He drinks whatever is poured into his glass, and after two of them he takes the bottle. The fifth drink is too much.
#include "game/play/Level.h"

class Level33 : public MainLevelBase {
    FIELD(Dragger*, bottle);
    FIELD(TriggerEmitter*, glass);
    FIELD(SceneObject*, drinkPouring, restroom);
    FIELD(Picture*, glassDrink, bottleDrink);
    FIELD(SortingGroup*, boy);
    FIELD(SceneObject*, headPivot, armPivot, overGlass, boyNormalMouth, boyDrinkingMouth, boyUnhappyMouth, boyNormalBrows, boyUnhappyBrows);
    FIELD(SceneObject*, boyNormalHead, boySickHead, boySittingLegs, boyWalkingLegs, girlSadFace, girlSmilingFace, girlLaughingFace);
    FIELD(SceneObject*, talk, bottleAtMouth);
    FIELD(Text*, words);                         // he talks less and less
    FIELD(SoundGroup, snoringSFX, splashSFX, drinkSFX, maleSFX, disgustedSFX);

    static constexpr const char* TALK[] = {"My car! My car!", "My … boat …", "My … waterfall …", "Splish … splash …", "Oh dear …"};
    int _drinkCounter = 0;
    bool _isMoreWanted = false;                  // before the glass was back
    SceneObject* _currentMouth = nullptr;

    void OnCreate() override {
        _currentMouth = boyNormalMouth;
        bottle->Get<Snapper>()->onSnapped += [this](TriggerEmitter*) { Pour(); };
        bottle->GetOrAdd<Toucher>()->onPress += [this] { _isMoreWanted = !bottle->isActive; };
        auto* cup = glass->Get<Dragger>();
        cup->onDragEnded += [this, cup] {        // the glass may come to the bottle, too
            bool isMoved = cup->WayFromHome() > 0.4f;
            if (!isMoved || !bottle->isActive) return;
            if (Distance(cup->object->WorldAt(), bottle->object->WorldAt()) > 1) return Answer(cup, "poke");
            cup->ResetPosition();
            HelpHimself();
        };
        auto* drinker = boy->Get<Dragger>();
        drinker->onDragEnded += [this, drinker] {  // and so may he
            if (Input::At().x < -2.2f && Input::At().y < 1) Answer(restroom, "boy");  // shown out
            if (!Input::IsAt(bottle, 0.8f)) return;
            drinker->ResetPosition();
            HelpHimself();
        };
        snoringSFX.Play();
        maleSFX.Play();
    }

    Task<> Pour() {
        LetDrag(false);                          // he stays with his glass
        splashSFX.Play();
        co_await TurnTo(bottle, 100, 0.2f);
        Show(drinkPouring);
        Show(glassDrink);
        glassDrink->color.a = 1;
        FadeTo(glassDrink, 0, 0.5f).From();
        Animate(bottle, bottleDrink->cutUp, bottleDrink->cutUp + 0.14f, 0.5f, [this](float cut) { bottleDrink->cutUp = cut; });
        co_await Seconds(0.5f);
        Hide(drinkPouring);
        TurnTo(bottle, 0, 0.2f);
        bottle->ResetPosition();
        Drink();
    }

    Task<> Drink() {
        SceneObject* cup = glass->object;
        Vec2 home = cup->at;
        float homeTurn = cup->turn;
        drinkSFX.Play();
        Hide(talk);
        ReplaceWith(_currentMouth, boyDrinkingMouth);
        co_await Together(TurnTo(armPivot, 110, 0.2f), TurnTo(headPivot, 15, 0.2f), TurnTo(boyDrinkingMouth, -10, 0.2f), TurnTo(cup, 20, 0.2f),
                          MoveLocalTo(cup, {-1.2f, 2}, 0.2f));
        co_await Seconds(0.4f);

        words->Set(TALK[_drinkCounter++]);
        Show(talk);
        ReplaceWith(boyDrinkingMouth, _currentMouth);
        Hide(glassDrink);
        co_await Together(TurnTo(armPivot, 0, 0.2f), TurnTo(headPivot, 0, 0.2f), TurnTo(boyDrinkingMouth, 0, 0.2f), TurnTo(cup, homeTurn, 0.4f),
                          MoveLocalTo(cup, home, 0.4f));
        if (_drinkCounter == 2) EmptyTheBottle();
        else if (_isMoreWanted || IsHeldOverGlass()) HelpHimself();
        else LetDrag(glass->isActive = true);
    }

    bool IsHeldOverGlass() const { return !Input::Touches().empty() && Input::IsAt(overGlass, 1); }

    void LetDrag(bool isFree) {
        for (Dragger* one : {bottle, glass->Get<Dragger>(), boy->Get<Dragger>()}) one->isActive = isFree;
    }

    Task<> HelpHimself() {
        LetDrag(false);
        co_await MoveTo(bottle, overGlass->WorldAt(), 0.25f);
        Pour();
    }

    // Who needs a glass?
    Task<> EmptyTheBottle() {
        co_await Seconds(0.5f);
        co_await Together(MoveTo(bottle, bottleAtMouth->WorldAt(), 0.3f), TurnTo(bottle, 120, 0.3f), TurnTo(headPivot, 15, 0.3f));
        ReplaceWith(_currentMouth, boyDrinkingMouth);
        while (_drinkCounter < 5) {
            drinkSFX.Play();
            words->Set(TALK[_drinkCounter++]);
            if (_drinkCounter == 3) ReplaceWith(boyNormalBrows, boyUnhappyBrows);
            PunchScale(headPivot, {0.06f, 0.06f}, 0.5f);
            co_await Animate(bottle, bottleDrink->cutUp, bottleDrink->cutUp + 0.14f, 0.9f, [this](float cut) { bottleDrink->cutUp = cut; });
        }
        ReplaceWith(boyDrinkingMouth, boyUnhappyMouth);
        TurnTo(bottle, 0, 0.2f);
        bottle->ResetPosition();
        WalkOff();
    }

    Task<> WalkOff() {
        ReplaceWith(girlSadFace, girlSmilingFace);
        ReplaceWith(boyNormalHead, boySickHead);
        disgustedSFX.Play();
        Win(3);
        co_await Together(TurnTo(armPivot, 130, 0.2f), TurnTo(headPivot, -10, 0.2f));
        co_await Seconds(1);
        ReplaceWith(boySittingLegs, boyWalkingLegs);
        ReplaceWith(girlSmilingFace, girlLaughingFace);
        boy->order += 10;
        co_await MoveLocalToY(boy, 0, 1);
        boy->object->tilt.y += 180;
        co_await MoveToX(boy, -4, 2);
        Hide(boy);
    }
};
