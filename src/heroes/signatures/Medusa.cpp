#include <algorithm>
#include <memory>

#include "battle/presentation/VFXSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/values/UnitHook.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Allies of Medusa may hit enemies that would dodge their blows, as long as she lives.
class MedusaSign0 : public BaseSignature {
public:
    float IgnoreEvasion = 0;  // the chance to hit such an enemy, 0 to 1
    float intervalChecking = 1.6666666f;
    Ref<TargetBehaviour> _Term;

    void Initialize(AbilityController&) override {
        Owner_->OnRealDead.Add<&MedusaSign0::LeaveAll>(this);
        Check();
    }
    void DoUpdate(AbilityController&, float deltaTime) override {
        time_ += deltaTime;
        if (time_ <= intervalChecking || Owner_->IsDied()) return;
        time_ = 0;
        Check();
    }

private:
    void Check() {
        for (const Ref<ICharacter>& unit : Find(_Term)) {
            if (!guided_.Contains(unit)) {
                guided_.Add(this, unit);
            } else if (KRulesFind::IsNotFriend(unit, Owner_)) {
                guided_.Remove(this, unit);
            }
        }
    }
    void IgnoreDodge(const Ref<BaseCharacter>&, const Ref<BaseCharacter>&, BasicAttackData& attack) {
        attack.PercentIgnoreDodge = IgnoreEvasion;
    }
    void LeaveAll() { guided_.Clear(this); }

    UnitHook<&BaseCharacter::OnNormalAttackWhenDo, &MedusaSign0::IgnoreDodge> guided_;
    float time_ = 0;
};

/// Medusa hits harder the more units are near her.
class MedusaSign10 : public ProximitySign {
public:
    float PercentIncreaseAttack = 0,
          PercentPerAllies = 0;  // the first for one unit near her, this one for each further unit
    int MaxAllies = 0;
    std::shared_ptr<VFXSettings> _Vfx;

    // Has to be a Buff, or else her resistance to debuffs could refuse it while it is still zero.
    void Initialize(AbilityController&) override {
        attack_ = Give(Owner_, Stat::AttackDamage, 0, 0, Kind::Buff);
    }
    void TurnOffVFX() override { TurnOff(_Vfx); }

protected:
    void Switch(bool isOn, int found) override {
        TurnOff(_Vfx);
        if (isOn) SpawnOn(_Vfx, Owner_);
        const float most = PercentPerAllies * static_cast<float>(std::min(found, MaxAllies) - 1);
        attack_->ResetTimer();  // an enemy may have ended it
        attack_->percent = isOn ? (found >= 1 ? PercentIncreaseAttack : 0) + most : 0;
    }

private:
    SoftToken attack_;
};

DESCRIBE(MedusaSign0, MEMBERS(IgnoreEvasion, intervalChecking, _Term));
DESCRIBE(MedusaSign10, Extends<ProximitySign>(),
         MEMBERS(PercentIncreaseAttack, PercentPerAllies, MaxAllies, _Vfx));

}  // namespace talvenor
