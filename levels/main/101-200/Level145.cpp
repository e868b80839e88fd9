// Eight woollen socks on an octopus in summer.
#include "game/play/Level.h"

class Level145 : public MainLevelBase {
    FIELD(std::vector<Swiper*>, _socks);
    FIELD(std::vector<SceneObject*>, _faces);
    FIELD(SceneObject*, _waterdrops);
    FIELD(SoundGroup, _findSFX);

    int _cnt = 0;

    void OnStart() override {
        for (Swiper* sock : _socks) sock->onSwiped += [this, sock] { PullOff(sock); };
    }

    Task<> PullOff(Swiper* sock) {
        ++_cnt;
        sock->isActive = false;
        sock->object->z -= float(_cnt);
        MoveBy(sock, {Random::Range(-1.0f, 1.0f), Random::Range(-1.0f, -0.5f)}, 1);
        TurnTo(sock, float(Random::Range(-30, 30)), 1);
        _findSFX.Play();
        if (_cnt == int(_socks.size())) Win(1.5f);
        co_await Seconds(1);
        MoveToY(sock, -4.5f, 1.5f).SetEase(Ease::InSine);  // woollen socks sink
        if (_cnt != int(_socks.size())) co_return;
        ReplaceWith(_faces[0], _faces[1]);
        Hide(_waterdrops);
    }
};
