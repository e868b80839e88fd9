// Two mice and one cheese. The right knife lies in a drawer that looks like the edge of the table.
#include "game/play/Level.h"

class Level628 : public MainLevelBase {
    FIELD(SceneObject*, openedDrawer, cleaver, drawerCleaver, cheeseParts, cheeseComplete, cheeseObject, drawerObj, cleaverCutRef, cleaverCutAnchor);
    FIELD(Toucher*, drawer);
    FIELD(Dragger*, cleaverDragger);
    FIELD(TriggerEmitter*, cheese);
    FIELD(std::vector<SceneObject*>, quarrel, peace);
    FIELD(SoundGroup, drawerSFX, chopSFX, yaySFX);

    void OnCreate() override {
        Hide(cleaver);
        for (SceneObject* part : {openedDrawer, openedDrawer->Part(0), cleaver}) part->Get<Drawable>()->SetEnabled(false);
        drawer->onClick += [this] { OpenTheDrawer(); };
        cleaverDragger->onDragStarted += [this] { CleaverIsDragging(); };
        cheese->OnEnter("CustomTag1", [this] {
            cheese->isActive = false;
            CutTheCheese();
            Win(3);
        });
    }

    void OpenTheDrawer() {
        for (Collider* area : drawerObj->GetAll<Collider>()) area->SetEnabled(false);
        openedDrawer->Get<Drawable>()->SetEnabled(true);
        openedDrawer->Part(0)->Get<Drawable>()->SetEnabled(true);
        Show(drawerCleaver);
        Show(cleaver);
        drawerSFX.Play();
    }

    void CleaverIsDragging() {
        if (!drawerCleaver->IsShown()) return;
        cleaver->Get<Picture>()->SetEnabled(true);
        cleaver->Get<Picture>()->order = 50;
        Hide(drawerCleaver);
    }

    Task<> CutTheCheese() {
        cleaverDragger->CancelDrag(false);
        cleaverDragger->isActive = false;
        co_await MoveTo(cleaver, cleaverCutRef->WorldAt(), 0.2f);
        cleaver->SetParent(cleaverCutAnchor);
        cleaver->scale = {-1, 1};
        co_await TurnTo(cleaver, 0, 0.2f);
        co_await Seconds(0.3f);
        co_await TurnTo(cleaverCutAnchor, 100, 0.2f);
        CutTheCheeseProcess();
        co_await Seconds(0.3f);
        co_await TurnTo(cleaverCutAnchor, 0, 0.2f);
        cleaver->Get<Picture>()->order = 5;        // back into the drawer
        TurnTo(cleaver, -90, 0.3f);
        MoveTo(cleaver, drawerCleaver->WorldAt(), 0.3f);
    }

    void CutTheCheeseProcess() {
        ReplaceWith(cheeseComplete, cheeseParts);
        for (Collider* area : cheeseObject->GetAll<Collider>()) cheeseObject->Remove(area);
        if (Body* body = cheeseObject->Get<Body>()) cheeseObject->Remove(body);
        for (size_t i = 0; i < quarrel.size(); ++i) ReplaceWith(quarrel[i], peace[i]);
        chopSFX.Play();
        yaySFX.Play(0.4f);
    }
};
