// A carpet hides something, and a sofa stands on it. Who lives below would like some peace.
#include "game/play/Level.h"

class Level135 : public MainLevelBase {
    FIELD(Swiper*, _carpet, _carpet1);
    FIELD(SceneObject*, _carpet2, socks, trapdoor, hole, neighbour, mirsa);
    FIELD(Swiper*, _sofa);
    FIELD(SoundGroup, _carpetSFX, openSFX, splashSFX);

    bool _canPass = false;

    void OnStart() override {
        _carpet->swipeOptions[0].onSwiped += [this] {
            if (_canPass) return RollUp(_carpet);
            ReplaceWith(_carpet, _carpet1);
            _carpetSFX.Play();
        };
        constexpr Vec2 WAYS[] = {{0, 2}, {0, -2.3f}, {-3, 0}, {3, 0}};
        for (size_t i = 0; i < 4; ++i) _sofa->swipeOptions[i].onSwiped += [this, way = WAYS[i]] { PushSofa(way); };
        _carpet1->swipeOptions[0].onSwiped += [this] {
            if (!_canPass) {
                Say(_sofa, "I'm standing on it!");
                return;
            }
            RollUp(_carpet1);
        };
    }

    void PushSofa(Vec2 way) {
        _sofa->isActive = false;
        if (_canPass)                            // pushed down, it stands where one takes hold of the carpet
            return RollUp(_carpet->object->IsShown() ? _carpet : _carpet1);
        _carpet1->isActive = true;
        MoveBy(_sofa, way, 1).OnComplete([this, way] { _sofa->isActive = way.y < 0 && !IsOver; });
        _canPass = true;
        AnswerLater(_carpet1);
        Say(mirsa, "My socks! I've missed them since May!");
    }

    // It has wheels, and the phone can be tilted.
    void OnFrame() override {
        float slope = Input::Acceleration().x;
        if (!_canPass && Time::delta > 0 && std::abs(slope) > 0.4f) PushSofa({std::copysign(3.0f, slope), 0});
    }

    void RollUp(Swiper* carpet) {
        ReplaceWith(carpet, _carpet2);
        Hide(socks);
        _carpetSFX.Play();
        OpenUp();
    }

    Task<> OpenUp() {
        Win(5);
        co_await Seconds(0.6f);
        openSFX.Play();
        ReplaceWith(trapdoor, hole);
        co_await ScaleTo(neighbour, 1, 0.3f).SetEase(Ease::OutBack);
        Say(neighbour, "Shut it, please! The soup is getting cold!");
        co_await Seconds(1.7f);
        Tweens::Kill(mirsa);                     // a way out is a way out
        ScaleTo(mirsa, 0.35f, 0.8f);
        co_await JumpTo(mirsa, hole->WorldAt() + Vec2{0.35f, 0.3f}, 1, 1, 0.8f);
        Hide(mirsa);
        splashSFX.Play();
        Juice::Shake(neighbour);
        Say(neighbour, "Not into the SOUP!");
    }
};
