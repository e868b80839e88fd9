// Whether there is a way to the outside.
//
// Any network counts as a connection; to know for certain, a check can also ask the page that the settings name, and any
// answer of it will do. Init lets checks follow each other while the game wants them.
#pragma once
#include <functional>
#include <optional>

#include "engine/Event.h"
#include "engine/Fields.h"

namespace InternetConnectionChecker {
ENUM(Status, NotChecked, Connected, NotConnected)

void Init(std::function<bool()> autoCheckConditionGetter = nullptr,  // none: always
          std::function<bool()> shouldCheckURLGetter = nullptr,      // whether checks ask the page; none: never
          float checkIntervalInSeconds = 10, float requestTimeOutInSeconds = 10);
bool IsInitialized();

// The callback comes each time, the event only when the status changes.
void CheckConnection(std::function<void(Status)> callback = nullptr, std::optional<bool> checkURL = {});
Status ConnectionStatus();
extern Event<Status> OnConnectionStatusChanged;

void Reset();                                    // for tests: as before Init
extern std::function<bool()> isNetworkReachable; // asks the machine; tests answer themselves
}
