/*
 * Moves units away from the caster, and charms units that the caster hits. KnockBack picks a
 * landing cell with Func and hands the leap to DashSystem, which runs it over time. AllureAction
 * only attaches handlers in Act: normal hits and abilities both lead to ApllyAllureAction, which
 * records the victim in BeHitted, and RecalculateDamaged later looks attackers up there. Reset
 * undoes the attachments, and needs casterCaching to do so.
 */
#include "battle/actions/KnockBack.h"

#include <algorithm>
#include <vector>

#include "battle/GameManager.h"
#include "battle/actions/UnitMotions.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/presentation/EffectBehaviour.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/skills/AbilityController.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/SkillController.h"
#include "battle/units/BaseCharacter.h"
#include "engine/core/Pooled.h"
#include "engine/math/Numbers.h"
#include "engine/scene/SceneObject.h"
#include "foundation/EnumExtension.h"

namespace talvenor {
namespace KSkill {

// --- KnockBack

void KnockBack::Act(Caster caster, const Characters& targets, const Visitors&) {
    if (!caster) return;
    for (size_t i = 0; i < targets.size(); ++i) {
        const Ref<ICharacter> target = targets[i];
        Vector3 point;
        if (!target || !target->IsAlive() || !Func(*caster, target, point) ||
            target->IsCantChangedPosition() || target->IsCantBeChosen())
            continue;
        // Read before Begin is called, so the leap starts where the unit stood, whatever Begin
        // does to it.
        const Vector3 start = target->Position();
        const Routine hop =
            Displacement::Leap(target, Displacement::Begin(target, point), 0.1f, Duration, start);
        DashSystem::Dash(target, hop);  // a hop and a leap of the same unit replace each other
    }
}

// Measures, at the target, the angle between the directions to a cell and to the caster, where 180
// degrees is straight away. With free cells at 60, 120 and 180 it picks 180; if that one is taken,
// 120; with just the one at 60 it fails, and `point` stays unset. Distance plays no part, so with
// a larger Range a near cell can win over a far one.
bool KnockBack::Func(const IEntity& caster, const Ref<ICharacter>& target, Vector3& point) const {
    if (!GameManager::instance) return false;
    const ChessBoardHexagon& board = Board();
    const Vector3 place = target->Position();
    const Vector2Int own = target->GridPoint();
    const Vector2Int casterCell = BoardGeometryHexagon::KGridFromPoint(caster.Position());
    float bestAngle = -1;
    for (const ChessPiece* cell : board.FindNeighborSquares(own, Range)) {
        if (cell->GridPoint() == casterCell || cell->GridPoint() == own ||
            !board.IsFreeGrid(cell->GridPoint()))
            continue;
        const float angle = KMathf::Angle(cell->Position() - place, caster.Position() - place);
        // On a tie, the cell found first stays.
        if (angle <= bestAngle || angle <= 60) continue;
        bestAngle = angle;
        point = cell->Position();
    }
    return bestAngle > 0;
}

bool KnockBack::FuncForward(const IEntity& caster, const Ref<ICharacter>& target, Vector3& point) const {
    point = target->Position();
    if (!GameManager::instance) {
        // Without a running game there is no board to search, so the point lies straight away from
        // the caster: a Range of 2 gives 8 units.
        constexpr float kCell = 4;
        point += Normalized(target->Position() - caster.Position()) * (kCell * static_cast<float>(Range));
        return true;
    }
    const ChessBoardHexagon& board = Board();
    const Vector2Int casterCell = BoardGeometryHexagon::KGridFromPoint(caster.Position());
    std::vector<Vector2Int> cells;
    for (const ChessPiece* cell : board.FindNeighborSquares(target->GridPoint(), Range))
        cells.push_back(cell->GridPoint());
    // The search below takes the first free cell, so the order of the list decides the direction.
    if (caster.IdTeam() == 0) std::ranges::reverse(cells);
    const auto free = std::ranges::find_if(cells, [&](Vector2Int cell) {
        return cell != casterCell && cell != target->GridPoint() && board.IsFreeGrid(cell);
    });
    if (free == cells.end()) return false;
    point = BoardGeometryHexagon::KPointFromGrid(*free);
    return true;
}

// --- AllureAction

void AllureAction::Act(Caster caster, const Characters&, const Visitors&) {
    const Ref<BaseCharacter> unit = caster.As<BaseCharacter>();
    if (!unit) return;
    // Detaches from the former caster before it is overwritten, as Reset can reach that caster's
    // skillController only through casterCaching. The old charms are dropped too.
    if (casterCaching) Reset();
    casterCaching = unit;
    if (unit->skillController)
        unit->skillController->OnAnotherAbility.Add<&AllureAction::ApllyAllureActionFromNother>(this);
    attacks_.AddOnce(this, unit);
    if (IsDecreaseDamagedFromAnother) damage_.AddOnce(this, unit);
}

bool AllureAction::IsAffected(const Ref<ICharacter>& unit) const {
    const Ref<BaseCharacter> hero = unit.As<BaseCharacter>();
    return hero && EnumExtension::IsSet(GenderAffect_, hero->Gender);
}

void AllureAction::ApllyAllureActionFromNother(const Ref<IAbilityExecuter>& caster, const Characters& units) {
    for (size_t i = 0; i < units.size(); ++i) ApllyAllureAction(caster.As<ICharacter>(), units[i]);
}

void AllureAction::ApllyAllureAction(const Ref<ICharacter>& caster, const Ref<ICharacter>& victim) {
    if (!victim) return;
    // Entries stay in the map after a charm runs out, so a new hit on the same unit restarts the
    // old token instead of giving a second one.
    if (Charm* charm = BeHitted.Find(victim)) {
        if (charm->effect) {
            charm->effect->Reset();
        } else {
            charm->effect = Show(victim, *charm->token);
        }
        return victim->Restart(charm->token, this);
    }
    // Works on a copy, so that the scaling below doesn't change the configured values. With
    // PercentAffected 1.5, a change of 20 percent for 4 seconds becomes 30 percent for 6 seconds.
    SoftToken token = MakePooled<SoftCCValueTimer>(MagicResist);
    if (IsAffected(victim)) {
        token->flatValue *= PercentAffected;
        token->percent *= PercentAffected;
        token->TotalTime *= PercentAffected;
    }
    victim->Give(Stat::MagicResist, token, caster);
    // A refused charm is not recorded, so the unit gets no effect and its damage to the caster
    // isn't lowered.
    if (victim->Changes(Stat::MagicResist).IsExists(token, caster))  // not refused
        BeHitted[victim] = {token, Show(victim, *token)};
}

/// Shows the effect for as long as the charm lasts.
Ref<EffectBehaviour> AllureAction::Show(const Ref<ICharacter>& victim, const SoftCCValueTimer& charm) const {
    if (charm.TotalTime <= 0) return nullptr;
    const Ref<SceneObject> effect = SpawnOn(Vfx, victim, true, 0, charm.TotalTime);
    return effect ? effect->Get<EffectBehaviour>() : nullptr;
}

int AllureAction::RecalculateDamaged(float damage, DamageType, bool, const Ref<BaseCharacter>& attacker,
                                     const Ref<BaseCharacter>&) {
    const Charm* charm = BeHitted.Find(attacker);
    // The entry may belong to a charm that has run out, so being in the map is not enough.
    if (!charm || charm->token->IsCompleted()) return 0;
    const float share = PercentDecreaseDamaged * (IsAffected(attacker) ? PercentAffected : 1);
    // Rounds the cut towards zero: a share of 0.25 with a factor of 2 is 0.5, so a hit of 75 loses
    // 37, not 37.5.
    return -TruncToInt(share * damage);
}

// Stops new charms and the damage cut at once. Changes of magic resistance that were already given
// are not taken back here.
void AllureAction::Reset() {
    TurnOff(Vfx);
    BeHitted.clear();
    attacks_.Clear(this);
    damage_.Clear(this);
    if (casterCaching && casterCaching->skillController)
        casterCaching->skillController->OnAnotherAbility.Remove<&AllureAction::ApllyAllureActionFromNother>(
            this);
    casterCaching = nullptr;
}

}  // namespace KSkill

using KSkill::AllureAction;
using KSkill::KnockBack;
DESCRIBE(KnockBack, MEMBERS(Range, Duration));
DESCRIBE(AllureAction,
         MEMBERS(MagicResist, IsDecreaseDamagedFromAnother, PercentDecreaseDamaged, PercentAffected),
         Member<&Self::GenderAffect_>("GenderAffect"), MEMBERS(Vfx));

}  // namespace talvenor
