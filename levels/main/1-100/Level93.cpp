// Rubbing makes fire, if the stick has a bow. Bananas are bent, too.
#include "game/play/Level.h"

class Level93 : public MainLevelBase {
    FIELD(Snapper*, banana);
    FIELD(SceneObject*, bananaPivot, firePivot, smoke, coldJoe, warmJoe);
    FIELD(SoundGroup, magicSFX, fireSFX);

    void OnCreate() override {
        banana->onSnapped += [this](TriggerEmitter*) { Rub(); };
    }

    Task<> Rub() {
        magicSFX.Play();
        banana->Get<Picture>()->order = -1;
        banana->object->SetParent(bananaPivot);
        Win(2.5f);
        Show(smoke);
        co_await TurnBy(bananaPivot, -30, 0.5f).SetLoops(4, Loop::Yoyo);
        ReplaceWith(smoke, firePivot);
        ScaleTo(firePivot, 0, 0.5f).From();
        ReplaceWith(coldJoe, warmJoe);
        fireSFX.Play();
    }
};
