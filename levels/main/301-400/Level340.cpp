// Fancy dress: what looks like a cat is a dog, and the other way round. Only the voices are real.
#include "game/play/Level.h"

class Level340 : public MainLevelBase {
    FIELD(TriggerEmitter*, _cookieTriggerEmitter);
    FIELD(Dragger*, _cookieDragger);
    FIELD(std::vector<Swiper*>, zips);
    FIELD(std::vector<SceneObject*>, guests, hoods, faces);  // the dog, and the cat
    FIELD(SceneObject*, balloon, guest, stripy);
    FIELD(SoundGroup, _meowingSFX, munchSFX, popSFX);

    void OnCreate() override {
        _meowingSFX.Play();
        for (size_t i = 0; i < zips.size(); ++i) {
            auto protest = [who = guests[i]] { Answer(who, "zips"); };
            zips[i]->onSwiped += protest;
            zips[i]->Get<Toucher>()->onClick += protest;
        }
        _cookieTriggerEmitter->OnEnter("CustomTag1", [this] { Refuse(); });
        _cookieTriggerEmitter->OnEnter("CustomTag2", [this] { Eat(); });
    }

    void Refuse() {
        _cookieDragger->CancelDrag(false);
        _cookieDragger->ResetPosition();
        Answer(stripy, "cookie");
    }

    void Eat() {
        if (IsOver) return;
        Hide(_cookieDragger);
        munchSFX.Play();
        for (size_t i = 0; i < hoods.size(); ++i) ReplaceWith(hoods[i], faces[i]);
        Win(2.8f);
        WaitAndDo(1.2f, [this] {
            popSFX.Play();
            ReplaceWith(balloon, guest);
            Say(guest, "I've come as a balloon.");
        });
    }
};
