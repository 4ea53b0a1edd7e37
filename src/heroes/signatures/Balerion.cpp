#include "battle/skills/DescribeSkill.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Balerion gains strength from the beasts on his side, and gives all allies a part of his own.
class BalerionSign0 : public BaseSignature {
public:
    float percentAttackBonusFromBeastAlly = 0, percentCritBonusFromBeastAlly = 0;
    float percentAttackBuffBeastAlly = 0, percentAttackBuffNormalAlly = 0;

    void Initialize(AbilityController&) override {
        if (Owner_->IsDied()) return;
        const float strength = Owner_->AttackDamage();
        float attack = 0, critical = 0;
        for (const Ref<BaseCharacter>& ally : Heroes(Side::Mine)) {
            if (ally == Owner_ || ally->IsDied()) continue;
            const bool isBeast = ally->Races() == ERace::Beast;  // a unit of two races doesn't count
            if (isBeast) {
                attack += ally->AttackDamage() * percentAttackBonusFromBeastAlly / 100;
                critical += ally->CriticalRate() * percentCritBonusFromBeastAlly / 100;
            }
            const float share = isBeast ? percentAttackBuffBeastAlly : percentAttackBuffNormalAlly;
            if (share != 0) Give(ally, Stat::AttackDamage, 0, strength * share / 100, Kind::Buff);
        }
        if (attack != 0) Give(Owner_, Stat::AttackDamage, 0, attack, Kind::Buff);
        if (critical != 0) Give(Owner_, Stat::CriticalRate, 0, critical, Kind::Buff);
    }
};

DESCRIBE(BalerionSign0,
         MEMBERS(percentAttackBonusFromBeastAlly, percentCritBonusFromBeastAlly, percentAttackBuffBeastAlly,
                 percentAttackBuffNormalAlly));

}  // namespace talvenor
