// A throne with a leg too few. The chameleon would fit, but a green leg won't do: he has to sit on brown wood for a while.
#include "game/play/Level.h"

// Keeps the chameleon from serving as a throne leg until he has spent two seconds on brown wood
// without a break. Touching the wood starts a timer through Begin and leaving it stops the timer
// through Leave. When it runs out, he turns brown and his snapper is switched on, which makes
// Support possible.
class Level623 : public MainLevelBase {
    FIELD(TriggerEmitter*, treeBodyTE, brownLegs);  // the throne is of the same wood
    FIELD(Snapper*, chamelonSnapper);
    FIELD(SceneObject*, chamelonGreen, chamelonBrown, chamelonParent, lionAngryFace, lionSuprisedFace, throne, leaves, loading);
    FIELD(Text*, percent);
    FIELD(SoundGroup, changedSFX, thudSFX, creakSFX);

    bool _isOnTrunk = false;

    void OnStart() override {
        // Also serves as the mark for his colour: inactive means still green, and Begin relies on
        // that.
        chamelonSnapper->isActive = false;
        for (TriggerEmitter* wood : {treeBodyTE, brownLegs}) {
            wood->OnEnter("CustomTag1", [this] { Begin(); });
            wood->OnExit("CustomTag1", [this] { Leave(); });
        }
        auto* dragger = chamelonSnapper->Get<Dragger>();
        dragger->onDragEnded += [this, dragger] {
            Vec2 where = chamelonParent->WorldAt();
            float beside = where.x - treeBodyTE->object->WorldAt().x;
            // Keeps him within 0.25 of the trunk's middle and not below -2.2. With the trunk at 1,
            // letting go at 2 gives a beside of 1, and he lands at 2 - 1 + 0.25 = 1.25.
            if (_isOnTrunk && where.y < -0.9f && std::abs(beside) < 1.3f)     // let go beside the trunk or at its foot, he climbs onto it
                MoveTo(chamelonParent, {where.x - beside + std::clamp(beside, -0.25f, 0.25f), std::max(where.y, -2.2f)}, 0.2f);
            // Stays put on wood, when he can't be dragged any more, or when he has hardly moved.
            // From anywhere else he goes home, with a remark if he was dropped on the throne or
            // the leaves.
            if (_isOnTrunk || !dragger->isActive || Distance(where, dragger->InitialPosition) < 0.05f) return;
            if (DrawnInWorld(*throne).Contains(where)) Answer(lionAngryFace, "chamelonParent");
            if (DrawnInWorld(*leaves).Contains(where)) Say(chamelonParent, "Green on green. That was quick!");
            dragger->ResetPosition();
        };
        chamelonSnapper->onSnapped += [this](TriggerEmitter*) { Support(); };
    }

    void Leave() {
        _isOnTrunk = false;
        GetOrAdd<TimerBehaviour>()->StopTimer();
        // The display is up only while the timer runs, so once he is brown he can leave without
        // complaining. A broken-off wait isn't saved; the next one takes the full two seconds.
        if (!loading->IsShown()) return;
        Hide(loading);
        Say(chamelonParent, "Wait! I wasn't finished!");
    }

    void Begin() {
        _isOnTrunk = true;
        if (chamelonSnapper->isActive) return;
        Show(loading);
        GetOrAdd<TimerBehaviour>()->StartTimer(2, [this] {
            Hide(loading);
            chamelonSnapper->isActive = true;
            ReplaceWith(chamelonGreen, chamelonBrown);
            AnswerLater(lionAngryFace);
            changedSFX.Play();
            // Turns the seconds left into a percentage: 2 gives 0, 1 gives 50, 0.5 gives 75.
            Say(chamelonParent, "Brown! Update complete!");
        }, false, [this](float left) { percent->Set(std::to_string(int(std::lround(100 - left * 50))) + " %"); });
    }

    Task<> Support() {
        thudSFX.Play();
        ReplaceWith(lionAngryFace, lionSuprisedFace);
        ScaleTo(chamelonParent, 0.9f, 0.5f);
        // Whatever still moves the throne has to end first, or it would work against the turn to
        // upright.
        Tweens::Kill(throne);
        TurnTo(throne, 0, 0.5f);
        creakSFX.Play();
        co_await TurnTo(chamelonParent, 90, 0.5f);
        Say(lionSuprisedFace, "It doesn't wobble! Who built that leg?");
        Win(0);
    }
};
