// A walnut that no hammer can crack. The crow knows how: let it fall from high up on the rock.
#include "game/play/Level.h"

class Level465 : public MainLevelBase {
    FIELD(Dragger*, walnut);
    FIELD(SceneObject*, walnutEndPos, squirrel);
    FIELD(CharacterAnimController*, granny);
    FIELD(TriggerEmitter*, crowTE);
    FIELD(SoundGroup, _woodBreakSFX, _crowSFX);

    bool dropable = false, crowSoundPlayed = false;
    Vec2 _takenFrom;

    void OnStart() override {
        crowTE->OnExit("CustomTag2", [this] {
            if (!std::exchange(crowSoundPlayed, true)) _crowSFX.Play();
        });
        auto* touch = walnut->Get<TriggerEmitter>();
        touch->OnEnter("CustomTag1", [this] { dropable = true; });
        touch->OnExit("CustomTag1", [this] { dropable = false; });
        walnut->onDragStarted += [this] { _takenFrom = walnut->object->WorldAt(); };
        walnut->onDragEnded += [this] {
            if (dropable) Drop();
            else if (Vec2 here = walnut->object->WorldAt(); Distance(here, _takenFrom) > 0.3f) Advise(here);
        };
    }

    Task<> Drop() {
        walnut->isActive = false;
        co_await MoveToY(walnut, walnutEndPos->WorldAt().y, 0.7f).SetEase(Ease::InCubic);
        _woodBreakSFX.Play();
        walnut->Get<Picture>()->SetEnabled(false);
        Show(walnut->object->Part(0));
        granny->PlayAnim("cheering");
        Win(2.5f);
        co_await JumpTo(squirrel, {0.05f, -1.35f}, 0.5f, 1, 0.5f);
        Say(squirrel, "Mmmh! Thoft inthide!");
        co_await Seconds(0.6f);
        Hide(walnut);                            // it was the only one
        granny->PlayAnim("shocked");
        Say(granny, "That was for my CAKE!");
    }

    void Advise(Vec2 from) {
        if (std::abs(from.x - walnutEndPos->WorldAt().x) < 0.8f) Say(crowTE, "Caw! Higher! MUCH higher!");
        else if (from.y > 0.6f) Say(crowTE, "Nice and high! But grass is soft.");
    }
};
