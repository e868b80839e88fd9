// Three rocks, one paper and a pair of scissors. The order decides who is left. And who was in the paper?
#include "game/play/Level.h"

class Level517 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, rocks, papers);
    FIELD(TriggerEmitter*, scissor);
    FIELD(std::vector<std::string>, voices);     // from inside the paper, the more the merrier
    FIELD(SoundGroup, wrapSFX, snipSFX, breakSFX);

    int _counter = 0;

    void OnCreate() override {
        for (TriggerEmitter* rock : rocks) {
            rock->OnEnter("CustomTag3", [this, rock](Collider& scissors) {
                if (IsOver) return;
                Hide(scissors.object);
                breakSFX.Play();
                Say(rock, "CRACK! Sorry.");
                Fail(0);
            });
        }
        for (TriggerEmitter* rock : rocks) {
            rock->OnEnter("CustomTag1", [rock](Collider& other) {
                if (!rock->Get<Dragger>()->IsDragging) return;
                Say(other.object, "A draw!");
                rock->Get<Dragger>()->CancelDrag(true);
            });
        }
        for (TriggerEmitter* paper : papers) {
            paper->OnEnter("CustomTag1", [this, paper](Collider& rock) {
                if (IsOver) return;
                Hide(rock.object);
                wrapSFX.Play();
                ScaleBy(paper, {0.12f, 0.12f}, 0.3f);           // fuller each time
                Say(paper, voices[size_t(_counter)]);
                Check();
            });
        }
        scissor->OnEnter("CustomTag2", [this](Collider& paper) {
            if (IsOver) return;
            Hide(paper.object);
            snipSFX.Play();
            Check();
            if (IsOver) return;
            Say(scissor, "Snip! And who wraps up the rocks now?");  // nobody can win any more
            Fail(0.5f);
        });
    }

    void Check() {
        if (++_counter != 4) return;
        ScaleTo(scissor, 1.4f, 0.4f).SetEase(Ease::OutBack);
        Say(scissor, "CHAMPION! … Hello? Anybody there?");
        Win(3.4f);
        Surprise();
    }

    // Whoever cuts up a paper lets out what it was wrapped round.
    Task<> Surprise() {
        co_await Seconds(1.8f);
        Vec2 at = scissor->object->WorldAt();
        Vec2 inwards{at.x > 0 ? -1.0f : 1.0f, at.y > -0.5f ? -1.0f : 1.0f};
        static constexpr std::array<Vec2, 3> AROUND{Vec2{1.6f, 0}, {1.3f, 1.35f}, {0, 1.6f}};
        for (size_t i = 0; i < rocks.size(); ++i) {
            rocks[i]->object->SetWorldAt(at);
            Show(rocks[i]);
            JumpTo(rocks[i], at + AROUND[i] * inwards, 0.6f, 1, 0.5f);
        }
        breakSFX.Play();
        co_await Seconds(0.5f);
        Say(rocks[1], "SURPRISE!");
        ShakePlace(scissor, 1, {0.08f, 0.05f});
    }
};
