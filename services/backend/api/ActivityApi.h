// What happens to players on their way into the game.
#pragma once
#include "services/backend/Endpoint.h"

namespace Dravik::VActivityApi {
inline constexpr Service SERVICE{"Dravik.VActivityApi", &Settings::Backend::activity, "1.0.0", "1.2.5"};

// Create and Save go to v1.0.8, Create1 and Save1 to v2 with the same parameters. All of these are
// strings, so the compiler won't notice a wrong order: deviceId, where there is one, comes before
// name and data.
struct ActivityRestControllerApi : Endpoint {
    ENDPOINT(ActivityRestControllerApi, SERVICE, GameAndPlayer)
    OPERATION(Create, "POST /v1.0.8/activities?name&data", std::string(std::string, std::string))
    OPERATION(Create1, "POST /v2/activities?name&data", std::string(std::string, std::string))
    OPERATION(Save, "POST /v1.0.8/activities/save?deviceId&name&data", std::string(std::string, std::string, std::string))
    OPERATION(Save1, "POST /v2/activities/save?deviceId&name&data", std::string(std::string, std::string, std::string))
};
}
