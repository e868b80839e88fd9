/*
 * Reports won levels to Adjust and Firebase. Init hands over the milestones, and
 * SendLevelCompleteEvents then passes every level to the unique event, but sends the named event
 * to both services only when IsFromOneOf finds the player's network in the list.
 */
#include "game/won/MyAdjustEventManager.h"

#include <algorithm>

#include "services/AdjustManager.h"
#include "services/FirebaseManager.h"
#include "services/Settings.h"

static std::string Token(const std::string& name) { return Settings::Get().attribution.TokenOf(name); }

void MyAdjustEventManager::Init() {
    AdjustEventManager::LevelEvents milestones;
    // The second value is a tenth of the level, so level 35 goes with 3.5.
    for (int level : {10, 20, 35, 50, 75, 100, 125, 150, 200, 250, 350, 500})
        milestones.emplace_back(level, AdjustEventManager::LevelEventParams{Token("level_" + std::to_string(level)), float(level) / 10});
    AdjustEventManager::Init(milestones);
}

bool MyAdjustEventManager::IsFromOneOf(const FRCController::Parameter<std::string>& networks) {
    auto names = FRCExtensions::ParseToStringList(networks);  // an empty list has one empty name
    // Until an attribution is logged the answer is no, whatever the list holds.
    return AdjustManager::IsAttributionLogged() && std::find(names.begin(), names.end(), AdjustManager::NetworkName()) != names.end();
}

void MyAdjustEventManager::SendLevelCompleteEvents(int levelNo) {
    AdjustEventManager::SendUniqueLevelCompleteEvent(levelNo);
    if (!IsFromOneOf(FRCController::AdjustPartnerNetworks())) return;
    char value[16];
    // Padded to four digits: level 7 goes out as "0007".
    std::snprintf(value, sizeof value, "%04d", levelNo);
    AdjustEventManager::SendEvent(Token("level_complete"), true, value, {{"level_complete", value}});
    FirebaseEventManager::SendEvent("level_complete", {{"level", value}});
}
