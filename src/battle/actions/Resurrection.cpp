#include "battle/actions/Resurrection.h"

#include <algorithm>

#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/board/ChessPrefabTransformInformation.h"
#include "battle/hud/HPBarController.h"
#include "battle/presentation/CharacterAnimatorController.h"
#include "battle/presentation/VFXOnRig.h"
#include "battle/replay/ReplayManager.h"
#include "battle/services/ShieldManager.h"
#include "battle/skills/AbilityController.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/BaseAbility.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/FlowInitSkill.h"
#include "battle/units/AIController.h"
#include "battle/units/BaseAIBehavior.h"
#include "battle/units/BossCharacter.h"
#include "battle/units/CCharacterManager.h"
#include "battle/units/CharacterMovement.h"
#include "engine/scene/Animator.h"
#include "engine/scene/SceneObject.h"
#include "model/battle/SpecialUnits.h"
#include "model/config/ConfigEffectSkill.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {
namespace KSkill {

void Resurrection::Act(Caster caster, const Characters& targets, const Visitors& extra) {
    casterCaching = caster.As<ICharacter>();
    extraCaching = extra;
    for (const Ref<ICharacter>& target : targets) guarded_.Add(this, target);
}

void Resurrection::OnResurrection(const Ref<ICharacter>& unit) {
    FetchFX();
    for (const std::shared_ptr<VfxOnMarker>& effect : vfx)
        if (effect) effect->SpawnBasedOnDummy(unit->GetTransform());
    const Routine animation = KExecuteUnit::FallAndRise(unit.As<BaseCharacter>(), TimeToResurrection);
    AbilityManager::Instance().Run(animation);
    const Routine comeback = DoResurrection(this, unit);
    AbilityManager::Instance().Run(comeback);
}

Routine Resurrection::DoResurrection(Ref<Resurrection> self, Ref<ICharacter> unit) {
    const float hp =
        self->HpPercentWhenResurrected.Accept(self->extraCaching) * static_cast<float>(unit->MaxHP());
    unit->SetCurrentHp(0);
    const Routine regain = KExecuteUnit::RestoreHpOverTime(unit, hp, self->TimeToResurrection);
    co_await regain;
    if (!unit) co_return;
    unit->SetIsDied(false);
    unit->SetIsResurrectting(false);
    if (!self) co_return;
    self->guarded_.Remove(self.Get(), unit);
    ActAll(self->ActWhenResurrected, self->casterCaching, {unit}, self->extraCaching);
    if (self) self->AfterResurrection(unit);
}

void Resurrection::FetchFX() {
    if (triedToFetchFX_) return;
    triedToFetchFX_ = true;
    std::vector<std::shared_ptr<VfxOnMarker>> found;
    for (const std::string& usage : vfxConfigName)
        for (const ConfigEffectSkillRecord* record :
             GameConfigManager::configEffectSkill->GetConfigsByUsage(usage))
            found.push_back(std::make_shared<VfxOnMarker>(100.0f, record->PrefabName, record->DummyName,
                                                          record->IsLocal));
    if (!found.empty()) vfx = std::move(found);
}

void Resurrection::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) guarded_.Remove(this, target);
}
void Resurrection::Reset() { guarded_.Clear(this); }

}  // namespace KSkill

static void Revive(const Ref<BaseCharacter>& unit, bool forceAnimIdle) {
    auto& controller = static_cast<AIController&>(unit->Controller());
    controller.CharacterMovement()->isMoving = false;  // ends the walk on which the unit died
    if (controller.aIBehavior) controller.aIBehavior->OnResurrect();
    unit->ImResurrected();
    static_cast<BaseController&>(controller).OnResurrect(unit, forceAnimIdle);
    unit->RemoveCCRessurect();
    if (auto information = controller.ChessPrefabTransformInformation()) information->Revert();
    if (ReplayManager::IsRecording())  // at once, because replays end the unit's old looks here, too
        controller.replay.OnBecameVisible(*ReplayManager::Instance()->snapshots());
    unit->RemoveNegativeEffect();

    CCharacterManager& registry = CCharacterManager::Instance();
    const auto& all = registry.GetAllCharacter();
    if (std::ranges::find(all, Ref<ICharacter>(unit)) != all.end()) return;
    registry.Add(unit);
    ChessManager& roster = *GameManager::instance->heroesManager;
    const Ref<AIController> listed = &controller;
    if (std::ranges::find(roster.listHeroOnBoard, listed) != roster.listHeroOnBoard.end()) return;
    roster.listHeroOnBoard.push_back(listed);
    roster.listUnitOnBoard.push_back(listed);
}

/// Shows the parts of a unit that its death has hidden.
static void ShowAgain(const Ref<BaseCharacter>& unit) {
    unit->Owner().SetActive(true);
    if (Ref<HPBarController> bar = unit->Controller().hudController)
        bar->Init(unit, ShieldManager::Instance().Comp(unit));
    if (auto animation = unit->Controller().CharAnimator()) animation->Subscribe(unit);
}

Ref<ICharacter> KExecuteUnit::Resurrect_(const Ref<BaseCharacter>& unit) {
    Revive(unit, false);
    ShowAgain(unit);
    return unit;
}

Routine KExecuteUnit::RestoreHpOverTime(Ref<ICharacter> unit, float hp, float duration) {
    // Fractions of HP are carried over to the next step, so that small amounts of HP take as long as large
    // ones.
    float given = 0;
    for (float elapsed = 0; elapsed < duration && unit && unit->CurrentHp() < hp;) {
        elapsed += AbilityManager::DELTATIME();
        const float due = std::min(hp, hp * elapsed / duration);
        if (const float whole = std::floor(due - given); whole >= 1) {
            unit->JustReceiveHP(whole);
            given += whole;
        }
        co_await NextStep();
    }
    if (unit && (duration <= 0 || given + 1 > hp)) unit->JustReceiveHP(std::max(0.0f, hp - given));
}

Routine KExecuteUnit::FallAndRise(Ref<BaseCharacter> unit, float duration) {
    const Ref<CharacterAnimatorController> animation = unit ? unit->Controller().CharAnimator() : nullptr;
    if (!animation) co_return;
    const Ref<Animator> animator = animation->targetAnimator;
    const AnimationClip* clip = animator ? animator->Clip() : nullptr;
    const float speed = clip && clip->length > 0 ? duration * 0.5f / clip->length : 1;
    animation->ForceAnimDead();  // for the replay; the animator shows the same at its own speed
    animation->ResetTrigger();
    animation->ResetBool();
    if (animator) {
        animator->SetFloat("DeadSpeed", speed);
        animator->CrossFade("Dead", 0.25f);
    }
    // A unit that is healed meanwhile comes back early, and fights on at once.
    for (float lies = 0; lies < duration * 0.5f && unit && unit->IsResurrectting();
         lies += AbilityManager::DELTATIME())
        co_await NextStep();
    if (!unit || !animation) co_return;
    animation->OnForceIdle();
    if (unit->IsResurrectting()) animation->Rise(speed);
}

Ref<ICharacter> KExecuteUnit::OnResurrect(const Ref<ICharacter>& owner, const Ref<BaseCharacter>& unit,
                                          Vector2Int cell, float hpHealed) {
    Revive(unit, true);
    unit->JustReceiveHP(hpHealed + static_cast<float>(unit->PreprocessHP(hpHealed)));
    ShowAgain(unit);
    BoardSet::Release(unit);  // its old cell may still be kept for it
    cell = BoardSet::SetSurround(unit, cell);
    unit->SetPosition(BoardGeometryHexagon::KPointFromGrid(cell));
    Announce(owner, unit, cell);
    // The pharmacist's cloud ends when he dies, so it has to begin again. All other passive skills go on by
    // themselves, and would work twice if they were started again.
    if (unit->Id() == kPharmacist && !unit.As<BossCharacter>())
        FlowInitSkill::InitPassiveSkill(unit, unit->level);
    return unit;
}

void KExecuteUnit::Announce(const Ref<ICharacter>& owner, const Ref<BaseCharacter>& unit, Vector2Int cell) {
    AbilityManager& abilities = AbilityManager::Instance();
    // Listeners may start new abilities. These aren't told, because the unit is already back when they start.
    const size_t told = abilities.AllAbilityInGame.size();
    for (size_t i = 0; i < std::min(told, abilities.AllAbilityInGame.size()); ++i)
        if (Ref<AbilityController> controller = abilities.AllAbilityInGame[i])
            if (auto listener = controller->CurrentState().As<ISonata>())
                listener->Resurrects(owner, unit, cell);
    for (size_t i = 0; i < abilities.AllActWithSonata.size(); ++i)
        if (Ref<ISonata> listener = abilities.AllActWithSonata[i]) listener->Resurrects(owner, unit, cell);
}

using KSkill::Resurrection;
DESCRIBE(Resurrection,
         MEMBERS(TimeToResurrection, HpPercentWhenResurrected, ActWhenResurrected, vfxConfigName, vfx));

}  // namespace talvenor
