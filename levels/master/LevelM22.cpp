// A stone gate with two sockets. The first gem shines on the corner where the second one lies. A dog takes it for his ball,
// until he gets a bone.
#include "game/play/Level.h"

class LevelM22 : public MainLevelBase {
    FIELD(SceneObject*, gem1Reference, gem2Reference, circle, lightGem1, lightGem2, shadow, wrongLight, meal, knocker);
    FIELD(TriggerEmitter*, gem1TE, gem2TE, dog);
    FIELD(Dragger*, gem1, gem2, bone);
    FIELD(Collider*, dark);
    FIELD(CharacterAnimController*, explorer);
    FIELD(SoundGroup, placeSFX, shineSFX, openSFX, eatSFX);

    void OnStart() override {
        dog->OnEnter("CustomTag2", [this] { Feed(); });
        gem1->onDragStarted += [this] { Hide(wrongLight); };
        gem1->onDragEnded += [this] {            // the right socket holds it, too, but then it shines the wrong way
            if (gem2TE->isActive || !gem1->isActive || Distance(gem1->object->WorldAt(), gem2Reference->WorldAt()) > 0.7f) return;
            MoveTo(gem1, gem2Reference->WorldAt(), 0.2f);
            Show(wrongLight);
            shineSFX.Play();
            Answer(explorer, "wrongLight");
        };
        gem2->onDragEnded += [this] {            // brought to the socket that is taken
            if (gem2TE->isActive && Distance(gem2->object->WorldAt(), gem1Reference->WorldAt()) < 0.7f) Answer(gem2TE, "poke");
        };
        gem1TE->OnEnter("CustomTag1", [this](Collider& gem) {
            if (!Place(gem, gem1Reference, lightGem1)) return;
            gem1TE->isActive = false;
            gem2TE->isActive = true;
            dark->SetEnabled(false);             // who has seen the other gem may take it at once
            FadeTreeTo(shadow, 0, 0.5f).SetDelay(0.3f).OnComplete([this] { Hide(shadow); });
            lightGem1->Part(0)->Get<Drawable>()->masked = MaskUse::None;
        });
        gem2TE->OnEnter("CustomTag1", [this](Collider& gem) {
            if (!Place(gem, gem2Reference, lightGem2)) return;
            gem2TE->isActive = false;
            lightGem1->Part(0)->Get<Drawable>()->masked = MaskUse::Inside;  // both shine into the gate only
            ReplaceWith(circle->Part(0), circle->Part(1));
            explorer->PlayAnim("cheering");
            openSFX.Play();
            Win(5);
            FetchBall();
        });
    }

    // A bone is a bone, but a ball is a ball.
    Task<> FetchBall() {
        co_await Seconds(0.5f);
        ScaleTo(explorer, 0.6f, 0.8f);
        co_await JumpTo(explorer, circle->WorldAt() + Vec2{0, -1.3f}, 0.3f, 2, 0.8f);
        co_await JumpTo(dog, gem2Reference->WorldAt() + Vec2{0.3f, -0.5f}, 0.6f, 1, 0.5f);
        gem2->object->SetParent(dog->object);
        for (SceneObject* gone : {lightGem1, lightGem2, explorer->object}) Hide(gone);
        ReplaceWith(circle->Part(1), circle->Part(0));
        placeSFX.Play();
        co_await JumpTo(dog, {1.5f, -2.6f}, 0.3f, 1, 0.5f);
        Answer(dog, "gem2");
        co_await Seconds(1.3f);
        Say(knocker, "Hello? HELLO?");
    }

    // He takes it in the dark, too.
    void Feed() {
        if (!bone->IsDragging) return;
        bone->CancelDrag();
        ReplaceWith(bone, meal);
        gem2->isActive = true;
        AnswerLater(dog);
        AnswerLater(gem2);
        eatSFX.Play();
        Answer(dog, "bone");
    }

    bool Place(Collider& gem, SceneObject* socket, SceneObject* light) {
        auto* dragger = gem.Get<Dragger>();
        if (!dragger || !dragger->IsDragging) return false;
        dragger->CancelDrag();
        dragger->isActive = false;
        placeSFX.Play();
        TurnTo(&gem, socket->WorldTurn(), 0.2f);
        MoveTo(&gem, socket->WorldAt(), 0.2f).OnComplete([this, light] {
            Show(light);
            shineSFX.Play();
        });
        return true;
    }
};
