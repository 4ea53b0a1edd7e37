// How the fury of a hero unit grows until it can use its ultimate: from damage taken, from attacks and from
// kills.

#include <algorithm>

#include "assets/audio/SfxManager.h"
#include "battle/services/ManaReceiveSystem.h"
#include "battle/units/BaseCharacter.h"
#include "engine/core/Filtered.h"
#include "engine/math/Numbers.h"

namespace talvenor {

/// Returns the percentage that a unit gets of a gain of fury. Curses may add up to more than 100 %, but never
/// cost fury.
static float PercentOfGain(BaseCharacter& unit) { return std::max(0.0f, unit.PercentManaRecover()); }

int ManaReceiveSystem::FuryFromDamage(BaseCharacter& victim, float preMitigated) {
    int maxHP = std::max(1, victim.MaxHP());
    int share = TruncToInt(static_cast<float>(CeilToInt(preMitigated)) / static_cast<float>(maxHP) * 50);
    int gain = FloorToInt(PercentOfGain(victim) * static_cast<float>(share) / 100);
    return Filtered(victim.PrevExecuteManaChange, gain, gain);
}

int BaseCharacter::CalculateManaReceive(float preMitigated) {
    int gain = ManaReceiveSystem::FuryFromDamage(*this, preMitigated);
    int before = AttributeRef->currentMana;
    SetFury(static_cast<float>(std::clamp(SaturatedSum(before, gain), 0, std::max(0, MaxFury()))));
    OnCurrentManaChanged(before, AttributeRef->currentMana);
    return gain;
}

int BaseCharacter::OnManaReceiveWhenNormalAttackCompleted(bool isLastHit, float percentFury) {
    constexpr float kPerAttack = 10;
    constexpr int kLastHit = 20;
    SfxManager::Play3DBeHitted(Id(), Position(), true);
    int gain = RoundHalfEven(std::max(percentFury, 0.0f) * kPerAttack) + (isLastHit ? kLastHit : 0);
    gain = Filtered(PrevExecuteManaChange, gain, gain);
    int before = AttributeRef->currentMana;
    SetFury(Fury() + PercentOfGain(*this) / 100 * static_cast<float>(gain));  // may pass the maximum
    OnCurrentManaChanged(before, AttributeRef->currentMana);
    return gain;
}

namespace {
float Gain(const Ref<BaseCharacter>& unit, int mana, bool canBeBlocked) {
    int gain = RoundHalfEven(PercentOfGain(*unit) / 100 * static_cast<float>(mana));
    if (canBeBlocked) gain = Filtered(unit->PrevExecuteManaChange, gain, gain);
    unit->SetFury(unit->Fury() + static_cast<float>(gain));
    int now = TruncToInt(unit->Fury());
    unit->OnCurrentManaChanged(now - gain, now);
    return unit->Fury();
}
}  // namespace

float ManaReceiveSystem::Result(const Ref<BaseCharacter>& unit, int mana) { return Gain(unit, mana, true); }
float ManaReceiveSystem::ReceiveIgnoreEverythingDebuff(const Ref<BaseCharacter>& unit, int mana) {
    return Gain(unit, mana, false);
}

}  // namespace talvenor
