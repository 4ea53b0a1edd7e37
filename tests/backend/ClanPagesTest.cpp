#include "Clans.h"
#include "PagesTest.h"
#include "battle/GameManager.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Theme.h"
#include "engine/ui/Toggle.h"
#include "foundation/UtcTime.h"
#include "items/PopupLevelUp.h"
#include "items/PopupReward.h"
#include "model/battle/BossBattleLog.h"
#include "model/config/ConfigClan.h"
#include "model/config/GameConfigManager.h"
#include "model/net/messages/ClanMessages.h"
#include "model/rules/GameFormula.h"
#include "model/social/ClanActivity.h"
#include "model/social/ClanPlayer.h"
#include "model/social/MasterClan.h"
#include "social/bosses/PopupClanHunting.h"
#include "social/bosses/PopupClanHuntingLog.h"
#include "social/clan/ClanRolePanel.h"
#include "social/clan/ClientClanManager.h"
#include "social/clan/PopupClanApplication.h"
#include "social/clan/PopupClanCheckIn.h"
#include "social/clan/PopupClanCreate.h"
#include "social/clan/PopupClanGiftReward.h"
#include "social/clan/PopupClanInfo.h"
#include "social/clan/PopupClanLog.h"
#include "social/clan/PopupClanMember.h"
#include "social/clan/UIClanApplicationComp.h"
#include "social/clan/UIClanComp.h"
#include "social/clan/UIClanMainPage.h"
#include "social/clan/UIClanMemberComp.h"
#include "social/clan/UIClanTab.h"
#include "social/profile/PopupProfile.h"
#include "ui/widgets/ButtonExtension.h"

namespace talvenor::backend {
namespace {

using Manager = ClientClanManager;
using Role = ClanRoleType;

/// Tries what players do with clans: first as a stranger to Bob's clan, then as the master of an own one.
struct ClanPagesTest : WithBobTest {
    void LetBobFound(const ClanCreateRequest& clan) {
        bob->Change([](StoredPlayer& player) { player.currencies["GE"] = 2000; });
        ASSERT_EQ(bob->ErrorOf(clan), 0);
    }
    const StoredClan* ClanOf(const Text& player) { return backend->Game().AllClans().Of(Kept(player)); }
    void Found() {
        Change([](StoredPlayer& player) { player.currencies["GE"] = 2000; });
        Manager::RequestCreateClan("Owls", "Hello", 0, 1, ClanVerificationType::OPEN, "en", {});
        ASSERT_TRUE(Wait([] { return Manager::myClan != nullptr; }));
    }
    void Join(TestClient& other) {
        const int before = Manager::myClan->sharedInfo->CountMember;
        ASSERT_EQ(other.ErrorOf(JoinClanRequest{.clanId = Manager::myClan->sharedInfo->id}), 0);
        ASSERT_TRUE(Wait([&] { return Manager::myClan->sharedInfo->CountMember == before + 1; }));
    }
    static std::string Places(int members) {
        return std::to_string(members) + "/" +
               std::to_string(GameConfigManager::configClan->GetConfigByLevel(1)->maxMember);
    }
};

TEST_F(ClanPagesTest, APlayerFindsAClanJoinsItAndLeavesIt) {
    LetBobFound({.clanName = "Owls", .clanNotice = "Hoot", .levelRequired = 5, .lang = "en"});
    StoredClan& owls = *backend->Game().AllClans().Of(Kept(bobsId));
    owls.Info().expPoint = 70;
    UIClanTab& page = Show<UIClanTab>("UIClanTab");
    const auto names = [&] {
        std::string all;
        for (const auto& row : RowsOf<UIClanComp>(page.pnlClans)) all += row->txtClanName->GetText();
        return all;
    };
    ASSERT_TRUE(Wait([&] { return names() == "Owls"; })) << "a clan of the player's language";
    for (const auto& [wanted, found] : {std::pair("fox", ""), {"ow L", "Owls"}}) {
        page.txtKeySearchClan->SetText(wanted);
        page.OnClickedSearchClan();
        EXPECT_TRUE(Wait([&] { return names() == found && EmptyNoteOn(page).empty() == !!*found; }))
            << wanted;
    }
    UIClanComp& row = *RowsOf<UIClanComp>(page.pnlClans).at(0);
    EXPECT_EQ(row.txtNumOccupied->GetText(), Places(1));
    EXPECT_EQ(row.txtLvl->GetText(), Translate("UI_LEVEL_COMPACT") + "1");
    EXPECT_EQ(row.txtAP->GetText(), "70");

    row.OnClicked();
    ASSERT_TRUE(Wait([&] { return Front<PopupClanInfo>(); }));
    PopupClanInfo& card = *Front<PopupClanInfo>();
    EXPECT_EQ(card.txtGreetings->GetText(), "Hoot");
    EXPECT_EQ(card.txtLevelRequire->GetText(), "5");
    EXPECT_EQ(card.txtClanMember->GetText(), Places(1));
    EXPECT_EQ(NamesOn<UIClanMemberComp>(card.rtMembers), "Bob ");
    EXPECT_EQ(Caption(card.btnClanJoin), Translate("UI_JOIN"));
    Change([](StoredPlayer& player) { player.statistics["level"] = 4; });
    TapTwice(card.btnClanJoin);
    EXPECT_EQ(card.state, DialogState::Shown);
    Change([](StoredPlayer& player) { player.statistics["level"] = 5; });
    TapTwice(card.btnClanJoin);
    ASSERT_TRUE(Wait([&] { return page.pnlClanMainPage->IsActive(); }));
    EXPECT_TRUE(HasClosed(card));
    EXPECT_FALSE(page.pnlSearchClan->IsActive());
    EXPECT_EQ(ClanOf(Me().PlayerId), ClanOf(bobsId));

    auto& clan = *page.pnlClanMainPage->GetInChildren<UIClanMainPage>();
    EXPECT_EQ(clan.txtClanName->GetText(), "Owls");
    EXPECT_EQ(clan.txtClanQuote->GetText(), "Hoot");
    EXPECT_EQ(clan.txtNumMember->GetText(), Places(2));
    clan.OnManageClicked();
    EXPECT_TRUE(clan.pnlManage->IsActive());
    EXPECT_FALSE(clan.btnClanSetting->IsActive() || clan.btnApplication->IsActive()) << "he is no officer";
    clan.OnLeaveClanclicked();
    Answer("UI_CANCEL");
    const double isAnswered = Clock::Time() + 1;
    ASSERT_TRUE(Wait([&] { return Clock::Time() > isAnswered; }));
    EXPECT_TRUE(ClanOf(Me().PlayerId)) << "he has cancelled";
    clan.OnLeaveClanclicked();
    Answer("UI_OK");
    ASSERT_TRUE(Wait([&] { return page.pnlSearchClan->IsActive() && names() == "Owls"; }));
    EXPECT_FALSE(ClanOf(Me().PlayerId));
    EXPECT_FALSE(page.pnlClanMainPage->IsActive());

    RowsOf<UIClanComp>(page.pnlClans).at(0)->OnClicked();
    ASSERT_TRUE(Wait([&] { return Front<PopupClanInfo>(); }));
    EXPECT_FALSE(card.rtCantJoin->IsActive());
    TapTwice(card.btnClanJoin);
    EXPECT_TRUE(card.rtCantJoin->IsActive()) << "he has just left one";
    Clock::SetUtcNow(UtcTime::Now().AddSeconds(ClanActivity::kRest + 1));
    TapTwice(card.btnClanJoin);
    EXPECT_TRUE(Wait([&] { return ClanOf(Me().PlayerId) && page.pnlClanMainPage->IsActive(); }));
}

TEST_F(ClanPagesTest, TheClansPageTellsHowTheClanIsDoing) {
    Found();
    UIClanMainPage& page = Show<UIClanMainPage>("UIClanMainPage");
    Clans& clans = backend->Game().AllClans();
    StoredClan& clan = *clans.Of(Mine());
    const int needed = GameConfigManager::configClan->GetConfigByLevel(1)->cumXP;
    clans.AddExpAndPoints(clan, needed / 4, 30);
    ASSERT_TRUE(Wait([&] { return page.txtClanAP->GetText() == "30"; }));
    EXPECT_EQ(page.txtClanExp->GetText(), std::to_string(needed / 4) + "/" + std::to_string(needed));
    EXPECT_EQ(page.sldClanExp->Value(), 0.25f);
    EXPECT_EQ(page.txtClanLevel->GetText(), Translate("UI_CLAN_LEVEL") + ": 1");
    clans.AddExpAndPoints(clan, needed, 0);
    ASSERT_TRUE(Wait([&] { return Front<PopupLevelUp>(); }));
    EXPECT_EQ(page.txtClanLevel->GetText(), Translate("UI_CLAN_LEVEL") + ": 2");
    UIManager::Instance().HideDialog(UIDialogName::PopupLevelUp);

    const auto quote = [&] { return page.txtClanQuote->Owner().IsShown(); };
    EXPECT_TRUE(quote());
    for (const char* notice : {"", "Hoot"}) {
        Manager::RequestChangeClanOtherSetting(notice, 0, 1, ClanVerificationType::OPEN, "en", {});
        EXPECT_TRUE(Wait([&] {  // the news may come before the answer, which the next request needs
            return quote() == (*notice != 0) && !Manager::IsRequesting(NetAPICommand::CLAN_CHANGE_SETTING);
        })) << notice;
    }
    EXPECT_EQ(page.txtClanQuote->GetText(), "Hoot");

    // The log begins with the newest day, and each day with its latest news.
    Join(*bob);
    Clock::SetUtcNow(UtcTime::Tomorrow().AddSeconds(3600));
    const auto cid = LogInAs("Cid");
    Join(*cid);
    EXPECT_EQ(cid->ErrorOf(LeaveClanRequest{}), 0);
    ASSERT_TRUE(Wait([&] { return page.txtNumMember->GetText().starts_with("2/"); }));
    page.OnLeaveClanclicked();
    EXPECT_TRUE(IsTold("UI_MASTER_CANT_LEAVE_CLAN"));
    EXPECT_FALSE(Question().isShown());
    page.OnManageClicked();
    page.OnClanLogClicked();
    EXPECT_FALSE(page.pnlManage->IsActive());
    Loop::Run(0.3);
    ASSERT_TRUE(Front<PopupClanLog>());
    std::string log;
    for (const auto& day : RowsOf<UIClanLogComp>(Front<PopupClanLog>()->pnlContent)) {
        log += std::string(day->txtDateTime->GetText()) + ":";
        for (const auto& news : day->pnlLogItem->GetAllInChildren<Label>())
            for (const auto& [name, term] : {std::pair("Bob", "UI_PLAYER_JOIN_CLAN_MES"),
                                             {"Cid", "UI_PLAYER_JOIN_CLAN_MES"},
                                             {"Cid", "UI_PLAYER_LEFT_CLAN_MES"}})
                if (news->GetText().ends_with(Translate(term, name)))
                    log += std::string(" ") + name + term[10];
        log += "\n";
    }
    EXPECT_EQ(log, "5-16: CidL CidJ\n5-15: BobJ\n") << "J: joined, L: left";
    EXPECT_EQ(EmptyNoteOn(*Front<PopupClanLog>()), "");
}

TEST_F(ClanPagesTest, TheMoreMembersCheckInTheMoreAllOfThemGet) {
    Found();
    Clans& clans = backend->Game().AllClans();
    auto& dialog = Open<PopupClanCheckIn>(UIDialogName::PopupClanCheckIn);
    const struct {
        int members;
        const char* reached;
    } cases[] = {{0, ""}, {1, "1 "}, {4, "1 "}, {5, "5 "}};
    Me().Data.KeyClan.activity->checkIn = 1;
    for (const auto& [members, reached] : cases) {
        clans.Push(*clans.Of(Mine()), ClanMemberCheckedInMessageServer{.totalCheckedIn = members});
        ASSERT_TRUE(Wait([&] { return dialog.txtNum->GetText() == std::to_string(members); }));
        std::string marked;
        for (const auto& row : RowsOf<UIClanCheckInComp>(dialog.pnlCheckIns))
            if (row->imgBackground->Owner().IsActive())
                marked += std::string(row->txtCheckIn->GetText()) + " ";
        EXPECT_EQ(marked, reached) << members;
        EXPECT_EQ(dialog.pnlReward->IsActive(), *reached != 0);
        EXPECT_EQ(dialog.pnlNoReward->IsActive(), !*reached);
    }
    Me().Data.KeyClan.activity->checkIn = 0;
    clans.Push(*clans.Of(Mine()), ClanMemberCheckedInMessageServer{.totalCheckedIn = 6});
    ASSERT_TRUE(Wait([&] { return dialog.txtNum->GetText() == "6"; }));
    EXPECT_FALSE(dialog.pnlReward->IsActive()) << "players who don't check in get nothing";
}

TEST_F(ClanPagesTest, TheJoinButtonFollowsTheClansSetting) {
    const struct {
        ClanVerificationType type;
        const char* offer;
    } cases[] = {{ClanVerificationType::INVITE_ONLY, "UI_REQUEST"}, {ClanVerificationType::CLOSED, ""}};
    LetBobFound({.clanName = "Owls", .clanNotice = "", .lang = "en"});
    UIClanTab& page = Show<UIClanTab>("UIClanTab");
    for (const auto& [type, offer] : cases) {
        EXPECT_EQ(
            bob->ErrorOf(ClanChangeSettingRequest{
                .typeSetting = 1, .clanName = "", .clanNotice = "", .verificationType = type, .lang = "en"}),
            0);
        ASSERT_TRUE(Wait([&] { return !Manager::IsRequesting(NetAPICommand::CLAN_SEARCH); }));
        page.txtKeySearchClan->SetText("Owls");  // only a search by name finds closed clans
        page.OnClickedSearchClan();
        Loop::Run(0.1);
        ASSERT_TRUE(Wait([&] { return !Manager::IsRequesting(NetAPICommand::CLAN_SEARCH); }));
        RowsOf<UIClanComp>(page.pnlClans).at(0)->OnClicked();
        ASSERT_TRUE(Wait([&] { return Front<PopupClanInfo>(); }));
        PopupClanInfo& card = *Front<PopupClanInfo>();
        EXPECT_EQ(IsShown(card.btnClanJoin) ? Caption(card.btnClanJoin) : "", *offer ? Translate(offer) : "");
        EXPECT_EQ(card.txtClanType->GetText(), Translate("UI_" + std::string(ToString(type))));
        if (*offer) TapTwice(card.btnClanJoin);
        if (!*offer) card.CloseDialog();
        EXPECT_TRUE(HasClosed(card));
    }
    EXPECT_FALSE(ClanOf(Me().PlayerId));
    ASSERT_EQ(ClanOf(bobsId)->clan.applications.Count(), 1);
    EXPECT_EQ(ClanOf(bobsId)->clan.applications[0]->playFabId, Me().PlayerId);
}

TEST_F(ClanPagesTest, AnOwnClanCostsWhatTheButtonSays) {
    auto& founding = Open<PopupClanCreate>(UIDialogName::PopupClanCreate);
    const int price = std::stoi(Caption(founding.btnCreate));
    for (const int gems : {price - 1, price + 7}) {
        Change([&](StoredPlayer& player) { player.currencies["GE"] = gems; });
        founding.inputName->SetText(gems < price ? "Foxes" : "Owls");
        founding.inputNotice->SetText("Hoot");
        TapTwice(founding.btnCreate);
        EXPECT_EQ(Wait([&] { return Manager::myClan || gems < price; }), true);
    }
    EXPECT_TRUE(HasClosed(founding));
    const SharedClanInfo& clan = ClanOf(Me().PlayerId)->Info();
    EXPECT_EQ(clan.name, "Owls");
    EXPECT_EQ(clan.notice, "Hoot");
    EXPECT_EQ(clan.verificationType, ClanVerificationType::OPEN);
    EXPECT_EQ(Me().Currency.Gem, 7);
}

TEST_F(ClanPagesTest, TheMasterRanksAMemberAndSendsHimAway) {
    Found();
    const auto cid = LogInAs("Cid");
    Change([](StoredPlayer& player) { player.displayName = "Ann"; });
    Join(*cid);
    Join(*bob);
    EXPECT_EQ(bob->ErrorOf(ClanCheckInRequest{}), 0);
    auto& list = Open<PopupClanMember>(UIDialogName::PopupClanMember, Manager::myClan->sharedInfo->id);
    const auto names = [&] { return NamesOn<UIClanMemberComp>(list.pnlMembers); };
    ASSERT_TRUE(Wait([&] { return names() == "Ann Cid Bob "; })) << names();
    EXPECT_EQ(list.txtNumMember->GetText(), Places(3));
    for (const auto& row : RowsOf<UIClanMemberComp>(list.pnlMembers)) {
        EXPECT_NE(IsShown(row->btnFriendlyBattle), row->Shown().IsMe());
        EXPECT_EQ(row->txtAP->GetText(), row->Shown().id == bobsId ? "300" : "0") << "for his check-in";
    }

    const auto visitBob = [&]() -> PopupProfile& {
        for (const auto& row : RowsOf<UIClanMemberComp>(list.pnlMembers))
            if (row->Shown().id == bobsId) row->OnClickedGetPlayerInfo();
        EXPECT_TRUE(Wait([&] { return Front<PopupProfile>(); }));
        return *Front<PopupProfile>();
    };
    PopupProfile& profile = visitBob();
    ClanRolePanel& ranks = *profile.pnlClanManager;
    const auto rank = [&] { return ClanOf(bobsId)->clan.FindMemberById(bobsId)->role; };
    profile.btnClanManager->Click();
    for (const auto& [button, role] : {std::pair(ranks.btnPromoteElder, Role::ELDER),
                                       {ranks.btnRemoveRole, Role::MEMBER},
                                       {ranks.btnPromoteDeputy, Role::DEPUTY}}) {
        TapTwice(button);
        EXPECT_TRUE(Wait([&] {
            return rank() == role && !Manager::IsRequesting(NetAPICommand::CLAN_CHANGE_ROLE);
        })) << static_cast<int>(role);
    }
    EXPECT_TRUE(Wait([&] { return names() == "Ann Bob Cid "; })) << "the leaders come first: " << names();
    for (const char* answer : {"UI_NO", "UI_YES"}) {
        ranks.OnClickedKickMember();
        EXPECT_TRUE(ClanOf(bobsId));
        Answer(answer);
    }
    EXPECT_TRUE(Wait([&] { return !ClanOf(bobsId) && names() == "Ann Cid "; }));
    EXPECT_EQ(list.txtNumMember->GetText(), Places(2));
    EXPECT_EQ(profile.TextClanName->GetText(), Translate("UI_PROFILE_CLAN", "-"));
}

TEST_F(ClanPagesTest, ApplicantsAreAnsweredOneByOneAndAllAtOnce) {
    Found();
    const auto cid = LogInAs("Cid"), dora = LogInAs("Dora"), emil = LogInAs("Emil");
    Manager::RequestChangeClanOtherSetting("Hello", 0, 1, ClanVerificationType::INVITE_ONLY, "en", {});
    ASSERT_TRUE(
        Wait([&] { return ClanOf(Me().PlayerId)->Info().verificationType != ClanVerificationType::OPEN; }));
    for (TestClient* other : {bob.get(), cid.get(), dora.get(), emil.get()}) {
        EXPECT_EQ(other->ErrorOf(JoinClanRequest{.clanId = ClanOf(Me().PlayerId)->Id()}), 0);
        Clock::SetUtcNow(UtcTime::Now().AddSeconds(60));
    }
    ASSERT_TRUE(Wait([] { return Manager::myClan->applications.Count() == 4; }));
    const UIClanMainPage& page = Show<UIClanMainPage>("UIClanMainPage");
    EXPECT_TRUE(page.notiManage->IsActive() && page.notiApplication->IsActive());
    auto& dialog = Open<PopupClanApplication>(UIDialogName::PopupClanApplication);
    const auto names = [&] { return NamesOn<UIClanApplicationComp>(dialog.pnlApplication); };
    const auto areLeft = [&](const char* applicants) {
        return Wait([&] {  // until the server has answered, further taps do nothing
            return names() == applicants && !Manager::IsRequesting(NetAPICommand::CLAN_APPLICATION);
        });
    };
    EXPECT_EQ(names(), "Bob Cid Dora Emil ") << "who has waited longest comes first";
    EXPECT_TRUE(dialog.txtJoinRequest->GetText().starts_with("4/"));
    RowsOf<UIClanApplicationComp>(dialog.pnlApplication).at(1)->OnAcceptClicked();
    EXPECT_TRUE(areLeft("Bob Dora Emil "));
    RowsOf<UIClanApplicationComp>(dialog.pnlApplication).at(0)->OnIgnoreClicked();
    EXPECT_TRUE(areLeft("Dora Emil "));
    dialog.OnAcceptAllClicked();
    EXPECT_TRUE(areLeft("") && !EmptyNoteOn(dialog).empty());
    EXPECT_FALSE(page.notiManage->IsActive() || page.notiApplication->IsActive());
    EXPECT_TRUE(ClanOf(IdOf(*cid)) && ClanOf(IdOf(*dora)) && ClanOf(IdOf(*emil)));
    EXPECT_FALSE(ClanOf(bobsId));
    EXPECT_TRUE(Wait([&] { return dialog.txtNumMember->GetText() == Places(4); }));

    EXPECT_EQ(bob->ErrorOf(JoinClanRequest{.clanId = ClanOf(Me().PlayerId)->Id()}), 0);
    ASSERT_TRUE(Wait([&] { return names() == "Bob "; })) << "while the page is open";
    dialog.OnIgnoreAllClicked();
    EXPECT_TRUE(areLeft("") && !EmptyNoteOn(dialog).empty());
    EXPECT_FALSE(ClanOf(bobsId));
}

/// Members' purchases bring gifts to the others.
TEST_F(ClanPagesTest, AGiftIsTakenOnceAndTheDaysLimitHolds) {
    constexpr int kMost = GameFormula::MaxClanGiftReward;
    Found();
    Join(*bob);
    Clans& clans = backend->Game().AllClans();
    StoredClan& clan = *clans.Of(Mine());
    for (int id = 0; id < kMost + 2; ++id) {
        const auto* worth = GameConfigManager::ConfigClanGift->Records()[id % 2];
        auto buyer = std::make_shared<ClanPlayer>();
        buyer->playFabId = id == 0 ? Me().PlayerId : bobsId;
        clan.Info().giftCandidates.push_back(std::make_shared<ClanGift>(ClanGift{
            .id = id, .packId = worth->pack, .timeExpired = UtcTime::Tomorrow(), .playerBought = buyer}));
        clans.Push(clan, ClanNewGiftMessageServer{.gift = clan.Info().giftCandidates.back()});
    }
    ASSERT_TRUE(Wait([] { return Manager::myClan->sharedInfo->giftCandidates.Count() == kMost + 2; }));
    auto& dialog = Open<PopupClanGiftReward>(UIDialogName::PopupClanGiftReward);
    const auto rows = [&] { return RowsOf<UIClanGiftComp>(dialog.pnlGifts); };
    ASSERT_EQ(rows().size(), kMost + 1u);
    for (int taken = 0; taken < kMost; ++taken) {
        EXPECT_EQ(dialog.txtGiftReceived->GetText(), Translate("UI_TOTAL_GIFT_RECEIVED", taken));
        const int gems = Me().Currency.Gem + std::stoi(std::string(rows()[0]->txtGemReward->GetText()));
        TapTwice(rows()[0]->btnReceive);
        EXPECT_TRUE(Wait([&] { return Me().Currency.Gem == gems && rows().back()->imgTick->IsActive(); }))
            << taken;
        EXPECT_FALSE(IsShown(rows().back()->btnReceive));
        ASSERT_TRUE(Wait([&] { return Front<PopupReward>(); }));
        UIManager::Instance().HideDialog(UIDialogName::PopupReward);
        Loop::Run(0.3);
    }
    EXPECT_FALSE(rows()[0]->pnlDue->IsActive());
    const int gems = Me().Currency.Gem;
    TapTwice(rows()[0]->btnReceive);
    Loop::Run(0.3);
    EXPECT_FALSE(Front<PopupReward>());
    EXPECT_EQ(Mine().currencies.Get("GE"), gems);
    dialog.toggleMine->SetOn(true);
    ASSERT_EQ(rows().size(), 1u);
    EXPECT_FALSE(IsShown(rows()[0]->btnReceive)) << "his own one is for the others";
}

// --- The clan's bosses

TEST_F(ClanPagesTest, ABossIsFoughtAndItsRewardRepeated) {
    Found();
    Change([](StoredPlayer& player) { player.statistics["vipLevel"] = ClanActivity::kVipForQuickBattle; });
    const int all = Me().GetClanBossCountLimit();
    ASSERT_EQ(all, 3);
    auto& page = Open<PopupClanHunting>(UIDialogName::PopupClanHunting);
    const auto attempts = [&](int left) {
        return page.txtAttemptRemaining->GetText() == Translate("UI_ATTEMPT_REMAINING", left, all);
    };
    EXPECT_TRUE(attempts(3)) << page.txtAttemptRemaining->GetText();
    EXPECT_TRUE(page.pnlNotYet->IsActive());
    EXPECT_FALSE(IsShown(page.btnQuickBattle)) << "there is nothing to repeat";
    page.btnChallenge->Click();
    ASSERT_TRUE(Wait([&] { return TeamSetup(); }));
    Loop::Run(0.5);
    Tap(&TeamSetup()->btnFight->Owner());
    ASSERT_TRUE(Wait([&] { return GameManager::instance->IsBattlePhase(); }));
    Loop::Run(5);
    GameManager::instance->Decide(BattleResult::LOSE);
    ASSERT_TRUE(Wait([&] { return Result() && Result()->state == DialogState::Shown; }));
    const int64_t damage = Result()->shown().dealDamageClanBoss;
    EXPECT_GT(damage, 0);
    Tap(&Result()->txtResult->Owner());
    ASSERT_TRUE(Wait([&] { return Front<PopupClanHunting>(); }));
    EXPECT_TRUE(attempts(2)) << page.txtAttemptRemaining->GetText();
    EXPECT_TRUE(page.pnlMain->IsActive());
    EXPECT_TRUE(page.txtHighestDamage->GetText().ends_with(" " + std::to_string(damage)));
    for (const int left : {1, 0}) {
        page.OnShowHidePnlQickBattle();
        EXPECT_EQ(page.txtPreviousDamage->GetText(), std::to_string(damage));
        page.OnClickedQuickBattle();
        page.OnClickedQuickBattle();
        ASSERT_TRUE(Wait([&] { return Front<PopupReward>(); }));
        EXPECT_FALSE(page.pnlQuickBattle->IsActive());
        EXPECT_EQ(Mine().Section<ClanActivity>().dailyBossKOL, all - left);
        EXPECT_EQ(page.txtAttemptRemaining->Owner().IsActive(), left > 0);
        UIManager::Instance().HideDialog(UIDialogName::PopupReward);
        Loop::Run(0.5);
    }
    EXPECT_FALSE(IsShown(page.btnQuickBattle));
    page.btnChallenge->Click();
    Loop::Run(0.5);
    EXPECT_FALSE(TeamSetup()) << "that was all for today";
}

TEST_F(ClanPagesTest, TheQueenComesWhenTheClanHasThePoints) {
    Found();
    SharedClanInfo& kept = backend->Game().AllClans().Of(Mine())->Info();
    auto& page = Open<PopupClanHunting>(UIDialogName::PopupClanHunting);
    EXPECT_FALSE(IsShown(page.btnStartHunting));
    for (const int missing : {1, 0}) {
        const int points = GameFormula::PointClanHuntingRequired - missing;
        kept.pointHunting = Manager::myClan->sharedInfo->pointHunting = points;
        page.Shown();
        if (missing) {
            EXPECT_EQ(page.txtBossName->GetText(), Translate("UI_KING_OF_LIGHT"));
            page.OnClickedChangeBoss();
        }
        EXPECT_EQ(page.txtBossName->GetText(), Translate("UI_QUEEN_OF_DARKNESS"));
        EXPECT_TRUE(page.txtHuntingPointQoD->GetText().starts_with(std::to_string(points) + "/"));
        EXPECT_EQ(page.txtHuntingPointQoD->GetColor(), Theme::ColorOf(missing ? "missing" : "text"));
        EXPECT_FALSE(IsShown(page.btnChallenge));
        TapTwice(page.btnStartHunting);
        Loop::Run(0.3);
        EXPECT_EQ(Manager::IsRequesting(NetAPICommand::CLAN_START_HUNTING), missing == 0);
    }
    EXPECT_TRUE(Wait([&] { return IsShown(page.btnChallenge); }));
    EXPECT_FALSE(IsShown(page.btnStartHunting));

    // Each boss has its own log.
    Join(*bob);
    for (const auto& [boss, damage] :
         {std::pair(ClanBossType::KING_OF_LIGHT, 5000), {ClanBossType::QUEEN_OF_DARKNESS, 7000}}) {
        const auto log = std::make_shared<ClanBattleLog>();
        EXPECT_EQ(bob->ErrorOf(ClanBossFightBeginRequest{.bossType = boss}), 0);
        EXPECT_EQ(bob->ErrorOf(ClanBossFightCompletedRequest{.damage = damage, .log = log}), 0);
    }
    for (const int damage : {7000, 5000}) {
        page.OnClickedBattleLog();
        ASSERT_TRUE(Wait([&] { return Front<PopupClanHuntingLog>(); }));
        auto& log = *Front<PopupClanHuntingLog>();
        EXPECT_EQ(NamesOn<UIClanHuntingLogComp>(log.pnlContent), "Bob ");
        EXPECT_EQ(RowsOf<UIClanHuntingLogComp>(log.pnlContent).at(0)->txtDmgDealt->GetText(),
                  Translate("UI_DAMAGE") + ": " + std::to_string(damage));
        EXPECT_EQ(EmptyNoteOn(log), "");
        log.CloseDialog();
        Loop::Run(0.5);
        page.OnClickedChangeBoss();
    }
    EXPECT_GT(kept.timeSessionBossQoD, UtcTime::Now());
    EXPECT_EQ(kept.pointHunting, 0);
}

}  // namespace
}  // namespace talvenor::backend
