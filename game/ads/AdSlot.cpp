/*
 * Takes one advertisement from Empty through Loading to Loaded and back. Load asks the network,
 * whose news arrives in Hear; that changes the state and starts or stops the timer. `_waiting`
 * holds a single timer, so each new step replaces the one before. Show keeps the caller's answer
 * in `_onEnd`, and End gives it out once.
 */
#include "game/ads/AdSlot.h"

#include "engine/Clock.h"

constexpr std::chrono::hours VALIDITY{4};
constexpr float LOADING = 60;                    // seconds until no answer counts as none
constexpr float PATIENCE = 4;                    // seconds until it must be on the screen
constexpr float REWARD_DELAY = 1;                // seconds after the end in which its reward may still come

void AdSlot::Init(TestNetwork& network, Offer offer, std::function<void(std::function<void()>)> bring) {
    _network = &network;
    _offer = std::move(offer);
    _bring = std::move(bring);
}

// Link from the front: with a to b and then b to c, c learns that a is the first. The other way
// round c would take b for it.
void AdSlot::SetNext(AdSlot* next) {
    _next = next;
    next->_first = _first;
}

bool AdSlot::IsReady() const { return _ad && _state == State::Loaded && !_isShowing && _ad->CanShow() && Clock::SinceBoot() - _loadedAt < VALIDITY; }

void AdSlot::Fill() {
    for (AdSlot* slot = _first; slot; slot = slot->_next)
        if (slot->_state != State::Empty) return;
    _first->Load();
}

void AdSlot::Load() {
    // No timer is set here: the slot stays empty until the next Fill or Show asks again.
    if (_offer.isBlocked()) return;
    if (_offer.unitId.empty()) return Log::Info("AdSlot --> Fill() --> there is no unit for ", WordFor(_offer.kind));
    _state = State::Loading;
    // Each load has its own number, and letting go raises it too. If load 1 is emptied the count
    // is 2 and the next load is 3, so late news of 1 is dropped.
    auto hear = [this, serial = ++_serial](AdNews news) {
        if (serial == _serial) Hear(news);       // nobody listens to what was let go
    };
    // A fresh flag for each load, so a late reward of an old advertisement can't count for the new
    // one.
    _isEarned = std::make_shared<std::atomic<bool>>(false);
    _ad = _network->Load(_offer.kind, _offer.unitId, [hear, bring = _bring, isEarned = _isEarned](AdNews news) {
        if (news == AdNews::Rewarded) *isEarned = true;
        if (bring) bring([=] { hear(news); });
        else hear(news);
    });
    _waiting = LoadInTime();
}

Task<> AdSlot::LoadInTime() {
    co_await RealSeconds(LOADING);
    // An answer that comes after the time is up must not be heard any more.
    ++_serial;
    Hear(AdNews::FailedToLoad);
}

// `_onEnd` and `_failures` stay: the caller still gets his answer after a Renew, and the waits
// after failures go on growing.
void AdSlot::Empty() {
    ++_serial;
    _waiting.Cancel();
    _earning.Cancel();
    _ad = nullptr;
    _state = State::Empty;
    _isShowing = false;
}

void AdSlot::Renew() {
    Empty();
    Fill();
}

Task<> AdSlot::RenewAfter(double seconds) {
    co_await RealSeconds(seconds);
    Renew();
}

Task<> AdSlot::RenewWhenOld() {
    do co_await RealSeconds(1);
    while (IsReady() || _isShowing);
    Renew();
}

void AdSlot::Hear(AdNews news) {
    switch (news) {
        case AdNews::Loaded:
            _waiting.Cancel();
            _state = State::Loaded;
            _loadedAt = Clock::SinceBoot();
            for (AdSlot* slot = _first; slot; slot = slot->_next) slot->_failures = 0;
            if (_offer.kind != AdKind::Banner) _waiting = RenewWhenOld();
            onLoaded();
            break;
        case AdNews::FailedToLoad:
            _waiting.Cancel();
            // The last in the chain waits 2 seconds after its first failure, 4 after the second,
            // and with 6 doublings at most 64. Its state stays Loading meanwhile, so a Fill in
            // between doesn't ask early.
            if (_next) Empty(), _next->Load();
            else _waiting = RenewAfter(std::exp2(std::min(++_failures, _offer.mostDoublings)));
            break;
        case AdNews::Opened: _waiting.Cancel(); break;
        case AdNews::FailedToOpen:
            // Before End, because the answer may go on to the next network, and that is refused
            // while this slot counts as busy.
            Renew();
            End(AdEnd::NotShown);
            break;
        case AdNews::Rewarded:
            if (Scene::sheet) Engine::Post([this] { End(AdEnd::Rewarded); });  // when the game goes on
            else End(AdEnd::Rewarded);
            break;
        case AdNews::Closed:
            _waiting.Cancel();
            Finish();                            // begins to wait for the next one
            break;
        case AdNews::Clicked: onClicked(); break;
        case AdNews::Paid: onPaid(TestNetwork::PriceOf(_offer.kind)); break;
    }
}

Task<> AdSlot::Finish() {
    // If the reward has been answered, `_onEnd` is empty and nothing is waited for. Otherwise
    // Renew must come after the wait, since it stops listening to this advertisement.
    if (_offer.kind == AdKind::Rewarded && _onEnd) co_await RealSeconds(REWARD_DELAY);
    Renew();
    End(AdEnd::Closed);                          // unless the reward has come
}

// The game stands still under an advertisement. What the player earns there is stored all the same.
struct UnderSheets : Until {
    using Until::Until;
    bool IsOfTheGame() const override { return false; }
};
Task<> AdSlot::Earn() {
    co_await UnderSheets([isEarned = _isEarned] { return isEarned->load(); });
    onEarned();
}

void AdSlot::End(AdEnd end) {
    // Emptied before the call, so that a second end finds nothing and the answer may itself call
    // Show.
    if (auto answer = std::exchange(_onEnd, {})) answer(end);
}

Task<> AdSlot::GiveUp() {
    co_await RealSeconds(PATIENCE);
    Log::Warning("an advertisement didn't open in time");
    Renew();
    End(AdEnd::TooLate);
}

bool AdSlot::Show(const OnEnd& onEnd) {
    if (!IsReady() || _offer.isBlocked()) {
        // Loaded, but too old, not showable or now blocked: it is let go. In the other cases Fill
        // loads only if the whole chain is empty.
        if (_state == State::Loaded && !_isShowing) Renew();
        else Fill();
        return false;
    }
    _onEnd = onEnd;
    _isShowing = true;
    _waiting.Cancel();
    // The timer runs before the network is asked, so that Opened finds it and can stop it, however
    // soon it comes.
    _waiting = GiveUp();
    _earning = Earn();
    _ad->Show();
    return true;
}

bool AdSlot::ShowBanner() {
    if (_state != State::Loaded) return Fill(), false;
    // PlaceBanner comes here often; only the change from hidden to visible reaches the network.
    if (!std::exchange(_isShowing, true)) _ad->Show();
    return true;
}

void AdSlot::HideBanner() {
    if (std::exchange(_isShowing, false)) _ad->Hide();
}
