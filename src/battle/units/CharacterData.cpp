#include "battle/units/CharacterData.h"

#include <algorithm>

#include "engine/math/Random.h"
#include "foundation/EnumExtension.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigSignatureItem.h"
#include "model/config/GameConfigManager.h"
#include "model/rules/GameFormula.h"

namespace talvenor {

ItemRarity UnitInfoData::Rariry() const {
    return static_cast<ItemRarity>(EnumExtension::ReadMembers(NamesOf<ItemRarity>(), rarity).value_or(0));
}
ERace UnitInfoData::Pieces() const { return EnumExtension::Parse<ERace>(races, '&'); }
EClass UnitInfoData::Grade() const { return EnumExtension::Parse<EClass>(classes, '&'); }
EGender UnitInfoData::Gender() const { return EnumExtension::Parse<EGender>(gender, '&'); }
std::vector<std::string> UnitInfoData::abilities() const { return ToCharacterAttribute().abilities(); }

CharacterAttribute UnitInfoData::ToCharacterAttribute() const {
    CharacterAttribute attributes;
    attributes.baseAttr = {.maxHP = maxHP,
                           .atkDamage = atkDamage,
                           .atkSpeed = atkSpeed,
                           .criticalRate = critRate,
                           .defense = defense,
                           .evasion = evasion,
                           .recovery = recovery,
                           .lifeLeech = lifeLeech,
                           .magicResist = magicResist,
                           .physicResist = physicResist};
    attributes.growthStat = growthStat;
    attributes.currentHP = maxHP;
    attributes.atkRange = atkRange;
    attributes.atkPoint = atkPoint;
    attributes.movSpeed = movSpeed;
    attributes.reduceCC = reduceCC;
    attributes.abilityList = abilityList;
    attributes.rangeType = rangeType;
    return attributes;
}

int UnitInfoData::GetMaxHPByLevel(int level, int tier, int division, int levelStrengthen) const {
    return GameFormula::GetTotalBaseStatValue(maxHP, growthStat, level, tier, division, levelStrengthen);
}
int UnitInfoData::GetAtkDamageByLevel(int level, int tier, int division, int levelStrengthen) const {
    return GameFormula::GetTotalBaseStatValue(atkDamage, growthStat, level, tier, division, levelStrengthen);
}
int UnitInfoData::GetDefenseByLevel(int level, int tier, int division, int levelStrengthen) const {
    return GameFormula::GetTotalBaseStatValue(defense, growthStat, level, tier, division, levelStrengthen);
}
int UnitInfoData::GetMaxHPBonusTierDivision(int level, int tier, int division, int levelStrengthen) const {
    return GameFormula::GetBonusTierDivision(maxHP, growthStat, level, tier, division, levelStrengthen);
}
int UnitInfoData::GetAtkDamageBonusTierDivision(int level, int tier, int division,
                                                int levelStrengthen) const {
    return GameFormula::GetBonusTierDivision(atkDamage, growthStat, level, tier, division, levelStrengthen);
}
int UnitInfoData::GetDefenseBonusTierDivision(int level, int tier, int division, int levelStrengthen) const {
    return GameFormula::GetBonusTierDivision(defense, growthStat, level, tier, division, levelStrengthen);
}

CharacterData::CharacterData(int heroId) { TakeRow(GameConfigManager::configHero->GetConfigById(heroId)); }
BossData::BossData(int bossId) { TakeRow(GameConfigManager::configBoss->GetConfigById(bossId)); }

void CharacterData::TakeRow(UnitInfoData row) {
    info = std::move(row);
    charAttr = info.ToCharacterAttribute();
    currentHP = charAttr.baseAttr.maxHP;
}

std::string CharacterData::Path() const {
    std::string path = info.name;
    std::erase(path, ' ');
    return path;
}

std::shared_ptr<CharacterData> CharacterData::Clone() const {
    auto copy = std::make_shared<CharacterData>();
    copy->TakeRow(info);
    return copy;
}
std::shared_ptr<CharacterData> BossData::Clone() const { return std::make_shared<BossData>(info.id); }

static BaseAttribute ByLevel(const UnitInfoData& row, int level, int tier, int division,
                             int levelStrengthen) {
    return {.maxHP = row.GetMaxHPByLevel(level, tier, division, levelStrengthen),
            .atkDamage = row.GetAtkDamageByLevel(level, tier, division, levelStrengthen),
            .defense = row.GetDefenseByLevel(level, tier, division, levelStrengthen)};
}

void CharacterData::ApplyElderTree(int level, int tier, int division, int levelStrengthen, int levelTree) {
    charAttr.baseAttr.ApplyElderTree(levelTree, ByLevel(info, level, tier, division, levelStrengthen));
}

void CharacterData::ApplySignatureItem(const ConfigSignatureItemRecord& signature, int levelSig,
                                       int heroLevel, int heroTier, int heroDivision, int levelStrengthen) {
    charAttr.baseAttr.ApplySignAndReturnExtraATKSpeedBounus(
        signature, levelSig, ByLevel(info, heroLevel, heroTier, heroDivision, levelStrengthen));
}

std::vector<std::shared_ptr<CharacterData>> CharacterData::GetRandomCharacters(int count) {
    const auto& rows = GameConfigManager::configHero->Records();
    std::vector<std::shared_ptr<CharacterData>> characters;
    for (int i = 0; i < count && !rows.empty(); ++i) {
        int row = Random::Battle().Int(0, static_cast<int>(rows.size()));
        characters.push_back(std::make_shared<CharacterData>(rows[row]->id));
    }
    return characters;
}

std::vector<std::shared_ptr<CharacterData>> CharacterData::GetCharactersByIds(const std::vector<int>& ids) {
    std::vector<std::shared_ptr<CharacterData>> characters;
    for (int id : ids) {
        bool isKnown = GameConfigManager::configHero->GetConfigRecordById(id);
        characters.push_back(isKnown ? std::make_shared<CharacterData>(id) : nullptr);
    }
    return characters;
}

}  // namespace talvenor
