#pragma once

#include <memory>
#include <string>

#include "battle/board/ChessManager.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/skills/BaseAbility.h"
#include "battle/units/CCharacter.h"
#include "engine/time/Routine.h"
#include "model/battle/SpecialUnits.h"

namespace talvenor {

/// The weakest machines of a side join into one great machine. When that is about to fall it comes apart, and
/// they fight on, each with a part of its health.
class Mech5 : public BaseAbility {
public:
    int NumberOfPieces = 5;
    bool AttackOrHp = false;   // merges the machines with the least attack; false: with the least HP
    bool BackorFront = false;  // where the great one stands: true is the last line
    int SuperMechHeroId = kSuperMech;
    std::string BuffWhenDisassemble;  // an ability for the side, whether they join or not

    // First the percents of the pieces' sum. Below, the percents of their average, which give no more than
    // the best piece has.
    int HpTributePercent = 50, AdTributePercent = 50, DefenseTributePercent = 50;
    int PercentPhysicalResist = 0, PercentMagicalResist = 0, PercentLifeLeech = 0, PercentAttackSpeed = 0,
        PercentDodge = 0, PercentCriticalRate = 0;
    int HpWhenDisassemble = 50,
        ManaWhenDisassemble = 50;  // what each piece has of its health and of full fury

    float TimeToMerge = 0.75f, TimeJump = 0.3f;  // until they have joined; from the sky to the ground
    float TimeToRouject = 0.75f;                 // until they are back
    float Height = 5, HeightToReject = 8, HeightMechApper = 15, scaleMechAppear = 0.66f;
    std::string ShakesName = "LorkiUltimate";
    std::shared_ptr<VFXSettings> TinyMechDisappear, MechAppear, MechDisappear, TinyMechAppear;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void DoActions(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override {}
    void Clear() override;

private:
    using Unit = Ref<AIController>;

    void ChoosePieces();
    void Hide(const Unit& piece);
    void Build();
    void ShareStats();
    void ApplyArtifact();
    Routine RoutineMerge();
    void OnSuperMechDie(const Ref<ICharacter>& mech);
    bool Reject(const Unit& piece);
    Routine RoutineReject(ChessManager::Units pieces);
    void BringBack(const Unit& piece);
    void ShareAccounts() const;

    Ref<IAbilityExecuter> caster_;
    bool actionExecuted_ = false, deadExecuted_ = false;
    ChessManager::Units chosenPieces_;  // those that are still part of it
    ChessManager::Units merged_;
    Ref<BaseCharacter> Mech;
    CCToken invulnerable_;
};

}  // namespace talvenor
