// Three ghosts, and under each sheet a child.
#include "game/play/Level.h"

class Level141 : public MainLevelBase {
    FIELD(std::vector<Swiper*>, _costumes);
    FIELD(Toucher*, _zero);
    FIELD(std::vector<CharacterAnimController*>, kids);
    FIELD(SceneObject*, lastGhost, granny);
    FIELD(SoundGroup, _whistSFX, _buttonSFX);

    void OnStart() override {
        for (size_t i = 0; i < _costumes.size(); ++i) _costumes[i]->onSwiped += [this, i] {
            MoveBy(_costumes[i], {0, 1.7f}, 1);
            Answer(kids[i], "poke");
            _whistSFX.Play();
        };
        _zero->onRelease += [this] {
            _buttonSFX.Play();
            Unveil();
        };
    }

    // Off with the sheets. Somebody was waiting for that.
    Task<> Unveil() {
        if (IsOver) co_return;
        Win(4.4f);
        for (Swiper* costume : _costumes) {
            MoveBy(costume, {0, 8}, 0.9f).SetEase(Ease::InSine);
            _whistSFX.Play();
            co_await Seconds(0.2f);
        }
        co_await Seconds(0.7f);
        Show(lastGhost);
        ScaleTo(lastGhost, 0.2f, 0.4f).From().SetEase(Ease::OutBack);
        Say(lastGhost, "BOOO!");
        for (auto* kid : kids) kid->PlayAnim("scared");
        co_await Seconds(1.2f);
        Show(granny);                            // 0 is right, after all
        _whistSFX.Play();
        MoveBy(lastGhost, {0, 8}, 0.9f).SetEase(Ease::InSine);
        co_await Seconds(0.3f);
        Say(granny, "Bedtime! And I want my sheets back!");
    }
};
