// A place for one advertisement, which is kept filled: what was shown, failed or has grown old gives way to the next one.
#pragma once
#include <atomic>

#include "game/ads/TestNetwork.h"

// How it ended. TooLate: it didn't come to the screen in time, and nobody should wait for another one.
ENUM(AdEnd, NotShown, TooLate, Closed, Rewarded)

class AdSlot : public Component {
public:
    using OnEnd = std::function<void(AdEnd)>;
    struct Offer {
        AdKind kind = AdKind::Banner;
        std::string unitId;                      // empty: there is nothing to ask for
        std::function<bool()> isBlocked;
        int mostDoublings = 5;                   // of the two seconds after a failure
    };
    // `bring` takes what the network tells to the main thread.
    void Init(TestNetwork& network, Offer offer, std::function<void(std::function<void()>)> bring = {});
    Event<> onLoaded, onClicked;
    Event<> onEarned;                            // the reward, while the advertisement still lies over the game
    Event<double> onPaid;                        // dollars

    void Fill();                                 // does nothing while one is there or on its way
    void Renew();
    void Empty();
    bool IsReady() const;
    bool IsBusy() const { return _isShowing; }   // until it has closed, and no reward can come any more
    const std::string& UnitId() const { return _offer.unitId; }
    AdKind Kind() const { return _offer.kind; }

    // False: there is none, and the next one is on its way. Otherwise the answer comes, whatever the network does.
    bool Show(const OnEnd& onEnd);
    // Of a banner, which only comes and goes.
    bool ShowBanner();
    void HideBanner();
    bool IsBannerVisible() const { return _isShowing; }

    // A chain of slots holds one advertisement at most: each is asked only when the one before has failed.
    void SetNext(AdSlot* next);

private:
    enum class State { Empty, Loading, Loaded };
    void Hear(AdNews news);
    void End(AdEnd end);
    void Load();
    Task<> LoadInTime();
    Task<> RenewAfter(double seconds);
    Task<> RenewWhenOld();
    Task<> GiveUp();
    Task<> Finish();
    Task<> Earn();

    TestNetwork* _network = nullptr;
    Offer _offer;
    std::function<void(std::function<void()>)> _bring;
    std::shared_ptr<TestNetwork::Ad> _ad;
    State _state = State::Empty;
    AdSlot *_first = this, *_next = nullptr;
    int _serial = 0, _failures = 0;
    bool _isShowing = false;
    std::chrono::milliseconds _loadedAt{};
    OnEnd _onEnd;
    std::shared_ptr<std::atomic<bool>> _isEarned;  // some networks say so on another thread
    Task<> _earning;
    Task<> _waiting;                             // for the next one, for this one to grow old, or to come to the screen
};
