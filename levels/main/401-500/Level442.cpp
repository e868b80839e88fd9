// A star with flat hair, an empty tube of gel, and a comb that crackles.
#include "game/play/Level.h"

class Level442 : public MainLevelBase {
    FIELD(TriggerEmitter*, comb);
    FIELD(SceneObject*, hair2, hairFlat, star, statics, poodle, flat, fluffy);
    FIELD(std::vector<SceneObject*>, faces);
    FIELD(SoundGroup, _electricitySFX, _happySFX);

    Sound electricityLoopSound;
    double _rubbed = 0;                          // seconds in the fur; strokes add up
    double _leftAt = -10;
    float _combed = 0;                           // seconds in the star's hair
    bool combDone = false;

    void OnStart() override {
        comb->OnEnter("CustomTag1", [this] {
            if (combDone || Time::now - _leftAt < 1) return;     // long strokes leave the fur for a moment
            Say(poodle, "Woof! Keep rubbing!");
        });
        comb->Get<Dragger>()->onDragEnded += [this] {
            if (!combDone && Distance(comb->object->WorldAt(), poodle->WorldAt()) < 1.3f) Say(poodle, "Woof! Keep rubbing!");
        };
        comb->OnExit("CustomTag1", [this] { _leftAt = Time::now; });
        comb->OnStay("CustomTag1", [this] {
            if (combDone || (_rubbed += Time::STEP) <= 1.2) return;
            combDone = true;
            electricityLoopSound = _electricitySFX.Start();
            Show(comb->object->Parts()[0]);
            Show(statics);
            ReplaceWith(flat, fluffy);
            AnswerLater(poodle);
            Say(poodle, "Woof?! I'm a ball!");
        });
        comb->OnEnter("CustomTag2", [this] {
            if (IsOver) return;
            if (combDone) MakeHairStand();
            else Say(faces[0], "Neat. But flat!");
        });
        comb->OnStay("CustomTag2", [this] {          // rubbed in the wrong hair; somebody offers his
            if (combDone || (_combed += Time::STEP) < 1.5f) return;
            _combed = 0;
            Answer(poodle, "poke");
        });
        for (SceneObject* who : {poodle, star}) {    // one of them is pulled to the other
            who->Get<Swiper>()->swipeOptions[0].onSwiped += [this, who] {
                if (IsOver) return;
                if (combDone) MakeHairStand();
                else if (who == star) Answer(star, "poke");
            };
        }
        star->Get<Swiper>()->swipeOptions[1].onSwiped += [this] {    // up it goes by hand, and down again
            if (IsOver || Tweens::IsMoving(hairFlat)) return;
            MoveLocalBy(hairFlat, {0, 0.5f}, 0.2f).SetLoops(2, Loop::Yoyo);
            Say(faces[0], "Neat. But flat!");
        };
        poodle->Get<Swiper>()->onSwiped += [this] { if (!combDone) Answer(poodle, "poke"); };    // by hand
    }

    void MakeHairStand() {
        comb->Get<Dragger>()->isActive = false;
        comb->Get<Dragger>()->CancelDrag(false);
        MoveLocalBy(comb, {0, 20}, 0.2f).SetLoops(2, Loop::Yoyo);
        ReplaceWith(hairFlat, hair2, false);
        ReplaceWith(faces[0], faces[1], false);
        electricityLoopSound.Stop();
        _happySFX.Play();
        Win(3.6f);
        ShakePaws();
    }

    Task<> ShakePaws() {
        co_await Seconds(1.1f);
        Say(poodle, "Woof! Shake paws?");
        co_await JumpTo(poodle, {-0.2f, -2.1f}, 0.3f, 2, 0.9f);
        statics->SetWorldAt({0.5f, -1.8f});
        Show(statics);
        _electricitySFX.Play();
        ShakePlace(poodle, 1, {0.06f, 0.06f});
        ShakePlace(faces[1], 1, {0.06f, 0.06f});
        Say(faces[1], "BZZZZZT!");
    }
};
