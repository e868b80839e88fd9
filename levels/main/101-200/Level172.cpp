// Three sentences, true or false.
#include "game/play/Level.h"

class Level172 : public MainLevelBase {
    FIELD(std::string, _localizedQ2, _localizedQ3);
    FIELD(Toucher*, _true, _false);
    FIELD(std::vector<SceneObject*>, _objects);
    FIELD(SceneObject*, tomato);
    FIELD(CharacterAnimController*, teacher);
    FIELD(SoundGroup, _correctSFX, _wrongSFX);

    int _qCnt = 0;
    double _readFrom = 0;                        // since when the sentence stands there

    void OnStart() override {
        _true->onClick += [this] { Answered(true); };
        _false->onClick += [this] { Answered(false); };
    }

    void Answered(bool answer) {
        if (IsOver) return;
        if (answer != (_qCnt == 1)) {
            if (_qCnt > 0 && Time::now - _readFrom < 0.8) return;  // tapped twice, not answered
            _wrongSFX.Play();
            Say(teacher, _qCnt == 0 ? "Are you sure? One of them blushes!" : _qCnt == 1 ? "Count on your fingers!" : "Easier? Have you seen it?");
            Fail(0);
            return;
        }
        _correctSFX.Play();
        _readFrom = Time::now;
        ReplaceWith(_objects[size_t(_qCnt)], _objects[size_t(_qCnt) + 1]);
        if (++_qCnt < 3) return UpdateQuestion(_qCnt == 1 ? _localizedQ2 : _localizedQ3);
        WaitAndDo(0.8f, [this] {
            Show(tomato);
            Say(tomato, "I've got one! Am I a fruit?");
        });
        WaitAndDo(2.4f, [this] {
            teacher->PlayAnim("confused");
            Say(teacher, "That isn't in my book!");
        });
        Win(4);
    }
};
