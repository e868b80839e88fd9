// Campers freeze, and there are fewer fires than campers.
#include "levels/Camper.h"

class Level115 : public MainLevelBase {
    FIELD(std::vector<Camper>, campers);
    FIELD(TriggerEmitter*, fire1);
    FIELD(Dragger*, wood);
    FIELD(SceneObject*, fire2Flame, bear);
    FIELD(SoundGroup, fireLoudSFX, fireSFX, babySleepSFX, windSFX);

    Sound windLoop, fireLoop;

    void OnCreate() override {
        windLoop = windSFX.Start();
        fireLoop = fireSFX.Start();
        fire1->OnEnter("CustomTag3", [this] {
            fire1->isActive = false;
            Show(fire2Flame);
            for (Camper& camper : campers) AnswerLater(camper.triggerEmitter);
            AnswerLater(wood);
            fireLoop.Stop();
            fireLoudSFX.Play();
            if (!wood->IsDragging) MoveUp(wood, fire2Flame);     // lit where it lies, it warms those behind it
        });
        fire1->Get<Dragger>()->onDragEnded += [this] { ComeNear(fire1->Get<Dragger>(), fire1->object); };
        wood->onDragEnded += [this] { ComeNear(wood, fire2Flame); };
        for (Camper& camper : campers) {
            camper.Cold();
            camper.triggerEmitter->onTriggerEnter2D += [this, &camper](Collider& fire) {
                if (!IsFire(fire)) return;
                camper.Sleep();
                Check();
            };
            camper.triggerEmitter->onTriggerExit2D += [this, &camper](Collider& fire) {
                if (IsFire(fire) && !IsOver) camper.Cold();
            };
        }
    }

    // Put down just in front of them, or held above their heads, is near enough.
    void ComeNear(Dragger* carried, SceneObject* flame) {
        if (flame->IsShown() && (fire2Flame->IsShown() || carried->WayFromHome() > 0.3f)) MoveUp(carried, flame);
    }

    void MoveUp(Dragger* burning, SceneObject* flame) {
        float y = flame->WorldAt().y, missing = std::clamp(y, -2.5f, 0.3f) - y;
        if (missing != 0) MoveBy(burning, {0, missing}, 0.2f);
    }

    static bool IsFire(const Collider& thing) { return thing.HasTag("CustomTag1") || thing.HasTag("CustomTag2"); }

    void Check() {
        for (Camper& camper : campers)
            if (!camper.IsDone()) return;
        Win(2.2f);
        Say(bear, "Grrr … mmh … marshmallows …");
        windLoop.FadeOut(0.3f);
        babySleepSFX.Play();
    }
};
