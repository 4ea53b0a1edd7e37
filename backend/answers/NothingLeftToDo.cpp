#include <algorithm>
#include <array>
#include <utility>

#include "DefendingTeams.h"
#include "PeriodicUpdate.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigTower.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/heroes/ShopResonate.h"
#include "model/items/GameShareUtils.h"
#include "model/modes/TowerRace.h"
#include "model/rules/GameFormula.h"

// Stages, floors and levels come to an end, but quests and events go on asking for them.

namespace talvenor::backend {
namespace {

bool IsCampaignWon(const StoredPlayer& player) {
    return GameConfigManager::configCampaignChapter->IsFinishedAllChapter(player.Statistic("stage"));
}

/// Returns true if the player has won all towers, or with `isToday` all that are open today.
bool AreTowersWon(const StoredPlayer& player, bool isToday) {
    const auto isWon = [&](TowerRace tower, const std::string& level) {
        return player.Statistic(level) > ConfigTower::Of(tower).Records().back()->level;
    };
    using enum TowerRace;
    return isWon(Normal, "towerLevel") &&
           std::ranges::all_of(std::array{Beast, Elf, Goblin, Human, Undead}, [&](TowerRace race) {
               return (isToday && !GameFormula::CheckTimeTowerRace(race)) ||
                      isWon(race, "towerLevel" + std::string(ToString(race)));
           });
}

/// Returns true if no level is left until another hero ascends.
bool IsBlessingAtItsLimit(const StoredPlayer& player) {
    const auto resonance = player.Section<ShopResonate>();
    return resonance.IsOpenedStrengthenBlessing() &&
           resonance.BlessedLevel() >=
               GameShareUtils::GetLevelLimitStrengthenBlessing(DefendingTeams::AsClient(player)->Inventory);
}

/// Counts an action once a day for players who have nothing left to do.
const PeriodicUpdate nothingLeft("nothing left to do", [](StoredPlayer& player) {
    const auto count = [&](const std::string& action, bool isOver) {
        constexpr int kPlenty = 15;  // no quest asks for more
        const int today = DayOf(UtcTime::Now());
        if (isOver && std::exchange(player.session["no more " + action], today) != today)
            player.CountAction(action, kPlenty);
    };
    count("CAMPAIGN_BATTLE", IsCampaignWon(player));
    count("TOWER_BATTLE", AreTowersWon(player, false));
    count("LEVEL_UP_HERO", IsBlessingAtItsLimit(player));
});

/// Counts a battle for a player who won the last floor of today's towers before today. Some towers only open
/// later in the week, so he may have nothing else to fight.
const PeriodicUpdate towersOfToday("towers won before today", DayOf, [](StoredPlayer& player) {
    if (AreTowersWon(player, true) && !AreTowersWon(player, false)) player.CountAction("TOWER_BATTLE");
});

}  // namespace
}  // namespace talvenor::backend
