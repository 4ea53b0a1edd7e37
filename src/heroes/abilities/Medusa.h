#pragma once

#include <string>

#include "battle/actions/ProjectileAction.h"
#include "battle/units/BaseCharacter.h"
#include "battle/values/UnitHook.h"
#include "engine/time/Routine.h"

namespace talvenor {

class BaseProjectile;

/// Replaces each normal attack of Medusa by a volley of javelins, which sets out after attackDelay seconds.
class NagaQueenAttackAction : public KSkill::Action {
public:
    KSkill::DarkJavelinProjectile projectileActionConfig;
    float updateInterval = 0.01f;
    float attackDelay = 0;
    float offsetFromStart = 0;

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(KSkill::Caster, const Characters&, const Visitors&) override { Reset(); }
    void Reset() override;

private:
    void OnNormalAttackWhenDo(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim,
                              BasicAttackData& attack);
    void ModifyProjectile(BaseProjectile& projectile);
    void UpdateProjectile(float deltaTime);
    static Routine DelayToFireProjectile(Ref<NagaQueenAttackAction> self, Ref<BaseCharacter> attacker,
                                         Ref<BaseCharacter> victim, float delay);
    bool HaveAllLanded() const;

    Ref<BaseCharacter> _Owner;
    std::string oldProjectileName_;
    Ref<KSkill::DarkJavelinProjectile> projectileAction_;
    float currentInterval_ = 0;
    int waiting_ = 0;  // volleys that wait for their delay
    bool isActive_ = false;
    UnitHook<&BaseCharacter::OnNormalAttackWhenDo, &NagaQueenAttackAction::OnNormalAttackWhenDo> attacks_;
};

}  // namespace talvenor
