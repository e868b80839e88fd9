// The order disappears with the first tap: into a parrot. He knows it now, but there is a cracker in one of the barrels.
#include "game/play/Level.h"

class Level380 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, _selectionIndex);
    FIELD(std::vector<Toucher*>, _numbers);
    FIELD(Toucher*, submit);
    FIELD(SceneObject*, parrot, cracker, list);
    FIELD(SoundGroup, slamSFX, eatSFX, spitSFX);

    static constexpr std::array ORDER{1, 49, 80, 5, 7, 11, 101};
    static constexpr Vec2 QUESTION{-0.3f, 2.4f}, BEAK{-0.45f, 0.3f};
    Vec2 _perch;
    size_t _index = 0;
    bool _hide = false;

    std::string FormatQuestion(const std::string& text) override {
        return Filled(text, "order", _hide ? "" : "1, 49, 80, 5, 7, 11, 101");
    }

    void OnStart() override {
        _perch = parrot->WorldAt();
        // A lid may be pulled off, to any side.
        for (size_t i = 0; i < _numbers.size(); ++i) _numbers[i]->onRelease += [this, i] { Choose(i); };
        submit->onClick += [this] {
            Say(parrot, "Rrrk! There are seven! Seven!");
            Fail(0);
        };
    }

    Task<> Finish() {
        submit->isActive = false;
        co_await Seconds(0.5f);
        for (auto* number : _numbers) JumpBy(number->object->Part(1)->Part(0), {}, 0.45f, 3, 1.5f);
        Win(5);
        co_await FlyToCracker();
        Say(parrot, cracker->IsShown() ? "Rrrk! CRACKER! At last!" : "Rrrk! Empty? WHO ATE MY CRACKER?");
        co_await Seconds(0.7f);
        if (cracker->IsShown()) eatSFX.Play();
        Hide(cracker);
        co_await Seconds(1.2f);
        spitSFX.Play();
        list->SetWorldAt(parrot->WorldAt() + BEAK);
        list->scale = {1, 1};
        Show(list);
        Say(parrot, "Rrrk! Here's your list. It needs salt!");
        TurnBy(list, 360, 0.7f);
        co_await JumpTo(list, QUESTION, 0.5f, 1, 0.7f);
        Hide(list);
        _hide = false;                           // and nobody needs it any more
        UpdateQuestion();
    }

    Task<> SwallowList() {
        Show(list);
        TurnBy(list, 360, 0.5f);
        co_await JumpTo(list, _perch + BEAK, 0.3f, 1, 0.5f);
        eatSFX.Play();
        ScaleTo(list, 0, 0.3f).OnComplete([this] { Hide(list); });
    }

    Tween FlyToCracker() { return MoveTo(parrot, cracker->WorldAt() + Vec2{0, 0.8f}, 0.5f); }

    // That's why he has lied.
    Task<> Steal() {
        co_await FlyToCracker();
        eatSFX.Play();
        Hide(cracker);
        AnswerLater(parrot);
        Say(parrot, "Rrrk! CRACKER! I lied! Ask me again!");
        co_await Seconds(0.8f);
        MoveTo(parrot, _perch, 0.5f);
    }

    void Choose(size_t i) {
        bool isFirst = !std::exchange(_hide, true);
        if (isFirst) {
            UpdateQuestion();
            SwallowList();
            Say(parrot, "Rrrk! Yum, a list! Now only I know it!");
        } else Answer(_numbers[i], "poke");
        _numbers[i]->isActive = false;
        Show(_numbers[i]->object->Part(1));  // what is in the barrel
        if (_numbers[i]->object->name != std::to_string(ORDER[_index])) {
            Slam(_numbers[i], isFirst);
            return;
        }
        Show(_selectionIndex[i]);
        _selectionIndex[i]->Part(0)->Get<Text>()->Set(std::to_string(_index + 1));
        if (++_index == ORDER.size()) Finish();  // only the right ones stay open
    }

    // Whoever is disturbed before his turn shuts the lid again.
    Task<> Slam(Toucher* barrel, bool isFirst) {
        bool isTheft = cracker->IsShown() && barrel == _numbers[1];
        if (isTheft) co_await Steal();
        else co_await Seconds(1.1f);
        if (IsOver) co_return;
        Hide(barrel->object->Part(1));
        PunchTurn(barrel, 12, 0.4f);
        slamSFX.Play();
        barrel->isActive = true;
        if (!isFirst && !isTheft) Say(parrot, "Rrrk! That wasn't next! Ask me!");
    }
};
