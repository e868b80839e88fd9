// A letter for the brightest. It says "You are a star!", and nobody shines as brightly as the player.
#include "game/play/Level.h"

class Level11 : public MainLevelBase {
    FIELD(Toucher*, moon, sun, youText);
    FIELD(Dragger*, letter);
    FIELD(SceneObject*, note, textFrame, bulb);
    FIELD(std::vector<SceneObject*>, shades, star);
    FIELD(SoundGroup, paperSFX);

    void OnCreate() override {
        for (Toucher* wrong : {moon, sun})
            wrong->onClick += [this, wrong] {
                Answer(wrong, "poke");
                Fail(0, wrong->object->WorldAt());
            };
        letter->onDragEnded += [this] {          // a tap or a tug opens it; to others, high above, it can only be carried
            if (IsCarriedUp(1.7f)) return;
            ReplaceWith(letter, note);
            for (SceneObject* each : star) AnswerLater(each);
            AnswerLater(bulb);
            paperSFX.Play();
            youText->isActive = false;           // nobody is a star before he has read it
            WaitAndDo(0.7f, [this] { youText->isActive = true; });
        };
        youText->onClick += [this] {
            if (!IsCarriedUp(1)) Shine();  // shown to others it only gets an answer
        };
    }

    static bool IsCarriedUp(float height) {
        const auto& touches = Input::Touches();
        return !touches.empty() && touches[0].at.y > touches[0].startedAt.y + height;
    }

    // So bright that sun and moon need sunglasses.
    Task<> Shine() {
        Show(textFrame);
        Win(2.4f);
        co_await Seconds(0.4f);
        for (SceneObject* glasses : shades) {
            Show(glasses);
            MoveBy(glasses, {0, 1.5f}, 0.4f).From().SetEase(Ease::OutBounce);
        }
        Say(sun, "Ouch! Not so bright!");
    }
};
