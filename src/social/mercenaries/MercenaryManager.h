#pragma once

#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/values/List.h"
#include "model/data/ItemInstance.h"

namespace talvenor {

class ClientDataPlayer;

/// Heroes that friends lend. They fight at the level of the player's own.
class MercenaryManager {
public:
    /// Friends who offer heroes, as of the last FetchShareHeroes.
    static inline std::vector<std::shared_ptr<ClientDataPlayer>> Owners;

    /// `done` runs when they are there, at once when they are less than five minutes old; never after an
    /// error.
    static void FetchShareHeroes(std::function<void()> done = {}, bool showLoading = false);
    static void ForceDownloadInNextFetch() { lastFetchSharedHeroes_ = 0; }
    /// For the next session.
    static void ClearAll();

    /// On a hero that is offered: who uses him now, and how many friends wait for him.
    static constexpr const char *kRenter = "renter", *kApplyCount = "applyCount";
    static constexpr const char *kOwnerId = "ownerId", *kOwnerName = "ownerName";

    struct SharedHero {
        ItemRef hero;
        std::shared_ptr<ClientDataPlayer> owner;
    };
    /// Of each hero the best that is offered.
    static std::vector<SharedHero> GetHighestHeroes();
    /// All friends' heroes of a kind, with kOwnerId and kOwnerName.
    static Items GetHeroesByHeroId(int heroId);
    static std::shared_ptr<ClientDataPlayer> FindPlayer(std::string_view playerId);
    /// For lists of offered heroes: all tiers below Legendary are alike.
    static int RankOfTier(const ItemInstance& hero);

    /// What the player sees of a friend's hero is how it fights for him: under his own blessing.
    static void Bless(ClientDataPlayer& owner, const Text& heroInstanceId);

    static void RequestReturnMercenary(const Text& heroId, const Text& owner, std::function<void()> done);

private:
    static inline int64_t lastFetchSharedHeroes_ = 0;  // Unix seconds
    static inline int fetches_ = 0;                    // so far; what an older one brings is for nobody
    static inline bool isFetching_ = false;
    static inline std::vector<std::function<void()>> waiting_;
};

}  // namespace talvenor
