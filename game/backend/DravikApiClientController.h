// The game at the backend: it registers the device when it starts, and tells which levels are won. It speaks only to services
// that the settings name, and nobody waits for it.
#pragma once
#include <string>

#include "engine/Event.h"
#include "services/AttributionService.h"

struct DravikApiClientController {
    static void Start();                         // once, before anything can be told
    static inline Event<> OnDravikApiAuthenticated;
    static Task<> SendLevelCompleteEventAsync(int levelNo);

    // What is asked of the service that knows which advertisement brought the player. It may have no answer yet, or never give
    // one. Tests put others here.
    template <class T> using Query = std::function<void(std::function<void(T)> answer)>;
    using Record = std::optional<AttributionService::Record>;
    static Query<std::string> askForAdid, askForAdvertisingId;
    static Query<Record> askForAttribution;
};
