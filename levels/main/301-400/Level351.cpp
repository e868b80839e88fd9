// Whoever has no signal holds his phone up. The professor holds it up much higher.
#include "game/play/Level.h"

class Level351 : public MainLevelBase {
    FIELD(DrZaradAnimController*, _dr);
    FIELD(Toucher*, _button);
    FIELD(std::vector<SceneObject*>, _barsEmpty, _barsFull);
    FIELD(SceneObject*, _glider, _gliderFlames, _camel, _bolt, phone, mum, scarf);
    FIELD(SoundGroup, _boostLoopSFX, _impactSFX);

    bool _flyStarted = false, _hasHopped = false, over = false;
    int _caught = 0;
    double _pressStartTime = -1;             // when the last bar came, in game time
    Sound boostLoopResult;
    Tween _way;
    Vec2 _start, _camelAt;

    void OnStart() override {
        _dr->PlayStandardAnim("level254_drzanth_idle");
        _start = _glider->WorldAt();
        _camelAt = _camel->WorldAt();
        for (SceneObject* one : {phone, _glider})        // by hand nobody gets high enough
            one->Get<Swiper>()->swipeOptions[0].onSwiped += [this] { if (!_flyStarted) Say(phone, "Higher!"); };
        _button->onPress += [this] {
            if (!_flyStarted) boostLoopResult = _boostLoopSFX.Start();
            boostLoopResult.SetVolume(1);
            MoveBy(_button, {0, -0.03f}, 0.1f);
            if (over) return;
            if (!_flyStarted) _pressStartTime = Time::now;
            if (!std::exchange(_flyStarted, true)) MoveBy(_camel, {-4, 0}, 3).SetEase(Ease::InQuad);
            Show(_gliderFlames);
            Fly(1, 0.9f);
        };
        _button->onRelease += [this] {
            boostLoopResult.SetVolume(0);
            MoveBy(_button, {0, 0.03f}, 0.1f);
            if (over || !_flyStarted) return;
            Hide(_gliderFlames);
            if (Time::now - _pressStartTime < 0.4 && !std::exchange(_hasHopped, true)) HopBack();
            else Fly(-2, 0.7f);
        };
    }

    // Who only taps the button to see what it does hasn't taken off yet.
    void HopBack() {
        _flyStarted = false;
        _way.Kill();
        Tweens::Kill(_camel);
        MoveTo(_glider, _start, 0.3f);
        MoveTo(_camel, _camelAt, 0.3f);
        Say(_dr, "That was a hop. A bit longer!");
    }

    void Fly(float height, float speed) {
        _way.Kill();
        _way = MoveToY(_glider, height, speed).SetSpeedBased().SetEase(Ease::Linear).OnComplete([this] { Crash(); });
    }

    void OnFrame() override {
        if (!_flyStarted || over || Time::now - _pressStartTime < 1) return;
        _pressStartTime = Time::now;
        _hasHopped = true;                       // with a bar it was a flight
        for (size_t i = 0; i < _barsEmpty.size(); ++i) {
            if (!_barsEmpty[i]->IsShown()) continue;
            ReplaceWith(_barsEmpty[i], _barsFull[i]);
            const char* scraps[] = {"Krrr … ello?", "… krrk … your MOTHER …", "… so thin … krrr …", "… EATING ENOUGH?"};
            if (i < std::size(scraps)) Say(phone, scraps[i]);
            if (i + 1 == _barsEmpty.size()) Call();
            return;
        }
    }

    Task<> Call() {
        over = true;
        _way.Kill();
        _dr->PlayStandardAnim("level254_drzanth_happy");
        HideAll(_barsFull);
        Show(mum);
        Say(_dr, "Hello, Mum? Yes, I'm eating enough!");
        boostLoopResult.SetVolume(0);
        Win(4.2f);
        co_await Seconds(1.7f);
        Say(mum, "And put your scarf on!");
        co_await Seconds(0.6f);
        Show(scarf);                             // mothers find a way
        co_await JumpTo(scarf, _glider->WorldAt() + Vec2{0, -0.15f}, 0.8f, 1, 0.7f);
        PunchScale(scarf, {0.2f, 0.2f}, 0.3f);
    }

    // Twice somebody comes back for him, and the bars that he has stay.
    Task<> LandOnCamel() {
        Tweens::Kill(_camel);
        co_await MoveTo(_camel, _camelAt, 0.7f);
        Hide(_bolt);
        TurnTo(_glider, 0, 0.5f);
        _dr->object->scale = {1, 1};
        _dr->PlayStandardAnim("level254_drzanth_idle");
        co_await JumpTo(_glider, _start, 0.3f, 1, 0.5f);
        Say(_camel, _caught == 1 ? "Got you! Press, let go, press, let go!" : "My poor hump! Last time!");
        _flyStarted = over = false;
    }

    Task<> Crash() {
        if (over) co_return;
        over = true;
        boostLoopResult.SetVolume(0);
        Hide(_gliderFlames);
        TurnTo(_glider, 40, 0.5f);
        _dr->object->scale = {-1, 1};
        bool isHigh = _glider->WorldAt().y > 0;
        if (isHigh) Show(_bolt);
        Say(_dr, isHigh ? "BZZZT! Too high!" : "Ouch! Too low!");
        _impactSFX.Play();
        co_await Seconds(_dr->PlayAndGetLength("level254_drzanth_hit") / 1000.0 - 0.05);
        if (++_caught <= 2) {
            LandOnCamel();
            co_return;
        }
        Fail(0);
        co_await Seconds(_dr->PlayAndGetLength("level254_drzanth_falling") / 1000.0 - 0.05);
        _dr->DisableAnimator();
    }
};
