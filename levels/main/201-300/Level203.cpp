// Ten balloons to pop in order, and two of them change places on the way.
#include "game/play/Level.h"

class Level203 : public MainLevelBase {
    FIELD(Text*, timerText);
    FIELD(std::vector<Toucher*>, numbers);
    FIELD(CharacterAnimController*, clown);
    FIELD(SceneObject*, clownExtra);             // his red nose, another balloon
    FIELD(SoundGroup, _beepSFX, _popSFX);

    int _lastClickedButton = -1;
    bool _isWarned = false;

    void OnCreate() override {
        auto* timer = GetOrAdd<TimerBehaviour>();
        Count();
        Vec2 seventh = numbers[6]->object->WorldAt(), eighth = numbers[7]->object->WorldAt();
        for (int i = 0; i < int(numbers.size()); ++i) {
            numbers[i]->onPress += [=, this] {
                if (IsOver) return;
                if (i != _lastClickedButton + 1) {
                    timer->StopTimer();
                    Say(clown, i == 7 ? "That's the eight! Hee hee!" : "One after the other! Hee hee!");
                    Fail(0);
                    return;
                }
                Hide(numbers[i]);
                _lastClickedButton = i;
                _popSFX.Play();
                if (i == 5) {
                    Say(clown, "Hee hee!");
                    numbers[6]->object->SetWorldAt(eighth);
                    numbers[7]->object->SetWorldAt(seventh);
                }
                if (i == 9) {
                    timer->StopTimer();
                    WaitAndDo(0.5f, [this] {
                        Hide(clownExtra);
                        _popSFX.Play();
                        clown->PlayAnim("surprised");
                        Say(clown, "Hey! That was my nose!");
                    });
                    Win(2);
                }
            };
        }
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
