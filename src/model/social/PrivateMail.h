#pragma once

#include "engine/describe/Enum.h"
#include "engine/values/DateTime.h"
#include "engine/values/Text.h"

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

/// Until when a private mail or news are shown. Those without a text have no time either.
template <class Letter>
DateTime ExpirationOf(const Letter& letter) {
    constexpr int kDays = 7;
    return letter.timeStamp.AddDays(kDays);
}

}  // namespace talvenor
