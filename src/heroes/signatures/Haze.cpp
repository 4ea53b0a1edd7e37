#include "battle/actions/Resurrection.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/services/FrozenCursManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/TargetRules.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Curses the enemies around Haze, at the beginning and whenever he is revived. Crowd control lasts longer on
/// cursed units.
class HazeSign0 : public BaseSignature, public ISonata {
public:
    float percentIncreaseTime = 0;  // 0.2 is 20%
    Ref<KSkill::AOETerm> FindCharacter;

    void Initialize(AbilityController&) override {
        Owner_->OnRealDead.Add<&HazeSign0::RemoveCurse>(this);
        Curse();
    }
    void Resurrects(const Ref<ICharacter>&, const Ref<BaseCharacter>& unit, Vector2Int) override {
        if (unit == Owner_) Curse();
    }

private:
    void Curse() {
        for (const Ref<ICharacter>& unit : Find(FindCharacter))
            FrozenCursManager::Apply(Owner_, unit, MakePooled<FrozenCurs>(Owner_, unit, percentIncreaseTime));
    }
    /// Removes a curse from Haze himself when he dies.
    void RemoveCurse(Unit haze) { FrozenCursManager::Remove(haze); }
};

/// Haze's critical blows stun.
class HazeSign10 : public BaseSignature {
public:
    float TimeStun = 0;
    std::shared_ptr<VFXSettings> Vfx;

    void Initialize(AbilityController&) override {
        Owner_->OnNormalAttackWhenHit.Add<&HazeSign10::Stun>(this);
    }
    void TurnOffVFX() override { TurnOff(Vfx); }

private:
    void Stun(const Ref<BaseCharacter>& haze, const Ref<BaseCharacter>& victim, BasicAttackData& attack) {
        if (!attack.isCritDmg) return;
        victim->DoStun(MakePooled<CCValueTimer>(TimeStun), haze);
        SpawnOn(Vfx, victim);
    }
};

DESCRIBE(HazeSign0, MEMBERS(percentIncreaseTime, FindCharacter));
DESCRIBE(HazeSign10, MEMBERS(TimeStun, Vfx));

}  // namespace talvenor
