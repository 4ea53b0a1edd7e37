#include "heroes/abilities/Elisa.h"

#include "battle/actions/Resurrection.h"
#include "battle/skills/DescribeSkill.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Marks the enemy that Elisa attacks. Her ultimate always hurts the marked enemy, and hurts it more if it is
/// the target.
class ElisaSign0 : public BaseSignature, public ISonata {
public:
    float percentDameBonusOnMain = 0, percentDameOnMarkedTarget = 0;
    int totalUltExtraTarget = 0;  // how many of the weakest enemies the ultimate also hits
    float percentHpMainForUltOthers = 0, percentDameUltOthers = 0;
    ElisaUltimateDamageNormalize elisaUltimateDamageNormalize;
    std::shared_ptr<VFXSettings> ultDameVfxSettings, elisaMarkVfxSettings;

    void Initialize(AbilityController&) override {
        elisaUltimateDamageNormalize.EndNormalize();
        Owner_->OnNormalAttackWhenHit.Add<&ElisaSign0::Mark>(this);
        Owner_->OnRealDead.Add<&ElisaSign0::HideMark>(this);
    }
    void OnEndBattle() override { TurnOffVFX(); }
    void TurnOffVFX() override { TurnOff(elisaMarkVfxSettings, ultDameVfxSettings); }
    /// Shows the mark again, because her death only hides it.
    void Resurrects(const Ref<ICharacter>&, const Ref<BaseCharacter>& unit, Vector2Int) override {
        if (unit == Owner_) ShowMark();
    }

protected:
    void BeforeAbility(AbilityController& use, BaseAbility&) override {
        if (!IsUltimate(use)) return;
        const Ref<BaseCharacter> marked =
            marked_.Units().empty() ? nullptr : marked_.Units().front().As<BaseCharacter>();
        elisaUltimateDamageNormalize.LoadData(Owner_, percentDameBonusOnMain, percentDameOnMarkedTarget,
                                              marked, totalUltExtraTarget, percentHpMainForUltOthers,
                                              percentDameUltOthers, ultDameVfxSettings);
        use.AddModifier(&elisaUltimateDamageNormalize);
    }

private:
    void Mark(const Ref<BaseCharacter>&, const Ref<BaseCharacter>& victim, BasicAttackData&) {
        if (marked_.Contains(victim)) return;
        Forget();
        marked_.Add(this, victim);
        ShowMark();
    }
    void ShowMark() {
        for (const Ref<CCharacter>& unit : marked_.Units()) SpawnOn(elisaMarkVfxSettings, unit, true);
    }
    void Forget() {
        marked_.Clear(this);
        HideMark();
    }
    void HideMark() { TurnOff(elisaMarkVfxSettings); }

    UnitHook<&CCharacter::OnRealDead, &ElisaSign0::Forget> marked_;  // the marked enemy, if there is one
};

DESCRIBE(ElisaUltimateDamageNormalize, Extends<ExtraNormalize>());
DESCRIBE(ElisaSign0,
         MEMBERS(percentDameBonusOnMain, percentDameOnMarkedTarget, totalUltExtraTarget,
                 percentHpMainForUltOthers, percentDameUltOthers, elisaUltimateDamageNormalize,
                 ultDameVfxSettings, elisaMarkVfxSettings));

}  // namespace talvenor
