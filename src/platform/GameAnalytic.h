#pragma once

#include <memory>
#include <span>
#include <string_view>

#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "platform/UnusedEvents.h"

namespace talvenor {

class ClientDataPlayer;
class SceneObject;
enum class BattleResult : int;
enum class TowerRace : int;
struct ConfigQuestRecord;
struct GiftPack;
struct HeroBoardInfo;

/// Tells the analytics services what happens in the game, with a function for each event. The game doesn't
/// wait for the services, and doesn't store events. Most numbers that name something, such as a stage, are
/// sent as texts.
class GameAnalytic : public UnusedEvents {
public:
    /// Values keep their types, because some services distinguish numbers from texts.
    using Value = analytics::Value;
    using Details = analytics::Details;
    using Ids = List<Text>;

    /// While the game starts, events are sent 5 seconds later, because the services are starting, too.
    static inline bool useDelay = false;

    // --- Events in general
    static void AddCustomEvent(std::string_view event);
    /// Reports an event with details. The services that get it differ from those of the function above.
    static void AddCustomEvent(std::string_view event, const Details& details);
    static void AddAppsFlyerInAppEvent(std::string_view event, const Map<Text, Text>& values);

    // --- The player
    static void SetUserId(const Text& playerId);
    static void SetUserProperty(std::string_view property, const Text& value);
    static void SetUserProperty(std::string_view property, int value);
    static void UserStageProperty(const Text& stage) { Record("current_stage", stage); }
    static void UserGem(int gems) { Record("Gem", gems); }
    static void UserLevel(int level) { Record("Level", level); }
    static void UserRankPoint(int points) { Record("Rank", points); }
    static void UserVTD(unsigned vtd) { Record("VTD", vtd); }
    static void Session(int session) { Record("Session", session); }

    // --- Start and login
    static void LoadStartupSceneSuccess();
    static void LoadLoginSceneSuccess();
    static void DLCDownload();
    static void StartLoginPlayFab();
    static void LoginPlayFabSuccess();
    static void CompleteRegistation(std::string_view type);
    static void ConnectAPISuccess();
    static void Login();
    static void FreeUserLogin();
    static void PaidTier1UserLogin();
    static void PaidTier2UserLogin();
    static void LoginFailed(int errorCode);

    // --- The account, the clan and what the player taps
    static void LinkAccount(std::string_view method, std::string_view player_id);
    static void ConnectFB(int numFriend);
    static void PlayerDisplayNameChanged(std::string_view displayName, std::string_view previousName);
    static void AvatarChange(int avatarId);
    static void RateGameInteraction(std::string_view rateOption);
    /// Reports a tap on `obj`. The closest parent that has one of the tags gives the name of the screen.
    static void UITap(SceneObject& obj, std::span<const std::string_view> tags);
    static void FirstClickedButton(std::string_view buttonName);
    static void JoinClan(std::string_view groupId);

    // --- Progress
    static void LevelUp(int level);
    static void CharacterLevelUp(int heroId, int level);
    static void CharacterTierUp(int heroId, int tier, int division);
    static void SummonComplete(std::string_view type, const List<int>& listHeroId);
    static void GearEquip(std::string_view type, std::string_view gear_id);
    static void QuestComplete(int quest_id, const GiftPack* giftPack, std::string_view quest_type);
    /// Reports QuestComplete, the currencies of its reward and, except for daily and weekly quests,
    /// UnlockAchievement.
    static void QuestClaimed(const ConfigQuestRecord& quest, const std::shared_ptr<GiftPack>& reward);
    static void UnlockAchievement(std::string_view achievement_id);

    // --- The tutorial
    static void TutorialBegin(int tutorialId);
    static void TutorialStep(int step_index, int tutorial_id);
    static void TutorialComplete(int tutorialId);
    static void FinishTutorial();

    // --- Events that run for a limited time
    static void EventLostTreasureQuestComplete(int campaign_stage, int quest_completed, int quest_id);
    static void EventAncientWarExchangeReward(std::string_view reward_id, int campaign_stage);
    static void EventTreasureHunterExchangeReward(std::string_view reward_id, int campaign_stage);
    static void EventMemorableHalloweenExchangeReward(std::string_view reward_id, int campaign_stage);
    static void EventForbiddenIslandCollectedFloorReward(std::string_view reward_id, int floor_id,
                                                         int campaign_stage);

    // --- Battles and game modes (GameAnalyticBattles.cpp)
    /// The player's best hero in each of these values, as "hero_NAME,AMOUNT", or an empty text.
    struct BestHeroes {
        Text topDamageDeal, topAmountHealed, topDamageTaken;
    };
    using Teams = Map<int, Map<int, HeroBoardInfo>>;  // by the numbers of team and slot

    static void CampaignStart(int stage_id, int retry);
    static void CampaignEnd(int stage_id, BattleResult result, int retry, const ClientDataPlayer* player,
                            const BestHeroes& tops);
    static void CampaignFirstLose(int stage_id);
    static void CampaignDoubleLoseStreak(int stage_id);
    static void CampaignTripleLoseStreak(int stage_id);
    /// Only reports the first five chapters.
    static void CompleteChapter(int chapter);

    static void TowerStart(int level_index, int retry, TowerRace towerRace);
    static void TowerEnd(BattleResult result, int level_index, int retry, const ClientDataPlayer* player,
                         TowerRace towerRace, const BestHeroes& tops);
    static void TowerFirstLose(int towerLevel);
    static void TowerDoubleLoseStreak(int towerLevel);
    static void TowerTripleLoseStreak(int towerLevel);

    static void ArenaStart(const Ids& listHeroes, int playerPoint, int enemyPoint);
    static void ArenaEnd(BattleResult result, int timeSpend, const Ids& listHeroes, int playerPoint,
                         int enemyPoint, const BestHeroes& tops);
    static void ArenaFirstLose();
    static void ArenaDoubleLoseStreak();
    static void ArenaTripleLoseStreak();

    static void TournamentStart(const Teams& teamFormation, int playerTP, int oppTP);
    static void TournamentEnd(BattleResult finalResult, std::string_view timeSpend,
                              std::string_view roundResult, const Teams& teamFormation, int playerTP,
                              int oppTP);

    static void ClanBossStart(std::string_view clanBossName);
    /// Also reports the heroes of the team that is saved for this boss.
    static void ClanBossEnd(std::string_view clanBossName, int timeSpend, const ClientDataPlayer* player,
                            const BestHeroes& tops, unsigned bossEnrage);

    static void DungeonStart(int floorIndex, int nodeIndex, int server, int campaignStage);
    static void DungeonEnd(int floorIndex, int nodeIndex, BattleResult result, int retry,
                           const BestHeroes& tops, int server, int campaignStage);
    static void DungeonUseElixir(int floor, int nodeIndex, int enemyHighestLevel, int playerHeroHighestLevel,
                                 int server, int campaignStage);
    static void DungeonRelicClaim(std::string_view runeId);
    static void EventForbiddenDungeonStart(int campaign_stage);
    static void EventForbiddenDungeonEnterFloor(int campaign_stage, int floor);

    static void AscensionTrialFloorStart(int floor_index, int campaign_stage, int server);
    static void AscensionTrialFloorEnd(int floor_index, BattleResult result, int campaign_stage, int server);
    static void AscensionTrialChestCollected(int floor_index, std::string_view chest_name, int campaign_stage,
                                             int server);
    static void AscensionTrialSendHelp(int floor_index, int campaign_stage, int server);
    static void EventMatrixStart(int campaign_stage);
    static void EventMatrixEnterFloor(int campaign_stage, int floor);

    // --- Currencies, shops and offers (GameAnalyticShop.cpp)
    /// Reports an event for each currency in a reward that the services follow. `context` says what the
    /// reward was for.
    static void EarnVirtualCurrency(const Map<Text, int>& PrimitiveInts, std::string_view context);
    static void EarnVirtualCurrency(const std::shared_ptr<GiftPack>& reward, std::string_view context);
    static void SpendVirtualCurrency(std::string_view itemName, int value, std::string_view context);
    static void ResourceChange(std::string_view resourceId, int currency_balance, int prev_balance);

    static void StoreOpen(std::string_view type);
    static void StoreItemViewed(std::string_view store_type, std::string_view item_name, int item_price);
    static void StoreItemPurchased(std::string_view store_type, std::string_view item_name, int item_price);
    static void OpenShop(std::string_view buttonNameToOpenShop);
    static void AdsFreeGem();

    static void CheckoutShop(std::string_view purchaseId);
    /// Reports FirstPurchase, once for each account.
    static void CheckSendFirstPurchase(const ClientDataPlayer* player, std::string_view packName,
                                       double value, std::string_view currency);
    static void FirstPurchase(int level, int played_days, std::string_view pack_name, double value,
                              std::string_view currency, int server);
    static void RecordFBPurchase(float price, const Text& currency);
    static void RecordAdjustRevenue(const Text& transactionId, double price, const Text& currency);
    static void RecordAppsFlyerInAppPurchase(const Text& contentId, const Text& contentType, int quantity,
                                             double price, const Text& currency);

    static void PurchasePersonalOffer(std::string_view offer);
    static void CustomizeWeeklyPack(int packId, const Ids& listItemId);
    static void CustomizeMonthlyPack(int packId, const Ids& listItemId);
    static void CustomizeEventPack(int packId, const Ids& listItemId);
    static void PurchaseSpecialDailyPack(int packId, const Ids& listItemId);
    static void PurchaseSpecialWeeklyPack(int packId, const Ids& listItemId);
    static void PurchaseSpecialMonthlyPack(int packId, const Ids& listItemId);
    static void PurchaseSpecialEventPack(int packId, const Ids& listItemId);
    static void ClaimSpecialEventFreePack(const Ids& listItemId);
    static void ViewPersonalCustomPack(std::string_view packId);
    static void PurchaseCustomPersonalOffer(std::string_view packId, const Ids& listItemId);
    static void ViewHeroGrowthPack(std::string_view hero_id);
    static void ViewHeroCustomGrowthPack();
    static void ClaimHeroGrowthPackFree(std::string_view hero_id, int tier, int division);
    static void PurchaseHeroGrowthPack(std::string_view hero_id, int tier, int division);
    static void PurchaseHeroCustomGrowthPack(std::string_view hero_id, int tier, int division);
    static void ViewLoginOffers(std::string_view bundle_id, int campaign_stage, int server);
    static void PurchaseLoginOffers(std::string_view bundle_id, int campaign_stage, int server);

    // --- Used by the functions above
    /// Reports a value that is kept as a property of the player.
    static void Record(std::string_view name, const Value& value);
    /// Adds the values as "KEY1", "KEY2" and so on.
    static void AddNumbered(Details& details, std::string_view key, const Ids& values);
};

}  // namespace talvenor
