// Which advertisement brought this player, and the events by which that is judged.
#pragma once
#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "services/FirebaseManager.h"

namespace AdjustManager {
// Gets the network that the install came from. It is stored once, and told with everything else that is known of it.
using Parameters = std::vector<FirebaseEventManager::Parameter>;
using AttributionCallback = std::function<void(const std::string& networkName, const Parameters&)>;
void Init(AttributionCallback onAttributionLogged);
std::string NetworkName();                            // empty until it is known
bool IsAttributionLogged();
}

namespace AdjustEventManager {
// The events of won levels: sent once, when somebody has really played for so long.
struct LevelEventParams {
    std::string EventToken;
    float MinTime = 0;                                // minutes
};
using LevelEvents = std::vector<std::pair<int, LevelEventParams>>;  // by level number, each after the one it follows
void Init(LevelEvents levelEvents, std::function<bool()> shouldCheckTimeGetter = nullptr,    // none: always
          std::function<bool()> shouldCheckPriorEventGetter = nullptr);                      // none: never
bool IsInitialized();
void SendUniqueLevelCompleteEvent(int levelNo);

// An event is known by its token. A unique one is sent once by each install, or once for each postfix.
struct PartnerParam {
    std::string Key, Value;
    bool operator==(const PartnerParam&) const = default;
};
void SendEvent(const std::string& eventToken, bool isUnique = false, const std::string& postfix = "",
               const std::vector<PartnerParam>& partnerParams = {});
bool IsEventSentBefore(const std::string& eventToken, const std::string& postfix = "");

struct PurchasedProduct {
    std::string id, isoCurrencyCode, transactionID, receipt;
    double localizedPrice = 0;
};
void SendPurchaseDataToAdjust(const PurchasedProduct& product, const std::string& eventToken);

void Reset();                                         // for tests: as before Init
}
