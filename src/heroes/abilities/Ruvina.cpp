#include "heroes/abilities/Ruvina.h"

#include "battle/skills/DescribeSkill.h"
#include "battle/skills/Skill.h"
#include "battle/targeting/FinderCharacter.h"

namespace talvenor {

DESCRIBE(RuvinaUltimateAbility, Extends<KSkill::LinearProjectile>(), MEMBERS(AngleDirection));
DESCRIBE(RuvinaPassiveTerm, Extends<KSkill::AOETerm>(), MEMBERS(HPpercent, relative));
DESCRIBE(RuvinaTrigger, Extends<SkillTrigger>(), MEMBERS(targetBehaviour, HPpercent, relative));

void RuvinaUltimateAbility::DoActionHit(const Ref<ICharacter>& owner, const Characters& hits,
                                        KSkill::Projectile& projectile) {
    if (hits.empty()) return;
    NotifySkillController(owner, hits);
    SplitBySide(owner, hits);
    if (const KTrajectory* path = projectile.Path()) {
        const Vector3 way = path->GetDirection(), place = projectile.Position();
        std::erase_if(enemies_, [&](const auto& unit) {
            return Angle(way, unit->Position() - place) >= AngleDirection;
        });
        std::erase_if(teammates_, [&](const auto& unit) {
            return Angle(way, place - unit->Position()) >= AngleDirection;
        });
    }
    KSkill::ActAll(actionWhenHitEnemies, owner, enemies_, ExtraSpellPower());
    KSkill::ActAll(actionWhenHitTeamate, owner, teammates_, ExtraSpellPower());
    NotifyUltimate(owner, hits);
}

void RuvinaPassiveTerm::Func(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) {
    AOETerm::Func(caster, position, found);
    std::erase_if(found, [this](const Ref<ICharacter>& unit) {
        return !unit || !KSkillHelper::Result(unit->CurrentHpPercent(), HPpercent, relative);
    });
    if (found.size() > 1) found.resize(1);
}

void RuvinaTrigger::Init(Skill& skill) {
    SkillTrigger::Init(skill);
    tracked_.Clear(this);
    if (!skill.owner || !targetBehaviour) return;
    Characters watched;
    targetBehaviour->Func(skill.owner, skill.owner->Position(), watched);
    for (const Ref<ICharacter>& unit : watched) OnHpPercentChanged(unit, 0, 0);
    for (const Ref<ICharacter>& unit : watched) tracked_.Add(this, unit);
}

void RuvinaTrigger::OnHpPercentChanged(const Ref<ICharacter>& sender, float, float) {
    senderChanged_ = sender;
    Fire();
}

bool RuvinaTrigger::Decide(Skill&) {
    return senderChanged_ && senderChanged_->CurrentHp() >= 1 &&
           KSkillHelper::Result(senderChanged_->CurrentHpPercent(), HPpercent, relative);
}

void RuvinaTrigger::Exit(Skill& skill) {
    tracked_.Clear(this);
    senderChanged_ = nullptr;
    SkillTrigger::Exit(skill);
}

}  // namespace talvenor
