#pragma once

#include <memory>
#include <string>

#include "battle/board/ChessManager.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/skills/BaseAbility.h"
#include "battle/units/CCharacter.h"
#include "battle/values/UnitHook.h"
#include "engine/time/Routine.h"
#include "model/battle/SpecialUnits.h"

namespace talvenor {

/// Merges the weakest machines of a side into one great machine. When the great machine is about to die, it
/// comes apart, and its pieces fight on, each with a part of its own HP.
class Mech5 : public BaseAbility {
public:
    int NumberOfPieces = 5;
    bool AttackOrHp = false;   // merges the machines with the least attack; false: with the least maximum HP
    bool BackorFront = false;  // where the great machine stands: true is the last line
    int SuperMechHeroId = kSuperMech;
    std::string BuffWhenDisassemble;  // an ability that the side gets, even if no machines merge

    // How much of its pieces' stats the great machine gets. The first three are percents of their sum. The
    // others, up to PercentCriticalRate, are percents of their average, and give no more than the best piece
    // has.
    int HpTributePercent = 50, AdTributePercent = 50, DefenseTributePercent = 50;
    int PercentPhysicalResist = 0, PercentMagicalResist = 0, PercentLifeLeech = 0, PercentAttackSpeed = 0,
        PercentDodge = 0, PercentCriticalRate = 0;
    int HpWhenDisassemble = 50,
        ManaWhenDisassemble = 50;  // percent of its own HP and of full fury for each piece

    float TimeToMerge = 0.75f, TimeJump = 0.3f;  // seconds to merge, and to land
    float TimeToRouject = 0.75f;                 // seconds until the pieces are back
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
    void AddStatsOfPieces();
    void ApplyArtifact();
    Routine RoutineMerge();
    void OnSuperMechDie(const Ref<ICharacter>& mech);
    bool EjectPiece(const Unit& piece);
    Routine RoutineReject(ChessManager::Units pieces);
    void BringBack(const Unit& piece);
    void DivideTotals() const;

    Ref<IAbilityExecuter> caster_;
    bool actionExecuted_ = false, deadExecuted_ = false;
    ChessManager::Units chosenPieces_;  // pieces that haven't come back yet
    ChessManager::Units merged_;
    Ref<BaseCharacter> Mech;
    CCToken invulnerable_;
    UnitHook<&CCharacter::OnPrevDead, &Mech5::OnSuperMechDie> death_;
};

}  // namespace talvenor
