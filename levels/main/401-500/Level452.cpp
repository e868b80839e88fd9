// A television on the moon shows nothing but snow. The snail on top has the best feelers for miles.
#include "game/play/Level.h"

class Level452 : public MainLevelBase {
    FIELD(AstroDogAnimController*, _astro);
    FIELD(Swiper*, _antennaFront, _antennaBack);
    FIELD(SceneObject*, _antennaFrontLong, _antennaBackLong, snail);
    FIELD(std::vector<SceneObject*>, _screens, _ball1xy, _ball2xy);
    FIELD(Toucher*, _ball1, _ball2);
    FIELD(SoundGroup, _tvLoopSFX, _popSFX, _slideSFX, _sneezeSFX);

    Sound tvLoopResult;
    int _channel = 0;

    void OnStart() override {
        tvLoopResult = _tvLoopSFX.Start();
        _astro->PlayAnim("level222_astrodog_idle");
        _antennaFront->swipeOptions[0].onSwiped += [this] { Pull(_antennaFront, _antennaFrontLong, _antennaBackLong); };
        _antennaBack->swipeOptions[0].onSwiped += [this] { Pull(_antennaBack, _antennaBackLong, _antennaFrontLong); };
        _ball1->onPress += [this] { Switch(_ball1xy); };
        _ball2->onPress += [this] { Switch(_ball2xy); };
    }

    void Pull(Swiper* shortOne, SceneObject* longOne, SceneObject* otherLong) {
        ReplaceWith(shortOne, longOne);
        _slideSFX.Play();
        if (otherLong->IsShown()) Success();
        else Say(snail, "Hee hee! And the other one?");
    }

    void Switch(std::vector<SceneObject*>& looks) {
        bool isFirst = looks[0]->IsShown();
        ReplaceWith(looks[isFirst ? 0 : 1], looks[isFirst ? 1 : 0]);
        _popSFX.Play();
        constexpr std::array WEATHER{"Channel 2: snow.", "Channel 3: more snow.", "Channel 4: snow, with sound.", "Channel 5: a film about snow."};
        Say(_screens[0], WEATHER[size_t(_channel++) % WEATHER.size()]);
    }

    void Success() {
        ReplaceWith(_screens[0], _screens[1]);
        _astro->PlayWavingHand();
        tvLoopResult.Stop();
        Say(_astro, "Woof! BONES & CO.! My favourite!");
        Win(4.4f);
        Sneeze();
    }

    Task<> Sneeze() {
        co_await Seconds(1.8f);
        Say(snail, "Ah … ah … ATISHOO!");
        co_await Seconds(0.7f);
        _sneezeSFX.Play();
        ShakePlace(snail, 0.4f, {0.12f, 0.05f});
        ReplaceWith(_antennaFrontLong, _antennaFront);
        ReplaceWith(_antennaBackLong, _antennaBack);
        ReplaceWith(_screens[1], _screens[0]);
        tvLoopResult = _tvLoopSFX.Start();
        co_await Seconds(0.5f);
        Say(_astro, "WOOF?! Not NOW!");
    }
};
