// Three friends who have to stand on one another in the right order to find a door.
#include "game/play/Level.h"

class Level280 : public MainLevelBase {
    FIELD(TriggerEmitter*, alyxTE, maryTE, joeTE);
    FIELD(Dragger*, alyxDI, maryDI, joeDI);
    FIELD(Picture*, door);
    FIELD(std::vector<SceneObject*>, alyxFaces, joeFaces, maryFaces);
    FIELD(SoundGroup, _mysterySFX);

    bool alyxMary = false, joeAlyx = false;

    void OnStart() override {
        for (TriggerEmitter* head : {alyxTE, maryTE, joeTE}) {
            head->onTriggerEnter2D += [this, head](Collider& feet) {
                for (Dragger* friendly : {alyxDI, maryDI, joeDI})
                    if (feet.object == friendly->object && friendly->IsDragging) Climb(friendly, head);
            };
            head->onTriggerExit2D += [this, head](Collider& feet) {
                if (head == alyxTE && feet.object == maryDI->object) alyxMary = false;
                if (head == joeTE && feet.object == alyxDI->object) joeAlyx = false;
            };
        }
    }

    void Climb(Dragger* who, TriggerEmitter* head) {
        who->isActive = false;
        who->CancelDrag();
        who->object->SetWorldAt(head->object->WorldAt());
        WaitAndDo(1, [this, who] {
            if (!IsOver) who->isActive = true;
        });
        if (head == alyxTE && who == maryDI) alyxMary = true;
        else if (head == joeTE && who == alyxDI) joeAlyx = true;
        else return;
        WaitAndDo(0.7f, [this] { CheckWin(); });
    }

    void CheckWin() {
        if (IsOver || !alyxMary || !joeAlyx) return;
        FadeTo(door, 1, 0.6f).SetEase(Ease::Linear);
        for (auto* faces : {&alyxFaces, &joeFaces, &maryFaces}) ReplaceWith((*faces)[0], (*faces)[1]);
        for (Dragger* friendly : {alyxDI, maryDI, joeDI}) friendly->isActive = false;
        _mysterySFX.Play();
        Win(1.5f);
    }
};
