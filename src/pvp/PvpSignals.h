#pragma once

#include "engine/core/Messages.h"

namespace talvenor {

/// Signals of the arena, the tournaments and the leaderboards.
namespace MessageType {

constexpr Signal<> OnReadArenaBattleLog{"OnReadArenaBattleLog"};
constexpr Signal<> OnBuyTicketArenaSuccess{"OnBuyTicketArenaSuccess"};
constexpr Signal<> OnBuyTicketTournamentSuccess{"OnBuyTicketTournamentSuccess"};
// Sends the numbers of two teams that change places.
constexpr Signal<int, int> OnTournamentDefOrderChange{"OnTournamentDefOrderChange"};
constexpr Signal<> OnClaimedGladiatorCoinSuccess{"OnClaimedGladiatorCoinSuccess"};
constexpr Signal<> OnBetGrandTournamentSuccess{"OnBetGrandTournamentSuccess"};
constexpr Signal<int> OnLeaderboardShowned{"OnLeaderboardShowned"};  // seconds for which its rows may be kept
constexpr Signal<int> OnLeaderboardHidden{"OnLeaderboardHidden"};    // the same
constexpr Signal<> OnClaimedHallOfFameReward{"OnClaimedHallOfFameReward"};

}  // namespace MessageType

}  // namespace talvenor
