// Ring the bell. He can't strike harder, but the tower is a telescope and can be pushed together.
#include "game/play/Level.h"

class Level466 : public MainLevelBase {
    FIELD(ZaffiAnimController*, _zaffi);
    FIELD(Toucher*, _zaffiT, padT, shortT);
    FIELD(SceneObject*, _piece, _forceMeterShort, _soundLines, pad, lowBell);
    FIELD(CharacterAnimController*, strongman);
    FIELD(Dragger*, weight);
    FIELD(Swiper*, _forceMeter);
    FIELD(SoundGroup, _failSFX, _successSFX, slideSFX);

    bool _hasTried = false, _wasPulled = false;

    void OnStart() override {
        _zaffi->PlayAnim("level232_zaffi_idle");
        _zaffiT->onPress += [this] { Strike(); };
        for (Toucher* aim : {padT, shortT}) aim->onPress += [this] { if (_zaffiT->isActive) Strike(); };   // strike here!
        weight->onDragEnded += [this] { DropWeight(); };
        _forceMeter->swipeOptions[0].onSwiped += [this] { PushTogether(); };
        _forceMeter->Get<Pincher>()->onPinch += [this](float size) {
            if (size == 0) PushTogether();
            if (size == 1 && !std::exchange(_wasPulled, true)) Say(_zaffi, "Not even HIGHER!");
        };
        _forceMeter->swipeOptions[1].onSwiped += [this] { Say(_zaffi, "Not even HIGHER!"); };
        for (size_t aside : {2, 3}) _forceMeter->swipeOptions[aside].onSwiped += [this] { Answer(_forceMeter, "poke"); };
    }

    // Everybody's first idea, but it's made of cardboard.
    Task<> DropWeight() {
        Vec2 from = weight->object->WorldAt(), end = pad->WorldAt() + Vec2{0, 0.35f};
        if (std::abs(from.x - _forceMeter->object->WorldAt().x) < 0.7f && from.y > 0.4f) PushTogether();     // on its upper part
        if (_forceMeterShort->IsShown() && Distance(from, lowBell->WorldAt()) < 0.7f) end = lowBell->WorldAt();  // he can reach it now
        if (std::abs(from.x - end.x) > 0.6f || from.y < end.y - 0.4f) co_return;
        co_await MoveTo(weight, end, 0.3f).SetEase(Ease::InQuad);
        if (_forceMeterShort->IsShown() && _zaffiT->isActive) {          // so low that even cardboard will do
            _zaffiT->isActive = false;
            co_await MoveBy(_piece, {0, 0.6f}, 0.6f).SetEase(Ease::OutQuad);
            Ring();
            co_return;
        }
        JumpBy(_piece, {0, 0}, 0.2f, 1, 0.4f);
        Say(_piece, "Was that a feather?");
        co_await Seconds(0.8f);
        weight->ResetPosition();
    }

    void PushTogether() {
        if (_forceMeterShort->IsShown()) return;
        ReplaceWith(_forceMeter, _forceMeterShort);
        padT->isActive = true;
        slideSFX.Play();
        Say(_zaffi, "Now THAT'S my size!");
    }

    Task<> Strike() {
        _zaffiT->isActive = false;
        co_await Seconds(float(_zaffi->PlayAnimAndGetLength("level232_zaffi_hitting")) / 1000);
        _zaffi->PlayAnim("level232_zaffi_idle");
        co_await MoveBy(_piece, {0, 0.6f}, 0.6f).SetEase(Ease::OutQuad);
        if (!_forceMeterShort->IsShown()) {
            _zaffi->PlayAnim("level232_zaffi_sad");
            _failSFX.Play();
            if (std::exchange(_hasTried, true)) {
                Fail(1);
                co_return;
            }
            Say(_zaffi, "Only up to GRANNY! Once more …");
            co_await MoveBy(_piece, {0, -0.6f}, 0.3f).SetEase(Ease::InQuad);
            _zaffiT->isActive = true;
            co_return;
        }
        Ring();
    }

    Task<> Ring() {
        Show(_soundLines);
        _zaffi->PlayAnim("level232_zaffi_happy");
        _successSFX.Play();
        Win(2.6f);
        co_await Seconds(0.5f);
        Hide(_soundLines);
        co_await JumpTo(lowBell, strongman->object->WorldAt() + Vec2{0, 1.75f}, 1.2f, 1, 0.7f);
        ScaleTo(lowBell, 1.35f, 0.2f);
        _successSFX.Play();
        strongman->PlayAnim("shocked");
        Say(strongman, "Hello? Who's ringing?");
    }
};
