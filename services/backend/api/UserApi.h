// Who plays: a user is a device that has registered.
#pragma once
#include "services/backend/Endpoint.h"
#include "services/backend/api/Shared.h"

namespace Dravik::VUserApi {
inline constexpr Service SERVICE{"Dravik.VUserApi", &Settings::Backend::user, "1.5.3", "1.5.3"};

namespace Model {
using Shared::Profile;
struct User {
    using RegionEnum = Dravik::RegionEnum;
    using PlatformEnum = Dravik::PlatformEnum;
    Guid Id;
    std::string Username, DeviceId, VendorAdId;
    RegionEnum Region{};
    std::optional<PlatformEnum> Platform;
    std::string Game;
    Model::Profile Profile;
    JsonMap GameData;
    RECORD(User, Id, Username, DeviceId, VendorAdId, Region, Platform, Game, Profile, GameData)
};
}

struct UserRestControllerApi : Endpoint {
    ENDPOINT(UserRestControllerApi, SERVICE, GameAndPlayer)
    OPERATION(Create, "POST /v3/users?deviceId&vendorAdId", Model::User(std::string, std::string))
    OPERATION(Get, "GET /v3/users", Model::User())
};
}
