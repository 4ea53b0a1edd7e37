#include "battle/actions/Debuff.h"

#include <algorithm>
#include <vector>

#include "battle/skills/AbilityManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/UnitValues.h"
#include "engine/core/Pooled.h"
#include "engine/math/Random.h"

namespace talvenor {
namespace {

struct Placed {
    const SoftStat* stat;
    SoftToken token;
};
/// What one record does to one unit.
struct Application {
    Debuff::Data data;
    Ref<ICharacter> target;
    std::vector<Placed> tokens;
};
std::vector<Application> applied;

bool IsResisted(const Ref<ICharacter>& target) {
    return Random::Battle().Float(0, 100) <= target->ResistDebuff();
}

void Place(Application& application, std::string_view stat, float seconds, float percent,
           const Ref<Object>& source) {
    const Placed placed{SoftStat::Find(stat), MakePooled<DebuffTimer_>(seconds, -percent, 0.0f)};
    application.tokens.push_back(placed);
    (application.target.Get()->*placed.stat->add)(placed.token, source);
}

}  // namespace

bool Debuff::Apply(const Data& data, const Ref<ICharacter>&, const Ref<ICharacter>& target,
                   const Ref<Object>& source) {
    if (!target || IsResisted(target)) return false;
    const auto* slow = dynamic_cast<const D_Slow*>(data.get());
    const auto* defense = dynamic_cast<const D_Def*>(data.get());
    if (!slow && !defense) return true;
    if (IsResisted(target)) return false;
    const auto before = std::ranges::find_if(
        applied, [&](const Application& each) { return each.data == data && each.target == target; });
    if (before != applied.end()) {
        for (const Placed& placed : before->tokens) {
            placed.token->ResetTimer();
            target->OnResetSoft(placed.token, source, target);
        }
        return true;
    }
    Application& application = applied.emplace_back(Application{.data = data, .target = target});
    if (slow) {
        Place(application, "ModifyAttackSpeed", slow->Time, slow->PercentDecreaseAttackSpeed, source);
        Place(application, "ModifyMovementSpeed", slow->Time, slow->PercentDecreaseMovementSpeed, source);
    } else {
        Place(application, "ModifyDefense", defense->Time, defense->PercentDef, source);
    }
    return true;
}

void Debuff::Remove(const Data& data, const Ref<Object>& source) {
    std::erase_if(applied, [&](const Application& each) {
        if (each.data != data) return false;
        if (ICharacter* target = each.target.Get())
            for (const Placed& placed : each.tokens) (target->*placed.stat->remove)(placed.token, source);
        return true;
    });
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
