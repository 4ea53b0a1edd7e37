#pragma once

#include "battle/presentation/VFXSettings.h"
#include "battle/services/ViewUltimate.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// May hex a unit that attacks Jubaba, so that it hops about for a while. He hexes each attacker only once in
/// a battle.
class JubabaAbility1 : public HeroAbility {
public:
    int PercentHex = 0;  // hexes if a random number from 0 to 99 is at most this
    float HexTime = 2;
    int CellJump = 2;  // a hop takes HexTime / CellJump seconds; up to 2 there are two hops, else three
    std::shared_ptr<VFXSettings> HexModel, HitEffect;

    /// Raised also when the victim is immune to the hex.
    Event<void(const Ref<ICharacter>& victim, const CCToken& hex)> OnEnemyHexed;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;

private:
    struct Hopping {
        Ref<BaseCharacter> victim;
        CCToken hex, root;
        int hops;
        float untilNext;
    };
    void TakeNormalAttack(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>&, BasicAttackData&);
    void DoHex(const Ref<BaseCharacter>& victim);
    void Hop(Hopping& hopping) const;
    void Finish(const Hopping& hopping);

    Characters beHexed_;
    PooledList<Hopping> hopping_;
    UnitHook<&BaseCharacter::OnTakeNormalAttackData, &JubabaAbility1::TakeNormalAttack> blows_;
};

/// Puts up wards beside an enemy. They shoot at enemies, and die after a while.
class JubabaUltimateAbility : public HeroAbility, public IAbilityTag {
public:
    std::string DeathWardPath;
    int AmountWardSummon = 2;
    float PercentMaxHP = 1, PercentAttackDamaged = 1;  // shares of his own values
    float PercentHpHas = 1;                            // the share of its maximum HP that a ward begins with
    Ref<TargetBehaviour> TargetFinder;
    float TimeExsist = 8;
    bool IsLevel3 = false;  // enemies ignore the wards, and most skills do them no damage

    Event<void(const Ref<BaseCharacter>& ward)> OnWardSummoned;

    AbilityTag A_Tag() const override { return AbilityTag::JubabaaUltimate; }
    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;

private:
    Ref<BaseCharacter> SummonDeathWard(Vector2Int cell);
    PooledList<Ref<BaseCharacter>> wards_;
    float age_ = 0;
};

}  // namespace talvenor
