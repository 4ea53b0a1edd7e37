#include "heroes/abilities/Succubus.h"

#include <algorithm>

#include "battle/skills/DataSkill.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/SkillManager.h"

namespace talvenor {

using KSkill::ProjectileAction;
using KSkill::SuccubusSoulProjectileAction;
DESCRIBE(SuccubusSoulProjectileAction, Extends<ProjectileAction>());

static const SkillClass<SuccubusUltimate> succubusUltimate(SkillType::SuccubusUltimate);

void SuccubusUltimate::DoUseSkill() {
    if (owner) withoutFuryGain_.AddOnce(this, owner);
    UltimateSkill::DoUseSkill();
}

void SuccubusUltimate::SkillComplete() {
    UltimateSkill::SkillComplete();
    withoutFuryGain_.Clear(this);
}

void SuccubusUltimate::Exit() {
    UltimateSkill::Exit();
    withoutFuryGain_.Clear(this);
}

namespace KSkill {

void SuccubusSoulProjectileAction::ActWithData(Caster caster, const Characters& targets, float data,
                                               const Visitors& extra) {
    extraData = extra;
    std::erase_if(souls_, [](const Soul& soul) { return soul.projectile->IsCompleted(); });
    Kind().Owner = caster;
    for (const auto& projectile : Kind().CreateNew(targets)) {
        souls_.push_back({projectile, data});
        projectile->OnHits.Add<&SuccubusSoulProjectileAction::DoActionHit>(this);
    }
    Kind().Launch();
}

void SuccubusSoulProjectileAction::DoActionHit(const Ref<ICharacter>& owner, const Characters& hits,
                                               Projectile& projectile) {
    const auto soul =
        std::ranges::find_if(souls_, [&](const Soul& s) { return s.projectile.get() == &projectile; });
    if (soul != souls_.end()) {
        const Soul arrived = *soul;
        souls_.erase(soul);
        OnSoulBack(owner, hits, projectile, arrived.data);
    }
    ProjectileAction::DoActionHit(owner, hits, projectile);
}

void SuccubusSoulProjectileAction::Reset() {
    ProjectileAction::Reset();
    souls_.clear();
}

}  // namespace KSkill
}  // namespace talvenor
