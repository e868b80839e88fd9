// What several services speak of.
#pragma once
#include "services/backend/Records.h"

namespace Dravik {
ENUM(PlatformEnum, IOS, ANDROID)
ENUM(RegionEnum, AE, AR, AT, AU, BE, BD, BR, CA, CH, CN, DE, DK, EG, ES, FI, FR, GB, HK, ID, IN, IS, IT, JP, KR, KZ, LATAM, LU, MX, MY, NA,
     NG, NL, NO, PL, PK, QA, RU, SA, SE, SG, TH, TR, UK, US, VN, WORLDWIDE, EMEA, APAC, OTHER)
inline const char* Spelled(RegionEnum) { return "WORLD_WIDE"; }

namespace Shared {
struct Profile {
    std::string DisplayName, AvatarIconUrl;
    RECORD(Profile, DisplayName, AvatarIconUrl)
};
struct User {
    using RegionEnum = Dravik::RegionEnum;
    using PlatformEnum = Dravik::PlatformEnum;
    Guid Id;
    std::string Username, DeviceId, VendorAdId;
    RegionEnum Region{};
    std::optional<PlatformEnum> Platform;
    std::string Game;
    Shared::Profile Profile;
    JsonMap GameData;
    int Shard = 0;
    RECORD(User, Id, Username, DeviceId, VendorAdId, Region, Platform, Game, Profile, GameData, Shard)
};
}
}
