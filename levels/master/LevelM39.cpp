// Four glasses that only swap their lemonade. Who holds the phone upside down empties them all.
#include "game/GameManager.h"
#include "game/play/Level.h"

// Watches how the phone is held and pours out all four glasses, which wins, as soon as it is
// upside down. Dragging one glass onto another only exchanges their heights, so no order of drags
// comes nearer to the end. OnFrame compares the pose with the last one and so reacts to a change,
// not to a pose that lasts.
class LevelM39 : public MainLevelBase {
    struct LemonadeGlass {
        FIELD(Picture*, lemonadeRenderer) = nullptr;
        FIELD(Dragger*, glassDragger) = nullptr;
        FIELD(TriggerEmitter*, glassTE) = nullptr;
        FIELD(SceneObject*, pouringEffect) = nullptr;
        float lemonadeSizeAmount = 0;

        // The number and the picture change together, because the next swap reads the number
        // alone.
        void ChangeLemonadeSize(float newValue) {
            lemonadeSizeAmount = newValue;
            lemonadeRenderer->SetSize({lemonadeRenderer->size.x, newValue});
        }
    };
    FIELD(LemonadeGlass, glass1, glass2, glass3, glass4);
    FIELD(CharacterAnimController*, host);
    FIELD(SceneObject*, straw, sponge, shower, guest, counter);
    FIELD(SoundGroup, clinkSFX, pourSFX, splashSFX);

    LemonadeGlass* _glasses[4] = {&glass1, &glass2, &glass3, &glass4};
    Orientation _held = Orientation::Upright;

    void OnStart() override {
        // Without this the amounts would still be 0, and the first swap would leave both glasses
        // empty.
        for (auto* glass : _glasses) glass->lemonadeSizeAmount = glass->lemonadeRenderer->size.y;
        for (auto* glass : _glasses) glass->glassDragger->onDragEnded += [this, glass] {
            Vec2 at = glass->glassDragger->object->WorldAt();
            if (!IsOver && (at.y > 0 || std::abs(at.x) > 2.5f)) Say(host, "Whoa! It's nearly spilling!");
        };
        // Tags count from 1 and indexes from 0: with i = 0 and j = 2 the first glass listens for
        // CustomTag3 and takes it for the third.
        for (size_t i = 0; i < 4; ++i)
            for (size_t j = 0; j < 4; ++j)
                if (i != j)
                    _glasses[i]->glassTE->OnEnter("CustomTag" + std::to_string(j + 1), [this, i, j] {
                        // Two glasses that meet listen for each other. Only the resting one may
                        // swap, as a second swap would undo the first.
                        if (!_glasses[i]->glassDragger->IsDragging && _glasses[j]->glassDragger->IsDragging) SwitchLemonadeSizes(*_glasses[i], *_glasses[j]);
                    });
    }

    void SwitchLemonadeSizes(LemonadeGlass& one, LemonadeGlass& other) {
        float height = one.lemonadeSizeAmount;
        one.ChangeLemonadeSize(other.lemonadeSizeAmount);
        other.ChangeLemonadeSize(height);
        clinkSFX.Play();
        Say(host, "Whoa! It only splashes back in.");
    }

    void OnFrame() override {
        Orientation held = Input::Acceleration().y > 0.7f ? Orientation::UpsideDown : Input::orientation;  // nearly is enough
        // A pause leaves _held as it was, so a turn made meanwhile still counts afterwards if it
        // lasts.
        if (IsOver || GameManager::IsGamePaused() || held == _held) return;
        _held = held;
        if (_held == Orientation::UpsideDown) PourAllLiquids();
        else if (_held != Orientation::Upright) Say(host, "Whoa! It's nearly spilling!");
    }

    Task<> PourAllLiquids() {
        Win(4.2f);
        for (auto* glass : _glasses) {
            Hide(glass->lemonadeRenderer);
            Show(glass->pouringEffect);
        }
        pourSFX.Play();
        host->PlayAnim("surprised");
        TurnTo(host, 180, 0.6f);
        MoveTo(host, shower->WorldAt(), 0.6f).SetEase(Ease::InQuad);   // onto the sign, under the third glass
        for (auto* loose : {straw, sponge}) MoveBy(loose, {0, 9}, 0.9f).SetEase(Ease::InQuad);   // down, for whoever holds the phone
        // The moves above run side by side and take 0.9 seconds at most, so they are over before
        // he is wet.
        co_await Seconds(1.5f);
        for (auto* glass : _glasses) Hide(glass->pouringEffect);
        host->PlayAnim("wet");
        splashSFX.Play();                        // the sea is upside down, too
        Show(guest);
        co_await MoveTo(guest, counter->WorldAt(), 0.6f).SetEase(Ease::OutBounce);
        Say(guest, "One lemonade, please!");
    }
};
