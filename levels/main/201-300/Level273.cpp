// A cry for help that is much too small. A megaphone helps, if one takes it away from the bully, or two fingers on what is little.
#include "game/play/Level.h"

class Level273 : public MainLevelBase {
    FIELD(SceneObject*, _gateOpen, _gateClose, _helpTxt, _superKid, _kidSad, _kidHappy, _bullyScared, _bully);
    FIELD(TriggerEmitter*, _help);
    FIELD(Pincher*, cry, emily);
    FIELD(SceneObject*, brute, thanks);
    FIELD(Dragger*, megaphone);
    FIELD(SoundGroup, _cryingSFX, _tikirtSFX, _trumpetSFX);

    bool _isTaken = false, _isHeard = false;

    void OnStart() override {
        _cryingSFX.Play();
        for (auto [little, loud] : {std::pair{cry, 1.7f}, {emily, 1.3f}}) little->onReleased += [this, little, loud] {
            float size = little->object->scale.x;
            if (size > loud) Shout();
            else if (size > 1.15f) Say(brute, "Was that a fly? Haha!");
        };
        _help->OnEnter("CustomTag1", [this] {
            Hide(megaphone);
            Shout();
        });
        cry->Get<Dragger>()->onDragEnded += [this] {  // her words into the megaphone, or the other way round
            if (Distance(cry->object->WorldAt(), megaphone->object->WorldAt()) > 1) return;
            Hide(megaphone);
            Shout();
        };
        megaphone->onDragStarted += [this] {
            if (!std::exchange(_isTaken, true)) Say(brute, "Hey! That's mine!");
        };
    }

    Task<> Shout() {
        if (std::exchange(_isHeard, true)) co_return;
        ReplaceWith(_help, _helpTxt);
        ReplaceWith(_gateClose, _gateOpen);
        _tikirtSFX.Play();
        _trumpetSFX.Play();
        ReplaceWith(_bully, _bullyScared);
        TurnTo(brute, -80, 0.5f).SetEase(Ease::OutBounce);   // blown over
        MoveBy(megaphone, {4, 3}, 0.8f);
        co_await MoveToX(_superKid, 1.5f, 1);
        ReplaceWith(_kidSad, _kidHappy);
        Hide(_helpTxt);
        Say(_superKid, "Shh! I'm doing my homework!");
        Win(3.6f);
        co_await Seconds(1.5f);
        Show(thanks);                            // now she knows how it's done
        _trumpetSFX.Play();
        TurnThrough(_superKid, -400, 1);
        MoveBy(_superKid, {4, 2.5f}, 1);
    }
};
