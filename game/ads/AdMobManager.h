// The first network. It tells everything on threads of its own, and may have several places for rewarded advertisements.
#pragma once
#include "game/ads/AdNetwork.h"

class AdMobManager : public AdNetwork {
public:
    AdMobManager() : AdNetwork("Firefly", Settings::Get().ads.adMob, TestNetwork::Tells::OnOwnThread) {}
    void Init() { Begin(); }
    AdSlot* AddAppOpenSlot(std::function<bool()> shouldShow);  // of which there is nothing as long as it says no

private:
    void AddSlots() override;
    void Bring(std::function<void()> news) override;
    const char* BlockName() const override { return "admob"; }
};
