// Five pizzas for four people. The fifth guest lives below the street.
#include "game/play/Level.h"

// Feeds every guest one pizza, by hand or through the vents, and wins when as many have been eaten
// as there are pizzaTriggers. A vent swallows a pizza and Serve brings out another, which helps
// itself to a hungry guest if the player leaves it alone. Opening the sewer brings up the turtle,
// whose entry must be the last in pizzaTriggers, as Catch feeds that one. All ways of eating meet
// in Eat, which counts and closes the guest.
class LevelM2 : public MainLevelBase {
    struct PizzaTrigger {
        FIELD(TriggerEmitter*, triggerEmitter);
        FIELD(SceneObject*, eatingMouth, afterEatMouth);
    };
    FIELD(Swiper*, sewer);
    FIELD(SceneObject*, zaffi, betty, granny, secretTurtle, idleTurtle, ventilationGreenPizza1, ventilationGreenPizza2, ventilationBluePizza);
    FIELD(TriggerEmitter*, ventilationGreen, ventilationBlue, appetite);
    FIELD(std::vector<PizzaTrigger>, pizzaTriggers);
    FIELD(std::vector<SceneObject*>, family);
    FIELD(SoundGroup, coverSFX, jumpSFX, ventSFX, eatSFX);

    int _greenCount = 0, _knocks = 0;
    size_t _eaten = 0;

    void OnStart() override {
        sewer->swipeOptions[0].onSwiped += [this] { FreeTurtle(); };
        sewer->Get<Toucher>()->onClick += [this] {   // who knocks three times means it
            // Counted only while the cover is shut; FreeTurtle switches it off, so knocks after a
            // swipe cannot free the turtle twice.
            if (sewer->isActive && ++_knocks == 3) FreeTurtle();
        };
        ventilationGreen->OnEnter("CustomTag1", [this](Collider& pizza) {
            // Raised before Serve picks its picture: 1 gives the first pizza, 2 the second, and
            // then the vent is closed.
            if (++_greenCount == 2) ventilationGreen->isActive = false;
            Swallow(pizza, ventilationGreen, 0.2f);
            Serve(_greenCount == 1 ? ventilationGreenPizza1 : ventilationGreenPizza2,
                  pizza.object->WorldAt().x > ventilationGreen->object->WorldAt().x ? std::vector{betty, zaffi} : std::vector{zaffi, betty});
            ventSFX.Play();
        });
        ventilationBlue->OnEnter("CustomTag1", [this](Collider& pizza) {
            ventilationBlue->isActive = false;
            Swallow(pizza, ventilationBlue, 0.2f);
            Serve(ventilationBluePizza, {granny});
            ventSFX.Play();
        });
        appetite->OnEnter("CustomTag1", [this](Collider& pizza) { Catch(pizza); });
        // The handlers keep references into the vector, so it must not grow or shrink from here
        // on.
        for (auto& guest : pizzaTriggers) guest.triggerEmitter->OnEnter("CustomTag1", [this, &guest](Collider& pizza) { Eat(guest, pizza); });
    }

    // Nobody else gets what has gone into a vent or a mouth.
    Tween Swallow(Collider& pizza, Thing into, float seconds) {
        pizza.SetEnabled(false);
        pizza.Get<Dragger>()->CancelDrag();
        pizza.Get<Dragger>()->isActive = false;
        pizza.object->SetParent(into);
        MoveLocalTo(&pizza, {}, seconds);
        // Moving and shrinking take equally long, so Eat can hang the change of mouths on this one
        // tween.
        return ScaleTo(&pizza, 0, seconds);
    }

    // Who smells it helps himself, unless the player is quicker.
    Task<> Serve(SceneObject* pizza, std::vector<SceneObject*> hungry) {
        Show(pizza);
        auto* dragger = pizza->Get<Dragger>();
        // Waits at least 0.7 s, and another 0.7 s for as long as the pizza is in the player's
        // hand.
        do co_await Seconds(0.7f);
        while (dragger->IsDragging);
        // Eat switches the dragger off through Swallow, so after one guest has eaten no other
        // matches. The same test passes over a pizza the player has already given away.
        for (auto& guest : pizzaTriggers)
            if (dragger->isActive && guest.triggerEmitter->isActive && std::ranges::count(hungry, guest.triggerEmitter->object)) Eat(guest, *pizza->Get<Collider>());
    }

    void Eat(PizzaTrigger& guest, Collider& pizza) {
        if (++_eaten == pizzaTriggers.size()) CallTheFamily();
        guest.triggerEmitter->isActive = false;
        if (guest.triggerEmitter->object == idleTurtle) {
            Hide(appetite);
            AnswerLater(sewer);
        }
        Show(guest.eatingMouth);
        eatSFX.Play();
        Swallow(pizza, guest.eatingMouth, 0.5f).OnComplete([&guest] { ReplaceWith(guest.eatingMouth, guest.afterEatMouth); });
    }

    // Who is hungry has a hand out before he has a foot on the street.
    Task<> Catch(Collider& pizza) {
        // Hidden at once, so that it catches no second pizza while this one waits for the turtle.
        Hide(appetite);
        pizza.SetEnabled(false);
        pizza.Get<Dragger>()->CancelDrag(false);
        pizza.Get<Dragger>()->isActive = false;
        MoveTo(&pizza, appetite->object->WorldAt(), 0.3f);
        co_await Until([this] { return idleTurtle->IsShown(); });
        Eat(pizzaTriggers.back(), pizza);
    }

    // Nobody down there said that he lived alone.
    Task<> CallTheFamily() {
        Win(4);
        co_await Seconds(1);
        for (size_t i = 0; i < family.size(); ++i) {
            Show(family[i]);
            jumpSFX.Play();
            // They land side by side: the first at -1.15, the second at -0.53, the third at 0.09.
            JumpTo(family[i], {-1.15f + 0.62f * float(i), -2.55f}, 0.9f, 1, 0.5f);
            co_await Seconds(0.35f);
        }
        Answer(family[1], "pizza");
    }

    Task<> FreeTurtle() {
        sewer->isActive = false;
        coverSFX.Play();
        co_await MoveLocalTo(sewer, {0.8f, 0.8f}, 0.4f).SetEase(Ease::Linear);
        // Shown before he climbs, so a pizza can be held out early; Catch keeps it until
        // idleTurtle appears at the end.
        Show(appetite);
        co_await MoveLocalToY(secretTurtle, -1.5f, 1);
        jumpSFX.Play();
        co_await JumpLocalTo(secretTurtle, idleTurtle->at, 1, 1, 1);
        ReplaceWith(secretTurtle, idleTurtle);
    }
};
