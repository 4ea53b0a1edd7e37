#include "heroes/abilities/Ragnuk.h"

#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/board/BoardGeometryHexagon.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/values/TakeOutIf.h"
#include "engine/core/Pooled.h"
#include "engine/math/Random.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

DESCRIBE(RagnukAbility1,
         MEMBERS(AmountShrine, CooldownToRaiseShrine, TimeDelayToRaise, Interval, Damaged, BuffHP, ShrineVFX,
                 IsLevel2, IsLevel3, StunTime));

void RagnukAbility1::Initialize(AbilityController&) {
    if (!Owner_) return Completed();
    Messages::StopListening<&RagnukAbility1::AnotherDead>(MessageType::OnHeroDied, this);
    if (IsLevel2) Messages::Listen<&RagnukAbility1::AnotherDead>(MessageType::OnHeroDied, this);
    Begin();
}

void RagnukAbility1::Begin() {
    cooldown_ = currentTime_ = 0;
    checks_ = {};
    shrines_.clear();
    free_.clear();
    TurnOffVFX();
    for (int column = 1; column < ChessBoardHexagon::COLUMN - 1; ++column)
        for (int row = 1; row < ChessBoardHexagon::ROW - 1; ++row) free_.push_back({column, row});
    RaiseShrines();
    RaiseShrines();
}

void RagnukAbility1::RaiseShrines() {
    for (int i = 0; i < AmountShrine && !free_.empty(); ++i) {
        const auto at = free_.begin() + Random::Battle().Int(0, static_cast<int>(free_.size()));
        const Vector2Int cell = *at;
        free_.erase(at);
        shrines_.push_back({cell, 0, SpawnAt(ShrineVFX, BoardGeometryHexagon::PointFromGrid(cell))});
    }
}

void RagnukAbility1::AnotherDead(const Ref<SceneObject>& body) {
    if (!Owner_ || Owner_->IsDied()) return;
    if (body && body->Get<BaseCharacter>()) RaiseShrines();
}

void RagnukAbility1::DoUpdate(AbilityController& controller, float deltaTime) {
    if (!Owner_) return Completed();
    if (Owner_->IsDied()) {  // pauses but doesn't end, so that Resurrects is called
        if (!shrines_.empty()) TurnOffVFX();
        return shrines_.clear();
    }
    currentTime_ += deltaTime;
    if (cooldown_ > CooldownToRaiseShrine) {
        RaiseShrines();
        cooldown_ = 0;
    }
    if (checks_.IsDue(currentTime_, Interval)) {
        CheckShrines(controller);
    }
    cooldown_ += deltaTime;
    currentTime_ += deltaTime;
}

void RagnukAbility1::CheckShrines(AbilityController& controller) {
    Ref<ICharacter> unit;
    const auto isEntered = [&](Shrine& shrine) {
        shrine.TimeExists += Interval;
        unit = Board().GetPiece(shrine.Grid).chessCharacter;
        // Machines that leap out of a great one are hidden until they land.
        return shrine.TimeExists > TimeDelayToRaise && unit && unit->IsAlive() && unit->Owner().IsActive();
    };
    TakeOutIf(shrines_, isEntered, [&](const Shrine& shrine) {
        if (shrine.VFX) shrine.VFX->SetActive(false);
        free_.push_back(shrine.Grid);
        if (Owner_) Trigger(unit, controller);
    });
}

void RagnukAbility1::Trigger(const Ref<ICharacter>& unit, AbilityController& controller) {
    const bool isAlly = unit->IdTeam() == FinderCharacter::TeamOf(Owner_);
    const Visitors& power = Owner_->GetPowerSpellFactor();
    if (isAlly) {
        if (BuffHP) BuffHP->Act(Owner_, {unit}, power);
    } else {
        if (Damaged) Damaged->Act(Owner_, {unit}, power);
        if (IsLevel3 && unit) unit->DoStun(MakePooled<CCValueTimer>(StunTime), Owner_);
    }
    OnShrineTriggered(unit, controller, isAlly);
}

void RagnukAbility1::Resurrects(const Ref<ICharacter>&, const Ref<BaseCharacter>& unit, Vector2Int) {
    if (unit && unit == Owner_) Begin();
}

void RagnukAbility1::Exit(AbilityController&) {
    Messages::StopListening<&RagnukAbility1::AnotherDead>(MessageType::OnHeroDied, this);
    shrines_.clear();
    TurnOffVFX();
}

}  // namespace talvenor
