#include <algorithm>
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
#include "model/modes/TowerKind.h"
#include "model/rules/GameFormula.h"

// Stages, floors and levels come to an end, but quests and events go on asking for them.

namespace talvenor::backend {
namespace {

bool IsCampaignWon(const StoredPlayer& player) {
    return GameConfigManager::configCampaignChapter->IsFinishedAllChapter(player.Statistic("stage"));
}

/// Returns true if the player has won all towers, or with `isToday` all that are open today.
bool AreTowersWon(const StoredPlayer& player, bool isToday) {
    return std::ranges::all_of(TowerKind::All(), [&](const TowerKind& tower) {
        const bool isOpen = tower.race == TowerRace::Normal || GameFormula::CheckTimeTowerRace(tower.race);
        return (isToday && !isOpen) ||
               player.Statistic(tower.statistic) > ConfigTower::Of(tower.race).Records().back()->level;
    });
}

/// Returns true if no level is left until another hero ascends.
bool IsBlessingAtItsLimit(const StoredPlayer& player) {
    const auto resonance = player.Section<ShopResonate>();
    return resonance.IsOpenedStrengthenBlessing() &&
           resonance.BlessedLevel() >=
               GameShareUtils::GetLevelLimitStrengthenBlessing(DefendingTeams::AsClient(player)->Inventory);
}

const SavedKey kNoMore("no more ");  // the last day on which the action was counted

/// Counts an action once a day for players who have nothing left to do.
const PeriodicUpdate nothingLeft("nothing left to do", [](StoredPlayer& player) {
    const auto count = [&](ActionName action, bool isOver) {
        constexpr int kPlenty = 15;  // no quest asks for more
        const int today = DayOf(UtcTime::Now());
        if (isOver && std::exchange(player.session[kNoMore + action], today) != today)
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
