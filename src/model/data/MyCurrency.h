#pragma once

#include "engine/core/Event.h"
#include "model/data/PFCurrency.h"

namespace talvenor {

/// The player's own balances. Its events are raised for all that the server sends, changed or not, and before
/// it is taken over: they carry the new balance.
class MyCurrency : public PFCurrency {
public:
    using Changed = Event<void(int)>;
    Changed OnGoldChanged, OnGemChanged, OnHeroEssenceChanged, OnHeroExpChanged, OnFriendPointChanged,
        OnHeroCoinChanged, OnGladiatorCoinChanged, OnChallengerCoinChanged, OnBlessingEssenceChanged,
        OnClanCoinChanged;

    void ImportFromPlayFab(const Map<Text, int>& balances) override;
    /// After another login: only what differs is told.
    void Become(const PFCurrency& now);
};

}  // namespace talvenor
