/*
 * Puts the game's rules before the networks and spreads each request over them in the order of
 * `_networks`: Max if it is used, then AdMob. Init has to come first, for until then there is no
 * network to ask and a page ends at once as not shown. Afterwards the networks call back: a banner
 * that has loaded runs PlaceBanner again, and the end of a page travels through Show to whoever
 * asked. What is remembered here is whether the strip is wanted and when the last interstitial
 * closed.
 */
#include "game/ads/AdManager.h"

#include "engine/Clock.h"
#include "game/ads/AdMobManager.h"
#include "game/ads/MaxAdManager.h"

COMPONENT(AdManager)

static bool Says(const std::function<bool()>& rule) { return !rule || rule(); }

// Looks for a manager on the root of each scene, and makes a scene for it only when none has one.
// It must therefore stay on a root, or the next call would make a second.
AdManager& AdManager::Instance() {
    for (Scene* scene : Scene::All())
        if (auto* manager = scene->root->Get<AdManager>()) return *manager;
    return *LoadSceneText("scene: {}", "AdManager")->root->Get<AdManager>();
}

void AdManager::Init(Rules rules, AdPrivacy privacy) {
    // A second pass would add the networks and their handlers again, and a reward would be told
    // twice.
    if (!_networks.empty()) return Log::Error("AdManager --> already initialized!");
    _rules = std::move(rules);
    auto& settings = *AdManagerSettings::Instance();
    MaxAdManager* max = nullptr;
    if (settings.isUseMax) {
        _networks.push_back(max = object->Add<MaxAdManager>());
        auto* bidder = object->Add<AmazonAdManager>();
        // The two rules are asked when Max has started, not here, so the bidder gets the answers
        // as they are then.
        max->Initialized += [=, this] { bidder->Init(*max, Says(_rules.shouldLoadBannerView), Says(_rules.shouldLoadInterstitial)); };
    }
    if (settings.isUseAdMob) {
        _networks.push_back(_adMob = object->Add<AdMobManager>());
        _adMob->Initialized += [this] { AdMobInitialized(); };
    }
    for (auto* network : _networks) {
        // Rewarded and app open advertisements always pass; only the other two kinds have a rule.
        // AdNetwork asks this before each load and each page, so a changed rule counts without a
        // new Init.
        network->shouldLoad = [this](AdKind kind) {
            return (kind != AdKind::Banner || Says(_rules.shouldLoadBannerView)) && (kind != AdKind::Interstitial || Says(_rules.shouldLoadInterstitial));
        };
        network->BannerAdLoaded += [this] { PlaceBanner(); };
        network->BannerAdClicked += [this] { BannerAdClicked(); };
        network->RewardEarned += [this] { RewardEarned(); };
    }
    // Before the networks start, so that their first requests already follow the player's choice.
    // The handlers above must be in place by then too.
    SetPrivacy(privacy);
    if (_adMob) _adMob->Init();
    if (max) max->Init(_rules.audioMuteStateSetter);
}

void AdManager::SetPrivacy(AdPrivacy privacy) {
    for (auto* network : _networks) network->SetPrivacy(privacy);
}

// The strip.

void AdManager::ShowBanner() {
    _shouldDisplayBannerView = true;
    PlaceBanner();
}

// The first network that has one shows it, and takes the place of a later one.
void AdManager::PlaceBanner() {
    bool isWanted = _shouldDisplayBannerView && Says(_rules.shouldLoadBannerView) && Says(_rules.shouldShowBannerView);
    for (auto* network : _networks) {
        // Once one shows, `isWanted` is false and the later ones are hidden without being asked to
        // load. If Max has nothing, its slot begins to load and AdMob shows; when Max's banner
        // arrives, this runs again, Max shows and AdMob is hidden.
        if (isWanted && network->TryShowBanner()) isWanted = false;
        else network->HideBanner();
    }
}

void AdManager::HideBanner() {
    _shouldDisplayBannerView = false;
    PlaceBanner();
}

// Unlike HideBanner this also lets the loaded banners go. With the flag down, one that arrives
// later isn't shown.
void AdManager::DestroyBanner() {
    _shouldDisplayBannerView = false;
    for (auto* network : _networks) network->DestroyBanner();
}

bool AdManager::IsBannerViewVisible() const {
    return std::any_of(_networks.begin(), _networks.end(), [](auto* network) { return network->IsBannerVisible(); });
}

// Over the game.

bool AdManager::IsBusy() const {
    return std::any_of(_networks.begin(), _networks.end(), [](auto* network) { return network->IsBusy(); });
}

bool AdManager::ShouldShowInterstitial() const {
    if (!Says(_rules.shouldLoadInterstitial) || !Says(_rules.shouldShowInterstitial)) return false;
    std::chrono::seconds interval(_rules.interstitialShowInterval ? _rules.interstitialShowInterval() : 0);
    // The first one needs no wait. With an interval of 30, one closed at second 100 still blocks
    // at 120 and no longer at 130.
    return !_lastInterstitialShownTime || Clock::SinceBoot() - *_lastInterstitialShownTime >= interval;
}

bool AdManager::IsInterstitialAdReady() const {
    return ShouldShowInterstitial() && std::any_of(_networks.begin(), _networks.end(), [](auto* network) { return network->IsInterstitialReady(); });
}
bool AdManager::IsRewardedAdReady() const {
    return std::any_of(_networks.begin(), _networks.end(), [](auto* network) { return network->IsRewardedReady(); });
}

void AdManager::Show(Way way, std::function<void(AdEnd, AdNetwork*)> onEnd, size_t first) {
    if (IsBusy() || first == _networks.size()) return onEnd(AdEnd::NotShown, nullptr);
    auto* network = _networks[first];
    (network->*way)([=, this](AdEnd end) {
        // Only NotShown leads on to the next network; TooLate ends the search. With two networks,
        // NotShown at 0 asks 1, and NotShown there goes out with that network. The answer carries
        // null when something already lies over the game or there is no network.
        if (end == AdEnd::NotShown && first + 1 < _networks.size()) Show(way, onEnd, first + 1);
        else onEnd(end, network);
    });
}

void AdManager::ShowInterstitial(std::function<void(bool)> interstitialCallback) {
    if (!ShouldShowInterstitial()) return interstitialCallback(false);
    Show(&AdNetwork::ShowInterstitial, [=, this](AdEnd end, AdNetwork*) {
        // One that failed or came too late doesn't start the interval.
        if (end == AdEnd::Closed) _lastInterstitialShownTime = Clock::SinceBoot();
        interstitialCallback(end == AdEnd::Closed);
    });
}

void AdManager::ShowRewardedAd(std::function<void(RewardedAdResult)> onComplete) {
    Show(&AdNetwork::ShowRewardedAd, [=](AdEnd end, AdNetwork* by) {
        switch (end) {
            case AdEnd::Rewarded: return onComplete(RewardedAdResult::Rewarded);
            case AdEnd::Closed: return onComplete(RewardedAdResult::Cancelled);
            case AdEnd::TooLate: return onComplete(RewardedAdResult::FailedToDisplay);
            case AdEnd::NotShown: break;
        }
        if (!by) return onComplete(RewardedAdResult::FailedToDisplay);
        // `by` is the last network asked. If Max has started but is empty and AdMob is still
        // starting, the result is NotInitialized.
        bool isStarted = by->InitializationState == AdNetwork::InitState::Initialized;
        onComplete(isStarted ? RewardedAdResult::NotLoaded : RewardedAdResult::NotInitialized);
    });
}
