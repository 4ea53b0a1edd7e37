#include "heroes/collection/RunHeroList.h"

#include <algorithm>
#include <tuple>
#include <vector>

#include "battle/BattleMode.h"
#include "battle/BattleSetup.h"
#include "data/Me.h"
#include "engine/ui/Rows.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/Mercenaries.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {
namespace {

struct Row {
    std::tuple<bool, int, int, int> rank;   // rented, level, tier, division
    ItemRef mine;                           // null for other players' heroes
    std::shared_ptr<BattleHeroInfo> info;   // null for the player's own heroes
    std::shared_ptr<BattleHeroInfo> state;  // null: unchanged by the run so far
};

}  // namespace

void RunHeroList::Show(const Ref<SceneObject>& content, GameMode mode, bool hasRented) {
    const ClientDataPlayer& me = Me();
    const BattleRun run = BattleMode::Of(mode).RunOf(me, {});
    const auto [hp, mana] = run.others.value_or(BattleRun::Strength());

    std::vector<Row> rows;
    for (const ItemRef& hero : me.Inventory.FindFromItemClass("Hero"))
        rows.push_back({std::tuple_cat(std::tuple(false), me.RankOfHero(*hero)), hero, nullptr,
                        run.Find(hero->ItemInstanceId)});
    for (const auto& hero : run.heroes)  // lent by the run itself
        if (hero && hero->instanceId.starts_with("sp_"))
            rows.push_back({{false, hero->level, hero->tier, hero->division}, nullptr, hero, hero});
    const auto& rented = me.Data.KeyFriend.rentMercenaries;
    if (hasRented && rented)
        for (const auto& slot : rented->Slots)
            if (const auto hero = slot ? me.GetUsableBattleHeroInfo(slot->GetInstanceId(), mode) : nullptr)
                rows.push_back({{true, hero->level, hero->tier, hero->division},
                                nullptr,
                                hero,
                                run.Find(hero->instanceId)});
    std::erase_if(rows, [](const Row& row) {
        return row.info && !GameConfigManager::configHero->GetConfigRecordById(row.info->id);
    });
    std::ranges::stable_sort(rows, std::greater(), &Row::rank);

    Rows(content, rows.size(), [&](int i, HeroTierComp& tile) {
        const Row& row = rows[i];
        tile.source = HeroTierComp::Source::Others;
        tile.Hero = nullptr;
        if (row.mine)
            tile.LoadUI(row.mine);
        else
            tile.LoadUI(*GameConfigManager::configHero->GetConfigRecordById(row.info->id), *row.info);
        tile.SetMercenary(std::get<0>(row.rank));
        tile.ResetHeroStatus();
        if (row.state)
            tile.SetHeroStatus(row.state->status, row.state->hpPercent, row.state->mana);
        else
            tile.SetHeroStatus(hp > 0 ? HeroStatus::ALIVE : HeroStatus::DIED, hp, mana);
    });
}

}  // namespace talvenor
