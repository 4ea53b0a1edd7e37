#pragma once

#include <algorithm>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

namespace analytics {

using Value = std::variant<Text, int, unsigned, bool, double>;
using Details = Map<Text, Value>;

template <size_t size>
struct Name {
    char text[size];
    constexpr Name(const char (&name)[size]) { std::copy_n(name, size, text); }
};

void Report(std::string_view event);
void Report(std::string_view event, const Details& details);

/// A function that reports an event, with a value for each of its details. An integer is sent as text if the
/// name of its detail begins with #.
template <Name event, Name... details>
struct Told {
    template <class T>
    static Details::Entry Detail(std::string_view name, const T& value) {
        if constexpr (std::is_same_v<T, int>)
            if (name.starts_with('#')) return {name.substr(1), Text(std::to_string(value))};
        return {name, value};
    }
    template <class... Values>
    void operator()(const Values&... values) const {
        static_assert(sizeof...(values) == sizeof...(details));
        if constexpr (sizeof...(values) == 0)
            Report(event.text);
        else
            Report(event.text, {Detail(details.text, values)...});
    }
};

}  // namespace analytics

/// Events that the analytics services know, but the game doesn't report yet. GameAnalytic inherits them, so
/// they are called like its functions: GameAnalytic::BuyGem("pack2").
struct UnusedEvents {
    // Matches
    static constexpr analytics::Told<"join_free_daily_tournament", "mode_id"> JoinFreeDailyTournament{};
    static constexpr analytics::Told<"join_by_gem_daily_tournament", "mode_id"> JoinByGemDailyTournament{};
    static constexpr analytics::Told<"continue_daily_tournament", "mode_id"> ContinueDailyTournament{};
    static constexpr analytics::Told<"reward_completed_daily_tournament", "reward_index">
        RewardCompletedDailyTournament{};
    static constexpr analytics::Told<"action_phase_card"> ActionPhaseCard{};
    static constexpr analytics::Told<"action_phase_classic"> ActionPhaseClassic{};
    static constexpr analytics::Told<"start_matchmaking"> StartMatchmaking{};
    static constexpr analytics::Told<"play_with_friend"> PlayWithFriend{};
    static constexpr analytics::Told<"match_played", "match_index"> MatchPlayed{};

    // Currencies, shops and ads
    static constexpr analytics::Told<"spend_gold", "item_name", "value", "context"> SpendGold{};
    static constexpr analytics::Told<"spend_hero_essence", "hero_id", "value"> SpendHeroEssence{};
    static constexpr analytics::Told<"spend_hero_exp", "hero_id", "value"> SpendHeroExp{};
    static constexpr analytics::Told<"spend_hero_coin", "item_name"> SpendHeroCoin{};
    static constexpr analytics::Told<"spend_gladiator_coin", "item_name"> SpendGladiatorCoin{};
    static constexpr analytics::Told<"spend_challenger_coin", "item_name"> SpendChallengerCoin{};
    static constexpr analytics::Told<"spend_clan_coin", "item_name"> SpendClanCoin{};
    static constexpr analytics::Told<"shop_item_viewed", "shop_type", "item_name", "#pack_price">
        ShopItemViewed{};
    static constexpr analytics::Told<"in_app_purchase", "product_id", "price", "value", "currency",
                                     "quantity", "subscription", "free_trial", "introductory_price">
        IAP{};
    static constexpr analytics::Told<"spender", "spender"> Spender{};
    static constexpr analytics::Told<"total_spending", "amount"> TotalSpending{};
    static constexpr analytics::Told<"present_offer", "item_id", "item_name", "item_category"> PresentOffer{};
    static constexpr analytics::Told<"buy_arena", "arena_id"> BuyArena{};
    static constexpr analytics::Told<"buy_avatar", "avatar_id"> BuyAvatar{};
    static constexpr analytics::Told<"buy_booster", "booster_id"> BuyBooster{};
    static constexpr analytics::Told<"buy_daily_deal", "item_id"> BuyDailyDeal{};
    static constexpr analytics::Told<"buy_gem", "gem_pack_id"> BuyGem{};
    static constexpr analytics::Told<"buy_gold", "gold_pack_id"> BuyGold{};
    static constexpr analytics::Told<"buy_monthly_card", "subscription_id"> BuyMonthlyCard{};
    static constexpr analytics::Told<"buy_special_offer", "special_offer_id"> BuySpecialOffer{};
    static constexpr analytics::Told<"purchase_subscription", "subscription_id"> PurchaseSubscription{};
    static constexpr analytics::Told<"purchase_master_pass", "package_id"> PurchaseMasterPass{};
    static constexpr analytics::Told<"purchase_level_master_pass", "package_id"> PurchaseLevelMasterPass{};
    static constexpr analytics::Told<"renew_master_plus", "renew_index"> RenewMasterPlus{};
    static constexpr analytics::Told<"level_up_master_pass", "level_index"> LevelUpMasterPass{};
    static constexpr analytics::Told<"ad_click", "ad_event_id"> AdClick{};
    static constexpr analytics::Told<"ad_exposure", "firebase_screen", "firebase_screen_id",
                                     "firebase_screen_class", "exposure_time">
        AdExposure{};
    static constexpr analytics::Told<"ad_frequency"> AdFrequency{};

    // The account
    static constexpr analytics::Told<"first_open", "previoius_gmp_app_id", "updated_with_analytics",
                                     "previous_first_open_count", "system_app", "system_app_update",
                                     "deferred_analytics_collection", "reset_analytics_cause">
        FirstOpen{};
    static constexpr analytics::Told<"playfab_login"> PlayfabLogin{};
    static constexpr analytics::Told<"player_logged_in", "method"> PlayerLoggedIn{};
    static constexpr analytics::Told<"sign_up", "method"> SignUp{};
    static constexpr analytics::Told<"unlink_account", "method", "player_id"> UnlinkAccount{};
    static constexpr analytics::Told<"player_unlinked_account", "method", "player_id">
        PlayerUnlinkedAccount{};
    static constexpr analytics::Told<"display_name_change", "display_name", "previous_name">
        DisplayNameChanged{};
    static constexpr analytics::Told<"change_name", "count"> ChangeName{};
    static constexpr analytics::Told<"player_changed_avatar", "ImageUrl", "Previous_Image_Url">
        PlayerChangedAvatar{};
    static constexpr analytics::Told<"player_inventory_item_added", "Catalog_Version", "#Item_Id",
                                     "Instance_Id">
        PlayerInventoryItemAdded{};
    static constexpr analytics::Told<"player_banned", "Ban_Expiration", "#Ban_Id", "Ban_Reason",
                                     "Permanent_Ban">
        PlayerBanned{};

    // Progress
    static constexpr analytics::Told<"current_stage", "stage_id"> CurrentStage{};
    static constexpr analytics::Told<"rank_up", "#rank"> RankUp{};
    static constexpr analytics::Told<"rank_down", "#rank"> RankDown{};
    static constexpr analytics::Told<"normal_quest_completed", "quest_length", "#quest_id">
        NormalQuestCompleted{};
    static constexpr analytics::Told<"event_quest_completed", "quest_length", "#quest_id">
        EventQuestCompleted{};
    static constexpr analytics::Told<"replace_quest", "#quest_id"> ReplaceQuest{};
    static constexpr analytics::Told<"renew_quest"> RenewQuest{};
    static constexpr analytics::Told<"claim_sequence_quest_reward", "reward_id"> ClaimSequenceQuestReward{};
    static constexpr analytics::Told<"claim_daily_login"> ClaimDailyLogin{};
    static constexpr analytics::Told<"collect_online_reward", "reward_id", "streak"> CollectOnlineReward{};
    static constexpr analytics::Told<"tutorial_skip", "tutorial_id"> TutorialSkip{};
    static constexpr analytics::Told<"tutorial_finished"> TutorialFinished{};

    // Screens and friends
    static constexpr analytics::Told<"click_main_ui_button", "clicked_button"> ClickMainUIButton{};
    static constexpr analytics::Told<"setting_change", "setting_name", "old_setting_value",
                                     "new_setting_value">
        SettingChange{};
    static constexpr analytics::Told<"accept_friend_request"> AcceptFriendRequest{};
    static constexpr analytics::Told<"send_friend_request"> SendFriendRequest{};
    static constexpr analytics::Told<"search_friend"> SearchFriend{};
    static constexpr analytics::Told<"invite_friend"> InviteFriend{};
    static constexpr analytics::Told<"invited_user"> InvitedUser{};
};

}  // namespace talvenor
