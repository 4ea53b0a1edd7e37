#pragma once

#include <optional>

#include "engine/describe/Enum.h"
#include "engine/values/DateTime.h"
#include "engine/values/Text.h"
#include "foundation/UtcTime.h"

namespace talvenor {

ENUM(MailStatus, int, UNREAD, READ, DELETED)
ENUM(MailType, int, DEFAULT = 0, GRAND_TOURNAMENT = 10)

/// A mail without gifts.
struct PrivateMail {
    Text id;
    MailStatus status{};
    Text title, body;  // texts, or text keys, which contain "UI_"
    DateTime timeStamp;
    MailType type{};
};

/// News from the makers of the game. Their text is fetched from the account service at each login. Only
/// whether the player has read or deleted them is stored.
struct PlayerNews {
    Text id;
    MailStatus status{};
    Text body, title;
    DateTime timeStamp;
};

constexpr int kDaysInMailbox = 7;

/// Returns when a private mail, news or a gift expires, or nothing for gifts that never do. News whose text
/// hasn't been fetched yet count as expired.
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
