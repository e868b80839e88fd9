// Scary things stand around Andy, but one of them has a funny nose. On Andy's face it makes him dance, and the others want one, too.
#include "game/play/Level.h"

class Level46 : public MainLevelBase {
    struct ScaryObject {
        FIELD(SceneObject*, transform);
        FIELD(float, finalX);
        FIELD(Vec2, finalScale);
        FIELD(bool, changePosition, changeScale);

        void Scared() {
            if (changePosition) {
                transform->scale.x = -transform->scale.x;
                MoveToX(transform, finalX, 1).SetSpeedBased().SetEase(Ease::Linear);
                MoveToY(transform, transform->WorldAt().y + 0.1f, 0.2f).SetLoops(FOREVER, Loop::Yoyo);
            }
            if (changeScale) ScaleTo(transform, finalScale, 1.5f);
        }
    };
    FIELD(SceneObject*, boyIdle, boyDancing);
    FIELD(TriggerEmitter*, boyNose);
    FIELD(std::vector<ScaryObject>, scaryObjects);
    FIELD(std::vector<SceneObject*>, noses);
    FIELD(Dragger*, ball);
    FIELD(SoundGroup, plopSFX);

    bool _isPulled = false;

    void OnCreate() override {
        ball->onDragStarted += [this] {
            AnswerLater(scaryObjects.back().transform);
            if (!std::exchange(_isPulled, true)) Say(scaryObjects.back().transform, "Hey! My nose!");
        };
        boyNose->OnEnter("CustomTag1", [this](Collider& ball) {
            Hide(&ball);
            CheerUp();
        });
        // Who could be afraid of a clown? Andy laughs at them as well.
        for (SceneObject* nose : noses)
            if (auto* face = nose->Parent()->Get<TriggerEmitter>())
                face->OnEnter("CustomTag1", [this, nose](Collider& ball) {
                    Hide(&ball);
                    Show(nose);
                    plopSFX.Play();
                    WaitAndDo(0.8f, [this] { CheerUp(); });
                });
    }

    void CheerUp() {
        boyNose->isActive = false;
        plopSFX.Play();
        for (ScaryObject& scary : scaryObjects) scary.Scared();
        ReplaceWith(boyIdle, boyDancing);
        MoveBy(boyDancing, {0, 0.1f}, 0.3f).SetLoops(FOREVER, Loop::Yoyo);
        Win(3);
        LaughAlong();
    }

    // A step back in fright, and then everybody wants to be silly.
    Task<> LaughAlong() {
        co_await Seconds(0.9f);
        for (SceneObject* nose : noses) {
            if (nose->IsShown()) continue;
            Show(nose);
            ScaleTo(nose, 0, 0.3f).From().SetEase(Ease::OutBack);
            PunchTurn(nose->Parent(), 15, 1, 4);
            plopSFX.Play();
            co_await Seconds(0.4f);
        }
    }
};
