// Three dogs who let only dogs pass. With the right hair and something in her mouth, who could tell?
#include "game/play/Level.h"

class Level353 : public MainLevelBase {
    FIELD(MirsaAnimController*, _mirsa);
    FIELD(TriggerEmitter*, _hairTE, _mouthTE);
    FIELD(Dragger*, _bone, ball);
    FIELD(SceneObject*, _hairBrush, _hair, _mouth, _dog2);
    FIELD(std::vector<SceneObject*>, _cats, _dogs, _dogPositions, _dog1Eyes, _dog3Eyes, _longHair);
    FIELD(PictureName, ballPicture);
    FIELD(SoundGroup, _dogLoveSFX, _dogBarkSFX, _stickySFX, _brushSFX);

    bool _areFriends = false;

    void OnStart() override {
        _mirsa->PlayStandardAnim("level255_mirsa_scared");
        _dogBarkSFX.Play();
        for (SceneObject* dog : {_dogs[0], _dog2, _dogs[2]}) dog->Get<Toucher>()->onRelease += [this, dog] {
            if (Input::IsAt(_cats[0], 1.2f)) Say(dog, "Not on duty!");  // real dogs? A good idea, but …
        };
        for (Dragger* toy : {_bone, ball}) toy->onDragEnded += [this, toy] {  // thrown for the dogs to fetch
            Vec2 at = toy->object->WorldAt();
            if (at.x > 2.5f || (at.y > 0.5f && at.x < 1.2f)) Answer(_dog2, toy->object->name);
        };
        _hairTE->OnEnter("Object", [this](Collider& brush) { Brush(brush.object); });
        _mouthTE->OnEnter("Object2", [this](Collider& bone) {
            bool isBall = bone.object->name == "ball";       // dogs carry those, too
            if (_mouth->IsShown()) return _areFriends ? void() : Answer(_mirsa, "poke");
            if (isBall) {
                _mouth->Get<Picture>()->Become(ballPicture);
                _mouth->scale = {0.6f, 0.6f};
                _mouth->at.y = -0.42f;
            }
            ReplaceWith(bone.object, _mouth);
            _stickySFX.Play();
            if (_hairBrush->IsShown() || _hair->IsShown()) BecomeFriends();
            else isBall ? BeHalfADog(_mirsa, "Woof? Something's still missing.") : BeHalfADog(_dogs[2], "Sniff. Nice bone. But that HAIR …");
        });
    }

    Task<> Brush(SceneObject* brush) {
        ReplaceWith(brush, _hairBrush);
        _brushSFX.Play();
        co_await Seconds(3);
        ReplaceWith(_hairBrush, _hair);
        HideAll(_longHair);
        if (_mouth->IsShown()) BecomeFriends();
        else BeHalfADog(_dogs[0], "Nice ears! But a dog has something in her mouth.");
    }

    void BeHalfADog(Thing critic, const char* words) {
        for (SceneObject* one : {_mirsa->object, _dogs[0], _dog2, _dogs[2]}) AnswerLater(one);
        Say(critic, words);
    }

    Task<> BecomeFriends() {
        if (std::exchange(_areFriends, true)) co_return;
        ReplaceWith(_dog1Eyes[0], _dog1Eyes[1]);
        ReplaceWith(_dog2, _dogs[1]);
        ReplaceWith(_dog3Eyes[0], _dog3Eyes[1]);
        _dogs[2]->scale = {-1, 1};
        _dogLoveSFX.Play();
        for (size_t i = 0; i < _dogs.size(); ++i) MoveTo(_dogs[i], _dogPositions[i]->WorldAt(), 1);
        ReplaceWith(_cats[0], _cats[1]);
        MoveTo(_cats[1], _mirsa->object->WorldAt(), 1.5f);
        co_await Seconds(1.5);
        ReplaceWith(_cats[1], _cats[2]);
        _mirsa->PlayStandardAnim("level255_mirsa_happy");
        Win(1.5f);
    }
};
