// Devices on which advertisements make trouble. Two lists from afar say which networks and kinds stay off there: one by the
// names of devices, the other by their memory.
//
//     {"Admob": {"all": "", "banner": "Lamp One, Lamp Two", "inter": "", "rewarded": ""}, "AppOpen": …}
//     {"Applovin": {"all": ["0-1000"], "banner": [], "inter": {"all": ["0-2048"]}, "rewarded": {"rewarded_2": ["0-3000"]}}}
#pragma once
#include <string>

#include "services/FirebaseManager.h"

namespace AdBlockHelper {
using Getter = std::function<std::string()>;
void Init(Getter deviceJsonGetter, Getter ramJsonGetter);

// Type: all, banner, inter or rewarded. An index counts from 1, 0 is none.
bool IsAdTypeBlocked(const std::string& adNetwork, const std::string& adType, int adIndex);
bool IsAdTypeBlockedForDevice(const std::string& deviceModel, const std::string& adNetwork, const std::string& adType);
bool IsAdTypeBlockedForRam(int deviceRam, const std::string& adNetwork, const std::string& adType, int adIndex);

void LogDeviceModelIfNotLoggedBefore();      // tells us, once
}
