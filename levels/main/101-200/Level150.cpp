// Gymnastics on television. Before the last exercise the picture goes.
#include "game/play/Level.h"

class Level150 : public MainLevelBase {
    FIELD(std::vector<Toucher*>, _zezidNormalLimbs);
    FIELD(Toucher*, noPicture);
    FIELD(std::vector<SceneObject*>, _zezidRotatedLimbs, _tvGirlNormalLimbs, _tvGirlRotatedLimbs);
    FIELD(SceneObject*, _tvNormalScreen, _tvBrokenScreen, zezid, zezidFigure, tvGirl, carpet, zezidShadow);
    FIELD(SoundGroup, _swishSFX, _interferenceSFX, _floatSFX);

    static constexpr float READING = 3, BEAT = 3.5f, HELD = 0.6f;  // seconds for the question or a riddle, and for each exercise
    int zezidPose = -1, _exercise = 0, _misses = 0;
    int _inOrder = 0;                            // exercises done one after the other; who knows them may be ahead of her

    void OnCreate() override {
        for (size_t i = 0; i < _zezidNormalLimbs.size(); ++i) _zezidNormalLimbs[i]->onPress += [this, i] {
            if (IsOver) return;
            ResetZezidLimbs();
            zezidPose = int(i);
            if (zezidPose == _inOrder) ++_inOrder;
            ReplaceWith(_zezidNormalLimbs[i], _zezidRotatedLimbs[i]);
            _swishSFX.Play();
            if (zezidPose >= _exercise && zezidPose < _inOrder) return;
            _inOrder = _exercise;
            _exercise == 3 ? Say(zezid, "Had that already!") : Say(tvGirl, "The other one!");
        };
        noPicture->onClick += [this] {           // a knock doesn't bring it back, but may help to remember
            _interferenceSFX.Play();
            Say(zezid, "One arm, the other arm, one leg …");
        };
        Exercise();
    }

    void ResetZezidLimbs() {
        for (size_t i = 0; i < _zezidNormalLimbs.size(); ++i) ReplaceWith(_zezidRotatedLimbs[i], _zezidNormalLimbs[i]);
    }

    Task<> Exercise() {
        co_await Seconds(1);
        for (size_t i = 0; i < 4; ++i) {
            _exercise = int(i);
            if (i == 3) {
                ReplaceWith(_tvNormalScreen, _tvBrokenScreen);
                _interferenceSFX.Play();
            }
            if (i > 0) ReplaceWith(_tvGirlRotatedLimbs[i - 1], _tvGirlNormalLimbs[i - 1]);
            ReplaceWith(_tvGirlNormalLimbs[i], _tvGirlRotatedLimbs[i]);
            float time = i % 3 == 0 ? -READING : 0, held = 0;
            while (held < HELD && _inOrder < int(i) + 2) {   // then she goes on
                co_await NextFrame();
                held = zezidPose == int(i) ? held + Time::delta : 0;
                time += Time::delta;
                if (time < BEAT || held > 0) continue;
                time = 0;
                if (!Miss(i)) co_return;
            }
            _misses = 0;                         // each exercise has its own tries
            if (i < 3) Say(tvGirl, "Yes! And next!");
        }
        Float();
    }

    bool Miss(size_t exercise) {
        bool isLast = ++_misses == 3;
        if (isLast) Say(zezid, "I should have done what she does!");
        else if (exercise == 3) Say(zezid, "One arm, the other arm, one leg …");
        else Say(tvGirl, "Once more! Do it like me!");
        if (isLast) Fail(1);
        return !isLast;
    }

    // Who lifts both legs hangs in the air. It must be the arms.
    Task<> Float() {
        Win(4.4f);
        ReplaceWith(_tvBrokenScreen, _tvNormalScreen);
        for (size_t i = 0; i < 4; ++i) {
            ReplaceWith(_zezidNormalLimbs[i], _zezidRotatedLimbs[i]);
            ReplaceWith(_tvGirlNormalLimbs[i], _tvGirlRotatedLimbs[i]);
        }
        _floatSFX.Play();
        MoveBy(tvGirl, {0, 0.2f}, 0.6f).SetEase(Ease::OutBack);
        co_await MoveBy(zezidFigure, {0, 0.9f}, 0.6f).SetEase(Ease::OutBack);
        Say(zezid, "And now?");
        co_await Seconds(1.2f);
        _floatSFX.Play();                        // what has seen that wants to fly, too
        Hide(zezidShadow);
        co_await MoveBy(carpet, {0, 0.9f}, 0.5f).SetEase(Ease::OutBack);
        for (SceneObject* flier : {carpet, zezidFigure}) MoveBy(flier, {6, 1}, 2.1f).SetEase(Ease::InSine);
    }
};
