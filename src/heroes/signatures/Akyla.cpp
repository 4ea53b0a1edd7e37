#include <algorithm>
#include <type_traits>

#include "battle/actions/Resurrection.h"
#include "battle/presentation/CharacterCustomEffectSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "heroes/abilities/AkylaImmuneData.h"
#include "heroes/abilities/Seth.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Akyla begins the battle with more evasion and critical hits. Both bonuses fade with time.
class AkylaSign0 : public BaseSignature {
public:
    float originPercentBuffEvasion = 0, originPercentBuffCritRate = 0;
    float buffDuration = 0;
    float decreaseBuffInterval = 1;

    void Initialize(AbilityController&) override {
        evasion_ = Give(Owner_, Stat::Evasion, 0, originPercentBuffEvasion);
        critical_ = Give(Owner_, Stat::CriticalRate, 0, originPercentBuffCritRate);
    }
    void DoUpdate(AbilityController&, float deltaTime) override {
        time_ += deltaTime;
        if (time_ <= decreaseBuffInterval || evasion_->flatValue + critical_->flatValue <= 0) return;
        time_ = 0;
        const float share = buffDuration > 0 ? decreaseBuffInterval / buffDuration : 1;
        const auto fade = [share](SoftCCValueTimer& token, float origin) {
            token.flatValue = std::max(0.0f, token.flatValue - share * origin);
        };
        fade(*evasion_, originPercentBuffEvasion);
        fade(*critical_, originPercentBuffCritRate);
    }

private:
    SoftToken evasion_, critical_;
    float time_ = 0;
};

/// Now and then blocks a skill, debuff or burn that would reach Akyla, and everything that follows for a
/// while.
class AkylaSign20 : public BaseSignature, public ISonata {
public:
    float immuneSkillDuration = 0, immuneSkillCooldown = 0;
    std::shared_ptr<CharacterCustomEffectSettings> readyCustomEffectSettings, customEffectSettings;

    void Initialize(AbilityController&) override;
    void DoUpdate(AbilityController&, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override {
        for (const auto& look : {readyCustomEffectSettings, customEffectSettings})
            if (look) look->ForceStopAll();
    }
    /// Shows again that she is ready, because revived units have their own look.
    void Resurrects(Unit, const Ref<BaseCharacter>& unit, Vector2Int) override {
        if (unit == Owner_ && immunity_->isReadyToImmuneSkill) Show(readyCustomEffectSettings);
    }

protected:
    /// Accepts the abilities of all units, because Seth's hook has to know her immunity before it kills
    /// outright.
    bool IsMine(Unit) const override { return true; }
    void BeforeAbility(AbilityController& use, BaseAbility& ability) override {
        auto* hook = dynamic_cast<SethUltimateAbility*>(&ability);
        if (hook && use.owner && use.owner->IdTeam() != Owner_->IdTeam()) hook->akylaImmuneData = immunity_;
    }

private:
    void Trigger();
    void End();
    void Show(const std::shared_ptr<CharacterCustomEffectSettings>& look) {
        TurnOffVFX();
        if (look) look->InitChange(Owner_->GetTransform());
    }
    void HitBySkill(Unit attacker, Unit, DamagedHasVistior&) {
        if (immunity_->isReadyToImmuneSkill &&
            !BaseCharacter::CantDodgeSkill(attacker.As<BaseCharacter>(), Owner_))
            Trigger();
    }
    template <auto State>
    void Controlled() {
        if (!immunity_->isReadyToImmuneSkill) return;
        (Owner_.Get()->*State).ClearCurrentStats();
        if constexpr (std::is_same_v<decltype(State), StoneType CCharacter::*>)
            Owner_->Stone.RemoveMaterials();
        Trigger();
    }
    void Weakened(const SoftToken& token) {
        const bool isWorse = token->percent < 0 || token->flatValue < 0 || token->kind == Kind::Debuff;
        if (!immunity_->isReadyToImmuneSkill || token->kind == Kind::BuffConst || !isWorse) return;
        token->ForceEnd();
        Trigger();
    }
    void Renewed(const SoftToken& token, const Ref<Object>&, Unit) {
        immunity_->isImmuneSkill ? token->ForceEnd() : Weakened(token);
    }

    std::shared_ptr<AkylaImmuneData> immunity_;
    CCToken immovable_;  // she can't be moved
};

void AkylaSign20::Initialize(AbilityController&) {
    immunity_ = std::make_shared<AkylaImmuneData>();
    immunity_->akyla = Owner_;
    Owner_->OnTakeDameFromSkill.Add<&AkylaSign20::HitBySkill>(this);
    Owner_->OnTakeDameFromBurn.Add<&AkylaSign20::HitBySkill>(this);
    Owner_->OnModifySoft.Add<&AkylaSign20::Weakened>(this);
    Owner_->OnResetSoft.Add<&AkylaSign20::Renewed>(this);
    Owner_->OnSilent.Add<&AkylaSign20::Controlled<&CCharacter::Silent>>(this);
    Owner_->OnDisarm.Add<&AkylaSign20::Controlled<&CCharacter::Disarm>>(this);
    Owner_->OnStun.Add<&AkylaSign20::Controlled<&CCharacter::Stun>>(this);
    Owner_->OnSleep.Add<&AkylaSign20::Controlled<&CCharacter::Sleep>>(this);
    Owner_->OnMesmerize.Add<&AkylaSign20::Controlled<&CCharacter::Mesmerize>>(this);
    Owner_->OnRoot.Add<&AkylaSign20::Controlled<&CCharacter::Root>>(this);
    Owner_->OnHex.Add<&AkylaSign20::Controlled<&CCharacter::Hex>>(this);
    Owner_->OnTerrify.Add<&AkylaSign20::Controlled<&CCharacter::Terrify>>(this);
    Owner_->OnStone.Add<&AkylaSign20::Controlled<&CCharacter::Stone>>(this);
    Owner_->OnTaunt.Add<&AkylaSign20::Controlled<&CCharacter::Taunt>>(this);
    Owner_->OnAirBone.Add<&AkylaSign20::Controlled<&CCharacter::AirBone>>(this);
}

void AkylaSign20::DoUpdate(AbilityController&, float deltaTime) {
    AkylaImmuneData& immunity = *immunity_;
    if (immunity.isImmuneSkill) {
        immunity.immuneSkillDurationTimer -= deltaTime;
        if (immunity.immuneSkillDurationTimer <= 0) End();
    } else if (!immunity.isReadyToImmuneSkill) {
        immunity.immuneSkillCooldownTimer -= deltaTime;
        if (immunity.immuneSkillCooldownTimer > 0) return;
        immunity.isReadyToImmuneSkill = true;
        Show(readyCustomEffectSettings);
    }
}

void AkylaSign20::Trigger() {
    immunity_->isReadyToImmuneSkill = false;  // first, because the effects below would trigger it again
    immunity_->isImmuneSkill = true;
    immunity_->immuneSkillDurationTimer = immuneSkillDuration;
    constexpr float kAll = 100;
    Give(Owner_, Stat::SkillDamageReduction, 0, kAll, Kind::BuffConst);
    Give(Owner_, Stat::NegativeResistance, 0, kAll, Kind::BuffConst);
    SetImmune(true);
    Owner_->DoCantChangedPosition(immovable_ = MakePooled<CCConst_>(TimerConstant::TIME_BATTLE), this);
    Show(customEffectSettings);
}

void AkylaSign20::End() {
    immunity_->isImmuneSkill = false;
    immunity_->immuneSkillCooldownTimer = immuneSkillCooldown;
    TurnOffVFX();
    TakeBack(Owner_);
    SetImmune(false);
    if (immovable_) Owner_->RemoveCantChangedPosition(std::exchange(immovable_, nullptr), this);
}

void AkylaSign20::Exit(AbilityController& controller) {
    if (Owner_) End();
    BaseSignature::Exit(controller);
}

DESCRIBE(AkylaSign0,
         MEMBERS(originPercentBuffEvasion, originPercentBuffCritRate, buffDuration, decreaseBuffInterval));
DESCRIBE(AkylaSign20,
         MEMBERS(immuneSkillDuration, immuneSkillCooldown, readyCustomEffectSettings, customEffectSettings));

}  // namespace talvenor
