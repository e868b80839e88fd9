// More ducklings than the screen is wide. And the last one is none.
#include "levels/main/101-200/WideScene.h"

class Level103 : public WideScene {
    FIELD(Toucher*, a, b, c, d);
    FIELD(Dragger*, screenDragger);
    FIELD(SceneObject*, mother, lastOne);
    FIELD(SoundGroup, appearSFX);

    bool _hasSeenMore = false;

    void OnCreate() override {
        for (Toucher* answer : {a, b, c, d}) answer->onPress += [this, answer] {
            answer->isActive = false;
            MoveBy(answer, {0, 0.2f}, 0.2f).SetLoops(2, Loop::Yoyo);
            if (answer == c) {
                ShowLastOne();
                return;
            }
            Say(mother, answer == a ? "And those behind the bush?" : "Look at them again. At their teeth!");
            Fail(0);
        };
        PlayOnTheWay(screenDragger, appearSFX);
        screenDragger->onDragEnded += [this] {   // pulled the wrong way, it shows that there is more
            auto& fingers = Input::Touches();
            bool isPulled = !fingers.empty() && Distance(fingers[0].at, fingers[0].startedAt) > 0.5f;
            if (isPulled && screenDragger->object->WorldAt().x > -0.3f) MoveToX(screenDragger, -0.8f, 0.5f);
        };
    }

    // Two fingers, or a phone turned on its side, are to show more, too.
    bool WantsToSeeMore() const {
        if (std::abs(Input::Acceleration().x) > 0.8f) return true;
        auto& fingers = Input::Touches();
        return fingers.size() == 2
            && std::abs(Distance(fingers[0].at, fingers[1].at) - Distance(fingers[0].startedAt, fingers[1].startedAt)) > 0.5f;
    }

    void OnFrame() override {
        if (_hasSeenMore || IsOver || !WantsToSeeMore()) return;
        _hasSeenMore = true;
        screenDragger->CancelDrag();
        MoveToX(screenDragger, -4.8f, 1.2f);
        appearSFX.Play();
    }

    Task<> ShowLastOne() {
        Win(2.6f);
        screenDragger->isActive = false;
        co_await MoveToX(screenDragger, -4.8f, 0.9f);
        Say(lastOne, "How did you know? Quack!");
    }
};
