// A walnut that no hammer can crack. The crow knows how: let it fall from high up on the rock.
#include "game/play/Level.h"

class Level465 : public MainLevelBase {
    FIELD(Dragger*, walnut, crow);
    FIELD(SceneObject*, walnutEndPos, squirrel);
    FIELD(CharacterAnimController*, granny);
    FIELD(TriggerEmitter*, crowTE);
    FIELD(SoundGroup, _woodBreakSFX, _crowSFX);

    bool dropable = false, crowSoundPlayed = false;
    bool _isInBeak = true;                       // whoever lifts the crow lifts the nut
    Vec2 _takenFrom, _beak;
    float _highest = 0;                          // since the finger took it

    void OnStart() override {
        crowTE->OnExit("CustomTag2", [this] {
            if (!std::exchange(crowSoundPlayed, true)) _crowSFX.Play();
        });
        auto* touch = walnut->Get<TriggerEmitter>();
        touch->OnEnter("CustomTag1", [this] { dropable = true; });
        touch->OnExit("CustomTag1", [this] { dropable = false; });
        _beak = walnut->object->WorldAt() - crow->object->WorldAt();
        for (Dragger* lifted : {walnut, crow}) {
            lifted->onDragStarted += [this] { _highest = walnut->object->WorldAt().y; };
            lifted->onDrag += [this] { _highest = std::max(_highest, walnut->object->WorldAt().y); };
        }
        crow->onDragEnded += [this] { Fly(); };
        walnut->onDragStarted += [this] {
            _isInBeak = false;
            _takenFrom = walnut->object->WorldAt();
        };
        walnut->onDragEnded += [this] {
            Vec2 here = walnut->object->WorldAt();
            if (dropable || IsHurled()) return void(Drop());
            _isInBeak = Distance(here, crow->object->WorldAt()) < 0.65f;    // only tapped, or given back
            if (!_isInBeak && Distance(here, _takenFrom) > 0.3f) Advise(here);
        };
    }

    void OnFrame() override {
        if (_isInBeak) walnut->object->SetWorldAt(crow->object->WorldAt() + _beak);
    }

    // Lifted high and brought down on the rock in one go.
    bool IsHurled() const {
        Vec2 onRock = walnut->object->WorldAt() - walnutEndPos->WorldAt();
        return _highest > 1 && std::abs(onRock.x) < 0.9f && onRock.y < 1;
    }

    void Fly() {
        Vec2 nut = walnut->object->WorldAt(), rock = walnutEndPos->WorldAt();
        if (!walnut->isActive) return;
        if (!_isInBeak) {                        // she fetches it again
            _isInBeak = Distance(nut, crow->object->WorldAt() + _beak) < 0.9f;
            if (_isInBeak) Tweens::Kill(walnut);
        } else if ((std::abs(nut.x - rock.x) < 1 && nut.y > 0.5f) || IsHurled()) {
            _isInBeak = false;
            crow->ResetPosition();
            MoveToX(walnut, std::clamp(nut.x, rock.x - 0.4f, rock.x + 0.4f), 0.3f);
            Drop();
        } else if (crow->WayFromHome() > 0.3f) {
            Advise(nut);
        }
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
        walnut->object->Part(0)->Get<Picture>()->SetState("empty");  // it was the only one
        JumpTo(walnut, {0.6f, -2.8f}, 0.5f, 1, 0.4f);
        ScaleTo(squirrel, Vec2{1.3f, 1}, 0.3f).SetEase(Ease::OutBack);
        granny->PlayAnim("shocked");
        Say(granny, "That was for my CAKE!");
    }

    void Advise(Vec2 from) {
        if (std::abs(from.x - walnutEndPos->WorldAt().x) < 0.8f) Say(crowTE, "Caw! Higher! MUCH higher!");
        else if (from.y > 0.6f) Say(crowTE, "Nice and high! But grass is soft.");
    }
};
