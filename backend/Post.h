#pragma once

#include "model/items/GiftPack.h"
#include "model/social/PrivateMail.h"

namespace talvenor::backend {

struct StoredPlayer;

/// How long a mail waits with something that was paid for with real money.
constexpr int kDaysOfPaidMail = 30;

/// Puts a mail with a gift into a player's inbox. `Name` and `Description` say what for: texts, or terms. It
/// waits there for a week, unless it says when it expires.
///
///     GiftPack mail{.Name = "UI_MAIL_SEASON", .Description = "UI_MAIL_SEASON_TEXT"};
///     mail.IncGem(100);
///     Post(player, std::move(mail));
void Post(StoredPlayer& player, GiftPack mail);
/// What a player has earned and not fetched in time. `Name` says where; without anything in it there is no
/// mail.
void PostLeft(StoredPlayer& player, GiftPack left);
/// A text without a gift.
void Post(StoredPlayer& player, PrivateMail mail);

/// What lies in a new player's mailbox.
void PostWelcome(StoredPlayer& player);

}  // namespace talvenor::backend
