// Nodes that react to the ultimates of a battle.

#include <algorithm>

#include "battle/actions/ShieldActions.h"
#include "battle/services/ManaReceiveSystem.h"
#include "battle/services/ViewUltimate.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/ActiveSkill.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/Comparers.h"
#include "battle/units/BaseCharacter.h"
#include "engine/core/Pooled.h"
#include "foundation/Timer.h"
#include "heroes/elder_tree/ElderTreeNode.h"

namespace talvenor {

/// The base of nodes that react to each ultimate of one side.
class ElderTreeUltimateNode : public ElderTreeNode {
protected:
    void Follow(const Characters& units) {
        for (Unit unit : units) unit->OnUseSkill.Add<&ElderTreeUltimateNode::OnUseSkill>(this);
    }
    virtual void OnUltimate(Unit caster) = 0;

private:
    void OnUseSkill(Unit caster, const std::shared_ptr<Skill>& skill) {
        if (dynamic_cast<UltimateSkill*>(skill.get())) OnUltimate(caster);
    }
};

/// When all units have used their ultimate, all get stronger.
class ElderTreeMantraofUnification : public ElderTreeUltimateNode {
public:
    SoftCCValueTimer AttackDamaged, CriticalRate;
    Effect _VFx;

    void OnStartBattlePhase() override {
        const Characters units = OwnUnits();
        amount_ = units.size();
        Follow(units);
    }

protected:
    void OnUltimate(Unit caster) override {
        if (std::ranges::find(used_, caster) != used_.end()) return;
        used_.push_back(caster);
        if (used_.size() != amount_) return;
        for (Unit unit : used_) {
            if (!unit) continue;
            unit->Give(Stat::AttackDamage, MakePooled<BuffTimer_>(AttackDamaged), this);
            unit->Give(Stat::CriticalRate, MakePooled<BuffTimer_>(CriticalRate), this);
            ShowOn(_VFx, unit);
        }
    }

private:
    size_t amount_ = 0;
    Characters used_;
};

/// An ultimate gives fury to the caster's allies.
class ElderTreeOvercharge : public ElderTreeUltimateNode {
public:
    int ManaReceive = 0;
    float Cooldown = 0;  // seconds, for each caster
    Effect _Vfx;

    void OnStartBattlePhase() override { Follow(OwnUnits()); }

protected:
    void OnUltimate(Unit caster) override {
        if (IsResting(caster)) return;
        Rest(caster, Cooldown);
        for (Unit unit : OwnUnits()) {
            if (unit == caster) continue;
            ManaReceiveSystem::Result(unit.As<BaseCharacter>(), ManaReceive);
            ShowAt(_Vfx, unit);
        }
    }
};

/// An ultimate makes its caster stronger for a while.
class InspiredAttack : public ElderTreeUltimateNode {
public:
    float PercentAttackDamage = 0;
    float Duration = 0;
    float CooldownTime = 0;  // seconds, for each caster

    void OnStartBattlePhase() override { Follow(OwnUnits()); }

protected:
    void OnUltimate(Unit caster) override {
        if (IsResting(caster)) return;
        Rest(caster, CooldownTime);
        caster->Give(Stat::AttackDamage, MakePooled<BuffTimer_>(Duration, PercentAttackDamage, 0.0f), this);
    }
};

/// An enemy's ultimate gives a shield to the unit with the least HP.
class ElderTreeEmergencyShield : public ElderTreeUltimateNode {
public:
    Ref<KSkill::CreateShield> Shield;
    float CooldownTime = 0;  // must be longer than a shield lasts, because a new shield ends the last one

    void OnStartBattlePhase() override {
        shieldInGame_ = Prepare(Shield);
        Follow(Enemies());
    }

protected:
    void OnUltimate(Unit) override {
        const Characters units = OwnUnits();
        if (IsResting(this) || units.empty() || !shieldInGame_) return;
        Rest(this, CooldownTime);
        const Ref<ICharacter> weakest = *std::ranges::min_element(units, ICompareHPSmaller);
        shieldInGame_->Act(weakest, {weakest}, {});
    }

private:
    Ref<KSkill::CreateShield> shieldInGame_;
};

/// An ultimate removes the debuffs of allies that it hits, and the buffs of enemies. Then a cooldown starts
/// for the whole side.
class ElderTreeThePurificationofLife : public ElderTreeNode {
public:
    float CooldownTime = 0;
    Effect Fx_RemoveBuff, Fx_RemoveDebuff;

    void OnStartBattlePhase() override {
        ViewUltimate::OnHitCharacter.Add<&ElderTreeThePurificationofLife::OnHit>(this);
        ViewUltimate::OnHitCharacters.Add<&ElderTreeThePurificationofLife::OnHits>(this);
        ViewUltimate::OnRemove.Add<&ElderTreeThePurificationofLife::OnEnd>(this);
        Timer::Follow<&ElderTreeThePurificationofLife::DoUpdate>(this);
    }

private:
    void DoUpdate(float deltaTime) {
        // Some ultimates never report their end, so each counts as over after a while.
        subCheck_.DoUpdate(deltaTime);
        if (subCheck_.IsCompleted()) CurrentTag = AbilityTag::NONE;
    }
    void OnHit(ViewUltimate::Tag tag, ViewUltimate::Owner owner, Unit unit) {
        if (IsMeant(tag, owner)) Cleanse(tag->A_Tag(), unit);
    }
    void OnHits(ViewUltimate::Tag tag, ViewUltimate::Owner owner, const Characters& units) {
        if (!IsMeant(tag, owner)) return;
        const AbilityTag hit = tag->A_Tag();
        for (size_t i = 0; i < units.size(); ++i) Cleanse(hit, units[i]);
    }
    /// Returns true if a hit belongs to an ultimate that counts. If two ultimates of the side run at the same
    /// time, only the first one does.
    bool IsMeant(ViewUltimate::Tag tag, ViewUltimate::Owner owner) {
        if (!tag || tag->A_Tag() == AbilityTag::NONE || !owner || owner->IdTeam() != _IdTeam) return false;
        return !IsResting(this) && (CurrentTag == AbilityTag::NONE || CurrentTag == tag->A_Tag());
    }
    void Cleanse(AbilityTag tag, Ref<ICharacter> unit) {
        if (!unit) return;
        CurrentTag = tag;
        subCheck_ = {.TotalTime = 4};
        const bool isFriend = unit->IdTeam() == _IdTeam;
        ShowAt(isFriend ? Fx_RemoveDebuff : Fx_RemoveBuff, unit);
        if (!isFriend) return unit->RemovePositiveEffect();
        unit->RemoveNegativeEffect();
        AbilityManager::Instance().RemoveNegativeEffect(unit);
    }
    void OnEnd(ViewUltimate::Tag tag) {
        if (!tag || CurrentTag == AbilityTag::NONE || tag->A_Tag() != CurrentTag) return;
        CurrentTag = AbilityTag::NONE;
        Rest(this, CooldownTime);
    }

    AbilityTag CurrentTag = AbilityTag::NONE;
    CCProgress subCheck_;
};

DESCRIBE(ElderTreeMantraofUnification, MEMBERS(AttackDamaged, CriticalRate, _VFx));
DESCRIBE(ElderTreeOvercharge, MEMBERS(ManaReceive, Cooldown, _Vfx));
DESCRIBE(InspiredAttack, MEMBERS(PercentAttackDamage, Duration, CooldownTime));
DESCRIBE(ElderTreeEmergencyShield, MEMBERS(Shield, CooldownTime));
DESCRIBE(ElderTreeThePurificationofLife, MEMBERS(CooldownTime, Fx_RemoveBuff, Fx_RemoveDebuff));

}  // namespace talvenor
