// The cycle of normal attacks: wind up, hit at the attack point, swing back. Also how a victim takes the hit.

#include "assets/audio/SfxManager.h"
#include "battle/board/ChessPrefabTransformInformation.h"
#include "battle/hud/HUDTextManager.h"
#include "battle/presentation/EffectManager.h"
#include "battle/presentation/ProfileDummyHero.h"
#include "battle/presentation/VFXOnRig.h"
#include "battle/replay/ReplayManager.h"
#include "battle/services/DamageListeners.h"
#include "battle/services/EvasionSystem.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/EffectOnNormalAttack.h"
#include "battle/targeting/BaseProjectile.h"
#include "battle/units/BaseController.h"
#include "battle/units/BasicAttackAction.h"
#include "battle/units/BasicDamagedCreater.h"
#include "engine/math/Random.h"
#include "engine/scene/Pool.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Timer.h"
#include "model/config/ConfigTrailEffect.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

void BaseController::UpdateAttackBlocked() {
    BaseCharacter& unit = *character_;
    attackBlockedStamp_.Note(unit.changeCounter);
    isAttackBlocked_ =
        unit.IsKeptFromAttacks() || !(unit.IsDoneAllSkill() || unit.IsSilenced() || unit.IsTaunted());
}

void BaseController::SetAttackState(bool isAttack) {
    BaseCharacter& unit = *Character();
    // Waiting skills don't stop the attacks of a unit that can't use them.
    const bool mustWait = unit.IsSilenced() || unit.IsTaunted();
    if (mustWait ? unit.IsPerformming() : !unit.IsDoneAllSkill()) return;
    if (!isAttack && unit.IsAttacking) unit.OnEndAttack();
    unit.IsAttacking = isAttack;
}

void BaseController::UpdateAttackTime(float step) {
    const BaseCharacter& unit = *Character();
    const AttackTimeInstance& times = unit.CurrentAttackTime;
    const float speed = unit.AttackSpeed(), now = Timer::BattleTime();
    if (isInterrupted_) ShowAttackAgain();
    if (Trail_ || !times.StaysInState(speed, now, step)) return GoOnWithAttack(speed, now, step);
    if (times.State == AttackMoveState::ReachingPoint) TurnToTarget();
}

/// Shows the pose of an attack that goes on after a stun or a skill, or else the hit would come from a figure
/// at rest.
void BaseController::ShowAttackAgain() {
    isInterrupted_ = false;
    const AttackTimeInstance& times = Character()->CurrentAttackTime;
    if (times.State == AttackMoveState::ReachingPoint && !times.CanStartAttack(Timer::BattleTime()) &&
        target_)
        Character()->OnStartAttack(IndexAnimAttackUsed, &target_->Owner());
}

void BaseController::TurnToTarget() {
    const IDamagedAble* const victim = target_.Get();
    if (!victim) return;
    Transform& transform = Character()->GetTransform();
    if (facingStamp_.IsCurrent()) {
        if (transform.RepeatTurn()) return;
    } else {  // one of the two may have moved
        Vector3 way = victim->Position() - transform.Position();
        way.y = 0;
        if (way == kOrigin) return;
        if (way != toTarget_) facing_ = LookRotation(toTarget_ = way);
        facingStamp_.Note();
    }
    transform.TurnTowards(facing_, 0.1f);
}

void BaseController::GoOnWithAttack(float speed, float now, float step) {
    BaseCharacter& unit = *Character();
    AttackTimeInstance& times = unit.CurrentAttackTime;
    const float point = unit.charAttr->atkPoint;

    if (times.CanStartAttack(now)) {
        times.ResetData(speed, point, now);
        facingStamp_ = {};  // turn anew, because ChangeCounter doesn't count how ghosts move
        IndexAnimAttackUsed = 1;
        IsTrailed = false;
        unit.UpdateAttacking();
    } else {
        if (times.HasChanged(speed)) {
            unit.UpdateAttacking();
            times.UpdateTime(speed, point);
        }
        if (Trail_ && !IsTrailed && times.Progress(now) >= NormalizeSpawnTrail) {
            IsTrailed = true;
            SetTrail(IndexAnimAttackUsed);
            Trail_->SpawnOn(GetTransform());
        }
    }

    switch (times.State) {
        case AttackMoveState::Idle:
            if (!times.IsAttackStart(now)) return;
            DoAnAttack();
            SfxManager::Play3DAttack(unit.Id(), unit.Position(), true,
                                     unit.CurrentAttack && unit.CurrentAttack->isCritDmg);
            if (target_) {
                bool critical = unit.CurrentAttack && unit.CurrentAttack->isCritDmg;
                IndexAnimAttackUsed = critical ? 0 : Random::Battle().Int(1, 3);
                unit.OnStartAttack(IndexAnimAttackUsed, &target_->Owner());
            }
            times.State = AttackMoveState::ReachingPoint;
            return;

        case AttackMoveState::ReachingPoint: {
            if (!times.IsAttackPoint(now)) return TurnToTarget();
            times.State = AttackMoveState::Swingback;
            if (!target_ || !unit.CurrentAttack) return;
            Vector3 place = target_->Position();
            unit.GetTransform().LookAt({place.x, 0, place.z});
            for (const auto& effect : unit.CurrentAttack->EffectsOnNormalAttack)
                effect->TurnOffVFXWhenAttack();
            DoBasicAttack(unit.CurrentAttack);
            unit.OnReachPointAttack(&unit);
            return;
        }

        case AttackMoveState::Swingback:
            if (!times.IsAttackEnd(now + step)) return;
            SetAttackState(false);
            unit.OnCompletedNormalAttack(&unit);
            return;
    }
}

void BaseController::SetTrail(int index) {
    if (!Trail_ || Trail_->VfxName.empty()) return;
    const ConfigTrailRecord* trail = GameConfigManager::configTrailEffect->GetConfigById(Character()->Id());
    if (!trail || index < 0 || index > 2) return;
    Trail_->VfxName = index == 0 ? trail->CriticalAttack : index == 1 ? trail->Attack1 : trail->Attack2;
}

void BaseController::DoAnAttack() {
    if (!target_) return;
    BaseCharacter& unit = *Character();
    Ref<BaseCharacter> victim = target_.As<BaseCharacter>();
    KDamaged damage = BasicDamagedCreater::Attack(&unit, victim);
    BasicAttack attack = BasicAttackCreater::Create();
    attack->dmgDealt = attack->preMitigatedDamage = damage.DamagedValue;
    attack->dmgType = DamageType::Physical;
    attack->isCritDmg = damage.IsCritical;
    unit.GetEffectOnNormalAttack(attack->EffectsOnNormalAttack);
    attack->attacker = &unit;
    attack->Launcher = &Owner();
    unit.OnNormalAttackWhenDo(&unit, victim, *attack);
    unit.CurrentAttack = std::move(attack);
}

void BaseController::DoBasicAttack(const BasicAttack& attack) {
    if (EmpoweredBasicttack_) {
        EmpoweredBasicttack_(*this, attack);
    } else {
        LaunchBasicAttack(attack);
    }
}

void BaseController::LaunchBasicAttack(const BasicAttack& attack) {
    const std::shared_ptr<BasicAttackAction> kind = AttackType_;  // the hit may put another one in its place
    kind->DoAttack(target_, attack);
}

void BaseController::DoShootTargetNormalAtk(const Ref<SceneObject>& from, float percentDamaged) {
    DoShoot(target_, from, percentDamaged);
}

void BaseController::DoShoot(const Ref<IDamagedAble>& victim, const Ref<SceneObject>& from,
                             float percentDamaged) {
    if (!victim || !Character()->CurrentAttack) return;
    BasicAttack copy = BasicAttackCreater::Create(*Character()->CurrentAttack);
    copy->dmgDealt *= percentDamaged;
    Shoot(victim, copy, from ? from->transform.Position() : AheadAndAbove(), false);
}

void BaseController::DoShootExtra(const Ref<SceneObject>& victim, Vector3 from, float percentDamaged,
                                  float manaReceive, float) {
    if (!victim || !Character()->CurrentAttack) return;
    BasicAttack copy = BasicAttackCreater::Create(*Character()->CurrentAttack);
    copy->dmgDealt *= percentDamaged;
    copy->isCritDmg = false;
    copy->ManaReceivePercent = manaReceive;
    std::string next = ProjectileTempChange;  // an extra shot doesn't use up the name
    Shoot(victim->Get<BaseCharacter>(), copy, from, false);
    ProjectileTempChange = next;
}

Vector3 BaseController::AheadAndAbove() { return GetTransform().Position() + GetTransform().Forward() + kUp; }

/// Returns the point from which the unit shoots, as if its model were at rest. Models on a screen shake and
/// move, which must not change the shots.
Vector3 BaseController::ShootPoint() {
    const Vector3 place = GetTransform().Position();
    const auto information = ChessPrefabTransformInformation();
    return information ? place + kUp * (information->ShootPosition * information->LocalScaleInBoard) : place;
}

Ref<BaseProjectile> BaseController::Shoot(const Ref<IDamagedAble>& victim, const BasicAttack& attack,
                                          Vector3 from, bool inSkin) {
    BaseCharacter& unit = *Character();
    const std::string& name =
        ProjectileTempChange.empty() ? RangerTypeData_.projectileName : ProjectileTempChange;
    Pool& pool = Pool::Of("QEV");
    const bool isSkinned = inSkin && unit.skinId > 0;
    const std::string skinned = isSkinned ? "Skin" + std::to_string(unit.skinId) + "_" + name : std::string();
    const Ref<SceneObject> object = pool.Spawn(isSkinned ? skinned : name, from);
    ReplayManager::RegisterRelayTransformObject(object, isSkinned ? skinned : name, true, true);
    ProjectileTempChange.clear();
    if (!object) return nullptr;

    Vector3 direction = TurnTowards(GetTransform().Forward(), victim->Position() - GetTransform().Position(),
                                    5 * AbilityManager::DELTATIME());
    object->transform.SetRotation(LookRotation(direction));
    BaseProjectile& projectile = object->GetOrAdd<BaseProjectile>();
    projectile.Init(&Owner(), &victim->Owner());
    projectile.speed = RangerTypeData_.Speed;
    attack->attacker = &unit;
    attack->Launcher = &Owner();
    projectile.hitInfo = attack;
    ModifyProjectile(projectile);
    object->SetActive(true);
    return &projectile;
}

bool BaseController::AccuracyCalculate(BasicAttackData& attack) {
    BaseCharacter& victim = *Character();
    const Ref<BaseCharacter>& attacker = attack.attacker;
    if (BaseCharacter::CantDodgeSkill(attacker, &victim)) return true;

    bool notDodged = true;
    float evasion = victim.Evasion();
    if (evasion > 0) notDodged = !Random::Battle().Chance(evasion);
    if (notDodged && victim.OnDodgeNormalAttack) notDodged = !victim.OnDodgeNormalAttack();
    float luck = Random::Battle().Float();
    if (!notDodged && !(attacker && attacker->AttackCantDodge) && attack.PercentIgnoreDodge < luck)
        return false;
    return !victim.FDodgeNormalAttack || !victim.FDodgeNormalAttack(attacker, &victim);
}

void BaseController::MissedExecute(BasicAttackData& attack) {
    BaseCharacter& victim = *Character();
    victim.NotifyDodge(attack.attacker, &victim, attack);
    if (attack.attacker) attack.attacker->DoIncreaseCounterOnNormalAttack();
    EvasionSystem::Dodged(attack.attacker, &victim, attack);
    HUDTextManager::ShowStatus("UI_DODGE", victim);
}

void BaseController::TakeMeleAttack(const BasicAttack& attack) {
    if (!Character()->IsAlive()) return;  // a fallen unit can't dodge either
    if (!AccuracyCalculate(*attack)) return MissedExecute(*attack);
    Character()->OnTakeDameByMeleeAttack(attack->attacker, Character());
    TakeDamgedBasicAttack_(*attack);
}

void BaseController::TakeDamagedFromProjectile(const BasicAttack& attack) {
    if (!attack->attacker || !Character()->IsAlive()) return;
    if (AccuracyCalculate(*attack)) {
        TakeDamgedBasicAttack_(*attack);
    } else {
        MissedExecute(*attack);
    }
}

namespace {
void ActOnVictim(BasicAttackData& attack, const Ref<BaseCharacter>& victim) {
    if (attack.EffectsOnNormalAttack.empty()) return;
    Characters victims{victim};
    for (size_t i = 0; i < attack.EffectsOnNormalAttack.size() && attack.attacker; ++i)
        attack.EffectsOnNormalAttack[i]->DoAct(attack.attacker, victims,
                                               attack.attacker->GetPowerSpellFactor());
}

void Announce(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim,
              const ResultDamaged& result) {
    AnnounceBasicHitSystem::ActtackCompleted(attacker, victim, result);
    HUDTextManager::SpawnHUD(result, victim->Position());
}
}  // namespace

void BaseController::TakeDamgedBasicAttack_(BasicAttackData& attack) {
    Ref<BaseCharacter> victim = Character(), attacker = attack.attacker;
    if (!victim->IsAlive()) return;
    ShowEffectHit(attack);
    if (attacker) {
        attacker->DoIncreaseCounterOnNormalAttack();
        attacker->DoIncreaseCounterOnCasterAttack();
        attacker->OnCreatedNormalAttackData(attacker, victim);
        if (attack.Launcher) {
            attacker->WhenAttackHit(attacker, victim);
            attacker->EffectOnCasterWhenAttack_DoEffectOnNormalAttack(attacker, attacker);
        }
    }
    ActOnVictim(attack, victim);
    victim->OnReceiveNormalAttack(victim, attacker);
    victim->OnTakeNormalAttackData(attacker, victim, attack);
    if (attacker) attacker->OnNormalAttackWhenHit(attacker, victim, attack);
    ResultDamaged result = victim->TakedBasicAttack_(attack);
    if (attacker) {
        attacker->OnNormalAttackHitted(attacker, victim, attack, result);
        attacker->DamageDealOnViaNormalAttack(attacker, result);
    }
    Announce(attacker, victim, result);
}

void BaseController::TakeBasicAttackNotIncreateCounter_(BasicAttackData& attack) {
    Ref<BaseCharacter> victim = Character(), attacker = attack.attacker;
    if (!victim->IsAlive()) return;
    ShowEffectHit(attack);
    ActOnVictim(attack, victim);
    ResultDamaged result = victim->TakedBasicAttack_(attack);
    victim->OnTakeNormalAttackData(attacker, victim, attack);
    if (attacker) attacker->OnNormalAttackHitted(attacker, victim, attack, result);
    Announce(attacker, victim, result);
}

void BaseController::ShowEffectHit(const BasicAttackData& attack) {
    if (!attack.attacker || !HUDTextManager::instance) return;  // nobody is watching
    BaseCharacter& victim = *Character();
    const ProjectileData_& looks = attack.attacker->Controller().RangerTypeData_;
    std::string name = looks.hitFx;
    if (attack.attacker->skinId > 0) name = "Skin" + std::to_string(attack.attacker->skinId) + "_" + name;
    Vector3 place = victim.Position() + kUp;
    if (auto dummies = victim.profileDummy())
        if (Ref<SceneObject> point = dummies->getDummyByName(dummyHitFxName))
            place = point->transform.Position();
    Quaternion rotation = kNoRotation;
    if (looks.isHitRotate) {
        Vector3 way = victim.Position() - attack.attacker->Position();
        rotation = way == kOrigin ? victim.GetTransform().Rotation() : LookRotation(way);
    }
    EffectManager::Show(name, place, 1.5f, rotation);
}

}  // namespace talvenor
