// Events that tell us how the game is played, and the start of everything that watches over it from afar.
//
//     FirebaseEventManager::SendEvent("c_daily_share");
//     FirebaseEventManager::SendEvent("c_pack_bought", {{"pack", "starter"}, {"bulbs", 250}});
//
// Send them at any time: what comes before the start waits for it.
#pragma once
#include <cstdint>
#include <string>
#include <variant>
#include <vector>

#include "engine/Event.h"
#include "engine/Task.h"

namespace FirebaseManager {
// Starts events, crash reports and remote parameters. Ends in any case, with the values from afar or without them.
Task<> InitAsync();
bool IsFirebaseInitialized();
extern Moment OnFirebaseInitialized;
void Reset();                                         // for tests: as before the start
}

namespace FirebaseEventManager {
struct Parameter {
    std::string name;
    std::variant<std::string, int64_t, double> value;
};
struct FirebaseEvent {
    std::string Name;
    std::vector<Parameter> Parameters;
};
void SendEvent(FirebaseEvent firebaseEvent);
void SendEvent(const std::string& eventName, std::vector<Parameter> parameters = {});
void Init();                                          // called by FirebaseManager
}
