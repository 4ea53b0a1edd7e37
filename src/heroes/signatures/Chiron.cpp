#include <algorithm>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/AIController.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Tween.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Slows the enemies near Chiron, and raises his defence for each of them. At the highest level, his ultimate
/// also protects melee allies.
class ChironSign0 : public BaseSignature {
public:
    float PercentDefense = 0;  // for each enemy near him
    float PercentAttackSpeedDecrease = 0;
    Ref<TargetBehaviour> Term_;
    bool IsLevel30 = false;
    float PercentDecreaseDamaged = 0, PercentHealingAmplified = 0;  // for the rest of the battle
    std::shared_ptr<VFXSettings> Vfx_;
    float TimeEffectReched = 1;  // seconds that the effect flies to an ally

    void Initialize(AbilityController&) override {
        defense_ = Give(Owner_, Stat::Defense, 0, 0, Kind::BuffConst);
        Owner_->OnRealDead.Add<&ChironSign0::Release>(this);
        Look();
    }
    void DoUpdate(AbilityController&, float deltaTime) override {
        constexpr float kInterval = 5.0f / 3;
        time_ += deltaTime;
        if (time_ <= kInterval || Owner_->IsDied()) return;
        time_ = 0;
        Look();
    }
    void TurnOffVFX() override { TurnOff(Vfx_); }

protected:
    void SkillUsed(Skill& skill) override {
        if (IsLevel30 && IsUltimate(skill)) Protect();
    }

private:
    void Look();
    void Release();
    void Protect();

    SoftToken defense_;
    Characters slowed_;
    float time_ = 0;
};

/// Updates the enemies near Chiron. When there are none any more, the last ones stay slow.
void ChironSign0::Look() {
    const Characters near = Find(Term_);
    if (near.empty()) return;
    defense_->percent = PercentDefense * static_cast<float>(near.size());
    const auto isIn = [](const Ref<ICharacter>& unit, const Characters& list) {
        return std::ranges::find(list, unit) != list.end();
    };
    for (const Ref<ICharacter>& unit : slowed_)
        if (!isIn(unit, near)) TakeBack(unit);
    for (const Ref<ICharacter>& unit : near)
        if (!isIn(unit, slowed_)) Give(unit, Stat::AttackSpeed, -PercentAttackSpeedDecrease, 0, Kind::Debuff);
    slowed_ = near;
}

void ChironSign0::Release() {
    for (const Ref<ICharacter>& unit : std::exchange(slowed_, {})) TakeBack(unit);
}

void ChironSign0::Protect() {
    for (const Ref<AIController>& each : GameManager::instance->heroesManager->listUnitOnBoard) {
        const Ref<BaseCharacter> pupil = each ? each->Character() : nullptr;
        if (!pupil || pupil == Owner_ || pupil->IsDied() || pupil->weaponRange() != WeaponRange::Melee ||
            !KRulesFind::IsFriend(pupil, Owner_))
            continue;
        GiveFor(TimerConstant::TIME_BATTLE, pupil, Stat::DamageReduction, 0, PercentDecreaseDamaged);
        GiveFor(TimerConstant::TIME_BATTLE, pupil, Stat::Healing, 0, PercentHealingAmplified);
        if (const Ref<SceneObject> effect = SpawnAt(Vfx_, Owner_->Position()))
            Tween::MoveTo(effect, pupil->Position() + kUp, TimeEffectReched);
    }
}

DESCRIBE(ChironSign0, MEMBERS(PercentDefense, PercentAttackSpeedDecrease), Member<&Self::Term_>("_Term"),
         MEMBERS(IsLevel30, PercentDecreaseDamaged, PercentHealingAmplified), Member<&Self::Vfx_>("_Vfx"),
         MEMBERS(TimeEffectReched));

}  // namespace talvenor
