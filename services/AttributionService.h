// The service that knows which advertisement brought a player: a server at the address in the settings, or what the
// settings say when there is none.
#pragma once
#include <nlohmann/json.hpp>
#include <optional>
#include <string>

#include "engine/Task.h"

namespace AttributionService {
using Record = nlohmann::json;

void Launch();                                        // sends what an earlier run has left, too
std::string Adid();                                   // names this install
Task<std::optional<Record>> GetAttribution();         // nothing while the server can't be reached
void TrackEvent(nlohmann::ordered_json event);        // throws std::runtime_error when it can't be kept
Task<Record> Verify(nlohmann::ordered_json purchase); // {"status": …, "code": …, "message": …}
}
