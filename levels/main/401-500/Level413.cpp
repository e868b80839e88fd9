// A drop of sweat, a puddle, the sun: twice round, the second time quicker, and it rains.
#include "game/play/Level.h"

// Each round goes from a drop of sweat to a puddle in Temp1, and from the puddle to a bigger cloud
// in Temp2; the second round ends in rain and the win. The isActive flags of _kessa and _sun say
// which step may come next, and _cnt picks the drop and vapour of the round.
class Level413 : public MainLevelBase {
    FIELD(KessaAnimController*, _kessaAnimController);
    FIELD(Toucher*, _kessa);
    FIELD(std::vector<SceneObject*>, _kessaDrops, _waterVapours);
    FIELD(TriggerEmitter*, _waterSplash, _kessaTE);
    FIELD(Dragger*, _sun);
    FIELD(SceneObject*, _cloud, _rain, white, dark, brolly, blooms, camel);
    FIELD(SoundGroup, _rainSFX, _tiredSFX, _dripdropSFX, _steamSFX, _popSFX);

    size_t _cnt = 0;
    float _cloudSize = 0;
    bool _isTappedEarly = false;

    void OnStart() override {
        _kessaAnimController->PlayAnim("level189_kessa_tired");
        _tiredSFX.Play();
        _kessa->onPress += [this] {
            if (_sun->isActive) Temp1();
            else _isTappedEarly = true;          // the cloud is still growing
        };
        _kessaTE->OnEnter("Object", [this] {     // who is in the sun sweats, too
            if (_kessa->isActive && _sun->isActive) Temp1();
        });
        _waterSplash->OnEnter("Object", [this] {
            if (_sun->isActive) Temp2();
        });
    }

    // Who has seen it once needn't wait so long.
    auto Wait(float seconds) const { return Seconds(seconds / (1 + 0.35f * float(_cnt))); }

    Task<> Temp1() {
        _kessa->isActive = false;
        Show(_kessaDrops[_cnt]);
        // The first round waits the full 0.8 seconds, the second 0.8 / 1.35, about 0.59.
        co_await Wait(0.8f);
        Hide(_kessaDrops[_cnt]);
        _dripdropSFX.Play();
        co_await Wait(0.2f);
        Show(_waterSplash);
    }

    Task<> Temp2() {
        _sun->isActive = false;
        // She can be tapped from here on, but with the sun still inactive the tap is just
        // remembered.
        _kessa->isActive = true;
        _sun->CancelDrag(false);
        co_await Wait(0.6f);
        Hide(_waterSplash);
        Show(_waterVapours[_cnt]);
        _steamSFX.Play();
        co_await Wait(0.8f);
        Hide(_waterVapours[_cnt]);
        Show(_cloud);
        // The cloud grows to 0.5 in the first round and to 1 in the second.
        _cloudSize += 0.5f;
        ScaleTo(_cloud, _cloudSize, 0.5f).SetEase(Ease::OutBack);
        _popSFX.Play();
        co_await Wait(0.4f);
        _sun->ResetPosition();
        // The sun stays inactive after the second round, so no third one can start and index past
        // the two drops and vapours.
        if (++_cnt == 2) {
            ReplaceWith(white, dark);
            Show(_rain);
            _kessaAnimController->PlayAnim("level189_kessa_happy");
            _rainSFX.Play();
            co_await Seconds(0.7f);
            Show(blooms);
            _popSFX.Play();
            co_await Seconds(0.4f);
            Show(brolly);
            Say(camel, "What IS that?");
            Win(0.9f);
            co_return;
        }
        _sun->isActive = true;
        Say(_cloud, "More!");
        if (std::exchange(_isTappedEarly, false)) Temp1();
    }
};
