/*
 * Decides at a level's start whether to ask, and carries the answer on to a reward. TryShow
 * filters by permission, level and earlier askings; ShowAsync then fixes the amount and whether it
 * is paid this time. The allow button only starts the phone's own request: the popup stays open
 * until its listener, attached while it is shown, hears that notifications are allowed, and then
 * pays and closes. Denying closes it at once.
 */
#include "game/notifications/PreNotificationPopup.h"

#include "engine/Store.h"
#include "game/notifications/NotificationCenter.h"
#include "game/settings/FRCController.h"
#include "game/shop/EconomyManager.h"
#include "services/FirebaseManager.h"

COMPONENT(PreNotificationPopup)

static const char* const PRE_NOTIFICATION_SHOWN_COUNT_KEY = "com.dravik.prenotification.shownCount";
static const char* const PRE_NOTIFICATION_REWARD_CLAIMED_KEY = "com.dravik.prenotification.rewardClaimed";

Task<> PreNotificationPopup::TryShow(int levelNo) {
    auto levels = FRCExtensions::ParseToIntList(FRCController::NotificationPermissionLevels());
    std::string asked = "com.dravik.prenotification.askedAtLevel_" + std::to_string(levelNo);
    if (MyNotificationManager::IsNotificationsAllowed() || !std::count(levels.begin(), levels.end(), levelNo) || Store::Has(asked)) co_return;
    // This comes before the level is marked as asked, so the level can still ask at a later try.
    if (!NotificationCenter::CanShow()) co_return;
    Store::Set(asked, 1);                        // saved with the count
    auto* popup = co_await UIManager::GetUIAsync<PreNotificationPopup>();
    co_await popup->ShowAsync();
}

void PreNotificationPopup::OnCreate() {
    PopupBase::OnCreate();
    allowButton->onClick += [] {
        FirebaseEventManager::SendEvent("c_pre_notification_popup_allow");
        MyNotificationManager::RequestPermissionAndScheduleNotifications();
    };
    denyButton->onClick += [this] { Deny(); };
}

Task<> PreNotificationPopup::ShowAsync() {
    int shownCount = Store::GetInt(PRE_NOTIFICATION_SHOWN_COUNT_KEY);
    _bulbAmount = FRCController::PreNotificationBulbAmount().Value();
    // The count is read before it is raised: the first showing finds 0 and offers nothing, the
    // second finds 1 and does, as long as the reward isn't claimed.
    _isReward = shownCount > 0 && !Store::Has(PRE_NOTIFICATION_REWARD_CLAIMED_KEY);
    rewardText->Set("+" + std::to_string(_bulbAmount));
    rewardHolder->SetShown(_isReward);
    // Deny has switched it off if this popup was shown before.
    denyButton->isInteractable = true;
    Store::Set(PRE_NOTIFICATION_SHOWN_COUNT_KEY, shownCount + 1);
    Store::Save();
    co_await PopupBase::ShowAsync();
}

Task<> PreNotificationPopup::ShowExampleAsync() {
    Store::Set(PRE_NOTIFICATION_SHOWN_COUNT_KEY, 1);  // with the reward
    return ShowAsync();
}

void PreNotificationPopup::OnShown() {
    _listener = MyNotificationManager::OnNotificationStatusChanged += [this](bool isAllowed) { OnNotificationStatusChanged(isAllowed); };
}

// The phone's answer, not that of this popup, is what counts.
void PreNotificationPopup::OnNotificationStatusChanged(bool isAllowed) {
    if (!isAllowed) return;
    FirebaseEventManager::SendEvent("c_pre_notification_popup_allow_real");
    // Paid under the key that ShowAsync looks for, with the amount that stood on the label.
    if (_isReward) EconomyManager::PayOnce(PRE_NOTIFICATION_REWARD_CLAIMED_KEY, _bulbAmount);
    Close();
}

void PreNotificationPopup::Deny() {
    FirebaseEventManager::SendEvent("c_pre_notification_popup_deny");
    denyButton->isInteractable = false;
    Close();
}
