// A scarecrow without a mouth. A banana has the right form for it, as soon as somebody turns it round.
#include "game/play/Level.h"

class Level336 : public MainLevelBase {
    FIELD(TriggerEmitter*, _man, body);
    FIELD(Toucher*, mouth);
    FIELD(SceneObject*, _manSmile, friends, crow);
    FIELD(SoundGroup, _laughSFX, _sobSFX);

    float _takenAt = 0;
    bool _isSmiling = false, _isAskew = false;

    void OnCreate() override {
        _man->OnEnter("Object2", [this](Collider& thing) {   // he can't speak, so the crow does
            const std::string& name = thing.object->name;
            Say(crow, name == "carrot" ? "He's got one of those already!"
                                       : "A moustache? He's only three!");
        });
        for (TriggerEmitter* part : {_man, body}) {
            part->OnEnter("Object", [this](Collider& banana) {
                if (_manSmile->IsShown()) return;
                ReplaceWith(banana.object, _manSmile);
                Sob();
            });
            part->OnEnter("CustomTag1", [this] { Say(crow, "That's mine! And straw isn't ticklish."); });
        }
        mouth->onPress += [this] {
            _takenAt = Input::At().x;
            Turn();
        };
        mouth->onRelease += [this] {             // swung from one cheek to the other, it's the right way up at once
            if (std::abs(Input::At().x - _takenAt) > 0.5f && Input::IsAt(mouth, 1)) Turn();
        };
    }

    void OnFrame() override {
        if (_manSmile->IsShown() && Input::orientation == Orientation::UpsideDown) Smile();
    }

    // The wrong way up at first, which is even sadder than no mouth at all. The crow only pecks at it; much later he helps.
    Task<> Sob() {
        Hide(friends);
        mouth->object->turn = 180;
        _sobSFX.Play();
        Say(crow, "Great. Now he's crying.");
        co_await Seconds(4);
        if (_isSmiling) co_return;
        Tweens::Kill(crow);
        co_await JumpTo(crow, mouth->object->WorldAt() + Vec2{-0.75f, 0.1f}, 0.5f, 1, 0.6f);
        if (!_isSmiling && !_isAskew) PunchTurn(mouth, 20, 0.8f);
        Say(crow, "Mmh! At least he tastes good.");
        co_await Seconds(9);
        Smile();
    }

    // Half way round it's no smile yet.
    void Turn() {
        if (_isSmiling) return;
        if (std::exchange(_isAskew, true)) return void(Smile());
        TurnTo(mouth, 90, 0.3f).SetEase(Ease::OutBack);
        Say(crow, "Hey! He's sticking his tongue out at me!");
    }

    Task<> Smile() {
        if (std::exchange(_isSmiling, true)) co_return;
        Win(2);
        co_await TurnTo(mouth, 0, 0.5f).SetEase(Ease::OutBack);
        _laughSFX.Play();
        Show(friends);
    }
};
