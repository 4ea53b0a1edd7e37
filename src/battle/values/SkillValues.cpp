#include "battle/values/SkillValues.h"

#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/math/Numbers.h"
#include "engine/math/Random.h"

namespace talvenor {

namespace {

/// Adds up the extras of all visitors. Effects keep their visitors while they last, so a visitor may be gone:
/// then it adds nothing. An entry that was never set is a mistake, and is logged.
template <class Extra>
float Sum(float value, const Visitors& visitors, const char* complaint, Extra&& extra) {
    float result = value;
    for (size_t i = 0; i < visitors.size(); ++i) {
        if (IVisitor* visitor = visitors[i].Get()) {
            result += extra(*visitor);
        } else if (visitors[i].GetIdentity() == kNobody) {
            LogError("{}", complaint);
            result += value;
        }
    }
    return result;
}

}  // namespace

template <class Kind, class T>
float KObjectSerilized<Kind, T>::Accept(const Visitors& visitors) const {
    auto& self = const_cast<Kind&>(static_cast<const Kind&>(*this));
    return Sum(value_, visitors, "VIsitor is null",
               [&](IVisitor& visitor) { return visitor.CalculateExtra(self); });
}

template <class Kind, class T>
float KObjectSerilized<Kind, T>::AcceptWithData(const Visitors& visitors, const Ref<Object>& data) const {
    auto& self = const_cast<Kind&>(static_cast<const Kind&>(*this));
    return Sum(value_, visitors, "Visitor is null",
               [&](IVisitor& visitor) { return visitor.CalculateExtraWithData(self, data); });
}

template struct KObjectSerilized<FlatValue, float>;
template struct KObjectSerilized<TimerValue, float>;
template struct KObjectSerilized<CCValue, float>;
template struct KObjectSerilized<HealingValue, float>;
template struct KObjectSerilized<ShieldValue, float>;
template struct KObjectSerilized<DamagedHasVistior, float>;

bool CCritical::Roll() const { return PercentCrit >= static_cast<float>(Random::Battle().Int(0, 100)); }

float CCritical::CalculateExtra(DamagedHasVistior& x) {
    if (!Roll()) return 0;
    x.IsCritical = true;
    return Result(x);
}

UpgradePowerSpell::UpgradePowerSpell(const UpgradePowerSpell& other)
    : Object(),
      modifierDamaged(other.modifierDamaged),
      modifierCCTimer(other.modifierCCTimer),
      canCritical(other.canCritical) {
    modifierDamaged.EndNormalize();
    modifierCCTimer.EndNormalize();
    canCritical.EndNormalize();
}

UpgradePowerSpell& UpgradePowerSpell::operator=(const UpgradePowerSpell& other) {
    modifierDamaged = other.modifierDamaged;
    modifierCCTimer = other.modifierCCTimer;
    canCritical = other.canCritical;
    return *this;  // `modifier_` points to the object's own members
}

const Visitors& UpgradePowerSpell::Modifier() {
    if (modifier_.empty()) modifier_ = {&modifierDamaged, &modifierCCTimer, &canCritical};
    return modifier_;
}

int UpgradePowerSpell::CompareTo(const UpgradePowerSpell* other) const {
    if (!other) return 1;
    return CeilToInt(modifierDamaged.factor + modifierCCTimer.factor -
                     (other->modifierDamaged.factor + other->modifierCCTimer.factor));
}

DESCRIBE(ExtraNormalize, MEMBERS(factor, flat, normalizeTime));
DESCRIBE(DamageNormalize, Extends<ExtraNormalize>());
DESCRIBE(HealingNormalize, Extends<ExtraNormalize>());
DESCRIBE(CCNormalize, Extends<ExtraNormalize>());
DESCRIBE(TimerNormalize, Extends<ExtraNormalize>());
DESCRIBE(CCritical, Extends<ExtraNormalize>(), MEMBERS(PercentCrit));
DESCRIBE(UpgradePowerSpell, MEMBERS(modifierDamaged, modifierCCTimer, canCritical));

}  // namespace talvenor
