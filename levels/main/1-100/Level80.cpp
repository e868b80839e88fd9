// A bear growls because he has nothing on.
#include "game/play/Level.h"

class Level80 : public MainLevelBase {
    FIELD(CharacterAnimController*, _mirsaAnimController);
    FIELD(Toucher*, _manTshirt);
    FIELD(SceneObject*, _tshirt);
    FIELD(TriggerEmitter*, _bear);
    FIELD(SceneObject*, _bearHappy);
    FIELD(std::vector<SceneObject*>, _people);
    FIELD(SoundGroup, bearSFX, popSFX, bearHappySFX);

    void OnStart() override {
        bearSFX.Play();
        _mirsaAnimController->PlayStandardAnim("level32_mirsa_scared");
        _manTshirt->onPress += [this] {
            ReplaceWith(_manTshirt, _tshirt);
            Input::HandOver(*_tshirt);
            popSFX.Play();
        };
        _tshirt->Get<Dragger>()->onDragEnded += [this] {  // pulled off, and let go beside him
            Vec2 at = _tshirt->WorldAt();
            if (_bear->object->IsShown() && (at.x > -1.4f || at.y > 0)) Answer(_people[0], "_tshirt");
        };
        _bear->OnEnter("Object", [this](Collider& shirt) { Dress(shirt.object); });
        _bear->Get<Toucher>()->onClick += [this] {           // tapped after the shirt
            if (_tshirt->IsShown()) Dress(_tshirt);
        };
    }

    Task<> Dress(SceneObject* shirt) {
        Hide(shirt);
        ReplaceWith(_bear, _bearHappy);
        bearHappySFX.Play();
        co_await Seconds(0.5f);
        _mirsaAnimController->PlayStandardAnim("level32_mirsa_relieved");
        ReplaceWith(_people[0], _people[1]);
        Win(2.8f);
        co_await Seconds(1);
        ReplaceWith(_people[1], _people[2]);
        Say(_people[2], "GRRR! Don't look!");    // now he knows how that is
    }
};
