#include "social/mail/PopupMailContent.h"

#include <algorithm>

#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/values/FindBy.h"
#include "items/ItemGrid.h"
#include "model/social/GiftMails.h"
#include "model/social/PrivateMail.h"
#include "platform/GameAnalytic.h"
#include "platform/UICachedDataManager.h"
#include "social/mail/MailTexts.h"
#include "social/mail/PopupMail.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupMailContent, Extends<UIDialog>(),
         MEMBERS(title, content, expire, LabelReward, ContentReward, itemGrid),
         Member<&Self::btn_delete, &Self::OnDeleteClick>().Caption("UI_DELETE"),
         Member<&Self::btn_vipInfo, &Self::OnConfirmClick>().Caption("UI_MAIL_VIP"),
         Member<&Self::btn_confirm, &Self::OnConfirmClick>().Caption("UI_CONFIRM"));

// --- News and private mails: the account service keeps a list of each

static auto& ListOf(const PlayerNews&) { return PFDataManager::Instance().newsRead; }
static auto& ListOf(const PrivateMail&) { return PFDataManager::Instance().inboxes; }
static void Save(const PlayerNews&, const PFDataManager::SaveCallback& done = {}) {
    PFDataManager::Instance().UpdateNewsRead(done);
}
static void Save(const PrivateMail&, const PFDataManager::SaveCallback& done = {}) {
    PFDataManager::Instance().UpdateInbox(done);
}

/// Sets the status in the current list, which may have been replaced since the mail was opened.
template <class Letter>
static bool Mark(const Letter& letter, MailStatus status) {
    const auto found = FindBy(ListOf(letter), &Letter::id, letter.id);
    if (found) found->status = status;
    return found != nullptr;
}
/// Only marks news as deleted, because without that mark it would come again.
static bool Remove(const PlayerNews& news) { return Mark(news, MailStatus::DELETED); }
static bool Remove(const PrivateMail& inbox) {
    return std::erase_if(ListOf(inbox), [&](const auto& one) { return one && one->id == inbox.id; }) > 0;
}

static bool IsOfVip(const PrivateMail& mail) {
    return mail.type != MailType::GRAND_TOURNAMENT && mail.title.find("UI_MAIL_VIP") != mail.title.npos;
}

// --- Display

static std::shared_ptr<GiftPack> SampleGift() {
    auto gift = std::make_shared<GiftPack>(
        GiftPack{.Name = "UI_GIFT_WELCOME", .Description = "UI_GIFT_WELCOME_DESC"});
    gift->IncGem(100);
    gift->IncGold(100);
    return gift;
}

void PopupMailContent::Shown() {
    if (useMockupData) param_ = Param{.gift = SampleGift()};
    if (param_.news)
        Show(*param_.news);
    else if (param_.inbox)
        Show(*param_.inbox);
    else
        Show(*param_.gift);
}

void PopupMailContent::ShowButtons(bool confirm, bool remove, bool vipInfo) {
    btn_confirm->Owner().SetActive(confirm);
    btn_delete->Owner().SetActive(remove);
    btn_vipInfo->Owner().SetActive(vipInfo);
}
void PopupMailContent::SetConfirmText(std::string_view term) {
    btn_confirm->Owner().Get<Label>()->SetText(Translate(term));
}
void PopupMailContent::ShowRewards(bool isShown) {
    LabelReward->SetActive(isShown);
    ContentReward->SetActive(isShown);
}
void PopupMailContent::SetActiveRewards(bool value) { itemGrid->SetupActiveItems(value); }

void PopupMailContent::Show(const GiftPack& gift) {
    const bool isClaimed = gift.ClaimedAt.has_value();
    title->SetText(Translate(gift.Name));
    content->SetText(Translate(gift.Description));
    MailTexts::ShowTimeLeft(*expire, ExpirationOf(gift));
    itemGrid->SetGiftPack(gift);
    SetActiveRewards(!isClaimed);
    ShowRewards(!gift.IsEmpty());
    ShowButtons(!isClaimed && !gift.IsEmpty(), isClaimed || gift.IsEmpty());
    SetConfirmText("UI_CLAIM");
    if (gift.IsEmpty() && !useMockupData)
        PopupMail::RequestReadMessage(gift.Id, [self = Ref(this), read = param_.OnClaimRewardSuccess] {
            if (self && read) read();
        });
}

template <class Letter>
void PopupMailContent::Show(const Letter& letter) {
    const bool isUnread = letter.status == MailStatus::UNREAD;
    SetConfirmText("UI_CONFIRM");
    ShowRewards(false);
    if constexpr (std::is_same_v<Letter, PrivateMail>) {
        const bool isPlain = letter.type == MailType::GRAND_TOURNAMENT;
        ShowButtons(isPlain, letter.status == MailStatus::READ, !isPlain && isUnread);
    } else {
        ShowButtons(isUnread, letter.status == MailStatus::READ);
    }
    title->SetText(MailTexts::Read(letter.title));
    content->SetText(MailTexts::Read(letter.body));
    MailTexts::ShowTimeLeft(*expire, ExpirationOf(letter));
    if (!isUnread) return;
    if (Mark(letter, MailStatus::READ)) Save(letter);
    if (param_.OnClaimRewardSuccess) param_.OnClaimRewardSuccess();
}

// --- Buttons

std::function<void()> PopupMailContent::Ending(std::function<void()> tell) {
    return [this, visit = Visit(), tell = std::move(tell)] {
        if (visit && state == DialogState::Shown) CloseDialog();
        if (tell) tell();
    };
}

/// Returns whether a gift was claimed. Also looks into the player's data: opening a mail without a gift
/// claims it, but this dialog still has the record from before.
static bool IsClaimed(const GiftPack& gift) {
    const auto claimed = Me().Data.KeyUndefinedMailBox.ClaimedMails;
    return gift.ClaimedAt || (claimed && std::ranges::any_of(claimed->Mails, [&](const auto& mail) {
                                  return mail && mail->Id == gift.Id;
                              }));
}

void PopupMailContent::OnConfirmClick() {
    if (const auto gift = param_.gift) {
        if (IsClaimed(*gift)) return OnDeleteClick();
        return PopupMail::RequestClaimMailReward(
            claim_, gift->Id, kEmpty, [gift, end = Ending(param_.OnClaimRewardSuccess)] {
                GameAnalytic::EarnVirtualCurrency(gift->PrimitiveInts, "mail_gift_reward");
                end();
            });
    }
    const auto inbox = param_.inbox;
    Ending(inbox ? nullptr : param_.OnClaimRewardSuccess)();
    if (!inbox || !IsOfVip(*inbox)) return;
    UIManager::Instance().HideDialog(UIDialogName::PopupMail);
    for (UIDialogName dialog : {UICachedDataManager::MerchantUsing(), UIDialogName::PopupVipInfo})
        OpenDialog(dialog);
}

void PopupMailContent::OnDeleteClick() {
    if (param_.news) return Delete(*param_.news);
    if (param_.inbox) return Delete(*param_.inbox);
    if (IsClaimed(*param_.gift))
        PopupMail::RequestDeleteMailReward(ask_, param_.gift->Id, kEmpty, Ending(param_.OnDeleteSuccess));
}

template <class Letter>
void PopupMailContent::Delete(const Letter& letter) {
    if (isSaving_ || !Remove(letter)) return;
    isSaving_ = true;
    UIManager::Instance().ShowLoading();
    Save(letter, [self = Ref(this), end = Ending(param_.OnDeleteSuccess)](bool isKept) {
        if (self) self->isSaving_ = false;
        UIManager::Instance().HideLoading();
        if (isKept) end();
    });
}

}  // namespace talvenor
