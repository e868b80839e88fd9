// At the pool everybody looks alike. What they say tells who they are.
#include "game/play/Level.h"

class LevelM7 : public MainLevelBase {
    FIELD(TriggerEmitter*, _docObj, _policeObj, _firemanObj, _repairObj, _lawyerObj, _soccerObj);
    FIELD(SceneObject*, lifeguard, monkey, _doc, _police, _fireman, _repairMan, _lawyer, _footballer);
    FIELD(Picture*, _doc1, _doc2, _police1, _police2, _fireman1, _fireman2, _repairMan1, _repairMan2, _lawyer1, _lawyer2, _footballer1, _footballer2);
    FIELD(SoundGroup, dressSFX);

    int _count = 0;

    void OnStart() override {
        Dress(_docObj, "CustomTag1", _doc, {_doc1, _doc2});
        Dress(_policeObj, "CustomTag2", _police, {_police1, _police2});
        Dress(_firemanObj, "CustomTag3", _fireman, {_fireman1, _fireman2});
        Dress(_repairObj, "CustomTag4", _repairMan, {_repairMan1, _repairMan2});
        Dress(_lawyerObj, "CustomTag5", _lawyer, {_lawyer1, _lawyer2});
        Dress(_soccerObj, "CustomTag6", _footballer, {_footballer1, _footballer2});
    }

    void Dress(TriggerEmitter* waiting, const char* tag, SceneObject* dressed, std::vector<Picture*> thoughts) {
        waiting->OnEnter(tag, [this, waiting, dressed, thoughts](Collider& thing) {
            if (++_count == 6) Close();
            Hide(&thing);
            ReplaceWith(waiting, dressed);
            dressSFX.Play();
            for (auto* thought : thoughts) {
                Show(thought);
                FadeTo(thought, 1, 1);
            }
        });
    }

    Task<> Close() {
        Win(4.4f);
        co_await Seconds(0.8f);
        Show(lifeguard);
        Answer(lifeguard, "ball");
        co_await Seconds(1.4f);
        Show(monkey);
        co_await JumpTo(monkey, {1.4f, -2.7f}, 0.4f, 3, 0.9f);
        Say(monkey, "Do they suit me?");
    }
};
