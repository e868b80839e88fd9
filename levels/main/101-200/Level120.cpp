// Three doors are locked. The fourth is further along the wall.
#include "game/play/Level.h"

class Level120 : public MainLevelBase {
    FIELD(TriggerEmitter*, _fourthDoor);
    FIELD(Dragger*, _doors);
    FIELD(SceneObject*, _happyMan, _thinkingMan);
    FIELD(std::vector<PictureName>, _fires);
    FIELD(Picture*, mainFire);
    FIELD(SoundGroup, slideSFX);

    Vec2 _heardAt;

    void OnCreate() override {
        auto* flicker = mainFire->GetOrAdd<FlipBook>();
        flicker->pictures = _fires;
        flicker->perSecond = 10;
        _doors->onDrag += [this] {               // a scrape for every bit of the way
            Vec2 at = _doors->object->WorldAt();
            if (Distance(at, _heardAt) < 1) return;
            _heardAt = at;
            slideSFX.Play();
        };
        _fourthDoor->OnEnter("CustomTag1", [this] { Leave(); });
    }

    Task<> Leave() {
        _doors->isActive = false;
        ReplaceWith(_thinkingMan, _happyMan);
        co_await MoveTo(_happyMan, _fourthDoor->object->WorldAt() + Vec2{0, -1.2f}, 1.5f);
        Win(0);
    }
};
