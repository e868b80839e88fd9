// A button that somebody stands on. It holds two jumps. Who has put the pillow into the pit may fall.
#include "game/play/Level.h"

class Level417 : public MainLevelBase {
    FIELD(KessaAnimController*, _kessaAnimController);
    FIELD(Toucher*, _button);
    FIELD(TriggerEmitter*, _buttonTE, under);
    FIELD(SceneObject*, _brokenButton, _kessa, vulture, pillow);
    FIELD(std::vector<SceneObject*>, _buttonWoods, cracks);
    FIELD(Text*, _brokenButtonFirstText, _brokenButtonSecondText, _notBrokenButtonText);
    FIELD(SoundGroup, _boingSFX, _hammerSFX);

    int _cnt = 0;
    size_t _woodIndex = 0;
    bool _done = false, _isSoft = false;
    bool _isJumping = false;
    int _waiting = 0;                            // presses while she jumps

    void OnStart() override {
        _kessaAnimController->PlayAnim("level190_kessa_idle");
        for (TriggerEmitter* place : {_buttonTE, under}) place->OnEnter("Object", [this](Collider& plank) {
            if (_done || !plank.object->IsShown()) return;   // it may touch both
            ReplaceWith(plank.object, _buttonWoods[_woodIndex++], false);
            _hammerSFX.Play();
            _done = _woodIndex == 2;
            if (!_done) AskForMore();
        });
        for (TriggerEmitter* place : {_buttonTE, under}) place->OnEnter("CustomTag1", [this] { MakeBed(); });
        _kessaAnimController->Get<Toucher>()->onRelease += [this] {      // she won't be taken off it
            if (std::abs(Input::At().x) > 1) Answer(under, "poke");
        };
        _button->onPress += [this] {
            if (!_isJumping) Press();
            else ++_waiting;                     // nobody falls for being quick
        };
    }

    void AskForMore() { Say(_kessaAnimController, "One? Nearly. One more!"); }

    void MakeBed() {
        if (_brokenButton->IsShown() || std::exchange(_isSoft, true)) return;   // or too late
        auto* dragger = pillow->Get<Dragger>();
        dragger->CancelDrag();
        dragger->isActive = false;
        MoveTo(pillow, {0, -3.1f}, 0.3f);
        ScaleTo(pillow, 2, 0.3f);
    }

    Task<> Press() {
        if (_cnt == 2 && _woodIndex == 1 && !_isSoft) {      // half mended: she knows better
            AskForMore();
            co_return;
        }
        _isJumping = true;
        _button->isActive = ++_cnt < 3;
        SetBrokenButtonTexts();
        _boingSFX.Play(0.5f);
        if (_cnt == 3 && !_done) {
            ReplaceWith(_button, _brokenButton, false);
            if (_isSoft) {
                FallSoftly();
                co_return;
            }
            int length = _kessaAnimController->PlayAnimAndGetLength("level190_kessa_falls");
            MoveBy(_kessa, {0, -15}, 5).SetEase(Ease::Linear);
            Say(vulture, "Such a pity. There was nothing underneath.");
            Fail(0.5f);
            co_await Seconds(float(std::max(0, length - 50)) / 1000);
            _kessaAnimController->DisableAnimator();
            co_return;
        }
        _kessaAnimController->PlayAnim("level190_kessa_jump");
        JumpBy(_button, {0, 0}, -0.05f, 1, 0.2f).SetDelay(0.68f);
        co_await Seconds(1);
        if (!_done && _cnt <= 2) Show(cracks[size_t(_cnt - 1)]);
        co_await Seconds(0.5f);
        _kessaAnimController->PlayAnim("level190_kessa_idle");
        if (_cnt != 3) {
            _isJumping = false;
            if (_waiting > 0) {
                --_waiting;
                if (_cnt < 2 || _done || _isSoft) Press();
                else Answer(_kessaAnimController, "planks");
            }
            co_return;
        }
        _kessaAnimController->PlayAnim("level62_kessa_happy");
        Win(3.6f);
        Land();
    }

    Task<> FallSoftly() {
        Win(3.6f);
        _kessaAnimController->PlayAnim("level190_kessa_falls");
        co_await MoveTo(_kessa, {0, -3}, 0.4f).SetEase(Ease::InQuad);
        _boingSFX.Play();
        _kessaAnimController->PlayAnim("level62_kessa_happy");
        co_await JumpBy(_kessa, {0, 0}, 0.7f, 2, 1);
        Say(vulture, "But I've only had a mouse!");
    }

    // He has waited for so long.
    Task<> Land() {
        co_await Seconds(0.6f);
        JumpTo(_kessa, {-2.1f, -1.85f}, 0.7f, 1, 0.6f);
        Tweens::Kill(vulture);
        co_await MoveTo(vulture, {0.1f, -0.95f}, 0.9f).SetEase(Ease::InOutSine);
        ReplaceWith(_button, _brokenButton, false);
        _hammerSFX.Play();
        Say(vulture, "But I've only had a mouse!");
    }

    // Cuts the label between two characters, whatever language it is in.
    void SetBrokenButtonTexts() {
        const std::string label = _notBrokenButtonText->Plain();
        auto begins = [](char byte) { return (byte & 0xC0) != 0x80; };
        auto left = std::ranges::count_if(label, begins) / 2;
        size_t cut = 0;
        for (; cut < label.size(); ++cut)
            if (begins(label[cut]) && left-- == 0) break;
        _brokenButtonFirstText->Set(label.substr(0, cut));
        _brokenButtonSecondText->Set(label.substr(cut));
    }
};
