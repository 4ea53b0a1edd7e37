#pragma once

#include <functional>

#include "engine/scene/Component.h"
#include "model/battle/BattleHeroInfo.h"
#include "pvp/PlayerBoards.h"

namespace talvenor {

class ClientDataPlayer;
enum class GameMode : int;
struct PlayerMatchmakeProfile;

/// Finds an opponent to win sigils from: if possible, a player who isn't stronger and wasn't offered today.
class SigilOpponents {
public:
    /// Called with null if no opponent was found.
    using Found = std::function<void(const std::shared_ptr<PlayerMatchmakeProfile>&, const HeroTeam&)>;

    /// Ignores answers that come after `screen` was closed.
    explicit SigilOpponents(Component* screen) : screen_(screen) {}

    void Find(Found found);

    // --- Only public for tests

    using Page = PlayerBoards::Page;
    /// Keeps the suitable players of a page as candidates, or all except `me` if none is suitable.
    void RemoveOpponents(const Page& entries, const ClientDataPlayer& me);
    const Page& Candidates() const { return listOpponents_; }

private:
    void RequestMatchmaking();
    void Take(const Page& page, bool isLast);
    void FetchOpponentTeam();
    void FetchOpponentTeam(const std::shared_ptr<PlayerLeaderboardEntry>& entry, GameMode mode);
    template <class Step>
    auto WhileShown(Step step);

    Component* screen_;
    Found found_;
    Page listOpponents_ = kEmpty;
    int skipped_ = 0;          // how many places farther behind the next search begins
    bool isLastPage_ = false;  // if no player on it has a team, the search ends
};

}  // namespace talvenor
