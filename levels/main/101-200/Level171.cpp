// A face with chocolate on it. It has another side.
#include "game/play/Level.h"

class Level171 : public MainLevelBase {
    FIELD(TriggerEmitter*, _chocolate);
    FIELD(Swiper*, _faceSwiper);
    FIELD(CharacterAnimController*, zaffi);
    FIELD(Dragger*, _wipe);
    FIELD(SceneObject*, cake, again);
    FIELD(SoundGroup, _appearSFX, _clearSFX, _eatSFX);

    int _cnt = 0;

    void OnStart() override {
        _chocolate->OnEnter("CustomTag1", [this] { Wipe(); });
        auto& options = _faceSwiper->swipeOptions;
        for (auto& option : options) option.onSwiped += [this, isToLeft = &option == &options[0]] {
            _faceSwiper->isActive = _cnt == 0;   // both cheeks are dirty
            float& side = _faceSwiper->object->scale.x;
            bool wasTurned = std::exchange(zaffi->looks, Looks::Right) == Looks::Right;
            side = wasTurned ? -side : isToLeft ? -1 : 1;        // at first as the finger goes
            bool isTurned = side < 0;            // then we see behind his ear
            _chocolate->object->SetWorldAt({isTurned ? 1.3f : -0.8f, -0.75f});
            Show(_chocolate);
            _appearSFX.Play();
        };
    }

    Task<> Wipe() {
        if (!_wipe->isActive) co_return;
        _wipe->isActive = false;
        _wipe->CancelDrag();
        Hide(_chocolate);
        _clearSFX.Play();
        ++_cnt;
        if (_cnt == 1) {
            _faceSwiper->isActive = true;
            if (zaffi->looks == Looks::Right) Answer(_faceSwiper, "poke");   // he has been turned already
            else Say(_faceSwiper, "All clean! No need to turn me round!");
        }
        if (_cnt == 2) Reward();
        co_await Seconds(0.3f);
        _wipe->ResetPosition();
        _wipe->isActive = true;
    }

    Task<> Reward() {
        Win(3);
        co_await Seconds(0.7f);
        co_await MoveTo(cake, {0, -0.9f}, 0.5f);
        Hide(cake);
        _eatSFX.Play();
        Show(again);
        Say(_faceSwiper, "I've earned that!");
    }
};
