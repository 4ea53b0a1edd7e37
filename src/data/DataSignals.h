#pragma once

#include "engine/core/Messages.h"

namespace talvenor {

/// Signals that are sent when there is new data, such as a mail.
namespace MessageType {

constexpr Signal<> OnGetNewsTitle{"OnGetNewsTitle"};
constexpr Signal<> OnGetNewMail{"OnGetNewMail"};
constexpr Signal<> OnHallOfFameUpdate{"OnHallOfFameUpdate"};
constexpr Signal<> OnUpdateGrandTournamentTitle{"OnUpdateGrandTournamentTitle"};

}  // namespace MessageType

}  // namespace talvenor
