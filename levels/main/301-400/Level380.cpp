// The order disappears with the first tap. A parrot has been listening.
#include "game/play/Level.h"

class Level380 : public MainLevelBase {
    FIELD(std::vector<SceneObject*>, _selectionIndex);
    FIELD(std::vector<Toucher*>, _numbers);
    FIELD(Toucher*, submit);
    FIELD(SceneObject*, parrot);
    FIELD(SoundGroup, slamSFX);

    static constexpr std::array ORDER{1, 49, 80, 5, 7, 11, 101};
    size_t _index = 0;
    bool _hide = false;

    std::string FormatQuestion(const std::string& text) override {
        return Filled(text, "order", _hide ? "" : "1, 49, 80, 5, 7, 11, 101");
    }

    void OnStart() override {
        for (size_t i = 0; i < _numbers.size(); ++i) _numbers[i]->onClick += [this, i] { Choose(i); };
        submit->onClick += [this] {
            if (_index == ORDER.size()) {     // only the right ones stay open
                submit->isActive = false;
                for (auto* number : _numbers) JumpBy(number->object->Part(1)->Part(0), {}, 0.45f, 3, 1.5f);
                MoveTo(parrot, _numbers[1]->object->WorldAt() + Vec2{0, 0.8f}, 0.5f);  // the cookie has been in the last one
                WaitAndDo(0.5f, [this] { Say(parrot, "Rrrk! CRACKER! At last!"); });
                Win(1.5f);
            } else {
                Say(parrot, "Rrrk! There are seven! Seven!");
                Fail(0);
            }
        };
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
        ++_index;
    }

    // Whoever is disturbed before his turn shuts the lid again.
    Task<> Slam(Toucher* barrel, bool isFirst) {
        co_await Seconds(1.1f);
        if (IsOver) co_return;
        Hide(barrel->object->Part(1));
        PunchTurn(barrel, 12, 0.4f);
        slamSFX.Play();
        barrel->isActive = true;
        if (!isFirst) Say(parrot, "Rrrk! That wasn't next! Ask me!");
    }
};
