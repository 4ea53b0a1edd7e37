#pragma once

#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/values/List.h"
#include "model/data/ItemInstance.h"

namespace talvenor {

class ClientDataPlayer;

/// Heroes that friends lend. They fight at the level of the player's highest hero.
class MercenaryManager {
public:
    /// Friends who offer heroes. FetchShareHeroes fills this list.
    static inline std::vector<std::shared_ptr<ClientDataPlayer>> Owners;

    /// Fetches the heroes that friends offer, unless the known ones are still fresh. Calls `done` when they
    /// are there, but not after an error.
    static void FetchShareHeroes(std::function<void()> done = {}, bool showLoading = false);
    static void ForceDownloadInNextFetch() { lastFetchSharedHeroes_ = 0; }
    /// Forgets everything, for the next session.
    static void ClearAll();

    /// Keys in the data of an offered hero: who uses him now, and how many friends wait for him.
    static constexpr const char *kRenter = "renter", *kApplyCount = "applyCount";
    static constexpr const char *kOwnerId = "ownerId", *kOwnerName = "ownerName";

    struct SharedHero {
        ItemRef hero;
        std::shared_ptr<ClientDataPlayer> owner;
    };
    /// Returns the best offer for each hero.
    static std::vector<SharedHero> GetHighestHeroes();
    /// Returns a hero of this kind from each friend who offers one, with kOwnerId and kOwnerName.
    static Items GetHeroesByHeroId(int heroId);
    static std::shared_ptr<ClientDataPlayer> FindPlayer(std::string_view playerId);
    /// Returns the tier by which offered heroes are sorted. All tiers up to Legendary count as equal.
    static int TierOf(const ItemInstance& hero);

    /// Gives a friend's hero the player's own blessing, with which it fights for him.
    static void ApplyBlessing(ClientDataPlayer& owner, const Text& heroInstanceId);

    static void RequestReturnMercenary(const Text& heroId, const Text& owner, std::function<void()> done);

private:
    static inline int64_t lastFetchSharedHeroes_ = 0;  // Unix seconds
    static inline int fetchCount_ = 0;                 // only the answer with this number counts
    static inline bool isFetching_ = false;
    static inline std::vector<std::function<void()>> waiting_;
};

}  // namespace talvenor
