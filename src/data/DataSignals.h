#pragma once

#include "engine/core/Messages.h"

namespace talvenor {

/// Signals that are sent when data has been fetched.
namespace MessageType {

constexpr Signal<> OnGetNewsTitle{"OnGetNewsTitle"};
constexpr Signal<> OnGetNewMail{"OnGetNewMail"};
constexpr Signal<> OnHallOfFameUpdate{"OnHallOfFameUpdate"};
constexpr Signal<> OnUpdateGrandTournamentTitle{"OnUpdateGrandTournamentTitle"};

}  // namespace MessageType

}  // namespace talvenor
