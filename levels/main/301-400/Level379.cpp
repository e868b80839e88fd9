// Two ones are missing for 11. On the cake stand two things that look like ones. And the swan has something to confess.
#include "game/play/Level.h"

class Level379 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, _ones);
    FIELD(CharacterAnimController*, teacher);
    FIELD(SceneObject*, swan, chalk, candle1, candle2);
    FIELD(Toucher*, board, cake);
    FIELD(SoundGroup, snapSFX, burpSFX);

    size_t count = 0;
    Vec2 _pressedAt;

    void OnCreate() override {
        for (auto* slot : _ones) slot->OnEnter("CustomTag1", [this](Collider& one) { Fill(one.object); });
        board->onPress += [this] { _pressedAt = Input::At(); };
        board->onRelease += [this] {             // a finger doesn't write
            if (Distance(Input::At(), _pressedAt) > 0.4f) Answer(teacher, "poke");
        };
        cake->onRelease += [this] {              // it stays where it is, but its candles come
            if (!Input::IsAt(_ones[0], 1.5f)) return;
            for (SceneObject* candle : {candle1, candle2}) Fill(candle);
        };
    }

    // The first comes first, wherever it is let go.
    void Fill(SceneObject* one) {
        auto* dragger = one->Get<Dragger>();
        if (!dragger->isActive) return;
        dragger->CancelDrag(false);
        dragger->isActive = false;
        one->SetWorldAt(_ones[count++]->object->WorldAt());
        snapSFX.Play();
        if (count < 2) return Say(teacher, "One? Nearly. One more!");
        teacher->PlayAnim("laughing");
        Say(teacher, "Eleven! Brilliant!");
        Win(3);
        Confess();
    }

    Task<> Confess() {
        co_await Seconds(1.2f);
        burpSFX.Play();
        Show(chalk);
        TurnBy(chalk, 400, 0.7f);
        JumpTo(chalk, swan->WorldAt() + Vec2{0.7f, -0.15f}, 1.1f, 1, 0.7f);
        Say(swan, "Burp! Oh. There it is.");
    }
};
