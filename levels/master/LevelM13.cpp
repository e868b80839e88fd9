// A cupboard with a keypad that asks for three codes. All of them hang in the same kitchen, marked with a star.
#include "game/play/Level.h"

class LevelM13 : public MainLevelBase {
    FIELD(std::vector<Toucher*>, _numKeys);      // 0 to 9, and enter
    FIELD(std::vector<SceneObject*>, _stars);
    FIELD(Toucher*, crooked, _panelOpener, _panelCloser);
    FIELD(SceneObject*, _closedDoor, _openDoor, _passwordPanel, _jar, pan, stain, dish2);
    FIELD(std::vector<SceneObject*>, cookies);
    FIELD(Color, _correctColor, _wrongColor, _defaultColor);
    FIELD(Shape*, _starBG);
    FIELD(Text*, _counterTxt);
    FIELD(CharacterAnimController*, guest);
    FIELD(SoundGroup, swingSFX, keySFX, rightSFX, wrongSFX, openSFX, munchSFX, bangSFX);

    // A stain hides whether two numbers are added or subtracted, so either result will do.
    std::vector<std::string> _correctsNumbers{"5094", "9186", "2998", "9690"};
    size_t _curstarIndex = 0;
    int _curAnswerIndex = 0, _totalSteps = 0, _wrong = 0;
    std::string _answer;
    RoutineHandle _calming, _entering, _losingPatience;

    void OnStart() override {
        crooked->onClick += [this] { Swing(); };
        auto* shaken = GetOrAdd<ShakeDetector>();
        shaken->feelsTurns = false;              // who turns the phone can read it as it hangs
        shaken->onShake += [this, shaken] {
            shaken->isActive = false;
            Swing();
        };
        _panelOpener->onRelease += [this] { Show(_passwordPanel); };   // pulled open, too
        _panelCloser->onClick += [this] {
            Hide(_passwordPanel);
            if (_curstarIndex < _stars.size()) Clear();  // who mistyped begins anew
        };
        for (size_t i = 0; i < 10; ++i)
            _numKeys[i]->onClick += [this, i] {
                if (_curstarIndex == _stars.size()) Enter();     // the next code has begun already
                if (_curAnswerIndex == 4) return;
                Show(_stars[_curstarIndex++]);
                _answer += std::to_string(i);
                keySFX.Play();
                GrowImpatient();
                if (_curstarIndex == _stars.size()) _entering = WaitAndDo(0.35f, [this] { Enter(); });
            };
        _numKeys[10]->onClick += [this] { Enter(); };
    }

    void Swing() {                               // on its nail
        TurnBy(crooked, 180, 0.8f).SetEase(Ease::OutBack);
        swingSFX.Play();
    }

    Task<> Eat(SceneObject* cookie) {
        Show(cookie);
        co_await JumpTo(cookie, guest->object->WorldAt() + Vec2{0, 0.85f}, 0.7f, 1, 0.5f);
        Hide(cookie);
        munchSFX.Play();
    }

    // Two codes are as much as she can bear. The third is a pan.
    void GrowImpatient() {
        if (_losingPatience) _losingPatience->Cancel();
        if (_totalSteps == 2) _losingPatience = WaitAndDo(10, [this] { Bang(); });
    }

    Task<> Bang() {
        if (std::exchange(_curAnswerIndex, 4) == 4) co_return;
        Hide(_passwordPanel);
        Show(pan);
        Answer(guest, "pan");
        co_await Seconds(1);
        for (int i = 0; i < 3; ++i) {
            PunchTurn(pan, -50, 0.4f, 2);
            bangSFX.Play();
            ShakePlace(_closedDoor, 0.3f, {0.08f, 0.05f});
            co_await Seconds(0.45f);
        }
        Hide(pan);
        Open();
    }

    void Clear() {
        _answer.clear();
        for (auto* star : _stars) Hide(star);
        _curstarIndex = 0;
    }

    void Enter() {
        if (_curAnswerIndex == 4 || _answer.empty()) return;
        if (_entering) _entering->Cancel();
        bool isRight = std::erase(_correctsNumbers, _answer);
        if (isRight) {
            ++_curAnswerIndex;
            if (_answer == "9186" || _answer == "2998") _curAnswerIndex += int(std::erase(_correctsNumbers, _answer == "9186" ? "2998" : "9186"));
            _counterTxt->Set(std::to_string(++_totalSteps) + "/3");
        }
        if (!isRight && ++_wrong % 3 == 0) Say(guest, "The stars! I wrote everything down.");
        for (auto* code : {"5094", "9186", "2998", "9690"})
            if (!isRight && _answer == code) Say(_starBG, "We've had that star!");
        if (_answer == "1204") Answer(guest, "birthday");
        if (_answer == "0696") Answer(crooked, "_numKeys");
        if (_answer == "594") Answer(dish2, "poke");     // an empty plate counts, too
        if (_answer == "6092" || _answer == "3094") {
            if (stain->Get<Dragger>()->WayFromHome() > 0.3f) Say(guest, "The stars! I wrote everything down.");
            else Answer(stain, "poke");
        }
        (isRight ? rightSFX : wrongSFX).Play();
        _starBG->color = isRight ? _correctColor : _wrongColor;
        Clear();                                 // whoever types on at once types the next code
        if (_calming) _calming->Cancel();
        _calming = WaitAndDo(0.5f, [this] { _starBG->color = _defaultColor; });
        GrowImpatient();
        if (_curAnswerIndex == 4) Open();
    }

    void Open() {
        _panelOpener->isActive = false;
        Hide(_passwordPanel);
        ReplaceWith(_closedDoor, _openDoor);
        Show(_jar);
        openSFX.Play();
        guest->PlayAnim("cheering");
        Answer(guest, "_jar");
        for (size_t i = 0; i < cookies.size(); ++i) WaitAndDo(0.7f + 0.35f * float(i), [this, i] { Eat(cookies[i]); });
        Win(5);
        WaitAndDo(2.9f, [this] {                 // it knows her diet
            Hide(_jar);
            ReplaceWith(_openDoor, _closedDoor);
            wrongSFX.Play();
            guest->PlayAnim("shocked");
            Answer(_closedDoor, "cookies");
        });
    }
};
