// An empty lipstick, and a girl with strawberries.
#include "game/play/Level.h"

class Level429 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsaAnimController);
    FIELD(PelvaAnimController*, _pelvaAnimController, _pelvaAnimControllerReclection);
    FIELD(TriggerEmitter*, _pelvaEyes, _pelvaMouth);
    FIELD(std::vector<SceneObject*>, lashes, lips);  // hers and those in the mirror
    FIELD(Toucher*, _shelfClosed);
    FIELD(SceneObject*, _shelfOpen, _copyingStrawberry);
    FIELD(Dragger*, _strawberryDragger);
    FIELD(SoundGroup, _eatSFX, _stickySFX, _whistleSFX);

    bool _eyesDone = false, _mouthDone = false;

    void OnStart() override {
        _eatSFX.Play();
        _mirsaAnimController->PlayStandardAnim("level206_mirsa_eating");
        Both("level206_pelva_sad");
        _shelfClosed->onPress += [this] { ReplaceWith(_shelfClosed, _shelfOpen, false); };
        _pelvaEyes->OnEnter("Object", [this](Collider& paint) {
            if (IsOver) return;
            paint.Get<Dragger>()->CancelDrag(true);
            for (SceneObject* lid : lashes) Show(lid);
            _pelvaEyes->isActive = false;
            _eyesDone = true;
            AnswerLater(_pelvaAnimController);
            _whistleSFX.Play();
            _mouthDone ? Success() : Say(_pelvaAnimController, "And now the lips!");
        });
        _pelvaMouth->OnEnter("Object2", [this] {
            if (IsOver || _mouthDone) return;
            Hide(_strawberryDragger);            // eaten
            Hide(_copyingStrawberry);
            for (SceneObject* mouth : lips) Show(mouth);
            _mouthDone = true;
            AnswerLater(_pelvaAnimController);
            _stickySFX.Play();
            _eyesDone ? Success() : Say(_pelvaAnimController, "Mmh! And now the eyes!");
        });
        _strawberryDragger->onDragStarted += [this] { Show(_copyingStrawberry); };
        _strawberryDragger->onDragEnded += [this] { Hide(_copyingStrawberry); };
    }

    // The mirror stands between her and her picture.
    void OnAfterFrame() override {
        if (!_copyingStrawberry->IsShown()) return;
        Vec2 at = _strawberryDragger->object->WorldAt();
        _copyingStrawberry->SetWorldAt({0.15f - (at.x + 0.85f) * 0.8f + 0.85f, at.y * 0.85f + 0.1f});
    }

    void Both(const char* clip) {
        _pelvaAnimController->PlayStandardAnim(clip);
        _pelvaAnimControllerReclection->PlayStandardAnim(clip);
    }

    void Success() {
        Both("level206_pelva_smile");
        Win(1.5f);
    }
};
