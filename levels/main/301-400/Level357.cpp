// Somebody has swept the floor very thoroughly, and now and then the carpet stirs.
#include "game/play/Level.h"

class Level357 : public MainLevelBase {
    FIELD(Swiper*, _carpet);
    FIELD(SceneObject*, _tiltedCarpet, _mound);
    FIELD(MirsaAnimController*, _owner);
    FIELD(TarvoAnimController*, _sweeper);
    FIELD(SoundGroup, _meowSFX, _slideSFX, _muffledSFX);

    void OnCreate() override {
        _meowSFX.Play();
        Stir();
        _carpet->swipeOptions[0].onSwiped += [this] {
            _slideSFX.Play();
            ReplaceWith(_carpet, _tiltedCarpet);
            _owner->PlayHappy();
            _sweeper->PlayAnim("relieved");
            WaitAndDo(1.5f, [this] { Win(0); });
        };
    }

    Task<> Stir() {
        _mound->scale = {1, 0};
        while (_carpet->object->IsShown()) {
            co_await Seconds(3);
            _muffledSFX.Play();
            co_await ScaleTo(_mound, {1, 1}, 0.35f);
            co_await MoveLocalBy(_mound, {_mound->at.x > 0 ? -0.9f : 0.9f, 0}, 0.9f);
            co_await ScaleTo(_mound, {1, 0}, 0.35f);
        }
    }
};
