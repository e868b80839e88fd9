#include "game/shop/PhoneStore.h"

#include <nlohmann/json.hpp>
#include <random>

#include "engine/Files.h"
#include "game/shop/IAPCatalogItems.h"
#include "game/ui/PhoneSheet.h"
#include "services/Settings.h"

using Json = nlohmann::json;

// The ledger: [{"number": …, "id": …, "price": …, "currency": …, "isConfirmed": …, "promise": …}, …]
static std::filesystem::path LedgerFile() { return Files::Saved("purchases.json"); }

static Json ReadLedger() {
    if (!exists(LedgerFile())) return Json::array();
    Json ledger = Json::parse(Files::Read(LedgerFile()), nullptr, false);
    if (ledger.is_array()) return ledger;
    Log::Error("the ledger of purchases can't be read; it is kept as ", Files::KeepAside(LedgerFile()).string());
    return Json::array();
}

static bool WriteLedger(const Json& ledger) {
    try {
        return Files::Replace(LedgerFile(), ledger.dump(1)), true;
    } catch (const std::exception& e) {
        return Log::Error("the ledger of purchases can't be written: ", e.what()), false;
    }
}

static bool Pay(const PhoneStore::Product& product) {
    Json ledger = ReadLedger();
    for (auto& one : ledger)
        if (product.isHadOnce && one["id"] == product.id) return one["isConfirmed"] = false, WriteLedger(ledger);
    std::random_device chance;
    std::string number = std::to_string(uint64_t(chance()) << 32 | chance());
    ledger.push_back({{"number", number}, {"id", product.id}, {"price", product.price}, {"currency", product.isoCurrencyCode},
                      {"isConfirmed", false}, {"promise", product.promise}});
    return WriteLedger(ledger);
}

static Task<StoreAnswer> Ask(PhoneStore::Product product) {
    Scene* scene = LoadScene("game/shop/StoreSheet.yaml");
    scene->Find("picture")->Get<Icon>()->Become(product.picture);
    scene->Find("title")->Get<Label>()->Set(product.title);
    scene->Find("price")->Get<Label>()->Set(IAPCatalogItems::PriceText(product.price) + " " + product.isoCurrencyCode);
    std::string button = co_await PhoneSheet::OpenAsync(scene);
    for (auto answer : {StoreAnswer::Buy, StoreAnswer::Fail, StoreAnswer::PayThenDie})
        if (button == WordFor(answer)) co_return answer;
    co_return StoreAnswer::Cancel;
}

bool PhoneStore::IsOpen() { return Settings::Get().store != StoreAnswer::Closed && Settings::Get().fault == Fault::None; }

Task<PhoneStore::Answer> PhoneStore::InitiatePurchase(Product product) {
    if (!IsOpen()) co_return Answer::Failed;
    auto answer = Settings::Get().store;
    if (answer == StoreAnswer::Ask) answer = co_await Ask(product);
    if (answer == StoreAnswer::Cancel) co_return Answer::Cancelled;
    if (answer == StoreAnswer::Fail || !Pay(product)) co_return Answer::Failed;
    if (answer == StoreAnswer::PayThenDie) std::_Exit(1);
    co_return Answer::Bought;
}

std::vector<PhoneStore::Purchase> PhoneStore::Purchases() {
    std::vector<Purchase> purchases;
    for (auto& one : ReadLedger()) {
        Json token = {{"purchaseToken", one["number"]}}, payload = {{"json", token.dump()}}, receipt = {{"Payload", payload.dump()}};
        purchases.push_back({{one["id"], one["currency"], one["number"], receipt.dump(), double(one["price"]) / 100}, one.value("promise", ""), one["isConfirmed"]});
    }
    return purchases;
}

bool PhoneStore::ConfirmPendingPurchase(const Purchase& purchase) {
    Json ledger = ReadLedger();
    for (auto& one : ledger)
        if (one["number"] == purchase.transactionID) one["isConfirmed"] = true;
    return WriteLedger(ledger);
}
