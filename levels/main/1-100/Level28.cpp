// The pool is half empty. Two big animals lift the water, and the man can float.
#include "game/play/Level.h"

// Each snapped animal raises both water pictures by the same step and sets off a splash. The first
// one makes the other animal ask for its turn; the second lifts the man, ends with a calmer splash
// and wins. The splash pictures are used again each time, so WaterSplash has to put them back in
// place.
class Level28 : public MainLevelBase {
    FIELD(Snapper*, snapper1, snapper2);
    FIELD(Picture*, waterBack, waterFront);
    FIELD(Shape*, milk);
    FIELD(SortingGroup*, man);
    FIELD(SceneObject*, sadFace, happyFace);
    FIELD(Picture*, waterSplash1, waterSplash2);
    FIELD(SoundGroup, splashSFX);

    float _increaseAmount = 0;
    int _counter = 0;
    Tween _waterSplashAnimation;

    void OnCreate() override {
        // Half of what is missing up to 4.5, measured before anything grows: water 2.5 high gets
        // 1.0 from each animal.
        _increaseAmount = (4.5f - waterBack->Size().y) * 0.5f;
        for (Snapper* snapper : {snapper1, snapper2})
            snapper->onSnapped += [this, snapper](TriggerEmitter*) {
                snapper->Get<Picture>()->order = 0;
                IncreaseWaterLevel();
                // Asked after the call above, because that is where the counter goes up.
                if (_counter == 1) Answer(snapper == snapper1 ? snapper2 : snapper1, "poke");  // who's next?
            };
    }

    void IncreaseWaterLevel() {
        for (Picture* water : {waterBack, waterFront}) water->SetSize(water->Size() + Vec2{0, _increaseAmount});
        WaterSplash(true);
        splashSFX.Play();
        if (++_counter != 2) return;
        ReplaceWith(sadFace, happyFace);
        MoveTo(man, {0, -0.6f}, 1).OnComplete([this] {
            man->order = 0;
            WaterSplash(false);
        });
        WaitAndDo(1.3f, [this] {
            Show(milk);
            FadeTo(milk, 0, 0.8f).From();
            Say(snapper2, "Oops. Milk today, after all.");
        });
        Win(3);
    }

    void WaterSplash(bool isMovingUp) {
        _waterSplashAnimation.Kill();
        float height = isMovingUp ? _increaseAmount * 0.5f : 0;
        Sequence splashing;
        float side = 1;
        for (Picture* splash : {waterSplash1, waterSplash2}) {
            Show(splash);
            // From() fades in towards the present alpha, so a splash that was cut short must be
            // made opaque again first.
            splash->color.a = 1;
            splashing.Join(FadeTo(splash, 0, 0.3f).From()).Join(MoveBy(splash, {0.2f * side, height}, 0.3f));
            side = -side;
        }
        // Only the 0.2 sideways is taken back. The height stays, so the next splash starts from
        // the risen water.
        splashing.OnComplete([this] {
            Hide(waterSplash1);
            Hide(waterSplash2);
            waterSplash1->object->SetWorldAt(waterSplash1->object->WorldAt() - Vec2{0.2f, 0});
            waterSplash2->object->SetWorldAt(waterSplash2->object->WorldAt() + Vec2{0.2f, 0});
        });
        _waterSplashAnimation = splashing;
    }
};
