#pragma once

#include <string>
#include <vector>

#include "model/heroes/EClass.h"
#include "model/heroes/EGender.h"
#include "model/heroes/ERace.h"
#include "model/items/ItemRarity.h"

namespace talvenor {

struct CharacterAttribute;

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

}  // namespace talvenor
