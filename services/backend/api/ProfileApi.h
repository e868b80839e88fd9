// What players tell of themselves, and what others may see of it.
#pragma once
#include "services/backend/Endpoint.h"
#include "services/backend/api/Shared.h"

namespace Dravik::VProfileApi {
inline constexpr Service SERVICE{"Dravik.VProfileApi", &Settings::Backend::profile, "1.1.14", "1.1.14"};

namespace Model {
struct Profile {
    using RegionEnum = Dravik::RegionEnum;
    using PlatformEnum = Dravik::PlatformEnum;
    CLASS_ENUM(GenderEnum, MALE, FEMALE, UNKNOWN)
    std::string DisplayName, AvatarIconUrl;
    GenderEnum Gender{};
    int Age = 0;
    RegionEnum Region{};
    PlatformEnum Platform{};
    std::map<std::string, JsonMap> Data;
    RECORD(Profile, DisplayName, AvatarIconUrl, Gender, Age, Region, Platform, Data)
};
struct PublicProfile {
    Guid UserId;
    std::string DisplayName, AvatarIconUrl;
    RECORD(PublicProfile, UserId, DisplayName, AvatarIconUrl)
};
}

struct ProfileRestControllerApi : Endpoint {
    ENDPOINT(ProfileRestControllerApi, SERVICE, GameAndPlayer)
    OPERATION(Get, "GET /v1/profiles", Model::Profile())
    OPERATION(PublicProfilesOf, "GET /v1/profiles/public/{userIds}", std::vector<Model::PublicProfile>(std::vector<Guid>))
    OPERATION(Update, "PUT /v1/profiles profile", Model::Profile(Model::Profile))
};
}
