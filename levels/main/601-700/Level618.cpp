// A hippo and a stork, and soup in the wrong dishes. The dishes are still soft clay: one gets flat, the other one tall.
#include "game/play/Level.h"

// Lets the player reshape two pots until the hippo's is almost at its lowest and the stork's
// almost at its highest. Pulling a pot reports through onStretch, while OnFrame reads two-finger
// gestures and kneads the pot itself; both end in Feed. Feed locks the pot and marks its guest as
// fed, and the second guest to be fed starts the ending, whichever that is. Releasing a pot that
// isn't finished only brings a remark.
class Level618 : public MainLevelBase {
    FIELD(Stretcher*, hipoBoxStrecher, storkBoxStrecher);
    FIELD(SceneObject*, hipoHappyFace, hipoSadFace, storkHappyFace, storkSadFace, hippoSoup, storkSoup);
    FIELD(std::vector<Toucher*>, guests);
    FIELD(SoundGroup, slurpSFX);

    // With a minimum height of 1, the hippo is content below 1.5; with a maximum of 4, the stork
    // is above 3.5.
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

    // Two fingers, also beside a pot. Sideways either way is right: clay that is pulled wide gets flat, and a pinch makes it smaller.
    void OnFrame() override {
        auto& touches = Input::Touches();
        if (touches.size() != 2) return;
        Vec2 before = touches[1].startedAt - touches[0].startedAt, now = touches[1].at - touches[0].at;
        Vec2 middle = touches[0].startedAt + before * 0.5f;
        // Measured from where both fingers went down, not from the last frame: 2 apart at first
        // and 2.5 now gives 0.5, a pinch gives a negative number.
        float grown = Distance(now, {}) - Distance(before, {});
        bool isSideways = std::abs(before.x) > std::abs(before.y);
        // An upright gesture has to go the pot's way: for the hippo a pinch of -0.5 times -1 is
        // positive and counts, spreading doesn't. The isActive test stops a fed pot from being
        // kneaded again in every frame the fingers stay down.
        auto isMeant = [&](Stretcher* pot, float way) {
            return pot->isActive && std::abs(middle.x - pot->object->at.x) < 1 && middle.y < -0.8f && std::abs(grown) > 0.3f
                && (isSideways || grown * way > 0);
        };
        if (isMeant(hipoBoxStrecher, -1)) {
            Knead(hipoBoxStrecher, hippoSoup, hipoBoxStrecher->minSize.y + ROOM);
            Feed(hipoBoxStrecher, hippoFed, hipoSadFace, hipoHappyFace);
        }
        if (isMeant(storkBoxStrecher, 1)) {
            Knead(storkBoxStrecher, storkSoup, storkBoxStrecher->maxSize.y - ROOM);
            Feed(storkBoxStrecher, storkFed, storkSadFace, storkHappyFace);
        }
    }

    void Knead(Stretcher* pot, SceneObject* soup, float height) {
        auto* picture = pot->Get<Picture>();
        Vec2 size = picture->Size();
        // The soup shifts by as much as the height changes: a pot going from 3 to 1.5 takes it
        // down by 1.5. The width stays.
        MoveToY(soup, soup->at.y + height - size.y, 0.2f);
        SizeTo(picture, {size.x, height}, 0.2f);
    }

    void Comment(Stretcher* pot, SceneObject* guest, const char* onHigher, const char* onLower) {
        pot->onPressed += [this, pot] {
            _before = pot->Get<Picture>()->Size().y;
            _takenAt = Input::At();
        };
        pot->onReleased += [this, pot, guest, onHigher, onLower] {
            float grown = pot->Get<Picture>()->Size().y - _before;
            // A pot that was fed during this pull is locked by now, so no complaint follows the
            // guest's "Mmmh!".
            if (!pot->isActive) return;
            // Sideways comes first, because such a pull may hardly change the height and would
            // otherwise pass for a poke. The poke count is shared by both pots; the first poke
            // gets the short answer, later ones the hint.
            if (std::abs(Input::At().x - _takenAt.x) > 0.6f) Say(pot, "Swap? Too hot to carry, and still soft!");
            else if (std::abs(grown) < 0.05f) Say(pot, _pokes++ ? "Squish. It gives upwards and downwards." : "Squish! Still soft.");
            else Say(guest, grown > 0 ? onHigher : onLower);
        };
    }

    void Feed(Stretcher* pot, bool& isFed, SceneObject* sadFace, SceneObject* happyFace) {
        // isFed refers to the caller's own flag, so it has to be set before both flags are
        // compared below.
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
        // A jump by nothing: they hop on the spot, bird and dish together.
        for (SceneObject* stuck : {storkHappyFace, storkBoxStrecher->object}) JumpBy(stuck, {0, 0}, 0.5f, 3, 1.5f);
        Say(storkHappyFace, "Mmmh! Now I'm stuck!");
    }
};
