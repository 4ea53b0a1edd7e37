#include "battle/services/FrozenCursManager.h"

#include "battle/skills/DescribeSkill.h"
#include "battle/units/CCharacter.h"
#include "battle/values/BetweenBattles.h"

namespace talvenor {

static const ClearedBetweenBattles<&FrozenCursManager::Clear> clearedFrozenCurses;

DESCRIBE(FrozenCurs, MEMBERS(percentIncreasae));

namespace {
std::array<CCValueType*, 7> StatesOf(CCharacter& unit) {
    return {&unit.Stun, &unit.Silent, &unit.Stone, &unit.Taunt, &unit.Mesmerize, &unit.Root, &unit.Disarm};
}
}  // namespace

void FrozenCurs::DoApply() {
    for (CCValueType* state : StatesOf(*victim)) state->AddModifier(this);
}
void FrozenCurs::Release() {
    if (!victim) return;
    for (CCValueType* state : StatesOf(*victim)) state->RemoveModifer(this);
}
void FrozenCurs::Modify(const Ref<Object>&, const Ref<CCharacter>&, CCToken& token) {
    token->IncreaseTimer(percentIncreasae);
}

void FrozenCursManager::Clear() {
    for (const Record& curse : All()) curse->Release();
    Forget();
}

}  // namespace talvenor
