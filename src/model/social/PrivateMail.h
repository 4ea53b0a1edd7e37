#pragma once

#include <optional>

#include "engine/describe/Enum.h"
#include "engine/values/DateTime.h"
#include "engine/values/Text.h"
#include "foundation/UtcTime.h"

namespace talvenor {

ENUM(MailStatus, int, UNREAD, READ, DELETED)
ENUM(MailType, int, DEFAULT = 0, GRAND_TOURNAMENT = 10)

/// A mail without gifts. The account service keeps them; each lasts for seven days.
struct PrivateMail {
    Text id;
    MailStatus status{};
    Text title, body;  // texts, or terms with an "UI_" in them
    DateTime timeStamp;
    MailType type{};
};

/// News from the makers of the game. What it says comes from the account service each time; only whether the
/// player has read it is kept.
struct PlayerNews {
    Text id;
    MailStatus status{};
    Text body, title;
    DateTime timeStamp;
};

constexpr int kDaysInMailbox = 7;

/// Until when a letter lies in the mailbox: a private mail, news, or a gift, of which some stay for ever.
/// News whose text is not there yet have no time either.
template <class Letter>
std::optional<DateTime> ExpirationOf(const Letter& letter) {
    if constexpr (requires { letter.Expiration; })
        return letter.Expiration;
    else
        return letter.timeStamp.AddDays(kDaysInMailbox);
}
template <class Letter>
bool IsExpired(const Letter& letter) {
    const auto end = ExpirationOf(letter);
    return end && *end <= UtcTime::Now();
}

}  // namespace talvenor
