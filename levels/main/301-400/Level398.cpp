// One cloud in the whole sky, and it follows the professor. Not he must be dried, but the cloud. The last sponge can't wait.
#include "game/play/Level.h"

class Level398 : public MainLevelBase {
    FIELD(DrZaradAnimController*, _dr);
    FIELD(TriggerEmitter*, _darkCloud, _drTE);
    FIELD(Picture*, _darkCloudSR);
    FIELD(SceneObject*, _bigSponge, _raindrops, _lightning, frog, _lightCloud);
    FIELD(std::vector<SceneObject*>, _wetBigSponges);
    FIELD(std::vector<Dragger*>, sponges);
    FIELD(SoundGroup, _rainLoopSFX, _squirtSFX, _electricitySFX);

    Sound rainLoopResult;
    int _cnt = 0;
    bool _hasUmbrella = false;
    Dragger* _keen = nullptr;                    // brought while another one drank

    void OnStart() override {
        _dr->PlayAnim("level305_drzanth_wet");
        rainLoopResult = _rainLoopSFX.Start();
        // Somebody may carry it past him, to the cloud.
        _drTE->OnStay("Object2", [this](Collider& umbrella) {
            if (!_hasUmbrella && !IsOver && !umbrella.Get<Dragger>()->IsDragging) Strike(umbrella.object);
        });
        _darkCloud->OnEnter("Object", [this](Collider& sponge) { Soak(sponge.object); });
        for (Dragger* sponge : sponges) sponge->onDragEnded += [=, this] {
            if (!_darkCloud->isActive && Distance(sponge->object->WorldAt(), _darkCloud->object->WorldAt()) < 1.5f) _keen = sponge;
        };
    }

    Task<> Strike(SceneObject* umbrella) {
        _hasUmbrella = true;
        Hide(umbrella);
        _dr->PlayAnim("level305_drzanth_umbrella");
        Say(_dr, "Ha! Dry at last!");
        co_await Seconds(1.5f);
        Show(_lightning);
        _electricitySFX.Play();
        _dr->PlayAnim("level305_drzanth_socked");
        co_await Seconds(1);
        Hide(_lightning);
        _dr->PlayAnim("level305_drzanth_burned");
        Say(_dr, "Dry. Very, very dry.");
        Fail(0);
    }

    Task<> Follow() {
        auto next = std::ranges::find_if(sponges, [this](Dragger* one) { return one->object->IsShown() && (_cnt == 2 || one == _keen); });
        if (next == sponges.end() || (*next)->IsDragging) co_return;
        (*next)->isActive = false;
        Say(*next, "I'm SO thirsty!");
        co_await Seconds(0.5f);
        co_await JumpTo(*next, _darkCloud->object->WorldAt() - Vec2{0, 0.3f}, 1, 1, 0.6f);
        Soak((*next)->object);
    }

    Task<> Soak(SceneObject* sponge) {
        if (!_darkCloud->isActive || _hasUmbrella || IsOver) co_return;
        _darkCloud->isActive = false;
        SceneObject* wet = _wetBigSponges.at(size_t(_cnt++));
        wet->SetWorldAt(sponge->Get<Dragger>()->InitialPosition);
        _squirtSFX.Play();
        ReplaceWith(sponge, _bigSponge);
        ScaleTo(_bigSponge, 0.6f, 1).SetEase(Ease::Linear);
        co_await FadeTo(_darkCloudSR, _darkCloudSR->color.a - 0.3f, 1).SetEase(Ease::Linear);
        MoveTo(_bigSponge, wet->WorldAt(), 1);
        if (_cnt == 3 && !_hasUmbrella) {
            rainLoopResult.Stop();
            _bigSponge->SetParent(nullptr);
            ReplaceWith(_darkCloud, _lightCloud);
            Hide(_raindrops);
            Win(1.5f);
            _dr->PlayAnim("level305_drzanth_happy");
        }
        co_await Seconds(1);
        ReplaceWith(_bigSponge, wet);
        _bigSponge->at = {};
        _bigSponge->scale = {0.25f, 0.25f};
        if (_cnt < 3) {
            _darkCloud->isActive = true;
            Follow();
            co_return;
        }
        _dr->PlayAnim("level305_drzanth_happy_dry");
        Say(frog, "Hey! Who turned off my shower?");
    }
};
