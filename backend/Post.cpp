#include "Post.h"

#include "GiftBoxes.h"
#include "HousePlayers.h"
#include "Secrets.h"
#include "StoredPlayer.h"
#include "engine/describe/Json.h"
#include "foundation/UtcTime.h"
#include "model/data/PFPlayerDataKey.h"
#include "model/social/GiftMails.h"

namespace talvenor::backend {

void Post(StoredPlayer& player, GiftPack mail) {
    mail.Id = RandomDigits(8);
    mail.PurchaseDate = UtcTime::Now();
    if (!mail.Expiration) mail.Expiration = UtcTime::Now().AddDays(kDaysInMailbox);
    player.Edit<UndefinedMails>(
        [&](auto& inbox) { inbox.Mails.push_back(std::make_shared<GiftPack>(std::move(mail))); });
}

void PostLeft(StoredPlayer& player, GiftPack left) {
    if (left.IsEmpty() || HousePlayers::Is(player)) return;
    left.Description = "UI_MAIL_LEFT_TEXT";
    Post(player, std::move(left));
}

void Post(StoredPlayer& player, PrivateMail mail) {
    mail.id = RandomDigits(8);
    mail.timeStamp = UtcTime::Now();
    Text& document = player.documents[PFPlayerDataKey::INBOX];
    List<std::shared_ptr<PrivateMail>> inbox = kEmpty;
    if (auto known = FromJson<decltype(inbox)>(document.empty() ? "[]" : document)) inbox = std::move(*known);
    inbox.push_back(std::make_shared<PrivateMail>(std::move(mail)));
    document = ToJson(inbox);
}

void PostWelcome(StoredPlayer& player) {
    Post(player, GiftBox("GIFT_WELCOME"));
    Post(player, GiftPack{.Name = "UI_MAIL_TOGETHER", .Description = "UI_MAIL_TOGETHER_DESC"});
    // Mails of this type have a plain button. In other mails without a gift, the button leads to the
    // merchant.
    Post(player,
         PrivateMail{
             .title = "UI_MAIL_FRIENDS", .body = "UI_MAIL_FRIENDS_DESC", .type = MailType::GRAND_TOURNAMENT});
}

}  // namespace talvenor::backend
