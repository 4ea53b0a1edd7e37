#include "battle/services/HazardMarkedManager.h"

#include <algorithm>

#include "battle/targeting/FinderCharacter.h"
#include "battle/units/CCharacter.h"
#include "battle/units/CCharacterManager.h"
#include "battle/values/BetweenBattles.h"

namespace talvenor {

static std::vector<std::shared_ptr<HazardMarked>> all;
static const ClearedBetweenBattles<&HazardMarkedManager::Clear> cleared;

void HazardMarkedManager::Apply(const std::shared_ptr<HazardMarked>& mark) {
    all.push_back(mark);
    NotifyDamage().AddVictimNotify(mark->Victim_, Ref<HazardMarked>(mark.get()));
}
void HazardMarkedManager::Remove(const std::shared_ptr<HazardMarked>& mark) {
    NotifyDamage().RemoveVictim(mark->Victim_, Ref<HazardMarked>(mark.get()));
    std::erase(all, mark);
}
void HazardMarkedManager::Clear() {
    while (!all.empty()) Remove(std::shared_ptr<HazardMarked>(all.back()));
}

bool HazardMarkedManager::IsHarzardAnotherMarked(Unit victim) {
    return std::ranges::any_of(all, [&](const auto& mark) { return mark->Victim_ == victim; });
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
