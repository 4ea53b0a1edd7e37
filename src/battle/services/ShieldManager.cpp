#include "battle/services/ShieldManager.h"

#include <stdexcept>

#include "battle/hud/HPBarController.h"
#include "battle/skills/KScriptableObject.h"
#include "battle/units/BaseController.h"
#include "battle/values/BetweenBattles.h"
#include "engine/core/Pooled.h"
#include "engine/math/Numbers.h"

namespace talvenor {

float& ShieldComp::operator[](DamageType type) {
    switch (type) {
        case DamageType::All:
            return all;
        case DamageType::Physical:
            return physical;
        case DamageType::Magical:
            return magical;
        case DamageType::Pure:
            return pure;
        default:
            throw std::out_of_range("no shield totals for this kind of damage");
    }
}

ShieldManager::ShieldManager() { OnClearAll.Add<&ShieldManager::Clear>(this); }

void ShieldManager::Init() {
    MonoSingleton::Init();
    ShieldSystem.OnListen.Add<&ShieldManager::OnListen>(this);
    ShieldSystem.OnRemove.Add<&ShieldManager::OnRemove>(this);
    ShieldSystem.OnCalculated.Add<&ShieldManager::RecalculateShieldComp>(this);
}

void ShieldManager::Clear() {
    ShieldAction.clear();
    ShieldSystem.ClearAll();
    for (const auto& [unit, comp] : comps_) Recalculate(unit);
}

ShieldRef ShieldManager::AddInstanceShield(const Ref<ICharacter>& target, const Ref<ICharacter>& owner,
                                           float amount, DamageType type) {
    ShieldRef shield = CreateTimer(target, owner, amount, type, 0);
    shield->isTimed = false;
    return Instance().ShieldSystem.Listen(shield);
}

ShieldRef ShieldManager::CreateTimer(const Ref<ICharacter>& target, const Ref<ICharacter>& owner,
                                     float amount, DamageType type, float seconds) {
    ShieldRef shield = MakePooled<Shield>();
    shield->Target = target;
    shield->Owner = owner;
    shield->Amount = static_cast<float>(RoundHalfEven(amount));
    shield->TypeBlock = type;
    shield->isTimed = true;
    shield->TimeExist = seconds;
    return shield;
}

void ShieldManager::OnListen(const Ref<ICharacter>& unit, const ShieldRef&) {
    std::shared_ptr<ShieldComp>& comp = comps_[unit];
    if (!comp) {
        comp = std::make_shared<ShieldComp>();
        if (Ref<BaseCharacter> hero = unit.As<BaseCharacter>())
            if (HPBarController* bar = hero->Controller().hudController.Get()) bar->Init(hero, comp);
    }
    Recalculate(unit);
}

void ShieldManager::OnRemove(const ShieldRef& shield) { Recalculate(shield->Target); }

void ShieldManager::RecalculateShieldComp(const Ref<ICharacter>&, const Ref<ICharacter>& victim,
                                          const DamagedHasVistior&) {
    Recalculate(victim);
}

void ShieldManager::Recalculate(const Ref<ICharacter>& unit) {
    std::shared_ptr<ShieldComp> comp = Comp(unit);
    if (!comp) return;
    comp->all = comp->physical = comp->magical = comp->pure = 0;
    for (const ShieldRef& shield : ShieldSystem.AllShields()) {
        if (shield->Target != unit || !shield->IsValid()) continue;
        bool hasTotal = shield->TypeBlock == DamageType::All || shield->TypeBlock == DamageType::Physical ||
                        shield->TypeBlock == DamageType::Magical || shield->TypeBlock == DamageType::Pure;
        if (hasTotal) (*comp)[shield->TypeBlock] += shield->Amount;
    }
    comp->OnShieldChagned(*comp);
}

}  // namespace talvenor
