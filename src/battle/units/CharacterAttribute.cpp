#include "battle/units/CharacterAttribute.h"

#include <sstream>

#include "engine/math/Numbers.h"

namespace talvenor {

std::vector<std::string> CharacterAttribute::abilities() const {
    std::vector<std::string> names;
    std::istringstream list(abilityList);
    for (std::string name; std::getline(list, name, '|');) names.push_back(name);
    return names;
}

void CharacterAttribute::Copy(const CharacterAttribute& source, CharacterAttribute& target, float factor) {
    target.baseAttr = source.baseAttr.Copy(factor);
    target.currentHP = TruncToInt(static_cast<float>(source.currentHP) * factor);
    target.mana = source.mana;
    target.currentMana = source.currentMana;
    target.atkRange = source.atkRange;
    target.atkPoint = source.atkPoint;
    target.movSpeed = source.movSpeed;
    target.reduceCC = source.reduceCC;
    target.abilityList = source.abilityList;
    target.rangeType = source.rangeType;
}

CharacterAttribute CharacterAttribute::MakeACopy(const CharacterAttribute& source) {
    CharacterAttribute copy;
    Copy(source, copy, 1);
    return copy;
}

}  // namespace talvenor
