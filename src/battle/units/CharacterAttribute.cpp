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

CharacterAttribute CharacterAttribute::Copy(float factor) const {
    CharacterAttribute copy = *this;
    copy.baseAttr = baseAttr.Copy(factor);
    copy.currentHP = TruncToInt(static_cast<float>(currentHP) * factor);
    return copy;
}

}  // namespace talvenor
