// Ares and the units around him make each other stronger.

#include <memory>

#include "battle/board/KMathf.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/TargetRules.h"
#include "engine/scene/Transform.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Makes allies behind Ares attack faster and land more critical hits. If there are enough of them, he can't
/// be stopped.
class AresSign0 : public BaseSignature {
public:
    float BeHind = 0;  // how far from straight behind him an ally may be, in degrees
    float PercentIncreaseAttackSpeed = 0, PercentIncreaseCritical = 0;
    Ref<JustAliveTerm> _Term;
    std::shared_ptr<VFXSettings> _Vfx, _VfxOnAres;
    int AmountProximity = -1;  // -1: he gains nothing himself
    float PercenRecovery = 0;  // a share of his maximum HP

    void Initialize(AbilityController&) override {
        recovery_ = Give(Owner_, Stat::RecoveryOfMaxHP, 0, 0, Kind::BuffConst);
        PrepareImmunity();
        SpawnOn(_VfxOnAres, Owner_, false, Owner_->skinId);
    }
    void DoUpdate(AbilityController&, float deltaTime) override {
        constexpr float kInterval = 1.0f / 6;
        time_ += deltaTime;
        if (Owner_->IsDied()) return Completed();
        if (time_ < kInterval) return;
        time_ = 0;
        int behind = 0;
        const Vector3 forward = Owner_->GetTransform().Forward(), place = Owner_->Position();
        for (const Ref<ICharacter>& ally : Find(_Term)) {
            const bool isBehind = KMathf::Angle(forward, place - ally->Position()) <= BeHind;
            behind += isBehind ? 1 : 0;
            Share(ally, isBehind);
        }
        if (AmountProximity == -1) return;
        const bool isSafe = behind >= AmountProximity;
        SetImmune(isSafe);
        recovery_->flatValue = isSafe ? PercenRecovery : 0;
    }
    void TurnOffVFX() override { TurnOff(_Vfx, _VfxOnAres); }

private:
    void Share(Unit ally, bool isBehind);

    SoftToken recovery_;
    float time_ = 0;
};

void AresSign0::Share(Unit ally, bool isBehind) {
    if (isBehind == HasGiven(ally)) return;
    if (!isBehind) {
        TakeBack(ally);
        if (_Vfx) _Vfx->RemoveFrom(ally->GetTransform());
        return;
    }
    Give(ally, Stat::AttackSpeed, PercentIncreaseAttackSpeed);
    if (PercentIncreaseCritical > 0) Give(ally, Stat::CriticalRate, 0, PercentIncreaseCritical);
    SpawnOn(_Vfx, ally);
}

/// Enough units around Ares, of any side, also make him immune to crowd control.
class AresSign20 : public ProximitySign {
public:
    float PercenRecovery = 0;  // a share of his maximum HP

    void Initialize(AbilityController&) override {
        recovery_ = Give(Owner_, Stat::RecoveryOfMaxHP, 0, 0, Kind::BuffConst);
        PrepareImmunity();
    }

protected:
    void Switch(bool isOn, int) override {
        SetImmune(isOn);
        recovery_->flatValue = isOn ? PercenRecovery : 0;
    }

private:
    SoftToken recovery_;
};

DESCRIBE(AresSign0,
         MEMBERS(BeHind, PercentIncreaseAttackSpeed, PercentIncreaseCritical, _Term, _Vfx, _VfxOnAres,
                 AmountProximity, PercenRecovery));
DESCRIBE(AresSign20, Extends<ProximitySign>(), MEMBERS(PercenRecovery));

}  // namespace talvenor
