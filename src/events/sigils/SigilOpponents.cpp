#include "events/sigils/SigilOpponents.h"

#include <algorithm>

#include "data/Me.h"
#include "engine/core/Log.h"
#include "foundation/ExtensionMethods.h"
#include "model/battle/GameMode.h"
#include "model/data/KeyEvent.h"
#include "model/events/ItemEvents.h"

namespace talvenor {

static constexpr int kStep = 25;  // places on the board
static constexpr const char* kStatistic = "powerLostSigil";

/// Returns the power of the player's team for the event. If there is no such team yet, returns the power of
/// the campaign team.
static int PowerOf(const ClientDataPlayer& me) {
    return me.Statistic.PowerLostSigil > 0 ? me.Statistic.PowerLostSigil : me.Statistic.PowerCampaign;
}

static std::shared_ptr<PlayerMatchmakeProfile> ProfileOf(const PlayerLeaderboardEntry& entry) {
    const auto of = [&](const char* name) {
        return PFStatistic::GetValueFromStatisticValue(entry.Statistics, name);
    };
    return std::make_shared<PlayerMatchmakeProfile>(
        PlayerMatchmakeProfile{.playFabId = entry.PlayFabId,
                               .displayName = entry.DisplayName,
                               .level = of("level"),
                               .avatar = of("avatar"),
                               .frame = of("frame"),
                               .statValue = {{"server", entry.Statistics.Get("server")}}});
}

void SigilOpponents::RemoveOpponents(const Page& entries, const ClientDataPlayer& me) {
    const auto& event = me.Data.KeyEvent->lostSigil;
    listOpponents_ = entries;
    std::erase_if(listOpponents_, [&](const auto& entry) { return entry->PlayFabId == me.PlayerId; });
    const Page others = listOpponents_;
    std::erase_if(listOpponents_, [&](const auto& entry) {
        return entry->StatValue > PowerOf(me) ||
               (event && event->listOpponentIdMatched.Contains(entry->PlayFabId));
    });
    if (!listOpponents_.empty()) return;
    listOpponents_ = others;
    skipped_ += kStep;
}

template <class Step>
auto SigilOpponents::WhileShown(Step step) {
    return [step, visit = screen_->Visit()](const auto&... answer) {
        if (visit) step(answer...);
    };
}

void SigilOpponents::Find(Found found) {
    found_ = std::move(found);
    listOpponents_.empty() ? RequestMatchmaking() : FetchOpponentTeam();
}

void SigilOpponents::RequestMatchmaking() {
    PlayerBoards::Around(Me().PlayerId, kStatistic, WhileShown([this](const Page& around) {
                             const ClientDataPlayer& player = Me();
                             const auto own = std::ranges::find_if(around, [&](const auto& entry) {
                                 return entry->PlayFabId == player.PlayerId;
                             });
                             if (own == around.end() || player.Statistic.PowerLostSigil < 1)
                                 return Take(around, true);
                             // If no players are that far behind, takes players who are closer.
                             PlayerBoards::From((*own)->Position + kStep + skipped_, kStatistic,
                                                WhileShown([this, around](const Page& behind) {
                                                    behind.empty() ? Take(around, true) : Take(behind, false);
                                                }));
                         }));
}

void SigilOpponents::Take(const Page& page, bool isLast) {
    isLastPage_ = isLast;
    if (isLast) skipped_ = 0;
    RemoveOpponents(page, Me());
    if (!listOpponents_.empty()) return FetchOpponentTeam();
    LogWarning("Empty Leaderboard powerLostSigil");
    found_(nullptr, kEmpty);
}

void SigilOpponents::FetchOpponentTeam() {
    const int chosen = GenericExtension::rng().Int(0, listOpponents_.Count());
    const auto entry = listOpponents_[chosen];
    listOpponents_.RemoveAt(chosen);
    FetchOpponentTeam(entry, GameMode::EVENT_LOST_SIGIL);
}

void SigilOpponents::FetchOpponentTeam(const std::shared_ptr<PlayerLeaderboardEntry>& entry, GameMode mode) {
    PFDataManager::Instance().FetchPlayerBattleData(
        entry->PlayFabId, mode, WhileShown([this, entry, mode](const HeroTeam& team, const auto&) {
            if (!team.empty()) return found_(ProfileOf(*entry), team);
            if (mode != GameMode::CAMPAIGN) return FetchOpponentTeam(entry, GameMode::CAMPAIGN);
            // A player without any team is skipped.
            if (!listOpponents_.empty()) return FetchOpponentTeam();
            if (isLastPage_) return found_(nullptr, kEmpty);
            skipped_ += kStep;
            RequestMatchmaking();
        }));
}

}  // namespace talvenor
