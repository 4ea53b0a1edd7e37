#pragma once

#include "engine/core/Event.h"
#include "model/data/PFCurrency.h"

namespace talvenor {

/// A player's balances, with events that carry the new balance. They are raised for each balance that the
/// server sends, even an unchanged one, before it is stored here.
class MyCurrency : public PFCurrency {
public:
    using Changed = Event<void(int)>;
    Changed OnGoldChanged, OnGemChanged, OnHeroEssenceChanged, OnHeroExpChanged, OnFriendPointChanged,
        OnHeroCoinChanged, OnGladiatorCoinChanged, OnChallengerCoinChanged, OnBlessingEssenceChanged,
        OnClanCoinChanged;

    void ImportFromPlayFab(const Map<Text, int>& balances) override;
    /// Imports the balances of a new login. Only those that differ raise events.
    void UpdateFrom(const PFCurrency& now);
};

}  // namespace talvenor
