#include "social/mail/MailComp.h"

#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "items/ItemGrid.h"
#include "model/social/PrivateMail.h"
#include "social/SocialSignals.h"
#include "social/mail/MailTexts.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(MailComp,
         MEMBERS(imgSign, txt_title, received_date, txt_expire, itemGrid, imgNotify, imgCheck, pnlDone,
                 pnlDue),
         Operation<&Self::OnClick>());

void MailComp::LoadUI(const std::shared_ptr<GiftPack>& gift, const Changed& changed) {
    imgSign->SetPicture(gift->IsEmpty() ? "icon_mail" : "icon_gift");
    txt_title->SetText(Translate(gift->Name));
    received_date->Owner().SetActive(false);
    itemGrid->Owner().SetActive(!gift->IsEmpty());
    itemGrid->SetGiftPack(gift);
    MailTexts::ShowTimeLeft(*txt_expire, ExpirationOf(*gift));
    Show({.gift = gift}, gift->ClaimedAt.has_value(), changed);
}
void MailComp::LoadUI(const std::shared_ptr<PlayerNews>& news, const Changed& changed) {
    ShowLetter(*news, MailTexts::Read(news->title));
    Show({.news = news}, news->status == MailStatus::READ, changed);
}
void MailComp::LoadUI(const std::shared_ptr<PrivateMail>& inbox, const Changed& changed) {
    ShowLetter(*inbox, MailTexts::Read(inbox->title));
    Show({.inbox = inbox}, inbox->status == MailStatus::READ, changed);
}

template <class Letter>
void MailComp::ShowLetter(const Letter& letter, const std::string& title) {
    imgSign->SetPicture("icon_mail");
    txt_title->SetText(title);
    received_date->Owner().SetActive(true);
    received_date->SetText(letter.timeStamp.Format("MM/dd/yyyy"));
    itemGrid->Owner().SetActive(false);
    MailTexts::ShowTimeLeft(*txt_expire, ExpirationOf(letter));
}

void MailComp::Show(PopupMailContent::Param content, bool isDone, const Changed& changed) {
    imgCheck->SetActive(isDone);
    imgNotify->SetActive(!isDone);
    pnlDone->SetActive(isDone);
    pnlDue->SetActive(!isDone && itemGrid->Owner().IsActive());
    Owner().GetOrAdd<GroupAlpha>().alpha = isDone ? 0.5f : 1;
    content_ = std::move(content);
    content_.OnClaimRewardSuccess = [changed] {
        changed();
        Messages::Send(MessageType::OnReadMail);
    };
    content_.OnDeleteSuccess = [] { Messages::Send(MessageType::OnDeleteMailSuccess); };
}

void MailComp::OnClick() { OpenDialog<PopupMailContent>(content_); }

}  // namespace talvenor
