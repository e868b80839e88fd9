// A girl with too much hair in her face looks for what should hold it.
#include "game/play/Level.h"

class Level211 : public MainLevelBase {
    FIELD(Swiper*, girl1);
    FIELD(TriggerEmitter*, comb);
    FIELD(SceneObject*, girl2, lodger);
    FIELD(std::vector<SceneObject*>, curtains);
    FIELD(SoundGroup, _whistleSFX);

    void OnCreate() override {
        girl1->onSwiped += [this] { OpenCurtains(); };
        comb->OnEnter("CustomTag1", [this] { OpenCurtains(); });  // that's what combs are for
    }

    Task<> OpenCurtains() {
        if (IsOver || !girl1->object->IsShown()) co_return;
        Win(3.4f);
        ReplaceWith(girl1, girl2);
        _whistleSFX.Play();
        for (SceneObject* half : curtains) {
            MoveLocalBy(half, {half->at.x > 0 ? 0.3f : -0.3f, -0.15f}, 0.5f);
            ScaleTo(half, {0.3f, 0.7f}, 0.5f);
        }
        Say(girl2, "Oh! THAT's where the wall is!");
        co_await Seconds(1.7f);
        Show(lodger);
        ScaleTo(lodger, 0, 0.4f).From().SetEase(Ease::OutBack);
        Say(lodger, "Shut the curtains! I'm sleeping!");
    }
};
