#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Component.h"
#include "model/pvp/PvpRules.h"
#include "pvp/PlayerBoards.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

class ClientDataPlayer;

/// A player on the tournament's ladder. The id "bot" stands for a computer player, who fills a place that
/// nobody holds.
struct TournamentPlayerData {
    PublicPlayer player;
    int tournamentPoint = 0;
    int rank = 0;       // of a bot: how many were offered before it
    bool seen = false;  // has been offered
    bool isBot = false;
};

/// The opponents that the tournament offers. They stand just above the player, who takes the place of one
/// whom he beats.
class TournamentOpponents {
public:
    static constexpr int MAX_SHOW_POOL_PLAYER = 3, kHighest = TournamentRules::kHighest;
    using Players = std::vector<TournamentPlayerData>;

    /// Answers that come after the end of `screen` are ignored.
    explicit TournamentOpponents(Component* screen) : screen_(screen) {}

    void Refresh();
    /// The highest first.
    const Players& Offered() const { return offered_; }

    std::function<void()> onChanged;
    std::function<void(bool isBusy)> onFetching;

    // --- Choosing opponents; for Refresh, and for tests

    void TakeBoard(const PFDataManager::Board& board, const ClientDataPlayer& me,
                   size_t most = MAX_SHOW_POOL_PLAYER);
    void LoadBotOpponent(const ClientDataPlayer& me);
    void Offer();

private:
    void AskAccountService();
    void End();

    Ref<Component> screen_;
    Players poolPlayers_, offered_;
    int lastTournamentPointToRefresh_ = 0;
    int fetch_ = 0;  // answers to an older one are ignored
};

}  // namespace talvenor
