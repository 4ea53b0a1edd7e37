#include "items/runes/ItemRuneData.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "model/config/ConfigRune.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

DESCRIBE(RuneAttribute, MEMBERS(key, value, duration));
DESCRIBE(ItemRuneData,
         MEMBERS(powerIncr, raceActiveRequired, classesActiveRequired, lineFormation, mode, attributes));
DESCRIBE(ItemRuneStackableData, Extends<ItemRuneData>(),
         MEMBERS(maxStack, stackByRace, stackByEveryEpicOrHigher));

bool ItemRuneData::Suits(ERace race, EClass clazz) const {
    const auto admits = [&](EClass required) { return required == EClass::None || required == clazz; };
    return (raceActiveRequired == ERace::None || raceActiveRequired == race) &&
           std::ranges::any_of(classesActiveRequired, admits);
}

std::vector<float> ItemRuneData::GetAttribute() const {
    std::vector<float> numbers;
    for (const RuneAttribute& attribute : attributes) {
        numbers.push_back(attribute.value);
        if (attribute.duration > 0) numbers.push_back(attribute.duration);
    }
    return numbers;
}

std::vector<float> ItemRuneStackableData::GetAttribute() const {
    std::vector<float> numbers;
    if (attributes.empty()) return numbers;
    const float first = attributes.front().value;
    for (const RuneAttribute& attribute : attributes)
        if (!stackByEveryEpicOrHigher || numbers.empty() || attribute.value != first)
            numbers.push_back(attribute.value);
    if (stackByEveryEpicOrHigher || stackByRace == ERace::None)
        numbers.push_back(first * static_cast<float>(maxStack));
    return numbers;
}

Ref<ItemRuneData> RuneDatabase::GetRuneById(int runeId) {
    if (const auto* row = GameConfigManager::configRune->GetConfigByID(runeId))
        return Assets::Load<ItemRuneData>("Runes/" + row->itemName);
    LogError("Cannot Found Rune Id = {}", runeId);
    return nullptr;
}

}  // namespace talvenor
