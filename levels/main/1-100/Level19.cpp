// The word SUN can be dragged off its sign. It melts the ice, and there is a glass of water.
#include "game/play/Level.h"

class Level19 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, triggerEmitters);
    FIELD(std::vector<Toucher*>, touchers);
    FIELD(Dragger*, wordDragger, santa);
    FIELD(SceneObject*, thirsty, drinking);
    FIELD(SoundGroup, slideSFX, drinkSFX);

    void OnCreate() override {
        for (size_t i = 0; i < triggerEmitters.size(); ++i) {
            triggerEmitters[i]->OnEnter("CustomTag1", [this, i] { Melt(i); });
        }
        for (Toucher* water : touchers) {
            water->onClick += [this, water] { Drink(water); };
            water->Get<Dragger>()->onDragEnded += [this, water] {  // held by its edge, or by the carrot
                if (water->Get<Collider>()->Overlaps(*santa->Get<Collider>())) Drink(water);
            };
        }
        wordDragger->onDragEnded += [this] {     // snow is water, too
            Vec2 here = wordDragger->object->WorldAt();
            SceneObject* puddle = touchers.back()->object;
            bool isOnPeak = Distance(here, {0.5f, 0.35f}) < 0.6f;
            bool isOnSign = here.y > 0.6f && here.y < 2.1f;
            if (here.y > -0.15f && !isOnSign && !isOnPeak) return Melt(here.x < 0 ? 0 : 1);  // it shines from the sky
            if ((here.y > -2.4f && !isOnPeak) || puddle->IsShown()) return;
            puddle->SetWorldAt({here.x < 0 ? -1.3f : 1.2f, -3.1f});
            Show(puddle);
            Say(puddle, "A minute ago I was snow!");
            slideSFX.Play();
        };
        santa->onDragEnded += [this] {           // who is led to the water drinks it, too
            for (Toucher* water : touchers)
                if (!IsOver && IsAt(water->object)) return Drink(water);
            for (TriggerEmitter* frozen : triggerEmitters)
                if (!IsOver && IsAt(frozen->object)) Answer(santa, frozen->object->name);
        };
    }

    void Melt(size_t which) {
        if (!triggerEmitters[which]->object->IsShown()) return;
        ReplaceWith(triggerEmitters[which], touchers[which]);
        slideSFX.Play();
    }

    bool IsAt(SceneObject* drink) const {
        return drink->IsShown() && Distance(santa->object->WorldAt() + Vec2{0, 0.8f}, drink->WorldAt()) < 1.3f;
    }

    void Drink(Toucher* water) {
        if (IsOver) return;
        Hide(water);
        ReplaceWith(thirsty, drinking);
        drinkSFX.Play();
        Win(2.6f);
        bool wasSnowman = water == touchers[1];
        WaitAndDo(0.7f, [=, this] { Flee(triggerEmitters[wasSnowman ? 0 : 1], wasSnowman ? -4 : 4); });
    }

    // Who knows how thirsty he still is?
    void Flee(TriggerEmitter* cousin, float way) {
        if (!cousin->object->IsShown()) return;
        Say(cousin, "He drank my cousin!");
        JumpBy(cousin, {way, 0}, 0.5f, 5, 2).SetDelay(0.6f);
    }
};
