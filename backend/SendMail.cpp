#include "SendMail.h"

#include "ComputerPlayers.h"
#include "GiftBoxes.h"
#include "Secrets.h"
#include "StoredPlayer.h"
#include "engine/core/Guard.h"
#include "foundation/UtcTime.h"
#include "model/data/PFPlayerDataKey.h"
#include "model/social/GiftMails.h"

namespace talvenor::backend {

void SendMail(StoredPlayer& player, GiftPack mail) {
    mail.Id = RandomHex(8);
    mail.PurchaseDate = UtcTime::Now();
    if (!mail.Expiration) mail.Expiration = UtcTime::Now().AddDays(kDaysInMailbox);
    player.Edit<UndefinedMails>(
        [&](auto& inbox) { inbox.Mails.push_back(std::make_shared<GiftPack>(std::move(mail))); });
}

void MailUnclaimed(StoredPlayer& player, GiftPack left) {
    if (left.IsEmpty() || ComputerPlayers::Is(player)) return;
    left.Description = "UI_MAIL_LEFT_TEXT";
    SendMail(player, std::move(left));
}

void SendMail(StoredPlayer& player, PrivateMail mail) {
    mail.id = RandomHex(8);
    mail.timeStamp = UtcTime::Now();
    // A damaged inbox must not undo what the mail is about, such as a purchase.
    Guarded("a mail without a gift", [&] {
        player.EditDocument<List<PrivateMail>>(PFPlayerDataKey::INBOX,
                                               [&](auto& inbox) { inbox.push_back(std::move(mail)); });
    });
}

void SendWelcomeMail(StoredPlayer& player) {
    SendMail(player, GiftBox("GIFT_WELCOME"));
    SendMail(player, GiftPack{.Name = "UI_MAIL_TOGETHER", .Description = "UI_MAIL_TOGETHER_DESC"});
    // Mails of this type have a plain button. In other mails without a gift, the button leads to the
    // merchant.
    SendMail(player, PrivateMail{.title = "UI_MAIL_FRIENDS",
                                 .body = "UI_MAIL_FRIENDS_DESC",
                                 .type = MailType::GRAND_TOURNAMENT});
}

}  // namespace talvenor::backend
