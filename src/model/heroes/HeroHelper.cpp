#include "model/heroes/HeroHelper.h"

#include "engine/core/Log.h"
#include "engine/math/Numbers.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/ConfigSignatureItem.h"
#include "model/config/ConfigSkillLevel.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/PFHero.h"
#include "model/items/HeroGearInfo.h"
#include "model/rules/GameFormula.h"

namespace talvenor {
namespace {

/// Returns what the account's elder tree adds.
BaseAttribute ElderTreeAttribute(int levelTree, const BaseAttribute& basic) {
    const auto share = [&](int stat) {
        return TruncToInt(static_cast<float>(stat) * 0.002f * static_cast<float>(levelTree));
    };
    return {
        .maxHP = share(basic.maxHP), .atkDamage = share(basic.atkDamage), .defense = share(basic.defense)};
}

/// Returns what a skin adds, which is nothing for the default look.
BaseAttribute SkinAttribute(int skinId, const BaseAttribute& basic) {
    const ConfigHeroSkinRecord* skin = GameConfigManager::configHeroSkin->GetConfigRecordById(skinId);
    if (!skin) return {};
    const auto share = [](auto stat, auto percent) {
        return static_cast<float>(stat) * static_cast<float>(percent) / 100;
    };
    return {.maxHP = TruncToInt(share(basic.maxHP, skin->maxHpPercentBonus)),
            .atkDamage = TruncToInt(share(basic.atkDamage, skin->atkDamagePercentBonus)),
            .criticalRate = skin->critRatePercentBonus,
            .defense = TruncToInt(share(basic.defense, skin->defensePercentBonus)),
            .evasion = share(basic.evasion, skin->evasionPercentBonus),
            .lifeLeech = share(basic.lifeLeech, skin->lifeLeechPercentBonus),
            .magicResist = share(basic.magicResist, skin->magicResistPercentBonus),
            .physicResist = share(basic.physicResist, skin->physicResistPercentBonus)};
}

}  // namespace

const ConfigHeroRecord* HeroHelper::RowOf(const ItemInstance& hero) {
    return GameConfigManager::configHero->GetConfigRecordByCatalogId(hero.ItemId);
}
int HeroHelper::TierOf(const ItemInstance& hero) {
    const ConfigHeroRecord* row = RowOf(hero);
    return PFHero::GetTier(hero, row ? row->GetHeroRarity() : ItemRarity::Common);
}

std::pair<BaseAttribute, float> HeroHelper::FindBattleStats(const ConfigHeroRecord& row,
                                                            const BattleHeroInfo& hero) {
    const BaseAttribute basic = BasicAttribute(row, hero),
                        signature = SignatureAttribute(row, hero.signatureLevel, basic),
                        gear = GameFormula::GetNormalGear(hero.listGearEquipped),
                        artifact = GameFormula::GetArtifact(hero.listGearEquipped, basic);
    BaseAttribute stats = basic;
    for (const BaseAttribute& gain : {ElderTreeAttribute(hero.levelTree, basic), signature,
                                      SkinAttribute(hero.skinId, basic), gear, artifact})
        stats.ApplyGear(gain);
    return {stats, signature.atkSpeed + (artifact.atkSpeed + gear.atkSpeed)};
}

BaseAttribute HeroHelper::FindHeroStats(const BattleHeroInfo& hero) {
    const ConfigHeroRecord* row = GameConfigManager::configHero->GetConfigRecordById(hero.id);
    if (!row) return LogError("There is no hero {}", hero.id), BaseAttribute();
    auto [stats, extraSpeed] = FindBattleStats(*row, hero);
    stats.AddAttribute({.atkSpeed = extraSpeed}, false);
    stats.power = GameFormula::GetTotalPowerRating(stats, row);
    return stats;
}

BaseAttribute HeroHelper::FindHeroStats(const ClientDataPlayer& player, const ItemInstance& hero, int level) {
    return FindHeroStats(player.GetBattleHeroInfo(hero, level));
}

int HeroHelper::GetFormationPowerRating(const HeroTeam& team) {
    int power = 0;
    for (const auto& [slot, hero] : team) {
        if (!hero) continue;
        BattleHeroInfo plain = *hero;
        plain.skinId = 0;
        for (auto& worn : plain.listGearEquipped) {
            worn = std::make_shared<HeroGearInfo>(*worn);
            worn->isRaceBonus = false;
        }
        power = SaturatedSum(power, GameFormula::GetHeroPowerRating(plain));
    }
    return power;
}

BaseAttribute HeroHelper::BasicAttribute(const ConfigHeroRecord& row, const BattleHeroInfo& hero) {
    const auto grown = [&](int stat) {
        return GameFormula::GetTotalBaseStatValue(stat, hero.level, hero.tier, hero.division,
                                                  hero.levelStrengthen);
    };
    return {.maxHP = grown(row.maxHP),
            .atkDamage = grown(row.atkDamage),
            .atkSpeed = row.atkSpeed,
            .criticalRate = row.critRate,
            .defense = grown(row.defense),
            .evasion = row.evasion,
            .recovery = row.recovery,
            .lifeLeech = row.lifeLeech,
            .magicResist = row.magicResist,
            .physicResist = row.physicResist};
}

BaseAttribute HeroHelper::SignatureAttribute(const ConfigHeroRecord& row, int levelSignature,
                                             const BaseAttribute& basicAttribute) {
    const auto* item = GameConfigManager::ConfigSignatureItem->GetConfigByid(row.id);
    if (!item) return {};
    const auto share = [](float fraction, int stat) {
        return TruncToInt(fraction * static_cast<float>(stat));
    };
    return {.maxHP = share(item->GetHpStats(levelSignature), basicAttribute.maxHP),
            .atkDamage = share(item->GetAtkStats(levelSignature), basicAttribute.atkDamage),
            .atkSpeed = item->GetASStats(levelSignature),
            .criticalRate = item->GetCritStats(levelSignature) * 100,
            .defense = share(item->GetDefStats(levelSignature), basicAttribute.defense),
            .evasion = item->GetDodgeStats(levelSignature) * 100,
            .lifeLeech = item->GetLLStats(levelSignature) * 100,
            .magicResist = item->GetMRStats(levelSignature) * 100,
            .physicResist = item->GetPRStats(levelSignature) * 100};
}

std::optional<HeroHelper::SkillRise> HeroHelper::GetChangeSkillLevel(const ConfigHeroRecord& hero,
                                                                     int levelHero, int levelCompared) {
    const auto& levels = *GameConfigManager::configSkillLevel;
    const ItemRarity rarity = hero.GetHeroRarity();
    const std::vector<std::string> skills = hero.abilities();
    size_t place = 0;
    for (auto levelOf : {&ConfigSkillLevel::GetLevelUltimateSkill, &ConfigSkillLevel::GetLevelSkill1}) {
        const int now = (levels.*levelOf)(rarity, levelHero), then = (levels.*levelOf)(rarity, levelCompared);
        if (now != then && place < skills.size()) return SkillRise{skills[place], then, now};
        ++place;
    }
    return std::nullopt;
}

}  // namespace talvenor
