#include "heroes/progression/HeroHelper.h"

#include "config/ConfigHero.h"
#include "config/ConfigHeroSkin.h"
#include "config/ConfigSignatureItem.h"
#include "config/ConfigSkillLevel.h"
#include "config/GameConfigManager.h"
#include "engine/math/Numbers.h"
#include "rules/BaseAttribute.h"

namespace talvenor {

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

HeroHelper::SkillChange HeroHelper::GetChangeSkillLevel_Compare(const ConfigHeroRecord& hero, int level,
                                                                int comparedLevel) {
    const ConfigSkillLevel& table = *GameConfigManager::configSkillLevel;
    const ItemRarity rarity = hero.GetHeroRarity();
    const std::vector<std::string> abilities = hero.abilities();
    size_t place = 0;
    for (const auto levelOf : {&ConfigSkillLevel::GetLevelUltimateSkill, &ConfigSkillLevel::GetLevelSkill1}) {
        const int before = (table.*levelOf)(rarity, comparedLevel), now = (table.*levelOf)(rarity, level);
        if (before != now && place < abilities.size()) return {before, now, abilities[place]};
        ++place;
    }
    return {};
}

}  // namespace talvenor
