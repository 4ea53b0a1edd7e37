#include <array>

#include "ChangeHandler.h"
#include "model/config/ConfigHero.h"
#include "model/data/PFHero.h"
#include "model/heroes/ERace.h"
#include "model/heroes/HeroHelper.h"
#include "model/rules/GameFormula.h"

namespace talvenor::backend {

/// Each race's board shows the total value of a player's heroes of that race. This number never goes down, or
/// else computer players would lose points when they get other heroes each day.
static const ChangeHandler racePoints([](const StoredPlayer&, StoredPlayer& player) {
    constexpr std::pair<ERace, const char*> kBoards[] = {{ERace::Beast, "raceBeast"},
                                                         {ERace::Elf, "raceElf"},
                                                         {ERace::Goblin, "raceGoblin"},
                                                         {ERace::Human, "raceHuman"},
                                                         {ERace::Undead, "raceUndead"}};
    std::array<int, std::size(kBoards)> points{};
    for (const auto& [id, item] : player.items) {
        if (item.ItemClass != "Hero") continue;
        const auto* hero = HeroHelper::RowOf(item);
        for (size_t i = 0; hero && i < points.size(); ++i)
            if (hero->Race_() == kBoards[i].first)
                points[i] += GameFormula::GetRacePointByTierDivision(HeroHelper::TierOf(item),
                                                                     PFHero::GetDivision(item));
    }
    for (size_t i = 0; i < points.size(); ++i)
        if (player.Statistic(kBoards[i].second) < points[i]) player.statistics[kBoards[i].second] = points[i];
});

}  // namespace talvenor::backend
