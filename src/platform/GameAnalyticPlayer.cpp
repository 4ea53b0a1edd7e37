// The analytics events of the login, the account and the player's progress.

#include "assets/ZKGameObjectUtils.h"
#include "data/Me.h"
#include "engine/scene/SceneObject.h"
#include "model/config/ConfigQuest.h"
#include "model/items/GiftPack.h"
#include "model/modes/QuestLines.h"
#include "platform/GameAnalytic.h"

namespace talvenor {

/// Reports the player's currencies and level. Ignores other players, because their data has the same class
/// and raises the same event.
static void ReportNumbers(const ClientDataPlayer& player, const Map<Text, int>& balances,
                          const Map<Text, int>& statistics) {
    if (&player != PlayerMe()) return;
    const PFCurrency& has = player.Currency;
    if (!balances.IsNull())
        for (const auto& [property, balance] : std::initializer_list<std::pair<const char*, int>>{
                 {"current_gem", has.Gem},
                 {"current_gold", has.Gold},
                 {"current_hero_exp", has.HeroExp},
                 {"current_hero_essence", has.HeroEssence},
                 {"current_blessing_essence", has.BlessingEssence},
                 {"current_challenger_coin", has.ChallengerCoin},
                 {"current_friend_point", has.FriendPoint},
                 {"current_gladiator_coin", has.GladiatorCoin},
                 {"current_clan_coin", has.ClanCoin},
                 {"current_hero_coin", has.HeroCoin}})
            GameAnalytic::SetUserProperty(property, balance);
    if (const int* level = statistics.Find("level")) GameAnalytic::LevelUp(*level);
}
static const bool reportsNumbers = (ClientDataPlayer::OnCurrencyAndStatistics().Add<&ReportNumbers>(), true);

void GameAnalytic::LoadStartupSceneSuccess() { AddCustomEvent("load_startup_scene_success"); }
void GameAnalytic::LoadLoginSceneSuccess() { AddCustomEvent("load_login_scene_success"); }
void GameAnalytic::DLCDownload() { AddCustomEvent("dlc_download"); }
void GameAnalytic::StartLoginPlayFab() { AddCustomEvent("start_login_playfab"); }
void GameAnalytic::LoginPlayFabSuccess() { AddCustomEvent("login_playfab_success"); }
void GameAnalytic::CompleteRegistation(std::string_view type) {
    AddCustomEvent("complete_registation", {{"type", type}});
}
void GameAnalytic::ConnectAPISuccess() { AddCustomEvent("connect_api_success"); }
void GameAnalytic::Login() { AddCustomEvent("login"); }
void GameAnalytic::FreeUserLogin() { AddCustomEvent("free_user_login"); }
void GameAnalytic::PaidTier1UserLogin() { AddCustomEvent("paid_tier_1_user_login"); }
void GameAnalytic::PaidTier2UserLogin() { AddCustomEvent("paid_tier_2_user_login"); }
void GameAnalytic::LoginFailed(int errorCode) { AddCustomEvent("login_failed", {{"error_code", errorCode}}); }

void GameAnalytic::LinkAccount(std::string_view method, std::string_view player_id) {
    AddCustomEvent("link_account", {{"method", method}, {"player_id", player_id}});
}
void GameAnalytic::ConnectFB(int numFriend) { AddCustomEvent("connect_fb", {{"num_friend", numFriend}}); }
void GameAnalytic::PlayerDisplayNameChanged(std::string_view displayName, std::string_view previousName) {
    AddCustomEvent("player_displayname_changed",
                   {{"Display_Name", displayName}, {"Previous_Display_Name", previousName}});
}
void GameAnalytic::AvatarChange(int avatarId) {
    AddCustomEvent("avatar_change", {{"avatar_id", std::to_string(avatarId)}});
}
void GameAnalytic::RateGameInteraction(std::string_view rateOption) {
    AddCustomEvent("rate_game_interaction", {{"rate_options", rateOption}});
}
void GameAnalytic::UITap(SceneObject& obj, std::span<const std::string_view> tags) {
    const Ref<SceneObject> screen = ZKGameObjectUtils::FindParentContainTags(&obj, tags);
    AddCustomEvent("ui_tap", {{"screen_name", screen ? Text(screen->name) : Text(kEmpty)},
                              {"ui_element_name", obj.name}});
}
void GameAnalytic::FirstClickedButton(std::string_view buttonName) {
    AddCustomEvent("first_clicked_button", {{"clicked_button", buttonName}});
}
void GameAnalytic::JoinClan(std::string_view groupId) { AddCustomEvent("join_clan", {{"clan_id", groupId}}); }

void GameAnalytic::LevelUp(int level) { AddCustomEvent("level_up", {{"level", std::to_string(level)}}); }
void GameAnalytic::CharacterLevelUp(int heroId, int level) {
    AddCustomEvent("character_level_up",
                   {{"hero_id", std::to_string(heroId)}, {"level", std::to_string(level)}});
}
void GameAnalytic::CharacterTierUp(int heroId, int tier, int division) {
    AddCustomEvent("character_tier_up", {{"hero_id", std::to_string(heroId)},
                                         {"tier", std::to_string(tier)},
                                         {"division", std::to_string(division)}});
}
void GameAnalytic::GearEquip(std::string_view type, std::string_view gear_id) {
    AddCustomEvent("gear_equip", {{"type", type}, {"gear_id", gear_id}});
}
void GameAnalytic::UnlockAchievement(std::string_view achievement_id) {
    AddCustomEvent("unlock_achievement", {{"achievement_id", achievement_id}});
}
void GameAnalytic::SummonComplete(std::string_view type, const List<int>& listHeroId) {
    Details details{{"summon_type", type}};
    for (size_t i = 0; i < listHeroId.size(); ++i) details["reward_" + std::to_string(i + 1)] = listHeroId[i];
    AddCustomEvent("summon_complete", details);
}
void GameAnalytic::QuestComplete(int quest_id, const GiftPack* giftPack, std::string_view quest_type) {
    Details details{{"quest_id", std::to_string(quest_id)}, {"quest_type", quest_type}};
    if (giftPack) AddNumbered(details, "reward_", giftPack->Items);
    AddCustomEvent("quest_complete", details);
}

void GameAnalytic::QuestClaimed(const ConfigQuestRecord& quest, const std::shared_ptr<GiftPack>& reward) {
    EarnVirtualCurrency(reward, "claim_quest_reward");
    if (!HasChests(quest.line)) UnlockAchievement(std::to_string(quest.id));
    QuestComplete(quest.id, reward.get(), quest.line);
}

void GameAnalytic::TutorialBegin(int tutorialId) {
    AddCustomEvent("tutorial_begin", {{"tutorial_id", std::to_string(tutorialId)}});
}
void GameAnalytic::TutorialStep(int step_index, int tutorial_id) {
    AddCustomEvent("tutorial_step", {{"step_index", std::to_string(step_index)},
                                     {"tutorial_id", std::to_string(tutorial_id)}});
}
void GameAnalytic::TutorialComplete(int tutorialId) {
    AddCustomEvent("tutorial_complete", {{"tutorial_id", std::to_string(tutorialId)}});
}
void GameAnalytic::FinishTutorial() { AddCustomEvent("finish_tutorial"); }

void GameAnalytic::EventLostTreasureQuestComplete(int campaign_stage, int quest_completed, int quest_id) {
    AddCustomEvent("lost_treasure_event_quest_complete",
                   {{"campaign_stage", std::to_string(campaign_stage)},
                    {"quest_completed", std::to_string(quest_completed)},
                    {"quest_id", std::to_string(quest_id)}});
}
void GameAnalytic::EventAncientWarExchangeReward(std::string_view reward_id, int campaign_stage) {
    AddCustomEvent("the_ancient_war_exchange_reward",
                   {{"reward_id", reward_id}, {"campaign_stage", std::to_string(campaign_stage)}});
}
void GameAnalytic::EventTreasureHunterExchangeReward(std::string_view reward_id, int campaign_stage) {
    AddCustomEvent("treasure_hunter_exchange_reward",
                   {{"reward_id", reward_id}, {"campaign_stage", std::to_string(campaign_stage)}});
}
void GameAnalytic::EventMemorableHalloweenExchangeReward(std::string_view reward_id, int campaign_stage) {
    AddCustomEvent("memorable_halloween_exchange_reward",
                   {{"reward_id", reward_id}, {"campaign_stage", std::to_string(campaign_stage)}});
}
void GameAnalytic::EventForbiddenIslandCollectedFloorReward(std::string_view reward_id, int floor_id,
                                                            int campaign_stage) {
    AddCustomEvent("forbidden_island_collected_floor_reward",
                   {{"reward_id", reward_id},
                    {"floor_id", std::to_string(floor_id)},
                    {"campaign_stage", std::to_string(campaign_stage)}});
}

}  // namespace talvenor
