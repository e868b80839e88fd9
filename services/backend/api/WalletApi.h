// Values that the backend keeps for a player.
#pragma once
#include "services/backend/Endpoint.h"

namespace Dravik::VWalletApi {
inline constexpr Service SERVICE{"Dravik.VWalletApi", &Settings::Backend::wallet, "1.0.3", "1.0.3"};

namespace Model {
struct Wallet {
    JsonMap Data;
    RECORD(Wallet, Data)
};
}

struct WalletRestControllerApi : Endpoint {
    ENDPOINT(WalletRestControllerApi, SERVICE, GameAndPlayer)
    OPERATION(DeleteValue, "DELETE /v1/wallets/{key}", Model::Wallet(std::string))
    OPERATION(GetData, "GET /v1/wallets", JsonMap())
    OPERATION(GetValue, "GET /v1/wallets/{key}", Json(std::string))
    OPERATION(UpdateData, "PUT /v1/wallets requestBody", Model::Wallet(JsonMap))
};
}
