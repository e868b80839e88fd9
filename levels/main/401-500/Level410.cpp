// A museum full of painted cats. One of them wags her tail.
#include "game/play/Level.h"

class Level410 : public MainLevelBase {
    FIELD(Toucher*, _rightCat);
    FIELD(Swiper*, _swiper);
    FIELD(SceneObject*, _rightCatParent, wag, crown);
    FIELD(CharacterAnimController*, guard);
    FIELD(SoundGroup, _meowSFX);

    void OnCreate() override {
        _swiper->swipeOptions[0].onSwiped += [this] {
            _swiper->isActive = false;
            _rightCat->isActive = true;
            MoveToX(_swiper, -5, 1).OnComplete([this] {
                _meowSFX.Play();
                Hide(wag);
                _rightCat->object->SetParent(_rightCatParent);
                Look();
            });
        };
        _rightCat->onPress += [this] {
            if (IsOver) return;
            Show(crown);                             // as in her portrait
            Say(_rightCat, "Psst! I'm art.");
            Win(3);
            WaitAndDo(1.2f, [this] {
                guard->PlayAnim("surprised");
                Say(guard, "Oh! Your Majesty!");
            });
        };
    }

    Task<> Look() {
        guard->PlayAnim("suspicious");
        Say(guard, "Huh? … Ah. A statue.");
        co_await Seconds(2.2f);
        if (!IsOver) guard->PlayAnim("sleeping");
    }
};
