#include "model/heroes/HeroHelper.h"

#include "engine/core/Log.h"
#include "engine/math/Numbers.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/ConfigSignatureItem.h"
#include "model/config/ConfigSkillLevel.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/items/HeroGearInfo.h"
#include "model/rules/GameFormula.h"

namespace talvenor {

BaseAttribute HeroHelper::FindHeroStats(const BattleHeroInfo& hero) {
    const ConfigHeroRecord* row = GameConfigManager::configHero->GetConfigRecordById(hero.id);
    if (!row) return LogError("There is no hero {}", hero.id), BaseAttribute();
    const BaseAttribute basic =
        BasicAttribute(*row, hero.level, hero.tier, hero.division, hero.levelStrengthen);
    BaseAttribute extra;
    for (const BaseAttribute& part : {GameFormula::GetNormalGear(hero.listGearEquipped),
                                      GameFormula::GetArtifact(hero.listGearEquipped, basic),
                                      SignatureAttribute(*row, hero.signatureLevel, basic),
                                      ElderTreeAttribute(hero.levelTree, basic), Skin(hero.skinId, basic)})
        extra.AddAttribute(part, true);
    BaseAttribute stats = basic;
    stats.AddAttribute(extra, false);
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

BaseAttribute HeroHelper::BasicAttribute(const ConfigHeroRecord& hero, int level, int tier, int division,
                                         int levelStrengthen) {
    BaseAttribute stats = hero.ToBaseAttribute();
    stats.maxHP = hero.GetMaxHPByLevel(level, tier, division, levelStrengthen);
    stats.atkDamage = hero.GetAtkDamageByLevel(level, tier, division, levelStrengthen);
    stats.defense = hero.GetDefenseByLevel(level, tier, division, levelStrengthen);
    return stats;
}

BaseAttribute HeroHelper::SignatureAttribute(const ConfigHeroRecord& hero, int levelSignature,
                                             const BaseAttribute& basicAttribute) {
    BaseAttribute added;
    if (const auto* signature = GameConfigManager::ConfigSignatureItem->GetConfigByid(hero.id))
        added.atkSpeed =
            added.ApplySignAndReturnExtraATKSpeedBounus(*signature, levelSignature, basicAttribute);
    return added;
}

BaseAttribute HeroHelper::ElderTreeAttribute(int levelTree, const BaseAttribute& basicAttribute) {
    BaseAttribute added;
    added.ApplyElderTree(levelTree, basicAttribute);
    return added;
}

BaseAttribute HeroHelper::Skin(int skinId, const BaseAttribute& basicAttribute) {
    const ConfigHeroSkinRecord* skin = GameConfigManager::configHeroSkin->GetConfigRecordById(skinId);
    if (!skin) return {};
    auto share = [](auto stat, auto percent) {
        return static_cast<float>(stat) / 100 * static_cast<float>(percent);
    };
    return {.maxHP = TruncToInt(share(basicAttribute.maxHP, skin->maxHpPercentBonus)),
            .atkDamage = TruncToInt(share(basicAttribute.atkDamage, skin->atkDamagePercentBonus)),
            .criticalRate = skin->critRatePercentBonus,
            .defense = TruncToInt(share(basicAttribute.defense, skin->defensePercentBonus)),
            .evasion = skin->evasionPercentBonus,
            .lifeLeech = skin->lifeLeechPercentBonus,
            .magicResist = share(basicAttribute.magicResist, skin->magicResistPercentBonus),
            .physicResist = share(basicAttribute.physicResist, skin->physicResistPercentBonus)};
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
