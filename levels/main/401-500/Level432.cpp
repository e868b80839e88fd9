// A room in which somebody watches. The painting hangs in front of a hole.
#include "game/play/Level.h"

class Level432 : public MainLevelBase {
    FIELD(Toucher*, _wardrobe, _dirt, _painting);
    FIELD(SceneObject*, _wardrobeOpen, _socks1, _eyes, _blackEyes, mouse);
    FIELD(CharacterAnimController*, alyx);
    FIELD(Dragger*, mop);
    FIELD(SoundGroup, _openSFX, _hammerSFX, _surpriseSFX);

    bool _dirtPressed = false;
    float _lean = 0;
    double startTime = 0, _shakenUntil = 0;
    int count = 0;

    void OnStart() override {
        _wardrobe->onPress += [this] {
            _wardrobe->isActive = false;
            Show(_wardrobeOpen);
            Hide(_wardrobe);
            Hide(_socks1);
            _openSFX.Play();
        };
        _dirt->onPress += [this] {
            _dirtPressed = true;
            startTime = Time::now;
        };
        _dirt->onRelease += [this] { _dirtPressed = false; };
        _painting->onPress += [this] {
            if (count < 2 || IsTaken()) Knock();
        };
        _painting->Get<Swiper>()->onSwiped += [this] {               // pulled off
            if (!_painting->isActive || !IsTaken()) return;
            count = 2;
            Knock();
        };
        mop->onDragEnded += [this] {                                 // knocks, too, once he has giggled
            if (!_painting->isActive || Distance(mop->object->WorldAt(), _painting->object->WorldAt()) > 1.3f) return;
            if (count > 0) Knock();
            else ++count;
        };
        _painting->Get<ShakeDetector>()->onShake += [this] { Loosen(); };
    }

    // Shaken or tilted, he first says how loosely he hangs, and then he falls.
    void Loosen() {
        if (!_painting->isActive || Time::now < _shakenUntil) return;
        _shakenUntil = Time::now + 1.2;
        count = std::max(count, 1);
        Knock();
    }

    void OnFrame() override {
        float lean = std::round(Input::Acceleration().x * 1.2f);  // to the left, to the right, or not
        if (lean != std::exchange(_lean, lean) && lean != 0) Loosen();
        if (_dirt->object->IsShown() && _dirtPressed && Time::now - startTime > 1.5) {
            Hide(_dirt);
            Say(alyx, "Clean. But somebody is STILL watching!");
        }
    }

    bool IsTaken() {                             // a finger that only comes past takes nothing down
        return std::ranges::any_of(Input::Touches(), [this](auto& touch) { return Input::PressedAt(touch.startedAt) == _painting->object; });
    }

    void Knock() {
        if (++count < 3) {
            ShakePlace(_painting, 0.5f, Vec2{0.1f, 0.1f} * float(count));
            _hammerSFX.Play();
            Say(_painting, count == 1 ? "Ahem." : "Please don't. I'm hanging quite loosely.");
            return;
        }
        _surpriseSFX.Play();
        _painting->isActive = false;
        ReplaceWith(_eyes, _blackEyes, false);
        alyx->PlayAnim("surprised");
        Say(_blackEyes, "Have you got some sugar?");
        MoveBy(_painting, {0, -1.5f}, 0.8f).SetEase(Ease::InCubic).OnComplete([this] { Win(2.6f); });
        WaitAndDo(2, [this] {                    // the other neighbour
            Show(mouse);
            MoveBy(mouse, {1.1f, 0}, 0.5f).SetEase(Ease::OutBack);
            Say(mouse, "And some cheese, please!");
        });
    }
};
