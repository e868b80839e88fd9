// One arrow for several apples: they have to stand in line.
#include "game/play/Level.h"

class Level176 : public MainLevelBase {
    FIELD(Toucher*, _fireButton);
    FIELD(TriggerEmitter*, _arrow);
    FIELD(std::vector<Dragger*>, _heads);
    FIELD(SceneObject*, archer, worm, kebab);
    FIELD(SoundGroup, _popSFX, _shotSFX);

    int _count = 0;

    void OnCreate() override {
        _arrow->isActive = false;
        _fireButton->onPress += [this] { Fire(); };
        _arrow->onTriggerStay2D += [this](Collider& head) {  // one may lie on its tip already
            if (std::ranges::none_of(_heads, [&](Dragger* one) { return one->object == head.object; })) return;
            _popSFX.Play();
            Hide(head.object);
            ++_count;
        };
    }

    Task<> Fire() {
        _fireButton->isActive = false;
        _arrow->isActive = true;
        _shotSFX.Play();
        co_await MoveToY(_arrow, 5, 1).SetEase(Ease::Linear);
        if (_count == int(_heads.size())) {
            Say(worm, "Those were my four flats!");
            Win(4);
            co_await Seconds(1.3f);
            co_return ComeDown();
        }
        if (_count == 0) Answer(archer, "poke");
        else Say(archer, "Not all of them! They must stand in line.");
        Fail(0);
    }

    void ComeDown() {                            // what goes up …
        Show(kebab);
        _arrow->object->SetWorldAt({archer->WorldAt().x, 5});
        _arrow->object->turn = 180;
        MoveToY(_arrow, -0.75f, 0.6f).SetEase(Ease::InQuad).OnComplete([this] {
            _popSFX.Play();
            PunchTurn(_arrow, 12, 0.8f);
            Answer(archer, "_heads");
        });
    }
};
