// A llama has drunk all the white paint, and spits when it is tapped. Whoever stands in the way turns white, and may go up to the clouds.
#include "game/play/Level.h"

class Level70 : public MainLevelBase {
    FIELD(Toucher*, _lama);
    FIELD(TriggerEmitter*, _spit);
    FIELD(SceneObject*, _spitTarget, _whiteSheep, smallCloud, flash, bottom);
    FIELD(Dragger*, sheep, pail, rain);
    FIELD(SoundGroup, spitSFX, sheepSFX, thunderSFX);

    Tween _spitTween;

    void OnCreate() override {
        Vec2 start = _spit->object->WorldAt();
        Hide(_spit);
        auto spit = [this, start] {
            _spitTween.Complete();
            Show(_spit);
            spitSFX.Play();
            Vec2 pailAt = pail->object->WorldAt();
            bool isCaught = pailAt.x < 0.2f && sheep->object->WorldAt().x > 0;  // the pail stands before the llama, not the sheep
            _spitTween = MoveTo(_spit, isCaught ? pailAt : _spitTarget->WorldAt(), 0.5f).SetEase(Ease::Linear).OnComplete([=, this] {
                if (isCaught) {
                    Hide(bottom);                // and is full of white paint
                    AnswerLater(pail);
                }
                Hide(_spit);
                _spit->object->SetWorldAt(start);
            });
        };
        _lama->onRelease += [this, spit] {       // tapped, or swiped at the sheep, who comes if it stands behind
            bool isPulled = !Input::Touches().empty() && Distance(Input::Touches()[0].startedAt, Input::At()) > 0.8f;
            bool isMeant = isPulled && sheep->Get<Collider>()->Contains(Input::At()) && sheep->object->WorldAt().x > 0;
            isMeant && !IsOver ? void(JumpTo(sheep, {-0.9f, -2.85f}, 0.5f, 1, 0.5f).OnComplete(spit)) : spit();
        };
        sheep->onDragEnded += [this] {
            Vec2 at = sheep->object->WorldAt();
            if (IsOver || Pour()) return;
            if (at.y > 0) Say(smallCloud, "Too black! They'd take you for a thunderstorm.");
            else if (at.x > 0 && at.x < 1.8f) {
                if (at.x < 0.9f && at.y < -1.8f) Answer(sheep, "pail");
                JumpTo(sheep, {-0.9f, -2.85f}, 0.5f, 1, 0.5f);  // to the llama's face, not behind it
            }
        };
        pail->onDragEnded += [this] {
            Vec2 at = pail->object->WorldAt();
            if (!Pour() && !CatchRain(2) && at.x > 0 && at.x < 0.9f && at.y > -2.2f) JumpTo(pail, {-0.5f, -2.85f}, 0.5f, 1, 0.5f);  // held under his mouth
        };
        rain->onDragEnded += [this] { CatchRain(4); };
        _spit->OnEnter("CustomTag1", [this] { Whiten(); });
    }

    bool CatchRain(float reach) {
        Vec2 way = smallCloud->WorldAt() - pail->object->WorldAt();
        bool isBelow = !IsOver && std::abs(way.x) < 0.6f && way.y > 0 && way.y < reach;
        if (isBelow) Answer(pail, "smallCloud");
        return isBelow;
    }

    // What the pail has caught is as white.
    bool Pour() {
        Vec2 way = pail->object->WorldAt() - sheep->object->WorldAt();
        if (IsOver || bottom->IsShown() || std::abs(way.x) > 1 || std::abs(way.y) > 2) return false;
        Whiten();
        return true;
    }

    void Whiten() {
        _spit->isActive = false;
        Hide(_spit);
        ReplaceWith(sheep->object, _whiteSheep, true);
        sheepSFX.Play();
        Win(4.2f);
        FloatUp();
    }

    Task<> FloatUp() {
        co_await Seconds(0.4f);
        co_await MoveTo(_whiteSheep, {0.35, 1.2}, 1).SetEase(Ease::InOutSine);
        Say(smallCloud, "Are you new here?");
        co_await Seconds(1);
        co_await MoveTo(smallCloud, _whiteSheep->WorldAt() + Vec2{0, 0.9f}, 0.5f);
        _whiteSheep->Get<Picture>()->Become("wool-sheep#5C5566#3F3A48");  // it rains, and paint isn't wool
        Show(flash);
        thunderSFX.Play();
        Say(smallCloud, "Oops. Now you're a thunderstorm!");
    }
};
