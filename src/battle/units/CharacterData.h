#pragma once

#include <memory>
#include <string>
#include <vector>

#include "battle/units/CharacterAttribute.h"
#include "heroes/EClass.h"
#include "heroes/EGender.h"
#include "heroes/ERace.h"
#include "items/ItemRarity.h"

namespace talvenor {

class ConfigSignatureItemRecord;

/// One row of the hero table or the boss table, as a unit carries it.
struct UnitInfoData {
    int id = 0;
    std::string name;
    std::string classes, races, rarity;  // flag names joined by &
    float growthStat = 0;
    int maxHP = 0;
    int atkDamage = 0;
    float atkSpeed = 0;
    float atkRange = 0;  // in cells
    float atkPoint = 0;  // the share of an attack after which the hit lands
    float movSpeed = 0;
    int defense = 0;
    float evasion = 0, critRate = 0;
    int accuracy = 0;
    float physicResist = 0, magicResist = 0, lifeLeech = 0, reduceCC = 0;
    int recovery = 0;
    std::string abilityList;  // names joined by |
    int rangeType = 0;
    std::string gender;

    ItemRarity Rariry() const;
    ERace Pieces() const;
    EClass Grade() const;
    EGender Gender() const;
    std::vector<std::string> abilities() const;

    CharacterAttribute ToCharacterAttribute() const;
    /// The stat at a hero's progress, and the part of it that tier and division add.
    int GetMaxHPByLevel(int level, int tier, int division, int levelStrengthen) const;
    int GetAtkDamageByLevel(int level, int tier, int division, int levelStrengthen) const;
    int GetDefenseByLevel(int level, int tier, int division, int levelStrengthen) const;
    int GetMaxHPBonusTierDivision(int level, int tier, int division, int levelStrengthen) const;
    int GetAtkDamageBonusTierDivision(int level, int tier, int division, int levelStrengthen) const;
    int GetDefenseBonusTierDivision(int level, int tier, int division, int levelStrengthen) const;
};

/// What a unit is made from before it stands on the board.
class CharacterData {
public:
    CharacterData() = default;
    explicit CharacterData(int heroId);
    virtual ~CharacterData() = default;

    UnitInfoData info;
    CharacterAttribute charAttr;
    int currentHP = 0;
    int currentMana = 0;

    int Id() const { return info.id; }
    const std::string& name() const { return info.name; }
    ERace Races() const { return info.Pieces(); }
    EClass Classes() const { return info.Grade(); }
    EGender Gender() const { return info.Gender(); }
    std::string Path() const;  // of the model: the name without blanks

    /// Made anew from the row: what was added to the attributes stays behind.
    virtual std::shared_ptr<CharacterData> Clone() const;

    void ApplyElderTree(int level, int tier, int division, int levelStrengthen, int levelTree);
    void ApplySignatureItem(const ConfigSignatureItemRecord& signature, int levelSig, int heroLevel,
                            int heroTier, int heroDivision, int levelStrengthen);

    static std::vector<std::shared_ptr<CharacterData>> GetRandomCharacters(int count);
    /// One entry for each id, empty where the table has none.
    static std::vector<std::shared_ptr<CharacterData>> GetCharactersByIds(const std::vector<int>& ids);

protected:
    void TakeRow(UnitInfoData row);
};

class BossData : public CharacterData {
public:
    explicit BossData(int bossId);
    std::shared_ptr<CharacterData> Clone() const override;
};

}  // namespace talvenor
