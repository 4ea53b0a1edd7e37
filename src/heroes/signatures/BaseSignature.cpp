#include "heroes/signatures/BaseSignature.h"

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/hud/HUDTextManager.h"
#include "battle/services/SkillDamage.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/AbilityStarts.h"
#include "battle/skills/ActiveSkill.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/SkillController.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/AIController.h"
#include "battle/values/TakeOutIf.h"
#include "foundation/Timer.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigSkillLevel.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

DESCRIBE(ProximitySign, MEMBERS(_Finder, AmountAvailable, _Interval));

void BaseSignature::EnterState(AbilityController& controller) {
    AbilityStarts::Before.Add<&BaseSignature::OnBefore>(this);  // first, as Initialize may start an ability
    HeroAbility::EnterState(controller);
    if (const Ref<SkillController> skills = Owner_->skillController) {
        skills->OnAnotherAbility.Add<&BaseSignature::OnHit>(this);
        for (const std::shared_ptr<Skill>& skill : skills->AllSkills) {
            skill->OnUseSkill.Add<&BaseSignature::OnUse>(this);
            skill->OnCompleted.Add<&BaseSignature::OnCompleted>(this);
        }
    }
    AbilityStarts::After.Add<&BaseSignature::OnAfter>(this);
    const std::vector<Ref<AbilityController>> running = AbilityManager::Instance().AllAbilityInGame;
    for (const Ref<AbilityController>& use : running)
        if (use && use->CurrentState()) OnAfter(*use, *use->CurrentState());
}

void BaseSignature::DoUpdate(AbilityController& controller, float) {
    if (!isCompleted_) Timer::Leave<&AbilityController::DoUpdate>(&controller);
}

void BaseSignature::Exit(AbilityController&) {
    TurnOffVFX();
    TakeBackAll();
    SetImmune(false);
    EndLife();  // its memory is freed with the battle's other copies
}

void BaseSignature::OnBefore(AbilityController& use, BaseAbility& ability) {
    if (Owner_ && IsMine(use.owner)) BeforeAbility(use, ability);
}
void BaseSignature::OnAfter(AbilityController& use, BaseAbility& ability) {
    if (Owner_ && IsMine(use.owner)) AfterAbility(use, ability);
}
bool BaseSignature::IsUltimate(const Skill& skill) { return dynamic_cast<const UltimateSkill*>(&skill); }
bool BaseSignature::IsUltimate(const AbilityController& use) {
    const std::shared_ptr<Skill> skill = use.SkillRef.lock();
    return skill && IsUltimate(*skill);
}

SoftToken BaseSignature::GiveFor(float seconds, Unit unit, Stat stat, float percent, float flat, Kind kind) {
    TakeBack(unit, stat);
    return Give(unit, stat, percent, flat, kind, seconds);
}

void BaseSignature::SetImmune(bool isImmune) {
    if (isImmune == static_cast<bool>(immunity_)) return;
    if (isImmune) {
        Owner_->DoImmune(immunity_ = MakePooled<CCConst_>(0.0f, true), this);
    } else if (const CCToken former = std::exchange(immunity_, nullptr); Owner_) {
        Owner_->RemoveImmune(former, this);
    }
}

void BaseSignature::PrepareImmunity() { Owner_->DoImmune(MakePooled<CCConst_>(), this); }

void BaseSignature::PassOn(Unit victim, float damage) {
    const Ref<BaseCharacter> unit = victim.As<BaseCharacter>();
    if (!unit || !unit->IsTargetable() || damage <= 0) return;
    const ResultDamaged result = unit->OnTakeDamageLeoricSignatureCurse(
        {.amount = damage * SkillDamage::Factor(Owner_, unit), .type = DamageType::Pure, .attacker = Owner_});
    HUDTextManager::SpawnHUD(result, unit->Position());
}

int BaseSignature::UltimateLevel() const {
    const auto rarity = GameConfigManager::configHero->GetConfigRecordById(Owner_->Id())->GetHeroRarity();
    return GameConfigManager::configSkillLevel->GetLevelUltimateSkill(rarity, Owner_->level);
}

Ref<ICharacter> BaseSignature::FindNearestEnemy() const {
    constexpr int kFarthest = 7;
    Characters near;
    for (int range = 1; range <= kFarthest && near.empty(); ++range)
        FinderCharacter::FindAOECharacter(Owner_, Owner_->Position(), static_cast<float>(range),
                                          RelationShip::Enemies, near);
    return near.empty() ? nullptr : near.front();
}

PooledList<Ref<BaseCharacter>> BaseSignature::Heroes(Side side) const {
    PooledList<Ref<BaseCharacter>> found;
    for (const Ref<AIController>& unit : GameManager::instance->heroesManager->listHeroOnBoard)
        if (unit && (unit->Character()->IdTeam() == Owner_->IdTeam()) == (side == Side::Mine))
            found.push_back(unit->Character());
    return found;
}

void LastingSign::Start(const Ref<KSkill::ActionOverTime>& action, const Characters& targets) {
    const Ref<KSkill::ActionOverTime> copy = CopyForBattle(action);
    running_.push_back({copy, MakePooled<Characters>(targets)});
    Wake();
    copy->Start(Owner_, targets, Controller_->GetAllModifier());
}

void LastingSign::DoUpdate(AbilityController& controller, float deltaTime) {
    GoOn(controller, deltaTime);
    if (running_.empty()) Sleep();
}
void LastingSign::GoOn(AbilityController& controller, float deltaTime) {
    const auto isOver = [&](Running each) {
        if (each.action) each.action->DoUpdate(Owner_, *each.targets, deltaTime, controller.GetAllModifier());
        return !each.action || each.action->IsCompleted;
    };
    TakeOutIf(running_, isOver, [&](const Running& each) {
        if (each.action) each.action->Reset();
        GiveBack(each.action);
    });
}

void LastingSign::Exit(AbilityController& controller) {
    for (const Running& each : std::exchange(running_, {}))
        if (each.action) each.action->Reset();
    BaseSignature::Exit(controller);
}

void ProximitySign::DoUpdate(AbilityController&, float deltaTime) {
    if (isCompleted_) return;
    if (untilLook_ >= _Interval) {
        const int found = static_cast<int>(Find(_Finder).size());
        const bool isNear = found >= AmountAvailable && Owner_->IsAlive();
        if (isNear != isOn_) Switch(isOn_ = isNear, found);
    }
    untilLook_ -= deltaTime;
    if (untilLook_ <= 0) untilLook_ = _Interval;
}

}  // namespace talvenor
