#include <algorithm>
#include <cmath>
#include <string>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/board/KMathf.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/AIController.h"
#include "battle/units/CCharacterManager.h"
#include "battle/values/UnitHook.h"
#include "engine/scene/SceneObject.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Steals attack damage step by step from the strongest enemy in Faegon's range, and stuns this enemy if it
/// leaves his range.
class FaegonSign0 : public BaseSignature {
public:
    float percentBuffAttack = 0;
    float checkTargetInterval = 0.2f;
    float percentAttackSteal = 0, percentMaxAttackSteal = 0;  // with each step, and in all from one enemy
    float stealAttackInterval = 0, stealAttackDuration = 0;
    float stunDuration = 0;
    bool isSign20 = false;  // his blows ignore the defence of enemies with less HP than this
    float percentHealthIgnoreDefense = 0;
    bool isSign30 = false;  // he keeps what he has stolen from enemies that die
    float percentAttackFromSMech = 100;
    std::shared_ptr<VFXSettings> Line_;
    std::string faegonVfxPath;  // the part of his model where the line begins

    void Initialize(AbilityController&) override;
    void DoUpdate(AbilityController&, float deltaTime) override;
    void TurnOffVFX() override { TurnOff(Line_); }

private:
    struct Stolen {
        Ref<ICharacter> unit;
        SoftToken theirs, mine;
        bool isKept = false;
    };
    void Look();
    Ref<ICharacter> FindMightiest() const;
    void Steal();
    void Draw() const;
    void Pierce(const Ref<BaseCharacter>&, const Ref<BaseCharacter>& victim, BasicAttackData& attack) {
        if (isSign20 && victim->CurrentHpPercent() < percentHealthIgnoreDefense)
            attack.ignoreResist = IgnoreResistant::Defense;
    }
    void TargetDied(Unit unit);
    auto Known(const Ref<ICharacter>& unit) { return std::ranges::find(stolen_, unit, &Stolen::unit); }
    float StrengthOf(const Ref<ICharacter>& unit) const {
        return KRulesFind::IsSuperMech(unit) ? mechAttackDamage_
                                             : static_cast<float>(unit->AttributeRef->baseAttr.atkDamage);
    }

    Ref<ICharacter> target_;
    Ref<SceneObject> line_;
    UnitHook<&CCharacter::OnRealDead, &FaegonSign0::TargetDied> watched_;
    PooledList<Stolen> stolen_;
    float sinceLook_ = 0, sinceSteal_ = 0;
    float mechAttackDamage_ = 0;  // attack damage of the super mech at the start of the battle
};

void FaegonSign0::Initialize(AbilityController&) {
    Give(Owner_, Stat::AttackDamage, percentBuffAttack, 0, Kind::Buff);
    Owner_->OnNormalAttackWhenHit.Add<&FaegonSign0::Pierce>(this);
    Owner_->OnRealDead.Add<&FaegonSign0::TurnOffVFX>(this);
    const auto& heroes = GameManager::instance->heroesManager->listHeroOnBoard;
    const auto mech = std::ranges::find_if(heroes, [](const Ref<AIController>& unit) {
        return unit && KRulesFind::IsSuperMech(unit->Character());
    });
    if (mech != heroes.end()) mechAttackDamage_ = (*mech)->Character()->AttackDamage();
}

void FaegonSign0::DoUpdate(AbilityController&, float deltaTime) {
    if (Owner_->IsDied() || percentAttackSteal == 0) return;
    sinceLook_ += deltaTime;
    if (sinceLook_ > checkTargetInterval) {
        sinceLook_ = 0;
        Look();
    }
    Draw();
    sinceSteal_ += deltaTime;
    if (sinceSteal_ <= stealAttackInterval) return;
    sinceSteal_ = 0;
    if (target_) Steal();
}

void FaegonSign0::Look() {
    if (target_) {
        if (static_cast<float>(KMathf::CurrentRange(*Owner_, *target_)) <= Owner_->AttackRange()) {
            if (!line_) line_ = SpawnOn(Line_, Owner_);  // he was revived: shows the line again
            return;
        }
        target_->DoStun(MakePooled<CCValueTimer>(stunDuration), this);
    }
    TurnOffVFX();
    target_ = FindMightiest();
    if (!target_) return;
    line_ = SpawnOn(Line_, Owner_);
    watched_.AddOnce(this, target_);
}

/// Returns the strongest enemy in range, or the last of several that are equally strong.
Ref<ICharacter> FaegonSign0::FindMightiest() const {
    Ref<ICharacter> best;
    float most = 0;
    for (const Ref<ICharacter>& unit : CCharacterManager::Instance().GetAllCharacter()) {
        if (!unit || unit->IdTeam() == Owner_->IdTeam() || !unit->IsAlive() || !unit->IsTargetable() ||
            unit->IsIgnored() || unit->IsStasis() || KRulesFind::IsIllusion(unit) ||
            static_cast<float>(KMathf::CurrentRange(*Owner_, *unit)) > Owner_->AttackRange())
            continue;
        const auto known = std::ranges::find(stolen_, unit, &Stolen::unit);
        if (known != stolen_.end() && known->isKept) continue;
        const float strength = KRulesFind::IsSuperMech(unit) ? unit->AttackDamage() : StrengthOf(unit);
        if (strength < most) continue;
        most = strength;
        best = unit;
    }
    return best;
}

void FaegonSign0::Steal() {
    auto known = Known(target_);
    if (known == stolen_.end()) {
        stolen_.push_back({target_,
                           Give(target_, Stat::AttackDamage, 0, 0, Kind::Debuff, stealAttackDuration),
                           Give(Owner_, Stat::AttackDamage, 0, 0, Kind::Buff, stealAttackDuration)});
        known = stolen_.end() - 1;
    } else if (known->theirs->IsCompleted()) {
        known->theirs->percent = 0;  // starts anew, because the earlier theft has run out
    }
    const auto [unit, theirs, mine, isKept] = *known;
    const bool isMech = KRulesFind::IsSuperMech(unit);
    const float share = isMech ? percentAttackFromSMech / 100 : 1;
    theirs->percent = std::max(theirs->percent - percentAttackSteal * share, -percentMaxAttackSteal * share);
    if (isMech) theirs->flatValue = mechAttackDamage_ * theirs->percent / 100;
    mine->flatValue = StrengthOf(unit) * std::abs(theirs->percent) / 100;
    mine->ResetTimer();
    unit->Restart(theirs, this);
}

void FaegonSign0::TargetDied(Unit unit) {
    const Ref<ICharacter> fallen = unit;
    watched_.Remove(this, fallen);
    const bool isTarget = fallen == target_;
    if (isTarget) target_ = nullptr;
    const auto known = Known(fallen);
    if (known == stolen_.end() || known->isKept) return;
    const bool isKept = isSign30 && (isTarget || !known->mine->IsCompleted());
    if (!isKept && !isTarget) return;  // it runs out by itself
    for (const SoftToken& token : {known->theirs, known->mine}) {
        if (isKept) token->TotalTime = TimerConstant::TIME_BATTLE;
        isKept ? token->ResetTimer() : token->ForceEnd();
    }
    known->isKept = isKept;
}

void FaegonSign0::Draw() const {
    if (!line_ || !target_) return;
    const Ref<SceneObject> knot = faegonVfxPath.empty() ? nullptr : Owner_->Owner().FindChild(faegonVfxPath);
    VFXSettings::Stretch(line_, (knot ? knot->transform.Position() : Owner_->Position()) + kUp,
                         target_->Position() + kUp);
}

DESCRIBE(FaegonSign0,
         MEMBERS(percentBuffAttack, checkTargetInterval, percentAttackSteal, percentMaxAttackSteal,
                 stealAttackInterval, stealAttackDuration, stunDuration, isSign20, percentHealthIgnoreDefense,
                 isSign30, percentAttackFromSMech), Member<&Self::Line_>("_Line"), MEMBERS(faegonVfxPath));

}  // namespace talvenor
