#include "battle/units/CCharacterManager.h"

#include "battle/targeting/TargetableSystem.h"
#include "engine/scene/Transform.h"

namespace talvenor {

void CCharacterManager::Add(const Ref<ICharacter>& unit) {
    unit->UDID = ++COUNTER;
    if (unit->IsAlive()) unit->GetTransform().SetMoveCounter(&ChangeCounter::Total());
    unit->changeCounter.Raise();
    charactersInBoard_.push_back(unit);
    AllCharacter.push_back(unit);
    TargetableSystem::Instance().AddNew(unit->UDID);
}

bool CCharacterManager::Remove(const Ref<ICharacter>& unit) {
    unit->changeCounter.Raise();
    int udid = unit->UDID;
    TargetableSystem::Instance().Remove(udid);
    unit->UDID = -1;
    if (udid == COUNTER) --COUNTER;  // a number in the middle stays empty: later units keep theirs
    std::erase(charactersInBoard_, unit);
    return std::erase(AllCharacter, unit) > 0;
}

Ref<ICharacter> CCharacterManager::GetByUDID(int udid) const {
    for (const Ref<ICharacter>& unit : AllCharacter)
        if (unit && unit->UDID == udid) return unit;
    return nullptr;
}

bool CCharacterManager::IgnoreInGame(const Ref<ICharacter>& unit) {
    return std::erase(charactersInBoard_, unit) > 0;
}

void CCharacterManager::ReCheck() {
    std::erase_if(AllCharacter, [](const Ref<ICharacter>& unit) { return !unit; });
}

void CCharacterManager::Clear() {
    ++ChangeCounter::Total();
    COUNTER = -1;
    AllCharacter.clear();
    charactersInBoard_.clear();
}

}  // namespace talvenor
