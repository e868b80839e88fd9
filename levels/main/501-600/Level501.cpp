// Soup that is too hot and too dull. The salt is in the other jar: the ants know which one is sweet.
#include "game/play/Level.h"

class Level501 : public MainLevelBase {
    FIELD(TriggerEmitter*, water, salt, soup);
    FIELD(SceneObject*, waterPouring, saltPouring, heatLines, timHungry, timAngry, timHappy);
    FIELD(SceneObject*, cake, tim, sugar);
    FIELD(CharacterAnimController*, granny);
    FIELD(Vec2, _place, _cakePlace);         // in front of Tim, and in Granny's hands
    FIELD(SoundGroup, waterSFX, saltSFX, yuckSFX, slurpSFX);

    void OnCreate() override {
        Bind(water, waterPouring, waterSFX);
        Bind(salt, saltPouring, saltSFX);
        soup->OnEnter("CustomTag2", [this] {
            _isServed = true;
            Serve();
        });
        soup->OnExit("CustomTag2", [this] { _isServed = false; });
        soup->Get<Dragger>()->onDragEnded += [this] {        // the soup may taste it on the shelf, too
            if (Distance(soup->object->WorldAt(), sugar->WorldAt()) > 0.7f) return;
            Answer(soup, "sugar");
            soup->Get<Dragger>()->ResetPosition();
        };
    }

    void Bind(TriggerEmitter* what, SceneObject* pouring, SoundGroup& sound) {
        what->OnEnter("CustomTag1", [this, what, pouring, &sound] {
            auto* pot = soup->Get<Dragger>();
            if (!what->Get<Dragger>()->IsDragging && !pot->IsDragging) return;
            if (pot->IsDragging) pot->CancelDrag(true);      // the soup came to the jar
            ReplaceWith(what, pouring);
            sound.Play();
            pot->isActive = false;
            WaitAndDo(0.25f, [pot] { pot->isActive = true; });   // somebody is hungry
            WaitAndDo(0.6f, [this, pouring, pot] {
                Hide(pouring);
                bool hangsAtShelf = soup->object->WorldAt().y > -1.3f;
                if (hangsAtShelf && !pot->IsDragging && !_isServed) pot->ResetPosition();
                Check();
            });
        });
    }

    void Check() {
        if (++counter == 1) Say(soup, water->object->IsShown() ? "Ah! Now I taste of something." : "Ah! That's cooler.");
        if (counter != 2) return;
        Hide(heatLines);
        AnswerLater(tim);
        AnswerLater(soup);
        canPass = true;
        if (_isServed) Serve();              // it stands before him already
        else Say(timHungry->IsShown() ? timHungry : timAngry, "That smells good! Bring it here!");
    }

    void Serve() {
        if (!canPass) {
            if (timHungry->IsShown()) ReplaceWith(timHungry, timAngry);
            yuckSFX.Play();
            Say(timAngry, counter == 0 ? "Ouch! And it tastes of nothing!" : water->object->IsShown() ? "Tasty. But HOT!" : "Nice and cool. But it tastes of nothing!");
            return;
        }
        soup->Get<Dragger>()->CancelDrag();
        soup->Get<Dragger>()->isActive = false;
        MoveTo(soup, _place, 0.3f);
        HideAll(std::vector{timHungry, timAngry});
        Show(timHappy);
        JumpTo(cake, _cakePlace, 0.5f, 1, 0.6f).SetDelay(0.6f);
        granny->PlayAnim("happy_idle");
        slurpSFX.Play();
        Win(3);
        WaitAndDo(1.7f, [this] {                 // the same jars …
            yuckSFX.Play();
            granny->PlayAnim("disgusted");
            Say(granny, "YUCK! Who put SALT in my cake?");
        });
    }

    int counter = 0;
    bool canPass = false, _isServed = false;
};
