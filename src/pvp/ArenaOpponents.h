#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Component.h"
#include "pvp/PlayerBoards.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

class ClientDataPlayer;

/// A player of the arena. `player.power` is the power of the team that defends this player.
struct ArenaPlayerData {
    PublicPlayer player;
    int ladderPoint = 0;
};

/// The opponents that the arena offers. They come from the ladder around the player. If there are too few,
/// others are added from the leaderboard by power.
class ArenaOpponents {
public:
    static constexpr size_t MAX_SHOW_POOL_PLAYER = 5;
    using Players = std::vector<ArenaPlayerData>;

    /// Ignores answers that come after `screen` has ended.
    explicit ArenaOpponents(Component* screen) : screen_(screen) {}

    /// Offers other opponents. Fetches new ones if none are left, or if the player's points have changed much
    /// since the last time.
    void Refresh();
    /// Fetches the player's place on the ladder. Refresh does this, too.
    void FindOwnPlace() const;
    /// Returns the opponents on offer, the highest on the ladder first.
    const Players& Offered() const { return offered_; }
    /// Returns whether the latest request for the ladder has succeeded.
    bool IsKnown() const { return isKnown_; }

    std::function<void()> onChanged;               // called when Offered() may have changed
    std::function<void(int position)> onOwnPlace;  // gets the player's place on the ladder, from 0
    std::function<void(bool isBusy)> onFetching;

    // --- Choosing opponents; for Refresh, and for tests

    void ReadLadder(const PlayerBoards::Page& page, const ClientDataPlayer& me);
    /// Adds players from the leaderboard by power. Returns whether there were any new ones.
    bool ReadPowerBoard(const PlayerBoards::Page& page, const ClientDataPlayer& me);
    /// Fills the free places with the lowest and the highest player who is left, in turns.
    void Offer();
    size_t Left() const { return pool_.size(); }

private:
    static constexpr size_t kTooFewOpponents = 9;

    bool HasOpponent(const Text& id) const;
    void NotifyOwnPlace(const PlayerBoards::Page& page) const;
    /// Searches the leaderboard by power behind `position`, or around the player if that is 0.
    void SearchByPower(int position);

    Ref<Component> screen_;
    Players pool_, offered_;
    int pointsWhenFetched_ = 0;
    bool isKnown_ = false;
    int searchId_ = 0;  // number of the latest search; answers to older ones are ignored
};

}  // namespace talvenor
