#include "pvp/ArenaOpponents.h"

#include <algorithm>
#include <cstdlib>

#include "data/Me.h"
#include "engine/core/Log.h"
#include "foundation/ExtensionMethods.h"
#include "model/pvp/PvpRules.h"
#include "ui/UIManager.h"

namespace talvenor {

bool ArenaOpponents::HasOpponent(const Text& id) const {
    const auto isHim = [&](const ArenaPlayerData& one) { return one.player.id == id; };
    return std::ranges::any_of(pool_, isHim) || std::ranges::any_of(offered_, isHim);
}

void ArenaOpponents::ReadLadder(const PlayerBoards::Page& page, const ClientDataPlayer& me) {
    // Up to this stage nobody is offered an opponent that is much too strong.
    constexpr int kLastStageOfBeginners = 1499, kTimesAsStrong = 2;
    pool_.clear();
    offered_.clear();
    for (const auto& row : page) {
        if (row->PlayFabId == me.PlayerId) continue;
        const int64_t power = row->Statistics.Get("powerArena");
        const bool isTooStrong = me.Statistic.Stage <= kLastStageOfBeginners &&
                                 power > int64_t{kTimesAsStrong} * me.Statistic.PowerArena;
        if (power > 0 && row->StatValue != 0 && !isTooStrong)
            pool_.push_back({PublicPlayer::Of(*row, static_cast<int>(power)), row->StatValue});
    }
}

bool ArenaOpponents::ReadPowerBoard(const PlayerBoards::Page& page, const ClientDataPlayer& me) {
    const size_t before = pool_.size();
    for (const auto& row : page) {
        if (row->PlayFabId == me.PlayerId || row->Statistics.Get("server") != me.Statistic.Server ||
            HasOpponent(row->PlayFabId))
            continue;
        const std::string ladder = me.Statistic.KEY_LADDER_POINT();
        const int* known = row->Statistics.Find(ladder);
        const int points = known ? *known : ArenaRules::kPointsOfNewcomers;
        if (points > 0) pool_.push_back({PublicPlayer::Of(*row, row->StatValue), points});
    }
    return pool_.size() > before;
}

void ArenaOpponents::Offer() {
    std::ranges::stable_sort(pool_, std::greater(), &ArenaPlayerData::ladderPoint);
    for (bool fromBelow = true; offered_.size() < MAX_SHOW_POOL_PLAYER && !pool_.empty();
         fromBelow = !fromBelow) {
        const auto next = fromBelow ? pool_.end() - 1 : pool_.begin();
        offered_.push_back(*next);
        pool_.erase(next);
    }
    std::ranges::stable_sort(offered_, std::greater(), &ArenaPlayerData::ladderPoint);
}

void ArenaOpponents::NotifyOwnPlace(const PlayerBoards::Page& page) const {
    for (const auto& row : page)
        if (row->PlayFabId == Me().PlayerId) onOwnPlace(row->Position);
}

void ArenaOpponents::FindOwnPlace() const {
    PlayerBoards::Around(Me().PlayerId, Me().Statistic.KEY_LADDER_POINT(),
                         [this, screen = screen_](const PlayerBoards::Page& page) {
                             if (screen) NotifyOwnPlace(page);
                         });
}

void ArenaOpponents::Refresh() {
    constexpr int kFar = 20;
    const ClientDataPlayer& me = Me();
    const int points = me.Statistic.LadderPoint;
    if (!pool_.empty() && std::abs(points - pointsWhenFetched_) <= kFar) {
        offered_.clear();
        Offer();
        onChanged();
        return FindOwnPlace();
    }
    isKnown_ = false;
    onFetching(true);
    PlayerBoards::Around(me.PlayerId, me.Statistic.KEY_LADDER_POINT(),
                         [=, this, screen = screen_, search = ++searchId_](const PlayerBoards::Page& page) {
                             if (!screen || search != searchId_) return;
                             onFetching(false);
                             if (page.IsNull()) return ShowFloatingText("UI_NETWORK_ERROR");
                             isKnown_ = true;
                             pointsWhenFetched_ = points;
                             if (page.empty()) {
                                 LogError("Empty Leaderboard Ladder Point");
                                 return onChanged();
                             }
                             NotifyOwnPlace(page);
                             ReadLadder(page, Me());
                             Offer();
                             if (pool_.size() <= kTooFewOpponents) SearchByPower(0);
                             onChanged();
                         });
}

void ArenaOpponents::SearchByPower(int position) {
    constexpr int kBehind = 25;
    constexpr const char* kBoard = "powerArena";
    const auto take = [this, position, screen = screen_, search = searchId_](const PlayerBoards::Page& page) {
        if (!screen || search != searchId_) return;
        onFetching(false);
        int next = position ? position + GenericExtension::rng().Int(kBehind, 2 * kBehind) : 0;
        for (const auto& row : page)
            if (position == 0 && row->PlayFabId == Me().PlayerId) next = row->Position + 1;
        const bool hasBrought = ReadPowerBoard(page, Me());
        const bool hasRoom = offered_.size() < MAX_SHOW_POOL_PLAYER;
        if (hasBrought && hasRoom) Offer();
        // If the player isn't on this board, there is no position to go on from.
        if (hasBrought && next > 0 && pool_.size() <= kTooFewOpponents) SearchByPower(next);
        if (hasRoom) onChanged();
    };
    onFetching(offered_.empty());
    position ? PlayerBoards::From(position + kBehind, kBoard, take)
             : PlayerBoards::Around(Me().PlayerId, kBoard, take);
}

}  // namespace talvenor
