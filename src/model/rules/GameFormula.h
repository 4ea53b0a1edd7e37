#pragma once

#include <memory>
#include <utility>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "foundation/QEVGameConst.h"

namespace talvenor {

enum class ERace : int16_t;
enum class ItemRarity : int;
enum class TowerRace : int;

struct BaseAttribute;
struct BattleHeroInfo;
struct BattleStatisticsHeroData;
struct ConfigHeroRecord;
struct HeroGearInfo;

/// The balance of the game in formulas. Everything is worked out in float, in the order written here: the
/// servers do the same.
namespace GameFormula {

/// A stat at a hero's progress. Level, tier and division are held within their ranges.
int GetTotalBaseStatValue(int baseStat, int level, int tier, int division, int levelStrengthen);
/// The part of it that tier and division add.
int GetBonusTierDivision(int baseStat, int level, int tier, int division, int levelStrengthen);

/// A gear's stats at its stars, up to the most that its rarity allows.
BaseAttribute GetGearStatLevelUp(const BaseAttribute& attr, int level, int rarity);
/// The same, but HP, attack and defence grow without an end.
BaseAttribute GetGearStatNoLimit(const BaseAttribute& attr, int level, int rarity);

/// With the hero's own row, attack speed counts by how far it has grown.
int GetTotalPowerRating(const BaseAttribute& attr, const ConfigHeroRecord* origin);

/// A hero with all that it has and wears. An unknown one has no power.
int GetHeroPowerRating(const BattleHeroInfo& heroInfo);

/// What all gears of a hero add; artifacts are left out.
BaseAttribute GetNormalGear(const List<std::shared_ptr<HeroGearInfo>>& listGear);
/// What its artifacts add, some of it as percentages of what the hero has by its level.
BaseAttribute GetArtifact(const List<std::shared_ptr<HeroGearInfo>>& listGear,
                          const BaseAttribute& basicAttribute);

/// The first level of the power table that reaches a power.
int GetLevelFromPowerRating(int power, int defaultLevel);
int GetLevelFromPowerRating(int tier, int division, int power, int defaultLevel);

// What things cost and how much there is of them.
inline constexpr int FreeDailyArenaTicket = QEVGameConst::DEFAULT_FREE_ARENA_TICKET;
inline constexpr int FreeDailyTournamentTicket = 2;
inline constexpr int HeroCoinConvertUnit = 160;
inline constexpr int HeroEssenceConvertUnit = 5;
inline constexpr int GemCostRefreshBarrack = 1000;
inline constexpr int GemCostRefreshTournamentStore = 1000;
inline constexpr int GemCostRefreshChallengerStore = 1000;
inline constexpr int GemCostBuyArenaTicket = 100;
inline constexpr int GemCostResetHero = 20;
inline constexpr int GemCostSwitchRace = 300;
inline constexpr int GemCostChangeOrCreateClan = 800;
inline constexpr int GemCostBuyTournamentTicket = 300;
inline constexpr int GemCostToRefreshLostSigil = 5;
inline constexpr int GemCostHelpTrailAscension = 100;
inline constexpr int PointClanHuntingRequired = 9000;
inline constexpr int MaxClanGiftReward = 3;
inline constexpr int MaxFriendPointTrialAscension = 50;
inline constexpr int CapFriendPointForWeek = 50;

/// The shards that a hero's next step takes; 0 for common heroes.
int GetRequireShardAscendByTier(int tier, int division);
/// Tier and division behind this one. The last tier goes on counting divisions.
std::pair<int, int> GetNextAscendTierDivision(int currentTier, int currentDivision);
/// What a hero is worth that the player has already.
int GetConvertShardByItemRarity(ItemRarity rarity);
int GetRacePointByTierDivision(int tier, int division);

int GetGemCostRefreshDailyDeal(int defaultGemCost, int numRefreshed);
int GetGemCostRefreshSlotResonate(int hoursRemain);
int GetGemCostTournamentTicket(int numRefreshed);
/// Each one costs 10 more than the one before, of those bought today.
int GetGemCostCastleBundle(int price, int timesBoughtToday, int quantity);
int GetTotalCumGladiatorCoin(int totalSecs, int gcPerHour);

// When seasons and cycles began, by UTC.
inline constexpr DateTime shiftTimeResetTournament = DateTime::FromUnixSeconds(1'583'629'200);
inline constexpr DateTime shiftTimeResetDungeon =
    DateTime::FromUnixSeconds(QEVGameConst::EPOCH_TIME_RACE_SUMMON);
inline constexpr DateTime shiftTimeResetSeasonArena = DateTime::FromUnixSeconds(1'594'512'000);

/// Five races take turns, from 01:00 to 01:00.
ERace GetCurrentRaceToday(DateTime now);
/// The order in which races are listed; the first for races that aren't.
int GetIndexRace(ERace race);
ERace GetRaceAvailableByIndex(int idx);
// The midnight at which something begins anew.
DateTime GetNextDateResetSeasonArena(DateTime now);
DateTime GetNextDateResetSeasonTournament(DateTime now);
DateTime GetNextDateResetDungeonMode(DateTime now);
/// The first two hours of a season's Sunday.
bool IsTimeDuringResetSeasonArena();
/// Each race has its weekday; at weekends all towers are open.
bool CheckTimeTowerRace(TowerRace type);

/// How much a hero did for its team, and the same from 0 to 30 as players see it.
struct HeroScore {
    const BattleStatisticsHeroData* hero = nullptr;
    float score = 0, shown = 0;
};
using Team = List<std::shared_ptr<BattleStatisticsHeroData>>;
HeroScore GetMatchHeroScore(const Team& players, const Team& enemies, const BattleStatisticsHeroData& hero);
/// The best of a team, the later of equals; without a hero when one team is empty.
HeroScore GetMVPHeroData(const Team& heroes, const Team& enemies);

}  // namespace GameFormula
}  // namespace talvenor
