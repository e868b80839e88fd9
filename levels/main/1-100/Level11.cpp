// A letter for the brightest. It says "You are a star!", and nobody shines as brightly as the player.
#include "game/play/Level.h"

class Level11 : public MainLevelBase {
    FIELD(Toucher*, moon, sun, youText);
    FIELD(Dragger*, letter);
    FIELD(SceneObject*, note, textFrame);
    FIELD(SoundGroup, paperSFX);

    void OnCreate() override {
        for (Toucher* wrong : {moon, sun})
            wrong->onClick += [this, wrong] {
                Answer(wrong, "poke");
                Fail(0, wrong->object->WorldAt());
            };
        letter->onDragEnded += [this] {          // a tap opens it; to others it can only be carried
            if (Distance(letter->object->WorldAt(), letter->InitialPosition) > 0.2f) return;
            ReplaceWith(letter, note);
            paperSFX.Play();
        };
        youText->onClick += [this] {
            Show(textFrame);
            Win(0);
        };
    }
};
