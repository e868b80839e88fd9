// Rock, paper, scissors: nothing may be left, and a pickaxe takes the last rock.
#include "game/play/Level.h"

class Level36 : public MainLevelBase {
    FIELD(std::vector<TriggerEmitter*>, rocks, papers, scissors);
    FIELD(TriggerEmitter*, pickaxe);
    FIELD(SceneObject*, trophy);
    FIELD(SoundGroup, scissorsSFX, stoneSFX, paperSFX);

    size_t _rocks = 0, _papers = 0, _scissors = 0;

    void OnCreate() override {
        _rocks = rocks.size();
        _papers = papers.size();
        _scissors = scissors.size();
        Beats(rocks, "CustomTag3", [this] {
            --_scissors;
            stoneSFX.Play();
            if (_scissors == 0 && _papers > 0) Fail(0);
        });
        Beats(scissors, "CustomTag2", [this] {
            --_papers;
            scissorsSFX.Play();
        });
        Beats(papers, "CustomTag1", [this] {
            paperSFX.Play();
            RockGone();
        });
        Beats({pickaxe}, "CustomTag1", [this] { RockGone(); });
    }

    // What carries the tag is gone when it touches one of the winners.
    void Beats(const std::vector<TriggerEmitter*>& winners, const char* tag, std::function<void()> then) {
        for (TriggerEmitter* winner : winners)
            winner->onTriggerEnter2D += [=](Collider& other) {
                if (!other.HasTag(tag)) return;
                Hide(other.object);
                Juice::Squeeze(winner);
                then();
            };
    }

    void RockGone() {
        if (--_rocks > 0) return;
        if (_papers + _scissors > 0) return Fail(0);
        pickaxe->Get<Dragger>()->CancelDrag();
        MoveTo(pickaxe, {-0.1f, 0.3f}, 0.4f).SetEase(Ease::OutBack);
        Show(trophy);
        ScaleTo(trophy, 0, 0.4f).From().SetEase(Ease::OutBack);
        Win(0);
    }
};
