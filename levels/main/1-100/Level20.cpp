// Water only makes steam: this fire has a tap.
#include "game/play/Level.h"

// Drops that reach the fire trigger and a press on the button are the two ways to act on the
// flame. Drops give steam and a reply, or, with "drops3", the false victory that ComeBack plays
// and takes back. The button stops the flame's loop, wins, and leaves ServePancakes running on its
// own.
class Level20 : public MainLevelBase {
    FIELD(TriggerEmitter*, fireTriggerEmitter);
    FIELD(Toucher*, button);
    FIELD(Dragger*, towel);
    FIELD(SceneObject*, firePivot, chef, chefPanicking, chefSooty, pancakes);
    FIELD(std::vector<SceneObject*>, endSmokes, waterSmokes);
    FIELD(SoundGroup, fireLoopSFX, waterSFX, valveSFX, splatSFX);

    size_t _waterSmokeCounter = 0;

    void OnCreate() override {
        Tween fire = ScaleTo(firePivot, 0.9f, 2.5f).From().SetEase(Ease::InOutQuad).SetLoops(FOREVER, Loop::Yoyo);
        Sound fireLoop = fireLoopSFX.Start();
        fireTriggerEmitter->OnEnter("CustomTag1", [this](Collider& water) {
            waterSFX.Play();
            Hide(&water);
            // The counter lives on between splashes, so each smoke puffs once: with seven of them,
            // three splashes use 3, 3 and 1, and a fourth has none left.
            for (int i = 0; i < 3 && _waterSmokeCounter < waterSmokes.size(); ++i) Puff(waterSmokes[_waterSmokeCounter++]);
            if (water.object->name == "drops3") ComeBack();
            else Answer(chef, "fireTriggerEmitter");
        });
        towel->onDragEnded += [this] {           // once lifted, it doesn't hide the valve again
            Vec2 here = towel->object->WorldAt();
            if (Distance(here, towel->InitialPosition) < 0.4f || std::abs(here.x - button->object->WorldAt().x) > 0.9f) return;
            MoveTo(towel, {0.75f, -3}, 0.4f).SetEase(Ease::InQuad);
        };
        button->onPress += [this, fire, fireLoop]() mutable {
            button->isActive = false;
            // The endless pulse has to go first, or it would fight the shrinking below over the
            // same scale.
            fire.Kill();
            TurnBy(button, -360, 1);
            ScaleTo(firePivot, 0, 1);
            FadeTo(fireTriggerEmitter->Get<Picture>(), 0.5f, 1);
            for (SceneObject* smoke : endSmokes) Puff(smoke);
            fireLoop.FadeOut(1);
            valveSFX.Play();
            ReplaceWith(chefPanicking, chefSooty);
            Win(3);
            ServePancakes();
        };
    }

    // Foam puts out every fire, but not what comes out of a pipe.
    Task<> ComeBack() {
        Hide(firePivot);
        Say(chef, "It's out! Hooray!");
        co_await Seconds(1.4f);
        // The button may have been pressed during the wait, and then the flame must not return.
        if (IsOver) co_return;
        Show(firePivot);
        waterSFX.Play();
        Say(chef, "It's back! The gas is still on!");
    }

    // They were in the air all the time.
    Task<> ServePancakes() {
        co_await Seconds(1);
        Show(pancakes);
        co_await MoveBy(pancakes, {0, 4}, 0.5f).From().SetEase(Ease::InQuad);
        splatSFX.Play();
        Juice::Squeeze(chef);
        Say(chef, "Ah! They are done!");
    }

    // With From() the smoke grows from nothing to its placed size while it fades and rises. It
    // ends transparent and half a unit higher, and nothing resets it for a second puff.
    static void Puff(SceneObject* smoke) {
        Show(smoke);
        FadeTreeTo(smoke, 0, 2);
        ScaleTo(smoke, 0, 2).From();
        MoveBy(smoke, {0, 0.5f}, 2);
    }
};
