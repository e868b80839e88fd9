// Three ghosts, and under each sheet a child.
#include "game/play/Level.h"

class Level141 : public MainLevelBase {
    FIELD(std::vector<Swiper*>, _costumes);
    FIELD(Toucher*, _zero);
    FIELD(std::vector<CharacterAnimController*>, kids);
    FIELD(SceneObject*, realGhost);
    FIELD(SoundGroup, _whistSFX, _buttonSFX);

    void OnStart() override {
        for (Swiper* costume : _costumes) costume->onSwiped += [this, costume] {
            MoveBy(costume, {0, 1.7f}, 1);
            _whistSFX.Play();
        };
        _zero->onClick += [this] {
            _buttonSFX.Play();
            Unveil();
        };
    }

    // Off with the sheets. Somebody was waiting for that.
    Task<> Unveil() {
        if (IsOver) co_return;
        Win(3);
        for (Swiper* costume : _costumes) {
            MoveBy(costume, {0, 8}, 0.9f).SetEase(Ease::InSine);
            _whistSFX.Play();
            co_await Seconds(0.2f);
        }
        co_await Seconds(0.7f);
        Show(realGhost);
        ScaleTo(realGhost, 0.2f, 0.4f).From().SetEase(Ease::OutBack);
        Say(realGhost, "Phew!");
        for (auto* kid : kids) kid->PlayAnim("scared");
    }
};
