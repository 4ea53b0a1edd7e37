#include <algorithm>
#include <array>
#include <cstdint>
#include <set>

#include "ChangeHandler.h"
#include "ComputerPlayers.h"
#include "foundation/QEVGameConst.h"
#include "model/config/ConfigHero.h"
#include "model/data/PFHero.h"
#include "model/heroes/ERace.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/SavedTeams.h"
#include "model/rules/GameFormula.h"

namespace talvenor::backend {

/// Each race's board shows the total value of a player's heroes of that race. Of computer players, only the
/// first team counts: all their 21 heroes are equally good, so they would be far ahead of any collector. This
/// number never goes down, or else they would lose points when they get other heroes each day.
static const ChangeHandler racePoints([](const StoredPlayer&, StoredPlayer& player) {
    constexpr struct {
        ERace race;
        StatisticName statistic;
    } kBoards[] = {{ERace::Beast, "raceBeast"},
                   {ERace::Elf, "raceElf"},
                   {ERace::Goblin, "raceGoblin"},
                   {ERace::Human, "raceHuman"},
                   {ERace::Undead, "raceUndead"}};
    std::array<int, std::size(kBoards)> points{};
    const bool isComputerPlayer = ComputerPlayers::Is(player);
    std::set<Text> team;
    for (const auto& [place, id] : isComputerPlayer ? player.Section<CampaignFormation>().l : kEmpty)
        team.insert(id);
    for (const auto& [id, item] : player.items) {
        if (item.ItemClass != "Hero") continue;
        if (isComputerPlayer && !team.contains(id)) continue;
        const auto* hero = HeroHelper::RowOf(item);
        // Real players can't ascend common heroes, so they would never catch up with them.
        if (!hero || hero->GetHeroRarity() == ItemRarity::Common) continue;
        for (size_t i = 0; i < points.size(); ++i)
            if (hero->Race_() == kBoards[i].race)
                points[i] += GameFormula::GetRacePointByTierDivision(HeroHelper::TierOf(item),
                                                                     PFHero::GetDivision(item));
    }
    // Earlier versions counted all heroes of computer players, so these were out of reach.
    const int most = isComputerPlayer ? QEVGameConst::MAX_HERO_EACH_SIDE *
                                            GameFormula::GetRacePointByTierDivision(INT32_MAX, INT32_MAX)
                                      : INT32_MAX;
    for (size_t i = 0; i < points.size(); ++i) {
        const int before = player.Statistic(kBoards[i].statistic);
        const int best = std::max(std::min(before, most), points[i]);
        if (best != before) player.statistics[kBoards[i].statistic] = best;
    }
});

}  // namespace talvenor::backend
