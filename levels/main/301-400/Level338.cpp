// A slime who wants a hug, and sticks to everything. What is crisp outside doesn't stick.
#include "game/play/Level.h"

class Level338 : public MainLevelBase {
    FIELD(AstroDogAnimController*, _astro);
    FIELD(Dragger*, _gooArmDragger);
    FIELD(Toucher*, _electricBox);
    FIELD(SceneObject*, _goo, _gooArm, _gooBurned, _electricBoxOpen, _electricGlow);
    FIELD(SoundGroup, _stickySFX, _dolapSFX, _laserSFX);

    bool over = false, _hasComplained = false;

    void OnStart() override {
        _astro->PlayAnim("level244_astrodog_worried");
        MoveBy(_goo, {0.7f, 0}, 1.5f).SetEase(Ease::Linear);
        _stickySFX.Play();
        _electricBox->onPress += [this] {
            _dolapSFX.Play();
            _electricBox->isActive = false;
            ReplaceWith(_electricBox, _electricBoxOpen);
        };
        _gooArmDragger->onDragEnded += [this] {
            if (!over && !_hasComplained && !IsInBox() && _gooArmDragger->object->at.x > 1.2f) Say(_astro, "Eek! It dripped on my helmet!");
        };
        _gooArmDragger->onDragStarted += [this] { _hasComplained = false; };
        _electricBoxOpen->Get<Toucher>()->onRelease += [this] {  // the cables can be brought to him as well
            if (!over && Input::At().x < 0.3f) Shock();
        };
    }

    // His fingers are in there as soon as they can be seen there.
    bool IsInBox() const { return _gooArmDragger->object->WorldAt().x >= _electricBox->object->WorldAt().x - 0.95f; }

    void OnFrame() override {
        if (over || Time::delta <= 0) return;
        float reach = std::clamp(Distance(_gooArmDragger->object->WorldAt(), _goo->WorldAt()) / 3, 0.3f, 1.0f);
        _gooArm->scale = {reach, 1};
        if (!IsInBox()) return;
        if (_electricBoxOpen->IsShown()) Shock();
        else if (!std::exchange(_hasComplained, true)) Say(_electricBox, "Clonk. The door is shut.");
    }

    Task<> Shock() {
        over = true;
        _gooArmDragger->isActive = false;
        _gooArmDragger->CancelDrag(false);
        Show(_electricGlow);
        _laserSFX.Play();
        co_await Seconds(2);
        Hide(_electricGlow);
        ReplaceWith(_goo, _gooBurned);
        _astro->PlayAnim("level244_astrodog_happy");
        Win(1.5f);
    }
};
