/*
 * Plays the phone's store, with a JSON ledger as its memory. InitiatePurchase gets its answer from
 * the settings or from a sheet and, when paid, adds an unconfirmed line; Purchases hands the lines
 * to the game, and ConfirmPendingPurchase marks one as arrived. Each of these reads the ledger
 * afresh, and a change writes the whole of it back, so purchases outlast the run.
 */
#include "game/shop/PhoneStore.h"

#include <random>

#include "engine/Files.h"
#include "game/shop/IAPCatalogItems.h"
#include "game/ui/PhoneSheet.h"
#include "services/Settings.h"
#include "services/backend/Records.h"

static std::filesystem::path LedgerFile() { return Files::Saved("purchases.json"); }

namespace {
// A line of the ledger. What is missing in a damaged one counts as nothing, so that it still brings what was paid for.
struct Paid {
    std::string Number, Id;
    int Price = 0;
    std::string Currency;
    bool IsConfirmed = false;
    std::string Promise;
    LOOSE_RECORD(Paid, Number, Id, Price, Currency, IsConfirmed, Promise)
};
}

static std::vector<Paid> ReadLedger() {
    std::vector<Paid> ledger;
    if (!exists(LedgerFile())) return ledger;
    Json list = ReadJsonFile<Json>(LedgerFile());
    // What is returned then is an empty ledger, and the next write starts a new file; hence the
    // old one is put aside first.
    if (!list.is_array()) Log::Error("the ledger of purchases can't be read; it is kept as ", Files::KeepAside(LedgerFile()).string());
    else for (auto& one : list) try {
        // The line is added first and filled in place, so when reading throws, it has to come off
        // again.
        Records::Read(one, ledger.emplace_back());
    } catch (const std::exception&) {
        ledger.pop_back();                           // this is no purchase
    }
    return ledger;
}

static bool WriteLedger(const std::vector<Paid>& ledger) {
    try {
        // A failing Replace throws, so true is reached only after the ledger has been written.
        return Files::Replace(LedgerFile(), Records::Dump(Records::Write(ledger), 1)), true;
    } catch (const std::exception& e) {
        return Log::Error("the ledger of purchases can't be written: ", e.what()), false;
    }
}

// What is had once is not added twice: its old line is opened again under its old number. The game
// marks payments by that number, so it doesn't pay the bulbs again while the mark exists.
static bool Pay(const PhoneStore::Product& product) {
    auto ledger = ReadLedger();
    for (auto& one : ledger)
        if (product.isHadOnce && one.Id == product.id) return one.IsConfirmed = false, WriteLedger(ledger);
    std::random_device chance;
    // Two draws make one 64-bit number, the first in the upper half.
    std::string number = std::to_string(uint64_t(chance()) << 32 | chance());
    ledger.push_back({number, product.id, product.price, product.isoCurrencyCode, false, product.promise});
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
    // Whatever else closes the sheet counts as a cancel, and nothing is written.
    co_return StoreAnswer::Cancel;
}

bool PhoneStore::IsOpen() { return Settings::Get().store != StoreAnswer::Closed && Settings::Get().fault == Fault::None; }

Task<PhoneStore::Answer> PhoneStore::InitiatePurchase(Product product) {
    if (!IsOpen()) co_return Answer::Failed;
    auto answer = Settings::Get().store;
    if (answer == StoreAnswer::Ask) answer = co_await Ask(product);
    if (answer == StoreAnswer::Cancel) co_return Answer::Cancelled;
    // Fail is tested first, so that Pay doesn't run for it. A ledger that can't be written also
    // means that nothing was bought.
    if (answer == StoreAnswer::Fail || !Pay(product)) co_return Answer::Failed;
    // The line is already in the ledger, but the game hasn't heard of it: the next start finds it
    // unconfirmed.
    if (answer == StoreAnswer::PayThenDie) std::_Exit(1);
    co_return Answer::Bought;
}

std::vector<PhoneStore::Purchase> PhoneStore::Purchases() {
    std::vector<Purchase> purchases;
    for (auto& one : ReadLedger()) {
        // Each layer is dumped to text before it goes into the next, so the receipt is JSON within
        // JSON within JSON.
        Json token = {{"purchaseToken", one.Number}}, payload = {{"json", token.dump()}}, receipt = {{"Payload", payload.dump()}};
        purchases.push_back({{one.Id, one.Currency, one.Number, receipt.dump(), double(one.Price) / 100}, one.Promise, one.IsConfirmed});
    }
    return purchases;
}

// A number that isn't in the ledger changes no line; the answer still tells only whether the
// writing worked.
bool PhoneStore::ConfirmPendingPurchase(const Purchase& purchase) {
    auto ledger = ReadLedger();
    for (auto& one : ledger)
        if (one.Number == purchase.transactionID) one.IsConfirmed = true;
    return WriteLedger(ledger);
}
