#pragma once

#include "engine/core/Event.h"

namespace talvenor {

/// AbilityManager::ClearAll raises both between battles: one before the abilities end, the other once all
/// have. Whoever keeps more about a battle than its units and skills hangs itself on one of them, right where
/// that state is, or it would leak into the next battle:
///   static const ClearedBetweenBattles<&RecoverySystem::Clear> cleared;
inline Event<void()> OnClearAll, OnAbilitiesEnded;

template <auto Clear, Event<void()>& When = OnClearAll>
struct ClearedBetweenBattles {
    ClearedBetweenBattles() { When.Add<Clear>(); }
};

}  // namespace talvenor
