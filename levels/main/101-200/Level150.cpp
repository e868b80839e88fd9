// Gymnastics on television. Before the last exercise the picture goes.
#include "game/play/Level.h"

class Level150 : public MainLevelBase {
    FIELD(std::vector<Toucher*>, _zezidNormalLimbs);
    FIELD(std::vector<SceneObject*>, _zezidRotatedLimbs, _tvGirlNormalLimbs, _tvGirlRotatedLimbs);
    FIELD(SceneObject*, _tvNormalScreen, _tvBrokenScreen, zezid);
    FIELD(SoundGroup, _swishSFX, _interferenceSFX);

    static constexpr float FIRST = 4, BEAT = 2;   // seconds to read the question, and for each exercise
    int tvPose = -1, zezidPose = -1;

    void OnCreate() override {
        for (size_t i = 0; i < _zezidNormalLimbs.size(); ++i) _zezidNormalLimbs[i]->onPress += [this, i] {
            ResetZezidLimbs();
            zezidPose = int(i);
            ReplaceWith(_zezidNormalLimbs[i], _zezidRotatedLimbs[i]);
            _swishSFX.Play();
        };
        ChangeTVGirlPose();
    }

    void ResetZezidLimbs() {
        zezidPose = -1;
        for (size_t i = 0; i < _zezidNormalLimbs.size(); ++i) ReplaceWith(_zezidRotatedLimbs[i], _zezidNormalLimbs[i]);
    }

    bool CheckPose() {
        if (tvPose != zezidPose) {
            Say(zezid, tvPose == 3 ? "What came after that?" : "I should have done what she does!");
            Fail(0);
            return false;
        }
        if (tvPose == 3) Win(0);
        return true;
    }

    Task<> ChangeTVGirlPose() {
        co_await Seconds(FIRST);
        for (size_t i = 0; i < 4; ++i) {
            if (i == 3) {
                ReplaceWith(_tvNormalScreen, _tvBrokenScreen);
                _interferenceSFX.Play();
            }
            if (i > 0) ReplaceWith(_tvGirlRotatedLimbs[i - 1], _tvGirlNormalLimbs[i - 1]);
            ReplaceWith(_tvGirlNormalLimbs[i], _tvGirlRotatedLimbs[i]);
            co_await Seconds(BEAT);
            tvPose = int(i);
            if (!CheckPose()) co_return;
        }
    }
};
