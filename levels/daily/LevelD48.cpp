// Mirrors never lie. So it's Zezid who has to become as tall as hers shows her, and Joe who needs a hat.
#include "game/play/Level.h"

class LevelD48 : public MainLevelBase {
    FIELD(SceneObject*, mirrorL, zezid1, zezid2, hatTargetPoint, joePlain, joeProud, hatSeen);
    FIELD(Pincher*, pincherZezid);
    FIELD(std::vector<Pincher*>, mirrors);
    FIELD(TriggerEmitter*, triggerEmitterHuman1);
    FIELD(Dragger*, draggerHat, pull);
    FIELD(SoundGroup, stretchSFX, hatSFX, laughSFX);

    int taskCounter = 0;
    float _tallness = 0;                         // when she is pulled again
    bool _isHers = false;

    void OnCreate() override {
        pincherZezid->onPinch += [this](float pinch) { Stretch(pinch); };
        pincherZezid->onReleased += [this] {
            if (!pincherZezid->isActive) return;
            if (zezid1->scale.y > 1.05f) Answer(mirrorL, "zezid1");
            else Answer(pincherZezid, "poke");   // also when she was pulled aside
        };
        for (Pincher* mirror : mirrors) {
            mirror->onReleased += [mirror] {
                if (std::abs(mirror->object->scale.y - 1) < 0.02f) return;
                ScaleTo(mirror, {1, 1}, 0.2f);
                Say(mirror, "I'm the right size. Look down there!");
            };
        }
        pull->onDragStarted += [this] { _tallness = std::max(Tallness(), 0.0f); };
        pull->onDrag += [this] {                 // by her hair, bit by bit. It makes her taller, and never shorter
            float pinch = _tallness + (pull->object->WorldAt().y - pull->InitialPosition.y) / 0.8f;
            if (pinch > Tallness()) Stretch(std::min(pinch, 1.0f));
        };
        draggerHat->onDragEnded += [this] {
            if (taskCounter < 2) return;
            Vec2 at = draggerHat->object->WorldAt();
            if (std::abs(at.x - zezid2->WorldAt().x) < 1.2f) GiveHer();
            else if (at.y < 0) Answer(mirrorL, "joePlain");  // only taken off him
        };
        triggerEmitterHuman1->OnEnter("CustomTag1", [this](Collider& hat) {
            triggerEmitterHuman1->isActive = draggerHat->isActive = false;
            MoveTo(hat.object, hatTargetPoint->WorldAt(), 0.2f);
            ReplaceWith(joePlain, joeProud);
            hatSFX.Play();
            CompleteTask();
        });
    }

    float Tallness() const { return (zezid1->scale.y - pincherZezid->scaleMin) / (pincherZezid->scaleMax - pincherZezid->scaleMin); }

    void Stretch(float pinch) {
        if (!pincherZezid->isActive) return;
        zezid1->scale.y = pincherZezid->scaleMin + (pincherZezid->scaleMax - pincherZezid->scaleMin) * pinch;
        if (pinch < 0.98f) return;
        pincherZezid->isActive = pull->isActive = false;
        Hide(pincherZezid);
        ReplaceWith(zezid1, zezid2);
        stretchSFX.Play();
        CompleteTask();
    }

    void CompleteTask() {
        if (++taskCounter < 2) return;
        laughSFX.Play();
        Joke();
    }

    void GiveHer() {
        if (std::exchange(_isHers, true)) return;
        draggerHat->CancelDrag(false);
        draggerHat->isActive = false;
        ReplaceWith(joeProud, joePlain);
        JumpTo(draggerHat, zezid2->WorldAt() + Vec2{0, 2.35f}, 0.3f, 1, 0.3f);
        hatSFX.Play();
    }

    // Those in the mirrors swap the hat. So down here she must have it, mustn't she? Then they swap it back.
    Task<> Joke() {
        Vec2 home = hatSeen->WorldAt();
        co_await Seconds(0.7f);
        co_await JumpTo(hatSeen, mirrorL->WorldAt() + Vec2{0, 0.95f}, 0.4f, 1, 0.6f);
        hatSFX.Play();
        AnswerLater(mirrorL);
        Answer(mirrorL, "joePlain");
        draggerHat->UpdateAutoResetPosition();
        draggerHat->isActive = true;
        for (float waited = 0; !_isHers && waited < 14; waited += 0.1f) co_await Seconds(0.1f);
        GiveHer();                               // if nobody else does
        Win(4.4f);
        co_await Seconds(1.1f);
        co_await JumpTo(hatSeen, home, 0.4f, 1, 0.6f);
        laughSFX.Play();
        Answer(mirrorL, "hatSeen");
    }
};
