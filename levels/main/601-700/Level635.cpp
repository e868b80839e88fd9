// A man who has nailed his own tie to the wall. His hammer only knows “in”, and the toolbox says that it's empty.
#include "game/play/Level.h"

// Hands out three tools from a box, one for each tap or shake, and lets either a drill or a hammer
// blow settle what becomes of the nail. nailTE's isActive is the lock between the two: whichever
// comes first switches it off, and the other is ignored from then on. The drill wins and frees the
// tie, the hammer fails. TakeOut counts with toolBoxClickNumber, which picks the tool, the words
// and the moment when the box is done.
class Level635 : public MainLevelBase {
    FIELD(Toucher*, toolBoxToucher, armToucher);
    FIELD(TriggerEmitter*, nailTE);
    FIELD(std::vector<SceneObject*>, toolBoxTools, toolBoxToolsVisiblePositions);
    FIELD(SceneObject*, toolBoxClosed, toolBoxOpened, normalNail, brokenNail, armWithHammer, hittingArmPivot, hittingBubble);
    FIELD(SceneObject*, animatingDrill, drillFirstPoint, drillSecondPoint, drillEffect, tieStuck, tieFree, armAtRest, picture, leak);
    FIELD(CharacterAnimController*, joe);
    FIELD(SoundGroup, boxSFX, hitSFX, drillSFX, cheerSFX, leakSFX);

    int toolBoxClickNumber = 0;

    void OnStart() override {
        toolBoxToucher->onRelease += [this] { if (toolBoxToucher->isActive) TakeOut(); };
        auto* shaken = toolBoxToucher->GetOrAdd<ShakeDetector>();
        // The detector rests for a second after each tool, so one long shake doesn't empty the
        // box.
        shaken->onShake += [=, this] {           // an open box loses something each time
            if (!toolBoxToucher->isActive || !toolBoxOpened->IsShown()) return;
            shaken->isActive = false;
            TakeOut();
            WaitAndDo(1, [shaken] { shaken->isActive = true; });
        };
        armToucher->onClick += [this] {
            // A first tap only puts the hammer into his hand and has him ask. The blow needs
            // another.
            if (armWithHammer->IsShown()) {
                AnimateArmForHitting();
                return;
            }
            ReplaceWith(armAtRest, armWithHammer);
            Say(joe, "Shall I? One more blow?");
        };
        nailTE->OnEnter("CustomTag1", [this](Collider& drill) {
            if (!std::exchange(nailTE->isActive, false)) return;
            ReplaceWith(drill.object, animatingDrill);
            AnimateDrill();
        });
    }

    void TakeOut() {
        // i counts from 0 and the field is one ahead: at the third tool i is 2 and the field 3,
        // which closes the box. Both callers test isActive first, so i stays below 3, and both
        // tool lists need three entries.
        size_t i = size_t(toolBoxClickNumber++);
        if (i == 0) ReplaceWith(toolBoxClosed, toolBoxOpened);
        if (toolBoxClickNumber == 3) toolBoxToucher->isActive = false;
        boxSFX.Play();
        if (i == 1) Say(toolBoxToucher, "That was all! Shut the lid, please.");
        if (i < 2) WaitAndDo(i == 0 ? 4 : 2.5f, [this, i] {  // there is more in it
            // Nudges only who has stopped. After the first tool the count is 1; if it's 2 when the
            // 4 seconds are over, another was taken and the box keeps still.
            if (toolBoxClickNumber != int(i) + 1) return;
            PunchTurn(toolBoxToucher, 15, 0.6f);
            Answer(toolBoxToucher, "poke");
        });
        if (i == 2) {
            AnswerLater(toolBoxToucher);
            Say(toolBoxToucher, "All right. You've found him.");
        }
        auto* tool = toolBoxTools[i]->Get<Dragger>();
        Vec2 floor = toolBoxToolsVisiblePositions[i]->WorldAt();
        tool->UpdateAutoResetPosition(floor);    // also for who catches it in the air
        Show(tool);
        tool->isActive = false;              // a quick finger means the box
        WaitAndDo(0.25f, [tool] { tool->isActive = true; });
        // Without this the flight to the floor would go on pulling the tool out of the finger that
        // caught it. It can be caught after 0.25 of the 0.5 seconds.
        tool->onDragStarted += [tool] { Tweens::Kill(tool); };
        MoveTo(tool, floor, 0.5f).SetEase(Ease::Linear);
    }

    Task<> AnimateArmForHitting() {
        if (!std::exchange(nailTE->isActive, false)) co_return;  // one blow, and none while he drills
        co_await TurnTo(hittingArmPivot, 25, 0.5f).SetEase(Ease::InQuad);
        Show(hittingBubble);
        hittingBubble->scale = {0.25f, 0.25f};
        hitSFX.Play();
        co_await ScaleTo(hittingBubble, 1, 0.4f).SetEase(Ease::Linear);
        Hide(hittingBubble);
        ReplaceWith(normalNail, brokenNail);
        joe->PlayAnim("worried");
        Say(joe, "Bent! And still IN! A hammer knows nothing else.");
        TurnTo(hittingArmPivot, 0, 0.5f).SetEase(Ease::InQuad);
        Fail(1);
    }

    Task<> AnimateDrill() {
        drillSFX.Play();
        co_await MoveTo(animatingDrill, drillFirstPoint->WorldAt(), 0.4f);
        co_await MoveTo(animatingDrill, drillSecondPoint->WorldAt(), 0.4f);
        Show(drillEffect);
        // The nail hangs on the drill from here, so that the pull back by 0.3 below draws it out
        // of the wall. It must happen before that move.
        normalNail->SetParent(animatingDrill);
        ReplaceWith(tieStuck, tieFree);
        joe->PlayAnim("cheering");
        cheerSFX.Play();
        Win(4);
        co_await MoveBy(animatingDrill, {-0.3f, 0}, 0.5f).SetEase(Ease::Linear);
        TurnTo(picture, 13, 0.6f);           // nobody will see the hole
        co_await JumpTo(picture, {1.95f, -1.2f}, 1, 1, 0.6f);
        co_await Seconds(0.7f);
        leakSFX.Play();                      // there was a pipe behind the bricks
        Show(leak);
        Say(picture, "Now I'm a REAL sea!");
    }
};
