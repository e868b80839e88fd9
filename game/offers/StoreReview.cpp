/*
 * Plays the store's part for RateUsPopup: first a check of the network, then a question to the
 * player, with the stars kept in an Outbox and failures given back as ReviewError values.
 */
#include "game/offers/StoreReview.h"

#include "game/ui/Links.h"
#include "game/ui/PhoneSheet.h"
#include "services/InternetConnectionChecker.h"
#include "services/Outbox.h"
#include "services/Settings.h"

namespace StoreReview {
Task<ReviewError> RequestReviewFlow() {
    co_await NextFrame();
    bool isReachable = Settings::Get().fault != Fault::NetworkDown && InternetConnectionChecker::isNetworkReachable();
    co_return isReachable ? ReviewError::NoError : ReviewError::NetworkError;
}

Task<ReviewError> LaunchReviewFlow(int stars) {
    if (!co_await PhoneSheet::AskAsync("star", "Tell the store what you think of Bulbs?", "SEND", "NOT NOW")) co_return ReviewError::NoError;
    try {
        // Made at the first review, inside the try, so a failure to make it becomes InternalError
        // and the next review tries anew.
        static Outbox reviews("reviews.jsonl", [] { return std::string(); });
        reviews.Keep({{"stars", stars}});
    } catch (const std::exception&) {
        co_return ReviewError::InternalError;
    }
    co_return ReviewError::NoError;
}

void OpenStorePage() { Links::Open(Settings::Get().shareLink); }
}
