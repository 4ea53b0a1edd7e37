#include "model/items/GearRules.h"

#include <array>

#include "engine/text/Translate.h"
#include "model/config/ConfigGear.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/data/PFInventory.h"
#include "model/heroes/HeroHelper.h"
#include "model/items/GameShareUtils.h"
#include "model/items/HeroGearInfo.h"
#include "model/items/ItemRewardType.h"
#include "model/rules/GameFormula.h"

namespace talvenor {
namespace {

template <auto Member>
float Of(const BaseAttribute& stats) {
    return static_cast<float>(stats.*Member);
}

using Attribute = BaseAttribute;
constexpr std::array kStats{
    GearRules::Stat{"UI_HP", Of<&Attribute::maxHP>},
    GearRules::Stat{"UI_ATTACK_DAMAGE", Of<&Attribute::atkDamage>},
    GearRules::Stat{"UI_ATTACK_SPEED", Of<&Attribute::atkSpeed>, "%", "UI_ATTACK_SPEED_BONUS", 100},
    GearRules::Stat{"UI_CRITICAL_RATE", Of<&Attribute::criticalRate>, "%"},
    GearRules::Stat{"UI_DEFENSE", Of<&Attribute::defense>},
    GearRules::Stat{"UI_EVASION", Of<&Attribute::evasion>, "%"},
    GearRules::Stat{"UI_RECOVERY", Of<&Attribute::recovery>, "HP/s"},
    GearRules::Stat{"UI_LIFE_LEECH", Of<&Attribute::lifeLeech>},
    GearRules::Stat{"UI_MAGICAL_DAMAGE_R", Of<&Attribute::magicResist>, "%"},
    GearRules::Stat{"UI_PHYSICAL_DAMAGE_R", Of<&Attribute::physicResist>, "%"},
};

}  // namespace

std::string GearRules::Stat::Write(const BaseAttribute& stats) const {
    return WithUnit(FormatNumber(of(stats) * bonusFactor, "0.###"), unit);
}

std::span<const GearRules::Stat> GearRules::Stats() { return kStats; }

const ConfigGearRecord* GearRules::RowOf(const ItemInstance& gear) {
    return GameConfigManager::configGear->GetGearByCatalogId(gear.ItemId);
}
bool GearRules::IsUltimate(const ItemInstance& gear) {
    const ConfigGearRecord* row = RowOf(gear);
    return row && row->rarity == static_cast<int>(ItemRarity::Ultimate);
}

BaseAttribute GearRules::StatsAt(const ItemInstance& gear, int star) {
    auto info = HeroHelper::ToGearInfo(gear, nullptr);
    if (!info) return {};
    info->lv = star;
    return HeroHelper::FindGearAttributes(*info);
}

BaseAttribute GearRules::StatsOn(const ItemInstance& gear, const ItemInstance& hero) {
    const auto info = HeroHelper::ToGearInfo(gear, HeroHelper::RowOf(hero));
    return info ? GameFormula::GetNormalGear({info}) : BaseAttribute();
}

Text GearRules::StoneFor(const ItemInstance& gear) {
    const int tier = PFGear::GetEnhanceStone(gear);
    if (!IsUltimate(gear) || tier >= kMaxTiers) return nullptr;
    const Text stone = GameShareUtils::GetEnhanceStoneIdByConfigGear(*RowOf(gear), tier + 1);
    return ParseEnum<ItemRewardType>(stone) ? stone : nullptr;
}
bool GearRules::HasStoneFor(const ItemInstance& gear, const PFInventory& bag) {
    const Text stone = StoneFor(gear);
    return !stone.empty() && bag.CountOf(stone) > 0;
}

}  // namespace talvenor
