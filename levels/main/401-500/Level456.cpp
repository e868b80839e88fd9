// A diet fridge that opens for three greens. Two are numbers. The third box doesn't want a number, but greens.
#include "game/play/Level.h"

// Opens the fridge once the first two wheels show 2 and 3 and the green circle lies on the third
// box, in whichever order that happens. Turn and the end of a drag both test the two conditions,
// so the last step made is the one that calls Open. The check button merely colors the boxes and
// gives hints. Open then switches off the controls and plays the feast.
class Level456 : public MainLevelBase {
    FIELD(std::vector<Toucher*>, _upButtons, _downButtons);
    FIELD(std::vector<Text*>, _texts);
    FIELD(std::vector<Shape*>, _upDownBGs);
    FIELD(Toucher*, _button);
    FIELD(Color, _correctColor, _wrongColor);
    FIELD(TriggerEmitter*, _box3);
    FIELD(Dragger*, _greenCircle);
    FIELD(SceneObject*, fridge, shut, open, tarvoHungry, tarvoHappy, sproutIn);
    FIELD(std::vector<SceneObject*>, cakes);
    FIELD(CharacterAnimController*, happyOne);
    FIELD(SoundGroup, _beepSFX, openSFX, eatSFX, burpSFX);

    // What the wheels show, each from 1 to 4. The third can be turned as well, but IsRight doesn't
    // look at it.
    std::array<int, 3> _numbers{1, 1, 2};
    size_t _checks = 0;

    void OnStart() override {
        for (size_t i = 0; i < 3; ++i) {
            _upButtons[i]->onPress += [this, i] { Turn(i, _upButtons[i], 1); };
            _downButtons[i]->onPress += [this, i] { Turn(i, _downButtons[i], -1); };
        }
        for (size_t i : {0u, 1u})                // who turns the wheel itself gets on, too
            _upDownBGs[i]->object->Get<Toucher>()->onPress += [this, i] { Turn(i, _upButtons[i], 1); };
        _button->onPress += [this] { Check(); };
        _greenCircle->onDragEnded += [this] {
            if (!IsServed()) return;
            // Open returns a Task; the cast drops it, so that this return agrees with the empty
            // one above.
            if (IsRight()) return void(Open());
            _greenCircle->object->SetWorldAt(_box3->object->WorldAt());
            _greenCircle->UpdateAutoResetPosition();  // it waits there for its numbers
            Answer(_box3, "_greenCircle");
        };
    }

    void Turn(size_t wheel, Toucher* button, int by) {
        // A quick second tap comes while the button is still swelling. Without the stop and the
        // reset, the new swing would start from a half grown button and return to that size.
        Tweens::Kill(button);
        button->object->scale = {1, 1};
        ScaleTo(button, 1.2f, 0.15f).SetEase(Ease::InSine).SetLoops(2, Loop::Yoyo);
        // Goes round within 1 to 4. Up from 4 is (4 + 1 + 3) % 4 + 1 = 1, down from 1 is (1 - 1 +
        // 3) % 4 + 1 = 4. The 3 also keeps the left side of % from going negative.
        _numbers[wheel] = (_numbers[wheel] + by + 3) % 4 + 1;
        _texts[wheel]->Set(std::to_string(_numbers[wheel]));
        // The color from an earlier Check was for the old number, so it goes.
        _upDownBGs[wheel]->color = Color();
        _beepSFX.Play();
        if (IsRight() && IsServed()) Open();
    }

    bool IsServed() const { return Distance(_greenCircle->object->WorldAt(), _box3->object->WorldAt()) < 1.05f; }
    bool IsRight() const { return _numbers[0] == 2 && _numbers[1] == 3; }

    void Check() {
        // Open clears this flag, and the button has nothing more to say after that.
        if (!_box3->isActive) return;
        _upDownBGs[0]->color = _numbers[0] == 2 ? _correctColor : _wrongColor;
        _upDownBGs[1]->color = _numbers[1] == 3 ? _correctColor : _wrongColor;
        _upDownBGs[2]->color = IsServed() ? _correctColor : _wrongColor;
        _beepSFX.Play();
        _beepSFX.Play(0.2f);
        if (IsRight()) {
            Say(fridge, "Two greens! And now some REAL greens, please.");
            return;
        }
        constexpr std::array LINES{"Green is right. Red is wrong. Simple, isn't it?", "Box 3: still no.", "Box 3 is tired of numbers."};
        // With the circle in place the numbers must be wrong, so it's the plain rule, and _checks
        // stays as it is. Otherwise the lines take turns: checks 0, 1, 2 give each of them once,
        // and 3 % 3 starts over.
        Say(fridge, LINES[IsServed() ? 0 : _checks++ % LINES.size()]);
    }

    Task<> Open() {
        _box3->isActive = false;
        for (Shape* box : _upDownBGs) box->color = _correctColor;
        for (auto* buttons : {&_upButtons, &_downButtons})
            for (Toucher* button : *buttons) button->isActive = false;
        Hide(_texts[2]);
        ReplaceWith(_greenCircle, sproutIn);
        _beepSFX.Play();
        Win(5);
        co_await Seconds(0.5f);
        openSFX.Play();
        for (auto* buttons : {&_upButtons, &_downButtons}) HideAll(*buttons);
        ReplaceWith(shut, open);
        ReplaceWith(tarvoHungry, tarvoHappy);
        co_await Seconds(0.9f);
        for (SceneObject* cake : cakes) {        // all of it, of course
            eatSFX.Play();
            MoveTo(cake, happyOne->object->WorldAt() + Vec2{0.1f, 1.5f}, 0.25f);
            co_await Seconds(0.25f);
            Hide(cake);
        }
        burpSFX.Play();
        happyOne->PlayAnim("sick");
        Say(happyOne, "Burp. Now I'M green.");
    }
};
