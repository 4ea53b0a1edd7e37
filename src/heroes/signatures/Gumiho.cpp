#include "heroes/abilities/Gumiho.h"

#include <algorithm>

#include "battle/presentation/VFXSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/SkillController.h"
#include "engine/core/Reused.h"
#include "engine/math/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Tween.h"
#include "heroes/signatures/BaseSignature.h"
#include "platform/PlatformUtils.h"

namespace talvenor {

/// Each hit of Gumiho's skills adds a wisp around her, which makes her stronger. Now and then she uses her
/// ultimate for free, on an enemy that hasn't been its target before.
class GumihoSign0 : public BaseSignature {
public:
    float PercentAttack = 0;  // percent for each wisp
    float CooldownTime = 0;
    KSkill::DarkJavelin Knot_;    // replaces her flames when there are enough wisps
    int AmountSpiritTrigger = 0;  // how many wisps that takes
    int MaxSpirit = 0;
    Ref<TargetBehaviour> Term;  // the targets of the free ultimate; each only once
    std::shared_ptr<VFXSettings> Soul_;

    void Initialize(AbilityController&) override {
        attack_ = Give(Owner_, Stat::AttackDamage, 0, 0, Kind::BuffConst);
        untilFreeUltimate_ = 0;
        if (!Owner_->skillController) return;
        ultimate_ = std::dynamic_pointer_cast<GumihoUltimate>(Owner_->skillController->FindUltimateSkill());
        Owner_->OnUseSkill.Add<&GumihoSign0::Used>(this);
    }
    void DoUpdate(AbilityController&, float deltaTime) override {
        if (wispHolder_) wispHolder_->SetActive(Owner_->IsAlive());
        untilFreeUltimate_ -= deltaTime;
        if (untilFreeUltimate_ <= 0 && ultimate_ && Owner_->IsAlive()) UseFreeUltimate();
    }
    void Exit(AbilityController& controller) override {
        BaseSignature::Exit(controller);
        if (wispHolder_) Destroy(wispHolder_);
    }
    void TurnOffVFX() override { TurnOff(Soul_); }

protected:
    void SkillsHit(const Characters& units) override {
        for (size_t i = 0; i < units.size() && spirits_ < MaxSpirit; ++i) Show(spirits_++);
        attack_->percent = PercentAttack * static_cast<float>(spirits_);
    }
    void BeforeAbility(AbilityController&, BaseAbility& ability) override {
        auto* flames = dynamic_cast<GumihoUltimateAbility*>(&ability);
        if (!flames || spirits_ < AmountSpiritTrigger) return;
        flames->Init = [this]() -> std::shared_ptr<KSkill::KProjectileType> {
            auto knot = MakeReused<KSkill::DarkJavelin>();
            *knot = Knot_;
            return knot;
        };
    }

private:
    void UseFreeUltimate();
    void Show(int spirit);
    /// Lets the next ultimate cost fury again.
    void Used(Unit, const std::shared_ptr<Skill>& skill) {
        if (skill == ultimate_) ultimate_->FuncMana_ = nullptr;
    }

    std::shared_ptr<GumihoUltimate> ultimate_;
    SoftToken attack_;
    Characters freeUltimateTargets_;
    float untilFreeUltimate_ = 0;
    int spirits_ = 0;
    Ref<SceneObject> wispHolder_;  // carries the wisps around her
};

void GumihoSign0::UseFreeUltimate() {
    for (const Ref<ICharacter>& unit : Find(Term)) {
        if (std::ranges::find(freeUltimateTargets_, unit) != freeUltimateTargets_.end()) continue;
        freeUltimateTargets_.push_back(unit);
        untilFreeUltimate_ = CooldownTime;
        ultimate_->TargetFounded = unit.As<BaseCharacter>();
        ultimate_->FuncMana_ = [](GumihoUltimate& skill) { return skill.owner->Fury(); };
        ultimate_->RequestUseSkill();
        return;
    }
}

void GumihoSign0::Show(int spirit) {
    if (!Soul_ || PlatformUtils::IsHeadless()) return;
    constexpr float kTurn = 3, kAway = 1.2f;
    static Random looks;
    if (!wispHolder_) {
        wispHolder_ = SceneObject::Create("Wisps", &Owner_->Owner());
        Tween::TurnLocallyBy(wispHolder_, {0, 360, 0}, kTurn).Eased(Ease::Linear).Looped(-1);
    }
    const Ref<SceneObject> wisp = Soul_->SpawnOn(wispHolder_->transform);
    if (!wisp) return;
    const float height = looks.Float(0.5f, 1.5f), apart = looks.Float(60, 90);
    wisp->transform.SetLocalPosition(FromEuler({0, apart * static_cast<float>(spirit), 0}) *
                                     Vector3{0, height, kAway});
}

DESCRIBE(GumihoSign0, MEMBERS(PercentAttack, CooldownTime), Member<&Self::Knot_>("_Knot"),
         MEMBERS(AmountSpiritTrigger, MaxSpirit, Term), Member<&Self::Soul_>("_Soul"));

}  // namespace talvenor
