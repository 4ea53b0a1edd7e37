#include "battle/units/BaseController.h"

#include "battle/GameManager.h"
#include "battle/board/ChessPrefabTransformInformation.h"
#include "battle/hud/HPBarController.h"
#include "battle/hud/MainGameUI.h"
#include "battle/presentation/CharacterAnimatorController.h"
#include "battle/presentation/EffectManager.h"
#include "battle/presentation/VFXOnRig.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/SkillController.h"
#include "battle/targeting/TargetableSystem.h"
#include "battle/units/AttackLooks.h"
#include "battle/units/BasicAttackAction.h"
#include "battle/units/CharacterData.h"
#include "battle/units/CharacterMovement.h"
#include "engine/math/Numbers.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Timer.h"
#include "model/config/ConfigEffect.h"
#include "model/config/ConfigTrailEffect.h"
#include "model/config/GameConfigManager.h"
#include "platform/PlatformUtils.h"

namespace talvenor {

BaseController::BaseController() = default;
BaseController::~BaseController() = default;

void BaseController::FindCharacter() { character_ = &Owner().GetOrAdd<BaseCharacter>(); }
Ref<CharacterMovement> BaseController::CharacterMovement() {
    if (!movement_) movement_ = &Owner().GetOrAdd<talvenor::CharacterMovement>();
    return movement_;
}
Ref<CharacterAnimatorController> BaseController::CharAnimator() {
    if (!charAnimator_) charAnimator_ = Owner().GetInChildren<CharacterAnimatorController>();
    return charAnimator_;
}
Ref<ChessPrefabTransformInformation> BaseController::ChessPrefabTransformInformation() {
    if (!information_) information_ = Owner().GetInChildren<talvenor::ChessPrefabTransformInformation>(true);
    return information_;
}
Ref<SceneObject> BaseController::characterModel() {
    auto information = ChessPrefabTransformInformation();
    return information ? &information->Owner() : nullptr;
}

bool BaseController::IsPlayer() const { return Owner().tag == "Player"; }

void BaseController::SetTarget(const Ref<IDamagedAble>& target) {
    if (target_ != target) Character()->changeCounter.RaiseForOwnDecisions();
    facingStamp_ = {};
    target_ = target;
    if (target_) {
        TargetableSystem::Instance().Attack_(Character()->UDID, target_->UDID);
        Character()->OnSwitchTarget(target_);
    } else {
        TargetableSystem::Instance().RemoveAttack_(Character()->UDID);
    }
}

void BaseController::Init(const Ref<GameManager>& gameManager, const std::shared_ptr<CharacterData>& given) {
    BaseCharacter& unit = *Character();
    unit.GameManager = gameManager;
    std::shared_ptr<CharacterData> data =
        given ? given : unit.Data;  // units from the last battle keep their record
    if (!data) data = std::make_shared<CharacterData>(unit.Id());
    unit.SetIdTeam(IsPlayer() ? 0 : 1);
    unit.IsAttacking = unit.IsVictory = false;
    unit.SetIsDied(false);
    unit.CurrentAttack = nullptr;
    unit.InitAttribute(data);
    Subcribe();
    unit.ResetCCData();
    unit.CurrentAttackTime.ResetData(unit.AttackSpeed(), unit.charAttr->atkPoint, Timer::BattleTime());
    unit.OnInitCharacter(&unit);
    CharacterMovement()->isMoving = false;
    SetTarget(nullptr);
    if (unit.weaponRange() == WeaponRange::Ranger) {
        AttackType_ = std::make_unique<RangerAttack>();
    } else {
        AttackType_ = std::make_unique<MeleeAttack>();
    }

    Trail_ = nullptr;
    NormalizeSpawnTrail = 0;
    const ConfigEffectRecord* effect;
    if (dynamic_cast<BossData*>(data.get())) {
        effect = GameConfigManager::configBossEffect->GetConfigById(unit.Id());
    } else {
        effect = GameConfigManager::configEffect->GetConfigById(unit.Id());
        if (const ConfigTrailRecord* trail = GameConfigManager::configTrailEffect->GetConfigById(unit.Id())) {
            NormalizeSpawnTrail = trail->PointTime;
            if (!PlatformUtils::IsHeadless()) {
                Trail_ = std::make_unique<VFXOnRig>(trail->Attack1, trail->Duration, trail->Rig);
                Trail_->IsDirection = true;
            }
        }
        CreateHPManaBar();
    }
    ProjectileTempChange.clear();
    RangerTypeData_ = LooksOfAttack(effect);
    if (auto information = ChessPrefabTransformInformation())
        information->GetTransform().SetLocalScale(Vector3(information->GetLocalScale(2)));
}

void BaseController::CreateHPManaBar() {
    if (MainGameUI* ui = MainGameUI::instance.Get()) ui->CreateHPBar(this);
}

// A unit is set up again for every battle: each hook is taken off first, so that none runs twice.
void BaseController::Subcribe() {
    UnSubcribe();
    BaseCharacter& unit = *Character();
    unit.OnRealDead.Add<&BaseController::OnRealDead>(this);
    unit.OnStone.Add<&BaseController::IntoStone>(this);
    unit.OnEndStone.Add<&BaseController::EndStone>(this);
    if (auto animation = CharAnimator()) {
        animation->Subscribe(&unit);
        animation->ResetTrigger();
        animation->ResetBool();
    }
    unit.OnVictory.Add<&BaseController::OnVictory>(this);
    unit.OnStartTaunted.Add<&BaseController::OnStartTaunted>(this);
    unit.OnStartStun.Add<&BaseController::OnStartStun>(this);
    unit.OnEndTaunted.Add<&BaseController::OnEndTaunted>(this);
}

void BaseController::UnSubcribe() {
    BaseCharacter& unit = *Character();
    unit.OnRealDead.Remove<&BaseController::OnRealDead>(this);
    unit.OnStone.Remove<&BaseController::IntoStone>(this);
    unit.OnEndStone.Remove<&BaseController::EndStone>(this);
    unit.OnVictory.Remove<&BaseController::OnVictory>(this);
    unit.OnStartTaunted.Remove<&BaseController::OnStartTaunted>(this);
    unit.OnStartStun.Remove<&BaseController::OnStartStun>(this);
    unit.OnEndTaunted.Remove<&BaseController::OnEndTaunted>(this);
}

void BaseController::ManualUpdate(float deltaTime) {
    BaseCharacter& unit = *Character();
    if (CanUpdateAttackTime())
        UpdateAttackTime(deltaTime);
    else
        isInterrupted_ = true;
    unit.DoUpdate(deltaTime);
}

void BaseController::CastSkill() {
    if (auto skills = Character()->SkillController_()) skills->FindNext();
}
void BaseController::DoUseSkill() {
    Character()->IsAttacking = false;
    CastSkill();
}
void BaseController::ForceIdle() { Character()->IsAttacking = false; }
void BaseController::GotStunned(float duration) { Character()->OnStartStun(duration); }

void BaseController::OnStartStun(float) { Character()->IsAttacking = false; }
void BaseController::OnStartTaunted(float, const Ref<BaseCharacter>& taunter) {
    SetTarget(taunter);
    SetAttackState(true);
}
void BaseController::OnEndTaunted() { SetTarget(nullptr); }

void BaseController::OnVictory() {
    Character()->IsAttacking = false;
    Character()->IsVictory = true;
    Vector3 above = GetTransform().Position() + 3.0f * kUp;
    EffectManager::Show("Victory", above, 4);
}

void BaseController::IntoStone() {
    if (auto information = ChessPrefabTransformInformation()) information->SetStoneTexture();
}
void BaseController::EndStone() {
    if (auto information = ChessPrefabTransformInformation()) information->ResetTexture();
}

void BaseController::Die() {
    Character()->IsAttacking = false;
    Character()->OnDead(Character());
    if (hudController) hudController->Hide();
}

void BaseController::OnRealDead(const Ref<ICharacter>&) {
    if (Owner().IsShown()) DeathTween = Run(GoToHaven());
}

/// Lets the body lie still for a while, then sinks it into the ground and hides it.
Routine BaseController::GoToHaven() {
    constexpr float kSinkSeconds = 2;
    while (Character() && Character()->IsGhosted()) co_await NextStep();
    if (hudController) hudController->Hide();
    if (!Character()) co_return;
    timeSinceDied = 2;  // it may have died before
    bool isShadowHidden = false;
    for (float sunk = 0; sunk <= kSinkSeconds;) {
        float step = AbilityManager::DELTATIME();
        timeSinceDied += step;
        if (timeSinceDied >= TimerConstant::TIME_HERO_DEATH_GOTOHAVEN) {
            if (auto information = ChessPrefabTransformInformation(); information && !isShadowHidden)
                information->HideShadow();
            isShadowHidden = true;
            GetTransform().SetPosition(GetTransform().Position() - 2 * step * kUp);
            sunk += step;
        }
        co_await NextStep();
    }
    if (auto information = ChessPrefabTransformInformation()) {
        information->ResetTexture();
        information->ShowShadow();
    }
    Owner().SetActive(false);
}

void BaseController::OnResurrect(const Ref<ICharacter>& unit, bool forceAnimIdle) {
    DeathTween.Stop();
    if (charAnimator_) charAnimator_->OnResurrect(unit, forceAnimIdle);
}

void BaseController::RemoveDeadTweenForIdle() {
    if (DeathTween == RoutineHandle()) return;
    DeathTween.Stop();
    DeathTween = {};
    if (auto animation = CharAnimator()) animation->OnForceIdle();
    if (auto information = ChessPrefabTransformInformation()) {
        information->ResetTexture();
        information->ShowShadow();
    }
}

}  // namespace talvenor
