#include <cmath>
#include <memory>

#include "battle/presentation/VFXSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/values/UnitHook.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Makes Lynn stronger whenever an ally of about her level dies. After enough deaths, she also gets life
/// leech for a while.
class LynnSign0 : public BaseSignature {
public:
    int levelGapForAttackBuff = 0;  // how much a dead ally's level may differ from hers
    float percentAttackRatingBuff = 0;
    bool isSign30 = false;
    int allyCountForLifeLeechBuff = 0;  // how many allies of any level have to die
    float lifeLeechBuffFlatValue = 0, lifeLeechBuffDuration = 0;
    std::shared_ptr<VFXSettings> VfxOnHero_;  // on the first ally whose death makes her stronger

    void Initialize(AbilityController&) override {
        attack_ = Give(Owner_, Stat::AttackDamage, 0, 0, Kind::Buff);
        for (const Ref<BaseCharacter>& unit : Heroes(Side::Mine)) {
            if (unit == Owner_ || KRulesFind::IsIllusion(unit)) continue;
            if (unit->IsDied()) CheckForBuff(unit);
            allies_.Add(this, unit);
        }
    }
    void TurnOffVFX() override { TurnOff(VfxOnHero_); }

private:
    void OnAllyDead(const Ref<ICharacter>& unit) {
        const Ref<BaseCharacter> ally = unit.As<BaseCharacter>();
        if (ally && !KRulesFind::IsIllusion(ally) && !KRulesFind::IsSuperMech(ally)) CheckForBuff(ally);
    }
    void CheckForBuff(const Ref<BaseCharacter>& ally) {
        if (std::abs(Owner_->level - ally->level) <= levelGapForAttackBuff) {
            if (attack_->percent == 0) SpawnOn(VfxOnHero_, ally);
            attack_->percent += percentAttackRatingBuff;
        }
        if (isSign30 && ++fallen_ == allyCountForLifeLeechBuff)
            GiveFor(lifeLeechBuffDuration, Owner_, Stat::LifeLeech, 0, lifeLeechBuffFlatValue);
    }

    SoftToken attack_;
    int fallen_ = 0;
    UnitHook<&CCharacter::OnRealDead, &LynnSign0::OnAllyDead> allies_;
};

DESCRIBE(LynnSign0,
         MEMBERS(levelGapForAttackBuff, percentAttackRatingBuff, isSign30, allyCountForLifeLeechBuff,
                 lifeLeechBuffFlatValue, lifeLeechBuffDuration), Member<&Self::VfxOnHero_>("_VfxOnHero"));

}  // namespace talvenor
