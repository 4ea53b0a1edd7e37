#include "heroes/abilities/Keepy.h"

#include <algorithm>
#include <memory>

#include "battle/presentation/VFXSettings.h"
#include "battle/services/KeppyMarkedManager.h"
#include "battle/skills/DescribeSkill.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Raises Keepy's attack damage in steps while his first skill gives HP back to him, until this HP adds up to
/// his maximum HP.
class KeppySign0 : public BaseSignature {
public:
    int percentVirutalHpPerConvert = 0;  // the HP for each step, in percent of his maximum HP
    int percentAttackPerHp = 0;          // the attack damage that each step adds, in percent

    void Initialize(AbilityController&) override {
        attack_ = Give(Owner_, Stat::AttackDamage, 0, 0, Kind::BuffConst);
    }

protected:
    void AfterAbility(AbilityController&, BaseAbility& ability) override {
        if (auto* lost = dynamic_cast<KeepyAbility1*>(&ability))
            Follow<&KeppySign0::Check>(lost->Healed_, this);
    }

private:
    void Check(const Ref<ICharacter>&, float hp) {
        found_ += hp;
        if (percentVirutalHpPerConvert <= 0) return;
        const float share = found_ / static_cast<float>(Owner_->charAttr->baseAttr.maxHP);
        const int steps = static_cast<int>(std::clamp(share, 0.0f, 1.0f) * 100) / percentVirutalHpPerConvert;
        attack_->percent = static_cast<float>(percentAttackPerHp * steps);
    }

    SoftToken attack_;
    float found_ = 0;
};

/// Marks enemies that Keepy's skills hit. For a while they can't dodge or block his allies' attacks, nor be
/// immortal.
class KeppySign20 : public BaseSignature {
public:
    float TimeMarked = 0;
    std::shared_ptr<VFXSettings> Vfx_;
    bool IsAll = false;
    Ref<TargetBehaviour> Target_;  // the allies that profit from the marks

protected:
    void SkillsHit(const Characters& units) override {
        Characters friends = Find(Target_);
        if (std::ranges::find(friends, Ref<ICharacter>(Owner_)) == friends.end()) friends.push_back(Owner_);
        for (const Ref<ICharacter>& unit : units)
            KeppyMarkedManager::Apply(unit, friends, TimeMarked, Vfx_, IsAll);
    }
};

DESCRIBE(KeppySign0, MEMBERS(percentVirutalHpPerConvert, percentAttackPerHp));
DESCRIBE(KeppySign20, MEMBERS(TimeMarked), Member<&Self::Vfx_>("_Vfx"), MEMBERS(IsAll),
         Member<&Self::Target_>("_Target"));

}  // namespace talvenor
