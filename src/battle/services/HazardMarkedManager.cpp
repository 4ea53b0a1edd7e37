#include "battle/services/HazardMarkedManager.h"

#include <algorithm>

#include "battle/targeting/FinderCharacter.h"
#include "battle/units/CCharacter.h"
#include "battle/units/CCharacterManager.h"
#include "battle/values/BetweenBattles.h"

namespace talvenor {

static std::vector<std::shared_ptr<HazardMarked>> hazardMarks;
static const ClearedBetweenBattles<&HazardMarkedManager::Clear> clearedHazardMarks;

void HazardMarkedManager::Apply(const std::shared_ptr<HazardMarked>& mark) {
    hazardMarks.push_back(mark);
    NotifyDamage().AddVictimNotify(mark->Victim_, Ref<HazardMarked>(mark.get()));
}
void HazardMarkedManager::Remove(const std::shared_ptr<HazardMarked>& mark) {
    NotifyDamage().RemoveVictim(mark->Victim_, Ref<HazardMarked>(mark.get()));
    std::erase(hazardMarks, mark);
}
void HazardMarkedManager::Clear() {
    while (!hazardMarks.empty()) Remove(std::shared_ptr<HazardMarked>(hazardMarks.back()));
}

bool HazardMarkedManager::IsHarzardAnotherMarked(Unit victim) {
    return std::ranges::any_of(hazardMarks, [&](const auto& mark) { return mark->Victim_ == victim; });
}

Ref<ICharacter> HazardMarkedManager::FindTargetCharacter(Unit owner,
                                                         const PooledList<Ref<ICharacter>>& units) {
    const auto marked = std::ranges::find_if(
        units, [&](Unit unit) { return KRulesFind::IsFriend(unit, owner) && IsHarzardAnotherMarked(unit); });
    return marked == units.end() ? nullptr : *marked;
}

Ref<ICharacter> HazardMarkedManager::Find(Unit hazard) {
    Ref<ICharacter> best;
    for (const Ref<ICharacter>& unit : CCharacterManager::Instance().GetAllCharacter()) {
        if (!unit || unit == hazard || KRulesFind::IsFriend(unit, hazard) || !unit->IsTargetable() ||
            IsHarzardAnotherMarked(unit))
            continue;
        if (!best || unit->CurrentHp() < best->CurrentHp()) best = unit;
    }
    return best;
}

}  // namespace talvenor
