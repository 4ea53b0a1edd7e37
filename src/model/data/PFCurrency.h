#pragma once

#include <string_view>

#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

struct SyncPlayerDataReceipt;

/// A player's balances.
class PFCurrency {
public:
    virtual ~PFCurrency() = default;

    int Gem = 0, Gold = 0, HeroEssence = 0, HeroExp = 0, FriendPoint = 0, HeroCoin = 0, GladiatorCoin = 0,
        ChallengerCoin = 0, BlessingEssence = 0, ClanCoin = 0;

    /// Returns the balance of a currency by its code, such as "GO", or 0 for an unknown code.
    int Of(std::string_view code) const;

    // These return whether the player can pay an amount. Amounts below 1 can always be paid.
    bool RequireGem(int amount) const { return amount < 1 || Gem >= amount; }
    bool RequireGold(int amount) const { return amount < 1 || Gold >= amount; }
    bool RequireHeroEssence(int amount) const { return amount < 1 || HeroEssence >= amount; }
    bool RequireHeroExp(int amount) const { return amount < 1 || HeroExp >= amount; }

    /// Imports new balances by their codes. The others stay.
    virtual void ImportFromPlayFab(const Map<Text, int>& balances);
    void Sync(const SyncPlayerDataReceipt& receipt);

protected:
    /// Returns the member for a currency code, or null for an unknown one.
    static int PFCurrency::*MemberOf(std::string_view code);
};

}  // namespace talvenor
