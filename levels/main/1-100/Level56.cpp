// Nine pieces of rubbish and still no order: the tenth is the one who throws it about.
#include "game/play/Level.h"

class Level56 : public MainLevelBase {
    using Trashes = OrvaloSerializedDictionary<std::string, SceneObject*>;
    FIELD(CharacterAnimController*, _mirsaAnimController, _zaffiAnimController, _trashZaffiAnimController);
    FIELD(TriggerEmitter*, _trash);
    FIELD(Trashes, _trashes);
    FIELD(SoundGroup, whirSFX, jumpSFX);

    int _cnt = 0;
    Tween _hop;
    Vec2 _home;

    void OnStart() override {
        whirSFX.Play();
        _home = _trash->object->WorldAt();
        _mirsaAnimController->PlayStandardAnim("level114_mirsa_angry");
        _zaffiAnimController->PlayStandardAnim("level114_zaffi_guilty");
        _trash->Get<Dragger>()->onDragEnded += [this] {  // also when it ate something on the way to her
            float way = std::abs(_trash->object->WorldAt().x - _mirsaAnimController->object->WorldAt().x);
            if (_cnt < 10 && way < 0.7f) Answer(_mirsaAnimController, "_trash");
        };
        _trash->OnEnter("Object", [this](Collider& thing) {
            thing.SetEnabled(false);
            Hide(thing.object);
            if (auto* inside = _trashes.Find(thing.object->name)) Show(*inside);
            Swallow();
        });
        _trash->OnEnter("Player", [this](Collider& zaffi) {
            zaffi.SetEnabled(false);
            ReplaceWith(zaffi.object, _trashZaffiAnimController);
            _trashZaffiAnimController->PlayStandardAnim("level34_zaffi_socks");
            Swallow();
            if (_cnt < 9) Say(_mirsaAnimController, "There is still something!");
        });
    }

    void Swallow() {
        _hop.Complete();
        _hop = JumpBy(_trash, {0, 0}, 0.2f, 1, 0.5f);
        jumpSFX.Play();
        if (++_cnt == 3) Answer(_trash, "poke");  // nobody has to carry all of it
        if (_cnt == 9) Say(_mirsaAnimController, "There is still something!");
        if (_cnt != 10) return;
        _hop.Complete();
        _trash->Get<Dragger>()->CancelDrag(false);
        JumpTo(_trash, _home, 0.4f, 1, 0.3f);    // it may have been held in the air
        _mirsaAnimController->PlayStandardAnim("level114_mirsa_happy");
        Win(2.8f);
        WaitAndDo(0.8f, [this] {                 // he can do it from in there, too
            SceneObject* peel = *_trashes.Find("peel");
            peel->SetParent(nullptr);
            peel->Get<Picture>()->order = 9;
            JumpTo(peel, _mirsaAnimController->object->WorldAt() + Vec2{0, 1.95f}, 0.8f, 1, 0.6f).OnComplete([this] { _mirsaAnimController->PlayStandardAnim("level114_mirsa_angry"); });
            Say(_trashZaffiAnimController, "It wasn't me!");
        });
    }
};
