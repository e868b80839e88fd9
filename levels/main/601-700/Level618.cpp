// A hippo and a stork, and soup in the wrong dishes. The dishes are still soft clay: one gets flat, the other one tall.
#include "game/play/Level.h"

class Level618 : public MainLevelBase {
    FIELD(Stretcher*, hipoBoxStrecher, storkBoxStrecher);
    FIELD(SceneObject*, hipoHappyFace, hipoSadFace, storkHappyFace, storkSadFace, storkSoup);
    FIELD(std::vector<Toucher*>, guests);
    FIELD(SoundGroup, slurpSFX);

    static constexpr float ROOM = 0.5f;          // nearly there is there
    bool hippoFed = false, storkFed = false;
    int _pokes = 0;
    Vec2 _takenAt;
    float _before = 0;                           // how high the pot was when it was taken

    void OnStart() override {
        hipoBoxStrecher->onStretch += [this](Vec2 size) {
            if (size.y < hipoBoxStrecher->minSize.y + ROOM) Feed(hipoBoxStrecher, hippoFed, hipoSadFace, hipoHappyFace);
        };
        storkBoxStrecher->onStretch += [this](Vec2 size) {
            if (size.y > storkBoxStrecher->maxSize.y - ROOM) Feed(storkBoxStrecher, storkFed, storkSadFace, storkHappyFace);
        };
        Comment(hipoBoxStrecher, hipoSadFace, "Higher? My snout is WIDE, not long!", "Oh yes! Lower! Lower!");
        Comment(storkBoxStrecher, storkSadFace, "Oh yes! Higher! Deeper!", "Flat? Am I supposed to LICK it?");
        for (Toucher* guest : guests)            // to the other one's dish
            guest->onRelease += [this, guest] {
                if (std::abs(Input::At().x - guest->object->WorldAt().x) > 1.5f) Say(hipoBoxStrecher, "Swap? Too hot to carry, and still soft!");
            };
    }

    void Comment(Stretcher* pot, SceneObject* guest, const char* onHigher, const char* onLower) {
        pot->onPressed += [this, pot] {
            _before = pot->Get<Picture>()->Size().y;
            _takenAt = Input::At();
        };
        pot->onReleased += [this, pot, guest, onHigher, onLower] {
            float grown = pot->Get<Picture>()->Size().y - _before;
            if (!pot->isActive) return;
            if (std::abs(Input::At().x - _takenAt.x) > 0.6f) Say(pot, "Swap? Too hot to carry, and still soft!");
            else if (std::abs(grown) < 0.05f) Say(pot, _pokes++ ? "Squish. It gives upwards and downwards." : "Squish! Still soft.");
            else Say(guest, grown > 0 ? onHigher : onLower);
        };
    }

    void Feed(Stretcher* pot, bool& isFed, SceneObject* sadFace, SceneObject* happyFace) {
        pot->isActive = false;
        isFed = true;
        ReplaceWith(sadFace, happyFace);
        slurpSFX.Play();
        Say(happyFace, "Mmmh!");
        if (hippoFed && storkFed) LickItOut();
    }

    Task<> LickItOut() {
        Win(3);
        co_await Seconds(1);
        Hide(storkSoup);
        co_await MoveBy(storkBoxStrecher, {0, 0.75f}, 0.3f);
        for (SceneObject* stuck : {storkHappyFace, storkBoxStrecher->object}) JumpBy(stuck, {0, 0}, 0.5f, 3, 1.5f);
        Say(storkHappyFace, "Mmmh! Now I'm stuck!");
    }
};
