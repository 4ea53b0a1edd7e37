#include "Post.h"

#include "Secrets.h"
#include "StoredPlayer.h"
#include "data/SyncEntityName.h"
#include "foundation/UtcTime.h"
#include "social/mail/GiftMails.h"

namespace talvenor::backend {

void Post(StoredPlayer& player, GiftPack mail) {
    constexpr int kDaysToWait = 7;
    mail.Id = RandomDigits(8);
    mail.PurchaseDate = UtcTime::Now();
    if (!mail.Expiration) mail.Expiration = UtcTime::Now().AddDays(kDaysToWait);
    auto inbox = player.Section<UndefinedMails>(SyncEntityName::UNDEFINED_MAILS);
    inbox.Mails.push_back(std::make_shared<GiftPack>(std::move(mail)));
    player.SetSection(SyncEntityName::UNDEFINED_MAILS, inbox);
}

}  // namespace talvenor::backend
