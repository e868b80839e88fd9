// The weights are too heavy, but they are made of something that melts.
#include "game/play/Level.h"

// Each weight melts by itself while the torch touches its trigger: entering starts a two-second
// timer and the drips, leaving ends both. Melted runs when the timer ends, or from StopMelting if
// little is left. It counts the weights that are gone; the earlier ones tilt the bar, the last one
// wins. Filled drips are the sign that a weight is melting now.
class Level22 : public MainLevelBase {
    struct LiftMeltingDrop {
        FIELD(TriggerEmitter*, lift);
        FIELD(SceneObject*, image);
        FIELD(std::vector<SceneObject*>, meltingDrops);
        std::vector<Tween> drips;
    };
    FIELD(std::vector<LiftMeltingDrop>, liftMeltingDrops);
    FIELD(Dragger*, torch);
    FIELD(SceneObject*, boxer, boxerShadow, rack, bar, armsBended, armsStraight, faceStruggle, faceRelaxed);
    FIELD(SoundGroup, effortSFX, meltSFX, maleSFX);

    int _counter = 0;

    void OnCreate() override {
        effortSFX.Play();
        torch->onDragEnded += [this] {           // laid on the ice it stays there and melts it
            bool isMelting = std::any_of(liftMeltingDrops.begin(), liftMeltingDrops.end(), [](auto& weight) { return !weight.drips.empty(); });
            torch->letGo = isMelting ? WhenLetGo::Stay : WhenLetGo::Home;
        };
        // The callbacks keep references into this vector, so it must not grow or shrink once they
        // are set.
        for (LiftMeltingDrop& weight : liftMeltingDrops) {
            weight.lift->OnEnter("CustomTag1", [this, &weight] { StartMelting(weight); });
            weight.lift->OnExit("CustomTag1", [this, &weight] { StopMelting(weight); });
        }
    }

    void StartMelting(LiftMeltingDrop& weight) {
        meltSFX.Play();
        // The image follows the time left: 1.5 seconds give scale 0.75. The max keeps a last step
        // past zero from turning it negative. A new visit starts again from two seconds.
        weight.lift->GetOrAdd<TimerBehaviour>()->StartTimer(
            2, [this, &weight] { Melted(weight); }, true,
            [&weight](float left) { weight.image->scale = Vec2{1, 1} * std::max(left / 2, 0.0f); });
        for (SceneObject* drop : weight.meltingDrops) {
            float seconds = Random::Range(1.2f, 2.0f);
            // Noted before the drop moves, since the loop never ends by itself and only OnKill
            // brings the drop back. Without it, the next visit would start from wherever the drop
            // hung.
            Vec2 home = drop->at;
            Show(drop);
            weight.drips.push_back(MoveLocalBy(drop, {0, -0.5f}, seconds).SetLoops(FOREVER).OnKill([drop, home] {
                Hide(drop);
                drop->at = home;
                drop->Get<Picture>()->color = WHITE;
            }));
            weight.drips.push_back(FadeTo(drop->Get<Picture>(), 0, seconds).SetLoops(FOREVER));
        }
    }

    void StopMelting(LiftMeltingDrop& weight) {
        for (size_t i = weight.drips.size(); i-- > 0;) weight.drips[i].Kill();  // the fade first, so that the colour can go back
        weight.drips.clear();
        weight.lift->GetOrAdd<TimerBehaviour>()->StopTimer();
        meltSFX.StopAll();
        // Melted has hidden this weight already, so an exit that comes afterwards only clears up
        // and doesn't count it twice.
        if (!weight.lift->object->IsShown()) return;
        // Scale 0.45 means 0.9 seconds left: leave with 0.8 and it counts as melted, leave with
        // 1.0 and it stays. The timer is stopped by now and can't call Melted as well.
        if (weight.image->scale.x < 0.45f) Melted(weight);  // what is left falls off
        else Say(weight.lift, "Still here! I need it longer!");
    }

    void Melted(LiftMeltingDrop& weight) {
        Hide(weight.lift);
        if (!torch->IsDragging) torch->ResetPosition();
        if (++_counter != int(liftMeltingDrops.size())) {
            TurnTo(bar, weight.lift->object->at.x < 0 ? -7 : 7, 0.4f).SetEase(Ease::OutBack);  // to the side that is still heavy
            Say(boxer, "Much better! On one side.");
            return;
        }
        bar->turn = 0;
        ReplaceWith(armsBended, armsStraight);
        ReplaceWith(faceStruggle, faceRelaxed);
        bar->at.y = 4.7f;
        maleSFX.Play();
        Win(2.6f);
        WaitAndDo(0.7f, [this] {                 // too much of a good thing
            for (SceneObject* part : {boxer, rack, armsStraight}) MoveBy(part, {0, 1.3f}, 2).SetEase(Ease::InOutSine);
            Hide(boxerShadow);
            Say(boxer, "Help! I lost too much!");
        });
    }
};
