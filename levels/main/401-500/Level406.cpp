// A mouse that only comes for hot cheese, out of an open tin. The cat has ordered one, and claws; she brings her family.
#include "game/play/Level.h"

// Lighting the stove shows a flame, and a can held in it for two unbroken seconds turns hot, after
// which one of several gestures or a timer opens it. The flame's trigger callbacks keep
// triggerStaying up to date, OnFrame turns that into time and sets isHot, and Open runs once and
// hands over to Come, which wins. Neither isHot nor mouseAppeared is ever set back.
class Level406 : public MainLevelBase {
    FIELD(TriggerEmitter*, _flame);
    FIELD(SceneObject*, _catMouth, _mouse, steam, melted, surprised, wool, den, tom, table);
    FIELD(std::vector<SceneObject*>, family);
    FIELD(Toucher*, _ovenBtn, _claws, _lid);
    FIELD(Dragger*, _can);
    FIELD(SoundGroup, _meowSFX, _fireSFX, _slideSFX, clawSFX);

    float curBurnDur = 0, maxBurnDur = 2;
    bool triggerStaying = false, mouseAppeared = false, isHot = false;

    void OnStart() override {
        _meowSFX.Play();
        _ovenBtn->onClick += [this] {
            _ovenBtn->isActive = false;
            _ovenBtn->Get<Collider>()->SetEnabled(false);
            Show(_flame);
            _fireSFX.Play();
        };
        _can->onDragEnded += [this] {
            Vec2 stove = _ovenBtn->object->WorldAt(), at = _can->object->WorldAt();
            // Open sets mouseAppeared before its first wait, so the next line returns and the can
            // isn't pulled back to the stove.
            if (isHot && Distance(at, tom->WorldAt()) < 1.5f) Open();
            if (mouseAppeared || std::abs(at.x - stove.x) > 1.3f || at.y > stove.y + 2.9f) return;
            // A can let go 1.1 to the right of the stove lands 0.5 to the right, while one let go
            // 0.3 away keeps its offset.
            MoveTo(_can, stove + Vec2{std::clamp(at.x - stove.x, -0.5f, 0.5f), 1.3f}, 0.2f);     // onto the rings, from the oven, too
            if (!_flame->object->IsShown()) Say(_can, "Brr! This stove is cold, too.");
        };
        for (auto* event : {&_claws->onRelease, &_lid->onClick}) *event += [this] { if (isHot) Open(); };     // he may be pulled to it
        _flame->onTriggerStay2D += [this](Collider& other) {
            if (other.object == _can->object) triggerStaying = true;
        };
        _flame->onTriggerEnter2D += [this](Collider& other) {
            if (other.object == wool) Say(wool, "I'm flammable!");
        };
        _flame->onTriggerExit2D += [this](Collider& other) {
            if (other.object != _can->object) return;
            triggerStaying = false;
            // Heat isn't saved up: a can taken out after 1.9 seconds starts again from zero. Once
            // isHot is set this no longer matters.
            curBurnDur = 0;
        };
    }

    void OnFrame() override {
        // The isHot test also makes everything below the two-second mark run just once.
        if (isHot || !triggerStaying) return;
        curBurnDur += Time::delta;
        if (curBurnDur > 0.4f && !steam->IsShown()) {
            Show(steam);
            for (SceneObject* who : {den, _can->object}) AnswerLater(who);
        }
        if (curBurnDur < maxBurnDur) return;
        isHot = true;
        Say(den, "Mmmh! Fondue! But who opens the tin?");
        WaitAndDo(2, [this] {
            if (!mouseAppeared) Say(tom, "Ahem. Who's got CLAWS here?");
        });
        // Harmless if the tin is open by then, as Open returns at once on a second call.
        WaitAndDo(10, [this] { Open(); });        // a cat can't watch that for ever
    }

    // With the one tool that he always carries.
    Task<> Open() {
        // Drag, claws, lid and timer can all get here, and the exchange lets the first one
        // through.
        if (std::exchange(mouseAppeared, true)) co_return;
        _can->CancelDrag(false);
        _can->isActive = false;
        co_await JumpTo(_can, tom->WorldAt() + Vec2{0.45f, -0.55f}, 0.4f, 1, 0.4f);
        Say(tom, "Wait. I've got ten tin openers.");
        for (int i = 0; i < 3; ++i) {
            clawSFX.Play();
            PunchTurn(_can, 25, 0.3f);
            co_await Seconds(0.35);
        }
        Show(melted);
        Come();
    }

    Task<> Come() {
        JumpTo(_can, table->WorldAt(), 0.5f, 1, 0.6f);
        Show(_mouse);
        _slideSFX.Play();
        co_await MoveTo(_mouse, table->WorldAt() + Vec2{-0.75f, -0.1f}, 1);
        co_await Seconds(0.4);
        Win(2.6f);
        for (SceneObject* guest : family) {
            // The guest's place in the scene is its seat, so it has to be read before the guest is
            // moved to the den.
            Vec2 seat = guest->WorldAt();
            guest->SetWorldAt(den->WorldAt());
            Show(guest);
            _slideSFX.Play();
            JumpTo(guest, seat, 0.2f, 4, 0.7f);
            co_await Seconds(0.2);
        }
        ReplaceWith(_catMouth, surprised, false);
        Say(tom, "I only ordered ONE!");
    }
};
