#include "heroes/abilities/Bertha.h"

#include <algorithm>

#include "battle/BattleSignals.h"
#include "battle/skills/DescribeSkill.h"
#include "engine/core/Messages.h"
#include "engine/scene/SceneObject.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Marks the enemies that Bertha's skills hit. A mark explodes after Duration, but it vanishes earlier if
/// RemainTime passes without another hit. At the highest level, every enemy that dies explodes, too.
class BerthaSign0 : public BaseSignature {
public:
    float Duration = 0;    // seconds until a mark explodes
    float RemainTime = 0;  // seconds that a mark lasts without another hit
    Ref<KSkill::CreateDamage> Damged_;
    bool IsExplosionWhenEnemieDied = false;
    Ref<TargetBehaviour> AOE_;  // the units around a dead enemy that its explosion hits
    Ref<KSkill::CreateDamage> ExplosionDamged_;
    BerthaBurned DebufHealing_;  // what the explosion leaves on its victims

    void Initialize(AbilityController&) override {
        if (IsExplosionWhenEnemieDied)
            Messages::Listen<&BerthaSign0::CharacterDead>(MessageType::OnHeroDied, this);
    }
    void DoUpdate(AbilityController& controller, float deltaTime) override;

protected:
    void SkillsHit(const Characters& units) override;

private:
    struct Mark {
        Ref<ICharacter> unit;
        float untilExplosion, remains;
    };
    void CharacterDead(const Ref<SceneObject>& body);

    PooledList<Mark> marks_;
};

void BerthaSign0::SkillsHit(const Characters& units) {
    for (const Ref<ICharacter>& unit : units) {
        const auto known = std::ranges::find(marks_, unit, &Mark::unit);
        if (known == marks_.end())
            marks_.push_back({unit, Duration, RemainTime});
        else
            known->remains = RemainTime;
    }
}

void BerthaSign0::DoUpdate(AbilityController& controller, float deltaTime) {
    for (size_t i = 0; i < marks_.size(); ++i) {
        Mark& mark = marks_[i];
        mark.untilExplosion -= deltaTime;
        if (mark.untilExplosion > 0) continue;
        const Ref<ICharacter> unit = mark.unit;
        marks_.erase(marks_.begin() + static_cast<std::ptrdiff_t>(i));
        if (Damged_ && unit) Damged_->Act(Owner_, {unit}, Visitors(controller.GetAllModifier()));
    }
    std::erase_if(marks_, [&](Mark& mark) { return (mark.remains -= deltaTime) < 0; });
}

void BerthaSign0::CharacterDead(const Ref<SceneObject>& body) {
    if (!Owner_) return;
    const Ref<BaseCharacter> fallen = body ? body->Get<BaseCharacter>() : nullptr;
    if (!fallen || fallen->IdTeam() == Owner_->IdTeam() || !AOE_) return;
    const Characters near = Find(AOE_, fallen->Position());
    if (DebufHealing_.Duration() > 0) BurnedDamagedManager::Apply(Owner_, near, DebufHealing_);
    if (ExplosionDamged_) ExplosionDamged_->Act(Owner_, near, Visitors(Controller_->GetAllModifier()));
}

DESCRIBE(BerthaSign0, MEMBERS(Duration, RemainTime), Member<&Self::Damged_>("_Damged"),
         MEMBERS(IsExplosionWhenEnemieDied), Member<&Self::AOE_>("_AOE"),
         Member<&Self::ExplosionDamged_>("_ExplosionDamged"), Member<&Self::DebufHealing_>("_DebufHealing"));

}  // namespace talvenor
