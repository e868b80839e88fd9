// The order disappears with the first tap. A parrot has been listening, but there is a cracker in one of the barrels.
#include "game/play/Level.h"

class Level380 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, _selectionIndex);
    FIELD(std::vector<Toucher*>, _numbers);
    FIELD(Toucher*, submit);
    FIELD(SceneObject*, parrot, cracker);
    FIELD(SoundGroup, slamSFX, eatSFX);

    static constexpr std::array ORDER{1, 49, 80, 5, 7, 11, 101};
    size_t _index = 0;
    bool _hide = false;

    std::string FormatQuestion(const std::string& text) override {
        return Filled(text, "order", _hide ? "" : "1, 49, 80, 5, 7, 11, 101");
    }

    void OnStart() override {
        for (size_t i = 0; i < _numbers.size(); ++i) _numbers[i]->onClick += [this, i] { Choose(i); };
        submit->onClick += [this] {
            Say(parrot, "Rrrk! There are seven! Seven!");
            Fail(0);
        };
    }

    Task<> Finish() {
        submit->isActive = false;
        co_await Seconds(0.5f);
        for (auto* number : _numbers) JumpBy(number->object->Part(1)->Part(0), {}, 0.45f, 3, 1.5f);
        Win(2.2f);
        co_await FlyToCracker();
        Say(parrot, cracker->IsShown() ? "Rrrk! CRACKER! At last!" : "Rrrk! Empty? WHO ATE MY CRACKER?");
    }

    Tween FlyToCracker() { return MoveTo(parrot, cracker->WorldAt() + Vec2{0, 0.8f}, 0.5f); }

    // That's why he has lied.
    Task<> Steal() {
        Vec2 home = parrot->WorldAt();
        co_await FlyToCracker();
        eatSFX.Play();
        Hide(cracker);
        AnswerLater(parrot);
        Say(parrot, "Rrrk! CRACKER! I lied! Ask me again!");
        co_await Seconds(0.8f);
        MoveTo(parrot, home, 0.5f);
    }

    void Choose(size_t i) {
        bool isFirst = !std::exchange(_hide, true);
        if (isFirst) UpdateQuestion();
        if (isFirst) Say(parrot, "Rrrk! Gone! But I know it!");
        else Answer(_numbers[i], "poke");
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
