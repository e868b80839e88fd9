// A slot machine that never pays. But cherries can be had elsewhere.
#include "game/play/Level.h"

class Level106 : public MainLevelBase {
    FIELD(std::vector<Snapper*>, snappers);
    FIELD(std::vector<TriggerEmitter*>, windows);
    FIELD(Toucher*, slotArm);
    FIELD(SceneObject*, armPivot);
    FIELD(std::vector<Picture*>, items1, items2);
    FIELD(std::vector<PictureName>, sprites);
    FIELD(SoundGroup, jackpotSFX, plopSFX);

    int _counter = 0;

    void OnCreate() override {
        for (Snapper* symbol : snappers) symbol->onSnapped += [this](TriggerEmitter* reel) {
            Hide(reel);
            size_t i = size_t(std::find(windows.begin(), windows.end(), reel) - windows.begin());
            Hide(items1[i]);
            Hide(items2[i]);
            plopSFX.Play();
            if (++_counter == 3) Win(0.5f);
        };
        slotArm->onPress += [this] { Pull(); };
    }

    Task<> Pull() {
        slotArm->isActive = false;
        jackpotSFX.Play();
        std::vector<int> left = {0, 1, 2};
        auto draw = [&] { return left[size_t(Random::Range(0, int(left.size())))]; };
        std::array<int, 3> drawn{draw(), draw(), 0};
        if (drawn[0] == drawn[1]) std::erase(left, drawn[0]);  // never three of a kind
        drawn[2] = draw();
        for (size_t i = 0; i < 3; ++i) Spin(i, sprites[size_t(drawn[i])]);
        co_await TurnTo(armPivot, -45, 0.3f).SetLoops(2, Loop::Yoyo);
        slotArm->isActive = true;
    }

    Task<> Spin(size_t reel, PictureName symbol) {
        Picture *seen = items1[reel], *coming = items2[reel];
        coming->Become(symbol);
        co_await Seconds(Random::Range(0.0f, 0.2f));
        co_await Together(MoveLocalToY(coming, 0, 0.5f).SetEase(Ease::OutBack), MoveLocalToY(seen, -1.7f, 0.5f).SetEase(Ease::OutBack));
        seen->Become(symbol);
        seen->object->at.y = 0;
        coming->object->at = {seen->object->at.x, 1.7f};
    }
};
