// Two dancers who have to be swept off their feet. A monkey sees to the skins.
#include "game/play/Level.h"

class Level396 : public MainLevelBase {
    FIELD(YottoAnimController*, _yotto, _yottoDancing);
    FIELD(PelvaAnimController*, _pelva);
    FIELD(CharacterAnimController*, _dancingMan, _annoyingMan, _annoyingManDancing);
    FIELD(TriggerEmitter*, _coupleTE, monkey);
    FIELD(Dragger*, _couple, firstSkin, broom);
    FIELD(SceneObject*, secondSkin, topHat, banana);
    FIELD(SoundGroup, _discoLoopSFX, _slideSFX, munchSFX);

    int _state = 0;
    bool _isSwept = false;

    void OnStart() override {
        _yotto->PlayAnim("level304_yitto_idle");
        _pelva->PlayAnim("level304_pelva_disgusted");
        _dancingMan->PlayAnim("level304_dancingman_dancing");
        _annoyingMan->PlayAnim("level304_annoying_man_idle");
        _discoLoopSFX.Play();
        _coupleTE->OnEnter("Object", [this](Collider& skin) { if (_couple->isActive) Slip(skin.object); });
        firstSkin->onDragEnded += [this] {       // before their feet will do, and while another one still slides there
            Vec2 at = firstSkin->object->WorldAt();
            if (firstSkin->isActive && std::abs(at.x) < 0.95f && (at.y < -2.3f || !_couple->isActive)) Lay();
        };
        _couple->onDragEnded += [this] {         // pulled, or swept with a finger
            if (_couple->isActive && _couple->WayFromHome() > 0.3f) Answer(_state == 0 ? _dancingMan : _annoyingManDancing, "_couple");
        };
        broom->onDrag += [this] {                // its brush takes the skin along
            Vec2 brush = broom->object->WorldAt() + Vec2{-0.2f, -0.3f};
            if (!firstSkin->isActive || Distance(brush, firstSkin->object->WorldAt()) > 0.35f) return;
            if (!std::exchange(_isSwept, true)) Sweep();
        };
        broom->onDragEnded += [this] {           // it won't do, but what will do stirs; and it sweeps skins
            if (broom->WayFromHome() < 0.3f) return Answer(broom, "poke");
            if (!firstSkin->isActive || !firstSkin->object->IsShown()) return void(PunchScale(banana, {0.6f, 0.6f}, 0.7f));
            if (Distance(broom->object->WorldAt(), firstSkin->object->WorldAt()) < 0.7f) return void(Sweep());
            PunchScale(firstSkin, {0.6f, 0.6f}, 0.7f);
        };
        _coupleTE->OnEnter("Object3", [this] {
            if (!_couple->IsDragging) Say(_pelva, "Full ones aren't slippery. Ask the monkey!");
        });
        monkey->OnEnter("Object3", [this](Collider& banana) {
            Hide(banana.object);
            munchSFX.Play();
            JumpBy(monkey, {}, 0.3f, 2, 0.6f);
            Throw();
        });
    }

    Task<> Sweep() {
        co_await MoveTo(firstSkin, {-0.4f, -2.4f}, 0.4f);
        if (firstSkin->isActive) Lay();
    }

    Task<> Lay() {
        firstSkin->isActive = false;
        firstSkin->CancelDrag(false);
        while (!_couple->isActive) co_await Seconds(0.1f);   // one falls after the other
        Slip(firstSkin->object);
    }

    // He never uses the bin. And he never misses.
    Task<> Throw() {
        while (!_couple->isActive) co_await Seconds(0.1f);
        Show(secondSkin);
        Say(monkey, "Ook! Catch!");
        TurnBy(secondSkin, 720, 0.7f);
        co_await JumpTo(secondSkin, _couple->object->WorldAt() + Vec2{-0.4f, -0.9f}, 1.3f, 1, 0.7f);
        while (!_couple->isActive) co_await Seconds(0.1f);
        Slip(secondSkin);
    }

    Task<> Slip(SceneObject* skin) {
        if (auto* dragger = skin->Get<Dragger>()) dragger->isActive = false;
        Hide(skin);
        _coupleTE->isActive = false;
        _couple->CancelDrag(false);
        _couple->isActive = false;

        bool isFirst = _state++ == 0;
        auto* partner = isFirst ? _dancingMan : _annoyingManDancing;
        partner->object->SetParent(nullptr);
        partner->PlayAnim(isFirst ? "level304_dancingman_falls" : "level304_annoying_man_falls");
        _slideSFX.Play();
        co_await Seconds(isFirst ? 0.85f : 0.8f);
        partner->PlayAnim("level304_man_sitting_laughing");
        for (auto* seen : partner->object->GetInParts<SortingGroup>()) seen->order = 0;  // behind the dancers
        MoveTo(partner, {isFirst ? 2.1f : -2.1f, -2.1f}, 0.8f);
        _couple->ResetPosition();
        co_await Seconds(1);

        auto next = isFirst ? std::pair<Thing, Thing>{_annoyingMan, _annoyingManDancing} : std::pair<Thing, Thing>{_yotto, _yottoDancing};
        co_await MoveTo(next.first, next.second->WorldAt(), 0.5f);
        ReplaceWith(next.first, next.second);
        if (isFirst) {
            _annoyingManDancing->PlayAnim("level304_annoying_man_dancing");
            Say(_pelva, "Oh no! Another one!");
            _coupleTE->isActive = true;
            _couple->isActive = true;
            co_return;
        }
        _yottoDancing->PlayAnim("level304_yitto_dancing");
        _pelva->PlayAnim("level304_pelva_happy");
        Win(3.2f);
        co_await Seconds(1);
        Show(topHat);
        co_await JumpTo(monkey, {1.25f, -2.35f}, 0.4f, 2, 0.7f);
        Say(monkey, "Ook! May I?");
    }
};
