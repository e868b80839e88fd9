// A genie grants three wishes. Whoever is clever wishes for three more lamps.
#include "game/play/Level.h"

// Puts a lamp in the place of each wish and wins at the third. A lamp can be dropped on a trigger
// or on a place already taken, rubbed near its home, or exchanged by a click at the stall; all of
// it ends in Grant, and where no place is given, GrantNext picks the first free one. A trigger
// that is still active marks a free place. Clicks elsewhere only change the wish pictures.
class LevelD33 : public MainLevelBase {
    FIELD(std::vector<Picture*>, _wishes);
    FIELD(std::vector<TriggerEmitter*>, _triggers);
    FIELD(TriggerEmitter*, granter);
    FIELD(std::vector<Dragger*>, oldLamp);
    FIELD(std::vector<PictureName>, _wishSprites);
    FIELD(std::vector<Toucher*>, _bubbles);
    FIELD(std::vector<SceneObject*>, _lamps);
    FIELD(SceneObject*, genie, aladdin, stall, colleagues, _sad, _happy, _dancing, _normal);
    FIELD(SoundGroup, changeSFX, magicSFX, sobSFX);

    // Three different indices into _wishSprites. They step together modulo 3, from 0 1 2 to 1 2 0
    // to 2 0 1, so no index comes up twice at once.
    size_t _first = 0, _second = 1, _third = 2;
    int _count = 0;

    void OnStart() override {
        for (Toucher* bubble : _bubbles) bubble->onClick += [this] {
            if (!Input::IsAt(stall, 1.8f)) return ChangeImage();
            for (Dragger* lamp : oldLamp)        // brought to the shop it is exchanged, too
                if (lamp->object->IsShown()) return GrantNext(lamp->object);
        };
        for (size_t i = 0; i < _triggers.size(); ++i)
            _triggers[i]->OnEnter("CustomTag1", [this, i](Collider& lamp) { Grant(i, lamp.object); });
        granter->OnEnter("CustomTag1", [this](Collider& lamp) { GrantNext(lamp.object); });
        for (Dragger* lamp : oldLamp) {
            lamp->onDragEnded += [this, lamp] {  // where one is already, the next wish has room
                // If a trigger has just taken this lamp, its place is full and the lamp is near
                // it; IsShown keeps the same drop from granting a second wish.
                for (TriggerEmitter* full : _triggers)
                    if (!full->isActive && lamp->object->IsShown() && Distance(lamp->object->WorldAt(), full->object->WorldAt()) < 0.8f)
                        return GrantNext(lamp->object);
            };
            // Or rubbed, as one does.
            lamp->onDrag += [this, lamp, last = lamp->object->WorldAt(), rubbed = 0.0f]() mutable {
                Vec2 at = lamp->object->WorldAt();
                // Adds up the way rubbed, to and fro. Four strokes of 0.4 make about 1.6, and a
                // little more grants the wish; beyond 0.6 from home the sum starts at zero again.
                rubbed += Distance(at, std::exchange(last, at));
                if (Distance(at, lamp->InitialPosition) > 0.6f) rubbed = 0;
                if (rubbed > 1.6f && lamp->object->IsShown()) GrantNext(lamp->object);
            };
        }
    }

    void GrantNext(SceneObject* lamp) {
        for (size_t i = 0; i < _triggers.size(); ++i)
            if (_triggers[i]->isActive) return Grant(i, lamp);
    }

    void Grant(size_t i, SceneObject* lamp) {
        Hide(lamp);
        // One index serves all three lists, so they must match in length and order.
        ReplaceWith(_wishes[i], _lamps[i]);
        // Without this GrantNext would choose the same place again.
        _triggers[i]->isActive = false;
        magicSFX.Play();
        CheckWin();
    }

    void ChangeImage() {
        changeSFX.Play();
        Answer(aladdin, "poke");                 // he can't decide
        size_t* shown[] = {&_first, &_second, &_third};
        for (size_t i = 0; i < 3; ++i) {
            *shown[i] = (*shown[i] + 1) % 3;
            _wishes[i]->Become(_wishSprites[*shown[i]]);
        }
    }

    void CheckWin() {
        if (++_count != 3) {
            Answer(genie, _count == 1 ? "oldLamp" : "homeLamp");
            return;
        }
        ReplaceWith(_happy, _sad);
        ReplaceWith(_normal, _dancing);
        sobSFX.Play();
        Win(4.4f);
        WaitAndDo(1.2f, [this] {                 // nobody sells empty lamps
            Show(colleagues);
            magicSFX.Play();
            Say(colleagues->Part(1), "Good morning! Three wishes?");
        });
        // Counted from the same moment as the 1.2 s above, so he shouts 1.8 s after the colleagues
        // appear.
        WaitAndDo(3, [this] { Say(aladdin, "NINE wishes!"); });
    }
};
