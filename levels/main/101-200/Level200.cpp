// A couple on a picnic rug, and a man who won't stop playing the guitar for them. Headphones don't help against
// the guitar, but when he has only his voice left, they do.
#include "game/play/Level.h"

class Level200 : public MainLevelBase {
    FIELD(PelvaAnimController*, _pelva);
    FIELD(TarvoAnimController*, _turvo);
    FIELD(CharacterAnimController*, _annoyingMan);
    FIELD(TriggerEmitter*, _annoyingManTE);
    FIELD(SceneObject*, _hearts, _broken, ears);
    FIELD(Dragger*, phones);
    FIELD(SoundGroup, _whirrSFX, _scissorsSFX, _brokenSFX, _guitarSFX);

    bool annoyingManAppeared = false;
    Sound guitarSoundLoopResult;

    void OnStart() override {
        _pelva->PlayAnim("level221_pelva_annoyed");
        _turvo->PlayStandardAnim("level221_tarvo_angry");
        _annoyingMan->PlayAnim("level221_annoying_man_playing");
        _whirrSFX.Play();
        _annoyingManTE->OnEnter("CustomTag3", [this] {
            if (!std::exchange(annoyingManAppeared, true)) guitarSoundLoopResult = _guitarSFX.Start();
        });
        phones->onDragEnded += [this] {
            Vec2 at = phones->object->WorldAt();
            if (at.x < -0.2f && at.y > -2.7f && at.y < 0.6f) PutOn();
        };
        _annoyingManTE->OnEnter("Object", [this](Collider& clipper) { Cut(clipper.object); });
    }

    // Bliss, until he hears of it.
    Task<> PutOn() {
        if (IsOver) co_return;
        ReplaceWith(phones, ears);
        Enjoy();
        co_await Seconds(1.2f);
        if (IsOver) co_return;
        Answer(_annoyingMan, "phones");
        _guitarSFX.Play();
        co_await ShakePlace(ears, 1, {0.05f, 0.05f});
        if (IsOver) co_return;
        _pelva->PlayAnim("level221_pelva_annoyed");
        _turvo->PlayStandardAnim("level221_tarvo_angry");
        Answer(_turvo, "phones");
    }

    void Enjoy() {
        _pelva->PlayAnim("level221_pelva_happy");
        _turvo->PlayStandardAnim("level221_tarvo_happy");
    }

    Task<> Cut(SceneObject* clipper) {
        Win(4.5f);
        annoyingManAppeared = true;              // whoever is quick hears no song at all
        _annoyingMan->PlayAnim("level221_annoying_man_surprised");
        Hide(clipper);
        ReplaceWith(_hearts, _broken);
        guitarSoundLoopResult.Stop();
        _scissorsSFX.Play();
        _brokenSFX.Play();
        co_await Seconds(1.5f);
        _annoyingMan->PlayAnim("singing");
        Say(_annoyingMan, "Then I'll SING! La la laaa!");
        co_await Seconds(1.2f);
        ReplaceWith(phones, ears);               // now they help
        Enjoy();
    }
};
