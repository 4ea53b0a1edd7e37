#include "social/mail/PopupMail.h"

#include "assets/audio/SfxManager.h"
#include "engine/describe/Describe.h"
#include "items/Claim.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/MailMessages.h"
#include "net/api/ServerAPINetwork.h"
#include "social/mail/TabGiftBoxInPopupMail.h"

namespace talvenor {

DESCRIBE(PopupMail, Extends<UIDialog>(), MEMBERS(TabGiftBox));

void PopupMail::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    OnGiftBoxClick();
}
void PopupMail::OnGiftBoxClick() { TabGiftBox->RenderMail(useMockupData); }

void PopupMail::RequestClaimMailReward(Claim& claim, const Text& idOfMail, const List<Text>& idOfMails,
                                       Done done) {
    claim.Send(MailBoxClaimRequest{.idOfMail = idOfMail, .idOfMails = idOfMails}, std::move(done));
}

void PopupMail::RequestDeleteMailReward(RequestSender& ask, const Text& idOfMail, const List<Text>& idOfMails,
                                        Done done) {
    SfxManager::Play2D("SFX_Menu_BtnDeleteMail_Tap");
    ask.Send(MailBoxDeleteRequest{.idOfMail = idOfMail, .idOfMails = idOfMails}, std::move(done));
}

void PopupMail::RequestReadMessage(const Text& idOfMail, Done done) {
    ServerAPINetwork::Tell(MailBoxReadMessageRequest{.idOfMail = idOfMail},
                           [done = std::move(done)](auto&, auto&) { done(); });
}

}  // namespace talvenor
