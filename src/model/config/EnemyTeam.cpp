#include "model/config/EnemyTeam.h"

#include <stdexcept>

#include "engine/text/Strings.h"
#include "engine/values/FindBy.h"
#include "model/config/Cells.h"
#include "model/items/GameShareUtils.h"
#include "model/items/HeroGearInfo.h"

namespace talvenor {

HeroTeam ReadEnemyTeam(std::string_view text, Strictness strictness) {
    HeroTeam team = kEmpty;
    if (text.empty()) return team;
    for (std::string_view entry : Split(text, ';')) {
        std::vector<std::string_view> parts = Split(entry, '_');
        if (parts.size() < 5) throw std::invalid_argument("no enemy: " + std::string(entry));
        auto number = [&](size_t i) {
            return strictness == Strictness::Strict ? ReadInt(parts[i]) : ReadIntOrZero(parts[i]);
        };
        auto enemy = std::make_shared<BattleHeroInfo>();
        enemy->idx = number(0);
        enemy->id = number(1);
        enemy->level = number(2);
        enemy->tier = number(3);
        enemy->division = number(4);
        if (parts.size() == 6) enemy->signatureLevel = ReadIntOrZero(parts[5]);
        team[enemy->idx] = std::move(enemy);
    }
    return team;
}

void EquipEnemies(const HeroTeam& team, const List<EnemyGearJsonInfo>& gears) {
    for (const auto& [slot, enemy] : team) {
        enemy->listGearEquipped = kEmpty;
        const auto* worn = FindBy(gears, &EnemyGearJsonInfo::idx, slot);
        if (!worn) continue;
        std::vector<int> ids = ReadInts(worn->id), stars = ReadInts(worn->lv), tiers = ReadInts(worn->t);
        if (ids.size() != stars.size()) continue;
        for (size_t i = 0; i < ids.size(); ++i)
            enemy->listGearEquipped.push_back(std::make_shared<HeroGearInfo>(
                HeroGearInfo{.idx = slot,
                             .id = ids[i],
                             .lv = stars[i],
                             .rarity = GameShareUtils::GetGearRarityById(ids[i]),
                             .tier = i < tiers.size() ? tiers[i] : 0}));
    }
}

}  // namespace talvenor
