// A policeman looks for a masked thief. The one with the mask has lost his home to him.
#include "game/play/Level.h"

class Level354 : public MainLevelBase {
    FIELD(TriggerEmitter*, _police);
    FIELD(Toucher*, _lid);
    FIELD(SceneObject*, _happy, _lidObject, lidAside, _content, raccoon, atHome);
    FIELD(SoundGroup, _tikirtSFX);

    void OnCreate() override {
        _lid->onClick += [this] { Open(); };
        _lid->Get<Swiper>()->onSwiped += [this] { Open(); };
        _police->OnEnter("CustomTag1", [this](Collider& thief) {
            Hide(thief.object);
            ReplaceWith(_police, _happy);
            ReplaceWith(raccoon, atHome);
            Win(0);
        });
    }

    void Open() {
        ReplaceWith(_lidObject, lidAside);
        PunchScale(lidAside, {0.1f, 0.1f}, 0.3f);
        Show(_content);
        _tikirtSFX.Play();
    }
};
