#include <algorithm>

#include "battle/actions/ShieldActions.h"
#include "battle/skills/DescribeSkill.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Raises Durin's defence when he loses HP. Each time that he has lost enough HP, all allies get a shield, up
/// to maxShieldCast times.
class DurinSign0 : public LastingSign {
public:
    Ref<KSkill::ShieldHealByDame> durinShieldConfig;
    float percentHpLostToBuffShield = 0;  // percent of HP to lose until the next shields
    float percentAttackPerShield = 0;     // the shield's strength, in percent of his attack damage; 0: none
    int maxShieldCast = 0;
    float hpLostToBuffDefense = 0;
    float defenseStackPerBuff = 0;
    float percentHealFromDameToShield = 0;

    void Initialize(AbilityController&) override {
        if (durinShieldConfig) {
            durinShieldConfig->percentBasedOnCasterAttackDamage = percentAttackPerShield;
            durinShieldConfig->percentHealFromDame = percentHealFromDameToShield;
        }
        defense_ = Give(Owner_, Stat::Defense, 0, 0, Kind::Buff);
        Owner_->OnHPChange.Add<&DurinSign0::Harden>(this);
        Owner_->OnChangeHPPercent.Add<&DurinSign0::Protect>(this);
        // He may be hurt from an earlier battle.
        Harden(Owner_, Owner_->MaxHP(), static_cast<int>(Owner_->CurrentHp()));
        Protect(Owner_, 100, Owner_->CurrentHpPercent());
    }

private:
    void Harden(Unit, int previous, int current);
    void Protect(Unit, float previous, float current);

    SoftToken defense_;
    float lost_ = 0, gained_ = 0;  // HP lost and gained that don't make a full step yet
    float lostPercent_ = 0;        // percent of HP lost since the last shields
    int shields_ = 0;
};

void DurinSign0::Harden(Unit, int previous, int current) {
    if (hpLostToBuffDefense <= 0) return;
    const bool isHurt = current < previous;
    if (!isHurt && defense_->flatValue <= 0) return;
    float& change = isHurt ? lost_ : gained_;
    change += std::abs(static_cast<float>(current) - static_cast<float>(previous));
    const float steps = std::floor(change / hpLostToBuffDefense);
    change -= steps * hpLostToBuffDefense;
    const float by = steps * defenseStackPerBuff;
    defense_->flatValue = std::max(0.0f, defense_->flatValue + (isHurt ? by : -by));
}

void DurinSign0::Protect(Unit, float previous, float current) {
    if (shields_ >= maxShieldCast || percentAttackPerShield <= 0 || previous <= current) return;
    lostPercent_ += previous - current;
    if (lostPercent_ <= percentHpLostToBuffShield) return;
    lostPercent_ = 0;
    ++shields_;
    Characters allies;
    for (const Ref<BaseCharacter>& ally : Heroes(Side::Mine))
        if (ally->IsAlive()) allies.push_back(ally);
    if (durinShieldConfig) Start(durinShieldConfig, allies);
}

DESCRIBE(DurinSign0,
         MEMBERS(durinShieldConfig, percentHpLostToBuffShield, percentAttackPerShield, maxShieldCast,
                 hpLostToBuffDefense, defenseStackPerBuff, percentHealFromDameToShield));

}  // namespace talvenor
