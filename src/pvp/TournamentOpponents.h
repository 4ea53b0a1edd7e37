#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Component.h"
#include "model/pvp/PvpRules.h"
#include "pvp/PlayerBoards.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

class ClientDataPlayer;

/// A player on the tournament's ladder. The id "bot" stands for a computer player, who fills a free place.
struct TournamentPlayerData {
    PublicPlayer player;
    int tournamentPoint = 0;
    int rank = 0;       // of a bot: how many bots were added before it
    bool seen = false;  // has been offered, or is no longer above the player
    bool isBot = false;
};

/// The opponents that the tournament offers. They are just above the player on the ladder.
class TournamentOpponents {
public:
    static constexpr int MAX_SHOW_POOL_PLAYER = 3, kHighest = TournamentRules::kHighest;
    using Players = std::vector<TournamentPlayerData>;

    /// Ignores answers that come after `screen` was destroyed.
    explicit TournamentOpponents(Component* screen) : screen_(screen) {}

    void Refresh();
    /// Returns the opponents on offer, the highest first.
    const Players& Offered() const { return offered_; }
    /// Returns false as long as a needed answer from the game server is missing.
    bool IsKnown() const { return isKnown_; }

    std::function<void()> onChanged;
    std::function<void(bool isBusy)> onFetching;

    // --- Choosing opponents; for Refresh, and for tests

    void ReadBoard(const PFDataManager::Board& board, const ClientDataPlayer& me,
                   size_t most = MAX_SHOW_POOL_PLAYER);
    void LoadBotOpponent(const ClientDataPlayer& me);
    void Offer();

private:
    void AskAccountService();
    void End();

    Ref<Component> screen_;
    Players poolPlayers_, offered_;
    bool isKnown_ = false;
    int lastTournamentPointToRefresh_ = 0;
    int fetchId_ = 0;  // number of the latest refresh; answers to earlier ones are ignored
};

}  // namespace talvenor
