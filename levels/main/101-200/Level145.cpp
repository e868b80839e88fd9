// Eight woollen socks on an octopus in summer.
#include "game/play/Level.h"

class Level145 : public MainLevelBase {
    FIELD(std::vector<Swiper*>, _socks);
    FIELD(std::vector<SceneObject*>, _faces);
    FIELD(SceneObject*, _waterdrops, octopus, fish);
    FIELD(SoundGroup, _findSFX, _stretchSFX, _coldSFX);

    int _cnt = 0;
    bool _hasStuck = false, _hasSighed = false;
    Swiper* _last = nullptr;

    void OnStart() override {
        for (Swiper* sock : _socks) sock->onSwiped += [this, sock] { PullOff(sock); };
    }

    // A long swipe takes along what lies on its way.
    void OnFrame() override {
        for (auto& touch : Input::Touches()) {
            bool isGift = _cnt > 0 && _cnt < 7 && Distance(touch.startedAt, fish->WorldAt()) > 1 && Distance(touch.at, fish->WorldAt()) < 0.6f;
            if (isGift && !std::exchange(_hasSighed, true)) Answer(fish, "poke");
            for (Swiper* sock : _socks) {
                auto* wool = sock->Get<Collider>();
                bool isTaken = wool->Contains(touch.startedAt) && sock == _last;    // the last one holds on, so the finger may be gone
                bool isPulled = sock->isActive && Distance(touch.startedAt, touch.at) > 0.4f && (isTaken || wool->Contains(touch.at));
                bool isBrought = isTaken && !IsOver && Distance(touch.at, fish->WorldAt()) < 0.6f;     // to who wants it
                if (isPulled || isBrought) PullOff(sock);
            }
        }
    }

    // The last one has grown fond of him.
    Task<> Stick(Swiper* sock) {
        _hasStuck = true;
        _last = sock;
        Say(octopus, "Ouch! That one likes me!");
        _stretchSFX.Play();
        constexpr float SNAPS = 1.7f;
        Vec2 home = sock->object->WorldAt();
        float turn = sock->object->turn, length = 0;
        while (!Input::Touches().empty() && length < SNAPS) {  // as far as the finger goes
            Vec2 pulled = Input::Touches()[0].at - home;
            length = Length(pulled);
            sock->object->SetWorldAt(home + pulled * 0.5f);
            sock->object->turn = AngleOf(pulled) + 90;
            sock->object->scale = {0.8f, 1 + length};
            co_await NextFrame();
        }
        if (length < SNAPS) {
            ScaleTo(sock, 1, 0.7f).SetEase(Ease::OutElastic);
            TurnTo(sock, turn, 0.2f);
            co_await MoveTo(sock, home, 0.1f);
            sock->isActive = !IsOver;            // while it still wobbles, for who pulls again at once
            co_return;
        }
        co_await ScaleTo(sock, 1, 0.2f).SetEase(Ease::OutElastic);
        PullOff(sock);
    }

    Task<> PullOff(Swiper* sock) {
        sock->isActive = false;
        if (_cnt + 1 == int(_socks.size()) && !_hasStuck) {
            Stick(sock);
            co_return;
        }
        ++_cnt;
        _findSFX.Play();
        if (_cnt == int(_socks.size())) {
            Dress(sock->object);
            co_return;
        }
        sock->object->z -= float(_cnt);
        sock->Get<Collider>()->SetEnabled(false);  // on its way down it is in nobody's way
        MoveBy(sock, {Random::Range(-1.0f, 1.0f), Random::Range(-1.0f, -0.5f)}, 1);
        TurnTo(sock, float(Random::Range(-30, 30)), 1);
        co_await Seconds(1);
        MoveToY(sock, -4.5f, 1.5f).SetEase(Ease::InSine);  // woollen socks sink
    }

    // Somebody here has never had a sock.
    Task<> Dress(SceneObject* sock) {
        Win(4.6f);
        ReplaceWith(_faces[0], _faces[1]);
        Hide(_waterdrops);
        TurnTo(sock, 90, 0.8f);
        co_await JumpTo(sock, fish->WorldAt() + Vec2{0.25f, 0}, 0.6f, 1, 0.8f);
        Say(fish, "Mine! So warm!");
        co_await Seconds(0.9f);
        for (SceneObject* one : {fish, sock}) MoveBy(one, {-3.5f, 0}, 1.6f).SetEase(Ease::InOutSine);
        co_await Seconds(1.2f);
        ReplaceWith(_faces[1], _faces[2]);       // he only wanted to be a little cooler
        octopus->Get<Picture>()->color = {0.55f, 1, 1, 1};
        _coldSFX.Play();
        ShakePlace(octopus, 1.5f, {0.06f, 0}, 20, 0);
        Say(octopus, "Brrr! Granny!");
    }
};
