// The way to the backend:
//
//     ApiUtil::Init(gameId, folder);                 // once, at the start; then the player's account, see Authentication
//     auto log = co_await ApiUtil::ProgressLogApi().SubmitProgress.Async(progress);
//
// Each call makes a new client, which knows the access token of this moment. What can be asked stands in api/, a header for
// each service; Endpoint.h tells how to add to them.
#pragma once
#include "services/backend/Authentication.h"
#include "services/backend/TournamentNews.h"
#include "services/backend/WebSocketClient.h"
#include "services/backend/api/ActivityApi.h"
#include "services/backend/api/ConfigApi.h"
#include "services/backend/api/CrossPromotionApi.h"
#include "services/backend/api/LevelApi.h"
#include "services/backend/api/ProfileApi.h"
#include "services/backend/api/TournamentApi.h"
#include "services/backend/api/UserApi.h"
#include "services/backend/api/WalletApi.h"

namespace ApiUtil {
void Init(const std::string& gameId, const std::string& dataDirectory);
Configuration WithPlayer(Configuration configuration);  // with the game's id and the player's token

template <class Api> Api New() { return Api(WithPlayer(Api::Defaults())); }
inline auto ActivityApi() { return New<Dravik::VActivityApi::ActivityRestControllerApi>(); }
inline auto BuildInfoApi() { return New<Dravik::VConfigApi::BuildInfoRestControllerApi>(); }
inline auto CrossPromotionApi() { return New<Dravik::VCrossPromotionApi::CrossPromotionRestControllerV2Api>(); }
inline auto GameConfigApi() { return New<Dravik::VConfigApi::GameConfigRestControllerApi>(); }
inline auto ProfileApi() { return New<Dravik::VProfileApi::ProfileRestControllerApi>(); }
inline auto ProgressLogApi() { return New<Dravik::VLevelApi::ProgressLogRestControllerV2Api>(); }
inline auto TournamentApi() { return New<Dravik::VTournamentApi::TournamentRestControllerApi>(); }
inline auto UserApi() { return New<Dravik::VUserApi::UserRestControllerApi>(); }
inline auto WalletApi() { return New<Dravik::VWalletApi::WalletRestControllerApi>(); }

// Tells the activity service, and doesn't wait or care whether it hears. Without data there is nothing to tell.
void LogActivity(const std::string& name, const std::optional<std::string>& data);
void SaveActivity(const std::string& deviceId, const std::string& name, const std::string& data);

// Where tournaments are told of while they happen, and a line there that is still to be connected. The address holds the
// player's token: it is for nobody else.
std::string TournamentApiWebSocketUrl();
inline auto WebSocketClient() { return ::WebSocketClient(TournamentApiWebSocketUrl()); }
}
