#include "social/mail/TabGiftBoxInPopupMail.h"

#include <algorithm>

#include "data/DataSignals.h"
#include "data/Me.h"
#include "data/PFCatalog.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "foundation/UtcTime.h"
#include "model/data/SyncEntityName.h"
#include "model/items/GameShareUtils.h"
#include "model/items/GiftPack.h"
#include "model/social/GiftMails.h"
#include "model/social/PrivateMail.h"
#include "net/NetSignals.h"
#include "social/SocialSignals.h"
#include "social/mail/MailComp.h"
#include "social/mail/PopupMail.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(TabGiftBoxInPopupMail, Member<&Self::giftbox_content>().Rows<MailComp>(),
         Member<&Self::ButtonCollectX, &Self::OnButtonCollectXClick>(), MEMBERS(LabelCollectX),
         Member<&Self::ButtonDeleteX, &Self::OnButtonDeleteXClick>(), MEMBERS(LabelDeleteX));

static constexpr int kMaxAtOnce = 20;

static bool CanBeClaimed(const GiftPack& gift) { return !gift.ClaimedAt && !gift.IsEmpty(); }
static bool HasClaimDate(const GiftPack& gift) { return gift.ClaimedAt.has_value(); }

/// Returns true for a private mail that can be deleted: a read one, or an expired one, which nobody sees any
/// more.
static bool CanBeDeleted(const std::shared_ptr<PrivateMail>& mail) {
    return mail && (mail->status == MailStatus::READ || IsExpired(*mail));
}
/// Counts the news or private mails that were read. The list may be null.
template <class Letters>
static int CountRead(const Letters& letters) {
    return static_cast<int>(std::ranges::count_if(
        letters, [](const auto& letter) { return letter && letter->status == MailStatus::READ; }));
}

void TabGiftBoxInPopupMail::OnEnabled() {
    using Me = TabGiftBoxInPopupMail;
    Messages::ListenWhileShown<&Me::Refresh>(MessageType::OnDeleteMailSuccess, MessageType::OnGetNewMail,
                                             MessageType::OnGetNewsTitle, this);
    Messages::ListenWhileShown<&Me::OnSyncData>(MessageType::OnReceiveSyncDataMessage, this);
}
void TabGiftBoxInPopupMail::OnSyncData(const List<int>& changed) {
    if (changed.Contains(SyncEntityName::UNDEFINED_MAILS)) Refresh();
}

void TabGiftBoxInPopupMail::RenderMail(bool useMockupData) {
    Render(useMockupData);
    ButtonCollectX->Owner().SetActive(true);
    ButtonDeleteX->Owner().SetActive(true);
}

void TabGiftBoxInPopupMail::Render(bool useMockupData) {
    useMockupData_ = useMockupData;
    SetupAllMails();
    const auto changed = [self = Ref(this)] {
        if (self) self->Refresh();
    };
    Rows(giftbox_content, mailsMerged_.size(), [&](int i, MailComp& row) {
        std::visit([&](const auto& mail) { row.LoadUI(mail, changed); }, mailsMerged_[i].mail);
    });
    UpdateButtonLabel();
}

static List<std::shared_ptr<GiftPack>> SampleGifts() {
    auto full = std::make_shared<GiftPack>(GiftPack{.Id = "1", .Name = "UI_GIFT_WELCOME"});
    full->IncGem(100);
    full->IncGold(50000);
    full->Expiration = UtcTime::Now().AddDays(3);
    auto claimed = std::make_shared<GiftPack>(*full);
    claimed->ClaimedAt = UtcTime::Now();
    auto text = std::make_shared<GiftPack>(GiftPack{.Id = "2", .Name = "UI_GIFT_SORRY"});
    return {full, claimed, text};
}

void TabGiftBoxInPopupMail::SetupAllMails() {
    const ClientDataPlayer& me = Me();
    gifts_ = useMockupData_ ? SampleGifts() : kEmpty;
    const auto add = [&](const auto& box) {
        if (box)
            std::ranges::copy_if(box->Mails, std::back_inserter(gifts_), [](auto& gift) { return !!gift; });
    };
    add(me.Data.KeyUndefinedMailBox.UndefinedMails);
    add(me.Data.KeyUndefinedMailBox.ClaimedMails);
    if (PFCatalog::IsDownloaded())
        for (const ItemRef& box : me.Inventory.FindFromItemClass("GiftBox"))
            gifts_.push_back(std::make_shared<GiftPack>(GameShareUtils::ConvertItemInstanceToGiftPack(
                *box, PFCatalog::FindCatalogItem(box->ItemId))));

    constexpr int64_t kNever = 9999999999;
    mailsMerged_.clear();
    const auto seconds = [](const std::optional<DateTime>& time) {
        return time ? UtcTime::ConvertToUnixTimestamp(*time) : kNever;
    };
    for (const Gift& gift : gifts_)
        mailsMerged_.push_back({gift, seconds(gift->ClaimedAt), seconds(gift->PurchaseDate)});
    const auto addLetters = [&](const auto& letters) {
        for (const auto& letter : letters) {
            if (!letter || letter->status == MailStatus::DELETED || IsExpired(*letter)) continue;
            const int64_t time = seconds(letter->timeStamp);
            mailsMerged_.push_back({letter, letter->status == MailStatus::READ ? time : kNever, time});
        }
    };
    addLetters(PFDataManager::Instance().newsRead);
    addLetters(PFDataManager::Instance().inboxes);
    std::ranges::stable_sort(mailsMerged_, std::ranges::greater(),
                             [](const Mail& mail) { return std::pair(mail.readAt, mail.arrivedAt); });
}

void TabGiftBoxInPopupMail::UpdateButtonLabel() {
    const auto count = [&](auto isMeant) {
        return std::min<int>(kMaxAtOnce,
                             std::ranges::count_if(gifts_, [&](const Gift& gift) { return isMeant(*gift); }));
    };
    const int claimable = count(CanBeClaimed);
    const int read = count(HasClaimDate) + CountRead(PFDataManager::Instance().newsRead) +
                     CountRead(PFDataManager::Instance().inboxes);
    LabelCollectX->SetText(Translate("UI_COLLECT_X", claimable));
    LabelDeleteX->SetText(Translate("UI_DELETE_X", read));
    ButtonCollectX->SetInteractable(claimable > 0);
    ButtonDeleteX->SetInteractable(read > 0 ||
                                   std::ranges::any_of(PFDataManager::Instance().inboxes, CanBeDeleted));
}

List<Text> TabGiftBoxInPopupMail::IdsOf(bool (*isMeant)(const GiftPack&)) const {
    List<Text> ids = kEmpty;
    for (const Gift& gift : gifts_)
        if (ids.Count() < kMaxAtOnce && isMeant(*gift)) ids.push_back(gift->Id);
    return ids;
}

void TabGiftBoxInPopupMail::OnButtonCollectXClick() {
    const List<Text> ids = IdsOf(CanBeClaimed);
    if (ids.empty()) return ShowFloatingText("UI_DELETE_READ_MAIL");
    PopupMail::RequestClaimMailReward(claim_, nullptr, ids, [this] {
        Refresh();
        Messages::Send(MessageType::OnReadMail);
    });
}

void TabGiftBoxInPopupMail::OnButtonDeleteXClick() {
    const List<Text> ids = IdsOf(HasClaimDate);
    if (!ids.empty()) PopupMail::RequestDeleteMailReward(delete_, nullptr, ids, [this] { Refresh(); });
    PFDataManager& kept = PFDataManager::Instance();
    if (CountRead(kept.newsRead)) {
        for (const auto& news : kept.newsRead)
            if (news && news->status == MailStatus::READ) news->status = MailStatus::DELETED;
        kept.UpdateNewsRead();
    }
    if (std::erase_if(kept.inboxes, CanBeDeleted)) kept.UpdateInbox();
    Refresh();
}

}  // namespace talvenor
