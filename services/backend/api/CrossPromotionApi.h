// Other games that are recommended to players, and what they get for trying one.
#pragma once
#include "services/backend/Endpoint.h"
#include "services/backend/api/Shared.h"

namespace Dravik::VCrossPromotionApi {
inline constexpr Service SERVICE{"Dravik.VCrossPromotionApi", &Settings::Backend::crossPromotion, "1.0.0", "1.2.5"};

namespace Model {
using Shared::Profile;
using Shared::User;
struct Game {
    Guid Id;
    std::string Name, Description;
    RECORD(Game, Id, Name, Description)
};
// Stands outside the records because two of them share it; each takes it in under its own name.
ENUM(StatusEnum, PENDING, LAUNCHED, REWARDED, DEFAULT)
struct CrossPromotion {
    using StatusEnum = Model::StatusEnum;
    // C++ name and word differ here: TYPE1 travels as "TYPE_1".
    CLASS_ENUM(TypeEnum, TYPE1, TYPE2)
    friend const char* Spelled(TypeEnum) { return "TYPE_1 TYPE_2"; }
    Guid Id;
    // The member Game hides the type Game inside this record, so the type is written with its
    // namespace. User below is the same.
    Model::Game Source, Game;
    Model::User User;
    StatusEnum Status{};
    TypeEnum Type{};
    RECORD(CrossPromotion, Id, Source, Game, User, Status, Type)
};
// All fields are required, and a list is read as a whole: a single entry with a null iconUrl makes
// all of ListCrossPromotionInfos fail.
struct CrossPromotionInfo {
    using PlatformEnum = Dravik::PlatformEnum;
    using StatusEnum = Model::StatusEnum;
    // Only words with underscores are listed below: ZHHANTTW travels as "ZH_HANT_TW", while EN
    // stays "EN".
    CLASS_ENUM(LanguageEnum, EN, ES, FR, IT, ZHHANS, ZH, PT, HI, AR, RU, DE, JA, NL, FA, HE, TR, KO, VI, ID, TH, ZHHANTTW, ZHHANTHK)
    friend const char* Spelled(LanguageEnum) { return "ZH_HANS ZH_HANT_TW ZH_HANT_HK"; }
    Guid Id;
    Model::Game Source, Game;
    LanguageEnum Language{};
    PlatformEnum Platform{};
    std::string DisplayName, IconUrl, TrackerUrl;
    StatusEnum Status{};
    std::map<std::string, std::string> Icons;
    RECORD(CrossPromotionInfo, Id, Source, Game, Language, Platform, DisplayName, IconUrl, TrackerUrl, Status, Icons)
};
struct SseEmitter {
    // Left out while it is 0, so a fresh SseEmitter is written as {}, and reading {} gives 0
    // again.
    Unless0 Timeout;
    RECORD(SseEmitter, Timeout)
};
}

// Award, Create and Delete need the Guid of a game, while AwardTargetGame and Launch take nothing.
// Delete and Launch give nothing back.
struct CrossPromotionRestControllerV2Api : Endpoint {
    ENDPOINT(CrossPromotionRestControllerV2Api, SERVICE, GameAndPlayer)
    OPERATION(Award, "PUT /v2/cross-promotions/award?game", Model::CrossPromotion(Guid))
    OPERATION(AwardTargetGame, "PUT /v2/cross-promotions/award-target", Model::CrossPromotion())
    OPERATION(Create, "POST /v2/cross-promotions?game", Model::CrossPromotion(Guid))
    OPERATION(Delete, "DELETE /v2/cross-promotions?game", void(Guid))
    OPERATION(FindAll, "GET /v2/cross-promotions", std::vector<Model::CrossPromotion>())
    OPERATION(Launch, "PUT /v2/cross-promotions/launch", void())
    OPERATION(ListCrossPromotionInfos, "GET /v2/cross-promotions/promotions", std::vector<Model::CrossPromotionInfo>())
    OPERATION(ListenEvents, "GET /v2/cross-promotions/listen/{deviceId}", Model::SseEmitter(std::string))
};
}
