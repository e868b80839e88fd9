// A child cries among his presents. What he wants is the box.
#include "game/play/Level.h"

class Level283 : public MainLevelBase {
    FIELD(TriggerEmitter*, _child);
    FIELD(SceneObject*, box, _crying, _happy, _inBox, grannyBox);
    FIELD(CharacterAnimController*, granny);
    FIELD(Toucher*, garland);
    FIELD(SceneObject*, streamers);
    FIELD(SoundGroup, _crySFX, _bangSFX);

    Vec2 _takenAt;                               // the child

    void OnCreate() override {
        _crySFX.Play();
        garland->onClick += [this] {             // it has waited for this all day
            garland->isActive = false;
            _bangSFX.Play();
            Show(streamers);
            ShakeTurn(garland, 0.5f, 30);
            Say(_crying, "WAAAH! Now it's snowing!");
        };
        _child->OnEnter("CustomTag1", [this] { Sail(); });
        box->Get<Dragger>()->onDragEnded += [this] {  // on top of the toys, too
            Vec2 way = box->WorldAt() - _child->object->WorldAt();
            if (std::abs(way.x) < 0.9f && std::abs(way.y) < 2.1f) Sail();
        };
        auto* hand = _child->Get<Toucher>();     // or he is put into it
        hand->onPress += [this] { _takenAt = Input::At(); };
        hand->onRelease += [this] {
            bool isPulled = Distance(Input::At(), _takenAt) > 0.5f;  // a tap may be meant for his grandmother
            if (isPulled && Input::IsAt(box, 1.1f)) Sail();
        };
    }

    void Sail() {
        if (IsOver) return;
        ReplaceWith(box, _inBox, false);
        ReplaceWith(_crying, _happy);
        Win(2);
        WaitAndDo(0.7f, [this] {                 // she has been wanting to for seventy years
            Show(grannyBox);
            granny->PlayAnim("laughing");
            Say(granny, "Ship ahoy!");
        });
    }
};
