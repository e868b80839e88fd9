// Rock, paper, scissors: nothing may be left, and a pickaxe takes the last rock.
#include "game/play/Level.h"

class Level36 : public MainLevelBase {
    using Fans = OrvaloSerializedDictionary<std::string, SceneObject*>;
    FIELD(std::vector<TriggerEmitter*>, rocks, papers, scissors);
    FIELD(TriggerEmitter*, pickaxe);
    FIELD(SceneObject*, trophy, present);
    FIELD(Fans, fans);                           // who is beaten watches from the edge
    FIELD(SoundGroup, scissorsSFX, stoneSFX, paperSFX);

    size_t _rocks = 0, _papers = 0, _scissors = 0;

    void OnCreate() override {
        _rocks = rocks.size();
        _papers = papers.size();
        _scissors = scissors.size();
        Beats(rocks, "CustomTag3", [this] {
            stoneSFX.Play();
            if (--_scissors == 0 && _papers > 0) Lose(papers, "Ha! Nobody left to cut me.");
        });
        Beats(scissors, "CustomTag2", [this] {
            --_papers;
            scissorsSFX.Play();
        });
        Beats(papers, "CustomTag1", [this] {
            paperSFX.Play();
            RockGone();
        });
        Beats({pickaxe}, "CustomTag1", [this] {
            stoneSFX.Play();
            RockGone();
        });
    }

    // What carries the tag is gone when it touches one of the winners.
    void Beats(const std::vector<TriggerEmitter*>& winners, const char* tag, std::function<void()> then) {
        for (TriggerEmitter* winner : winners)
            winner->OnEnter(tag, [=](Collider& loser) {
                Hide(&loser);
                if (auto* fan = fans.Find(loser.object->name)) Show(*fan);
                Juice::Squeeze(winner);
                then();
            });
    }

    void RockGone() {
        if (--_rocks > 0) return;
        if (_scissors > 0) return Lose(scissors, "Ha! No rock left to smash us.");
        if (_papers > 0) return Lose(papers, "Ha! Nobody left to cut me.");
        pickaxe->Get<Dragger>()->CancelDrag();
        MoveTo(pickaxe, {-1.2f, -1.9f}, 0.4f).SetEase(Ease::OutBack);
        Show(trophy);
        ScaleTo(trophy, 0, 0.4f).From().SetEase(Ease::OutBack);
        for (auto& [name, fan] : fans) JumpBy(fan, {0, 0}, 0.25f, 5, 1.5f);
        Say(*fans.Find("papers1"), "Bravo! Ouch. Bravo!");
        Win(4);
        Wrap(*fans.Find("papers1"));
    }

    Task<> Wrap(SceneObject* paper) {            // it can't help it
        co_await Seconds(1.8f);
        co_await JumpTo(paper, trophy->WorldAt(), 0.8f, 1, 0.5f);
        Hide(paper);
        Show(present);
        MoveBy(trophy, {0, 0.6f}, 0.2f);         // too tall to be a surprise
        PunchScale(present, {0.3f, 0.3f}, 0.4f);
        paperSFX.Play();
        Say(present, "Sorry. I wrap everything.");
    }

    // Whoever can't be beaten any more says so.
    void Lose(const std::vector<TriggerEmitter*>& left, const char* words) {
        for (TriggerEmitter* one : left)
            if (one->object->IsShown()) Say(one, words);
        Fail(0);
    }
};
