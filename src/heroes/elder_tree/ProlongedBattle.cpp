#include "battle/GameManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/BaseCharacter.h"
#include "engine/core/Pooled.h"
#include "foundation/Timer.h"
#include "heroes/elder_tree/ElderTreeNode.h"

namespace talvenor {

/// Helps its side in a long battle, in three stages: its units get more defence, then they are healed, and at
/// last their enemies take damage.
class ElderTreeProlongedBattle : public ElderTreeNode {
public:
    std::vector<int> TimeInBattle;  // when each stage begins: 9999 minus the seconds left in the battle
    float PercentDefense = 0;
    float PercentMaxHpIncrease = 0;  // the share of a unit's maximum HP that is healed
    float percentMaxHPDamaged = 0;   // the share of an enemy's maximum HP that it loses
    DamageType TypeOfDamaged = DamageType::Magical;
    Effect _VFxIncreaseDefense, _VFxIncreaseMaxHp, _VfxDamaged;

    void OnStartBattlePhase() override { Timer::Follow<&ElderTreeProlongedBattle::DoUpdate>(this); }

private:
    void DoUpdate() {
        if (stage_ >= TimeInBattle.size()) return Timer::Leave<&ElderTreeProlongedBattle::DoUpdate>(this);
        const int secondsLeft = static_cast<int>(TimerConstant::TIME_BATTLE) - TimeInBattle[stage_];
        if (GameManager::instance->intCountdown > secondsLeft) return;
        ++stage_;
        if (stage_ == 1) Strengthen();
        if (stage_ == 2) Heal();
        if (stage_ == 3) Damage();
    }
    void Strengthen() {
        for (Unit unit : OwnUnits()) {
            unit->Give(Stat::Defense,
                       MakePooled<BuffTimer_>(TimerConstant::TIME_BATTLE, PercentDefense, 0.0f), this);
            ShowOn(_VFxIncreaseDefense, unit);
        }
    }
    void Heal() {
        for (Unit unit : OwnUnits()) {
            unit->ReceiveBuffHP(PercentMaxHpIncrease * static_cast<float>(unit->MaxHP()), 0);
            ShowOn(_VFxIncreaseMaxHp, unit);
        }
    }
    void Damage() {
        for (Unit enemy : Enemies()) {
            if (!enemy || enemy->IsDied()) continue;  // the damage to one may have killed others
            ShowOn(_VfxDamaged, enemy);
            enemy.As<BaseCharacter>()->OnTakeDamagedIgnoreNotify(
                {.amount = percentMaxHPDamaged * static_cast<float>(enemy->MaxHP()), .type = TypeOfDamaged});
        }
    }
    size_t stage_ = 0;  // how many stages have begun
};

DESCRIBE(ElderTreeProlongedBattle,
         MEMBERS(TimeInBattle, PercentDefense, PercentMaxHpIncrease, percentMaxHPDamaged, TypeOfDamaged,
                 _VFxIncreaseDefense, _VFxIncreaseMaxHp, _VfxDamaged));

}  // namespace talvenor
