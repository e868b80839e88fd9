// Nine lamps on a safe, and a code that sounds like a drink. A language where tea sounds like another letter names other lamps.
#include "game/play/Level.h"

class Level185 : public MainLevelBase {
    FIELD(std::vector<Toucher*>, _numbers);
    FIELD(std::vector<SceneObject*>, _greens);
    FIELD(SceneObject*, _vaultClosed, _vaultOpen, granny, cup);
    FIELD(std::vector<SceneObject*>, biscuits);
    FIELD(Text*, code);
    FIELD(SoundGroup, _buttonSFX, _dolapSFX, splashSFX);

    std::vector<bool> _correctAnswer, _selected;
    bool _isDrawing = false;
    int _changes = 0;

    void OnStart() override {
        _selected.resize(_numbers.size());
        _correctAnswer.resize(_numbers.size());
        for (char lamp : code->Plain())
            if (lamp >= '1' && lamp <= '9') _correctAnswer[size_t(lamp - '1')] = true;
        for (size_t i = 0; i < _numbers.size(); ++i) {
            _numbers[i]->onClick += [this, i] { if (!_isDrawing) Light(i, !_selected[i]); };
            _numbers[i]->onPress += [this] { _isDrawing = false; };
        }
    }

    // A finger draws from lamp to lamp, and may begin beside them; one that only slips doesn't get so far.
    void OnFrame() override {
        auto isNear = [](Vec2 at, Thing thing, float reach) {
            Vec2 off = at - thing->WorldAt();
            return std::max(std::abs(off.x), std::abs(off.y)) < reach;
        };
        for (auto& touch : Input::Touches()) {
            if (!isNear(touch.startedAt, _vaultClosed, 2.3f)) continue;
            for (size_t i = 0; i < _numbers.size(); ++i) {
                if (!isNear(touch.at, _numbers[i], 0.37f) || isNear(touch.startedAt, _numbers[i], 0.45f)) continue;
                _isDrawing = true;
                for (size_t first = 0; first < _numbers.size(); ++first)
                    if (isNear(touch.startedAt, _numbers[first], 0.45f)) Light(first, true);
                Light(i, true);
            }
        }
    }

    void Light(size_t i, bool isOn) {
        if (IsOver || _selected[i] == isOn) return;
        _buttonSFX.Play();
        _selected[i] = isOn;
        isOn ? Show(_greens[i]) : Hide(_greens[i]);
        if (_selected != _correctAnswer && !IsT("24568") && !IsT("245689")) return void(Read(++_changes));
        ReplaceWith(_vaultClosed, _vaultOpen);
        _dolapSFX.Play();
        Say(granny, "My biscuits! Hands off!");
        Win(3.4f);
        WaitAndDo(1.2f, [this] { Dunk(); });
    }

    Task<> Dunk() {                              // a biscuit has been waiting for the word
        biscuits[0]->SetParent(nullptr);
        biscuits[0]->Get<Drawable>()->order = 8;
        ScaleTo(biscuits[0], 0.7f, 0.7f);
        co_await JumpTo(biscuits[0], cup->WorldAt() + Vec2{0.05f, 0.3f}, 1, 1, 0.7f);
        biscuits[0]->Get<Drawable>()->order = 2;  // half in
        splashSFX.Play();
        PunchScale(cup, {0.3f, -0.2f}, 0.4f);
        Say(cup, "You said my name!");
    }

    bool IsT(std::string_view written) const {   // where it's a T at all, a small t is one, too
        auto lamps = [](std::string_view which) {
            std::vector<bool> lit(9);
            for (char lamp : which) lit[size_t(lamp - '1')] = true;
            return lit;
        };
        return _correctAnswer == lamps("12358") && _selected == lamps(written);
    }

    // Who stops writing wants to know what it says. A T that is too short gets its last lamp, and 8 3 2 is TEA on a phone.
    Task<> Read(int change) {
        co_await Seconds(1.5f);
        if (IsOver || change != _changes) co_return;
        if (IsT("1235")) Light(7, true);
        else if (IsT("4568")) Light(1, true);
        else if (IsT("238") || std::ranges::count(_selected, true) > 3) Say(granny, "I can't read that, dear. Say it aloud!");
    }
};
