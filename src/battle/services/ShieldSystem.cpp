#include "battle/services/ShieldSystem.h"

#include <algorithm>

#include "battle/units/CCharacter.h"
#include "engine/math/Numbers.h"

namespace talvenor {

float Shield::Calculated(const Ref<ICharacter>& attacker, const Ref<ICharacter>& victim,
                         DamagedHasVistior& hit) {
    if ((TypeBlock & hit.TypeOfDamaged) == DamageType{}) return 0;
    float share = 0;
    if (Func) {
        share = Func(*this, attacker, victim, hit);
    } else if (EDamageType::IsBlocked(TypeBlock, hit.TypeOfDamaged)) {
        share = static_cast<float>(CeilToInt(std::min<float>(hit, Amount)));
    }
    share = std::min(share, Amount);
    Amount = std::max(0.0f, Amount - share);
    return share;
}

bool Shield::HasExpired() const { return !IsValid() || (Target && !Target->IsAlive()); }

const ShieldRef& ShieldSystem::Listen(const ShieldRef& shield) {
    all_.push_back(shield);
    OnListen(shield->Target, shield);
    return shield;
}

DamagedHasVistior ShieldSystem::Calculated(const Ref<ICharacter>& attacker, const Ref<ICharacter>& victim,
                                           const DamagedHasVistior& hit) {
    DamagedHasVistior left = hit;
    for (size_t i = 0; i < all_.size() && left > 0;) {
        ShieldRef shield = all_[i];
        if (shield->Target != victim) {
            ++i;
            continue;
        }
        float share = shield->Calculated(attacker, victim, left);
        if (shield->Amount <= 0) {
            shield->Break(*shield, attacker, victim, &left);
            RemoveShield(shield);
        }
        left.value_ -= share;
        // Moves on only if the shield is still there: a break may have added and removed shields.
        if (i < all_.size() && all_[i] == shield) ++i;
    }
    OnCalculated(attacker, victim, left);
    return left;
}

void ShieldSystem::DoUpdate(float deltaTime) {
    for (size_t i = 0; i < all_.size();) {
        if (all_[i]->isTimed) all_[i]->CurrentTime += deltaTime;
        if (!all_[i]->isTimed || !all_[i]->HasExpired()) {
            ++i;
            continue;
        }
        ShieldRef shield = all_[i];
        shield->Expire(*shield);
        if (!shield->IsValid()) {
            shield->Break(*shield, nullptr, shield->Target, nullptr);
            RemoveShield(shield);
        }
        if (i < all_.size() && all_[i] == shield) ++i;
    }
}

void ShieldSystem::RemoveShield(const ShieldRef& shield) {
    auto at = std::ranges::find(all_, shield);
    if (at == all_.end()) return;
    // A copy, because `shield` may refer to an element of the list.
    ShieldRef removed = shield;
    all_.erase(at);
    OnRemove(removed);
}

void ShieldSystem::RemoveAllShieldOfCharacter(const Ref<ICharacter>& unit) {
    OnSomeoneShieldBroken(unit);
    for (size_t i = 0; i < all_.size();) {
        ShieldRef shield = all_[i];
        if (shield->Target == unit) RemoveShield(shield);
        if (i < all_.size() && all_[i] == shield) ++i;
    }
}

void ShieldSystem::ClearAll() { all_.clear(); }

}  // namespace talvenor
