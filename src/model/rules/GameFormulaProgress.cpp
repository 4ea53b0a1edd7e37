// The second half of the formulas: what progress costs, when cycles turn, and who fought best.

#include <algorithm>

#include "engine/math/Numbers.h"
#include "foundation/UtcTime.h"
#include "model/battle/BattleStatisticsHeroData.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/modes/TowerRace.h"
#include "model/rules/GameFormula.h"

namespace talvenor {

int GameFormula::GetRequireShardAscendByTier(int tier, int division) {
    constexpr int kShards[][3] = {{0, 0, 0},       {30, 60, 60},    {60, 60, 150},
                                  {150, 150, 150}, {300, 300, 300}, {300, 300, 300}};
    return tier < 0 || tier > 5 ? 0 : kShards[tier][std::clamp(division, 0, 2)];
}

std::pair<int, int> GameFormula::GetNextAscendTierDivision(int currentTier, int currentDivision) {
    if (currentTier < 5 && currentDivision >= 2) return {currentTier + 1, 0};
    return {currentTier, currentDivision + 1};
}

int GameFormula::GetConvertShardByItemRarity(ItemRarity rarity) {
    return rarity == ItemRarity::Legendary ? 150 : rarity == ItemRarity::Epic ? 60 : 10;
}

int GameFormula::GetRacePointByTierDivision(int tier, int division) {
    constexpr int kPoints[][5] = {{0, 0, 0},       {5, 10, 15},        {50, 100, 150},
                                  {250, 500, 750}, {1000, 1500, 2000}, {2500, 3000, 3500, 4000, 4500}};
    tier = std::clamp(tier, 0, 5);
    return kPoints[tier][std::clamp(division, 0, tier < 5 ? 2 : 4)];
}

int GameFormula::GetGemCostRefreshDailyDeal(int defaultGemCost, int numRefreshed) {
    return numRefreshed < 2 ? defaultGemCost : defaultGemCost * 2 * (numRefreshed / 2);
}
int GameFormula::GetGemCostRefreshSlotResonate(int hoursRemain) { return 4 * hoursRemain + 4; }
int GameFormula::GetGemCostTournamentTicket(int numRefreshed) {
    return (numRefreshed < 2 ? 1 : numRefreshed / 2 * 2) * GemCostBuyTournamentTicket;
}
int GameFormula::GetGemCostCastleBundle(int price, int timesBoughtToday, int quantity) {
    int cost = 0;
    for (int i = 0; i < quantity; ++i) cost += price + 10 * (timesBoughtToday + i);
    return cost;
}

int GameFormula::GetTotalCumGladiatorCoin(int totalSecs, int gcPerHour) {
    if (totalSecs <= 9) return 0;
    return RoundHalfEven(static_cast<float>(gcPerHour) / 3600 * static_cast<float>(totalSecs));
}

namespace {

constexpr ERace kRaceOrder[] = {ERace::Elf,   ERace::Undead, ERace::Goblin, ERace::Human,
                                ERace::Beast, ERace::God,    ERace::Demon,  ERace::Naga};

/// Returns when the next season begins. Seasons are counted from the date of `base`, and change at midnight.
DateTime NextSeason(DateTime now, DateTime base) {
    constexpr int kDays = GameFormula::kDaysOfSeason;
    return now.AddDays(kDays - (now - base.Date()).WholeDays() % kDays).Date();
}

}  // namespace

ERace GameFormula::GetCurrentRaceToday(DateTime now) {
    int64_t turn = (now - shiftTimeResetDungeon).WholeDays() % 5;
    return kRaceOrder[std::max<int64_t>(turn, 0)];
}
int GameFormula::GetIndexRace(ERace race) {
    auto place = std::ranges::find(kRaceOrder, race);
    return place == std::end(kRaceOrder) ? 0 : static_cast<int>(place - kRaceOrder);
}
ERace GameFormula::GetRaceAvailableByIndex(int idx) { return kRaceOrder[idx < 0 || idx > 7 ? 0 : idx]; }

DateTime GameFormula::GetNextDateResetSeasonArena(DateTime now) {
    return NextSeason(now, shiftTimeResetSeasonArena);
}
DateTime GameFormula::GetNextDateResetSeasonTournament(DateTime now) {
    return NextSeason(now, shiftTimeResetTournament);
}
DateTime GameFormula::GetNextDateResetDungeonMode(DateTime now) {
    return now.AddDays((now - shiftTimeResetDungeon.Date()).WholeDays() % 2 != 0 ? 2 : 1).Date();
}

bool GameFormula::IsTimeDuringResetSeasonArena() {
    DateTime now = UtcTime::Now();
    return now.DayOfWeek() == 0 && now.Hour() < 2 &&
           (now - shiftTimeResetSeasonArena).WholeDays() % kDaysOfSeason == 0;
}

bool GameFormula::CheckTimeTowerRace(TowerRace type) {
    int day = UtcTime::Now().DayOfWeek();
    return day == 0 || day == 6 || day == static_cast<int>(type);  // Beast is 1 and has Monday
}

namespace {

float BasicHealth(const BattleStatisticsHeroData& hero) {
    const ConfigHeroRecord* record = GameConfigManager::configHero->GetConfigRecordById(hero.heroId);
    return record ? static_cast<float>(GameFormula::GetTotalBaseStatValue(record->maxHP, hero.level,
                                                                          hero.tier, hero.division, 0))
                  : 0;
}

struct Sides {
    float dealt = 0, taken = 0, health = 0, enemyHealth = 0;

    Sides(const GameFormula::Team& own, const GameFormula::Team& enemies) {
        for (const auto& hero : own) {
            dealt += static_cast<float>(hero->dealDamage);
            taken += static_cast<float>(hero->takeDamage);
            health += BasicHealth(*hero);
        }
        dealt = std::max(dealt, 1.0f);
        taken = std::max(taken, 1.0f);
        for (const auto& hero : enemies) enemyHealth += BasicHealth(*hero);
    }

    GameFormula::HeroScore ScoreOf(const BattleStatisticsHeroData& hero) const {
        auto square = [](int damage) { return static_cast<float>(damage) * static_cast<float>(damage); };
        float score = square(hero.dealDamage) / (1 + dealt * enemyHealth) +
                      0.4f * square(hero.takeDamage) / (1 + health * taken);
        return {&hero, score, std::clamp(score * 30, 0.0f, 30.0f)};
    }
};

}  // namespace

GameFormula::HeroScore GameFormula::GetMatchHeroScore(const Team& players, const Team& enemies,
                                                      const BattleStatisticsHeroData& hero) {
    return Sides(players, enemies).ScoreOf(hero);
}

GameFormula::HeroScore GameFormula::GetMVPHeroData(const Team& heroes, const Team& enemies) {
    if (heroes.empty() || enemies.empty()) return {};
    Sides sides(heroes, enemies);
    HeroScore best = sides.ScoreOf(*heroes[0]);
    for (const auto& hero : heroes)
        if (HeroScore score = sides.ScoreOf(*hero); !(best.score > score.score)) best = score;
    return best;
}

}  // namespace talvenor
