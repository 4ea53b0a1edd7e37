#include "heroes/abilities/Nekrosius.h"

#include <utility>

#include "battle/skills/AbilityManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/values/TakeOutIf.h"
#include "engine/core/Pooled.h"

namespace talvenor {

DESCRIBE(NekrosiusSignatureBurned, Extends<BaseBurned>(), MEMBERS(PercentMaxHP));
DESCRIBE(NekrosiusAbility1,
         MEMBERS(nekroPassiveAOETerm, checkInsideInterval, percentDecreaseHealing,
                 percentDecreasePhysicResist, signatureBurnedConfig, signatureBurnedVfxSettings,
                 grievousWoundsVfxSettings));

float NekrosiusSignatureBurned::CalculateDamagedValue(const Visitors& extra) {
    return victim ? PercentMaxHP.Accept(extra) * static_cast<float>(victim->MaxHP()) / 100 : 0;
}

void NekrosiusAbility1::Initialize(AbilityController&) {
    DissolveAll();
    currentCheckTime_ = 0;
    if (!Owner_) return Completed();
    death_.AddOnce(this, Owner_);
}

void NekrosiusAbility1::DoUpdate(AbilityController&, float deltaTime) {
    currentCheckTime_ += deltaTime;
    if (currentCheckTime_ <= checkInsideInterval || !Owner_ || !Owner_->IsAlive() || !nekroPassiveAOETerm)
        return;
    currentCheckTime_ = 0;
    Characters inside = Find(nekroPassiveAOETerm);
    const auto hasLeft = [&](const EnemyDebuffData& data) { return std::erase(inside, data.character) == 0; };
    TakeOutIf(debuffDatas_, hasLeft, [&](const EnemyDebuffData& data) { Dissolve(data); });
    for (const Ref<ICharacter>& unit : inside)
        if (unit) Debuff(unit);
}

void NekrosiusAbility1::Debuff(const Ref<ICharacter>& unit) {
    EnemyDebuffData data{unit, nullptr};
    wounded_.AddOnce(this, unit);
    SpawnOn(grievousWoundsVfxSettings, unit, true);
    if (percentDecreasePhysicResist > 0)
        Give(unit, Stat::PhysicResist, 0, -percentDecreasePhysicResist, Kind::Debuff);
    if (isSignatureBurn) {
        const auto burn = MakePooled<NekrosiusSignatureBurned>(signatureBurnedConfig);
        burn->PercentMaxHP = percentMaxHPBurn;
        BurnedDamagedManager::Apply(Owner_, unit, burn);
        data.burn = burn;
        SpawnOn(signatureBurnedVfxSettings, unit, true);
    }
    debuffDatas_.push_back(std::move(data));
}

void NekrosiusAbility1::Dissolve(const EnemyDebuffData& data) {
    wounded_.Remove(this, data.character);
    if (data.burn) BurnedDamagedManager::Remove(data.burn);
    TakeBack(data.character);
    if (!data.character) return;
    for (const auto& effect : {grievousWoundsVfxSettings, signatureBurnedVfxSettings})
        if (effect) effect->RemoveFrom(data.character->GetTransform());
}

void NekrosiusAbility1::DissolveAll() {
    const auto all = std::exchange(debuffDatas_, {});
    for (const EnemyDebuffData& data : all) Dissolve(data);
}

void NekrosiusAbility1::Exit(AbilityController&) {
    death_.Clear(this);
    DissolveAll();
}

}  // namespace talvenor
