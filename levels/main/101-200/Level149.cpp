// Ice cream as hard as stone. Two seconds in a fire make it soft, and chilli makes the fire.
#include "game/play/Level.h"

class Level149 : public MainLevelBase {
    FIELD(TriggerEmitter*, _icecream, dragonBody);
    FIELD(std::vector<SceneObject*>, _icecreamImages);
    FIELD(std::vector<Toucher*>, mouth);
    FIELD(Dragger*, chilli);
    FIELD(SceneObject*, aching, licks, hiccup, breath, puddle);
    FIELD(SoundGroup, _fireSFX, _hicSFX);

    void OnStart() override {
        auto* timer = object->GetOrAdd<TimerBehaviour>();
        dragonBody->OnEnter("CustomTag2", [this](Collider& chilli) {
            Hide(chilli.object);
            Show(breath);
            ScaleTo(breath, 0.1f, 0.4f).From();
            AnswerLater(dragonBody);
            _hicSFX.Play();
            Say(dragonBody, "HIC! Hot!");
            WarmUp();                            // it may lie there already
        });
        _icecream->OnEnter("CustomTag1", [this, timer] {
            Say(_icecream, "Mmmh, warm … drip …");
            timer->StartTimer(2, [this] {
                ReplaceWith(_icecreamImages[0], _icecreamImages[1]);
                _fireSFX.Play();
                Taste();
            });
        });
        chilli->onDragEnded += [this] {          // only tapped
            if (chilli->WayFromHome() < 0.1f) Say(dragonBody, "Lunch was too mild.");
        };
        auto* scoop = _icecream->Get<Dragger>();
        scoop->onDragEnded += [=, this] {
            if (WarmUp()) return;
            if (Distance(scoop->object->WorldAt(), aching->WorldAt() + Vec2{0, 1.2f}) < 1) {
                scoop->ResetPosition();          // he hands it back
                Answer(aching, "_icecream");
            }
        };
        for (Toucher* one : mouth) one->onRelease += [this] { BendDown(); };
        _icecream->OnExit("CustomTag1", [timer] { timer->StopTimer(); });
    }

    // Into his mouth means into his fire.
    bool WarmUp() {
        Vec2 fire = breath->WorldAt() - Vec2{0.05f, 0.1f};
        if (!breath->IsShown() || Distance(_icecream->object->WorldAt(), fire) > 2.2f) return false;
        MoveTo(_icecream, fire, 0.2f);
        return true;
    }

    // The fire may be brought to the ice cream, too. They meet half way.
    void BendDown() {
        if (IsOver || !breath->IsShown()) return;
        float way = Distance(Input::At(), _icecream->object->WorldAt());
        if (Distance(Input::At(), aching->WorldAt() + Vec2{0, 1.2f}) < std::min(way, 1.3f)) return Say(aching, "Not me! My ice cream!");
        if (way > 1.6f) return Answer(dragonBody, "_icecream");
        Vec2 down{0, -1.3f - breath->WorldAt().y};
        MoveTo(_icecream, breath->WorldAt() + down - Vec2{0.05f, 0.1f}, 0.5f);
        MoveBy(dragonBody, down, 0.5f);
        MoveBy(breath, down, 0.5f);
    }

    // Hiccups are catching.
    Task<> Taste() {
        Win(4.8f);
        _icecream->isActive = false;
        _icecream->Get<Dragger>()->CancelDrag();
        _icecream->Get<Dragger>()->isActive = false;
        co_await MoveTo(_icecream, {0.95f, -2}, 0.5f);
        ReplaceWith(aching, licks);
        co_await Seconds(0.9f);
        Show(hiccup);
        ScaleTo(hiccup, 0.2f, 0.2f).From();
        _hicSFX.Play();
        Say(licks, "Hic! Pardon.");
        co_await Seconds(0.9f);                  // his fire is as good as the dragon's
        Hide(hiccup);
        ReplaceWith(_icecream, puddle);
        Say(licks, "Mmm! Ice soup!");            // while the bowl has its full size, so that the balloon leaves it free
        ScaleTo(puddle, 0.2f, 0.5f).From().SetEase(Ease::OutBack);
        _fireSFX.Play();
    }
};
