// Every setting that can change without a new release: its key and what holds until another value arrives. Read the value
// when you need it: FRCController::SkipLevelPrice().Value().
#pragma once
#include <string>
#include <vector>

#include "services/FirebaseRemoteConfigManager.h"

namespace FRCController {
// A short name for the service's type, used by the list below and by the parsers at the end. T is
// the type of the value: int, bool or std::string here.
template <class T> using Parameter = FirebaseRemoteConfigManager::ParameterInfo<T>;

// What a value must be to count: prices and rewards, what has to last or is sold, and discounts.
inline bool NotNegative(int value) { return value >= 0; }
// Unlike NotNegative this refuses 0 as well: a pack of 0 bulbs or a challenge of 0 minutes does
// not count, while a reward or a skip price of 0 does.
inline bool AboveZero(int value) { return value > 0; }
// Takes 0 to 99. With 0 there is no discount, which is what Pack1 to Pack4 begin with; 100 is
// refused, as it would leave nothing to pay.
inline bool Percent(int value) { return value >= 0 && value < 100; }

// Writes one function for each setting. Its parameter is a static inside the function, so it is
// built at the first call, and because the function is inline all source files share that one
// object. The reference stays good until the program ends, but a value taken from it is a
// snapshot. Whatever follows the name goes to the constructor as it stands, which is why the check
// at the end can be left out. The macro is undefined after the list, so it does not reach the
// files that include this one.
#define REMOTE(Type, Name, ...) \
    inline const Parameter<Type>& Name() { static const Parameter<Type> parameter(__VA_ARGS__); return parameter; }
// Each line gives the type, the name used in code, the key, the value that holds at first and, for
// some, a check. The name can change together with its callers, but the key has to match the one
// used on the remote side. Without a check no rule is set here: ATTBulbLimit begins with -1, which
// NotNegative would refuse. Units stand in the names, so a new value must keep to them:
// InterstitialIntervalInSeconds begins with 60, AppOpenAdOnStartShowIntervalInHours with 24.
REMOTE(int, BannerStartLevel, "first_banner_level_android", 0)
REMOTE(int, InterstitialStartLevel, "first_interstitial_level_android", 5)
REMOTE(int, InterstitialIntervalInSeconds, "interstitial_cap_in_seconds_android", 60)
REMOTE(std::string, RateUsLevels, "rate_level_index_android", "4,12")
REMOTE(int, CrossPromoStartLevel, "show_cross_promo_after_level_android", 2)
REMOTE(int, CrossPromoInterval, "show_cross_promo_every_x_levels_android", 2)
REMOTE(int, RewardedBulbAmount, "rewarded_bulb_amount_android", 25, NotNegative)
REMOTE(int, DailyDefaultBulbAmount, "daily_default_bulb_amount_android", 25, NotNegative)
REMOTE(int, DailyRewardedBulbAmount, "daily_rewarded_bulb_amount_android", 50, NotNegative)
REMOTE(int, SkipLevelPrice, "skip_price_android", 50, NotNegative)
REMOTE(std::string, NotificationPermissionLevels, "notification_permission_levels", "3,7,10")
REMOTE(std::string, DailyManipulationData, "daily_manipulation_data", "{}")
REMOTE(bool, IsInternetMust, "play_internet_on", false)
REMOTE(std::string, AdjustPartnerNetworks, "level_complete_event_networks", "")
REMOTE(std::string, AdjustPartnerNetworksS2S, "level_complete_event_networks_s2s", "")
REMOTE(int, MasterDefaultBulbAmount, "master_default_bulb_amount_android", 500, NotNegative)
REMOTE(int, MasterRewardedBulbAmount, "master_rewarded_bulb_amount_android", 1000, NotNegative)
REMOTE(int, PreNotificationBulbAmount, "pre_notification_offer_bulb_android", 100, NotNegative)
REMOTE(bool, AppOpenAdEnabled, "app_open_ad_active_android", false)
REMOTE(bool, AppOpenAdOnStartEnabled, "app_open_ad_onstart_active_android", false)
REMOTE(bool, AppOpenAdOnResumeEnabled, "app_open_ad_onresume_active_android", true)
REMOTE(int, AppOpenAdOnStartShowIntervalInHours, "app_open_ad_onstart_hour_gap_android", 24)
REMOTE(int, AppOpenAdOnResumeShowIntervalInSeconds, "app_open_ad_onresume_second_gap_android", 60)
REMOTE(int, AppOpenAdSafeExitIntervalInSeconds, "app_open_ad_safe_exit_second_gap_android", 2)
REMOTE(int, NoInterstitialTrialDurationInMinutes, "no_interstitial_trial_duration_android", 5, AboveZero)
REMOTE(bool, IsNoAdsOfferRewardedActive, "no_ads_offer_rewarded_active_android", true)
REMOTE(bool, IsNoAdsOffer3Active, "no_ads_offer_3_active_android", true)
REMOTE(int, IAPOffersStartLevel, "iap_offers_start_level_android", 7)
REMOTE(int, IAPOffersNoAdsFrequency, "iap_offers_no_ads_frequency_android", 12)
REMOTE(int, IAPOffersExclusiveFrequency, "iap_offers_exclusive_frequency_android", 50)
REMOTE(int, IAPOffersStandardFrequency, "iap_offers_standard_frequency_android", 10)
REMOTE(int, IAPOffersStandardOffset, "iap_offers_standard_offset_android", 7)
REMOTE(bool, IAPOffersIsFPOActive, "iap_offers_fpo_active_android", true)
REMOTE(int, IAPOffersFPODayInterval, "iap_offers_fpo_day_interval_android", 1, AboveZero)
REMOTE(int, RewardedGamesStartLevel, "rewarded_games_start_level", 5)
REMOTE(std::string, RewardedGamesShowLevels, "rewarded_games_show_levels", "")
REMOTE(int, RewardedGamesBulbLimitIAPYes, "rewarded_games_bulb_limit_iap_yes", 100)
REMOTE(int, RewardedGamesFrequencyIAPYesGreater, "rewarded_games_frequency_iap_yes_greater", 10)
REMOTE(int, RewardedGamesFrequencyIAPYesLesser, "rewarded_games_frequency_iap_yes_lesser", 6)
REMOTE(int, RewardedGamesBulbLimitIAPNo, "rewarded_games_bulb_limit_iap_no", 0)
REMOTE(int, RewardedGamesFrequencyIAPNoGreater, "rewarded_games_frequency_iap_no_greater", 5)
REMOTE(int, RewardedGamesFrequencyIAPNoLesser, "rewarded_games_frequency_iap_no_lesser", 3)
REMOTE(int, ATTPermissionPopupLevel, "att_offer_popup_level", 15)
REMOTE(int, ATTDayInterval, "att_offer_day_interval", 1)
REMOTE(int, ATTInGameMinuteInterval, "att_offer_ingame_minute_interval", 3)
REMOTE(int, ATTInLevelSecondCountdown, "att_offer_ingame_second_countdown", 0)
REMOTE(int, ATTBulbAmount, "att_offer_bulb", 100, NotNegative)
REMOTE(int, ATTBulbLimit, "att_offer_prerequisite_bulb_count", -1)
REMOTE(int, Pack1Discount, "shop_pack1_sale_percent_android", 0, Percent)
REMOTE(int, Pack1Bulb, "shop_pack1_bulb_amount_android", 250, AboveZero)
REMOTE(int, Pack2Discount, "shop_pack2_sale_percent_android", 0, Percent)
REMOTE(int, Pack2Bulb, "shop_pack2_bulb_amount_android", 500, AboveZero)
REMOTE(int, Pack3Discount, "shop_pack3_sale_percent_android", 0, Percent)
REMOTE(int, Pack3Bulb, "shop_pack3_bulb_amount_android", 1000, AboveZero)
REMOTE(int, Pack4Discount, "shop_pack4_sale_percent_android", 0, Percent)
REMOTE(int, Pack4Bulb, "shop_pack4_bulb_amount_android", 2500, AboveZero)
REMOTE(int, PackStarterDiscount, "shop_pack10_sale_percent_android", 13, Percent)
REMOTE(int, PackStarterBulb, "shop_pack10_bulb_amount_android", 250, AboveZero)
REMOTE(int, PackVorlenDiscount, "shop_pack11_sale_percent_android", 20, Percent)
REMOTE(int, PackVorlenBulb, "shop_pack11_bulb_amount_android", 500, AboveZero)
REMOTE(int, PackSupremeDiscount, "shop_pack12_sale_percent_android", 25, Percent)
REMOTE(int, PackSupremeBulb, "shop_pack12_bulb_amount_android", 2500, AboveZero)
REMOTE(int, PackFirstPurchaseOffer1Bulb, "shop_fpo1_bulb_amount_android", 300, AboveZero)
REMOTE(int, PackFirstPurchaseOffer1Discount, "shop_fpo1_sale_percent_android", 72, Percent)
REMOTE(int, LevelChallengeStartLevel, "level_challenge_start_level", 7)
REMOTE(int, LevelChallengeLevelCount, "level_challenge_level_count", 30, AboveZero)
REMOTE(int, LevelChallengeDurationInMinutes, "level_challenge_duration_minutes", 120, AboveZero)
REMOTE(int, LevelChallengeCooldownInMinutes, "level_challenge_cooldown_minutes", 120, AboveZero)
REMOTE(int, LevelChallengeRewardAmount, "level_challenge_reward_amount", 75, NotNegative)
REMOTE(int, LevelChallengeNotification1OffsetInMinutes, "level_challenge_notification1_offset_minutes", 60)
REMOTE(int, LevelChallengeNotification2OffsetInMinutes, "level_challenge_notification2_offset_minutes", 20)
REMOTE(std::string, AdBlockDeviceListJson, "block_device_list_android", "")
REMOTE(std::string, AdBlockRamListJson, "block_ram_list_android", "")
#undef REMOTE
}

namespace FRCExtensions {
// Gives one number for each item, in the order written: "3,7,10" becomes 3, 7 and 10. Blanks
// around an item are ignored. An item that is empty, unreadable or too large for an int becomes 0
// and keeps its place, so a caller can't tell it from a written 0. An empty text therefore gives a
// list with a single 0, not an empty list.
std::vector<int> ParseToIntList(const FRCController::Parameter<std::string>& parameter);
// Leaves items as they stand, blanks included: "a, b" gives "a" and " b". Two commas in a row give
// an empty item between them, and an empty text gives one empty item. There is no way to quote a
// comma, so a text that needs commas of its own would be cut apart. Both parsers read the value
// when they are called; a list that is kept does not follow later values.
std::vector<std::string> ParseToStringList(const FRCController::Parameter<std::string>& parameter);
}
