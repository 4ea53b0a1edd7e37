#include "heroes/abilities/Ragnuk.h"

#include <memory>

#include "battle/presentation/VFXSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "engine/math/Random.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Now and then strengthens a random ally or weakens a random enemy. Ragnuk's shrines heal allies for longer.
class RagnukSign0 : public BaseSignature {
public:
    float buffCooldown = 0, buffDuration = 0;
    float percentDameDealBuff = 0, percentDameDealDebuff = 0;
    float percentMaxHealthHeal = 0, healDuration = 0;  // percent each second, and for how many seconds
    std::shared_ptr<VFXSettings> VFxHit_;

    void DoUpdate(AbilityController&, float deltaTime) override {
        if (isEndBattle_ || (time_ += deltaTime) < buffCooldown) return;
        time_ = 0;
        FindHeroToBuffOrDebuff();
    }
    void OnEndBattle() override { isEndBattle_ = true; }
    void TurnOffVFX() override { TurnOff(VFxHit_); }

protected:
    void AfterAbility(AbilityController&, BaseAbility& ability) override {
        auto* shrines = dynamic_cast<RagnukAbility1*>(&ability);
        if (shrines && percentMaxHealthHeal > 0)
            Follow<&RagnukSign0::OnShrineTriggered>(shrines->OnShrineTriggered, this);
    }

private:
    void OnShrineTriggered(const Ref<ICharacter>& unit, AbilityController&, bool isAlly) {
        if (isAlly && unit)
            Give(unit, Stat::RecoveryOfMaxHP, 0, percentMaxHealthHeal / 100, Kind::Buff, healDuration);
    }
    void FindHeroToBuffOrDebuff() {
        PooledList<Ref<BaseCharacter>> candidates;
        for (const Side side : {Side::Mine, Side::Theirs})
            for (const Ref<BaseCharacter>& unit : Heroes(side))
                if (unit != Owner_ && unit->IsAlive() && unit->IsTargetable() && !unit->IsIgnored() &&
                    !unit->IsStasis() && !KRulesFind::IsIllusion(unit))
                    candidates.push_back(unit);
        if (candidates.empty()) return;
        const Ref<BaseCharacter>& unit =
            candidates[static_cast<size_t>(Random::Battle().Int(0, static_cast<int>(candidates.size())))];
        SpawnOn(VFxHit_, unit, true);
        const bool isAlly = unit->IdTeam() == Owner_->IdTeam();
        Give(unit, Stat::DamageDealt, 0, isAlly ? percentDameDealBuff : -percentDameDealDebuff,
             isAlly ? Kind::Buff : Kind::Debuff, buffDuration);
    }

    float time_ = 0;
    bool isEndBattle_ = false;
};

DESCRIBE(RagnukSign0,
         MEMBERS(buffCooldown, buffDuration, percentDameDealBuff, percentDameDealDebuff, percentMaxHealthHeal,
                 healDuration), Member<&Self::VFxHit_>("_VFxHit"));

}  // namespace talvenor
