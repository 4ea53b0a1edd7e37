#pragma once

#include "model/items/GiftPack.h"
#include "model/social/PrivateMail.h"

namespace talvenor::backend {

struct StoredPlayer;

/// How many days a mail is kept at least, if its gift was paid for with real money.
constexpr int kDaysOfPaidMail = 30;

/// Puts a mail into a player's inbox, with the contents of the pack as a gift. `Name` and `Description` say
/// what it is for, as texts or text keys. Without an `Expiration`, it expires after a week at the earliest.
///
///     GiftPack mail{.Name = "UI_MAIL_CLAN_WAR", .Description = "UI_MAIL_CLAN_WAR_TEXT"};
///     mail.IncGem(100);
///     SendMail(player, std::move(mail));
void SendMail(StoredPlayer& player, GiftPack mail);
/// Mails a real player what he has earned but not collected in time, if there is anything. `Name` says where
/// it is from.
void MailUnclaimed(StoredPlayer& player, GiftPack left);
/// Sends a mail without a gift.
void SendMail(StoredPlayer& player, PrivateMail mail);

/// Sends the mails that a new player finds in his inbox.
void SendWelcomeMail(StoredPlayer& player);

}  // namespace talvenor::backend
