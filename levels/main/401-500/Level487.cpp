// A ladybird with odd wings. Wings match like a pair of shoes: mirrored, not copied. Who thinks of it takes the mirror.
#include "game/play/Level.h"

class Level487 : public MainLevelBase {
    struct DotToucher {
        FIELD(Toucher*, toucher) = nullptr;   // its first part is the lit dot
        FIELD(bool, isOn) = false;
    };
    FIELD(std::vector<DotToucher>, dotTouchers);
    FIELD(std::vector<bool>, correctStates, copiedStates);
    FIELD(SceneObject*, ladybird, oddFace, evenFace, tomato, ant);
    FIELD(std::vector<SceneObject*>, shoe, feet, done);       // done: the spots of the left wing
    FIELD(Dragger*, mirror);
    FIELD(SoundGroup, _popSFX, sneezeSFX);

    Vec2 _pressedAt;
    bool _isPushed = false;

    void OnStart() override {
        for (DotToucher& dot : dotTouchers) {
            ShowDot(dot);
            dot.toucher->onPress += [this] { _pressedAt = Input::At(); };
            dot.toucher->onRelease += [this, &dot] { _isPushed = Distance(_pressedAt, Input::At()) > 0.7f && Push(dot); };
            dot.toucher->onClick += [this, &dot] {
                if (!_isPushed) Toggle(dot);
            };
        }
        mirror->onDragEnded += [this] {          // beside her as far as the screen goes
            Vec2 off = mirror->object->WorldAt() - ladybird->WorldAt();
            if (std::abs(off.y) < 1 || Length(off) < 2.5f) Reflect();
        };
    }

    void OnFrame() override {
        for (auto& touch : Input::Touches()) {
            if (touch.phase != TouchPhase::Ended || IsOver) continue;
            if (Distance(touch.startedAt, ladybird->WorldAt()) < 2 && Distance(touch.at, mirror->object->WorldAt()) < 0.6f)
                Reflect();                       // pulled to the mirror, she looks into it
            for (DotToucher& dot : dotTouchers)  // the tailor comes and does a black one
                if (!dot.isOn && Distance(touch.startedAt, ant->WorldAt()) < 0.7f && Distance(touch.at, dot.toucher->object->WorldAt()) < 0.39f)
                    WaitAndDo(0.05f, [this, &dot] { Toggle(dot); });   // what she says of it comes after his words
        }
    }

    void Toggle(DotToucher& dot) {
        _popSFX.Play();
        dot.isOn = !dot.isOn;
        ShowDot(dot);
        CheckWin();
    }

    void Reflect() {
        if (IsOver) return;
        _popSFX.Play();
        MoveTo(mirror, mirror->InitialPosition, 0.5f).SetDelay(0.4f);
        for (size_t i = 0; i < dotTouchers.size(); ++i) {
            dotTouchers[i].isOn = correctStates[i];
            ShowDot(dotTouchers[i]);
        }
        CheckWin();
    }

    // A spot may also be pushed to an empty place.
    bool Push(DotToucher& dot) {
        auto way = [](const DotToucher& place) { return place.isOn ? 9 : Distance(Input::At(), place.toucher->object->WorldAt()); };
        auto to = std::ranges::min_element(dotTouchers, {}, way);
        if (!dot.isOn || way(*to) > 0.6f) return false;
        _popSFX.Play();
        std::swap(dot.isOn, to->isOn);
        ShowDot(dot);
        ShowDot(*to);
        CheckWin();
        return true;
    }

    static void ShowDot(const DotToucher& dot) { dot.toucher->object->Part(0)->SetShown(dot.isOn); }

    bool Matches(const std::vector<bool>& states) const {
        for (size_t i = 0; i < dotTouchers.size(); ++i)
            if (dotTouchers[i].isOn != states[i]) return false;
        return true;
    }

    bool HasOneTooMany() const {
        int extra = 0;
        for (size_t i = 0; i < dotTouchers.size(); ++i) {
            if (correctStates[i] && !dotTouchers[i].isOn) return false;
            extra += dotTouchers[i].isOn && !correctStates[i];
        }
        return extra == 1;
    }

    void CheckWin() {
        if (Matches(copiedStates)) Say(ladybird, "That's a copy. Now I've got two left wings!");
        else if (std::ranges::all_of(dotTouchers, &DotToucher::isOn)) Say(ladybird, "Six? I'm not a domino!");
        else if (HasOneTooMany()) Say(ladybird, "Nearly! One too many!");
        else if (std::ranges::count(dotTouchers, true, &DotToucher::isOn) % 3 == 0 && !Matches(correctStates))
            Say(ladybird, "Odd wings? People would talk!");   // as many as on the left, or none
        if (!Matches(correctStates) || IsOver) return;
        ReplaceWith(oddFace, evenFace);
        for (DotToucher& dot : dotTouchers)
            if (!dot.isOn) Hide(dot.toucher);
        for (size_t i = 0; i < shoe.size(); ++i) JumpTo(shoe[i], feet[i]->WorldAt(), 0.6f, 1, 0.6f).SetDelay(0.08f * float(i));
        Win(4.6f);
        Sneeze();
    }

    // All that work! And off they fly, onto the tailor.
    Task<> Sneeze() {
        co_await Seconds(0.9f);
        Say(ladybird, "Ah … ah … ATISHOO!");
        co_await Seconds(0.5f);
        sneezeSFX.Play();
        ReplaceWith(evenFace, oddFace);
        ShakePlace(ladybird, 0.4f, {0.15f, 0.05f});
        std::vector<SceneObject*> spots = done;
        for (DotToucher& dot : dotTouchers)
            if (dot.isOn) spots.push_back(dot.toucher->object->Part(0));
        static constexpr std::array<Vec2, 6> ON_ANT{Vec2{-0.3f, 0.12f}, {-0.1f, 0}, {0.12f, 0.03f}, {0.3f, 0.12f}, {0.22f, -0.1f}, {0.02f, 0.2f}};
        for (size_t i = 0; i < spots.size(); ++i) {
            spots[i]->SetParent(ant);
            ScaleTo(spots[i], 0.22f, 0.5f);
            JumpTo(spots[i], ant->WorldAt() + ON_ANT[i], 0.8f, 1, 0.5f);
        }
        for (DotToucher& dot : dotTouchers) Hide(dot.toucher);
        co_await Seconds(0.6f);
        Say(ant, "They suit ME!");
        co_await Seconds(1.2f);
        ReplaceWith(oddFace, tomato);
        _popSFX.Play();
        JumpBy(ladybird, {0, 0}, 0.3f, 1, 0.4f);
        Say(ladybird, "Then I'll go as a TOMATO!");
    }
};
