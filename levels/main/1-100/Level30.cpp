// A cloud blows up the balloons. Only then can their numbers be read, and the right one be tapped: an 8 that lies down.
#include "game/play/Level.h"

// Every normal balloon has its pumped one at the same index, so both lists need the same order and
// length. Half a second under the cloud swaps the pair; leaving earlier stops that balloon's
// timer. A pumped balloon can be clicked, dropped on Andy, or have Andy dropped on it, and all
// three ways end in its onClick, which wins or fails.
class Level30 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, normalBalloons);
    FIELD(std::vector<Toucher*>, pumpedBalloons);
    FIELD(Toucher*, correctBalloon);
    FIELD(Dragger*, cloud);
    FIELD(SceneObject*, smileMouth, blowMouth, andy, eight, puzzledChild, happyChild);
    FIELD(SoundGroup, blowSFX, popSFX);

    void OnCreate() override {
        cloud->onDragStarted += [this] {         // they feel its breath from afar
            // A drift left over from the last release would pull against the finger.
            Tweens::Kill(cloud);
            for (TriggerEmitter* balloon : normalBalloons) ShakeTurn(balloon, 0.6f, 8);
        };
        cloud->onDragEnded += [this] {           // drifts over the balloon it is nearly above, and hides none
            Vec2 at = cloud->object->WorldAt();
            // Takes the first balloon in the list that is within 0.7 sideways, not the nearest.
            // Let go at (1.0, 0.2) with one at x 1.5, the cloud goes to (1.5, 1.0).
            auto below = std::ranges::find_if(normalBalloons, [&](TriggerEmitter* balloon) {
                return std::abs(balloon->object->WorldAt().x - at.x) < 0.7f;
            });
            bool isAboveOne = below != normalBalloons.end();
            MoveTo(cloud, {isAboveOne ? (*below)->object->WorldAt().x : at.x, std::max(at.y, 1.0f)}, 0.3f);
            if (!isAboveOne && !correctBalloon->object->IsShown()) Say(cloud, "Fffff! … I'm too far away!");
        };
        for (size_t i = 0; i < normalBalloons.size(); ++i) {
            TriggerEmitter* normal = normalBalloons[i];
            Toucher* pumped = pumpedBalloons[i];
            auto* timer = normal->GetOrAdd<TimerBehaviour>();
            // The pointers are copied, because these callbacks run long after the loop's variables
            // are gone.
            normal->onTriggerEnter2D += [=, this](Collider&) {
                ReplaceWith(smileMouth, blowMouth);
                blowSFX.Play();
                timer->StartTimer(0.5f, [=, this] {
                    ReplaceWith(normal, pumped);
                    popSFX.Play();
                    if (pumped == correctBalloon) Say(pumped, "Phew! I must lie down.");
                });
            };
            normal->onTriggerExit2D += [=, this](Collider&) {
                // The swap hides the normal balloon, which may cause an exit too; a full balloon
                // has nothing to complain about.
                if (normal->object->IsShown()) Say(normal, "Come back! I was nearly full!");
                timer->StopTimer();
                ReplaceWith(blowMouth, smileMouth);
            };
            pumped->onClick += [=, this] {
                // One gesture can arrive here by more than one way, and after the end it must not
                // count again.
                if (IsOver) return;
                Vec2 place = pumped->object->WorldAt();
                if (pumped != correctBalloon) {
                    Answer(andy, pumped->object->name);
                    return Fail(0, place);
                }
                ReplaceWith(puzzledChild, happyChild);
                TurnTo(eight, 0, 0.7f).SetEase(Ease::OutBack);  // it gets up for him
                Say(pumped, "All right, I'm getting up!");
                Win(1.8f, place);
            };
            pumped->onRelease += [=, this] {     // brought to him
                if (DrawnInWorld(*andy).Contains(Input::At())) pumped->onClick();
            };
            // Andy collects one handler for each balloon, and each checks only its own, skipping
            // it while it is still hidden.
            andy->Get<Toucher>()->onRelease += [=] {  // he may be taken to it, too
                if (pumped->object->IsShown() && pumped->Get<Collider>()->Contains(Input::At())) pumped->onClick();
            };
        }
    }
};
