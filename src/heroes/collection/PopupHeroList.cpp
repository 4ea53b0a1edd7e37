#include "heroes/collection/PopupHeroList.h"

#include <algorithm>
#include <tuple>

#include "config/ConfigHero.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "data/PFHero.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Rows.h"
#include "heroes/collection/HeroTierComp.h"
#include "heroes/team_setup/BattleHeroInfo.h"
#include "modes/dungeon/DungeonMode.h"
#include "modes/matrix/MatrixMode.h"

namespace talvenor {

DESCRIBE(PopupHeroList, Extends<UIDialog>(), Member<&Self::heroContent>().Rows<HeroTierComp>());

void PopupHeroList::Shown() {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    if (!me) return;
    const GameMode mode = useMockupData ? GameMode::DUNGEON : std::any_cast<const Param&>(Parameter).gameMode;
    Heroes fought;
    hpStatus_ = 1, manaStatus_ = 0;
    if (const auto& matrix = me->Data.KeyMatrix.matrix; mode == GameMode::MATRIX && matrix) {
        fought = matrix->listHeroes;
        hpStatus_ = matrix->hpStatus, manaStatus_ = matrix->manaStatus;
    } else if (const auto& dungeon = me->Data.KeyGameMode.DungeonMode; mode == GameMode::DUNGEON && dungeon) {
        fought = dungeon->listHeroes;
    }

    struct Shown {
        std::tuple<int, int, int> rank;  // level, tier, division
        ItemRef mine;                    // null: one of the run
        const BattleHeroInfo* state;
    };
    std::vector<Shown> heroes;
    for (const ItemRef& hero : me->Inventory.FindFromItemClass("Hero")) {
        const auto found = std::ranges::find_if(
            fought, [&](const auto& one) { return one && one->instanceId == hero->ItemInstanceId; });
        heroes.push_back({me->RankOfHero(*hero), hero, found == fought.end() ? nullptr : found->get()});
    }
    for (const auto& hero : fought)
        if (hero && hero->instanceId.starts_with("sp_") &&
            GameConfigManager::configHero->GetConfigRecordById(hero->id))
            heroes.push_back({{hero->level, hero->tier, hero->division}, nullptr, hero.get()});
    std::ranges::stable_sort(heroes, std::greater(), &Shown::rank);

    Rows(heroContent, heroes.size(), [&](int i, HeroTierComp& tile) {
        tile.source = HeroTierComp::Source::Others;
        if (heroes[i].mine)
            tile.LoadUI(heroes[i].mine);
        else
            tile.Hero = nullptr,
            tile.LoadUI(*GameConfigManager::configHero->GetConfigRecordById(heroes[i].state->id),
                        *heroes[i].state);
        tile.ResetHeroStatus();
        ShowStatus(tile, heroes[i].state);
    });
}

void PopupHeroList::ShowStatus(HeroTierComp& tile, const BattleHeroInfo* hero) const {
    if (hero)
        tile.SetHeroStatus(hero->status, hero->hpPercent, hero->mana);
    else
        tile.SetHeroStatus(hpStatus_ > 0 ? HeroStatus::ALIVE : HeroStatus::DIED, hpStatus_, manaStatus_);
}

}  // namespace talvenor
