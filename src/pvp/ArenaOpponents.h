#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Component.h"
#include "pvp/PlayerBoards.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

class ClientDataPlayer;

/// Somebody in the arena. His power is that of the team that defends.
struct ArenaPlayerData {
    PublicPlayer player;
    int ladderPoint = 0;
};

/// Whom the arena offers to fight. They come from the ladder around the player, and where it has too few,
/// from those whose defence is about as strong as his. Who was offered doesn't come back until all are
/// fetched anew.
class ArenaOpponents {
public:
    static constexpr size_t MAX_SHOW_POOL_PLAYER = 5;
    using Players = std::vector<ArenaPlayerData>;

    /// Answers belong to the screen, and end with it.
    explicit ArenaOpponents(Component* screen) : screen_(screen) {}

    /// Offers others. Fetches them when nobody is left, or the player has come far enough since the last
    /// time.
    void Refresh();
    /// Asks where the player stands now; so does Refresh.
    void FindOwnPlace() const;
    /// The highest on the ladder first.
    const Players& Offered() const { return offered_; }

    std::function<void()> onChanged;               // others are offered
    std::function<void(int position)> onOwnPlace;  // on the ladder, from 0
    std::function<void(bool isBusy)> onFetching;

    // --- Who comes into question; for Refresh, and for tests

    void TakeLadder(const PlayerBoards::Page& page, const ClientDataPlayer& me);
    /// From the board of powers. Answers whether it brought anybody.
    bool TakeBoardOfPowers(const PlayerBoards::Page& page, const ClientDataPlayer& me);
    /// Fills the free places, from both ends of the ladder in turns.
    void Offer();
    size_t Left() const { return pool_.size(); }

private:
    static constexpr size_t kFew = 9;

    bool Knows(const Text& id) const;
    void TellOwnPlace(const PlayerBoards::Page& page) const;
    /// `position` is the player's own there, from 1; 0: not known yet.
    void SearchByPower(int position);

    Ref<Component> screen_;
    Players pool_, offered_;
    int pointsWhenFetched_ = 0;
    int search_ = 0;  // pages of an older one don't count
};

}  // namespace talvenor
