#include <nlohmann/json.hpp>

#include "AtTheScreen.h"
#include "TestClient.h"
#include "app/account/LinkAndSwitchEmailComp.h"
#include "app/account/PlatformSignIn.h"
#include "app/account/PopupChangeServer.h"
#include "app/account/PopupLinkSwitchAccount.h"
#include "app/account/PopupSelectAccount.h"
#include "app/account/ServerItemComp.h"
#include "data/Me.h"
#include "engine/io/Settings.h"
#include "engine/time/Clock.h"
#include "engine/ui/TextInput.h"
#include "heroes/collection/ClientRateHeroManager.h"
#include "net/accounts/PlayFabAuthService.h"
#include "platform/SignInService.h"

namespace talvenor::backend {

/// Players with more than one account, or more than one device.
struct SeveralAccountsTest : AtTheScreenTest {
    /// Starts the game on a device that doesn't know any account yet.
    void StartAnew() {
        Preferences::RemoveAll();
        Start();
    }
    Text WhoPlays() {
        EXPECT_TRUE(Wait([&] { return IsWelcome(); }));
        return Me().PlayerId;
    }
    void AnswerTo(std::string_view question, std::string_view button) {
        ASSERT_TRUE(Wait([&] { return Question().isShown(); }));
        EXPECT_EQ(Question().contentMessage->GetText(), Translate(question));
        Answer(button);
    }
    /// Changes to a server by its row in the list of all servers.
    void GoTo(const char* server) {
        auto& dialog = Open<PopupChangeServer>(UIDialogName::PopupChangeServer);
        for (const auto& row : dialog.AllServerContents->GetAllInChildren<ServerItemComp>(true))
            if (row->TextServerName->GetText() == server) row->OnClick();
        AnswerTo("UI_SWITCH_TO_SERVER", "UI_YES");
        ASSERT_TRUE(Wait([&] { return Scenes::Active() == "scene_login"; }));
    }
    /// Returns the player's servers as the dialog lists them, such as "Home: Ann*; ". The star marks
    /// the server for new players.
    std::string OwnServers() {
        auto& dialog = Open<PopupChangeServer>(UIDialogName::PopupChangeServer);
        std::string all;
        const auto read = [&] {
            all.clear();
            for (const auto& row : dialog.RecommendServerContents->GetAllInChildren<ServerItemComp>())
                all += std::string(row->TextServerName->GetText()) + ": " +
                       std::string(row->TextPlayerName->GetText()) +
                       (row->ImageNew->IsActive() ? "*; " : "; ");
            return all.find(Translate("UI_NO_ACCOUNT_THERE")) == std::string::npos;
        };
        Wait(read);
        dialog.CloseDialog();
        Loop::Run(0.5);
        return all;
    }
    void LogInByEmail(const char* password) {
        auto& dialog = Open<PopupLinkSwitchAccount>(UIDialogName::PopupLinkSwitchAccount,
                                                    PopupLinkSwitchAccount::Param{.ShowLinkGroup = false});
        dialog.switchByEmailComp->emailField->SetText("ann@home.net");
        dialog.switchByEmailComp->passField->SetText(password);
        dialog.OnSwitchAccountByEmail();
    }
    void LinkEmail() {
        auto& dialog = Open<PopupLinkSwitchAccount>(UIDialogName::PopupLinkSwitchAccount,
                                                    PopupLinkSwitchAccount::Param{});
        EXPECT_EQ(dialog.txtTitle->GetText(), Translate("UI_LINK_AC"));
        EXPECT_FALSE(dialog.txtEmailLinked->Owner().IsShown());
        dialog.linkEmailComp->emailField->SetText("Ann@Home.net");  // capitals don't count later
        dialog.linkEmailComp->passField->SetText("moonlight");
        dialog.linkEmailComp->rePassField->SetText("moonlight");
        dialog.OnLinkEmailClick();
        AnswerTo("UI_LINK_EMAIL_COMPLETE", "UI_OK");
        EXPECT_TRUE(Me().Profile.IsLinkedEmail);
        EXPECT_TRUE(dialog.txtEmailLinked->Owner().IsShown());
        EXPECT_FALSE(dialog.linkEmailGrroup->IsShown());
    }
};

TEST_F(SeveralAccountsTest, EachServerKeepsItsOwnHeroes) {
    const Text first = WhoPlays();
    const int heroes = static_cast<int>(Me().Inventory.FindFromItemClass("Hero").size());
    backend->Game().Change(*backend->Game().Players().Find(first), [&] {
        StoredPlayer& ann = *backend->Game().Players().Find(first);
        ann.currencies["GO"] = 77;
        ann.displayName = "Ann";
        ann.statistics["level"] = 9;
    });
    GoTo("Far Shore");
    const Text second = WhoPlays();
    EXPECT_NE(second, first);
    EXPECT_EQ(Me().Statistic.Server, 2);
    EXPECT_EQ(Me().Inventory.FindFromItemClass("Hero").size(), static_cast<size_t>(heroes));
    EXPECT_EQ(OwnServers(), "Home: Ann*; Far Shore: " + Translate("UI_NEW_PLAYER") + "; ");

    const auto home = GameServerSuggestion::Instance().FindServerInfo(1);
    home->isMaintenance = true;
    for (const auto& row : Open<PopupChangeServer>(UIDialogName::PopupChangeServer)
                               .AllServerContents->GetAllInChildren<ServerItemComp>(true))
        row->OnClick();
    EXPECT_FALSE(Question().isShown()) << "one is this server, and the other one is closed";
    home->isMaintenance = false;
    GoTo("Home");
    EXPECT_EQ(WhoPlays(), first);
    EXPECT_EQ(Me().Currency.Gold, 77);
    GoTo("Far Shore");
    EXPECT_EQ(WhoPlays(), second);
    for (int times = 0; times < 2; ++times)
        for (const char* server : {"Home", "Far Shore"}) GoTo(server), WhoPlays();
    const auto devicesOf = [&](const Text& id) {
        return FromJson<List<Text>>(backend->Game().Players().Find(id)->notes.Map::Get("devices"))->Count();
    };
    EXPECT_LE(devicesOf(first), 2) << "it is one device, and others would be forgotten for it";
    EXPECT_LE(devicesOf(second), 2);

    // A login by e-mail switches accounts without a question, because the device still knows both.
    LinkEmail();
    GoTo("Home");
    WhoPlays();
    LogInByEmail("moonlight");
    ASSERT_TRUE(Wait([&] { return Scenes::Active() == "scene_login"; }));
    EXPECT_EQ(WhoPlays(), second);

    // On a new device, the login by e-mail finds one account, and through it the other.
    StartAnew();
    WhoPlays();
    LogInByEmail("moonlight");
    AnswerTo("UI_LEAVE_UNLINKED_AC", "UI_YES");
    ASSERT_TRUE(Wait([&] { return Scenes::Active() == "scene_login"; }));
    EXPECT_EQ(WhoPlays(), second);
    GoTo("Home");
    EXPECT_EQ(WhoPlays(), first);
}

TEST_F(SeveralAccountsTest, AnEmailLeadsBackToTheAccountOnAnyDevice) {
    const Text ann = WhoPlays();
    LinkEmail();
    LogInByEmail("moonlight");
    AnswerTo("UI_EMAIL_SWITCH_SAME_PLAYER", "UI_OK");
    StartAnew();
    const Text other = WhoPlays();
    EXPECT_NE(other, ann);

    LogInByEmail("sunlight");
    AnswerTo("UI_INVALID_EMAIL_OR_PASS", "UI_OK");
    LogInByEmail("moonlight");
    AnswerTo("UI_LEAVE_UNLINKED_AC", "UI_NO");
    Loop::Run(0.3);
    EXPECT_EQ(Me().PlayerId, other) << "the player has thought better of it";
    LogInByEmail("moonlight");
    AnswerTo("UI_LEAVE_UNLINKED_AC", "UI_YES");
    ASSERT_TRUE(Wait([&] { return Scenes::Active() == "scene_login"; }));
    EXPECT_EQ(WhoPlays(), ann);
    EXPECT_NE(Preferences::GetText(PlayFabAuthService::PREFS_REPLACED_KEY).find(other), std::string::npos);
    Start();
    EXPECT_EQ(WhoPlays(), ann) << "at the next start, too";
}

TEST_F(SeveralAccountsTest, AForgottenPasswordIsReplacedByMail) {
    const Text ann = WhoPlays();
    LinkEmail();
    auto& dialog = Open<PopupLinkSwitchAccount>(UIDialogName::PopupLinkSwitchAccount,
                                                PopupLinkSwitchAccount::Param{.ShowLinkGroup = false});
    dialog.switchByEmailComp->emailField->SetText("ann@home.net");
    dialog.OnClickedForgotPassword();
    const std::string file = backend->Game().Players().FolderOfMails() + "/" + std::string(ann) + ".txt";
    ASSERT_TRUE(Wait([&] { return Files::Read(file).has_value(); }));
    const std::string mail = *Files::Read(file), words = "password is ";
    const std::string password = mail.substr(mail.find(words) + words.size(), 16);
    auto login = [&](const std::string& with) {
        return Ask("LoginWithEmailAddress", {{"Email", "ann@home.net"}, {"Password", with}})
            .value("PlayFabId", "");
    };
    EXPECT_EQ(login("moonlight"), ann) << "somebody else may have asked for the mail";
    EXPECT_EQ(login(password), ann);
    EXPECT_EQ(login("moonlight"), "");
}

/// While the found account is looked at, the game goes on as the player it was.
TEST_F(SeveralAccountsTest, AFoundAccountIsOnlyLookedAtUntilItIsChosen) {
    Settings::Set("signIn.FACEBOOK", "ann's token");
    const Text ann = WhoPlays();
    bool isDone = false, isConnected = false;
    auto connect = [&] {
        isDone = false;
        PlatformSignIn::Connect(GameAuthType::FACEBOOK, [&](bool has) { isDone = true, isConnected = has; });
        return Wait([&] { return isDone; });
    };
    ASSERT_TRUE(connect());
    EXPECT_TRUE(isConnected) << "nobody had it";
    Settings::Set("signIn.FACEBOOK", "ann's second token");
    ASSERT_TRUE(connect());
    EXPECT_TRUE(isConnected) << "nobody had this one, either";
    Settings::Set("signIn.FACEBOOK", "ann's token");
    StartAnew();
    const Text other = WhoPlays();
    ASSERT_TRUE(connect());
    EXPECT_FALSE(isConnected);
    ASSERT_TRUE(UIDialogManager::Instance().IsDialogActivating(UIDialogName::PopupSelectAccount));
    bool isKept = false;
    PlayFabClient::UpdateUserData({{"Note", "mine"}}, [&](bool has) { isKept = has; });
    ASSERT_TRUE(Wait([&] { return isKept; }));
    auto& players = backend->Game().Players();
    EXPECT_TRUE(players.Find(other)->documents.Contains("Note"));
    EXPECT_FALSE(players.Find(ann)->documents.Contains("Note"));

    static_cast<PopupSelectAccount&>(*UIManager::Instance().GetTopDialogShowing()).OnClickedChooseAccount();
    AnswerTo("UI_LEAVE_UNLINKED_AC", "UI_YES");
    ASSERT_TRUE(Wait([&] { return Scenes::Active() == "scene_login"; }));
    EXPECT_EQ(WhoPlays(), ann);
    Settings::Set("signIn.FACEBOOK", "");
}

/// A master account's id is no secret, and each account of a player gives access to all the others.
TEST_F(SeveralAccountsTest, AForeignMasterIdGivesNoAccess) {
    const Text ann = WhoPlays();
    GoTo("Far Shore");
    WhoPlays();
    StartAnew();
    const Text thief = WhoPlays();
    PlayFabAuthService::Instance().SetMasterId(ann);
    GoTo("Far Shore");  // pretends to be one of Ann's accounts
    WhoPlays();
    auto& players = backend->Game().Players();
    EXPECT_EQ(players.AccountsOf(ann).size(), 2u);
    EXPECT_EQ(players.Find(thief)->masterId, thief);
}

TEST_F(SeveralAccountsTest, ANewAccountJoinsTheOthersOnlyByTheIdThatTheirOwnerWasTold) {
    const struct {
        const char* who;
        bool knowsTheId;
        int seconds;
        bool logsInAgain, joins;
    } kCases[] = {{"the owner", true, 20, false, true},
                  {"somebody who knows only who plays", false, 20, false, false},
                  {"the owner, long after", true, 90, false, false},
                  {"the owner, who has thought better of it", true, 20, true, false}};
    DateTime now = DateTime::Of(2030, 1, 1, 8);
    for (const auto& test : kCases) {
        Clock::SetUtcNow(now);
        TestClient ann(*this, std::string("device before ") + test.who);
        ASSERT_EQ(ann.Connect(), 0);
        const Text id = ann.id;
        const auto told = ann.Ask(CheckCreateNodeAccountRequest{.serverId = 2, .masterId = id});
        ASSERT_EQ(told.Header.Error, 0);
        if (test.logsInAgain) {
            ASSERT_EQ(ann.Connect(), 0);
        }
        Clock::SetUtcNow(now = now.AddSeconds(test.seconds));
        TestClient other(*this, test.knowsTheId ? std::string(told.customId) : "another device");
        ASSERT_EQ(other.Connect({.createNode = true, .masterId = id, .serverId = 2}), 0);
        EXPECT_EQ(backend->Game().Players().AccountsOf(id).size(), test.joins ? 2u : 1u) << test.who;
    }
}

TEST_F(SeveralAccountsTest, RatingsBelongToOneAccount) {
    using Opinions = ClientRateHeroManager;
    constexpr int kHero = 1;
    const Text author = WhoPlays();
    backend->Game().Players().Find(author)->reviews[kHero] = {.text = "Brave"};
    bool isDone = false;
    const auto judgement = [&] {
        EXPECT_TRUE(Wait([&] { return std::exchange(isDone, false); }));
        return Opinions::GetHeroRateData(kHero)->Get(author)->reactState;
    };
    Opinions::RequestReactReview(kHero, author, ReviewReactState::LIKE, [&] { isDone = true; });
    EXPECT_EQ(judgement(), ReviewReactState::LIKE);
    GoTo("Far Shore");
    EXPECT_NE(WhoPlays(), author);
    Opinions::GetHeroRate(kHero, [&] { isDone = true; });
    EXPECT_EQ(judgement(), ReviewReactState::NONE);
}

}  // namespace talvenor::backend
