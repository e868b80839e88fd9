// Three cats chase a small mouse. After enough cheese she chases them.
#include "game/play/Level.h"

class Level123 : public MainLevelBase {
    FIELD(TriggerEmitter*, _mouse);
    FIELD(std::vector<Follower*>, _cats);
    FIELD(std::vector<Dragger*>, cheese);
    FIELD(SceneObject*, peeper);
    FIELD(SoundGroup, eatSFX, catSFX);

    int _cnt = 0;
    bool _hasRoared = false;

    void OnStart() override {
        _mouse->OnEnter("CustomTag1", [this](Collider& cheese) {
            Hide(cheese.object);
            _mouse->object->scale += Vec2{0.1f, 0.1f};
            eatSFX.Play();
            if (IsBig()) Say(_mouse, std::exchange(_hasRoared, true) ? "RRROOOAAAR! … I like this." : "RROAR! I mean, squeak!");
        });
        _mouse->OnEnter("CustomTag2", [this](Collider& cat) {
            if (!IsBig()) {
                Say(_mouse, "Squeak! I was too small!");
                Fail(0);
                return;
            }
            Hide(cat.object);
            eatSFX.Play();
            if (++_cnt == int(_cats.size())) LookBack();
        });
        for (Dragger* piece : cheese) piece->onDragEnded += [this, piece] {  // offered to somebody else
            if (piece->object->IsShown() && piece->WayFromHome() > 0.3f) Say(_mouse, "I'm so hungry!");
        };
        for (Follower* cat : _cats) {
            cat->isActive = false;
            cat->Get<Swiper>()->onSwiped += [this, cat] {
                Say(cat, "Leave? Now? It's lunchtime!");
                if (IsBig()) MoveTo(cat, _mouse->object->WorldAt(), 0.7f);  // hers
            };
        }
    }

    // One of them has forgotten something. It isn't important.
    Task<> LookBack() {
        Win(2.4f);
        co_await Seconds(0.4f);
        co_await MoveToX(peeper, 2.2f, 0.5f);
        Say(_mouse, "Yes?");
        co_await Seconds(0.6f);
        catSFX.Play();
        co_await MoveToX(peeper, 4.5f, 0.25f);
    }

    void OnFrame() override {                    // they let everybody read the question first
        if (Input::IsDown() && Time::delta > 0) for (Follower* cat : _cats) cat->isActive = true;
    }

    bool IsBig() const { return _mouse->object->scale.x > 0.3f; }
};
