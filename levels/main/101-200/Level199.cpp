// A calendar that still shows April.
#include "game/play/Level.h"

class Level199 : public MainLevelBase {
    FIELD(Swiper*, _calendar);
    FIELD(SceneObject*, _month, _rippedPage, _mark, cake);
    FIELD(CharacterAnimController*, betty);
    FIELD(Toucher*, _toucher);
    FIELD(SoundGroup, _paperSFX, _markSFX);

    void OnStart() override {
        _calendar->swipeOptions[0].onSwiped += [this] {
            ReplaceWith(_month, _rippedPage);
            Hide(_calendar);
            _toucher->isActive = true;
            _paperSFX.Play();
        };
        _toucher->onClick += [this] {
            Show(_mark);
            _markSFX.Play();
            betty->PlayAnim("cheering");
            Show(cake);
            Say(betty, "My birthday! You remembered!");
            Win(0.4f);
        };
    }
};
