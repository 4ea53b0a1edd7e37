#include "items/gear/GearRules.h"

#include <array>
#include <vector>

#include "config/ConfigGear.h"
#include "config/ConfigHero.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "data/PFHero.h"
#include "engine/core/Messages.h"
#include "engine/text/Format.h"
#include "engine/time/Tween.h"
#include "engine/ui/Rows.h"
#include "foundation/MessageType.h"
#include "heroes/progression/HeroHelper.h"
#include "items/GameShareUtils.h"
#include "items/ItemRewardType.h"
#include "items/gear/HeroGearInfo.h"
#include "rules/GameFormula.h"
#include "ui/widgets/HeroStatsUpComp.h"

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
    return Format("{0:0.###}{1}", of(stats) * bonusFactor, unit);
}

std::span<const GearRules::Stat> GearRules::Stats() { return kStats; }

void GearRules::ShowComparison(const Ref<SceneObject>& rows, const BaseAttribute& now,
                               const BaseAttribute& next) {
    std::vector<const Stat*> shown;
    for (const Stat& stat : kStats)
        if (stat.of(now) > 0 || stat.of(next) > 0) shown.push_back(&stat);
    Rows(rows, shown.size(), [&](int i, HeroStatsUpComp& row) {
        const Stat& stat = *shown[i];
        row.LoadStat(stat.term, stat.of(next) > 0 ? stat.Write(next) : "", stat.Write(now));
    });
}

void GearRules::Celebrate(const Ref<SceneObject>& rows) {
    for (int i = 0; i < rows->ChildCount(); ++i)
        if (rows->Child(i)->IsActive()) Tween::PunchScale(rows->Child(i), Vector3(0.1f), 0.4f).Unscaled();
}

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
    const auto info =
        HeroHelper::ToGearInfo(gear, GameConfigManager::configHero->GetConfigRecordByCatalogId(hero.ItemId));
    return info ? GameFormula::GetNormalGear({info}) : BaseAttribute();
}

void GearRules::TellChange(const BaseAttribute& lost, const BaseAttribute& gained) {
    Messages::Send(MessageType::OnHeroStatsChange,
                   BaseAttribute{.maxHP = gained.maxHP - lost.maxHP,
                                 .atkDamage = gained.atkDamage - lost.atkDamage,
                                 .defense = gained.defense - lost.defense});
}

Text GearRules::StoneFor(const ItemInstance& gear) {
    const int tier = PFGear::GetEnhanceStone(gear);
    if (!IsUltimate(gear) || tier >= kMostTiers) return nullptr;
    const Text stone = GameShareUtils::GetEnhanceStoneIdByConfigGear(*RowOf(gear), tier + 1);
    return ParseEnum<ItemRewardType>(stone) ? stone : nullptr;
}
bool GearRules::HasStoneFor(const ItemInstance& gear) {
    const Text stone = StoneFor(gear);
    return !stone.empty() && Me().Inventory.CountOf(stone) > 0;
}

}  // namespace talvenor
