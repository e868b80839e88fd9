// A car park seen from above. Everybody is in somebody's way.
#include "game/play/Level.h"

class Level112 : public MainLevelBase {
    FIELD(std::vector<Swiper*>, items);
    FIELD(SoundGroup, carSFX, hornSFX);

    struct Way {
        std::vector<int> blockers;
        Vec2 direction;
    };
    const std::array<Way, 9> WAYS = {{{{}, {-1, 0}}, {{2}, {1, 0}}, {{}, {1, 0}}, {{6}, {0, -1}}, {{5}, {1, 0}}, {{2}, {0, 1}}, {{7, 8}, {1, 0}}, {{1, 4}, {0, 1}}, {{}, {0, -1}}}};
    std::array<bool, 9> _left{};
    int _count = 0;

    void OnCreate() override {
        for (size_t i = 0; i < items.size(); ++i) items[i]->swipeOptions[0].onSwiped += [this, i] { Drive(i); };
    }

    void Drive(size_t i) {
        for (int blocker : WAYS[i].blockers)
            if (!_left[size_t(blocker)]) {
                hornSFX.Play();
                Say(items[size_t(blocker)], "Honk! Me first!");
                return;
            }
        carSFX.Play();
        items[i]->isActive = false;
        ScaleBy(items[i], {0, -0.05f}, 0.25f).SetEase(Ease::InOutSine).SetLoops(FOREVER, Loop::Yoyo);
        MoveBy(items[i], WAYS[i].direction * 10, 1).SetSpeedBased().SetEase(Ease::Linear);
        _left[i] = true;
        if (_count++ == 8) Win(2);
    }
};
