// A girl who can't sleep in so much light. The open door hides the switch, and the dark wakes somebody else.
#include "game/play/Level.h"

class Level248 : public MainLevelBase {
    FIELD(Toucher*, _door, _switch, quilt);
    FIELD(SceneObject*, _overlay, _doorOpenPiece, glow, owl, snore, sleeper);
    FIELD(Dragger*, book, mask);
    FIELD(std::vector<SceneObject*>, _mirsaEyes);
    FIELD(SoundGroup, _doorCloseSFX, switchSFX, sighSFX);

    void OnStart() override {
        _door->onPress += [this] {
            ReplaceWith(_door, _doorOpenPiece);
            _doorCloseSFX.Play();
        };
        _switch->onPress += [this] { _overlay->IsShown() ? Brighten() : Darken(); };
        quilt->onClick += [this] { Answer(sleeper, "poke"); };  // pulled over her eyes
        for (Dragger* gift : {book, mask})
            gift->onDragEnded += [this, gift] {
                if (_overlay->IsShown() && !IsOver && Distance(gift->object->WorldAt(), owl->WorldAt()) < 1.4f) Lull(gift);
            };
    }

    Task<> Darken() {
        _switch->isActive = false;
        ReplaceWith(glow, _overlay);
        ReplaceWith(_mirsaEyes[0], _mirsaEyes[1]);
        switchSFX.Play();
        co_await Seconds(0.5f);
        sighSFX.Play();
        co_await Seconds(0.7f);
        if (IsOver) co_return;
        Say(owl, "Good morning! Who wants to play?");
        AnswerLater(sleeper);
        ReplaceWith(_mirsaEyes[1], _mirsaEyes[0]);
        _switch->isActive = true;
    }

    // Light would send the owl to bed, but somebody else can't bear it.
    Task<> Brighten() {
        if (IsOver) co_return;
        _switch->isActive = false;
        ReplaceWith(_overlay, glow);
        switchSFX.Play();
        Say(sleeper, "Too bright!");
        co_await Seconds(1.6f);
        Darken();
    }

    // A boring book, or a sock over the eyes: both make an owl sleep.
    void Lull(Dragger* gift) {
        Win(2.4f);
        gift->isActive = false;
        gift->object->SetParent(owl);
        MoveLocalTo(gift->object, {0, 0.2f}, 0.2f);  // over its eyes
        TurnTo(owl, 180, 0.5f).SetEase(Ease::OutBounce);  // hangs from its branch
        Show(snore);
        sighSFX.Play();
        ReplaceWith(_mirsaEyes[0], _mirsaEyes[1]);
    }
};
