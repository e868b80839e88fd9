// Five fans walk straight towards their star. On their way there can be a hole.
#include "game/play/Level.h"

class Level236 : public MainLevelBase {
    FIELD(TriggerEmitter*, _sewer, _joeTriggerEmitter);
    FIELD(std::vector<SceneObject*>, _faces);
    FIELD(SoundGroup, _slideSFX, _zombieSFX, _slideWhistSFX);

    bool _sewerOpen = false;
    int _cnt = 0;

    void OnStart() override {
        _zombieSFX.Play();
        _sewer->OnEnter("CustomTag1", [this] { _sewerOpen = false; });
        _sewer->OnExit("CustomTag1", [this] {
            _sewerOpen = true;
            _slideSFX.Play();
        });
        _sewer->OnExit("CustomTag2", [this](Collider& zombie) {
            auto* follower = zombie.Get<Follower>();
            if (!_sewerOpen || !follower->isActive) return;
            follower->isActive = false;
            ScaleTo(zombie.object, 0, 0.6f);
            MoveTo(zombie.object, _sewer->object->WorldAt(), 0.6f);
            _slideWhistSFX.Play();
            if (++_cnt != 5) return;
            ReplaceWith(_faces[0], _faces[1]);
            Win(1);
        });
        _joeTriggerEmitter->OnEnter("CustomTag2", [this] {
            if (!IsOver) Say(_joeTriggerEmitter, "All right! Who has a pen?");
            Fail(0);
        });
    }
};
