#include <algorithm>

#include "battle/actions/Resurrection.h"
#include "battle/actions/ShieldActions.h"
#include "battle/services/HealingSystem.h"
#include "battle/services/ShieldManager.h"
#include "battle/skills/DescribeSkill.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Strengthens all shields of Diggy's side, and gives out new ones now and then. He heals while he has a
/// shield.
class DiggySign0 : public LastingSign, public ISummon {
public:
    float ShieldBonus = 0;  // percent
    float Cooldown = 0;
    Ref<TargetBehaviour> Term_;  // the units whose shields are stronger
    Ref<KSkill::CreateShield> ConfigShield_;
    Ref<TargetBehaviour> FindAlly_;  // the units that get new shields, besides Diggy
    float RecoveryBasedOnMaxHp = 0;  // percent, each second

    void Initialize(AbilityController&) override {
        for (const Ref<ICharacter>& ally : Find(Term_)) AddCharacter(ally);
        ShieldManager& shields = ShieldManager::Instance();
        for (const Ref<CreateShield>& running : shields.ShieldAction)
            if (running && running->Owner && running->Owner->IdTeam() == Owner_->IdTeam())
                running->IncreaseValueToShield(ShieldBonus / 100);
        for (const Ref<BaseCharacter>& ally : Heroes(Side::Mine)) shields.Recalculate(ally);
    }
    Ref<ICharacter> AddCharacter(Unit unit) override {
        Give(unit, Stat::Shielding, 0, ShieldBonus, Kind::BuffConst);
        return unit;
    }
    void DoUpdate(AbilityController& controller, float deltaTime) override {
        GoOn(controller, deltaTime);
        if (!Owner_) return;
        untilShields_ += deltaTime;
        if (Owner_->IsDied()) return;
        if (untilShields_ >= Cooldown) HandOut();
        if (RecoveryBasedOnMaxHp > 0) Heal(deltaTime);
    }

private:
    void HandOut() {
        untilShields_ = 0;
        if (!ConfigShield_) return;
        Characters allies = Find(FindAlly_);
        if (std::ranges::find(allies, Ref<ICharacter>(Owner_)) == allies.end()) allies.push_back(Owner_);
        Start(ConfigShield_, allies);
    }
    void Heal(float deltaTime) {
        constexpr float kEvery = 1;
        shielded_ = ShieldManager::Instance().Total(Owner_) > 0 ? shielded_ + deltaTime : 0;
        if (shielded_ < kEvery) return;
        shielded_ = 0;
        HealingSystem::HealBasedOnAnotherHp(Owner_, {Owner_}, RecoveryBasedOnMaxHp, EBuffHPType::Maximum,
                                            true, Controller_->GetAllModifier(), 0);
    }
    float untilShields_ = 0;  // seconds since the last shields were given out
    float shielded_ = 0;      // seconds with a shield since the last heal
};

DESCRIBE(DiggySign0, MEMBERS(ShieldBonus, Cooldown), Member<&Self::Term_>("_Term"),
         Member<&Self::ConfigShield_>("_ConfigShield"), Member<&Self::FindAlly_>("_FindAlly"),
         MEMBERS(RecoveryBasedOnMaxHp));

}  // namespace talvenor
