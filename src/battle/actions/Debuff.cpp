#include "battle/actions/Debuff.h"

#include <algorithm>
#include <vector>

#include "battle/skills/AbilityManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/UnitValues.h"
#include "battle/values/BetweenBattles.h"
#include "engine/core/Pooled.h"
#include "engine/math/Random.h"

namespace talvenor {
namespace {

/// The stat changes that one debuff has made to one unit.
struct Application {
    Debuff::Data data;
    Ref<ICharacter> target;
    AppliedTokens<Stat> tokens;

    void Lower(Stat stat, float seconds, float percent, const Ref<Object>& source) {
        tokens.Add(target, stat, MakePooled<DebuffTimer_>(seconds, -percent, 0.0f), source);
    }
};
std::vector<Application> applied;
const ClearedBetweenBattles<&Debuff::Clear> cleared;

bool IsResisted(const Ref<ICharacter>& target) { return Random::Battle().Chance(target->ResistDebuff()); }

}  // namespace

bool Debuff::Apply(const Data& data, const Ref<ICharacter>& target, const Ref<Object>& source) {
    if (!target || IsResisted(target)) return false;
    const auto* slow = dynamic_cast<const D_Slow*>(data.get());
    const auto* defense = dynamic_cast<const D_Def*>(data.get());
    if (!slow && !defense) return true;
    if (IsResisted(target)) return false;
    const auto before = std::ranges::find_if(
        applied, [&](const Application& each) { return each.data == data && each.target == target; });
    if (before != applied.end()) {
        for (const auto& placed : before->tokens.Entries()) target->Restart(placed.token, source);
        return true;
    }
    Application application{.data = data, .target = target};
    if (slow) {
        application.Lower(Stat::AttackSpeed, slow->Time, slow->PercentDecreaseAttackSpeed, source);
        application.Lower(Stat::MovementSpeed, slow->Time, slow->PercentDecreaseMovementSpeed, source);
    } else {
        application.Lower(Stat::Defense, defense->Time, defense->PercentDef, source);
    }
    applied.push_back(std::move(application));
    return true;
}

void Debuff::Remove(const Data& data) {
    for (size_t i = applied.size(); i-- > 0;) {
        if (i >= applied.size() || applied[i].data != data) continue;
        Application ended = std::move(applied[i]);
        applied.erase(applied.begin() + static_cast<std::ptrdiff_t>(i));
        ended.tokens.TakeBackAll();
    }
}

void Debuff::Clear() { applied.clear(); }

void KSkill::RemoveNegativeEffect::Act(Caster, const Characters& targets, const Visitors&) {
    for (size_t i = 0; i < targets.size(); ++i) {
        const Ref<ICharacter> target = targets[i];
        if (!target) continue;
        target->RemoveNegativeEffect();
        AbilityManager::Instance().RemoveNegativeEffect(target);
    }
}

using KSkill::RemoveNegativeEffect;
DESCRIBE(RemoveNegativeEffect);

}  // namespace talvenor
