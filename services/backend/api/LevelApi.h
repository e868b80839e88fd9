// The levels that players complete.
#pragma once
#include "services/backend/Endpoint.h"
#include "services/backend/api/Shared.h"

namespace Dravik::VLevelApi {
inline constexpr Service SERVICE{"Dravik.VLevelApi", &Settings::Backend::levelProgress, "1.0.0", "1.6.4"};

namespace Model {
// Written with levelType first, then platform if it is set, then the rest in the order of RECORD.
struct ProgressLog {
    using PlatformEnum = Dravik::PlatformEnum;
    CLASS_ENUM(LevelTypeEnum, TYPE1, TYPE2, TYPE3, TYPE4, TYPE5)
    friend const char* Spelled(LevelTypeEnum) { return "TYPE_1 TYPE_2 TYPE_3 TYPE_4 TYPE_5"; }
    int Level = 0;
    LevelTypeEnum LevelType{};
    // Unset, it is left out altogether. The texts below are written even when they are empty.
    std::optional<PlatformEnum> Platform;
    std::string Network, Campaign, Channel;
    RECORD(ProgressLog, Level, LevelType, Platform, Network, Campaign, Channel)
};
}

// The log is the body of the request; the answer is read as a text.
struct ProgressLogRestControllerV2Api : Endpoint {
    ENDPOINT(ProgressLogRestControllerV2Api, SERVICE, GameAndPlayer)
    OPERATION(SubmitProgress, "POST /v2/progress progressLog", std::string(Model::ProgressLog))
};
}
