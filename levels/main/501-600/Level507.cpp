// A small giraffe who lets his head hang. Somebody has to lift his chin.
#include "game/play/Level.h"

class Level507 : public LevelBase {
    FIELD(Swiper*, head);
    FIELD(Picture*, neck, mouth);
    FIELD(SceneObject*, neckPivot);
    FIELD(SoundGroup, stretchSFX, joySFX);

    void OnCreate() override {
        head->swipeOptions[0].onSwiped += [this] {
            if (IsOver) return;
            SizeTo(neck, {neck->Size().x, 3}, 1);
            MoveLocalToY(head, 2, 1);
            MoveLocalTo(neck, {0.4f, 1.35f}, 1);
            TurnTo(neckPivot, -40, 1);
            mouth->flipX = mouth->flipY = false;
            stretchSFX.Play();
            joySFX.Play(1);
            Win(1.5f);
        };
        head->swipeOptions[1].onSwiped += [this] { Say(head, "It can't hang any lower."); };
    }
};
