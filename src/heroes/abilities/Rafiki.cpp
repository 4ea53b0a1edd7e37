#include "heroes/abilities/Rafiki.h"

#include <algorithm>

#include "battle/GameManager.h"
#include "battle/board/BoardGeometryHexagon.h"
#include "battle/hud/HPBarController.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/AIController.h"
#include "battle/units/BasicAttackAction.h"
#include "battle/units/SpawnedUnits.h"
#include "battle/values/TakeOutIf.h"
#include "engine/core/Pooled.h"
#include "engine/scene/SceneObject.h"
#include "heroes/abilities/Lynn.h"

namespace talvenor {

DESCRIBE(RafikiAbility1,
         MEMBERS(DeathWardPath, TimeWardExists, IsLevel2, AmountBounce, RangeBounce, IsLevel3));
DESCRIBE(RafikiUltimateAbility,
         MEMBERS(Duration, Interval, VFXConfig, Ward, PrevFindPoint, FinderCharacter, Damaged,
                 PercentReduceMana));

// --- Ability "After Me"

void RafikiAbility1::Initialize(AbilityController&) {
    wards_.clear();
    if (!Owner_) return Completed();
    deaths_.AddOnce(this, Owner_);
}

Ref<AIController> RafikiAbility1::SummonDeathWard(const Ref<CCharacter>& deather) {
    const Vector2Int cell = BoardGeometryHexagon::KGridFromPoint(deather->Position());
    const Ref<BaseCharacter> ward = SpawnedUnits::Make(
        Owner_, cell,
        {.type = CharacterType::Summon, .joins = SpawnedUnits::Joins::Nothing, .model = DeathWardPath});
    if (!ward) return nullptr;
    constexpr float kReach = 7, kSpeed = 15;
    ward->AttributeRef->atkRange = kReach;
    ward->BeginWithHealth();
    ward->AttackCantDodge = IsLevel3;
    ward->DoRoot(MakePooled<CCValueTimer>(AbilityManager::TIME_BATTLE, true), this);
    BaseController& controller = ward->Controller();
    controller.AttackType_ = MakePooled<RangerAttack>();
    controller.RangerTypeData_ = {"BouncingShadowProjectile", kSpeed, "ShadowHit", true};
    if (IsLevel2) controller.ModifyProjectile.Add<&RafikiAbility1::ModifyProjectile>(this);
    if (controller.hudController) controller.hudController->ActiveHPBar(false);
    wards_.push_back({Ref<AIController>(static_cast<AIController*>(&controller)), TimeWardExists});
    return wards_.back().unit;
}

void RafikiAbility1::ModifyProjectile(BaseProjectile& projectile) {
    if (auto* shot = dynamic_cast<LynnProjectile*>(&projectile))
        shot->SetupBounce(RangeBounce, AmountBounce, true);
}

void RafikiAbility1::DoUpdate(AbilityController&, float deltaTime) {
    const auto isOver = [&](Ward& ward) {
        const Ref<AIController> unit = ward.unit;
        const bool isTimeUp = (ward.left -= deltaTime) <= 0;
        if (unit) unit->ManualUpdate(deltaTime);  // may add more wards to the list
        return isTimeUp || !unit;
    };
    TakeOutIf(wards_, isOver, [](const Ward& ward) {
        if (!ward.unit) return;
        const Ref<BaseCharacter> unit = ward.unit->Character();
        unit->ImDead();
        SpawnedUnits::Despawn(unit);
    });
}

void RafikiAbility1::Exit(AbilityController&) {
    deaths_.Clear(this);
    RemoveAllDeathWard(this);
    for (const Ward& ward : std::exchange(wards_, {}))
        if (ward.unit) SpawnedUnits::Despawn(ward.unit->Character());
}

// --- Ultimate "Circle of Elders"

void RafikiUltimateAbility::Initialize(AbilityController& controller) {
    time_ = 0;
    scans_ = {};
    inside_.clear();
    power_ = controller.GetAllModifier();
    if (!Owner_) return Completed();
    if (ModifyPositionWard)
        ModifyPositionWard(this);
    else
        PositionOfWard = PrevFindPoint ? PrevFindPoint->Func(Owner_) : Owner_->Position();
    SpawnAt(Ward, PositionOfWard);
    SpawnNether(this);
}

void RafikiUltimateAbility::DoUpdate(AbilityController&, float deltaTime) {
    if (isCompleted_) return;
    if (!Owner_) return Completed();
    time_ += deltaTime;
    if (scans_.IsDue(time_, Interval)) Scan();
    if (time_ < Duration) return;
    Completed();
    RemoveNetherWard(this);
    TurnOffVFX();
}

void RafikiUltimateAbility::Scan() {
    Characters now = Find(FinderCharacter, PositionOfWard);
    for (const Ref<ICharacter>& unit : now) {
        if (!unit || std::ranges::find(inside_, unit) != inside_.end()) continue;
        fury_.Add(unit, UnitNumber::PercentManaRecover, PercentReduceMana);
        skills_.Add(this, unit);
    }
    for (const Ref<ICharacter>& unit : inside_) {
        if (!unit || std::ranges::find(now, unit) != now.end()) continue;
        fury_.TakeBack(unit);
        skills_.Remove(this, unit);
    }
    inside_ = now;
}

void RafikiUltimateAbility::ProcessAnotherUseSkill(const Ref<ICharacter>& unit,
                                                   const std::shared_ptr<Skill>&) {
    constexpr int IdHeroIgnore[] = {2, 6, 9, 24};  // the circle doesn't hurt Kha, Haze, Diggy and Grum
    if (!Owner_ || std::ranges::count(IdHeroIgnore, unit->Id())) return;
    const Vector3 place = unit->Position();
    if (Damaged) Damaged->Act(Owner_, {unit}, power_);
    DrawBeam(place);
}

void RafikiUltimateAbility::DrawBeam(Vector3 to) const {
    VFXSettings::Stretch(SpawnAt(VFXConfig, PositionOfWard), PositionOfWard + 2.0f * kUp, to);
}

void RafikiUltimateAbility::TurnOffVFX() { TurnOff(Ward); }

void RafikiUltimateAbility::Exit(AbilityController&) {
    fury_.TakeBackAll();
    skills_.Clear(this);
    inside_.clear();
    TurnOffVFX();
}

}  // namespace talvenor
