#include "AtTheScreen.h"
#include "SendMail.h"
#include "StoredPlayer.h"
#include "data/Me.h"
#include "data/PFCatalog.h"
#include "data/PFDataManager.h"
#include "engine/ui/Graphic.h"
#include "items/ItemGrid.h"
#include "model/social/GiftMails.h"
#include "model/social/PrivateMail.h"
#include "social/mail/MailComp.h"
#include "social/mail/PopupMail.h"
#include "social/mail/PopupMailContent.h"
#include "social/mail/TabGiftBoxInPopupMail.h"

namespace talvenor::backend {
namespace {

/// What a new player does with the first mails.
struct MailboxTest : AtTheScreenTest {
    PopupMail* box = nullptr;

    void Open() {
        ASSERT_TRUE(Wait([&] { return IsWelcome() && PFCatalog::IsDownloaded(); }));
        box = &AtTheScreenTest::Open<PopupMail>(UIDialogName::PopupMail);
    }
    std::vector<MailComp*> Mails() {
        std::vector<MailComp*> mails;
        for (const auto& mail : box->TabGiftBox->giftbox_content->GetAllInChildren<MailComp>(false))
            mails.push_back(mail.Get());
        return mails;
    }
    MailComp* Find(std::string_view term) {
        for (MailComp* mail : Mails())
            if (mail->txt_title->GetText() == Translate(term)) return mail;
        return nullptr;
    }
    PopupMailContent& Read(std::string_view term) {
        Find(term)->OnClick();
        Loop::Run(0.4);
        return dynamic_cast<PopupMailContent&>(*UIDialogManager::Instance().GetTopDialogShowing());
    }
    bool IsGone(std::string_view term) {
        return Wait([&] { return !Find(term); });
    }
    void TakeReward() {
        ASSERT_TRUE(Wait([] {
            const auto top = UIDialogManager::Instance().GetTopDialogShowing();
            return top && top->dialogName == UIDialogName::PopupReward;
        }));
        UIManager::Instance().HideDialog(UIDialogName::PopupReward);
        Loop::Run(0.4);
    }
    bool IsDone(std::string_view term) { return Find(term) && Find(term)->imgCheck->IsActive(); }
};

TEST_F(MailboxTest, ANewPlayerReadsTakesAndDeletesOneOfEachKind) {
    Open();
    ASSERT_TRUE(Wait([&] { return Mails().size() == 4; })) << "a gift, a text, a private mail, news";

    const int gems = Me().Currency.Gem;
    Read("UI_GIFT_WELCOME").OnConfirmClick();
    Read("UI_GIFT_WELCOME").OnConfirmClick();  // a double tap
    TakeReward();
    EXPECT_EQ(Me().Currency.Gem, gems + 100);
    EXPECT_TRUE(IsDone("UI_GIFT_WELCOME"));

    PopupMailContent& text = Read("UI_MAIL_TOGETHER");
    ASSERT_TRUE(Wait([&] { return IsDone("UI_MAIL_TOGETHER"); }));
    // The mail disappears at once, not only when the mailbox is opened again. Until the server has answered,
    // taps do nothing.
    EXPECT_TRUE(Wait([&] {
        text.OnDeleteClick();
        return !Find("UI_MAIL_TOGETHER");
    }));

    Read("UI_MAIL_FRIENDS").OnConfirmClick();
    EXPECT_TRUE(IsDone("UI_MAIL_FRIENDS"));
    Loop::Run(0.4);
    const StoredPlayer& kept = *backend->Game().Players().Find(Me().PlayerId);
    ASSERT_TRUE(Wait([&] { return kept.documents.Get("Inbox").find(R"("s":1)") != std::string::npos; }));
    LogInAgain();
    Open();
    EXPECT_TRUE(IsDone("UI_GIFT_WELCOME"));
    EXPECT_TRUE(IsDone("UI_MAIL_FRIENDS"));
    Read("UI_MAIL_FRIENDS").OnDeleteClick();
    EXPECT_TRUE(IsGone("UI_MAIL_FRIENDS"));
    ASSERT_TRUE(Wait([&] { return Front<PopupMail>(); }));

    ASSERT_EQ(Mails().size(), 2u);
    Mails()[0]->OnClick();  // the news
    Loop::Run(0.4);
    UIManager::Instance().HideDialog(UIDialogName::PopupMailContent);
    box->TabGiftBox->OnButtonDeleteXClick();
    EXPECT_TRUE(Wait([&] { return Mails().empty(); }));
    EXPECT_EQ(EmptyNoteOn(*box), Translate("UI_NO_MAIL"));
}

TEST_F(MailboxTest, EachMailOffersItsNextStep) {
    Open();
    ASSERT_TRUE(Wait([&] { return Mails().size() == 4; }));
    const auto offers = [&](int gifts, int read) {
        const TabGiftBoxInPopupMail& tab = *box->TabGiftBox;
        EXPECT_EQ(tab.LabelCollectX->GetText(), Translate("UI_COLLECT_X", gifts));
        EXPECT_EQ(tab.LabelDeleteX->GetText(), Translate("UI_DELETE_X", read));
        EXPECT_EQ(tab.ButtonCollectX->IsInteractable(), gifts > 0);
        EXPECT_EQ(tab.ButtonDeleteX->IsInteractable(), read > 0);
        for (size_t i = 0; i < Mails().size(); ++i) {  // new ones come first
            const bool isNew = i + read < Mails().size();
            EXPECT_EQ(Mails()[i]->imgNotify->IsActive(), isNew) << i;
            EXPECT_EQ(Mails()[i]->imgCheck->IsActive(), !isNew) << i;
            EXPECT_EQ(Mails()[i]->Owner().Get<GroupAlpha>()->alpha, isNew ? 1 : 0.5f) << i;
            EXPECT_EQ(Mails()[i]->itemGrid->Owner().IsActive(), Mails()[i] == Find("UI_GIFT_WELCOME")) << i;
        }
    };
    // Reads a mail, and checks whether it has rewards and buttons to confirm and to delete it.
    const auto open = [&](std::string_view term, std::string_view time, bool hasGift, bool confirm,
                          bool remove) -> PopupMailContent& {
        PopupMailContent& mail = Read(term);
        EXPECT_EQ(mail.title->GetText(), Translate(term));
        EXPECT_EQ(mail.content->GetText(), Translate(std::string(term) + "_DESC"));
        EXPECT_EQ(mail.expire->Owner().IsActive() ? mail.expire->GetText().substr(0, time.size()) : "", time);
        EXPECT_EQ(mail.ContentReward->IsActive(), hasGift) << term;
        EXPECT_EQ(mail.btn_confirm->Owner().IsActive(), confirm) << term;
        EXPECT_EQ(mail.btn_delete->Owner().IsActive(), remove) << term;
        return mail;
    };
    const std::string days = Translate("UI_EXPIRE_IN") + " " + Translate("UI_TIME_D", 6);
    offers(1, 0);
    Tap(&open("UI_GIFT_WELCOME", "", true, true, false).btn_confirm->Owner());
    TakeReward();
    offers(0, 1);
    Tap(&open("UI_MAIL_FRIENDS", days, false, true, false).btn_confirm->Owner());
    Loop::Run(0.4);
    offers(0, 2);
    open("UI_NEWS_WELCOME", "", false, true, false).CloseDialog();
    Loop::Run(0.4);
    offers(0, 3);
    Tap(&open("UI_GIFT_WELCOME", "", true, false, true).btn_delete->Owner());
    EXPECT_TRUE(IsGone("UI_GIFT_WELCOME"));
    offers(0, 2);
    const auto& documents = backend->Game().Players().Find(Me().PlayerId)->documents;
    ASSERT_TRUE(Wait([&] { return documents.Get("Inbox").find(R"("s":1)") != Text::npos; })) << "it was read";
    Tap(&box->TabGiftBox->ButtonDeleteX->Owner());
    ASSERT_TRUE(Wait([&] { return Mails().size() == 1; }));
    EXPECT_TRUE(Wait([&] {  // the news are only marked, or else they would come again
        return documents.Get("Inbox").find("UI_MAIL_FRIENDS") == Text::npos &&
               documents.Get("News").find(R"("1":2)") != Text::npos;
    })) << documents.Get("Inbox")
        << documents.Get("News");
    LogInAgain();
    Open();
    EXPECT_TRUE(Wait([&] { return Mails().size() == 1; })) << "deleted for good";
    offers(0, 0);
}

TEST_F(MailboxTest, UnreadNewsStayWhenReadOnesAreDeleted) {
    Open();
    ASSERT_TRUE(Wait([&] { return Find("UI_NEWS_WELCOME"); }));
    auto& news = PFDataManager::Instance().newsRead;
    PlayerNews next = *news[0];
    next.id = next.title = "Next";
    news.push_back(std::make_shared<PlayerNews>(next));
    news[0]->status = MailStatus::READ;
    box->TabGiftBox->RenderMail(false);
    Tap(&box->TabGiftBox->ButtonDeleteX->Owner());
    EXPECT_TRUE(IsGone("UI_NEWS_WELCOME"));
    EXPECT_TRUE(Find("Next"));
}

TEST_F(MailboxTest, TheMailAboutANewVipLevelLeadsToItsGift) {
    Open();
    StoredPlayer& kept = *backend->Game().Players().Find(Me().PlayerId);
    backend->Game().Change(
        kept, [&] { SendMail(kept, PrivateMail{.title = "UI_MAIL_VIP_UP", .body = "UI_MAIL_VIP_DESC"}); });
    ASSERT_TRUE(Wait([&] { return Find("UI_MAIL_VIP_UP"); }));
    PopupMailContent& mail = Read("UI_MAIL_VIP_UP");
    EXPECT_FALSE(mail.btn_confirm->Owner().IsActive() || mail.btn_delete->Owner().IsActive());
    Tap(&mail.btn_vipInfo->Owner());
    EXPECT_TRUE(Wait([] {
        return UIDialogManager::Instance().GetTopDialogShowing()->dialogName == UIDialogName::PopupVipInfo;
    }));
    EXPECT_FALSE(UIDialogManager::Instance().IsDialogActivating(UIDialogName::PopupMail));
}

TEST_F(MailboxTest, CollectsAllGiftsAtOnceAlsoBoxesOfTheInventory) {
    Open();
    StoredPlayer& kept = *backend->Game().Players().Find(Me().PlayerId);
    backend->Game().Change(kept, [&] {
        SendMail(kept, PrivateMail{.title = "A letter"});
        for (int i = 0; i < 20; ++i) SendMail(kept, GiftPack{.Name = "Without a gift"});
        kept.AddItem("GIFT_SORRY", 2);
        GiftPack gift{.Name = "A gift"};
        gift.IncGem(7);
        SendMail(kept, gift);
    });
    ASSERT_TRUE(Wait([&] { return Find("A letter") && Find("A gift"); })) << "while the player looks on";
    ASSERT_TRUE(Wait([&] {
        box->TabGiftBox->RenderMail(false);
        return Mails().size() == 28;
    }));
    const int gems = Me().Currency.Gem;
    box->TabGiftBox->OnButtonCollectXClick();
    box->TabGiftBox->OnButtonCollectXClick();
    TakeReward();
    EXPECT_EQ(Me().Currency.Gem, gems + 100 + 7 + 2 * 300);
    EXPECT_FALSE(box->TabGiftBox->ButtonCollectX->IsInteractable());
}

TEST_F(MailboxTest, ReadMailsStayReadAfterLogin) {
    Open();
    ASSERT_TRUE(Wait([&] { return Mails().size() == 4; }));
    EXPECT_FALSE(IsDone("UI_MAIL_FRIENDS"));
    const StoredPlayer& kept = *backend->Game().Players().Find(Me().PlayerId);
    const Text before = kept.documents.Get("Inbox");
    Read("UI_MAIL_FRIENDS");
    EXPECT_TRUE(Wait([&] { return kept.documents.Get("Inbox") != before; }));
    Start();
    Open();
    ASSERT_TRUE(Wait([&] { return Mails().size() == 4; }));
    EXPECT_TRUE(IsDone("UI_MAIL_FRIENDS"));
}

}  // namespace
}  // namespace talvenor::backend
