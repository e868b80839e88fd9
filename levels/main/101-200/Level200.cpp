// A couple on a picnic rug, and a man who won't stop playing the guitar for them. Without it he still has a voice.
#include "game/play/Level.h"

class Level200 : public MainLevelBase {
    FIELD(PelvaAnimController*, _pelva);
    FIELD(TarvoAnimController*, _turvo);
    FIELD(CharacterAnimController*, _annoyingMan);
    FIELD(TriggerEmitter*, _annoyingManTE);
    FIELD(SceneObject*, _hearts, _broken, phones, ears);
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
        _annoyingManTE->OnEnter("Object", [this](Collider& clipper) { Cut(clipper.object); });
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
        _pelva->PlayAnim("level221_pelva_happy");
        _turvo->PlayStandardAnim("level221_tarvo_happy");
    }
};
