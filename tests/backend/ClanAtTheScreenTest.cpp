#include <cstdlib>
#include <ctime>

#include "AtTheScreen.h"
#include "Clans.h"
#include "TestClient.h"
#include "app/settings/UILanguageSetting.h"
#include "data/Me.h"
#include "engine/time/Clock.h"
#include "engine/ui/TextInput.h"
#include "foundation/UtcTime.h"
#include "items/PopupReward.h"
#include "model/config/ConfigClan.h"
#include "model/config/GameConfigManager.h"
#include "model/net/messages/ClanMessages.h"
#include "model/social/ClanActivity.h"
#include "model/social/ClanPlayer.h"
#include "model/social/MasterClan.h"
#include "social/bosses/PopupClanHunting.h"
#include "social/clan/ClientClanManager.h"
#include "social/clan/PopupChangeClanBadge.h"
#include "social/clan/PopupClanApplication.h"
#include "social/clan/PopupClanCreate.h"
#include "social/clan/PopupClanSettings.h"
#include "social/clan/UIClanApplicationComp.h"
#include "social/clan/UIClanMainPage.h"

namespace talvenor::backend {
namespace {

using Manager = ClientClanManager;

TEST_F(AtTheScreenTest, AClanBeginsWithTheBadgeThatWasChosen) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    StoredPlayer& me = *backend->Game().Players().Find(Me().PlayerId);
    backend->Game().Change(me, [&] { me.currencies["GE"] = 2000; });
    ASSERT_TRUE(Wait([&] { return Me().Currency.Gem == 2000; }));
    auto& founding = Open<PopupClanCreate>(UIDialogName::PopupClanCreate);
    founding.inputName->SetText("Owls");
    auto& badges = Open<PopupChangeClanBadge>(UIDialogName::PopupChangeClanBadge, 0);
    badges.OnChooseNewBadge(2);
    std::string marks;  // *: chosen, -: still locked
    for (const auto& cell : badges.gridOfBadges->GetAllInChildren<UIClanBadgeComp>())
        marks += cell->imgSelected->IsActive() ? '*' : cell->imgLock->IsActive() ? '-' : 'o';
    EXPECT_TRUE(marks.starts_with("oo*o--")) << marks;
    badges.OnButtonChangeClick();
    founding.OnCreateClanClicked();
    ASSERT_TRUE(Wait([] { return Manager::myClan != nullptr; }));
    EXPECT_EQ(Manager::myClan->sharedInfo->badge, 2);
}

/// The player founds a clan; Bob plays without a screen.
struct ClanAtTheScreenTest : AtTheScreenTest {
    std::unique_ptr<TestClient> bob;
    Text bobsId;

    void SetUp() override {
        ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
        StoredPlayer& me = *backend->Game().Players().Find(Me().PlayerId);
        backend->Game().Change(me, [&] { me.currencies["GE"] = 2000; });
        Manager::RequestCreateClan("Owls", "Hello", 0, 1, ClanVerificationType::OPEN, "en", {});
        ASSERT_TRUE(Wait([] { return Manager::myClan != nullptr; }));
        bob = std::make_unique<TestClient>(*this, "bob");
        ASSERT_EQ(bob->Connect(), 0);
        bobsId = bob->id;
    }
    void TearDown() override { bob = nullptr; }

    int Members() { return Manager::myClan->sharedInfo->CountMember; }
    void LetBobJoin() {
        EXPECT_FALSE(bob->Ask(JoinClanRequest{.clanId = Manager::myClan->sharedInfo->id}).sentApplication);
        ASSERT_TRUE(Wait([&] { return Members() == 2; }));
    }
    /// Makes Bob the clan's master, who can send the player away.
    void LetBobLead() {
        LetBobJoin();
        Manager::RequestChangeRoleMember(bobsId, ClanRoleType::MASTER, {});
        ASSERT_TRUE(Wait([] { return Manager::MyRole() == ClanRoleType::MEMBER; }));
    }
    void ExpectGoodbye() {
        ASSERT_TRUE(Wait([&] {
            return Question().isShown() &&
                   Question().contentMessage->GetText() == Translate("UI_YOU_HAD_BEEN_KICKED");
        }));
        EXPECT_FALSE(Manager::myClan);
        EXPECT_FALSE(Me().IsJoinedClan());
    }
};

TEST_F(ClanAtTheScreenTest, TheGameFollowsWhatHappensToTheClan) {
    EXPECT_TRUE(Manager::CanManageClanSetting());
    EXPECT_TRUE(Me().IsJoinedClan());
    LetBobLead();
    EXPECT_EQ(Manager::myClan->FindMemberById(bobsId)->role, ClanRoleType::MASTER);
    EXPECT_EQ(Members(), 2);

    // The player is sent away while he looks at the list of members. It closes, and he reads why.
    Open<UIDialog>(UIDialogName::PopupClanMember, Manager::myClan->sharedInfo->id);
    EXPECT_EQ(bob->ErrorOf(ClanKickMemberRequest{.playerId = Me().PlayerId}), 0);
    ExpectGoodbye();
    EXPECT_FALSE(UIDialogManager::Instance().GetDialogShownByDialogName(UIDialogName::PopupClanMember));
}

TEST_F(ClanAtTheScreenTest, ANewNameReadsTheSameForEverybody) {
    auto& settings = Open<PopupClanSettings>(UIDialogName::PopupClanSettings);
    settings.OnChangeClanNameClicked();
    ASSERT_TRUE(settings.uiChangeClanName->Owner().IsShown());
    settings.uiChangeClanName->inputField->SetText("Red Owls");
    Loop::Run(0.1);
    Tap(&settings.uiChangeClanName->btnConfirmChange->Owner());
    ASSERT_TRUE(Wait([&] { return !settings.uiChangeClanName->Owner().IsActive(); }));
    EXPECT_EQ(settings.txtClanName->GetText(), "RedOwls");
    EXPECT_EQ(backend->Game().AllClans().Find(Manager::myClan->sharedInfo->id)->Info().name, "RedOwls");
}

TEST_F(ClanAtTheScreenTest, EachLookAtTheBossTellsWhoHasHurtItMostByThen) {
    LetBobJoin();
    StoredPlayer& me = *backend->Game().Players().Find(Me().PlayerId);
    backend->Game().Change(
        me, [&] { me.Edit<ClanActivity>([](auto& activity) { activity.highestDamageKOL = 1; }); });
    for (const int64_t damage : {5000, 7000}) {
        EXPECT_EQ(bob->ErrorOf(ClanBossFightBeginRequest{.bossType = ClanBossType::KING_OF_LIGHT}), 0);
        EXPECT_EQ(bob->ErrorOf(ClanBossFightCompletedRequest{.damage = damage}), 0);
        const auto& page = Open<PopupClanHunting>(UIDialogName::PopupClanHunting);
        EXPECT_TRUE(Wait([&] { return page.txtHighestDamage->GetText().ends_with(std::to_string(damage)); }));
        UIManager::Instance().HideDialog(UIDialogName::PopupClanHunting);
        Loop::Run(0.5);
    }
}

TEST_F(ClanAtTheScreenTest, AGiftIsNewsForOthersWhereverTheyLive) {
    const char* zone = std::getenv("TZ");
    const std::string before = zone ? zone : "";
    setenv("TZ", "EAST-24", 1);  // tomorrow already
    tzset();
    Clans& clans = backend->Game().AllClans();
    const StoredClan& clan = *clans.Find(Manager::myClan->sharedInfo->id);
    for (const Text& buyer : {Me().PlayerId, bobsId}) {
        const auto gift = std::make_shared<ClanGift>(
            ClanGift{.id = static_cast<int>(1 + Manager::myClan->sharedInfo->giftCandidates.size()),
                     .packId = 1,
                     .timeExpired = UtcTime::Tomorrow(),
                     .playerBought = std::make_shared<ClanPlayer>()});
        gift->playerBought->playFabId = buyer;
        clans.Push(clan, ClanNewGiftMessageServer{.gift = gift});
        ASSERT_TRUE(Wait([&] { return Manager::myClan->sharedInfo->giftCandidates.Count() == gift->id; }));
        EXPECT_EQ(Manager::HasClanGiftNoticeAvailable(), buyer == bobsId);
    }
    zone ? setenv("TZ", before.c_str(), 1) : unsetenv("TZ");
    tzset();
}

TEST_F(ClanAtTheScreenTest, AnApplicantWhoHasFoundAnotherClanStandsInNobodysWay) {
    Manager::RequestChangeClanOtherSetting("Hello", 0, 1, ClanVerificationType::INVITE_ONLY, "en", {});
    ASSERT_TRUE(Wait([&] { return !Manager::IsRequesting(NetAPICommand::CLAN_CHANGE_SETTING); }));
    EXPECT_TRUE(bob->Ask(JoinClanRequest{.clanId = Manager::myClan->sharedInfo->id}).sentApplication);
    ASSERT_TRUE(Wait([] { return Manager::myClan->applications.Count() == 1; }));
    bob->Change([](StoredPlayer& player) { player.currencies["GE"] = 2000; });
    EXPECT_EQ(bob->ErrorOf(ClanCreateRequest{.clanName = "Foxes", .clanNotice = "", .lang = "en"}), 0);

    Manager::RequestHandleApplicant(bobsId, ClanApplicationAct::ACCEPT, {});
    EXPECT_TRUE(Wait([] { return Manager::myClan->applications.empty(); }));
    EXPECT_EQ(Members(), 1);
}

TEST_F(ClanAtTheScreenTest, ACutBetweenQuestionAndAnswerBlocksNothing) {
    const Text id = Manager::myClan->sharedInfo->id;
    Manager::RequestFetchMembers(id, {}, true);
    EXPECT_TRUE(Manager::IsRequesting(NetAPICommand::CLAN_GET_MEMBERS));
    CutTheConnection();
    Answer("UI_RETRY");
    ASSERT_TRUE(Wait([&] { return ServerAPINetwork::GetPlayerMe() && Me().IsValidConnection(); }));
    static int answers;
    answers = 0;
    Manager::RequestFetchMembers(
        id, [](ClanGetMembersResponse* answer) { answers += answer != nullptr; }, true);
    EXPECT_TRUE(Wait([] { return answers == 1; }));
}

TEST_F(ClanAtTheScreenTest, APlayerKickedWhileDisconnectedIsToldAfterReconnecting) {
    LetBobLead();
    CutTheConnection();
    EXPECT_EQ(bob->ErrorOf(ClanKickMemberRequest{.playerId = Me().PlayerId}), 0);
    Answer("UI_RETRY");
    ExpectGoodbye();
}

TEST_F(ClanAtTheScreenTest, APlayerKickedWhileOfflineIsToldAtLogin) {
    LetBobLead();
    const StoredPlayer& me = *backend->Game().Players().Find(Me().PlayerId);
    ServerAPINetwork::Instance().StopService();
    ASSERT_TRUE(Wait([&] { return !me.isOnline; }));
    EXPECT_EQ(bob->ErrorOf(ClanKickMemberRequest{.playerId = me.id}), 0);
    Start();
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    ExpectGoodbye();
    Start();
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    EXPECT_FALSE(Question().isShown()) << "once";
}

TEST_F(ClanAtTheScreenTest, AnyAnswerMayTellThatThePlayerIsOut) {
    LetBobJoin();
    Clans& clans = backend->Game().AllClans();
    clans.Remove(*clans.Find(Manager::myClan->sharedInfo->id), Me().PlayerId);
    Manager::RequestCheckIn({});
    ExpectGoodbye();
}

TEST_F(ClanAtTheScreenTest, EachDayBeginsWithoutAnybodyCheckedIn) {
    Manager::RequestCheckIn({});
    const auto total = [] { return Manager::myClan->sharedInfo->totalCheckedIn; };
    ASSERT_TRUE(Wait([&] { return total() == 1; }));
    Clock::SetUtcNow(UtcTime::Tomorrow());
    EXPECT_TRUE(Wait([&] { return total() == 0; }));
}

TEST_F(ClanAtTheScreenTest, ACheckInIsPossibleOnceADay) {
    const auto& page = Show<UIClanMainPage>("UIClanMainPage");
    const auto isOpen = [&] { return page.btnCheckIn->IsInteractable(); };
    for (int day = 0; day < 2; ++day) {
        ASSERT_TRUE(Wait([&] { return isOpen() && page.notiCheckIn->IsActive(); }));
        page.btnCheckIn->Click();
        page.btnCheckIn->Click();
        ASSERT_TRUE(Wait([&] { return Front<PopupReward>(); }));
        EXPECT_FALSE(isOpen());
        EXPECT_FALSE(page.notiCheckIn->IsActive());
        EXPECT_FALSE(Question().isShown());
        UIDialogManager::Instance().HideAllActiveDialogs();
        Loop::Run(0.5);
        Clock::SetUtcNow(UtcTime::Tomorrow());
    }
}

TEST_F(ClanAtTheScreenTest, TheLastPlaceIsStillFree) {
    Manager::RequestChangeClanOtherSetting("Hello", 0, 1, ClanVerificationType::INVITE_ONLY, "en", {});
    ASSERT_TRUE(Wait([&] { return !Manager::IsRequesting(NetAPICommand::CLAN_CHANGE_SETTING); }));
    EXPECT_TRUE(bob->Ask(JoinClanRequest{.clanId = Manager::myClan->sharedInfo->id}).sentApplication);
    ASSERT_TRUE(Wait([] { return Manager::myClan->applications.Count() == 1; }));
    auto& dialog = Open<PopupClanApplication>(UIDialogName::PopupClanApplication);
    const auto accept = [&](int members) {
        Manager::myClan->sharedInfo->CountMember = members;
        dialog.pnlApplication->Child(0)->Get<UIClanApplicationComp>()->OnAcceptClicked();
        return Manager::IsRequesting(NetAPICommand::CLAN_APPLICATION);
    };
    const int places = GameConfigManager::configClan->GetConfigByLevel(1)->maxMember;
    EXPECT_FALSE(accept(places));
    StoredClan& clan = *backend->Game().AllClans().Find(Manager::myClan->sharedInfo->id);
    while (clan.clan.members.Count() < places - 1)
        clan.clan.members.push_back(std::make_shared<ClanMember>(*clan.clan.members[0]));
    EXPECT_TRUE(accept(places - 1));
    EXPECT_TRUE(Wait([&] { return !EmptyNoteOn(dialog).empty(); }));
    EXPECT_TRUE(Wait([&] { return Manager::myClan->FindMemberById(bobsId); }));
}

TEST_F(ClanAtTheScreenTest, EachSettingIsSavedByItself) {
    const auto kept = [&] {
        return backend->Game().AllClans().Find(Manager::myClan->sharedInfo->id)->Info();
    };
    const auto change = [&](const std::function<void(PopupClanSettings&)>& edit,
                            const std::function<bool()>& isSaved) {
        auto& settings = Open<PopupClanSettings>(UIDialogName::PopupClanSettings);
        edit(settings);
        settings.OnConfirmChangeClicked();
        EXPECT_TRUE(Wait([&] { return settings.state == DialogState::Hidden; }));
        EXPECT_TRUE(isSaved()) << ToJson(kept());
    };
    ASSERT_EQ(kept().levelRequired, 1);
    change([](auto& dialog) { dialog.OnEditGreetings("Welcome"); },
           [&] { return kept().notice == "Welcome"; });
    change(
        [](auto& dialog) {
            for (const int step : {-1, 1, 5}) dialog.OnChangeLevelRequiClicked(step);  // 100, 10, 15
            EXPECT_EQ(dialog.txtLevelRequi->GetText(), "15");
        },
        [&] { return kept().levelRequired == 15; });
    change(
        [&](auto& dialog) {
            dialog.OnChangeLanguageClicked();
            Loop::Run(0.3);
            for (const auto& name : Front<UILanguageSetting>()->Grid->template GetAllInChildren<Label>())
                if (name->GetText() == "Deutsch") name->Owner().template GetInParents<Button>()->Click();
            EXPECT_TRUE(dialog.txtLanguage->GetText().ends_with("Deutsch"));
        },
        [&] { return kept().lang == "de"; });
    change(
        [](auto& dialog) {
            EXPECT_EQ(dialog.txtClantype->GetText(), Translate("UI_OPEN"));
            dialog.OnChangeClanTypeClicked(1);
            EXPECT_NE(dialog.txtClantype->GetText(), Translate("UI_OPEN"));
        },
        [&] { return kept().verificationType != ClanVerificationType::OPEN; });
    change(
        [&](auto& dialog) {
            dialog.OnChangeAvatarClicked();
            Loop::Run(0.3);
            Front<PopupChangeClanBadge>()->OnChooseNewBadge(3);
            Front<PopupChangeClanBadge>()->OnButtonChangeClick();
        },
        [&] { return kept().badge == 3; });
    EXPECT_EQ(kept().notice, "Welcome") << "the others stay";
}

}  // namespace
}  // namespace talvenor::backend
