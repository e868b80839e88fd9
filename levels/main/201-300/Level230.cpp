// Four lamps and three buttons. The lamp without a button mustn't stay dark, so it mustn't stay.
#include "game/play/Level.h"

class Level230 : public MainLevelBase {
    FIELD(DrZaradAnimController*, _drZarad);
    FIELD(std::vector<Toucher*>, _buttons, _pressedButtons);
    FIELD(std::vector<SceneObject*>, _lamps);
    FIELD(Toucher*, _lampCable, cables);
    FIELD(SceneObject*, _rightLamp, _brokenLamp, moth, friends);
    FIELD(SoundGroup, _lampSFX, _lamp0SFX, _brokenSFX);

    int _cnt = 0;

    void OnStart() override {
        _drZarad->PlayStandardAnim("level210_drzanth_worried");
        static const std::vector<size_t> wires[] = {{0}, {1, 2}, {1}};
        for (size_t i = 0; i < _buttons.size(); ++i) {
            _buttons[i]->onPress += [this, i] {
                _lampSFX.Play();
                ReplaceWith(_buttons[i], _pressedButtons[i]);
                for (size_t lamp : wires[i]) Show(_lamps[lamp]);
                CheckSuccess();
            };
            _pressedButtons[i]->onPress += [this, i] {
                _lampSFX.Play();
                ReplaceWith(_pressedButtons[i], _buttons[i]);
                for (size_t lamp : wires[i]) Hide(_lamps[lamp]);
            };
        }
        cables->onPress += [this] { Answer(_drZarad, "poke"); };
        _lampCable->onPress += [this] { Pull(); };
        _lampCable->Get<Swiper>()->onSwiped += [this] { if (!_lampCable->IsPressing && _cnt < 2) Pull(); };  // as if to cut it
        _rightLamp->Get<ShakeDetector>()->onShake += [this] { if (_cnt < 2) _cnt = 1, Pull(); };
    }

    Task<> Pull() {
        _lamp0SFX.Play();
        ShakePlace(_lampCable, 0.5f, {0.06f, 0.06f});
        if (++_cnt != 2) {
            MoveBy(_rightLamp, {0, -0.2f}, 0.2f).SetEase(Ease::OutBounce);
            Say(_rightLamp, "Ouch! One more and I'm coming down!");
            co_return;
        }
        _lampCable->isActive = false;
        TurnTo(_rightLamp, -110, 1).SetEase(Ease::InSine);
        co_await MoveTo(_rightLamp, _brokenLamp->WorldAt(), 1).SetEase(Ease::InSine);
        ReplaceWith(_rightLamp, _brokenLamp);
        _brokenSFX.Play();
        CheckSuccess();
    }

    void CheckSuccess() {
        if (IsOver || !std::ranges::all_of(_lamps, &SceneObject::IsShown)) return;
        if (!_brokenLamp->IsShown()) return Say(_drZarad, "Three! And the one up there?");
        _drZarad->PlayStandardAnim("level39_drzanth_happy");
        Win(1.8f);
        WaitAndDo(0.6f, [this] {
            Say(moth, "It's on! Come in!");
            Show(friends);
            MoveToX(friends, 0, 1).SetEase(Ease::OutQuad);
        });
    }
};
