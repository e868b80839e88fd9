// Ten balloons to pop in order. Two of them change places on the way, and one is wanted by the clown.
#include "game/play/Level.h"

class Level203 : public MainLevelBase {
    FIELD(Text*, timerText);
    FIELD(std::vector<Toucher*>, numbers);
    FIELD(CharacterAnimController*, clown);
    FIELD(SceneObject*, clock, string);
    FIELD(SceneObject*, clownExtra);             // his red nose, another balloon
    FIELD(SoundGroup, _beepSFX, _popSFX);

    int _lastClickedButton = -1;
    bool _isWarned = false;
    Vec2 _seventh, _eighth;
    std::vector<Tween> _flight;

    void OnCreate() override {
        Count();
        _seventh = numbers[6]->object->WorldAt();
        _eighth = numbers[7]->object->WorldAt();
        for (int i = 0; i < int(numbers.size()); ++i) numbers[i]->onPress += [this, i] { Pop(i); };
    }

    // One finger drawn over them bursts them, too. It may cross others on its way, but not the eight in the seven's place.
    void OnFrame() override {
        for (const Touch& touch : Input::Touches()) {
            if (touch.phase == TouchPhase::Began || touch.isOverInterface) continue;
            auto isOver = [&](int i) { return Distance(touch.at, numbers[i]->object->WorldAt()) < 0.5f; };
            int next = _lastClickedButton + 1;
            if (next < 10 && isOver(next)) Pop(next);
            else if (next == 6 && isOver(7)) Pop(7);
            else if (next == 1 && isOver(9) && touch.phase == TouchPhase::Ended) Say(clown, "One after the other! Hee hee!");
        }
    }

    void Pop(int i) {
        if (IsOver) return;
        if (i != _lastClickedButton + 1) {
            Get<TimerBehaviour>()->StopTimer();
            Say(clown, i == 7 ? "That's the eight! Hee hee!" : "One after the other! Hee hee!");
            Fail(0);
            return;
        }
        Hide(numbers[i]);
        _lastClickedButton = i;
        if (i == 0) Count();                     // reading costs no time
        _popSFX.Play();
        if (i == 5) {
            Say(clown, "Hee hee!");
            numbers[6]->object->SetWorldAt(_eighth);
            numbers[7]->object->SetWorldAt(_seventh);
        }
        if (i == 8) FlyAway();
        if (i == 9) FallDown();
    }

    Task<> FlyAway() {
        Get<TimerBehaviour>()->StopTimer();
        Hide(timerText);
        SceneObject* ten = numbers[9]->object;
        Say(clock, "Time out! He's stealing the ten!");
        clown->PlayAnim("holding");
        Show(string);
        _flight = {MoveBy(ten, {0, 0.5f}, 0.4f), JumpTo(clown, ten->WorldAt() + Vec2{-0.2f, -2.1f}, 0.5f, 1, 0.4f)};
        co_await Seconds(0.4f);
        if (IsOver) co_return;
        AnswerLater(clown);
        _flight = {MoveBy(clown, {0, 1.2f}, 3), MoveBy(ten, {0, 1.2f}, 3)};
        co_await Seconds(14);                    // no balloon carries a clown for ever
        if (!IsOver) Pop(9);
    }

    Task<> FallDown() {
        Win(2.8f);
        for (Tween& tween : _flight) tween.Kill();
        clown->PlayAnim("shocked");
        co_await MoveToY(clown, -3.3f, 0.35f).SetEase(Ease::InQuad);
        PunchScale(clown, {0.2f, -0.2f}, 0.4f);
        co_await Seconds(0.6f);
        Hide(clownExtra);
        _popSFX.Play();
        clown->PlayAnim("surprised");
        Say(clown, "Hey! That was my nose!");
    }

    void Count() {
        GetOrAdd<TimerBehaviour>()->StartTimer(5, [this] { TimeIsUp(); }, false, [this](float left) {
            std::string seconds = std::to_string(int(std::ceil(left)));
            if (timerText->text == seconds) return;
            timerText->Set(seconds);
            _beepSFX.Play();
        });
    }

    void TimeIsUp() {
        bool isStillReading = _lastClickedButton < 0 && !std::exchange(_isWarned, true);
        Say(clown, isStillReading ? "That was the rehearsal. Now quick!" : "Time's up! Hee hee!");
        isStillReading ? Count() : Fail(0);
    }
};
