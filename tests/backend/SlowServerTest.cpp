#include "PagesTest.h"
#include "SendMail.h"
#include "engine/ui/TextInput.h"
#include "model/net/messages/ClanMessages.h"
#include "model/social/GiftMails.h"
#include "modes/matrix/PopupMatrixStageInfo.h"
#include "pvp/PopupLeaderboard.h"
#include "social/clan/ClientClanManager.h"
#include "social/clan/UIClanComp.h"
#include "social/clan/UIClanTab.h"
#include "social/mail/PopupMailContent.h"

namespace talvenor::backend {
namespace {

/// The game server takes some seconds for each answer.
struct SlowServerTest : WithBobTest {
    /// Lets the game run while the server does nothing.
    static void WaitInVain(double seconds = 2) { Loop::Run(seconds); }
};

TEST_F(SlowServerTest, OnlyWhatThePlayerWaitsForBlocksTheScreen) {
    Change([](StoredPlayer& player) {
        player.statistics["stage"] = 3001;
        player.statistics["tournamentPoint"] = 100;
        SendMail(player, GiftPack{.Name = "x"});
    });
    const struct {
        const char* what;
        std::function<void()> open;
    } cases[] = {
        {"the clan is loaded after a login", [] { ClientClanManager::RequestGetClanInfo("x"); }},
        {"a mail is marked as read",
         [&] { OpenDialog<PopupMailContent>({.gift = Mine().Section<UndefinedMails>().Mails.back()}); }},
        {"a stage of the matrix is marked as seen",
         [] {
             OpenDialog(UIDialogName::PopupMatrixStageInfo);
             Loop::Run(0.3);
             ShownDialog<PopupMatrixStageInfo>()
                 ->stageContent->Child(0)
                 ->Get<UIMatrixStageComp>()
                 ->OnClickedSelect();
         }},
        {"the tournament looks for opponents", [] { OpenDialog(UIDialogName::PopupTournament); }},
        {"the Colosseum asks for the grand tournament", [] { OpenDialog(UIDialogName::PopupColosseum); }},
        {"a ranking has been left",
         [] {
             OpenDialog<PopupLeaderboard>({LeaderboardType::CAMPAIGN, PopupLeaderboard::Source::Others});
             Loop::Run(0.3);
             UIManager::Instance().HideDialog(UIDialogName::PopupLeaderboard);
         }},
    };
    for (const auto& one : cases) {
        one.open();
        WaitInVain();
        EXPECT_FALSE(UIManager::Instance().IsShowingLoading()) << one.what;
        UIDialogManager::Instance().HideAllActiveDialogs();
        Wait([] { return !UIManager::Instance().IsShowingLoading(); });
    }
}

TEST_F(SlowServerTest, ASearchForAClanComesBeforeTheSuggestions) {
    const auto cid = LogInAs("Cid");
    for (const auto& [founder, name] : {std::pair(bob.get(), "Owls"), {cid.get(), "Foxes"}}) {
        founder->Change([](StoredPlayer& player) { player.currencies["GE"] = 2000; });
        ASSERT_EQ(founder->ErrorOf(ClanCreateRequest{.clanName = name, .clanNotice = "", .lang = "en"}), 0);
    }
    UIClanTab& page = Show<UIClanTab>("UIClanTab");
    page.txtKeySearchClan->SetText("fox");
    page.OnClickedSearchClan();  // before the suggestions have come
    std::string seen;
    EXPECT_TRUE(Wait([&] {
        seen.clear();
        for (const auto& row : RowsOf<UIClanComp>(page.pnlClans)) seen += row->txtClanName->GetText();
        return !seen.empty();
    }));
    EXPECT_EQ(seen, "Foxes");
}

}  // namespace
}  // namespace talvenor::backend
