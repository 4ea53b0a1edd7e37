#include "heroes/abilities/Odin.h"

#include <algorithm>

#include "assets/audio/SfxManager.h"
#include "battle/hud/HUDTextManager.h"
#include "battle/presentation/Shaker.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/services/LifeLeechSystem.h"
#include "battle/services/SkillDamage.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/BossCharacter.h"
#include "engine/math/Numbers.h"

namespace talvenor {

DESCRIBE(OdinUltimate, Extends<KSkill::DoCreateDamage>(),
         MEMBERS(IsMultiHit, PercentDamageIncrease, MaxHit, signatureEffectAtTarget));

void OdinUltimate::Act(KSkill::Caster, const Characters& targets, const Visitors&) {
    line_ = known_ = targets;
}

void OdinUltimate::Reset() {
    DoCreateDamage::Reset();
    line_.clear();
    known_.clear();
}

void OdinUltimate::DoUpdate(KSkill::Caster caster, const Characters& targets, float deltaTime,
                            const Visitors& extra) {
    if (IsCompleted) return;
    if (!caster || BossCharacter::IsWorldBossAgainst(*caster)) return Completed();
    if (currentOverTime >= Interval * static_cast<float>(amount)) {
        for (const Ref<ICharacter>& unit : targets)
            if (unit && unit->IsTargetable() && std::ranges::find(known_, unit) == known_.end()) {
                known_.push_back(unit);
                line_.push_back(unit);
            }
        if (amount < MaxHit && !line_.empty()) {
            const Ref<ICharacter> next = line_.front();
            line_.erase(line_.begin());
            CreateDamage(caster, {next}, extra);
            if (IsMultiHit) line_.push_back(next);
        }
    }
    currentOverTime += deltaTime;
    if (currentOverTime > Duration + deltaTime || amount >= MaxHit || line_.empty()) Completed();
}

void OdinUltimate::CreateDamage(KSkill::Caster caster, const Characters& targets, const Visitors& extra) {
    const float strength = CalculateFlatValueFromAttribute(caster, {}) *
                           (1 + PercentDamageIncrease * static_cast<float>(amount));
    ++amount;  // a blow on a unit that has died meanwhile counts, too
    Shaker::Shake(CameraShake);
    float dealt = 0;
    for (const Ref<ICharacter>& target : targets) {
        const Ref<BaseCharacter> unit = target.As<BaseCharacter>();
        if (!unit || unit->IsDied()) continue;
        DamagedHasVistior blow(strength, damageType);
        bool isSignature = false;
        float more = 0;  // each visitor works on the plain blow, not on the sum
        for (const Ref<IVisitor>& visitor : extra) {
            if (!visitor) continue;
            more += visitor->CalculateExtraWithData(blow, unit);
            if (const auto mead = visitor.As<OdinUltimateDamageNormmalize>())
                isSignature |= mead->isTriggered;
        }
        const float damage =
            static_cast<float>(RoundHalfEven((strength + more) * SkillDamage::Factor(caster, unit)));
        const ResultDamaged result = unit->OnTakeDamageOverTime(
            {.amount = damage, .type = damageType, .attacker = caster.As<BaseCharacter>()}, false);
        if (result.Status != EResultDamaged::Block) dealt += result.Damaged;
        HUDTextManager::SpawnHUD(result, unit->Position());
        const auto& effect =
            isSignature && signatureEffectAtTarget ? signatureEffectAtTarget : EffectAtTarget;
        SpawnAt(effect, unit->Position());
        SpawnOn(EffectOnTarget, unit, true);
    }
    const Ref<ICharacter> odin = caster.As<ICharacter>();
    if (!odin) return;
    SfxManager::Play3D_SKillBeHitted(SFXname, odin->Id(), odin->Position());
    if (dealt > 0 && PercentLifeLeech > 0)
        LifeLeechSystem::SkillLeech(odin, nullptr, dealt * PercentLifeLeech.Accept(extra) / 100);
}

float OdinUltimateDamageNormmalize::CalculateExtraWithData(DamagedHasVistior& x, const Ref<Object>& data) {
    const Ref<ICharacter> unit = data.As<ICharacter>();
    if (!unit) return 0;
    float more = 0;
    isTriggered = unit->CurrentHpPercent() > minPercentHpAffected;
    if (isTriggered && !x.IsCritical) {
        x.IsCritical = true;  // so the bonus counts once, even if this modifier is listed twice
        more = Result(x.value_);
    }
    if (Owner_) LifeLeechSystem::SkillLeech(Owner_, unit, more + x.value_);  // heals him by his life leech
    return more;
}

}  // namespace talvenor
