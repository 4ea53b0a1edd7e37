#include <algorithm>

#include "Answers.h"
#include "ChangeHandler.h"
#include "GiftBoxes.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "foundation/UtcTime.h"
#include "model/data/SyncEntityName.h"
#include "model/net/messages/MailMessages.h"
#include "model/social/GiftMails.h"
#include "model/social/PrivateMail.h"

namespace talvenor::backend {
namespace {

using Entity = SyncEntityName;
using Mails = List<std::shared_ptr<GiftPack>>;

/// Removes the mails that a request names from a list, and returns them.
template <class Question>
Mails Take(Mails& mails, const Question& request) {
    Mails taken = kEmpty;
    std::erase_if(mails, [&](const auto& mail) {
        const bool isMeant = mail->Id == request.idOfMail || request.idOfMails.Contains(mail->Id);
        if (isMeant) taken.push_back(mail);
        return isMeant;
    });
    return taken;
}

/// Grants the gifts in some mails, and adds these to the claimed mails. Returns what the player gets.
std::shared_ptr<GiftPack> Open(StoredPlayer& player, const Mails& mails) {
    auto reward = std::make_shared<GiftPack>();
    player.Edit<ClaimedMails>([&](auto& claimed) {
        for (const auto& mail : mails) {
            reward->AddGiftPack(*Give(player, *mail));
            mail->ClaimedAt = UtcTime::Now();
            claimed.Mails.push_back(mail);
        }
    });
    return reward;
}

/// Removes gift boxes from the inventory, and returns them as mails. Clients show them as mails with the ids
/// of the items.
Mails TakeBoxes(StoredPlayer& player, const MailBoxClaimRequest& request) {
    List<Text> ids = request.idOfMails;
    ids.push_back(request.idOfMail);
    Mails boxes = kEmpty;
    for (const Text& id : ids) {
        const ItemInstance* item = player.items.Find(id);
        if (!item || item->ItemClass != "GiftBox") continue;
        boxes.push_back(std::make_shared<GiftPack>(GiftBox(item->ItemId)));
        boxes.back()->Id = id;
        boxes.back()->Expiration = UtcTime::Now().AddDays(kDaysInMailbox);
        player.items.Remove(id);
    }
    return boxes;
}

MailBoxClaimResponse Claim(StoredPlayer& player, const MailBoxClaimRequest& request) {
    auto waiting = player.Section<UndefinedMails>();
    Mails mails = Take(waiting.Mails, request);
    for (const auto& box : TakeBoxes(player, request)) mails.push_back(box);
    if (mails.empty()) throw Refusal{Error::UNDEFINED_MAIL_NOT_EXIST};
    player.SetSection(waiting);
    return {.reward = Open(player, mails)};
}

/// Deletes only claimed mails, so that no tap can lose a gift.
MailBoxDeleteResponse Delete(StoredPlayer& player, const MailBoxDeleteRequest& request) {
    auto waiting = player.Section<UndefinedMails>();
    if (!Take(waiting.Mails, request).empty()) throw Refusal{Error::CAN_NOT_REMOVE_UNDEFINED_MAIL};
    player.Edit<ClaimedMails>([&](auto& claimed) { Take(claimed.Mails, request); });
    return {};
}

/// Marks a mail without a gift as read. The client sends this for each mail that is opened.
MailBoxReadMessageResponse Read(StoredPlayer& player, const MailBoxReadMessageRequest& request) {
    auto waiting = player.Section<UndefinedMails>();
    const auto mail = std::ranges::find(waiting.Mails, request.idOfMail, &GiftPack::Id);
    if (mail == waiting.Mails.end()) return {};
    if (!(*mail)->IsEmpty()) throw Refusal{Error::MESSAGE_CONTAIN_REWARD};
    const Mails read{*mail};
    waiting.Mails.erase(mail);
    player.SetSection(waiting);
    Open(player, read);
    return {};
}

const Answers answers(Claim, Delete, Read);

/// Returns true if the mail was sent after the player's last visit.
bool IsUnseen(const StoredPlayer& player, const GiftPack& mail) {
    const DateTime lastSeen =
        UtcTime::ConvertFromUnixTimestamp(player.Statistic("status") + UtcTime::SHIFT_TIME);
    return !player.isOnline && mail.PurchaseDate && *mail.PurchaseDate > lastSeen;
}

/// Keeps unseen mails longer, by the time that the player was away.
const ChangeHandler returned([](const StoredPlayer& before, StoredPlayer& player) {
    if (player.isOnline || before.Statistic("status") == player.Statistic("status")) return;
    player.Edit<UndefinedMails>([&](auto& waiting) {
        for (const auto& mail : waiting.Mails)
            if (mail->Expiration && IsUnseen(before, *mail))
                *mail->Expiration =
                    *mail->Expiration + std::max(UtcTime::Now() - *mail->PurchaseDate, TimeSpan());
    });
});

const PeriodicUpdate expired("mails", DayOf, [](StoredPlayer& player) {
    const auto clear = [&]<class Box>(int entity) {
        auto box = player.Section<Box>(entity);
        const auto gone = std::erase_if(
            box.Mails, [&](const auto& mail) { return IsExpired(*mail) && !IsUnseen(player, *mail); });
        if (gone) player.SetSection(entity, box);
    };
    clear.template operator()<UndefinedMails>(Entity::UNDEFINED_MAILS);
    clear.template operator()<ClaimedMails>(Entity::CLAIMED_MAILS);
});

}  // namespace
}  // namespace talvenor::backend
