// Three rocks, one paper and a pair of scissors. The order decides who is left.
#include "game/play/Level.h"

class Level517 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, rocks, papers);
    FIELD(TriggerEmitter*, scissor);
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
        Win(0.5f);
    }
};
