#include "battle/Death.h"
#include "battle/actions/Resurrection.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/BaseCharacter.h"
#include "engine/core/Pooled.h"
#include "heroes/elder_tree/ElderTreeNode.h"

namespace talvenor {

/// Revives the first unit of its side that dies.
class ElderTreeTheWilloftheDead : public ElderTreeNode {
public:
    float PercentHpReceive = 0;  // the share of its maximum HP that it gets back
    float TimeToResurrection = 0;
    float TimeImmuneAndDebuff = 0;  // seconds of immunity to crowd control and debuffs

    void OnStartBattlePhase() override {
        Death::_Before.emplace_back([me = Ref(this)](const Ref<BaseCharacter>& unit, bool& dies) {
            if (dies && me && me->CanSave(unit)) dies = false, me->Save(unit);
        });
    }

private:
    bool CanSave(const Ref<BaseCharacter>& unit) const {
        return !IsBuffed && unit && unit->IdTeam() == _IdTeam && !unit->IsResurrectting() &&
               !KRulesFind::IsIllusion(unit) && !KRulesFind::IsSuperMech(unit);
    }
    void Save(const Ref<BaseCharacter>& unit) {
        IsBuffed = true;
        // A unit that was created when this one died may stand on its cell by now.
        const Vector2Int cell = BoardSet::SetSurround(unit, unit->GridPoint());
        unit->SetPosition(BoardGeometryHexagon::KPointFromGrid(cell));
        KExecuteUnit::Resurrect_(unit);
        unit->SetIsResurrectting(true);
        const Routine animation = KExecuteUnit::FallAndRise(unit, TimeToResurrection),
                      rise = Rise(unit, PercentHpReceive * static_cast<float>(unit->MaxHP()),
                                  TimeToResurrection, cell);
        AbilityManager::Instance().Run(animation);
        AbilityManager::Instance().Run(rise);
        unit->DoImmune(MakePooled<CCConst_>(TimeImmuneAndDebuff), this);
        unit->Give(Stat::DebuffResistance, MakePooled<BuffConst_>(TimeImmuneAndDebuff, 0.0f, 100.0f), this);
    }
    static Routine Rise(Ref<BaseCharacter> unit, float hp, float duration, Vector2Int cell) {
        const Routine regain = KExecuteUnit::RestoreHpOverTime(unit, hp, duration);
        co_await regain;
        if (!unit) co_return;
        unit->SetIsResurrectting(false);
        unit->OnForceIdle();
        KExecuteUnit::Announce(unit, unit, cell);
    }
    bool IsBuffed = false;  // a unit was already revived
};

DESCRIBE(ElderTreeTheWilloftheDead, MEMBERS(PercentHpReceive, TimeToResurrection, TimeImmuneAndDebuff));

}  // namespace talvenor
