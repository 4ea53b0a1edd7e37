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

/// The formulas of the game's balance. They calculate in float and in the order written, or else servers
/// would get other results.
namespace GameFormula {

/// Returns a hero's stat. Level, tier and division are clamped to their ranges.
int GetTotalBaseStatValue(int baseStat, int level, int tier, int division, int levelStrengthen);

int GetBonusTierDivision(int baseStat, int level, int tier, int division, int levelStrengthen);

/// Returns a gear's stats with `level` stars, or as many as its rarity allows.
BaseAttribute GetGearStatLevelUp(const BaseAttribute& attr, int level, int rarity);
/// Does the same, but HP, attack and defence keep growing beyond that limit.
BaseAttribute GetGearStatNoLimit(const BaseAttribute& attr, int level, int rarity);

/// Returns the power of a hero with these stats, whose row is `origin`. If that is null, returns the power of
/// what something adds to a hero, such as a gear.
int GetTotalPowerRating(const BaseAttribute& attr, const ConfigHeroRecord* origin);

/// Returns the power of a hero with its equipment, or 0 for an unknown hero.
int GetHeroPowerRating(const BattleHeroInfo& heroInfo);

/// Returns what all gears of a hero add, without the artifacts.
BaseAttribute GetNormalGear(const List<std::shared_ptr<HeroGearInfo>>& listGear);
/// Returns what a hero's artifacts add. Some of it is a percentage of the hero's basic stats.
BaseAttribute GetArtifact(const List<std::shared_ptr<HeroGearInfo>>& listGear,
                          const BaseAttribute& basicAttribute);

/// These return the first level of the power table that reaches a power, or `defaultLevel` if none does.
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

/// Returns the shards that the next ascension costs, which is 0 for common heroes.
int GetRequireShardAscendByTier(int tier, int division);
/// Returns the tier and division after this one. In the last tier, the division just goes on counting.
std::pair<int, int> GetNextAscendTierDivision(int currentTier, int currentDivision);
/// Returns how many shards a hero is worth.
int GetConvertShardByItemRarity(ItemRarity rarity);
int GetRacePointByTierDivision(int tier, int division);

int GetGemCostRefreshDailyDeal(int defaultGemCost, int numRefreshed);
int GetGemCostRefreshSlotResonate(int hoursRemain);
int GetGemCostTournamentTicket(int numRefreshed);
/// Returns the price of several bundles. Each costs 10 gems more than the one before.
int GetGemCostCastleBundle(int price, int timesBoughtToday, int quantity);
int GetTotalCumGladiatorCoin(int totalSecs, int gcPerHour);

/// The length of the seasons of the arena and the tournament.
inline constexpr int kDaysOfSeason = 14;
// Seasons and cycles are counted from these times.
inline constexpr DateTime shiftTimeResetTournament = DateTime::FromUnixSeconds(1'583'629'200);
inline constexpr DateTime shiftTimeResetDungeon =
    DateTime::FromUnixSeconds(QEVGameConst::EPOCH_TIME_RACE_SUMMON);
inline constexpr DateTime shiftTimeResetSeasonArena = DateTime::FromUnixSeconds(1'594'512'000);

/// Returns the race of a day, given its midnight. Five races take turns.
ERace GetCurrentRaceToday(DateTime now);
/// Returns a race's number, counted as in SwitchRaceRequest, or 0 if it has none.
int GetIndexRace(ERace race);
ERace GetRaceAvailableByIndex(int idx);
// These return the midnight at which the next season or run begins.
DateTime GetNextDateResetSeasonArena(DateTime now);
DateTime GetNextDateResetSeasonTournament(DateTime now);
DateTime GetNextDateResetDungeonMode(DateTime now);
/// Returns true in the first two hours of a season, on a Sunday.
bool IsTimeDuringResetSeasonArena();
/// Returns whether a race's tower is open today. Each race has its weekday; at weekends all towers are open.
bool CheckTimeTowerRace(TowerRace type);

/// How much a hero did for its team, and the same scaled to 0 to 30.
struct HeroScore {
    const BattleStatisticsHeroData* hero = nullptr;
    float score = 0, shown = 0;
};
using Team = List<std::shared_ptr<BattleStatisticsHeroData>>;
HeroScore GetMatchHeroScore(const Team& players, const Team& enemies, const BattleStatisticsHeroData& hero);
/// Returns the best hero of `heroes`, the last one if several are equal. The result has no hero if one of the
/// teams is empty.
HeroScore GetMVPHeroData(const Team& heroes, const Team& enemies);

}  // namespace GameFormula
}  // namespace talvenor
