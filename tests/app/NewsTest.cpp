#include "app/news/PopupNews.h"
#include "app/news/PopupNotice.h"
#include "data/PFDataManager.h"
#include "engine/text/Translate.h"
#include "engine/time/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "foundation/UtcTime.h"
#include "model/social/PrivateMail.h"
#include "support/EngineTest.h"
#include "ui/Dialogs.h"
#include "ui/UIManager.h"

namespace talvenor {
namespace {

struct NewsTest : EngineTest {
    NewsTest() { Dialogs::Open(); }
    ~NewsTest() override {
        PFDataManager::Instance().newsRead = kEmpty;
        Clock::SetUtcNow({});
    }
};

TEST_F(NewsTest, ThePlayerLeafsThroughWhatIsStillNews) {
    const auto publish = [](const char* title, MailStatus status, int daysAgo) {
        PFDataManager::Instance().newsRead.push_back(
            std::make_shared<PlayerNews>(PlayerNews{.id = title,
                                                    .status = status,
                                                    .body = std::string("About ") + title,
                                                    .title = title,
                                                    .timeStamp = UtcTime::Now().AddDays(-daysAgo)}));
    };
    PFDataManager::Instance().newsRead = kEmpty;
    Clock::SetUtcNow(DateTime::Of(2029, 5, 15));
    OpenDialog(UIDialogName::PopupNews);
    auto& dialog = dynamic_cast<PopupNews&>(*UIManager::Instance().GetTopDialogShowing());
    const auto seen = [&] {
        const auto arrow = [](const Ref<Button>& button, const char* sign) {
            return std::string(button->Owner().IsActive() ? sign : "");
        };
        return arrow(dialog.LeftArrow, "<") + std::string(dialog.txtTitle->GetText()) + ": " +
               std::string(dialog.ContentTitleNews->GetText()) + arrow(dialog.RightArrow, ">");
    };
    EXPECT_EQ(seen(), Translate("UI_NEWS") + ": " + Translate("UI_NO_NEWS"));
    publish("Cats", MailStatus::UNREAD, 1);
    publish("Old", MailStatus::READ, kDaysInMailbox);
    publish("Dogs", MailStatus::READ, 2);
    publish("Gone", MailStatus::DELETED, 2);
    publish("Owls", MailStatus::UNREAD, 3);
    dialog.Shown();
    for (const char* expected : {"Cats: About Cats>", "<Dogs: About Dogs>", "<Owls: About Owls"}) {
        EXPECT_EQ(seen(), expected);
        dialog.RightArrow->Click();
    }
    dialog.LeftArrow->Click();
    EXPECT_EQ(seen(), "<Dogs: About Dogs>");
}

TEST_F(NewsTest, EachButtonOfANoticeDoesWhatItSays) {
    std::string done;
    for (const char* gate : {"North", "South"}) {
        OpenDialog<PopupNotice>(
            {gate, "It is shut.", {{"Knock", [&] { done += "k"; }}, {"Ring", [&] { done += "r"; }}}});
        auto& dialog = dynamic_cast<PopupNotice&>(*UIManager::Instance().GetTopDialogShowing());
        EXPECT_EQ(dialog.txt_title->GetText(), gate);
        EXPECT_EQ(dialog.txt_content->GetText(), "It is shut.");
        for (const auto& button : dialog.buttons->GetAllInChildren<Button>())
            if (button->Owner().GetInChildren<Label>()->GetText() == "Ring") button->Click();
        dialog.CloseDialog();
        Loop::Run(0.5);
    }
    EXPECT_EQ(done, "rr");
}

}  // namespace
}  // namespace talvenor
