#pragma once

#include "engine/core/Event.h"

namespace talvenor {

/// AbilityManager::ClearAll raises both between battles: the first before the abilities end, the second once
/// all have ended. State of a battle that is kept outside of units and skills has to be cleared by one of
/// them, or else it leaks into the next battle. Register the function that clears it next to the state:
///   static const ClearedBetweenBattles<&RecoverySystem::Clear> clearedRecovery;
inline Event<void()> OnClearAll, OnAbilitiesEnded;

template <auto Clear, Event<void()>& When = OnClearAll>
struct ClearedBetweenBattles {
    ClearedBetweenBattles() { When.Add<Clear>(); }
};

}  // namespace talvenor
